/*
 * Checks what guild messages make visible: the task countdown, icons, a glowing button and the
 * pearl panel. Messages enter through the fake connection, tests look up the resulting views and
 * trigger their handlers, and the fake alerts hold questions until the test answers them. Time
 * moves with stage.pass() in milliseconds, while finish times in messages are absolute seconds
 * counted from now.
 */
#include "GuildTest.h"

#include "game/core/net/SetSocketHandler.h"
#include "game/core/service/settings.h"
#include "game/features/guild/pearl/ClubPearEnterPanel.h"
#include "game/features/hud/SetBuffIcon.h"
#include "game/features/hud/SetIconBar.h"
#include "game/features/hud/buffs/BuffIconView.h"
#include "game/features/hud/notices/noticeIcons.h"
#include "game/features/hud/timers/SceneCDView.h"
#include "game/widgets/skin/Button.h"
#include "game/world/effect/NavigationEffect.h"
#include "runtime/event/types.h"
#include "support/ShownGame.h"

namespace {

using std::tuple;

struct GuildViews : ShownGame {
    static constexpr int now = GuildTest::now;

    GuildViews()
    {
        // Member initializers run before this body, so the fake already exists when it is
        // installed.
        api().alerts = alerts;
        selfPlayer().userId = GuildTest::selfId;
        SetSocketHandler::add();
        GameTime::synchronise(now, true);
    }

    // Gives null when no T is on the stage. Views come and go with messages, so tests look them up
    // again instead of keeping the pointer.
    template <class T> T* find() const
    {
        const auto found = all<T>(*root);
        return found.empty() ? nullptr : found.front();
    }

    Ref<FakeAlerts> alerts = create<FakeAlerts>();
};

struct TaskTimer : GuildViews {
    TaskTimer()
    {
        SceneCDGlobal::setup();
        // Puts the player in a guild, sets 2032 to 1 so that speeding up asks first, and empties
        // news() so that messages from the setup are not counted.
        connection->receive(21003, GuildRecord().fields());
        game().setting->getById(2032)->setParam(1);
        connection->news();
    }

    // The second task runs for that many seconds.
    void receiveBoard(int finished, int seconds)
    {
        const auto task = [](int finishTime) { return Fields(i8(1), i8(1), i16(1), i16(1), finishTime, i16(1)); };
        // The first task is not running. The countdown shows one second less than remains, hence
        // the extra one: 301 is sent as now + 302 and shown as 301.
        connection->receive(21200, i8(1), i8(finished), 0, i16(0), counted({task(0), task(now + seconds + 1)}));
    }
    // Needs a countdown with time left: without a view find() gives null, and at 0 the handler is
    // empty.
    void pressSpeedUp() const { find<OneSceneCD>()->info().clearCDHandler(); }
    static int setting() { return game().setting->getById(2032)->param(); }
    size_t speedUps() const
    {
        return static_cast<size_t>(std::ranges::count(connection->news(), written(21205, i8(2))));
    }
};

} // namespace

TEST_F(TaskTimer, CountsTheRunningTaskWhileTasksAreLeft)
{
    receiveBoard(9, 301);
    const SceneCDinfo running = find<OneSceneCD>()->info();
    EXPECT_EQ(tuple(running.id, running.moduleId, running.time, running.openNum), tuple(5, 141, 301, 1));
    EXPECT_EQ(running.textArr, Texts(2, "[lan0]1/10"));

    // At 0 the countdown stays but cannot be pressed. With all ten finished it goes, even with 301
    // seconds to run.
    receiveBoard(3, 0);
    EXPECT_EQ(find<OneSceneCD>()->info().time, 0);
    EXPECT_FALSE(find<OneSceneCD>()->info().clearCDHandler);
    receiveBoard(10, 301);
    EXPECT_FALSE(find<OneSceneCD>());

    receiveBoard(3, 301);
    connection->receive(21006);
    EXPECT_FALSE(find<OneSceneCD>());
}

TEST_F(TaskTimer, SpeedsUpForWhoCanPayAndRemembersTheTick)
{
    receiveBoard(0, 301);
    // 301 seconds cost 2, more than the 1 the player has, so OK leads to the charge question. The
    // tick is not kept then, and 2032 stays 1.
    selfPlayer().userMoney->yuanBao = 1;
    pressSpeedUp();
    EXPECT_EQ(alerts->shown.back().text, "[tips_speedUpTaskAlert 2]");
    alerts->answer(MAlertFlag::OK, true);
    EXPECT_EQ(alerts->shown.back().text, "[isGoingCharge]");
    EXPECT_EQ(tuple(speedUps(), setting()), tuple(0U, 1));

    // The price falls while the question is open.
    pressSpeedUp();
    // The finish time is still now + 302, so the countdown is at 300 and the price is within the
    // player's 1.
    stage.pass(1000);
    receiveBoard(0, 301);
    alerts->answer(MAlertFlag::OK, true);
    EXPECT_EQ(tuple(speedUps(), setting()), tuple(1U, 0));

    alerts->shown.clear();
    pressSpeedUp();
    EXPECT_EQ(tuple(speedUps(), alerts->shown.size()), tuple(1U, 0U));
}

