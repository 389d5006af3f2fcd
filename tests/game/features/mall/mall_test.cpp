/*
 * Checks the mall's data and rules without opening its windows: goods, prices, discounts, purchase
 * replies, buying back, vigour potions, the mystic shop and stalls. A test loads tables or
 * receives packets by their code, then reads the game's models or compares what was sent, asked,
 * noticed and announced. Reading one of those four lists also empties it, so an expectation sees
 * what came since the previous read, and moving one changes what the next must hold. The mystic
 * shop tests also set the game's clock, since what is on show depends on the time.
 */
#include "game/core/app/CommonConfig.h"
#include "game/core/clock/GameTime.h"
#include "game/core/common/Registrar.h"
#include "game/features/chat/PlayerNoticeUtil.h"
#include "game/features/mall/AddVigourUtils.h"
#include "game/features/mall/BuyBackInfo.h"
#include "game/features/mall/CheapInfo.h"
#include "game/features/mall/MallMessages.h"
#include "game/features/mall/MoneyChecker.h"
#include "game/features/mall/MysteriousMallTemplateList.h"
#include "game/features/mall/MysticShopInfo.h"
#include "game/features/mall/StallInfo.h"
#include "mallRecords.h"

namespace {

using namespace testing;

std::vector<int> idsOf(const ShopTemplateList::Goods& goods)
{
    return column(goods, &ShopGoods::id);
}

std::vector<int> idsOf(const CheapInfo::Items& offers)
{
    return column(offers, &CheapItem::unique_id);
}

} // namespace

// --- Goods ---

TEST_F(Mall, ReadsARowOnceForEachOfItsTabs)
{
    // The text 1,6,x names three tabs and the list gets three keys; x, which is no number,
    // accounts for the key 0.
    table("MallTemplateList.txt", {{7, "1,6,x", 501, i8(2), i8(3), 120, 90, 4, 50}});
    EXPECT_THAT(ShopTemplateList::shopList(), ElementsAre(Key(0), Key(1), Key(6)));
    const auto& goods = *ShopTemplateList::shopList().at(6).at(0);
    EXPECT_THAT(std::tuple(goods.id, goods.type, goods.templateId, goods.state, goods.payType, goods.originalPrice,
                           goods.price, goods.index, goods.maxNumOnce),
                FieldsAre(7, 6, 501, 2, 3, 120, 90, 4, 50));
    EXPECT_EQ(goods.getPriceTypeString(), "tarne.elementInfo.giftMoney");
    EXPECT_EQ(ShopTemplateList::getItemById(7)->price, 90);
    // The lookup goes by the row's own id, 7, and not by the item it sells, 501.
    EXPECT_FALSE(ShopTemplateList::getItemById(501));
}

TEST_F(Mall, ListsATabInOrderByPageCareerAndSex)
{
    using namespace ShopTemplateList;
    addItems({{.id = 1}, {.id = 2, .needCareer = 2}, {.id = 3, .needCareer = 3}, {.id = 4, .needSex = 1}});
    // The rows come out of order so that the index has to sort them. Item 404 has no template:
    // getItems still lists its row, while getItemsFit and getLenghFit leave it out.
    addGoods({{.id = 15, .item = 404, .index = 10},
              {.id = 14, .item = 4, .index = 9},
              {.id = 11, .item = 1, .index = 1},
              {.id = 13, .item = 3, .index = 3},
              {.id = 12, .item = 2, .index = 2}});
    const auto* held = getItemById(15);

    EXPECT_THAT(idsOf(getItems(8, 0, 1)), ElementsAre(11, 12, 13, 14, 15));
    // Pages count from 0, so page 2 of size 2 starts at the fifth goods and holds just that one.
    EXPECT_THAT(idsOf(getItems(2, 2, 1)), ElementsAre(15));
    // The pointer was taken before the tab was listed; putting the tab in order must not make it
    // lead to another row.
    EXPECT_EQ(held->id, 15);
    // Page 1 of size 8 starts past the five rows, and negative sizes or pages give nothing.
    // INT_MAX times INT_MAX does not fit an int, so the start of the page must not be reckoned in
    // 32 bits.
    for (const auto& [size, page] : {std::pair{8, 1}, {2, -1}, {-2, 0}, {INT_MAX, INT_MAX}})
        EXPECT_THAT(getItems(size, page, 1), IsEmpty()) << size << ' ' << page;
    EXPECT_THAT(getItems(8, 0, 2), IsEmpty());

    // Career 2 rules out item 3 and sex 0 rules out item 4, which leaves rows 11 and 12.
    EXPECT_THAT(idsOf(getItemsFit(8, 0, 1, 2, 0)), ElementsAre(11, 12));
    // With sex 1, rows 11, 12 and 14 fit. The unfit rows are dropped before the pages are cut, so
    // page 1 of size 2 holds 14.
    EXPECT_THAT(idsOf(getItemsFit(2, 1, 1, 2, 1)), ElementsAre(14));
    // Without a career and a sex, row 11 alone is counted, as its item asks for neither.
    EXPECT_THAT(std::tuple(getLenghFit(1), getLenghFit(1, 2, 1), getLenghFit(2)), FieldsAre(1, 3, 0));
}

