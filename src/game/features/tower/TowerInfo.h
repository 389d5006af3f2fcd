#pragma once

#include "game/core/clock/moments.h"

#include <algorithm>

// The player's climb of the challenge tower. Every reply that GetTowerInfoHandler reads makes a new object.
class TowerInfo : public Object {
public:
    static constexpr int MAX_FLOOR = 200;
    static constexpr int SWEEP_MAX_FLOOR = 199;
    static constexpr int REBORN_CANCEL_TIME = 300; // seconds
    enum : int { REBORN_TYPE_UNREBORN = 0, REBORN_TYPE_REBORN = 1, REBORN_TYPE_RESET = 2 };
    enum : int { SWEEP_STATE_NONE = 0, SWEEP_STATE_ING = 1, SWEEP_STATE_STOP = 2 };
    enum : int { FLOOR_STATE_LOCK = 1, FLOOR_STATE_UNPASS = 2, FLOOR_STATE_PASSED = 3 };

    TowerInfo() { setRefreshSeconds(0); }

    // --- The sweep: floors once passed are fought automatically ---
    bool isSweeping() const { return currSweepState == SWEEP_STATE_ING; }
    int currSweepFloor() const;
    int endSweepFloor() const { return std::min(maxPassFloorID, SWEEP_MAX_FLOOR); }
    int restFloorNum() const;

    // --- Once in a tower day, which begins `seconds` after local midnight ---
    void setRefreshSeconds(int seconds);
    bool checkCanReset() const { return isAnEarlierDay(lastResetTowerTime); }
    bool checkUseTomorrowResetTower() const;
    int restResetNum() const { return checkCanReset() ? 1 : 0; }
    // Returns true also before the first victory.
    bool isFirstSuccessDay() const { return firstSuccessTime == 0 || !isAnotherDay_(firstSuccessTime); }
    int challengeRestNum() const;
    bool checkRebornCanReset() const { return isAnEarlierDay(lastRebornResetTime); }
    int freeRebornNum() const { return checkRebornCanReset() ? 1 : 0; }
    int restRebornNum() const { return freeRebornNum() + rebornNum; }

    // --- What the tower opens ---
    bool mysteryVisibility() const { return maxPassFloorID >= 40; }
    bool ableToEnterMystery() const { return mysteryVisibility() && !isSweeping(); }
    bool ableToEnterSkyPalace() const { return maxPassFloorID >= 100; }

    int currFloorID = 0;     // the last floor passed in this run
    int maxPassFloorID = -1; // the highest floor ever passed
    // These times are in server seconds.
    int64_t lastResetTowerTime = 0;
    int lastRebornResetTime = 0;
    int firstSuccessTime = 0;
    int lastLogOffDeadTime = 0; // above 0: the player left the game dead in the tower

    int currSweepState = SWEEP_STATE_NONE;
    int startSweepFloor = 0;
    int64_t sweepStartTimer = 0; // milliseconds since the program started
    bool hasDouble = false;
    bool isLockDouble = false; // the run has begun: too late to choose the double reward
    bool isOpenReborn = false;

    // --- Used by the panels only ---
    int64_t currFloorSweepStartTimer = 0;
    bool isUseDoubleChkSelected = false;
    int rebornNum = 0; // bought revives left
    bool noShowSweepSpeedUpAlert = false;
    bool noShowRebornCostTip = false;

private:
    bool isAnEarlierDay(int64_t stamp) const;

    Date refreshTime_;
    CycleTest isAnotherDay_{};
};
