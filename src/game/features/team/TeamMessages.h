#pragma once

#include "game/core/net/Handler.h"

// Messages for both kinds of rooms. Members and their states come with the updates of the room.

struct TeamJoinSocketHandler : Handler<ProtocolType::PP_TEAM_JOIN_TEAM> {
    void handlePackage(PackageIn& in) override;
};

struct TeamLeaveSocketHandler : Handler<ProtocolType::PP_TEAM_QUIT_TEAM> {
    void handlePackage(PackageIn& in) override;
};

struct SetReadySocketHandler : Handler<ProtocolType::PP_TEAM_GET_READY> {
    void handlePackage(PackageIn& in) override;
};

// Invites players on the world channel to the player's room.
struct TeamWorldInviteSocketHandler : Handler<ProtocolType::PP_TEAM_WORLD_INVITE> {
    static void send() { sendPacket(code); }
};

// Asks for the room that the player sits in, of either kind.
struct MultiDupLoginRequestSocketHandler {
    static void send() { sendPacket(ProtocolType::PP_TEAM_GET_TEAM_INFO); }
};
