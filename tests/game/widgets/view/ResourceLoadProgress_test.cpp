#include "game/widgets/view/ResourceLoadProgress.h"

#include "support/FakeLoaders.h"
#include "support/TickingGame.h"

TEST_F(TickingGame, ProgressRunsAfterTheBytesAndNeverGetsTo100)
{
    const auto pass = [&](int seconds) {
        for (int i = 0; i < seconds * 25; ++i) frame();
    };
    const auto progress = create<ResourceLoadProgress>();
    double percent = -1;
    progress->progressCall([&](double value) { percent = value; });
    EXPECT_EQ(percent, 0);
    progress->start();
    pass(5);
    EXPECT_NEAR(percent, 11, 0.3); // without any data it rises by 2 a second

    const auto small = create<FakeLoader>("small", ILoader::Complete());
    const auto large = create<FakeLoader>("large", ILoader::Complete());
    progress->appendResource(small);
    progress->appendResource(large);
    large->emit(LoaderEvent(LoaderEvent::LOAD_PROGRESS, {}, 3000, 3000)); // half of the rest is done
    pass(1);
    EXPECT_NEAR(percent, 55, 4);
    small->emit(LoaderEvent(LoaderEvent::LOAD_PROGRESS, {}, 0, 1000)); // now three quarters of the rest are done
    pass(1);
    EXPECT_NEAR(percent, 78, 4);
    pass(60);
    EXPECT_EQ(percent, 99.9);

    progress->dispose();
    EXPECT_TRUE(small->disposed && large->disposed);
}
