/*
 * Drives the quick-buy window as a player does: it shows rows for items, types counts, presses the
 * button and checks the requests, questions and notices that follow. The fixture keeps the window
 * under its own root and gives the player 100 ingots and 500 copper, which the prices in the tests
 * are measured against. Discounts arrive as packets while the window is open, and its rows must
 * follow them. The teleport tests go on after the window has closed, through the reply to the
 * purchase to the next change of the bag.
 */
#include "game/core/common/Registrar.h"
#include "game/core/service/settings.h"
#include "game/features/mall/BuyItemView.h"
#include "game/features/mall/BuyPanel.h"
#include "game/features/mall/topUp.h"
#include "game/features/mount/RideInfo.h"
#include "game/features/mount/RideTables.h"
#include "game/widgets/ui/bar/NumberBar.h"
#include "game/widgets/ui/panel/MAlert.h"
#include "mallRecords.h"
#include "runtime/host/Page.h"
#include "support/ShownGame.h"

namespace {

using namespace testing;
using MAlertFlag::CANCEL;
using MAlertFlag::OK;

constexpr int tea = 1;
constexpr int rice = 2;
constexpr int shoe = 354001;
constexpr int asksFirst = 2025;

struct QuickBuy : Mall {
    QuickBuy()
    {
        api().layerManager = create<LayerManager>(*root);
        api().movieManagerApi = create<MovieManager>();
        features().run(Moment::init);
        // Running init makes real message boxes show, so the recording ones are put in place after
        // it.
        api().alerts = alerts;
        api().quickTips = tips;
        addItems({{.id = tea, .name = "Tea"}, {.id = rice, .name = "Rice"}, {.id = shoe, .name = "Shoe"}});
        // Tea and shoe get a row here and rice gets none. That is why rice is bought with the use
        // flag 0 even when the window buys for use at once.
        table("ItemPropsList.txt", {{tea, 0, i8(1), i8(0), "", "", ""}, {shoe, 0, i8(1), i8(0), "", "", ""}});
        addGoods({{.id = 11, .item = tea},
                  {.id = 12, .item = rice, .currency = copper, .price = 100},
                  {.id = 13, .item = shoe, .price = 1}});
        selfPlayer().userMoney->updateMoney(100, 500, 0, 0);
        // Drops what the start has sent, so that a test sees just its own requests.
        sent();
    }

    void show(const std::vector<int>& items, bool useNow = true)
    {
        panel = BuyPanel::getInstance();
        panel->show(items, {}, {}, useNow);
    }
    void showTransfer(int sceneId)
    {
        panel = TransferBuyPanel::getInstance(record({{"sceneId", sceneId}}));
        panel->show({tea}, {}, {"other"}, false);
    }

    template <class T> std::vector<T*> all() const { return ShownGame::all<T>(*panel); }
    BuyItemView& row(size_t index = 0) const { return *all<BuyItemView>().at(index); }
    void type(const std::string& count, size_t index = 0) const
    {
        // The row hears of typing through the change event, so setting the text alone would not be
        // enough.
        auto* field = ShownGame::all<TextField>(*all<ui::NumberBar>().at(index)).back();
        field->setText(count);
        field->emit(ev::change);
    }
    void press() const { all<ui::MCacheAsset1Btn>().at(0)->emit(PointerEvent(ev::click)); }
    bool isOpen() const { return root->contains(panel.get()); }

    static int setting() { return game().setting->getById(asksFirst)->param(); }
    static void askFirst() { game().setting->getById(asksFirst)->setData(asksFirst, 1); }
    // Leaves out the requests that store a setting.
    std::vector<FakeConnection::Sent> bought()
    {
        auto requests = sent();
        // Keeps the codes from 44000 to 44999, such as 44002, since 44002 / 1000 is 44.
        std::erase_if(requests, [](const auto& request) { return request.code / 1000 != 44; });
        return requests;
    }
    // Stands for a change of the bag; which item arrives does not matter to the tests.
    void pickUp() { fillBag({{.id = 90, .templateId = rice}}); }

    rt::Ref<Container> root = create<Container>();
    rt::Ref<BuyPanel> panel;
};

} // namespace

