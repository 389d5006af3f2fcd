#pragma once

#include "game/core/bus/ModuleEvents.h"
#include "game/core/module/modules.h"
#include "game/core/net/Handler.h"

// The core never reads a battle. Its packet goes to the battle module as it came, as the data of an event; without
// that module it is asked for, and the latest packet waits for it until it comes or can't be had.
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

// One has begun, and the battle module isn't there yet: its results wait too.
bool battleLoads();

// A fight against monsters.
struct BattleInitSocketHandler : Handler<ProtocolType::BATTLE_SINGLE_PVE_INIT> {
    static constexpr int INTERVAL_TIME = 1000;

    // Dropped within that many milliseconds of the last one.
    static void sendInitBattle(int battleId);
    void handlePackage(PackageIn& in) override;

private:
    BattleHandOver battle_{BattleModuleEvent::BATTLE_INIT};
};

// Back into the battle that the player is in.
struct BattleReConnect : Handler<ProtocolType::BATTLE_RECONNECT> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override { battle_.put(in); }

private:
    BattleHandOver battle_{BattleModuleEvent::BATTLE_RECONNETC};
};

// --- Reports; the system is one of EnumBattleReport ---

// Who has cleared a floor lately.
struct BattleReportInfoHandler : Handler<ProtocolType::BATTLE_REPORT_INFO> {
    static void send(int sysId, int floor) { sendPacket(code, i16(sysId), i16(floor)); }
    void handlePackage(PackageIn& in) override;
};

// Who cleared it first.
struct FirstDownHandler : Handler<ProtocolType::BATTLE_REPORT_FIRST_DOWN> {
    static void send(int system, int floor) { sendPacket(code, i16(system), i16(floor)); }
    void handlePackage(PackageIn& in) override;
};

// That player's fight, to be watched.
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