TEST_F(Mall, FindsGoodsByItemAndByName)
{
    using namespace ShopTemplateList;
    addItems({{.id = 1, .name = "Jade sword"}, {.id = 2, .name = "jade ring"}});
    addGoods({{.id = 10, .tabs = "0,1,6,50", .item = 1, .currency = copper},
              {.id = 11, .tabs = "2", .item = 1},
              {.id = 12, .tabs = "3", .item = 2, .currency = copper},
              {.id = 13, .tabs = "4", .item = 2, .currency = vouchers},
              {.id = 14, .item = 404}});
    // Both items have a copper row first and a row in another currency after it, and the later one
    // is expected: 11 rather than 10, 13 rather than 12.
    EXPECT_EQ(getItem(1)->id, 11);
    EXPECT_EQ(getItem(2)->id, 13);
    EXPECT_FALSE(getItem(3));

    // searchOnePage pages through the result of the last search, so before the first search there
    // is nothing to show.
    EXPECT_THAT(searchOnePage(5, 0), IsEmpty());
    // Upper and lower case matter, so "jade ring" is not found. Row 10 stands in four tabs but is
    // listed once.
    EXPECT_THAT(idsOf(search("Jade")), ElementsAre(10, 11));
    // Empty text matches all goods whose item has a template, which leaves out row 14. Page 1 of
    // size 3 of this result then holds the fourth row, 13.
    EXPECT_THAT(idsOf(search("")), ElementsAre(10, 11, 12, 13));
    EXPECT_THAT(idsOf(searchOnePage(3, 1)), ElementsAre(13));
}

TEST_F(Mall, ComparesPricesWithThePurse)
{
    // The amounts are ingots, copper and vouchers in that order. A price equal to the purse passes
    // and one above it fails: 3 × 100 of 300 ingots is enough, 1 × 301 is not; 2 × 100 of 200
    // copper is enough, 3 × 67 = 201 is not.
    selfPlayer().userMoney->updateMoney(300, 200, 100, 0);
    const struct {
        int count, price, currency;
        std::string_view shortage;
    } cases[]{
        {3, 100, ingots, ""},
        {1, 301, ingots, "qorv.common.yuanBaoNotEnoughShort"},
        {2, 100, copper, ""},
        {3, 67, copper, "qorv.common.copperNotEnoughshort"},
        {1, 101, vouchers, "qorv.common.liJinNotEnoughshort"},
        {999, 3'000'000, ingots, "qorv.common.yuanBaoNotEnoughShort"}, // the sum would be negative in 32 bits
        {999, 999, 7, ""},
    };
    // The answer is the key of the message to show, and empty text means that the money suffices.
    // A currency that the checker does not know, such as 7, is never reported as short.
    for (const auto& [count, price, currency, shortage] : cases)
        EXPECT_EQ(MoneyChecker::priceEnough(count, price, currency), shortage) << count << " × " << price;
}

TEST_F(Mall, CountsOnlyFreePlacesOfTheBag)
{
    addItems({{.id = 1}});
    addGoods({{.id = 10, .item = 1}});
    // A place holds three of this item from here on, which gives the numbers below.
    ItemTemplateList::getTemplate(1)->maxCount = 3;
    fillBag({{.id = 900, .templateId = 1}});
    const auto& goods = *ShopTemplateList::getItem(1);

    // One of three places is taken, so two places of 3 are free: 6 fit and 7 do not. The taken
    // place adds no room, although it holds the same item.
    selfPlayer().bagMaxCount = 3;
    EXPECT_TRUE(goods.bagHasEmpty(6));
    EXPECT_FALSE(goods.bagHasEmpty(7));
    selfPlayer().bagMaxCount = 1;
    // With no free place even a count of 0 is refused.
    EXPECT_FALSE(goods.bagHasEmpty(0));
}