TEST_F(QuickBuy, BuysEveryRowOnceAndCloses)
{
    // Item 404 has no goods and gets no row, so rice is at index 1.
    show({tea, 404, rice});
    EXPECT_THAT(ShownGame::textsIn(*panel), IsSupersetOf({"Tea", "10", "Rice", "100"}));
    EXPECT_THAT(ShownGame::textsIn(*panel), Contains("qorv.core.view.quickBuy.BuyPanel.lan0"));
    type("5", 1);
    // The first click closes the window, so the button is held here to outlive it. The second
    // click must not buy again.
    const rt::Ref<ui::MCacheAsset1Btn> button = all<ui::MCacheAsset1Btn>().at(0);
    for (int clicks = 0; clicks < 2; ++clicks) button->emit(PointerEvent(ev::click));
    EXPECT_THAT(sent(), ElementsAre(written(44002, 11, 1, i8(1)), written(44002, 12, 5, i8(0))));
    EXPECT_THAT(asked(), IsEmpty());
    EXPECT_FALSE(isOpen());

    show({tea, rice}, false);
    EXPECT_THAT(ShownGame::textsIn(*panel), Contains("qorv.core.view.quickBuy.BuyPanel.lan1"));
    // A row with the count 0 is passed over, and the window still closes.
    type("0", 1);
    press();
    EXPECT_THAT(sent(), ElementsAre(written(44002, 11, 1, i8(0))));
    EXPECT_FALSE(isOpen());
}

TEST_F(QuickBuy, ASecondClickWithinTheFrameQueuesNoSecondQuestion)
{
    TestStage stage{1000, 500};
    stage->add(root);
    features().run(Moment::init); // makes message boxes show
    askFirst();
    show({tea});
    stage.frame();
    const Rect button = all<ui::MCacheAsset1Btn>().at(0)->bounds(&*stage);
    for (int clicks = 0; clicks < 2; ++clicks) stage.click(button.x + 5, button.y + 5);

    // The first click has put up one box. Closing it would bring up a second one had it been
    // queued, so the layer must be empty afterwards.
    const auto& boxes = api().layerManager->getPopLayer();
    ASSERT_EQ(boxes.count(), 1);
    cast<IPanel>(boxes.child(0))->dispose();
    EXPECT_EQ(boxes.count(), 0);
}

TEST_F(QuickBuy, IsTheOnlyOneAndStaysAwayWithoutGoods)
{
    addItems({{.id = 3}});
    // Item 3 is sold in the discount tab alone and is not on offer, item 404 has goods but no
    // template, and 405 has neither. None of them can have a row.
    addGoods({{.id = 14, .tabs = "6", .item = 3}, {.id = 15, .item = 404}});
    show({tea});
    const auto first = panel;
    show({rice});
    const auto second = panel;
    EXPECT_TRUE(first->isDisposed() && isOpen());
    // The late call must not close the window that has taken the first one's place.
    first->dispose(); // comes late, as after its closing effect

    show({3, 404, 405});
    EXPECT_TRUE(second->isDisposed() && panel->isDisposed());
    EXPECT_FALSE(isOpen());
    // A window that did not open must leave no listener behind on the discounts.
    EXPECT_FALSE(game().cheapInfo->has("discountUpdate"));
}

TEST_F(QuickBuy, StopsAtTheFirstRowThatThePlayerCannotPay)
{
    show({rice, tea, shoe});
    // Eleven teas cost 110 of 100 ingots. The rice before them has already been requested, and the
    // shoe after them is not tried although its price of 1 could be paid.
    type("11", 1);
    press();
    EXPECT_THAT(sent(), ElementsAre(written(44002, 12, 1, i8(0))));
    EXPECT_THAT(asked(), ElementsAre("qorv.common.isGoingCharge"));
    EXPECT_TRUE(alerts->shown.back().atOnce && isOpen());

    game().canCharge = false;
    // With the rice at 0 the tea is the first row that fails; then six rice at 100 exceed the 500
    // copper. As charging is off, a notice takes the place of the question.
    type("0", 0);
    press();
    type("6", 0);
    press();
    EXPECT_THAT(noticed(), ElementsAre("qorv.common.yuanBaoNotEnoughShortqorv.common.cannotBuy",
                                       "qorv.common.copperNotEnoughshortqorv.common.cannotBuy"));
    EXPECT_THAT(sent(), IsEmpty());
    EXPECT_THAT(asked(), IsEmpty());
}

