/*
 * Checks when the sound manager fetches files, judged by the requests that reach a local HTTP
 * server. The server answers each request with 404, so nothing gets loaded and every test sees the
 * handling of failures too. Tests alternate between calls to the manager, frames or clock steps
 * that let fades and retries proceed, and asked(), which returns the requests made since it was
 * last called.
 */
#include "game/core/app/GlobalData.h"
#include "game/core/service/PathManager.h"
#include "game/core/service/SoundManager.h"
#include "game/core/service/settings.h"
#include "runtime/base/Xml.h"
#include "support/HttpServer.h"
#include "support/LoggedInGame.h"
#include "support/wait.h"

namespace {

struct Sounds : TickingGame {
    Sounds()
    {
        const Xml document = Xml::read("<root><config><SITE value='" + site.address() + "'/></config></root>");
        api().pathManager = create<PathManager>(document);
        game().setting = create<SettingList>();
        game().setting->getById(SettingType::MUSIC_TYPE)->setParam(5);
    }

    void frames(int count)
    {
        while (count--) frame();
    }
    SoundManager& sounds() { return SoundManager::instance(); }
    // Waits for `count` requests and returns those since the last call.
    Texts asked(size_t count)
    {
        waitFor([&] { return site.requests().size() >= seen + count; });
        // The condition never holds, so this waits the full time. It gives surplus requests a
        // chance to arrive, without which asked(0) could report none too early.
        waitFor([] { return false; }, 50);
        Texts targets;
        // The list is fetched once, and seen moves past each entry, so no request is returned
        // twice.
        for (const auto requests = site.requests(); seen < requests.size(); ++seen)
            targets.push_back(requests[seen].target);
        return targets;
    }

    HttpServer site{[](const auto&, auto&) { return HttpServer::reply("", 404); }};
    size_t seen = 0;
};

} // namespace

TEST_F(Sounds, SwitchToTheLastTrackAskedFor)
{
    sounds().playBackgroup(1);
    EXPECT_EQ(asked(1), Texts{"/music/1.mp3"});
    sounds().playBackgroup(2);
    sounds().playBackgroup(3);
    // Track 0 must not displace track 3. Track 2 was overtaken before the frames ran, so it is
    // never requested.
    sounds().playBackgroup(0);
    frames(30);
    EXPECT_EQ(asked(1), Texts{"/music/3.mp3"});
}

TEST_F(Sounds, SwitchAlthoughTheVolumeChangesMeanwhile)
{
    sounds().playBackgroup(1);
    EXPECT_EQ(asked(1), Texts{"/music/1.mp3"});
    sounds().playBackgroup(2);
    // The volume is changed while the switch from track 1 to 2 is under way, which must not cancel
    // that switch.
    sounds().setMusicVolumn(0.3);
    frames(30);
    EXPECT_EQ(asked(1), Texts{"/music/2.mp3"});
}

TEST_F(Sounds, KeepTheTrackWhileMusicIsOff)
{
    sounds().playBackgroup(1);
    EXPECT_EQ(asked(1), Texts{"/music/1.mp3"});
    sounds().playBackgroup(2);
    sounds().setMusicMute(true);
    frames(30);
    // Asked for while music is off, track 4 replaces track 2 but causes no request until the music
    // is switched on again.
    sounds().playBackgroup(4);
    EXPECT_EQ(asked(0), Texts{});
    sounds().setMusicMute(false);
    frames(30);
    EXPECT_EQ(asked(1), Texts{"/music/4.mp3"});
}

TEST_F(Sounds, AskAgainForAFileThatFailedAMinuteAgo)
{
    for (int hit = 0; hit < 2; ++hit) sounds().playMp3("hit.mp3");
    EXPECT_EQ(asked(1), Texts{"/sound/hit.mp3"});
    // The failure is remembered for 60,000 ms. At 59,000 the file isn't requested again, and the
    // 1,000 added below completes the minute. The first two plays also share a single request.
    time.advance(59'000);
    asked(0);
    sounds().playMp3("hit.mp3");
    EXPECT_EQ(asked(0), Texts{});
    time.advance(1000);
    asked(0);
    sounds().playMp3("hit.mp3");
    EXPECT_EQ(asked(1), Texts{"/sound/hit.mp3"});
    sounds().setSoundMute(true);
    sounds().playMp3("other.mp3");
    EXPECT_EQ(asked(0), Texts{});
}

TEST_F(Sounds, AskAgainForTheTrackThatFailedAsLongAsItIsWanted)
{
    // Unlike effects, a failed track is requested again with no further play call, here after
    // 4,000 ms. Muting the music ends this.
    const auto afterPause = [this](int64_t pause) {
        time.advance(pause);
        return asked(0);
    };
    sounds().playBackgroup(1);
    EXPECT_EQ(asked(1), Texts{"/music/1.mp3"});
    EXPECT_EQ(afterPause(4000), Texts{"/music/1.mp3"});
    sounds().playBackgroup(2);
    frames(30);
    EXPECT_EQ(asked(1), Texts{"/music/2.mp3"});
    EXPECT_EQ(afterPause(4000), Texts{"/music/2.mp3"});
    sounds().setMusicMute(true);
    EXPECT_EQ(afterPause(8000), Texts{});
}

TEST_F(Sounds, PlayWhatTheBattleTablesName)
{
    LoggedInGame::table("SoundCharacterList.txt", {{1, 1, 2, 0, 3, 1, "girl.mp3"}, {2, 3, 0, 305, 0, 3, "wolf.mp3"}});
    LoggedInGame::table("SoundSkillList.txt", {{1, 120, 3, "fire.mp3"}});
    sounds().playMainCharacterSound(2, 3, 1);
    sounds().playMonsterSound(305, 3);
    sounds().playSkillSound(120, 3);
    // No row has 120 with 4, so this call adds no request and three files remain.
    sounds().playSkillSound(120, 4);
    EXPECT_THAT(asked(3), testing::UnorderedElementsAre("/sound/girl.mp3", "/sound/wolf.mp3", "/sound/fire.mp3"));
}
