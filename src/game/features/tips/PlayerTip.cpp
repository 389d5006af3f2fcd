/*
 * Hands out the shared PlayerTip from a static holder that is set up at the first getInstance()
 * call.
 */
#include "game/features/tips/PlayerTip.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/later.h"

PlayerTip& PlayerTip::getInstance()
{
    static PerGame<PlayerTip> menu;
    return menu();
}

void PlayerTip::showCommonTip(int64_t, std::string_view, int, bool, int, Point, const std::vector<int>&)
{
    later("PlayerTip::showCommonTip");
}
