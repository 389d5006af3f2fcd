#pragma once

#include "game/core/net/Handler.h"

struct EnterDupSocketHandler : Handler<ProtocolType::PP_ENTER_DUP> {
    // Offers some stamina first to a player who has too little.
    static void enterDup(int dupId);
    void handlePackage(PackageIn& in) override;
};

struct MultiDupPassedSocketHandler : Handler<ProtocolType::PP_MULTI_DUP_PASSED_DUPS> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// --- The copper dungeon, which the scene module plays ---

struct CopperDupEnterHandler : Handler<ProtocolType::PP_GD_ENTER> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// The core doesn't read the reply.
struct CopperDupAttackHandler : Handler<ProtocolType::PP_GD_CREATE_BATTLE> {
    static constexpr int INTERVAL_TIME = 1000;

    // Does nothing within INTERVAL_TIME milliseconds of the last attack.
    static void send();
};

struct CopperDupLeaveHandler : Handler<ProtocolType::PP_GD_EXIT> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

class Registrar;

void addDungeonHandlers(Registrar& add);
