#pragma once

#include "game/core/common/game.h"

// The menu of what can be done with another player.
class PlayerTip : public Object {
public:
    static PlayerTip& getInstance();

    // At that point of the stage, without the rows of `exceptList`.
    void showCommonTip(int64_t userId, std::string_view nick, int career, bool sex, int level, Point pos,
                       const std::vector<int>& exceptList = {});
};