TEST_F(TaskTimer, PaysOnlyForTheTaskThatWasAskedAbout)
{
    // With 100 in hand, price cannot be what stops the payment. The first answer comes after the
    // board got another finish time, the second after the countdown of 2 seconds has run out.
    selfPlayer().userMoney->yuanBao = 100;
    receiveBoard(0, 301);
    pressSpeedUp();
    receiveBoard(1, 2);
    alerts->answer(MAlertFlag::OK, false);

    pressSpeedUp();
    stage.pass(2000);
    alerts->answer(MAlertFlag::OK, false);
    EXPECT_EQ(speedUps(), 0U);
}

TEST_F(TaskTimer, HighlightsEndWhenNothingWaits)
{
    const auto button = create<Container>();
    NavigationEffect::addClubEffect(button.get());
    const auto glows = [&] {
        stage.pass(200);
        return button->filtered();
    };
    connection->receive(21027, i8(1));
    EXPECT_TRUE(glows());
    connection->receive(21027, i8(0));
    EXPECT_FALSE(glows());

    // A finish time of now - 1 is past, so the task waits for the player.
    receiveBoard(9, -2);
    EXPECT_TRUE(glows());
    receiveBoard(10, 301);
    EXPECT_FALSE(glows());
}

TEST_F(GuildViews, OwnTalentsInForceHaveAnIcon)
{
    LoggedInGame::table("GuildTalentSkillTemplateList.txt",
                        {{1, "", i8(2), "", i8(5), ""}, {2, "", i8(1), "", i8(5), ""}});
    SetBuffIcon::setup(*root);
    api().tickManager->addTick(create<GameTime>().get());
    // None of these may show: talent 1 belongs to player 5, the own talent 2 has another value in
    // its third table field, and 9 is not in the table.
    connection->receive(21030, i64(5), counted({{1, i8(1), now + 2}}));
    connection->receive(21030, GuildTest::selfId, counted({{2, i8(1), now + 99}, {9, i8(1), now + 99}}));
    EXPECT_FALSE(find<TalentSkillIcon>());

    connection->receive(21030, GuildTest::selfId, counted({{1, i8(1), now + 2}}));
    EXPECT_TRUE(find<TalentSkillIcon>());
    stage.pass(3500);
    EXPECT_FALSE(find<TalentSkillIcon>());
}

TEST_F(GuildViews, InvitationsWaitForWhoHasNoGuild)
{
    SetIconBar::setup();
    selfPlayer().clubId = 3;
    connection->receive(21012, i64(8), "Moths", "Bo");
    EXPECT_FALSE(find<ClubIcon>());

    selfPlayer().clubId = 0;
    // Angle brackets and ampersands in the names are escaped, while braces stay. The question
    // names the player before the guild, the reverse of the message.
    connection->receive(21012, i64(8), "<b>{J-x}&", "<i>");
    find<ClubIcon>()->onClickIcon();
    EXPECT_EQ(alerts->shown.at(0).text, "[mainPanel_inviteJoinTip &lt;i&gt; &lt;b&gt;{J-x}&amp;]");
    alerts->answer(MAlertFlag::AGREE, false);
    EXPECT_EQ(connection->news().back(), written(21013, i64(8), i8(1)));
}

TEST_F(GuildViews, PearlPanelExplainsAndGoesWithItsButton)
{
    const auto panel = shown(create<ClubPearEnterPanel>());
    EXPECT_EQ(loaders->takeLog(), "s:ui/clubPearEnterPanel.swf");
    loaders->loaders.back()->finish();
    EXPECT_THAT(textsIn(*panel),
                testing::IsSupersetOf({"[pearlOpenTime]", "[pearlBaseDes]", "[pearlOtherDes]", "[enterLabl]"}));

    skin::part<skin::Button>(*panel, "btn4")->emit(ev::click);
    EXPECT_FALSE(panel->parent());
}

TEST_F(GuildViews, PearlPanelGoesWhenItsArtFails)
{
    const auto panel = shown(create<ClubPearEnterPanel>());
    // Held here so that finish() can still be called after the failure. A late finish must add
    // nothing to the removed panel.
    const auto loader = loaders->loaders.back();
    loader->fail();
    EXPECT_TRUE(loader->disposed);
    EXPECT_FALSE(panel->parent());
    loader->finish();
    EXPECT_EQ(panel->count(), 0);
}
