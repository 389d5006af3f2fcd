/*
 * Tests the notices on the game screen: the icon bar with its requests and invitations, the row of
 * contacts who have written, and the mail icon. Notices enter through SetIconBar or by events,
 * several of a kind may share an icon, and they leave by a click, an answer, a withdrawal or the
 * end of their time. What a click leads to is checked at the fakes of HudGame, as a box, an opened
 * module, an event on a bus or a packet. Time passes through the stage, so expiry, flashing and
 * delayed panels need its frames.
 */
#include "HudGame.h"
#include "game/core/art/ColorUtils.h"
#include "game/core/module/openData.h"
#include "game/features/friend/FriendModuleEvent.h"
#include "game/features/friend/FriendsRecommendInfo.h"
#include "game/features/friend/ImPlayerList.h"
#include "game/features/guild/ClubEvents.h"
#include "game/features/hud/SetIconBar.h"
#include "game/features/hud/contacts/FriendIconList.h"
#include "game/features/hud/contacts/MailIcon.h"
#include "game/features/hud/notices/FriendAddPanel.h"
#include "game/features/hud/notices/noticeIcons.h"
#include "game/features/mail/MailInfo.h"
#include "game/features/tips/menus/playerMenus.h"
#include "game/widgets/ui/button/MBitmapButton.h"
#include "support/questRows.h"

using namespace MAlertFlag;

namespace {

struct NoticeBar : HudGame {
    NoticeBar()
    {
        loaders->held = Bitmap::make(40, 40, {.fill = 0xFF808080});
        loaders->art["common.friendsRecommendIcon"] = loaders->held;
        SetIconBar::setup();
    }

    static IconBar& bar() { return *SetIconBar::iconBar(); }
    static void invite(int64_t guild, const std::string& name)
    {
        SetIconBar::addClubIcon(create<ClubData>(guild, name, "master"));
    }
    static void befriend(int64_t id) { SetIconBar::addFriendIcon(create<FriendData>(id, "<b>Ana", 1, 30, 2)); }
    static void sit(int64_t id) { SetIconBar::addDoubleSitIcon(create<DoubleSitData>(id, "Bo&", "op")); }

    FriendAddPanel* openRequests()
    {
        // The panel appears once its art is loaded, so finishing the loader is part of opening it;
        // the result is null when no panel came.
        click(*bar().getIcon<FriendIcon>());
        loaders->loaders.back()->finish();
        return the<FriendAddPanel>();
    }
    static FakeConnection::Sent answer(int64_t id, bool yes) { return written(ProtocolType::FRIEND_ACCEPT, id, yes); }
};

struct Contacts : HudGame {
    Contacts()
    {
        loaders->held = Bitmap::make(28, 28, {.fill = 0xFF808080});
        // Has to run before row() is used; entering the game brings the list into being.
        features().run(Moment::enterGame);
    }

    static FriendIconList& row() { return *game().friendIconList; }
    static Ref<FlashIcon> write(int64_t id, int type = FlashIcon::FRIEND)
    {
        auto icon = create<FlashIcon>(3, type, id, "Ana", 2, 30, true);
        row().addItem(icon);
        return icon;
    }
};

} // namespace

// --- The bar ---

TEST_F(HudGame, NoticesBeforeTheSetUpWaitInTheirOrder)
{
    // Kept in a variable because the withdrawal hands over the same record. That happens before
    // the bar exists, so it must reach the waiting notices as well; otherwise setup() would show
    // two icons.
    const auto withdrawn = create<ClubData>(1, "Gone", "master");
    SetIconBar::addClubIcon(withdrawn);
    SetIconBar::addFriendIcon(create<FriendData>(5, "Ana", 1, 30, 2));
    SetIconBar::removeClubIcon(withdrawn);
    SetIconBar::showFriendsRecommendIcon(true);
    EXPECT_EQ(SetIconBar::iconBar(), nullptr);

    SetIconBar::setup();
    EXPECT_EQ(SetIconBar::iconBar()->allIconsNum(), 1);
    EXPECT_TRUE(SetIconBar::iconBar()->getIcon<FriendIcon>());
    EXPECT_TRUE(the<ui::MBitmapButton>()->visible());
    config().setGameSize(1200, 675);
    EXPECT_EQ(SetIconBar::iconBar()->position(), (Point{542, 555}));
    EXPECT_EQ(the<ui::MBitmapButton>()->position(), (Point{900, 220}));
}