TEST_F(QuickBuy, BuysWhatEachQuestionNamedWhateverBecameOfItsRow)
{
    askFirst();
    offer({{.uid = 70, .item = tea, .price = 4}});
    show({tea, rice});
    // Three teas at the offered 4 cost 12 ingots, and two rice at 100 cost 200 copper. Both
    // questions are put at once and nothing is sent before an answer.
    type("3", 0);
    type("2", 1);
    press();
    EXPECT_THAT(asked(), ElementsAre(MatchesRegex(R"(.*buyWillCost\(12,qorv.common.yuanBao2,[0-9a-fA-F]{6},Tea,3\))"),
                                     MatchesRegex(R"(.*buyWillCost\(200,tarne.elementInfo.copper,.{6},Rice,2\))")));
    EXPECT_THAT(sent(), IsEmpty());

    // The offer ends and the count changes while the question is open. The answer still buys the
    // three of offer 70 that it named, then asks for the discounts anew.
    offer({});
    type("9", 0);
    alerts->shown[0].close({OK, 0});
    EXPECT_THAT(bought(), ElementsAre(written(44003, 70, 3, i8(1)), written(44004, i8(1))));
    EXPECT_TRUE(isOpen());

    // Another window has replaced the one that asked, yet the second answer still buys its two
    // rice.
    show({shoe}, false);
    alerts->shown[1].close({OK, 0});
    EXPECT_THAT(bought(), ElementsAre(written(44002, 12, 2, i8(0))));
    EXPECT_TRUE(isOpen());
}

TEST_F(QuickBuy, AsksNoMoreOnceTheBoxIsTicked)
{
    askFirst();
    show({tea});
    // The tick counts even with CANCEL: it sets the setting to 0, and the press after the loop
    // buys without a question.
    for (const bool ticked : {false, true}) {
        press();
        alerts->answer(CANCEL, ticked);
        EXPECT_EQ(setting(), ticked ? 0 : 1);
    }
    EXPECT_THAT(bought(), IsEmpty());
    press();
    EXPECT_THAT(asked(), SizeIs(2));
    EXPECT_THAT(bought(), ElementsAre(written(44002, 11, 1, i8(1))));
}

TEST_F(QuickBuy, FollowsTheDiscountsAndTheirLimits)
{
    show({rice});
    // A row without an offer cuts the count to its maximum silently. With an offer the limit is
    // what is left, and the cut brings a notice.
    row().maxValue = 20;
    type("50");
    EXPECT_EQ(row().value(), 20);
    EXPECT_THAT(noticed(), IsEmpty());

    offer({{.uid = 70, .item = rice, .price = 4, .left = 30}});
    EXPECT_THAT(ShownGame::textsIn(row()), AllOf(Contains("4"), Not(Contains("100"))));
    type("50");
    EXPECT_EQ(row().value(), 30);
    // The new offer has 3 left, so the 30 already typed drops to 3 without further typing.
    offer({{.uid = 71, .item = rice, .left = 3}});
    EXPECT_EQ(row().value(), 3);
    EXPECT_EQ(noticed(), Texts(2, "qorv.core.view.quickBuy.BuyItemView.lan0"));

    // An offer with nothing left counts as none: the mall's price returns, and the count stays at
    // 3.
    offer({{.uid = 71, .item = rice, .left = 0}});
    EXPECT_THAT(ShownGame::textsIn(row()), Contains("100"));
    press();
    EXPECT_THAT(sent(), ElementsAre(written(44002, 12, 3, i8(0))));
}