TEST_F(Mall, SellsFromTheDiscountTabOnlyWhileOneIsLeft)
{
    // The same row stands in tab 1 and in the discount tab 6, so the answers below differ by the
    // tab through which the goods were fetched.
    addGoods({{.id = 10, .tabs = "1,6", .item = 1}});
    const auto forSale = [](int tab) { return ShopTemplateList::getItems(1, 0, tab).at(0)->canBuy(); };
    EXPECT_FALSE(forSale(6));
    offer({{.uid = 5, .item = 1, .left = 1}});
    EXPECT_TRUE(forSale(6));
    // Sets what is left of offer 5 to 0. That ends the sale in tab 6, while tab 1 goes on selling
    // at the ordinary price.
    receive(44003, 5, 0);
    EXPECT_FALSE(forSale(6));
    EXPECT_TRUE(forSale(1));
}

TEST_F(Mall, ReadsTheGoodsOfModulesAndOfGroups)
{
    ByteReader in{Bytes(Fields(3, i8(2), 501, i8(1), 40, 50).bytes)};
    ShopItemInfo goods;
    goods.parseData(in);
    // The cast cuts the goods down to their ShopGoods part, whose fields FieldsAre can take apart
    // in order.
    EXPECT_THAT(static_cast<ShopGoods>(goods), FieldsAre(3, 2, 501, 1, 40, 50));
    EXPECT_EQ(goods.getPriceTypeString(), "qorv.common.yuanBao2");
    EXPECT_EQ(goods.priceEnough(1), "qorv.common.copperNotEnoughshort");
    // Pay types outside the known ones give empty text, on both sides of the range.
    for (const auto& [payType, word] : {std::pair{8, "qorv.common.contribute"}, {9, ""}, {-1, ""}}) {
        goods.payType = payType;
        EXPECT_EQ(goods.getPriceTypeString(), word);
    }

    // Two rows share the id 501 and the later one wins. The same holds within the last column:
    // {10,90} replaces {10,91}, and the steps come out sorted by their first number, 5 before 10.
    table("MallGrouponTemplateList.txt", {{501, 1, 1, ""}, {501, 80, 20, "{10,91}{5,95}{10,90}"}});
    const auto& group = *GroupBuyTemplateList::getTemplate(501);
    EXPECT_THAT(group, FieldsAre(501, 80, 20, _));
    EXPECT_THAT(group.saleOffAfterSort(), ElementsAre(FieldsAre(5, 95), FieldsAre(10, 90)));
}

// --- Messages ---

TEST_F(Mall, WritesItsRequests)
{
    ItemBuySocketHandler::sendBuy(7, 3);
    ItemDiscountBuySocketHandler::send(8, 2, true);
    ItemDiscountSocketHandler::sendDiscount();
    // The last value needs more than 32 bits, so a request that wrote it as an int would fail the
    // comparison.
    ShopBuyAndUseSocketHandler::send(9, 1, 62, 1LL << 33);
    MysticShopInfoHandler::send(4);
    features().sendFirstRequests(92);
    // One read covers all six requests, so their order is checked along with their codes and the
    // width of their fields.
    EXPECT_THAT(sent(), ElementsAre(written(44002, 7, 3, i8(0)), written(44003, 8, 2, i8(1)), written(44004, i8(1)),
                                    written(44010, 9, 1, 62, i64(1LL << 33)), written(54001, 4), written(54001, 0)));
}

