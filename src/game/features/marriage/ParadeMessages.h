#pragma once

#include "game/core/net/Handler.h"

// The whole parade, or that there is none.
struct MarryWeddingParadeInfoHandler : Handler<ProtocolType::PP_MARRY_CRUISE_SCENE_INFO> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// Who is ready, and whether it has begun.
struct MarryWeddingParadeUpdateHandler : Handler<ProtocolType::PP_MARRY_CRUISE_SCENE_UPDATE> {
    static void send() { sendPacket(code); }
    // Walks the groom or the bride along the route, from the furthest waypoint that either has reached. It takes the
    // place of a walk that is under way.
    static void doParade();
    void handlePackage(PackageIn& in) override;
};

struct MarryWeddingParadeGiveCandyCountHandler : Handler<ProtocolType::PP_MARRY_CRUISE_GIVE_CANDY_LEFT_COUNT> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// The player has reached a waypoint.
struct MarryWeddingParadePathUpdateHandler : Handler<ProtocolType::PP_MARRY_CRUISE_INDEX> {
    static void send(int pathIndex) { sendPacket(code, i8(pathIndex)); }
};

// The player has stayed at the last one.
struct MarryWeddingParadeEndHandler : Handler<ProtocolType::PP_MARRY_CRUISE_ARRIVE> {
    static void send() { sendPacket(code); }
};
