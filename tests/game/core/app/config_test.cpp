/*
 * Checks how config() limits, forces and announces the game size. The fixture ends the per-game
 * state, so that a forced size doesn't reach the next test.
 */
#include "game/core/app/CommonConfig.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"

#include <gtest/gtest.h>

namespace {

struct GameSize : testing::Test {
    ~GameSize() override { pergame::end(); }
};

} // namespace

TEST_F(GameSize, StaysInItsLimits)
{
    // 800 is raised to 1000, 675 by 1200 has its sides exchanged, 3000 by 2000 is cut to 2400 by
    // 1350, and fractions are dropped.
    const struct {
        double width, height;
        int expectedWidth, expectedHeight;
    } sizes[] = {{800, 600, 1000, 600}, {675, 1200, 1200, 675}, {3000, 2000, 2400, 1350}, {1999.9, 900.5, 1999, 900}};
    for (const auto& size : sizes) {
        config().setGameSize(size.width, size.height);
        EXPECT_EQ(config().GAME_WIDTH, size.expectedWidth);
        EXPECT_EQ(config().GAME_HEIGHT, size.expectedHeight);
        EXPECT_EQ(config().GAME_HALF_WIDTH, size.expectedWidth / 2);
    }
}

TEST_F(GameSize, IsForcedOnlyWhenWidthAndHeightAreSet)
{
    config().FORCE_GAME_WIDTH = 675;
    config().setGameSize(1100, 600);
    EXPECT_EQ(config().GAME_WIDTH, 1100);
    config().FORCE_GAME_HEIGHT = 1200;
    config().setGameSize(1100, 600);
    // The forced 675 is still raised to 1000, but the sides aren't exchanged.
    EXPECT_EQ(config().GAME_WIDTH, 1000);
    EXPECT_EQ(config().GAME_HEIGHT, 1200);
}

TEST_F(GameSize, SettlesWhenAListenerAsksForASmallerSize)
{
    int announced = 0;
    bus::common().on(CommonModuleEvent::GAME_SIZE_CHANGE, [&] {
        // The bound ends the recursion if the size doesn't settle. The nested call announces once,
        // and the call nested in that one changes nothing.
        if (++announced < 100) config().setGameSize(600, 300); // as a map smaller than the game does
    });
    config().setGameSize(1200, 675);
    EXPECT_EQ(config().GAME_WIDTH, 1000);
    EXPECT_EQ(announced, 2);
    config().setGameSize(1000, 500);
    // The listener asks again during this announcement too, without causing another.
    EXPECT_EQ(announced, 3);
}
