#pragma once

#include "game/core/net/Handler.h"

// Asks for another player's whole sheet. The reply is announced on bus::role(), then kept in game().rankRoleInfo.
struct RoleInfoSocketHandler : Handler<ProtocolType::PLAYER_INFO> {
    static void sendPlayerId(int64_t playerId, std::string_view platform = {})
    {
        sendPlayerQuery(code, playerId, platform);
    }
    // With `isSendPlatCode` the request contains `platCode` even when that is "".
    static void sendBattlePlayerId(int64_t playerId, bool isSendPlatCode = false, std::string_view platCode = {})
    {
        if (isSendPlatCode)
            sendPacket(code, playerId, platCode);
        else
            sendPacket(code, playerId);
    }
    void handlePackage(PackageIn& in) override;
};

// Asks about a player of another server. This handler is never registered: the asking module reads the reply.
struct MSRoleInfoSocketHandler : Handler<ProtocolType::PP_QUERY_MS_PLAYER_INFO> {
    static void send(std::string_view platformCode, int64_t userId, int type)
    {
        sendPacket(code, userId, i8(type), platformCode);
    }
};

// Renames the own player. The reply may concern any player: it is announced on bus::common(), and of all records only
// the own player's gets the new name here.
struct PlayerRenameSocketHandler : Handler<ProtocolType::PLAYER_RENAME> {
    // Call this after checking the name and asking about the price.
    static void send(std::string_view newName) { sendPacket(code, newName); }
    void handlePackage(PackageIn& in) override;
};

struct HonorTodayHandler : Handler<ProtocolType::TODAY_HONOR> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};
