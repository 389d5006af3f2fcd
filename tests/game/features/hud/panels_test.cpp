/*
 * Drives the HUD's offer, play-time and opened-system panels with simulated presses, server
 * messages and elapsed time, then checks the texts, notices, outgoing messages and opened pages
 * that result. The fixtures extend HudGame and prepare tables, a bag, site paths or queued pop-ups
 * in their constructors. Steps inside a test build on one another, because the panels are largely
 * shared instances that keep state between showings. Calls to sent() and noticed() hand over what
 * has gathered since the previous call, so a bare call discards earlier entries.
 */
#include "HudGame.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/core/net/messages/EconomyMessages.h"
#include "game/features/chat/ChatItemInfo.h"
#include "game/features/chat/ChatModuleEvent.h"
#include "game/features/deploy/JSUtils.h"
#include "game/features/hud/TestPanel.h"
#include "game/features/hud/offers/BuyVigourPanel.h"
#include "game/features/hud/offers/GetAndUsePanel.h"
#include "game/features/hud/playtime/CmInfoPanel.h"
#include "game/features/hud/playtime/CmTimePanel.h"
#include "game/features/hud/playtime/enthralPanels.h"
#include "game/features/hud/playtime/playTime.h"
#include "game/features/hud/systemOpen/ConfirmFly.h"
#include "game/features/hud/systemOpen/OpenTipPanel.h"
#include "game/features/hud/systemOpen/SystemOpenIcon.h"
#include "game/widgets/ui/button/MBitmapButton.h"
#include "runtime/host/Page.h"
#include "runtime/net/HttpRequest.h"
#include "support/itemRecords.h"

namespace {

// Test time is counted in milliseconds, so 21 * minute is 1,260,000.
constexpr int64_t minute = 60'000;

// Bag and item table for the quick-use offer. Template 1 is held twice, 2 and 3 are gifts, 4 is
// equipment, 5 is in the bag but not marked usable, and 6 has a template but no item in the bag.
struct QuickUse : HudGame {
    QuickUse()
    {
        LoggedInGame::table("ItemTemplateList.txt", itemRows({{.id = 1, .name = "Potion"},
                                                              {.id = 2, .subCategory = CategoryType::LEVEL_GIFT},
                                                              {.id = 3, .subCategory = CategoryType::ROLL_GIFT},
                                                              {.id = 4, .category = CategoryType::EQUIP_TYPE},
                                                              {.id = 5},
                                                              {.id = 6}}));
        for (const int id : {1, 2, 3}) ItemTemplateList::getTemplate(id)->canUse = 1;
        // Item 15 in slot 5 is listed before item 12 in slot 2, although both have template 1. A
        // search that took the first record received would pick 15, while the test expects 12.
        connection->receive(
            14006, counted({ItemRecord{15, 1}.at(1, 5), ItemRecord{12, 1}.at(1, 2), ItemRecord{20, 2}.at(1, 6),
                            ItemRecord{30, 3}.at(1, 7), ItemRecord{40, 4}.at(1, 8), ItemRecord{50, 5}.at(1, 9)}));
        // Drops whatever the setup sent or announced, so the tests can compare complete lists.
        sent();
        noticed();
    }

    // Uses the offered item and returns whether the panel has stayed.
    bool take(int templateId)
    {
        GetAndUsePanel::getInstance().show(*ItemTemplateList::getTemplate(templateId));
        press("[getAndUse]");
        return the<GetAndUsePanel>() != nullptr;
    }
};

// Play-time tests run with a host page in place and two site paths configured, so leaving the game
// shows up as an entry in page.opened.
struct PlayTime : HudGame {
    PlayTime()
    {
        api().pathManager = create<PathManager>(
            Xml::read("<data><config><SITE value='http://s/'/><OFFICAL_PATH value='http://home/'/></config></data>"));
    }

