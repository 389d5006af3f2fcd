/*
 * Keeps the switch in a PerGame, initially 0, and returns it by reference.
 */
#include "game/features/result/BattleGMInfo.h"

#include "game/core/common/PerGame.h"

int& BattleGMInfo::SKILL_ZERO_CD()
{
    struct Switch {
        int value = 0;
    };
    static PerGame<Switch> zeroCooldown;
    return zeroCooldown->value;
}