TEST_F(NoticeBar, ShowsFiveIconsAndClosesUp)
{
    auto& offered = watch(bus::scene(), SceneModuleEvent::DOUBLE_SIT_BTN_SHOW);
    // Player 2 asks twice and counts once, hence six icons and six events. They stand 52.5 apart,
    // so the sixth is at 5 * 52.5 = 262.5, beyond the five that can be clicked.
    for (const int id : {1, 2, 2, 3, 4, 5, 6}) sit(id);
    ASSERT_EQ(offered.size(), 6U);
    EXPECT_EQ(offered.back()["platform"].text(), "op");
    const auto sixth = bar().getAllIcon<DoubleSitIcon>().back();
    EXPECT_EQ(sixth->x(), 262.5);
    click(*sixth);
    EXPECT_EQ(bar().allIconsNum(), 6) << "it is out of reach";

    bus::scene().emit(SceneModuleEvent::DOUBLE_STI_BTN_HIDE, record({{"playerId", 2}}));
    EXPECT_EQ(bar().allIconsNum(), 5);
    EXPECT_EQ(sixth->x(), 210);
}

TEST_F(NoticeBar, TheNumberStaysInsideThePicturesCorner)
{
    for (int id = 1; id <= 12; ++id) {
        // The requests share one icon whose number grows to 12. The second digit makes the field
        // wider, and it must then move left to keep its right and lower edges at 38, two inside
        // the picture of 40.
        befriend(id);
        stage.frame();
        const auto icon = bar().getIcon<FriendIcon>();
        const Rect number = all<TextField>(*icon).at(0)->bounds(icon.get());
        EXPECT_EQ((Point{number.right(), number.bottom()}), (Point{38, 38})) << id;
    }
}