TEST_F(Mall, TellsHowAPurchaseWent)
{
    // Reply 2 still brings the question about charging when charging is switched off.
    game().canCharge = false;
    watch(bus::mall(), {"SEND_DISCOUNT_SOCKET"});
    // Reply 13 carries a second number that picks the notice: 0 gives the general one, 5 gives the
    // one that names the limit. Replies 19, 33 and 29 all report success, but 29 also calls for
    // the discounts to be fetched again. Reply 0 stays silent.
    const struct {
        Fields reply;
        Texts boxes, notices, events;
    } cases[]{
        {{1}, {"qorv.common.copperNotEnoughshort"}, {}, {}},
        {{2}, {"qorv.common.isGoingCharge"}, {}, {}},
        {{12}, {"qorv.common.bagSizeNotEnough"}, {}, {}},
        {{23}, {"qorv.store.noItems"}, {}, {}},
        {{13, 0}, {}, {"qorv.common.godsBFShopTooMuchTip"}, {}},
        {{13, 5}, {}, {"qorv.common.godsBFShopLimitTip(5)"}, {}},
        {{32}, {}, {"tarne.tower.tip_floorLimitToBuy"}, {}},
        {{19}, {}, {"qorv.common.buySuccess"}, {}},
        {{33}, {}, {"qorv.common.buySuccess"}, {}},
        {{29}, {}, {"qorv.common.buySuccess"}, {"SEND_DISCOUNT_SOCKET"}},
        {{0}, {}, {}, {}},
    };
    for (const auto& [reply, boxes, notices, events] : cases) {
        SCOPED_TRACE(PrintToString(reply.bytes));
        receive(44001, reply);
        EXPECT_EQ(asked(), boxes);
        EXPECT_EQ(noticed(), notices);
        EXPECT_EQ(announced(), events);
    }
}

TEST_F(Mall, KeepsDiscountsAndFeedbackApart)
{
    auto& offers = *game().cheapInfo;
    watch(offers, {"discountUpdate", "feedbackDiscountUpdate"});
    // Type 2 goes to the feedback list and type 1 to the discounts, so uid 1 can stand in both
    // without a clash. The discounts are sorted by rising priority: uid 3 with 9 comes before uid
    // 1 with 10.
    receive(44004, i16(3), Fields(1, 501, 111, 222, 90, 60, 7, i8(3), 10, i8(1)),
            OfferRecord{.uid = 1, .item = 502, .type = 2}.fields(), OfferRecord{.uid = 3, .priority = 9}.fields());
    EXPECT_THAT(announced(), ElementsAre("discountUpdate", "feedbackDiscountUpdate"));
    EXPECT_THAT(idsOf(offers.cheapItems), ElementsAre(3, 1));
    EXPECT_THAT(idsOf(offers.feedbackItems), ElementsAre(1));
    // Item 502 is offered as feedback only, and this lookup does not search that list.
    EXPECT_FALSE(offers.getItemShopId(502));

    auto& discount = *offers.getItemByUid(1);
    EXPECT_THAT(static_cast<ShopGoods>(discount.shopInfo), FieldsAre(501, 3, 501, ingots, 60, 90));
    EXPECT_EQ(discount.endTime, 222);
    watch(discount, {"countChange"});
    // The first update repeats the 7 that are left and the second names an unknown uid, so neither
    // changes the offer. The third lowers it to 5. All three still bring the notice of a
    // successful purchase.
    for (const auto& [uid, left] : {std::pair{1, 7}, {404, 1}, {1, 5}}) receive(44003, uid, left);
    EXPECT_THAT(announced(), ElementsAre("countChange"));
    EXPECT_EQ(discount.maxCount, 5);
    EXPECT_EQ(noticed(), Texts(3, "qorv.common.buySuccess"));

    // The count promises two records but one follows. Reading must fail before the held discounts
    // are touched, so both are still there afterwards.
    EXPECT_ANY_THROW(receive(44004, i16(2), OfferRecord{}.fields()));
    EXPECT_THAT(offers.cheapItems, SizeIs(2));
}