TEST_F(QuickBuy, FollowsASingleOfferAsItBeginsChangesAndEnds)
{
    askFirst();
    show({rice});
    const auto question = [&] { return press(), asked(); };
    receive(44007, i16(0), i16(1), OfferRecord{.uid = 70, .item = rice, .price = 4}.fields());
    type("5");
    EXPECT_THAT(question(), ElementsAre(HasSubstr("(20,qorv.common.yuanBao2,")));

    // The same uid now costs 7 with 2 left, so the typed 5 becomes 2 and the question names 14.
    receive(44007, i16(0), i16(1), OfferRecord{.uid = 70, .item = rice, .price = 7, .left = 2}.fields());
    EXPECT_THAT(ShownGame::textsIn(row()), IsSupersetOf({"7", "2"}));
    EXPECT_THAT(question(), ElementsAre(HasSubstr("(14,qorv.common.yuanBao2,")));

    // Once the offer is removed, the two that remain cost 2 × 100 copper.
    receive(44007, i16(1), 70, i16(0));
    EXPECT_THAT(question(), ElementsAre(HasSubstr("(200,tarne.elementInfo.copper,")));
}

TEST_F(QuickBuy, BuysNoOfferThatChangedBehindItsQuestion)
{
    askFirst();
    const OfferRecord named{.uid = 70, .item = tea, .price = 4};
    const auto answerAfter = [&](const OfferRecord& changed) {
        offer({named});
        show({tea});
        press();
        // The offer changes between question and answer. A new price or a new item stops the
        // purchase, while a change in what is left, as in the last case, does not.
        receive(44007, i16(0), i16(1), changed.fields());
        alerts->answer(OK, false);
        return bought();
    };
    EXPECT_THAT(answerAfter({.uid = 70, .item = tea, .price = 40}), IsEmpty());
    EXPECT_THAT(answerAfter({.uid = 70, .item = rice, .price = 4}), IsEmpty());
    EXPECT_EQ(noticed(), Texts(2, "qorv.common.cannotBuy"));
    EXPECT_TRUE(isOpen());

    EXPECT_THAT(answerAfter({.uid = 70, .item = tea, .price = 4, .left = 1}),
                ElementsAre(written(44003, 70, 1, i8(1)), written(44004, i8(1))));
}

