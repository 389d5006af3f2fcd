/*
 * Checks which music and sound files the manager asks for. The requests go to a local HTTP server
 * that answers with 404, so the tests judge the requests and not any playback. Changes of track
 * need time, which the fake clock supplies through pass(). asked() advances a shared position, so
 * each call returns just the requests that came since the one before.
 */
#include "game/app/GlobalAPI.h"
#include "game/app/GlobalData.h"
#include "game/clock/ITick.h"
#include "game/common/PerGame.h"
#include "game/service/PathManager.h"
#include "game/service/SoundManager.h"
#include "game/service/settings.h"
#include "runtime/base/Xml.h"
#include "support/HttpServer.h"
#include "support/wait.h"

#include <gtest/gtest.h>

namespace {

struct Clock : ITickManager {
    void addTick(ITick* tick) override { ticker = tick; }
    void removeTick(ITick*) override { ticker = nullptr; }
    bool inTick(const ITick* tick) const override { return tick == ticker; }
    uint32_t tickTimes() const override { return 0; }
    void pass(int frames)
    {
        while (frames-- && ticker) ticker->update(1, 40);
    }

    ITick* ticker = nullptr;
};

struct Sounds : testing::Test {
    Sounds()
    {
        const Xml document = Xml::read("<root><config><SITE value='" + site.address() + "'/></config></root>");
        api().pathManager = create<PathManager>(document);
        api().tickManager = clock;
        game().setting = create<SettingList>();
        game().setting->getById(SettingType::MUSIC_TYPE)->setParam(5);
    }
    ~Sounds() override { pergame::end(); }

    SoundManager& sounds() { return SoundManager::instance(); }
    // What was asked for since the last time.
    Texts asked(size_t count)
    {
        waitFor([&] { return site.requests().size() >= seen + count; });
        // The condition is never true, so this waits its full time and lets surplus requests come
        // in. Without it asked(0) would return at once and prove nothing.
        waitFor([] { return false; }, 50);
        Texts targets;
        for (const auto requests = site.requests(); seen < requests.size(); ++seen)
            targets.push_back(requests[seen].target);
        return targets;
    }

    HttpServer site{[](const auto&, auto&) { return HttpServer::reply("", 404); }};
    Ref<Clock> clock = create<Clock>();
    size_t seen = 0;
};

} // namespace

TEST_F(Sounds, SwitchToTheLastTrackAskedFor)
{
    sounds().playBackgroup(1);
    EXPECT_EQ(asked(1), Texts{"/music/1.mp3"});
    sounds().playBackgroup(2);
    sounds().playBackgroup(3);
    // Track 0 asks for nothing and does not displace 3. Track 2 was overtaken before the clock
    // moved, so it is not requested either.
    sounds().playBackgroup(0);
    clock->pass(30);
    EXPECT_EQ(asked(1), Texts{"/music/3.mp3"});
}

TEST_F(Sounds, KeepTheTrackWhileMusicIsOff)
{
    sounds().playBackgroup(1);
    EXPECT_EQ(asked(1), Texts{"/music/1.mp3"});
    sounds().playBackgroup(2);
    sounds().setMusicMute(true);
    clock->pass(30);
    // A track chosen while music is off is remembered without a request. It also replaces track 2,
    // which was waiting when the music went off.
    sounds().playBackgroup(4);
    EXPECT_EQ(asked(0), Texts{});
    sounds().setMusicMute(false);
    clock->pass(30);
    EXPECT_EQ(asked(1), Texts{"/music/4.mp3"});
}

TEST_F(Sounds, AskAgainForAFileThatFailed)
{
    sounds().playMp3("hit.mp3");
    // The second call comes while the first is still loading and adds no request. Once the load
    // has failed, a new call asks again.
    sounds().playMp3("hit.mp3");
    EXPECT_EQ(asked(1), Texts{"/sound/hit.mp3"});
    sounds().playMp3("hit.mp3");
    EXPECT_EQ(asked(1), Texts{"/sound/hit.mp3"});
    sounds().setSoundMute(true);
    sounds().playMp3("other.mp3");
    EXPECT_EQ(asked(0), Texts{});
}
