/*
 * Checks that the game's date runs on from the machine's or the server's time, and that passing
 * six in the evening and midnight has its effects. Tests move the time by hand with advance() and
 * frame(), so they can stop just before a boundary.
 */
#include "game/core/app/GlobalData.h"
#include "game/core/app/SystemDateInfo.h"

#include "game/core/app/CountDownInfo.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "runtime/base/dates.h"
#include "support/TickingGame.h"

namespace {

struct SystemDate : TickingGame {
    SystemDate()
    {
        bus::common().on(CommonModuleEvent::DATETIME_UPDATE, [this] { ++days; });
    }

    Ref<SystemDateInfo> date = create<SystemDateInfo>();
    int days = 0;
};

} // namespace

TEST_F(SystemDate, RunsOnWithOrWithoutTheServer)
{
    const Date machine = Date::now();
    time.advance(250);
    EXPECT_EQ(date->getSystemDate() - machine, 250);
    EXPECT_FALSE(ticks->inTick(date.get()));
    date->syncSystemDate(localTime(2024, 3, 5));
    time.advance(250);
    EXPECT_EQ(date->getSystemDate() - localTime(2024, 3, 5), 250);
}

TEST_F(SystemDate, ClearsTheEnemiesAtSix)
{
    date->syncSystemDate(localTime(2024, 3, 5, 17, 59, 59) + 500);
    // A second sync must not double the count below.
    date->syncSystemDate(localTime(2024, 3, 5, 17, 59, 59) + 500);
    int cleared = 0;
    selfPlayer().clubEnemyList = {5};
    selfPlayer().on(TitleNameEvents::TITLE_NAME_UPDATE, [&] { ++cleared; });
    for (int i = 0; i < 40; ++i) frame(100);
    EXPECT_FALSE(selfPlayer().isClubEnemy(5));
    // The 40 frames start at 17:59:59.5; frames 5 to 14 fall into the second 18:00:00, and each of
    // these 10 tells.
    EXPECT_EQ(cleared, 10);
}

TEST_F(SystemDate, AnnouncesANewDay)
{
    date->syncSystemDate(localTime(2024, 3, 5, 23, 59, 59));
    frame(900);
    EXPECT_EQ(days, 0);
    // Reaches midnight; the frame after it must not announce the day again.
    frame(100);
    frame(100);
    EXPECT_EQ(days, 1);
}

TEST(CountDownInfo, CountsItsClockPart)
{
    // 2 × 3600 + 3 × 60 + 4 = 7384; the 1 and the 5 don't count.
    EXPECT_EQ(CountDownInfo(1, 2, 3, 4, 5).getToInt(), 7384);
}
