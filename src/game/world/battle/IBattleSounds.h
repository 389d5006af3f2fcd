#pragma once

#include "game/core/common/game.h"

// The sound files of what happens in a battle, "" where there is none.
class IBattleSounds : public Object {
public:
    // Actions: 1 execute, 2 hit, 3 die.
    virtual std::string ofPlayer(int sex, int career, int actionType) const = 0;
    virtual std::string ofMonster(int modelId, int actionType) const = 0;
    // Phases: 1 prepare, 2 slash, 3 fire, 4 fly, 5 hit.
    virtual std::string ofSkill(int skillId, int phase) const = 0;
};
