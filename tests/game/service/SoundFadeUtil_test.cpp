/*
 * Steps volume fades by hand and checks where they stop, when their callbacks run and which fade
 * wins when one starts during another. The fake clock keeps the ticker that the fader registers,
 * and volumes() drives it frame by frame, reading the channel after each.
 */
#include "game/app/GlobalAPI.h"
#include "game/common/PerGame.h"
#include "game/service/SoundFadeUtil.h"

#include <gmock/gmock.h>

using testing::DoubleNear;
using testing::ElementsAre;

namespace {

struct Clock : ITickManager {
    void addTick(ITick* tick) override { ticker = tick; }
    void removeTick(ITick*) override { ticker = nullptr; }
    bool inTick(const ITick* tick) const override { return tick == ticker; }
    uint32_t tickTimes() const override { return 0; }

    ITick* ticker = nullptr;
};

struct Fades : testing::Test {
    Fades() { api().tickManager = clock; }
    ~Fades() override { pergame::end(); }

    std::vector<double> volumes(int frames)
    {
        std::vector<double> heard;
        while (frames--) {
            clock->ticker->update(1, 40);
            heard.push_back(channel->volume());
        }
        return heard;
    }

    Ref<Clock> clock = create<Clock>();
    Ref<SoundFadeUtil> fader = create<SoundFadeUtil>();
    Ref<SoundChannel> channel = create<Sound>(Bytes())->play(0, 0, 0.5);
    int ended = 0;
};

} // namespace

TEST_F(Fades, EndAtTheirLimit)
{
    fader->fadeOutSound(
        channel, [this] { ++ended; }, 0.2, 0.2);
    // 0.5 - 0.2 gives 0.3; the next step would give 0.1 and is stopped at the limit of 0.2.
    EXPECT_THAT(volumes(2), ElementsAre(DoubleNear(0.3, 1e-9), 0.2));
    EXPECT_EQ(ended, 1);
    volumes(1);
    EXPECT_EQ(clock->ticker, nullptr);

    fader->fadeOutSound(nullptr);
    EXPECT_EQ(clock->ticker, nullptr);
}

TEST_F(Fades, GiveWayToNewerOnes)
{
    fader->fadeOutSound(
        channel, [this] { ++ended; }, 0.2);
    volumes(1);
    fader->fadeInSound(
        channel, [this] { fader->fadeOutSound(channel, {}, 1); }, 0.5, 0.6);
    // From 0.3 the step of 0.5 is stopped at 0.6, whose callback starts the fade to 0. The
    // replaced first fade does not call back.
    EXPECT_THAT(volumes(2), ElementsAre(0.6, 0));
    EXPECT_EQ(ended, 0);
}
