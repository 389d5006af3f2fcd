#pragma once

#include "game/core/net/Handler.h"

// Another player's whole sheet. It is announced on bus::role(), then kept in game().rankRoleInfo.
struct RoleInfoSocketHandler : Handler<ProtocolType::PLAYER_INFO> {
    static void sendPlayerId(int64_t playerId, std::string_view platform = {})
    {
        sendPlayerQuery(code, playerId, platform);
    }
    // With the flag the operator is written even when there is none.
    static void sendBattlePlayerId(int64_t playerId, bool isSendPlatCode = false, std::string_view platCode = {})
    {
        if (isSendPlatCode)
            sendPacket(code, playerId, platCode);
        else
            sendPacket(code, playerId);
    }
    void handlePackage(PackageIn& in) override;
};

// Asks about a player of another server. Never registered: the reply is the asking module's.
struct MSRoleInfoSocketHandler : Handler<ProtocolType::PP_QUERY_MS_PLAYER_INFO> {
    static void send(std::string_view platformCode, int64_t userId, int type)
    {
        sendPacket(code, userId, i8(type), platformCode);
    }
};

// The reply may be about any player. It changes no record, not even the own: listeners do.
struct PlayerRenameSocketHandler : Handler<ProtocolType::PLAYER_RENAME> {
    // The caller has checked the name and asked about the price.
    static void send(std::string_view newName) { sendPacket(code, newName); }
    void handlePackage(PackageIn& in) override;
};

struct HonorTodayHandler : Handler<ProtocolType::TODAY_HONOR> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};
