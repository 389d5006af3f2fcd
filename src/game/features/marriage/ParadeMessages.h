#pragma once

#include "game/core/net/Handler.h"

// Asks for the whole parade. The answer may also be that there is none.
struct MarryWeddingParadeInfoHandler : Handler<ProtocolType::PP_MARRY_CRUISE_SCENE_INFO> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// Tells who is ready, and whether the parade has begun.
struct MarryWeddingParadeUpdateHandler : Handler<ProtocolType::PP_MARRY_CRUISE_SCENE_UPDATE> {
    static void send() { sendPacket(code); }
    // Walks the groom or the bride along the route, from the furthest waypoint that either has reached. Ends a walk
    // that is under way.
    static void doParade();
    void handlePackage(PackageIn& in) override;
};

struct MarryWeddingParadeGiveCandyCountHandler : Handler<ProtocolType::PP_MARRY_CRUISE_GIVE_CANDY_LEFT_COUNT> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// Tells the server that the player has reached a waypoint.
struct MarryWeddingParadePathUpdateHandler : Handler<ProtocolType::PP_MARRY_CRUISE_INDEX> {
    static void send(int pathIndex) { sendPacket(code, i8(pathIndex)); }
};

// Tells the server that the player has stayed at the last waypoint.
struct MarryWeddingParadeEndHandler : Handler<ProtocolType::PP_MARRY_CRUISE_ARRIVE> {
    static void send() { sendPacket(code); }
};
