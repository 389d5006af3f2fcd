#pragma once

#include "game/core/bus/ModuleEvents.h"
#include "game/core/module/modules.h"
#include "game/core/net/Handler.h"
#include "game/core/net/whenConnected.h"

// Hands battles over to the battle module. The core never reads a battle: its packet goes on unread, as the data of an
// event. If the module isn't there, it is requested, and the latest packet waits until the module comes or can't be
// had.
class BattleHandOver {
public:
    explicit BattleHandOver(std::string_view eventType);
    void put(PackageIn& in);

private:
    struct Kept {
        Ref<PackageIn> packet;
        size_t firstField; // others read the packet while it waits
    };
    HandOver<Kept> held_;
};

// Returns true while a battle has begun but the battle module isn't there yet. The battle's results wait as well.
bool battleLoads();

// Starts a fight against monsters.
struct BattleInitSocketHandler : Handler<ProtocolType::BATTLE_SINGLE_PVE_INIT> {
    static constexpr int INTERVAL_TIME = 1000;

    // Does nothing within INTERVAL_TIME milliseconds of the last request.
    static void sendInitBattle(int battleId);
    void handlePackage(PackageIn& in) override;

private:
    BattleHandOver battle_{BattleModuleEvent::BATTLE_INIT};
};

// Returns to the battle that the player is in.
struct BattleReConnect : Handler<ProtocolType::BATTLE_RECONNECT> {
    static void send()
    {
        whenConnected([] { sendPacket(code); });
    }
    void handlePackage(PackageIn& in) override { battle_.put(in); }

private:
    BattleHandOver battle_{BattleModuleEvent::BATTLE_RECONNETC};
};

// --- Reports. `sysId` and `system` are an EnumBattleReport. ---

// Asks who has cleared a floor lately.
struct BattleReportInfoHandler : Handler<ProtocolType::BATTLE_REPORT_INFO> {
    static void send(int sysId, int floor) { sendPacket(code, i16(sysId), i16(floor)); }
    void handlePackage(PackageIn& in) override;
};

// Asks who cleared a floor first.
struct FirstDownHandler : Handler<ProtocolType::BATTLE_REPORT_FIRST_DOWN> {
    static void send(int system, int floor) { sendPacket(code, i16(system), i16(floor)); }
    void handlePackage(PackageIn& in) override;
};

// Asks for the recorded fight of a player, to watch it.
struct BattleReportEnterHandler : Handler<ProtocolType::BATTLE_REPORT_ENTER> {
    static void send(int sysId, int floor, int64_t uId) { sendPacket(code, i16(sysId), i16(floor), uId); }
    // For developers.
    static void sendTest(int id) { sendPacket(code, id, int64_t{1453280854272}); }
    void handlePackage(PackageIn& in) override { battle_.put(in); }

private:
    BattleHandOver battle_{BattleModuleEvent::BATTLE_REPLAY};
};

class Registrar;

void addBattleHandlers(Registrar& add);