TEST_F(Mall, ChangesSingleOffers)
{
    auto& offers = *game().cheapInfo;
    // The offer of type 0 joins the feedback list, which the second packet below relies on when it
    // removes uid 4.
    offer({{.uid = 1, .priority = 1}, {.uid = 2, .priority = 2}, {.uid = 3, .priority = 3}, {.uid = 4, .type = 0}});
    watch(offers, {"discountUpdate", "feedbackItemUpdate"});
    // The packet holds a counted list of uids to remove, then a counted list of offers to add or
    // change. Uid 2 goes and the unknown 404 is passed over. Uid 1 moves behind the new uid 5, as
    // the priorities are now 3, 4 and 8.
    receive(44007, i16(2), 2, 404, i16(2), OfferRecord{.uid = 1, .priority = 8}.fields(),
            OfferRecord{.uid = 5, .priority = 4}.fields());
    EXPECT_THAT(idsOf(offers.cheapItems), ElementsAre(3, 5, 1));
    // Single changes do not raise the list's own discountUpdate; that belongs to the full list.
    // They are told on the mall's bus instead, which is watched from here on.
    EXPECT_THAT(announced(), IsEmpty());

    watch(bus::mall(), {"discountUpdate"});
    receive(44007, i16(1), 4, i16(1), OfferRecord{.uid = 6, .type = 2}.fields());
    EXPECT_THAT(idsOf(offers.feedbackItems), ElementsAre(6));
    // The feedback list announces twice, for removing uid 4 and for adding uid 6, and the bus
    // hears of the whole packet once, at the end.
    EXPECT_THAT(announced(), ElementsAre("feedbackItemUpdate", "feedbackItemUpdate", "discountUpdate"));
}

TEST_F(Mall, UsesWhatWasBoughtForUseAndNoMore)
{
    addItems({{.id = 1}, {.id = 2}});
    fillBag({{.id = 90, .templateId = 1, .count = 5},
             {.id = 91, .templateId = 2, .count = 5},
             {.id = 92, .templateId = 1, .count = 5},
             {.id = 93, .templateId = 1, .count = 5}});
    // Seven are wanted from stacks of five: 5 come from stack 90 and 2 from stack 92, and stack 93
    // stays untouched.
    receive(44006, 1, 7);
    // Nine are wanted but five are there, so five are used without a notice. The negative count
    // after it uses nothing.
    receive(44006, 2, 9);
    receive(44006, 2, -1);
    EXPECT_THAT(sent(),
                ElementsAre(written(14009, i64(90), 5), written(14009, i64(92), 2), written(14009, i64(91), 5)));
    EXPECT_THAT(noticed(), IsEmpty());

    // This item takes another way: request 20025 and a notice instead of the use of a stack,
    // though the bag holds none of it.
    receive(44006, 353002, 1);
    EXPECT_THAT(sent(), ElementsAre(written(20025, i8(0))));
    EXPECT_THAT(noticed(), ElementsAre("qorv.core.socketHandlers.store.ReturnItemBuyAndUseHandler.lan0"));
}

TEST_F(Mall, HoldsElevenItemsToBuyBack)
{
    const auto item = [](int place, bool there = true) {
        auto record = create<ItemInfo>();
        record->place = place;
        record->isExist = there;
        return record;
    };
    auto& sold = *game().buyBackInfo;
    watch(sold, {"addBuyBackItem", "removeBuyBackItem"});
    // Twelve items are offered to a list that holds eleven. The last one, for place 31, is refused
    // without an announcement.
    for (int place = 20; place < 32; ++place) sold.addItem(item(place));
    EXPECT_EQ(announced(), Texts(11, "addBuyBackItem"));

    // An item that does not exist stands for a removal. Place 404 is not held, so nothing is told;
    // removing place 20 leaves ten, which makes room for the new item of place 21.
    sold.updateBuyBack({item(404, false), item(20, false), item(21)});
    EXPECT_THAT(announced(), ElementsAre("removeBuyBackItem", "addBuyBackItem"));
    // The new item goes to the end, at index 10, while the earlier one for place 21 moves up to
    // index 0.
    EXPECT_EQ(data.as<ItemInfo>(), sold.getItem(10));
    EXPECT_EQ(sold.getItem(0)->place, 21);
    EXPECT_FALSE(sold.getItem(11) || sold.getItem(-1));
}

// --- Vigour ---

