#pragma once

#include "game/core/net/Handler.h"

// Messages of the battlefield of the gods. On entering, on leaving and for the settlement its module is opened with the
// data.

// Requests the player's own standing, which fills getGodsBfInfo().
struct RequestGodsBFSocketHandler : Handler<ProtocolType::PP_MULTIPLAYER_BF_MYSELF_INFO> {
    static void sendRequest() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

struct EnterGodsBfSockeHandler : Handler<ProtocolType::PP_ENTER_MULTIPLAYER_BF> {
    static void sendEnter(int battleFieldType) { sendPacket(code, i8(battleFieldType)); }
    void handlePackage(PackageIn& in) override;
};

struct ExitGodsBFSocketHandler : Handler<ProtocolType::PP_EXIT_MULTIPLAYER_BF> {
    static void sendExit() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

struct AttackPlayerInGodsBfSocketHandler : Handler<ProtocolType::PP_MULTIPLAYER_BF_ATTACK> {
    static void sendAttack(std::string_view platform, int64_t playerId) { sendPacket(code, platform, playerId); }
    void handlePackage(PackageIn& in) override;
};

struct GodsBFresultSocketHandler : Handler<ProtocolType::PP_MULTIPLAYER_BF_SETTLE> {
    void handlePackage(PackageIn& in) override;
};

struct UpdateContinueKillNumHandler : Handler<ProtocolType::PP_MULTIPLAYER_BF_UPDATE_SUCESSIVE_WIN> {
    void handlePackage(PackageIn& in) override;
};