TEST_F(NoticeBar, DropsWhatHasExpiredWithoutAWord)
{
    auto& changes = watch(bus::common(), CommonModuleEvent::UPDATE_SET_ICON_BAR);
    invite(1, "Lotus");
    leap(200'000);
    invite(2, "Pine");
    // The first invitation is now 299 seconds old and still counts; 2.1 seconds later it is past
    // 300 and gone, while the second is about 101 old.
    leap(99'000);
    EXPECT_EQ(bar().getIcon<ClubIcon>()->numLab(), 2);
    stage.pass(2100);
    EXPECT_THAT(textsIn(bar()), ElementsAre("1"));
    changes.clear();
    // The last one expires: one event for the change, no tick for an empty bar, and no refusal
    // sent to the guild.
    leap(200'000);
    EXPECT_EQ(bar().allIconsNum(), 0);
    EXPECT_EQ(changes.size(), 1U);
    EXPECT_FALSE(api().tickManager->inTick(&bar()));
    EXPECT_THAT(sent(), IsEmpty());
    EXPECT_THAT(loaders->pictures, IsEmpty());

    befriend(5);
    leap(200'000'000);
    EXPECT_EQ(bar().allIconsNum(), 1);
}

TEST_F(NoticeBar, AsksAboutTheOldestInvitation)
{
    // Guilds 1 and 2 bear the same name and count as one invitation, so after the first click Pine
    // alone is left. No answer goes out for guild 2.
    invite(1, "<i>");
    invite(2, "<i>");
    invite(3, "Pine");
    click(*bar().getIcon<ClubIcon>());
    EXPECT_EQ(alerts->shown.back().text, "[mainPanel_inviteJoinTip master &lt;i&gt;]");
    EXPECT_EQ(bar().getIcon<ClubIcon>()->numLab(), 1);
    alerts->answer(REFUSE, false);
    click(*bar().getIcon<ClubIcon>());
    EXPECT_EQ(bar().allIconsNum(), 0);
    // OK is neither of the two answers, so it sends nothing; the box can still be answered with
    // AGREE.
    alerts->answer(OK, false);
    alerts->answer(AGREE, false);
    EXPECT_THAT(sent(), ElementsAre(written(21013, i64(1), i8(0)), written(21013, i64(3), i8(1))));
}

TEST_F(NoticeBar, AnswersInvitationsToSit)
{
    auto& answers = watch(bus::scene(), SceneModuleEvent::DOUBLE_SIT_ANSWER);
    for (const int id : {1, 2, 3, 4}) sit(id);
    click(*bar().getIcon<DoubleSitIcon>());
    EXPECT_THAT(textsIn(*the<ui::MTimerAlert>()), testing::Contains("Bo&[lan0]"));
    // The box for the first player closes by itself within 11.1 seconds and emits no answer. The
    // notice is used up all the same, so the next ones concern 2 and 3.
    stage.pass(11'100);
    EXPECT_EQ(the<ui::MTimerAlert>(), nullptr);
    EXPECT_THAT(answers, IsEmpty());

    for (const auto* caption : {"Recusar", "Concordar"}) {
        click(*bar().getIcon<DoubleSitIcon>());
        press(caption);
    }
    ASSERT_EQ(answers.size(), 2U);
    // The result is 1 for a refusal and 0 for consent, the reverse of the packet 21013. After
    // consent the invitation of player 4, about which nobody was asked, is gone too.
    EXPECT_EQ(answers[0]["id"].text() + answers[0]["result"].text() + answers[0]["platform"].text(), "21op");
    EXPECT_EQ(answers[1]["id"].text() + answers[1]["result"].text(), "30");
    EXPECT_EQ(bar().allIconsNum(), 0);
}

TEST_F(NoticeBar, HandlesMarriageNotices)
{
    SetIconBar::addMarryDivorceIcon(create<MarryDivorceData>(9, "<Lia>", 2));
    // A second click while the box is open must not open another, and the icon stays while the
    // question is open.
    for (int clicks = 0; clicks < 2; ++clicks) click(*bar().getIcon<MarryDivorceIcon>());
    ASSERT_EQ(alerts->shown.size(), 1U);
    EXPECT_EQ(alerts->shown.back().text, "[agreeDivorceRequest &lt;Lia&gt; [lan0]]");
    EXPECT_EQ(bar().allIconsNum(), 1);
    alerts->answer(REFUSE, false);
    EXPECT_THAT(sent(), ElementsAre(written(41063, true, i64(9))));
    EXPECT_THAT(noticed(), ElementsAre("[agreeDivorceRequestAnswer Recusar &lt;Lia&gt;]"));

    SetIconBar::addMarryDivorceAnswerIcon(create<MarryDivorceAnswerData>(9, "Lia", true));
    click(*bar().getIcon<MarryDivorceAnswerIcon>());
    EXPECT_EQ(alerts->shown.back().text, "[agreeDivorceRequestAnswerRefuse Lia]");

    for (const int id : {4, 5, 4}) SetIconBar::addMarryIcon(create<MarryIconData>(id, "Bo", true, 1, 20));
    click(*bar().getIcon<MarryIcon>());
    ASSERT_EQ(modules->opened.size(), 1U);
    const auto [module, data] = modules->opened[0];
    EXPECT_EQ(module, 8601);
    EXPECT_EQ(data["panelId"].toInt(), 6);
    ASSERT_EQ(data["data"].list()->size(), 2U);
    EXPECT_EQ(data["data"][1].as<MarryIconData>()->playerId, 5);
    EXPECT_EQ(bar().allIconsNum(), 0);
}

TEST_F(NoticeBar, ShowsTheEscortOnceAndWithoutANumber)
{
    for (const int quality : {1, 2, 0}) {
        selfPlayer().transportInfo.quality = quality;
        selfPlayer().emit(TransportEvents::TRANSPORT_UPDATE);
        ASSERT_EQ(bar().allIconsNum(), quality > 0 ? 1 : 0);
        if (quality == 0) break;
        EXPECT_EQ(bar().getIcon<TransportIcon>()->dataList().size(), 1U);
        EXPECT_THAT(textsIn(bar()), IsEmpty());
    }
}

TEST_F(NoticeBar, TheEscortsIconWalksToWhereItIsHandedIn)
{
    selfPlayer().transportInfo.quality = 1;
    selfPlayer().emit(TransportEvents::TRANSPORT_UPDATE);
    click(*bar().getIcon<TransportIcon>()); // without its quest

    questTable({{.id = 30000, .type = 3, .needs = "{6,0,8,1}", .from = 7, .to = 8}});
    connection->receive(24006, questRecord(30000, 3, {0}));
    auto& walks = watch(bus::scene(), SceneModuleEvent::WALKTONPC);
    click(*bar().getIcon<TransportIcon>());
    ASSERT_EQ(walks.size(), 1U);
    EXPECT_EQ(walks[0].toInt(), 8);
}

TEST_F(NoticeBar, RecommendsFriendsOutsideStories)
{
    auto& button = *the<ui::MBitmapButton>();
    // Story 4 is running, so the button stays hidden even though it is asked for now. The request
    // is kept and takes effect at the end of the story.
    game().plotId = 4;
    bus::plot().emit(PlotModuleEvent::PLOT_PLAY_START);
    SetIconBar::showFriendsRecommendIcon(true);
    EXPECT_FALSE(button.visible() || bar().visible());
    game().plotId = -1;
    bus::plot().emit(PlotModuleEvent::PLOT_PLAY_END, 4);
    EXPECT_TRUE(button.visible() && bar().visible());
    click(button);
    ASSERT_EQ(modules->opened.size(), 1U);
    EXPECT_EQ(modules->opened[0].first, 901);
    stage.pass(200);
    EXPECT_TRUE(button.filtered());

    game().friendsRecommendInfo->list.emplace_back();
    bus::scene().emit(SceneModuleEvent::CHANGE_SCENE_COMPLETE); // into a map that is no town
    stage.pass(200);
    EXPECT_FALSE(button.visible() || button.filtered());
}

// --- Friend requests ---

TEST_F(NoticeBar, AnswersAllRequestsInTheirOrder)
{
    for (const bool yes : {true, false}) {
        // Answers go out in order of arrival, 5, 3, 8, and the repeated 5 is answered once. The
        // second run shows that those answered before may ask again.
        for (const int id : {5, 3, 5, 8}) befriend(id);
        ASSERT_NE(openRequests(), nullptr);
        press(yes ? "[agreeAll]" : "[NotAgree]");
        EXPECT_THAT(sent(), ElementsAre(answer(5, yes), answer(3, yes), answer(8, yes)));
        EXPECT_EQ(bar().allIconsNum(), 0);
        EXPECT_EQ(the<FriendAddPanel>(), nullptr);
    }
}

TEST_F(NoticeBar, ThePanelOfRequestsFollowsTheBar)
{
    befriend(5);
    auto* panel = openRequests();
    EXPECT_THAT(textsIn(*the<FriendAddItem>()), testing::IsSupersetOf({"<b>Ana", "30[lan2]"}));
    befriend(6);
    // Showing the panel again must fill the open one instead of replacing it. The request of 7
    // then arrives without any call of show().
    FriendAddPanel::show(bar().getIcon<FriendIcon>()->records());
    EXPECT_EQ(the<FriendAddPanel>(), panel);
    befriend(7);
    EXPECT_EQ(all<FriendAddItem>(*panel).size(), 3U);

    const auto contact = create<ImPlayerInfo>();
    contact->info->userId = 5;
    // Once 5 is a friend, the request is dropped without an answer, so the first row left is that
    // of 6. press() takes the first field with the caption.
    game().imPlayList->emit(FriendEvent::ADD_FRIEND, contact);
    press("[reject]");
    press("[agree]");
    EXPECT_THAT(sent(), ElementsAre(answer(6, false), answer(7, true)));
    EXPECT_EQ(the<FriendAddPanel>(), nullptr);
}

TEST_F(NoticeBar, ARequestersNameOpensThePlayersMenu)
{
    befriend(5);
    openRequests();
    EXPECT_EQ(PlayerTip::getInstance().parent(), nullptr);
    the<FriendAddItem>()->childByName("EXPname")->emit(TextEvent(ev::link, "clickName"));
    stage.pass(200);
    EXPECT_NE(PlayerTip::getInstance().parent(), nullptr);
}

TEST_F(NoticeBar, NoPanelOpensForRequestsThatWentWhileItsArtLoaded)
{
    befriend(5);
    click(*bar().getIcon<FriendIcon>());
    SetIconBar::removeFriendIcon(bar().getIcon<FriendIcon>()->records()[0]);
    loaders->loaders.back()->finish();
    EXPECT_EQ(the<FriendAddPanel>(), nullptr);
}

TEST_F(NoticeBar, IconsCanBeClickedWithoutTheirPictures)
{
    loaders->held = nullptr;
    invite(1, "Lotus");
    const auto icon = bar().getIcon<ClubIcon>();
    // A click at a point of the stage has to hit something, unlike click() on the icon itself. So
    // the icon needs an area that doesn't depend on its picture.
    const Point middle = icon->toStage({25, 25});
    stage.frame();
    stage.click(middle.x, middle.y);
    EXPECT_EQ(alerts->shown.size(), 1U);

    features().run(Moment::enterGame);
    auto& guildChats = watch(bus::club(), ClubModuleEvent::SHOW_CLUB_CHAT);
    const auto contact = create<FlashIcon>(3, FlashIcon::CLUB, 0);
    game().friendIconList->addItem(contact);
    const Point at = contact->toStage({15, 15});
    stage.frame();
    stage.click(at.x, at.y);
    EXPECT_EQ(guildChats.size(), 1U);
}

// --- Contacts and mail ---

TEST_F(Contacts, StandInRowsByTheirForm)
{
    // Makes ten icons with the guild's, which goes to the front. Rows hold five, so index 5 starts
    // the next one 32 higher; in the form for battles they hold four and run to the left.
    for (int id = 1; id <= 9; ++id) write(id);
    const auto guild = write(0, FlashIcon::CLUB);
    EXPECT_EQ(row().list()[0], guild);
    EXPECT_EQ(row().list()[1]->position(), (Point{38, 0}));
    EXPECT_EQ(row().list()[5]->position(), (Point{0, -32}));
    // The list holds ten. The eleventh pushes out the one in front, here the guild's.
    write(10);
    EXPECT_EQ(row().getIcon(FlashIcon::CLUB), nullptr);
    EXPECT_EQ(row().count(), 10);

    EXPECT_EQ(row().position(), (Point{348, 380}));
    SetIconBar::setup();
    SetIconBar::addFriendIcon(create<FriendData>(5, "Ana", 1, 30, 2));
    EXPECT_EQ(row().y(), 347);

    row().setForm(FriendIconList::BATTLE);
    EXPECT_EQ(row().parent(), &api().layerManager->getBattleTip());
    EXPECT_EQ(row().position(), (Point{600, 375}));
    EXPECT_EQ(row().list()[1]->position(), (Point{-32, 0}));
    EXPECT_EQ(row().list()[4]->position(), (Point{0, -32}));
}

TEST_F(Contacts, FlashUntilTheyAreClicked)
{
    auto& chats = watch(bus::friends(), FriendModuleEvent::MAX_CHAT_PANEL);
    const auto icon = write(5);
    stage.frame(5);
    EXPECT_EQ(icon->alpha(), 1);
    // The first message leaves the icon steady; the second adds no icon but starts the flashing.
    // Alpha falls by 0.08 a frame: 1 - 12 * 0.08 = 0.04. It is back at 1 after 13 more.
    write(5);
    EXPECT_EQ(row().count(), 1);
    stage.frame(12);
    EXPECT_NEAR(icon->alpha(), 0.04, 1e-9);
    stage.frame(13);
    EXPECT_EQ(icon->alpha(), 1);

    click(*icon);
    stage.frame(3);
    EXPECT_EQ(icon->alpha(), 1);
    ASSERT_EQ(chats.size(), 1U);
    std::string told;
    for (const auto* key : {"serverId", "id", "career", "sex", "level", "nick"}) told += chats[0][key].text() + ' ';
    EXPECT_EQ(told, "3 5 2 true 30 Ana ");

    auto& guildChats = watch(bus::club(), ClubModuleEvent::SHOW_CLUB_CHAT);
    click(*write(0, FlashIcon::CLUB));
    EXPECT_EQ(guildChats.size(), 1U);
}

TEST_F(Contacts, GreyAndLeave)
{
    const auto icon = write(5);
    row().setIconGray(5, true);
    EXPECT_THAT(icon->filters(), ElementsAre(ColorUtils::grayMatrix()));
    row().setIconGray(5, false);
    EXPECT_FALSE(icon->filtered());
    icon->setIsRead(false);
    row().removeIcon(FlashIcon::FRIEND, 5);
    EXPECT_EQ(row().parent(), nullptr);
    EXPECT_FALSE(api().tickManager->inTick(icon.get()));

    // An icon that is disposed of has to leave the list as well. If its entry stayed, the new icon
    // for 6 would count as known and get no place in the row.
    write(6)->dispose();
    EXPECT_EQ(write(6)->parent(), &row());
    EXPECT_EQ(row().parent(), &popLayer());
}

TEST_F(Contacts, TakeInAClosingChatWindow)
{
    write(5);
    write(6);
    const auto picture = create<BitmapView>(loaders->held);
    api().panelCloseEffect->emit(PanelCloseEffectEvent(PanelCloseEffectEvent::LOC_EFFECT, picture, ModuleType::CHAT));
    stage.pass(600);
    EXPECT_EQ(picture->position(), (Point{348 + 32 + 20, 400}));
}

TEST_F(Contacts, TheMailIconLeadsToTheMail)
{
    auto& shows = watch(bus::common(), CommonModuleEvent::SHOW_MAIL_EFFECT);
    auto& news = watch(bus::mail(), MailModuleEvent::NEW_MAIL);
    const Ref<MailIcon> icon = game().mailIcon;
    icon->show(0);
    icon->show(3);
    EXPECT_EQ(shows.size(), 1U);
    EXPECT_THAT(textsIn(*icon), ElementsAre("3"));

    click(*shown(icon, 50, 50));
    // This flag decides between the two clicks: the first opens the module, the second just emits
    // NEW_MAIL because the mail is open already.
    icon->mailOpen = true;
    click(*icon);
    ASSERT_EQ(modules->opened.size(), 1U);
    EXPECT_EQ(modules->opened[0].first, 84);
    EXPECT_TRUE(modules->opened[0].second["isMainPanel"].truth());
    EXPECT_EQ(news.size(), 1U);
    icon->hide();
    EXPECT_EQ(icon->parent(), nullptr);
}
