/*
 * Runs volume fades frame by frame on a channel that starts at 0.5, recording the volume after
 * each frame.
 */
#include "game/core/service/SoundFadeUtil.h"
#include "support/TickingGame.h"

#include <gmock/gmock.h>

using testing::DoubleNear;
using testing::ElementsAre;

namespace {

struct Fades : TickingGame {
    std::vector<double> volumes(int frames)
    {
        std::vector<double> heard;
        while (frames--) {
            frame();
            heard.push_back(channel->volume());
        }
        return heard;
    }

    Ref<SoundFadeUtil> fader = create<SoundFadeUtil>();
    Ref<SoundChannel> channel = create<Sound>(Bytes())->play(0, 0, 0.5);
    int ended = 0;
};

} // namespace

TEST_F(Fades, EndAtTheirLimit)
{
    // From 0.5 the first frame gives 0.3. The second would give 0.1, so the limit of 0.2 holds it
    // and the callback runs once.
    fader->fadeOutSound(
        channel, [this] { ++ended; }, 0.2, 0.2);
    EXPECT_THAT(volumes(2), ElementsAre(DoubleNear(0.3, 1e-9), 0.2));
    EXPECT_EQ(ended, 1);
    volumes(1);
    EXPECT_FALSE(ticks->inTick(fader.get()));

    fader->fadeOutSound(nullptr);
    EXPECT_FALSE(ticks->inTick(fader.get()));
}

TEST_F(Fades, GiveWayToNewerOnes)
{
    fader->fadeOutSound(
        channel, [this] { ++ended; }, 0.2);
    volumes(1);
    // The first fade has reached 0.3 when this one replaces it, and its callback never runs. Here
    // 0.3 + 0.5 is capped at 0.6, and the callback then starts a fade that reaches 0 in the next
    // frame.
    fader->fadeInSound(
        channel, [this] { fader->fadeOutSound(channel, {}, 1); }, 0.5, 0.6);
    EXPECT_THAT(volumes(2), ElementsAre(0.6, 0));
    EXPECT_EQ(ended, 0);
}