    // Replaces the text of the index-th input field under root. The letters go through the stage
    // one at a time, so the field's own character filter and length limit apply as they would for
    // a player.
    void type(size_t index, std::string_view text)
    {
        std::vector<TextField*> inputs = all<TextField>(*root);
        // Plain labels are text fields too; without this step they would shift the index.
        std::erase_if(inputs, [](const auto* field) { return !field->input(); });
        click(*inputs.at(index));
        // With the old text selected, the first letter replaces it. A test can therefore fill in
        // the same field again after a rejected attempt.
        inputs[index]->selectAll();
        // Works byte by byte, so the text must be ASCII; a multi-byte character would arrive in
        // pieces.
        for (const char letter : text) stage.type(std::string(1, letter));
    }

    FakePage page;
};

// Opens the web registration form already filled in, against a fake site that records the
// requested addresses and answers with the current reply.
struct WebForm : PlayTime {
    WebForm()
    {
        game().tmpUserName = "me";
        game().tmpCM = "0";
        page.location = {
            {"protocol", "https:"}, {"hostname", "op.example"}, {"port", "8443"}, {"pathname", "/s1/a.html"}};
        playTime::openRegistration();
        type(0, "Ana & Co");
        // The field drops the y, which leaves 123X as the card number.
        type(1, "12y3X");
    }

    // Sets the site's answer before pressing, because the fake web reads it when the request is
    // made. The 200 ms afterwards let the answer reach the form.
    void submit(const std::string& body, int status = 200)
    {
        reply = {status, body};
        press("[lan2]");
        stage.pass(200);
    }

    FakeWeb::Reply reply;
    Texts asked;
    // The handler uses reply and asked through this, so web is declared after them: members are
    // destroyed in reverse order, and the handler goes before the data it touches.
    FakeWeb web{[this](const HttpRequest&, const std::string& address) {
        asked.push_back(address);
        return reply;
    }};
};

// Queues two pop-ups at once. Closing callbacks and the final callback write to the same string,
// so heard records their order as well as their number.
struct SystemPopUp : HudGame {
    SystemPopUp()
    {
        LoggedInGame::versionedTable("SystemOpenTemplateList.txt", {{53, "Bag", 2, 0, 0, 0, i64(9), 1, "B", ""},
                                                                    {181, "Arena", 3, 44, 0, 0, i64(9), 1, "", ""}});
        // The callback slot is shared by the pop-ups rather than owned by one of them, and it is
        // emptied once the last has closed.
        OpenTipPanel::finishCallBack() = [this] { heard += "finished "; };
        for (const int id : {53, 181})
            OpenTipPanel::show(*SystemOpenTemplateList::getTemplateById(id), [this](int closed, bool, Point at) {
                heard += std::to_string(closed) + ' ';
                from = at;
            });
    }
    std::string heard;
    Point from;
};

using Hud = HudGame;

} // namespace

TEST_F(Hud, GivesDevelopersAnEmptyWindow)
{
    const auto panel = create<TestPanel>();
    popLayer().add(panel);
    stage.pass(100);
    EXPECT_EQ((Point{panel->contentWidth(), panel->contentHeight()}), (Point{700, 450}));
    panel->dispose();
}

// --- Offers ---

TEST_F(QuickUse, UsesOrPutsOnTheFirstInTheBag)
{
    GetAndUsePanel::getInstance().show(*ItemTemplateList::getTemplate(5));
    stage.frame();
    EXPECT_EQ(the<GetAndUsePanel>()->position(), (Point{628, 194}));
    // The panel follows the new game size while it is open, moving by (100, 50) from where it
    // stood.
    config().setGameSize(1200, 600);
    EXPECT_EQ(the<GetAndUsePanel>()->position(), (Point{728, 244}));
    // Esc leaves this offer open, unlike the stamina panel below.
    api().layerManager->escPress();
    EXPECT_NE(the<GetAndUsePanel>(), nullptr);

    // Templates 5 and 6 lead to no message, yet their panels close as well, so an offer that can't
    // be carried out doesn't linger.
    for (const int id : {1, 4, 5, 6}) EXPECT_FALSE(take(id)) << id;
    // With an owner set, equipment is put on for that owner instead of the player, which is why
    // the last expected message ends in 9 rather than selfId.
    game().ownerId = 9;
    take(4);
    EXPECT_THAT(sent(), ElementsAre(written(14009, i64(12), 1), written(14007, i64(40), 61, 0, selfId),
                                    written(14007, i64(40), 62, 0, i64(9))));
}