TEST_F(QuickBuy, SellsNothingAtTheMallsPriceThatWasOnlyOnOffer)
{
    addItems({{.id = 3}, {.id = 4, .category = 6}});
    addGoods({{.id = 14, .tabs = "6", .item = 3}, {.id = 15, .item = 4}});
    offer({{.uid = 70, .item = 3}, {.uid = 71, .item = 4}});
    show({3, 4});
    // Item 3 is sold in the discount tab alone, so without its offer it has no price. Item 4, of
    // category 6, keeps its offer in the row. The press stops at the first row and sends nothing
    // for either.
    offer({});
    EXPECT_EQ(row(1).cheapItem()->unique_id, 71);
    press();
    EXPECT_THAT(noticed(), ElementsAre("qorv.common.cannotBuy"));
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(QuickBuy, MarksWhatThePlayerHasAlready)
{
    constexpr int halfYear = 353003;
    addItems({{.id = 5, .subCategory = 23}, {.id = 6, .subCategory = 23}, {.id = halfYear}});
    addGoods({{.id = 15, .item = 5}, {.id = 16, .item = 6}, {.id = 17, .item = halfYear}});
    const auto mark = Bitmap::make(40, 12);
    loaders->art["shared.pubImage37"] = mark;
    const auto marked = [&] {
        show({tea, 5, 6, halfYear});
        std::vector<bool> marks;
        for (auto* each : all<BuyItemView>())
            marks.push_back(std::ranges::any_of(ShownGame::all<BitmapView>(*each),
                                                [&](auto* view) { return view->bitmap() == mark; }));
        return marks;
    };
    receive(20024, i8(4), false, 0);
    fillBag({{.id = 90, .templateId = tea}, {.id = 91, .templateId = 5}});
    // Tea is in the bag too but gets no mark; item 5, with sub-category 23, does.
    EXPECT_THAT(marked(), ElementsAre(false, true, false, false));

    const auto card = RideStyleCardTemplateList::styleList().emplace_back(create<RideStyleCardTemplateInfo>());
    card->cardId = 8;
    card->itemTemplateId = 6;
    // Card 404 has no template and must be passed over. Card 8 leads to item 6, which is marked
    // without being in the bag.
    game().rideInfo->styleCardArr = {404, 8};
    receive(20024, i8(4), true, 0);
    EXPECT_THAT(marked(), ElementsAre(false, true, true, true));
}

// --- For a teleport ---

TEST_F(QuickBuy, TeleportsOnceAtTheNextChangeOfTheBag)
{
    watch(bus::scene(), {"useTransfer"});
    showTransfer(7);
    // The window sells the shoe, although it was told to show tea.
    EXPECT_THAT(ShownGame::textsIn(*panel), IsSupersetOf({"Shoe", "qorv.common.transferBuyBip"}));
    ShownGame::all<TextField>(row()).back()->emit(TextEvent(ev::link, "any", true));
    EXPECT_EQ(modules->opened.at(0).first, 900);
    EXPECT_EQ(modules->opened.at(0).second["id"].toInt(), 2);

    press();
    // Lets go of the window, so the pending teleport cannot depend on the test keeping it alive.
    panel = nullptr;
    EXPECT_THAT(sent(), ElementsAre(written(44002, 13, 1, i8(1))));
    receive(44001, 19);
    // Opening an ordinary window must not cancel the teleport, and success alone does not start
    // it: the bag has to change first.
    show({tea});
    EXPECT_THAT(announced(), IsEmpty());
    pickUp();
    // The second change finds no wish left, so the teleport is announced once.
    pickUp();
    EXPECT_THAT(announced(), ElementsAre("useTransfer"));
    EXPECT_EQ(data["sceneId"].toInt(), 7);
}

TEST_F(QuickBuy, DoesNotTeleportAfterAPurchaseThatCameToNothing)
{
    watch(bus::scene(), {"useTransfer"});
    const auto goTo = [](int mapId) { game().setCurrentMapId(mapId); };
    // The order matters. The map case leaves the player on map 2, where the next case starts and
    // returns to, and the last case cuts the connection for good. The wait ends after 30 seconds,
    // so one millisecond more is enough.
    const std::pair<std::string_view, Fn> cases[]{
        {"none wanted", [&] { type("0"), press(); }},
        {"refused", [&] { press(), receive(44001, 12); }},
        {"short of ingots", [&] { press(), receive(44001, 2); }},
        {"another wish", [&] { press(), showTransfer(8); }},
        {"another map", [&] { press(), goTo(2); }},
        {"there and back", [&] { press(), goTo(3), bus::scene().emit("changeSceneComplete"), goTo(2); }},
        {"never answered", [&] { press(), pass(30'001); }},
        {"not sent", [&] { connection->connected = false, press(); }},
    };
    for (const auto& [name, act] : cases) {
        // Makes a fresh wish for scene 7, so that a case does not lean on what the one before it
        // left.
        showTransfer(7);
        act();
        pickUp();
        EXPECT_THAT(announced(), IsEmpty()) << name;
    }
}

// --- Topping up ---

TEST_F(QuickBuy, OffersTheTopUpPagePastTheQueue)
{
    const FakePage page;
    api().pathManager =
        create<PathManager>(Xml::read("<data><config><FILL_PATH value='http://site/fill'/></config></data>"));
    for (const int answer : {CANCEL, OK}) {
        GotoChargeAlert::show("Too few.");
        alerts->answer(answer, false);
    }
    EXPECT_EQ(asked(), Texts(2, "Too few.\nqorv.common.isGoingCharge"));
    // The page is opened for OK and not for CANCEL, hence once.
    EXPECT_THAT(page.opened, ElementsAre(Key("http://site/fill")));

    const auto queued = ui::MAlert::show({.text = "First"});
    // Shows the recorded question as a real box. It appears beside the first box instead of
    // waiting behind it.
    const auto offered = ui::MAlert::show(alerts->shown.back());
    const auto next = ui::MAlert::show({.text = "Next"});
    EXPECT_TRUE(queued->parent() && offered->parent() && !next->parent());
    queued->dispose();
    // The queue moves on when its own box closes, even though the top-up question is still open.
    EXPECT_TRUE(next->parent());
}