TEST_F(Mall, OffersTheBestPotionOrElseVigourForSale)
{
    // Entering is stood in for by a packet with a code of its own, so that sent() shows when it
    // ran.
    const auto enter = [] { sendPacket(12345); };
    AddVigourUtils::addVigourFunc(enter);
    EXPECT_THAT(asked(), ElementsAre(StartsWith("qorv.common.enterDupBuyVigourFree")));

    // Items 10 and 9 share sub-category 11, which makes them potions; item 12 does not have it. Of
    // the two, the Elixir is the one to be offered.
    addItems({{.id = 10, .name = "Elixir", .subCategory = 11, .quality = 0}, {.id = 9, .subCategory = 11}, {.id = 12}});
    fillBag({{.id = 90, .templateId = 10, .count = 4}, {.id = 91, .templateId = 9}, {.id = 92, .templateId = 12}});
    for (const int answer : {MAlertFlag::CANCEL, MAlertFlag::OK}) {
        AddVigourUtils::addVigourFunc(enter);
        EXPECT_THAT(asked(), ElementsAre(MatchesRegex(R"(qorv.common.enterDupUserMedicine\([0-9]+,Elixir\))")));
        alerts->answer(answer, false);
    }
    // Over both answers one potion is used and the player enters once, in that order.
    EXPECT_THAT(sent(), ElementsAre(written(14009, i64(90), 1), written(12345)));

    watch(bus::chat(), {"addPlayerNotice"});
    PlayerNoticeUtil::enterDup("Entered");
    EXPECT_EQ(data.text(), "Entered");
}

// --- The mystic shop ---

namespace {

// A row of the mystic shop's table. By default it suits all platforms, servers and careers and the
// levels 0 to 99, so a test sets just the condition it checks.
struct MysticRow {
    int id = 1;
    std::string shown = "1";
    int index = 1;
    int showType = 1;
    int triggerDay = 1;
    std::string start = "[]";
    int minutes = 0;
    int loop = 0;
    std::string platforms = "all";
    std::string servers = "all";
    std::string careers = "all";
    int fromLv = 0;
    int toLv = 99;
    std::string items = "[]";
    int broadcast = 0;

    Fields fields() const
    {
        // The columns do not follow the order of the members: the levels and items come before
        // what is shown.
        return {Fields(id, fromLv, toLv, items, shown, index, i8(broadcast), i8(showType), triggerDay, start, minutes),
                Fields(platforms, servers, careers, loop)};
    }
};

struct MysticShop : Mall {
    // The server opens at 15:00, and its second day begins nine hours later at midnight. Days are
    // thus counted by the calendar, not in spans of 24 hours.
    MysticShop() { config().OPEN_SERVER_TIME = localTime(2014, 1, 30, 15).milliseconds; }

    static const MysteriousMallTemplateInfo& load(const MysticRow& row)
    {
        table("MysteriousMallTemplateList.txt", {row.fields()});
        return *MysteriousMallTemplateList::getTemplate(row.id);
    }
    // Returns the time that many seconds after the midnight with which the server's second day begins.
    static Date at(int seconds) { return localTime(2014, 1, 31) + 1000.0 * seconds; }
    // The clock is set in whole seconds, while dates count milliseconds.
    static void goTo(int seconds) { GameTime::synchronise(static_cast<int>(at(seconds).milliseconds / 1000)); }
};

} // namespace

TEST_F(MysticShop, OffersARowWithinItsWindows)
{
    // Type 2 opens at a fixed date, both ends included: 20:00 is second 72000, and 120 minutes
    // later is 79200. A date without a time never opens. Type 3 opens with the trigger day, and
    // its first window leaves out second 0 but includes its last second, 3600. With 30 minutes
    // open and 90 closed the window returns after 7200 seconds, then including its first second.
    const struct {
        MysticRow row;
        std::vector<int> open, closed;
    } cases[]{
        {{.showType = 2, .start = "[2014,1,31,20,0,0]", .minutes = 120}, {72000, 79200}, {71999, 79201}},
        {{.showType = 2, .start = "[2014,1,31]", .minutes = 9999}, {}, {0, 60}},
        {{.showType = 3, .triggerDay = 2, .minutes = 60}, {1, 3600}, {-1, 0, 3601, 86401}},
        {{.showType = 3, .triggerDay = 2, .minutes = 30, .loop = 90}, {1800, 7200, 9000}, {0, 1801, 7199, 9001}},
        {{.showType = 3, .triggerDay = 2, .minutes = 60, .loop = 71523}, {1, 3600}, {3601}}, // beyond 32 bits
        {{.showType = 3, .triggerDay = 2, .minutes = -5, .loop = 5}, {}, {1, 600}},
        {{.showType = 3, .triggerDay = INT_MAX, .minutes = 60}, {}, {1}},
        {{.showType = 4}, {}, {1}},
    };
    // With 60 minutes open and 71523 closed, the period is 4,294,980,000 milliseconds, just above
    // 2^32. Cut to 32 bits it would be under 13 seconds, and the row would wrongly be open at
    // second 3601. With -5 and 5 the period is 0, so it must not be divided by.
    for (const auto& [row, open, closed] : cases) {
        SCOPED_TRACE(PrintToString(std::tuple(row.showType, row.minutes, row.loop)));
        const auto& goods = load(row);
        // The comma operator sets the clock before the row is asked, which two separate arguments
        // would not ensure.
        for (const int second : open) EXPECT_TRUE((goTo(second), goods.isShow())) << second;
        for (const int second : closed) EXPECT_FALSE((goTo(second), goods.isShow())) << second;
    }

    // Type 5 has no dates. It is on show while the server's list names the row's id.
    const auto& switched = load({.id = 8, .showType = 5});
    EXPECT_FALSE(switched.isShow() || switched.startDate().valid() || switched.endDate().valid());
    game().mysticShopInfo->serverItems = {8};
    EXPECT_TRUE(switched.isShow());
}