TEST_F(QuickUse, LeavesGiftsToTheScene)
{
    auto& gifts = watch(bus::scene(), SceneModuleEvent::SHOW_LEVEL_GIFT);
    auto& rolls = watch(bus::scene(), SceneModuleEvent::SHOW_LUCKY_ROLL_GIFT);
    // Gifts keep the panel open and send nothing themselves; the scene is told through an event.
    // The roll gift first ends in a notice because the player isn't a VIP yet.
    EXPECT_TRUE(take(2) && take(3));
    EXPECT_THAT(noticed(), ElementsAre("[lan0]"));
    selfPlayer().vipPlayerInfo.isVip = true;
    EXPECT_TRUE(take(3));
    EXPECT_EQ(gifts.size(), 1U);
    EXPECT_EQ(rolls.size(), 1U);
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(HudGame, SellsStaminaByTheDaysPrices)
{
    auto& player = selfPlayer();
    auto& panel = BuyVigourPanel::inst();
    // The offer text is the second to last one in the panel, so adding a text behind it would
    // break this lookup.
    const auto offer = [&] { return textsIn(panel).at(textsIn(panel).size() - 2); };
    player.setFreeInfo(FreeInfoConst::BUY_VIGOUR_COUNT, 0);
    EXPECT_FALSE(panel.isShowing());
    BuyVigorHandler::checkAndSend();
    // The first number is what remains of the day's purchases: 3 at a count of 0, and 1 at a count
    // of 2. The panel rewrites its text while open when the count changes.
    EXPECT_EQ(offer(), "[buyStrAlertFree 3 50]");
    player.setFreeInfo(FreeInfoConst::BUY_VIGOUR_COUNT, 2);
    EXPECT_EQ(offer(), "[buyStrAlert 1 15 60]");
    player.setFreeInfo(FreeInfoConst::BUY_VIGOUR_COUNT, 3);
    // Reaching the limit of 3 closes the open panel and also releases its callback.
    EXPECT_FALSE(panel.isShowing() || panel.buyCallBack);
    EXPECT_THAT(noticed(), ElementsAre("[lan2]"));

    // For VIP type 2 the limit comes from this row: 12 allowed and 10 bought leave the 2 shown in
    // the offer.
    LoggedInGame::table("VipGrowthTemplateList.txt", {{2, counting(2, 15), 12, counting(17, 24)}});
    player.vipPlayerInfo = {.type = 2, .isVip = true};
    player.setFreeInfo(FreeInfoConst::BUY_VIGOUR_COUNT, 10);
    BuyVigorHandler::checkAndSend();
    EXPECT_EQ(offer(), "[buyStrAlert 2 45 45]");
    // Exactly the price of 45, so a purchase is just affordable; 44 is tried at the end.
    player.userMoney->yuanBao = 45;
    const auto reopen = [] {
        api().layerManager->escPress();
        BuyVigorHandler::checkAndSend();
    };
    // Each purchase raises the price, so a second press must not buy until the new price shows.
    const Fn answers[]{[] {},
                       [&] { connection->receive(20160, i8(1)); },
                       [] { bus::common().emit(CommonModuleEvent::RECONNECT_SUCCESS); },
                       [&] { // bought, and a new day
                           // The count goes up to 11 and back to 10, so comparing the final count
                           // with the one before the purchase would miss that an answer came.
                           for (const int count : {11, 10}) player.setFreeInfo(FreeInfoConst::BUY_VIGOUR_COUNT, count);
                       },
                       [&] { player.setFreeInfo(FreeInfoConst::BUY_VIGOUR_COUNT, 11); },
                       [&] { // none, and a press that sends nothing
                           // The press after 20 seconds must send nothing and must not restart the
                           // wait. Another 11 seconds make 31 since the purchase, and by then
                           // buying is possible again; a restarted wait would have run for 11
                           // seconds only.
                           leap(20'000);
                           press("[lan0]");
                           leap(11'000);
                           reopen();
                       }};
    for (const auto& answer : answers) {
        answer();
        // Two presses here and one more after reopening add up to three tries, of which one may
        // send. Neither reopening the panel nor a change of an unrelated count may lift the block.
        for (int presses = 0; presses < 2; ++presses) press("[lan0]");
        reopen();
        player.setFreeInfo(FreeInfoConst::ESCORT_COUNT, player.freeCount(FreeInfoConst::ESCORT_COUNT) + 1);
        press("[lan0]");
        EXPECT_THAT(sent(), ElementsAre(written(20160)));
    }
    player.userMoney->yuanBao = 44;
    press("[lan0]");
    EXPECT_THAT(sent(), IsEmpty());
    ASSERT_EQ(alerts->shown.size(), 1U);
    EXPECT_EQ(alerts->shown[0].text, "[isGoingCharge]");

    api().layerManager->escPress();
    // The panel is a shared instance, so closing hides it and keeps it usable for the next offer.
    EXPECT_FALSE(panel.isShowing() || panel.isDisposed());
}

// --- The rules of the play time ---

TEST_F(PlayTime, AsksAnUnregisteredPlayerByTheMode)
{
    auto& icons = watch(bus::enthral(), EnthralModuleEvent::SHOW_ENTHRAL_ICON);
    auto& lines = watch(bus::chat(), ChatModuleEvent::APPEND_MESSAGE);
    // Modes 1 and 3 together give a single chat line and no panel, though both announce the icon.
    for (const int mode : {1, 3}) {
        connection->receive(26004, i8(mode));
        connection->receive(26002, false, 60);
    }
    stage.pass(1100);
    ASSERT_EQ(lines.size(), 1U);
    EXPECT_EQ(lines[0].as<ChatItemInfo>()->type, 11);
    EXPECT_EQ(the<EnthralInPanel>(), nullptr);

    connection->receive(26004, i8(2));
    for (int i = 0; i < 2; ++i) connection->receive(26002, false, 60);
    stage.pass(1100);
    EXPECT_NE(the<EnthralInPanel>(), nullptr);
    // Two reports in modes 1 and 3 and two more in mode 2 make four.
    EXPECT_EQ(icons.size(), 4U);
    api().layerManager->escPress();
    // Closing with Esc sets no reminder, so nothing has come back after 21 minutes.
    leap(21 * minute);
    EXPECT_EQ(the<EnthralInPanel>(), nullptr);

    EnthralInPanel::getInstance().show();
    stage.frame();
    EXPECT_EQ(stage->objectsAt({5, 5}).size(), 1U) << "its shade";
    press("[underAge]");
    EXPECT_EQ(alerts->shown.back().text, "[unpassEnthral]");
    // Answering as under age does bring the question back: 20 minutes later its button can be
    // pressed and leads on to the form.
    leap(20 * minute);
    press("[input]");
    EXPECT_EQ(the<EnthralInPanel>(), nullptr);
    EXPECT_NE(the<EnthralPanel>(), nullptr);
}

TEST_F(PlayTime, TheFormChecksSendsAndForgets)
{
    auto& removed = watch(bus::enthral(), EnthralModuleEvent::REMOVE_ENTHRAL_ICON);
    auto& form = EnthralPanel::getInstance();
    form.show();
    // Sixteen letters are typed and fifteen are kept, so the name sent below ends in o.
    type(0, "abcdefghijklmnop");
    type(1, "1234567890123456");
    press("[submitCheck]");
    EXPECT_THAT(noticed(), ElementsAre("[nameMsgError]"));
    // The field drops the y and keeps the X as the 18th character; the 9 would be the 19th and is
    // cut off.
    type(1, "12345678901234567yX9");
    press("[submitCheck]");
    const auto registration = written(26001, "abcdefghijklmno", "12345678901234567X");
    EXPECT_THAT(sent(), ElementsAre(registration));
    EXPECT_EQ(form.parent(), nullptr);

    connection->receive(26001, false);
    EXPECT_THAT(noticed(), ElementsAre("[nameMsgError]"));
    // The refusal brings the form back with its contents, so pressing again sends the same
    // registration.
    press("[submitCheck]");
    EXPECT_THAT(sent(), ElementsAre(registration));

    connection->receive(26001, true, i8(2));
    EXPECT_EQ(alerts->shown.back().text, "[noAchieve18]");
    EXPECT_EQ(removed.size(), 1U);
    // Once accepted, the personal number must not stay behind in the shared form.
    EXPECT_THAT(textsIn(form), testing::Not(testing::Contains("12345678901234567X")));
    leap(21 * minute);
    // After registration the form refuses to show, and no reminder has put up a panel in the
    // meantime either.
    form.show();
    EXPECT_EQ(popLayer().count(), 0);
}

TEST_F(PlayTime, TheReminderKeepsItsFirstDeadline)
{
    EnthralPanel::getInstance().show();
    press("[fillInLater]");
    // The reminder is due at minute 20. Closing the form again at minute 5 must not move it to
    // minute 25, so nothing shows at minute 19 and the panel comes at 20.
    leap(5 * minute);
    EnthralPanel::getInstance().show();
    api().layerManager->escPress();
    leap(14 * minute);
    EXPECT_EQ(popLayer().count(), 0);
    leap(minute);
    EXPECT_NE(the<EnthralInPanel>(), nullptr);
    api().layerManager->escPress();
    // Runs to minute 30, past the 25 that a second reminder would have had.
    leap(10 * minute);
    EXPECT_EQ(popLayer().count(), 0);
}

TEST_F(PlayTime, TheEndOfPlayLeadsOutOfTheGameOnce)
{
    // Without a mode received first, the warning is ignored.
    connection->receive(26003, i8(2));
    EXPECT_FALSE(game().isEnthralPanel);
    connection->receive(26004, i8(2));
    // Repeated warnings must share one countdown; otherwise the page would be opened more than
    // once.
    for (const int warning : {2, 2, 3}) connection->receive(26003, i8(warning));
    api().layerManager->escPress();
    // Esc doesn't stop the countdown: the alert is still there after 59 seconds and gone after
    // 60.2.
    leap(59'000);
    EXPECT_NE(the<EAlert>(), nullptr);
    stage.pass(1200);
    EXPECT_EQ(the<EAlert>(), nullptr);
    EXPECT_THAT(page.opened, ElementsAre(testing::Pair("http://home/", OpenIn::sameWindow)));

    game().isEnthralPanel = false;
    connection->receive(26003, i8(2));
    press("OK");
    // Pressing OK leaves at once, and the remaining countdown must not open the page a second
    // time.
    leap(2 * minute);
    EXPECT_EQ(page.opened.size(), 2U);

    connection->receive(26003, i8(1));
    EXPECT_EQ(alerts->shown.back().text, "[downLineLess5]");
    alerts->answer(MAlertFlag::OK, false);
    EXPECT_EQ(page.opened.size(), 3U);
}

// HudGame sets up no host page here, so the way out is the refresh callback. Confirming the early
// warning (1) doesn't trigger it; the final one (2) does, by timeout or by OK.
TEST_F(HudGame, WithoutAPageTheEndOfPlayLeadsBackToTheLogin)
{
    int left = 0;
    JSUtils::onRefresh([&left] { ++left; });
    connection->receive(26004, i8(2));
    connection->receive(26003, i8(1));
    alerts->answer(MAlertFlag::OK, false);
    connection->receive(26003, i8(2));
    leap(59'000);
    EXPECT_EQ(left, 0);
    stage.pass(1200);
    EXPECT_EQ(left, 1);

    game().isEnthralPanel = false;
    connection->receive(26003, i8(2));
    press("OK");
    stage.pass(100);
    EXPECT_EQ(left, 2);
}

TEST_F(PlayTime, TheTimeOnlineCountsFromTheLastReport)
{
    // The art must be registered before the clock is created, as its button is built from it.
    loaders->art["qorv.common.CmBtnAsset"] = Bitmap::make(20, 20);
    game().onLineTime = 3600;
    const auto clock = shown(create<CmTimePanel>(), 10, 10);
    leap(64'000);
    EXPECT_THAT(textsIn(*clock), ElementsAre("[activeTime]\n01:01:05"));
    // Reports are in seconds: 360,000 are 100 hours, so the hours may take three digits. Later
    // seconds are added to the newest report, not to the old total.
    connection->receive(ProtocolType::ACCOUNT_ON_TIME, 360'000);
    leap(2000);
    EXPECT_THAT(textsIn(*clock), ElementsAre("[activeTime]\n100:00:02"));
    connection->receive(26002, true, 60);
    leap(2000);
    EXPECT_THAT(textsIn(*clock), ElementsAre("[activeTime]\n00:01:02"));

    // With this path configured, the button opens the site in a new window instead of the form.
    api().pathManager =
        create<PathManager>(Xml::read("<data><config><ADLSPATH value='http://adls/'/></config></data>"));
    click(*the<ui::MBitmapButton>());
    EXPECT_THAT(page.opened, ElementsAre(testing::Pair("http://adls/", OpenIn::newWindow)));
    EXPECT_EQ(the<CmInfoPanel>(), nullptr);
    clock->dispose();
    // A clock left in the tick manager would go on being called after its disposal.
    EXPECT_FALSE(api().tickManager->inTick(clock.get()));
}

TEST_F(PlayTime, TheAccountsQuestionLeadsToTheWebForm)
{
    game().tmpCM = "2";
    connection->receive(ProtocolType::ACCOUNT_INFANT_CONTROL, i8(1));
    alerts->answer(MAlertFlag::MINOR, false);
    EXPECT_EQ(the<CmInfoPanel>(), nullptr);
    alerts->answer(MAlertFlag::FILLIN, false);
    type(0, "Ana");
    press("[lan2]");
    // A name without a card number is submitted here, and no notice follows.
    EXPECT_THAT(noticed(), IsEmpty());
    press("[lan3]");
    EXPECT_EQ(the<CmInfoPanel>(), nullptr);
}

TEST_F(WebForm, StaysUntilTheSiteTakesIt)
{
    auto& updates = watch(bus::common(), CommonModuleEvent::CM_STATE_UPDATE);
    submit("result=1", 500);
    // With the failed request before them these make five submissions, which give two notices
    // between them. The form stays open throughout, since the next submission still needs it.
    for (const auto* body : {"<html>", "result=7", "result=0", "result=-3"}) submit(body);
    EXPECT_THAT(noticed(), ElementsAre("[lan6]", "[lan9]"));
    // The script is looked up beside the page, so a.html gives way to gamefcm.php. The name is
    // escaped; a bare & would end the truename parameter early.
    EXPECT_EQ(asked.at(4),
              "https://op.example:8443/s1/gamefcm.php?action=fcm&account=me&truename=Ana%20%26%20Co&card=123X");

    // Holds the form so that it can still be examined after closing.
    const Ref<CmInfoPanel> form = the<CmInfoPanel>();
    connection->connected = false;
    // The result is stored while the connection is down, and the message to the server waits for
    // the reconnect. Result 2 is reported as 0, result 1 in the next test as 1.
    submit("result=2");
    EXPECT_EQ(game().tmpCM, "2");
    connection->connected = true;
    bus::common().emit(CommonModuleEvent::RECONNECT_SUCCESS);
    EXPECT_THAT(sent(), ElementsAre(written(20200, i8(0))));
    EXPECT_EQ(updates.size(), 1U);
    EXPECT_TRUE(form->isDisposed());
    EXPECT_EQ(form->input().text() + form->input2().text(), "");
}

TEST_F(WebForm, EveryReplyCountsAlsoAfterItHasClosed)
{
    reply.body = "result=1";
    auto& button = *all<ui::MCacheAsset1Btn>(*root).at(0);
    // Emits the click directly, so two requests are under way before the first reply arrives. Both
    // replies must be announced and reported.
    for (int i = 0; i < 2; ++i) button.emit(ev::click);
    stage.pass(200);
    EXPECT_THAT(noticed(), ElementsAre("[lan5]", "[lan5]"));
    EXPECT_THAT(sent(), ElementsAre(written(20200, i8(1)), written(20200, i8(1))));
}

TEST_F(WebForm, TellsWhenThereIsNowhereToSendIt)
{
    page.location["protocol"] = "file:";
    submit("result=1");
    // Neither a file page nor an empty location gives a web address. No request goes out, the
    // player gets a notice, and the typed number stays.
    page.location.clear();
    submit("result=1");
    EXPECT_THAT(asked, IsEmpty());
    EXPECT_THAT(noticed(), ElementsAre("[lan6]", "[lan6]"));
    EXPECT_EQ(the<CmInfoPanel>()->input2().text(), "123X");
}

// --- Opened systems ---

TEST_F(SystemPopUp, ShowsOneAfterTheOther)
{
    loaders->takeLog();
    for (const auto& load : loaders->loaders) load->finish();
    // Bag finds its picture by name, Arena by the number 44 from its row.
    EXPECT_EQ(loaders->takeLog(), "p:navigation/Bag.png p:activity/44.png");
    loaders->arrive("http://s/artResources/ui/icon/navigation/Bag.png", Bitmap::make(55, 55));
    EXPECT_EQ(the<SystemOpenIcon>()->position(), (Point{152, 45}));
    EXPECT_THAT(textsIn(popLayer()), ElementsAre("[lan1 Bag]", "[lan2 B]", "[lan3]"));

    const Ref<OpenTipPanel> first = the<OpenTipPanel>();
    press("[lan3]");
    // The first pop-up is already closing; a second request must not run its callback again.
    first->disposeWithEffect();
    EXPECT_EQ(heard, "53 ");
    EXPECT_EQ(from, (first->position() + Point{100, 100}));
    EXPECT_THAT(textsIn(popLayer()), ElementsAre("[lan1 Arena]", "[lan3]"));
    EXPECT_TRUE(OpenTipPanel::showing());

    // The second pop-up needs a frame on the stage before a click can reach it. A click at (5, 5),
    // away from its button, closes it too.
    stage.frame();
    stage.click(5, 5);
    EXPECT_EQ(heard, "53 181 finished ");
    EXPECT_FALSE(OpenTipPanel::showing() || OpenTipPanel::finishCallBack());
    EXPECT_THAT(loaders->pictures, IsEmpty());
}

TEST_F(SystemPopUp, ArtThatFailsHoldsNothingUp)
{
    // A failed load must count as closed. Otherwise the pop-ups queued behind it and the final
    // callback would wait forever.
    for (const auto& load : loaders->loaders) load->fail();
    EXPECT_EQ(heard, "53 181 finished ");
}

TEST_F(HudGame, ASparkFliesWithOrWithoutItsPicture)
{
    int landed = 0;
    const auto fly = [&] {
        auto spark = create<ConfirmFly>(*root);
        spark->fly({10, 10}, {200, 30}, [&landed] { ++landed; });
        return spark;
    };
    // No picture arrives for this spark, yet the landing callback runs within 3.2 seconds, so code
    // waiting for it isn't blocked.
    fly();
    stage.pass(3200);
    EXPECT_EQ(landed, 1);

    const auto waiting = fly();
    stage.pass(500);
    // Until its picture arrives the spark stays at its start.
    EXPECT_EQ(waiting->x(), 10);
    loaders->arrive("http://s/artResources/fx/other/2001.png", Bitmap::make(8, 8));
    loaders->takeLog();
    // The picture is already there, so the new spark has it at once and no load is logged. Both
    // sparks then land within 1.1 seconds, which takes the count from 1 to 3.
    const auto next = fly();
    EXPECT_NE(next->bitmap(), nullptr);
    EXPECT_EQ(loaders->takeLog(), "");
    stage.pass(1100);
    EXPECT_EQ(landed, 3);
    EXPECT_EQ(next->position(), (Point{200, 30}));
    EXPECT_EQ(the<ConfirmFly>(), nullptr);
    EXPECT_THAT(loaders->pictures, IsEmpty());
}
