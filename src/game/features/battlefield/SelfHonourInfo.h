#pragma once

#include "game/core/bus/DataEvent.h"

#include <array>

class PackageIn;

// The player's own standing on the battlefield of the gods. It is kept when the player leaves the battlefield.
class SelfHonourInfo : public Model {
public:
    enum : int { OVER_SERVER_TYPE = 1, SINGLE_SERVER_TYPE = 2 };
    enum : int {
        OVER_SERVER_SUPER_BATTLE_TYPE = 1,
        OVER_SERVER_COMMON_BATTLE_TYPE = 2,
        SINGLE_SERVER_SUPER_BATTLE_TYPE = 3,
        SINGLE_SERVER_BATTLE_TYPE = 4
    };
    static constexpr std::array<int, 2> OVER_SERVER_BATTLES{OVER_SERVER_SUPER_BATTLE_TYPE,
                                                            OVER_SERVER_COMMON_BATTLE_TYPE};
    static constexpr std::array<int, 2> SINGLE_SERVER_BATTLES{SINGLE_SERVER_SUPER_BATTLE_TYPE,
                                                              SINGLE_SERVER_BATTLE_TYPE};
    static constexpr std::string_view INIT_SELF_HONOUR_INOF = "initSelfHonourInfo";
    static constexpr std::string_view UPDATE_CONTINUE_KILL_NUM = "updateContinueKillNum";

    void initData(PackageIn& in);

    // Kills in a row.
    int continueKillNum() const { return continueKillNum_; }
    void setContinueKillNum(int num);

    // Returns whether the player may enter. After leaving, the player must wait before entering again.
    bool getCanEnter() const { return getLeftCdTime() <= 0; }
    // Returns the seconds left to wait; 0 or less when the wait is over.
    int getLeftCdTime() const;

    int todayHonourNum = 0;
    int totalKillNum = 0;
    int myRankNum = 0;
    int curBattleType = 0;  // type of the battle in which the player is
    int openBattleType = 0; // type of the open battle; 0 or less when none is open
    int superBattlePlayerNum = 0;
    int preLevServerTime = 0; // when the player last left, in server seconds

private:
    static constexpr int ENTER_AGAIN_INTERVAL_TIME = 180;

    int continueKillNum_ = 0;
};

// Returns game().godsBfInfo. The reference is valid until another record takes its place there.
SelfHonourInfo& getGodsBfInfo();
