#pragma once

#include "game/core/net/Handler.h"
#include "game/features/tower/TowerInfo.h"

// Messages of the challenge tower. Until the first reply of GetTowerInfoHandler there is no model that the others could
// change.

struct GetTowerInfoHandler : Handler<ProtocolType::PP_TOWER_GET_INFO> {
    // The reply returns the mode of the request, which decides whether the tower opens.
    enum Mode : int { open = 0, openIfDead = 1, refresh = 2 };

    static void send(bool checkReborn = false) { sendPacket(code, i8(checkReborn ? openIfDead : open)); }
    static void sendGetInfo() { sendPacket(code, i8(refresh)); }
    void handlePackage(PackageIn& in) override;
};

// Takes the player back to the bottom of the tower, once a day.
struct ResetTowerHandler : Handler<ProtocolType::PP_TOWER_RESET> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

struct TowerChallengeHandler : Handler<ProtocolType::PP_TOWER_START_CHALLENGE> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

struct StartSweepTowerHandler : Handler<ProtocolType::PP_TOWER_SWEEP_START> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

struct SweepOneFloorDoneHandler : Handler<ProtocolType::PP_TOWER_SWEEP_ONE_DONE> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

struct EndSweepTowerHandler : Handler<ProtocolType::PP_TOWER_SWEEP_END> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

struct ExitSweepTowerHandler : Handler<ProtocolType::PP_TOWER_SWEEP_EXIT> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

struct SweepSpeedUpHandler : Handler<ProtocolType::PP_TOWER_SWEEP_ACCELERATE> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// Chooses what follows a defeat.
struct TowerRebornHandler : Handler<ProtocolType::PP_TOWER_REBORN> {
    static void send(int rebornType) { sendPacket(code, i8(rebornType)); }
    static void sendReborn(bool rebornNow)
    {
        send(rebornNow ? TowerInfo::REBORN_TYPE_REBORN : TowerInfo::REBORN_TYPE_UNREBORN);
    }
    static void sendResetNoReborn() { send(TowerInfo::REBORN_TYPE_RESET); }
    void handlePackage(PackageIn& in) override;
};

struct TowerUseDoubleRewardHandler : Handler<ProtocolType::PP_TOWER_DOUBLE_REWARD> {
    static void send(int optType) { sendPacket(code, i8(optType)); }
    void handlePackage(PackageIn& in) override;
};

// Buys goods of the tower's shop. The result arrives like that of any purchase in the mall.
struct TowerMallBuyHandler : Handler<ProtocolType::PP_MALL_TOWER_MALL_BUY> {
    static void send(int mallID, int num) { sendPacket(code, mallID, num); }
};

class Registrar;

void addTowerHandlers(Registrar& add);