TEST_F(MysticShop, TellsTheLatestWindowThatHasOpened)
{
    const auto& row = load({.showType = 3, .triggerDay = 2, .minutes = 30, .loop = 90});
    goTo(-5);
    EXPECT_FALSE(row.endDate().valid());
    // Second 10,000 lies after the window from 7200 to 9000 has closed, yet that window is still
    // the one told until the next opens at 14,400.
    for (const auto& [second, start] : IntPairs{{10'000, 7200}, {15'000, 14'400}}) {
        goTo(second);
        EXPECT_THAT(std::pair(row.startDate(), row.endDate()), FieldsAre(at(start), at(start + 1800)));
    }
}

TEST_F(MysticShop, DisplaysWhatIsMeantForThePlayer)
{
    addItems({{.id = 1}, {.id = 2}, {.id = 3}, {.id = 9}});
    game().platform = "ours";
    game().tmpSite = "S12";
    selfPlayer().career = 2;
    selfPlayer().updateLevel(30);
    // Rows 4 to 8 each miss one condition: platform, server, career, level, and the server's list.
    // Row 1 admits level 30 alone, which shows that both ends of the range count.
    table("MysteriousMallTemplateList.txt",
          rowsOf<MysticRow>({
              {.id = 1, .shown = "3,404,1", .index = 10, .fromLv = 30, .toLv = 30, .items = "[5,6]", .broadcast = 3},
              {.id = 2, .shown = "2,1", .index = 9, .platforms = R"(["a","ours"])", .servers = R"(["S12"])"},
              {.id = 3, .shown = "9", .index = 0, .items = "[7]", .broadcast = 2},
              {.id = 4, .shown = "9", .platforms = R"(["a"])"},
              {.id = 5, .shown = "9", .servers = R"(["S1"])"},
              {.id = 6, .shown = "9", .careers = "[1,3]"},
              {.id = 7, .shown = "9", .fromLv = 31},
              {.id = 8, .shown = "9", .showType = 5, .items = ""},
              {.id = 9, .shown = "", .careers = "[2]"},
          }));
    using namespace MysteriousMallTemplateList;
    std::vector<int> shown;
    for (const auto* item : getShowList()) shown.push_back(item->templateId());
    // Row 2 comes before row 1 because its index is 9 against 10. Item 404 has no template and is
    // skipped, row 3 stays out with its index 0, and item 1 appears twice as two rows show it.
    EXPECT_THAT(shown, ElementsAre(2, 1, 3, 1));
    EXPECT_TRUE(getIsBroadcast(6));
    EXPECT_FALSE(getIsBroadcast(7));
    // An empty pair of brackets is read as a single 0, while empty text gives no items at all.
    EXPECT_THAT(getTemplate(7)->itemList, ElementsAre(0));
    EXPECT_THAT(getTemplate(8)->itemList, IsEmpty());
}

TEST_F(MysticShop, ReplacesItsSlotsAndAddsToItsHistory)
{
    // A line of the history. The large number needs 64 bits and the -2 a signed byte, so reading
    // either in the wrong width or sign is noticed.
    const auto line = [](int id, const char* text) { return Fields(id, i64(1LL << 40), text, i8(-2), counting(1, 4)); };
    auto& shop = *game().mysticShopInfo;
    watch(bus::mysticShop(), {"update_info"});
    // The packet holds counted slots, then counted history lines, then the deadline and two counts
    // of free refreshes.
    receive(54001, i16(1), i8(9), 500, 10, i8(0), i16(2), line(100, "first"), line(1, "old"), 0, i8(0), i8(0));

    Fields more = line(100, "again");
    // Adds ids 30 down to 12, which makes nineteen lines, or twenty with the repeated 100, as the
    // packet's count says.
    for (int id = 30; id > 11; --id) more = Fields(more, line(id, ""));
    receive(54001, i16(2), Fields(i8(10), 501, 20, i8(1)), Fields(i8(2), 502, 30, i8(0)), i16(20), more, 777, i8(2),
            i8(3));
    EXPECT_THAT(announced(), SizeIs(2));
    // The slots are replaced, so slot 9 is gone, and they are listed by rising id whatever their
    // order in the packet.
    EXPECT_THAT(shop.itemList, ElementsAre(2, 10));
    EXPECT_THAT(*shop.getItem(10), FieldsAre(10, 501, 20, 1));
    EXPECT_FALSE(shop.getItem(9) || shop.getHis(1));
    EXPECT_THAT(shop.historyList, AllOf(SizeIs(20), Contains(12), Not(Contains(1))));
    // A line whose id is already held is not replaced: it still reads "first", not "again".
    EXPECT_THAT(*shop.getHis(100), FieldsAre(100, 1LL << 40, "first", -2, ElementsAre(1, 2, 3, 4)));
    EXPECT_THAT(std::tuple(shop.refreshDeadLine, shop.freeRefeshTime, shop.totalFreeTime), FieldsAre(777, 2, 3));
}

// --- Stalls ---

TEST_F(Mall, AStallAnnouncesItsWantedItems)
{
    const auto stall = create<StallInfo>();
    std::vector<int> told;
    const auto listener =
        stall->on("stallBuyGoodsUpdate", [&](DataEvent& event) { told.push_back(event.data.toInt()); });
    // Two entries share the id 1 but differ in price, so the test can tell which of them is left
    // later.
    for (const auto& [id, price] : {std::pair{1, 10}, {2, 20}, {1, 30}, {3, 40}})
        stall->addToBegBuyVector(create<StallBuyCellInfo>(id, price, 5));
    stall->updateBegBuyVector(2, 4);
    EXPECT_EQ(stall->getBuyItemFromBegBuyVector(2)->num, 4);
    // A count of 0 removes the first entry with that id, so the one priced 30 is found next.
    stall->updateBegBuyVector(1, 0);
    EXPECT_EQ(stall->getBuyItemFromBegBuyVector(1)->price, 30);
    stall->updateBegBuyVector(404, 1);
    EXPECT_THAT(asked(), ElementsAre("qorv.common.noDataInWaitBuy"));
    stall->removeFromBegBuyVector(404);
    stall->clearBegBuyVector();
    // The four additions come first, then the updates of 2 and 1. Updating the unknown 404 asks a
    // box and tells nothing, but removing it is told all the same. Clearing goes from the back: 2,
    // 1, 3 are left and are told as 3, 1, 2.
    EXPECT_THAT(told, ElementsAre(1, 2, 1, 3, 2, 1, 404, 3, 1, 2));
    // The listener writes to a local list, so it is taken off before that list goes.
    stall->off(listener);
}

TEST_F(Mall, AStallAnnouncesItsTextsAndLogs)
{
    const auto stall = create<StallInfo>();
    watch(*stall, {"stallNameUpdate", "stallContentUpdate", "stallClearContent"});
    stall->setStallName("");
    stall->setStallContent("Lanterns");
    stall->addToDealItemVector(create<StallDealItemInfo>());
    stall->addToMessageItemVector(create<StallMessageItemInfo>());
    EXPECT_EQ(data.as<StallMessageItemInfo>(), stall->messageItemVector.at(0));
    stall->clearContentVector();
    // Adding a deal and adding a message both announce stallContentUpdate, like setting the
    // content does. An empty name is announced too.
    EXPECT_THAT(announced(), ElementsAre("stallNameUpdate", "stallContentUpdate", "stallContentUpdate",
                                         "stallContentUpdate", "stallClearContent"));
    EXPECT_TRUE(stall->dealItemVector.empty() && stall->messageItemVector.empty());
}
