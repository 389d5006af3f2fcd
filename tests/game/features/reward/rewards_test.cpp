/*
 * Plays both the player and the server: requests are set off and compared field by field, and
 * replies are fed in, after which models, icons and notices are looked at. Control runs from
 * receive() through a handler into the model and out as an event that watch() records, with data
 * holding what the latest event carried. sent(), announced() and noticed() give what has gathered
 * since their last call, so every check also clears the ground for the next, and moving one
 * changes what later ones see.
 */
#include "Rewards.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/features/reward/CollectRewardView.h"
#include "game/features/reward/charge/ChargeMessages.h"
#include "game/features/reward/charge/InvestModel.h"
#include "game/features/reward/charge/ladders.h"
#include "game/features/reward/daily/DailyMessages.h"
#include "game/features/reward/daily/LivenessItemList.h"
#include "game/features/reward/daily/LoginRewardInfo.h"
#include "game/features/reward/daily/SignData.h"
#include "game/features/reward/events/OperateInfo.h"
#include "game/features/reward/events/OperateMessages.h"
#include "game/features/reward/farm.h"
#include "game/features/reward/gifts.h"
#include "game/features/tower/TowerInfo.h"
#include "game/widgets/ui/button/buttons.h"
#include "runtime/host/Page.h"
#include "support/ShownGame.h"
#include "support/itemRecords.h"

using namespace testing;

TEST_F(Rewards, WriteTheirRequests)
{
    for (const auto send :
         {AccChargeInfoHandler::send, AccChargeMergeInfoHandler::send, ConsumeGiftInfoHandler::send,
          EverydayAccInfoHandler::send, EverydayGiftInfoHandler::send, EverydayChargeInfoHandler::send,
          AssistAwardInfoHandler::send, AssistGardenInfohandler::send})
        send();
    EXPECT_THAT(sent(), ElementsAre(written(39005), written(39007), written(38107), written(38103), written(38105),
                                    written(38101), written(24011), written(52019)));

    AccConsumeInfoHandler::send();
    FetchLoginRewardHandler::send(3);
    FetchYuYueRewardHandler::send("A1");
    OperateGetSerialHandler::send(2, "B2");
    MobileGiftSerial::send("C3");
    // An empty list writes no request at all: 38009 appears once below, with the count 2 and the
    // ids 7 and 8.
    OperateGiftStateHandler::send({});
    OperateGiftStateHandler::send({7, 8});
    LuckyDiceFetchHandler::send(1);
    EXPECT_THAT(sent(), ElementsAre(written(38100, i16(1)), written(39002, i8(3)), written(38014, "A1"),
                                    written(38010, i8(2), "B2"), written(38016, "C3"), written(38009, i16(2), 7, 8),
                                    written(38020, i8(1))));

    // Opening a system asks for its data: 73 brings 28001, 28021 and 28011, 76 brings 39001, and
    // 74 brings 38000.
    for (const int system : {73, 76, 74}) SystemOpenTemplateList::addOpenSystem(system);
    EXPECT_THAT(sent(), ElementsAre(written(28001), written(28021), written(28011), written(39001), written(38000)));
}

// --- Topping up and spending ---

namespace {

// Returns an open ladder on which the player has 500 ingots. Its steps are numbered from 1, unless it is daily.
Fields ladder(const std::vector<int>& states, bool daily)
{
    Fields all(i8(1), 500, i16(states.size()));
    int step = 0;
    for (const int state : states) {
        ++step;
        // A daily step has no index of its own, and its first number is 64 bits wide. Bit 32 is
        // set to show that only the low half is kept: step 2 is written as 4294967298 and expected
        // back as 2.
        all = daily ? Fields(all, i64((1LL << 32) + step), i8(state), 100 * step)
                    : Fields(all, i8(step), i8(state), step, 100 * step, 7);
    }
    return all;
}

} // namespace

TEST_F(Rewards, EachLadderIsReadByItsOwnRule)
{
    // The five replies share their head but differ in tail, icon, event and the rule for
    // nextIndex. State 2 marks a step that is not reached, and getAll() wants state 1 on every
    // step. An icon of 0 means that the ladder has none.
    const struct {
        int code;
        ChargeInfoBase& model;
        bool daily;
        Fields tail;
        int icon;
        Model& channel;
        std::string_view event;
        std::array<int, 3> next; // the next step half way, when none is reached, and when all are
    } ladders[]{
        {39005, *game().accChargeInfo, false, {i8(4)}, 78, bus::accCharge(), "update_acc", {3, 1, 6}},
        {39007, *game().accChargeInfoMerge, false, {}, 7414, bus::accCharge(), "update_acc", {3, 1, 6}},
        {38107, *game().consumeGiftInfo, false, {i8(5)}, 0, bus::operate(), "updateConsumeGift", {3, 1, 6}},
        {38103, *game().everydayAccInfo, true, {}, 7419, bus::operate(), "updateEverydayAcc", {1, 1, 1}},
        {38105, *game().everydayGiftInfo, true, {}, 7433, bus::operate(), "updateEverydayGift", {2, 2, 3}},
    };
    for (const int id : {78, 7414, 7419, 7433}) showIcon(id);
    for (const auto& [code, model, daily, tail, iconId, channel, event, next] : ladders) {
        SCOPED_TRACE(code);
        const auto icons = ActivityIconDataList::list().size();
        int events = 0;
        // Two ladders share the channel and event of update_acc, and the lambda counts into a
        // variable of this round. Without the off() at the end of the round, this listener would
        // run again in the next one and write to a counter that is gone.
        const auto listener = channel.on(event, [&] { ++events; });

        receive(code, ladder({1, 0, 2, 2}, daily), tail);
        EXPECT_EQ(model.accCount, 500);
        // This is the second step, the one in state 0. Daily steps are keyed by position from 0
        // and lack the last value; the others are keyed by the index sent with them, so the same
        // step is found at 2.
        EXPECT_THAT(model.awardDic.at(daily ? 1 : 2), FieldsAre(0, 2, 200, daily ? std::nullopt : std::optional(7)));
        EXPECT_EQ(model.nextIndex, next[0]);
        receive(code, ladder({2, 2, 2, 2}, daily), tail);
        EXPECT_EQ(model.nextIndex, next[1]);
        receive(code, ladder({1, 1}, daily), tail); // this list is shorter, and the other two steps stay
        // Steps 3 and 4 keep state 2 from the reply before, so the ladder is not complete and its
        // icon stays.
        EXPECT_EQ(ActivityIconDataList::list().size(), icons);

        receive(code, ladder({1, 1, 1, 1}, daily), tail);
        // With all four steps in state 1 the first three ladders give 6, which is not a key of
        // awardDic, so nextIndex needs a check before it is used for a lookup.
        EXPECT_EQ(model.nextIndex, next[2]);
        EXPECT_TRUE(model.getAll() && !icon(iconId));
        EXPECT_EQ(ActivityIconDataList::list().size(), icons - (iconId != 0));

        // The reply promises one step and ends there, so reading it throws. Its sum of 900 must
        // not reach the model: accCount is still 500 below.
        EXPECT_ANY_THROW(receive(code, i8(1), 900, i16(1)));
        // A ladder in state 2 sends nothing after the state. getAll() turns false, the sum stays,
        // and the events remain at four, one for each complete reply.
        receive(code, i8(2));
        EXPECT_THAT(std::tuple(model.isOpen, model.accCount, model.getAll(), events), FieldsAre(2, 500, false, 4));
        channel.off(listener);
    }
    EXPECT_THAT(std::pair(game().accChargeInfo->bonusType, game().consumeGiftInfo->bonusType), FieldsAre(4, 5));

    auto& first = *game().accChargeInfo;
    first.clear();
    EXPECT_THAT(std::tuple(first.isOpen, first.accCount, first.nextIndex, first.awardDic.size()),
                FieldsAre(0, 0, 1, 0));
}

TEST_F(Rewards, IconsOfSingleOffersShowUntilTheOfferIsFetched)
{
    watch(bus::operate(), {"updateEverydayCharge"});
    showIcon(7418);
    // The drop number is 64 bits wide in the message and comes back as its low half, 1. The reply
    // with state 2 is announced too, but takes the icon away.
    receive(38101, i8(1), 30, i64((1LL << 32) + 1), 100);
    const auto& offer = *game().everydayChargeInfo;
    EXPECT_THAT(std::tuple(offer.state, offer.curValue, offer.dropId, offer.maxValue), FieldsAre(1, 30, 1, 100));
    EXPECT_TRUE(icon(7418));
    receive(38101, i8(2), 100, i64(1), 100);
    EXPECT_FALSE(icon(7418));
    EXPECT_THAT(announced(), SizeIs(2));

    watch(bus::firstCharge(), {"state_update"});
    for (const int state : {0, 2}) {
        receive(38011, i8(state));
        // The event carries the received state plus one, 1 and 3 here, while firstChargeState and
        // the icon's param are 1 after both replies.
        EXPECT_EQ(data["type"].toInt(), state + 1);
        ASSERT_EQ(lookOf(75), glowing);
        EXPECT_THAT(std::pair(game().firstChargeState, icon(75)->param), FieldsAre(1, 1));
    }

    watch(bus::accConsume(), {"update_acc_consume"});
    receive(38100, i16(1), 640);
    EXPECT_EQ(data.toInt(), 640);
}

TEST_F(Rewards, FeedbackIsAskedForWithEveryListWhereTheOperatorHasPacks)
{
    table("ChargeFeedbackAwardTemplateList.txt", {{i8(1), "zenfo", 0, 0, ""}});
    // As sent() is emptied by each call, the 1 of the third check is a new request and not the one
    // already counted in the second.
    const auto asksAsOperator = [&](const char* platform) {
        game().platform = platform;
        SystemOpenTemplateList::initOpenSystems({});
        return std::ranges::count(sent(), written(36005));
    };
    EXPECT_EQ(asksAsOperator("other"), 0);
    EXPECT_EQ(asksAsOperator("zenfo"), 1);
    EXPECT_EQ(asksAsOperator("zenfo"), 1);

    watch(bus::season(), {"chargeFeedbackInfoUpdate"});
    receive(36005, i16(0));
    EXPECT_EQ(lookOf(79), plain);
    receive(36005, i16(2), 1, 10, 2, 20);
    ASSERT_EQ(lookOf(79), glowing);
    EXPECT_TRUE(icon(79)->data.same(data));
    EXPECT_THAT(std::pair(data[1]["index"].toInt(), data[1]["times"].toInt()), FieldsAre(2, 20));
    EXPECT_THAT(announced(), SizeIs(2));
}

// --- The daily guide ---

namespace {

// Loads eight guide items and gives short forms of the three replies that decide how the guide's
// icon looks. The points of rows 1 to 6 are powers of two, so a sum tells which rows went into it.
struct DailyGuide : Rewards {
    static constexpr int guide = 73;

    DailyGuide()
    {
        // The fields are id, system, name, times, points, kind and order.
        table("LivenessTemplateList.txt", {{1, 0, "", 3, 1, 10, 1},
                                           {2, 0, "", 3, 2, 2, 2},
                                           {3, 0, "", 3, 4, 2, 1},
                                           {4, 0, "", 5, 8, 2, 0},
                                           {5, closedSystem, "", 1, 16, 2, 9},
                                           {6, closedSystem, "", 1, 32, 1, 9},
                                           {7, 1721, "", 1, 0, 1, 1},
                                           {8, 1721, "", 1, 0, 1, 2}});
    }

    static LivenessItemList& day() { return LivenessItemList::inst(); }
    static std::vector<int> unfinished() { return column(day().unFinishList(), &LivenessItemInfo::id); }
    // The reply has no items, just one box with id 1. State 1 makes it ready to be fetched, state
    // 2 does not.
    void box(int state) { receive(28001, 0, i16(0), i16(0), i16(1), i8(1), i8(state)); }
    void signedIn(bool today) { receive(28011, i16(1), today ? loginTime : loginTime - 86400, i16(0)); }
    void missed(int count) { receive(28021, i16(1), 5, i8(0), i8(count), i16(0), i8(0), i16(0)); }

    // Returns the codes that are sent around midnight at the beginning of that day of January 2024.
    std::set<int> sentAtMidnight(int day)
    {
        const auto clock = create<GameTime>();
        // Starts two seconds before midnight, so the second of the five steps lands on it and
        // three more follow for anything sent a little later.
        goTo(localTime(2024, 1, day) + -2000);
        // Drops what the setup and the jump in time have sent, so that the result holds the
        // requests of these five seconds alone.
        sent();
        for (int second = 0; second < 5; ++second) {
            time.advance(1000);
            clock->update(1, 1000);
        }
        const auto codes = column(sent(), &FakeConnection::Sent::code);
        return {codes.begin(), codes.end()};
    }
};

} // namespace

TEST_F(DailyGuide, SortsTheDaysItemsAndBoxes)
{
    watch(bus::sign(), {"updateLiveness", "updateLivenessItem"});
    const Fields reply(77, Fields(i16(6), 1, 0, 2, 2, 3, 1, 404, 0, 5, 0, 6, 0), Fields(i16(2), 4, 405),
                       Fields(i16(2), i8(10), i8(2), i8(9), i8(0)));
    // The same reply comes twice to show that it replaces the lists instead of adding to them.
    receive(28001, reply);
    receive(28001, reply);
    EXPECT_THAT(announced(), ElementsAre("updateLiveness", "updateLiveness"));
    // The total of 63 is 1 + 2 + 4 + 8 + 16 + 32: each row's points once, not multiplied by its
    // times, and with the rows of closed systems included.
    EXPECT_THAT(std::pair(day()._myTotalLiveness, day()._totalLiveness), FieldsAre(77, 63));
    // Items 5 and 6 are held back while their system is closed. Item 404 has no row and comes
    // first; the rest go by kind and then by order, so 3 (2, 1) stands before 2 (2, 2) and 1 (10,
    // 1).
    EXPECT_THAT(day().unFinishList(),
                ElementsAre(FieldsAre(404, 0), FieldsAre(3, 1), FieldsAre(2, 2), FieldsAre(1, 0)));
    // Finished items are sent by id alone. Their times come from the table, 5 for item 4, and are
    // 0 for 405, which has no row.
    EXPECT_THAT(day().finishList(), ElementsAre(FieldsAre(405, 0), FieldsAre(4, 5)));
    EXPECT_THAT(day().awardList(), ElementsAre(FieldsAre(9, 0), FieldsAre(10, 2)));
    EXPECT_TRUE(day().getfinishItem(4) && !day().getfinishItem(3));

    SystemOpenTemplateList::addOpenSystem(otherClosedSystem);
    EXPECT_THAT(announced(), IsEmpty());
    SystemOpenTemplateList::addOpenSystem(closedSystem);
    EXPECT_THAT(announced(), ElementsAre("updateLivenessItem"));
    EXPECT_THAT(unfinished(), ElementsAre(404, 6, 3, 2, 5, 1));
    EXPECT_THAT(std::pair(day().getUnFinishNumBySubType(2), day().getUnFinishNumBySubType(3)), FieldsAre(2, 0));
}

TEST_F(DailyGuide, TakesInOneItemOfTheSkyPalaceWithEachNewsOfTheTower)
{
    // Items 7 and 8 wait for the tower and 5 for a closed system, so news that comes before there
    // is a TowerInfo shows none of them.
    receive(28001, 0, i16(3), 5, 0, 7, 0, 8, 0, i16(0), i16(0));
    bus::tower().emit("maxFloorUpdate");
    EXPECT_THAT(unfinished(), IsEmpty());
    const auto tower = create<TowerInfo>();
    tower->maxPassFloorID = 100;
    game().setTowerInfo(tower);
    EXPECT_THAT(unfinished(), ElementsAre(7));
    watch(bus::sign(), {"updateLivenessItem"});
    // The first event takes in item 8. The second finds nothing waiting and announces nothing,
    // hence the single event below.
    for (int times = 0; times < 2; ++times) bus::tower().emit("maxFloorUpdate");
    EXPECT_THAT(unfinished(), ElementsAre(7, 8));
    EXPECT_THAT(announced(), SizeIs(1));
}

TEST_F(DailyGuide, GlowsWhileSomethingIsToBeHad)
{
    box(2);
    EXPECT_EQ(lookOf(guide), hidden);
    box(1);
    EXPECT_EQ(lookOf(guide), glowing);
    watch(bus::sign(), {"updateLivenessAward"});
    day().updateAwardItem(404);
    EXPECT_THAT(announced(), IsEmpty());
    // Fetching sets the box to state 0, yet the icon still glows, as no sign-in has been received
    // so far. The same call at the end of the test leaves it plain.
    day().updateAwardItem(1);
    EXPECT_THAT(std::tuple(data.toInt(), day().getAwardItem(1)->state, lookOf(guide)), FieldsAre(1, 0, glowing));

    // The first row offers nothing, and a count of -1 means as little as 0. Each other row holds
    // one reason to glow: something missed, no sign-in today, or a box to fetch.
    const struct {
        int box, missed;
        bool today;
        Icon look;
    } cases[]{{2, -1, true, plain}, {2, 1, true, glowing}, {2, 0, false, glowing}, {1, 0, true, glowing}};
    for (const auto& each : cases) {
        box(each.box);
        missed(each.missed);
        signedIn(each.today);
        EXPECT_EQ(lookOf(guide), each.look) << each.box << each.missed << each.today;
    }
    day().updateAwardItem(1);
    EXPECT_EQ(lookOf(guide), plain);
}

TEST_F(DailyGuide, ListsWhatCanStillBeMadeUpForFirst)
{
    watch(bus::sign(), {"updateRegainAward", "updateLetterInfo"});
    EXPECT_FALSE(ActivityRegainInfo::isInit() || LetterInfoSocketHandler::needShowLetter());
    // Takes the count before the order, although the message has them the other way round.
    const auto entry = [](int id, int count, int seq) { return Fields(id, i8(seq), i8(count), i16(0), i8(0), i16(0)); };
    // Systems with a count above 0 come first, by their order: 4 (2), 3 (9), 2 (10). System 1 has
    // the lowest order but a count of 0, so it goes last. System 4 names award 1 twice, and the
    // later amount, 7, wins.
    receive(28021, i16(4), entry(1, 0, 1), entry(2, 2, 10), entry(3, 1, 9),
            Fields(4, i8(2), i8(3), i16(300), i8(60), i16(3), 1, 5, 4, 6, 1, 7));
    EXPECT_THAT(column(ActivityRegainInfo::list(), &ActivityRegainItem::systemId), ElementsAre(4, 3, 2, 1));
    EXPECT_THAT(*ActivityRegainInfo::getRegainItemBySystemId(4),
                FieldsAre(4, 2, 3, 300, 60, ElementsAre(FieldsAre(1, 7), FieldsAre(4, 6))));
    receive(28030, 1);
    EXPECT_TRUE(ActivityRegainInfo::isInit() && LetterInfoSocketHandler::needShowLetter());
    EXPECT_THAT(announced(), ElementsAre("updateRegainAward", "updateLetterInfo"));

    // The first moment other than 0 stays: 0 is passed over, 5 is kept, and 6 comes too late.
    for (const uint32_t moment : {0U, 5U, 6U}) ActivityRegainInfo::setGameInitTime(moment);
    EXPECT_EQ(ActivityRegainInfo::gameInitTime(), 5);
}

TEST_F(DailyGuide, CountsTheMonthsOfItsSignIns)
{
    watch(bus::sign(), {"sign"});
    goTo(localTime(2024, 1, 1, 0, 30));
    // The sign-in is one hour old but falls on the day before, so Today() is false: the calendar
    // day counts, not the time passed. month() is 2 for this date and for January 1 alike, so it
    // does not follow the month of the sign-in.
    receive(28011, i16(1), secondsOf(localTime(2023, 12, 31, 23, 30)), i16(1), i8(3), i8(1));
    EXPECT_THAT(SignData::awards(), ElementsAre(FieldsAre(3, 1)));
    EXPECT_THAT(std::pair(SignData::month(), SignData::Today()), FieldsAre(2, false));
    receive(28011, i16(1), secondsOf(localTime(2024, 1, 1)), i16(0));
    EXPECT_THAT(std::tuple(SignData::month(), SignData::Today(), SignData::days().size()), FieldsAre(2, true, 1));
    EXPECT_THAT(announced(), SizeIs(2));
}

TEST_F(DailyGuide, IsAskedForAnewAtMidnight)
{
    box(2);
    missed(0);
    signedIn(true);
    EXPECT_THAT(sentAtMidnight(2), IsSupersetOf({28001, 28011, 28021, 39003}));
    // Neither 28021 nor 39003 is asked for again by itself. An answer to 28021 allows the next
    // request, which is why missed(0) brings it back at the following midnight.
    EXPECT_THAT(sentAtMidnight(3), AllOf(IsSupersetOf({28001, 28011}), Not(Contains(AnyOf(28021, 39003)))));
    missed(0);
    EXPECT_THAT(sentAtMidnight(4), Contains(28021));

    // Registering anew is not enough: after an answer that lists no rewards, 39003 is not sent.
    LoginRewardInfo::registerRefreshTime();
    receive(39001, 9, i16(0));
    EXPECT_THAT(sentAtMidnight(5), Not(Contains(39003)));
}

TEST_F(DailyGuide, IsAskedForAfterAMidnightWithoutALine)
{
    box(2);
    missed(0);
    signedIn(true);
    receive(20130, i16(0));
    connection->connected = false;
    // Nothing is written while the line is down, but the midnight is not lost: its requests go out
    // once 20091 arrives, along with 20130 and 24009.
    EXPECT_THAT(sentAtMidnight(2), IsEmpty());
    connection->connected = true;
    receive(20091);
    EXPECT_THAT(column(sent(), &FakeConnection::Sent::code), IsSupersetOf({20130, 24009, 28001, 28011, 28021, 39003}));
}

TEST_F(Rewards, LoginRewardsAreFetchedOneByOne)
{
    table("LoginAwardTemplateList.txt", {{1, 7, "{1,5001},{2,9001}"}});
    auto& model = *game().loginRewardInfo;
    watch(model, {"LoginRewardDataEvent_returnRewardInfo", "LoginRewardDataEvent_changedRewardState"});
    receive(39001, 12, i16(1), i8(1), i8(2));
    EXPECT_EQ(lookOf(76), plain);
    // State 0 is a reward that can be fetched, and state 2 one that cannot yet. Reward 1 has its
    // day and drop from the table; 2 has no row and so reports day 0.
    receive(39001, 12, i16(3), i8(1), i8(0), i8(2), i8(0), i8(3), i8(2));
    EXPECT_EQ(announced(), Texts(2, "LoginRewardDataEvent_returnRewardInfo"));
    EXPECT_THAT(std::tuple(model.totleLoginDay, model.getRewardInfo(7)->dropID(), model.getRewardInfoByID(2)->day()),
                FieldsAre(12, 5001, 0));

    // Results other than 0 change nothing, and the unknown id 44 brings the notice of success but
    // no event. The icon glows while a reward is in state 0, is plain when only reward 3 is left,
    // and goes with the last one.
    const struct {
        int result, id;
        Icon look;
        size_t events;
        std::string_view notice;
    } steps[]{{1, 1, glowing, 0, "lan1"}, {2, 1, glowing, 0, ""},   {0, 44, glowing, 0, "lan0"},
              {0, 1, glowing, 1, "lan0"}, {0, 2, plain, 1, "lan0"}, {0, 3, hidden, 1, "lan0"}};
    for (const auto& [result, id, look, events, notice] : steps) {
        receive(39002, i8(result), i8(id));
        EXPECT_EQ(lookOf(76), look) << id;
        EXPECT_THAT(announced(), SizeIs(events));
        const std::string key = "qorv.core.socketHandlers.loginReward.FetchLoginRewardHandler." + std::string(notice);
        EXPECT_EQ(noticed(), notice.empty() ? Texts{} : Texts{key});
    }
    EXPECT_EQ(data.as<LoginRewardItemInfo>()->rewardID, 3);
}

// --- Gifts ---

TEST_F(Rewards, ACodeNamesWhatItGaveOrWhyNot)
{
    LanguageManager::setup("qorv.core.socketHandlers.operate.ItemQuickTipsUtil.lan0:Got [\n"
                           "qorv.core.socketHandlers.operate.ItemQuickTipsUtil.lan1:x\n");
    table("ItemTemplateList.txt", itemRows({{.id = 1, .name = "Copper"}, {.id = 26}, {.id = 501, .name = "Tea"}}));
    // Item 26 has no name here and 404 has no row, so neither gets into a notice. Drop 10 holds
    // nothing else and therefore shows none.
    addDrop(9, "[{1,500},{26,1},{404,1},{501,2}]");
    addDrop(10, "[{26,1}]");

    for (const int drop : {9, 10, 0, 404}) receive(38010, i8(0), drop);
    for (const int result : {5, 6, -1}) receive(38010, i8(result));
    // With false, the copper of the drop is left out. The 7 extra pieces of tea are listed on
    // their own, not added to the 2 from the drop.
    ItemQuickTipsUtil::show(9, 501, 7, false);
    EXPECT_THAT(noticed(),
                ElementsAre("Got [Copperx500 Teax2]", "qorv.core.socketHandlers.operate.OperateGetSerialHandler.lan5",
                            "Got [Teax2 Teax7]"));

    receive(38013, i8(2));
    EXPECT_TRUE(game().hasFetchYuYueReward);
    receive(38013, i8(1));
    receive(38014, i8(1));
    EXPECT_EQ(lookOf(7402), plain);
    receive(38014, i8(0), 9);
    EXPECT_FALSE(icon(7402) || game().hasFetchYuYueReward);
    EXPECT_THAT(noticed(),
                ElementsAre("qorv.core.socketHandlers.yuyue.FetchYuYueRewardHandler.lan1", "Got [Copperx500 Teax2]"));
}

TEST_F(Rewards, TheMobileGiftAnnouncesEveryResult)
{
    auto& gift = *game().mobileGiftModel;
    watch(gift, {"eventStateChange", "resultChange"});
    // The status begins at 0, so of these three replies only the first 1 is a change.
    for (const int status : {0, 1, 1}) receive(38015, i8(status));
    EXPECT_THAT(announced(), ElementsAre("eventStateChange"));
    // Results are announced even when they repeat, unlike the status. Here 0 and 5 also bring a
    // notice, while -3 and 6 just reach the model.
    for (const int result : {0, 5, 5, -3, 6}) receive(38016, i8(result));
    EXPECT_EQ(announced(), Texts(5, "resultChange"));
    EXPECT_THAT(noticed(), ElementsAre("领取成功", "已经参加过该活动", "已经参加过该活动"));
    EXPECT_THAT(std::pair(gift.status(), gift.result()), FieldsAre(1, 6));
}

TEST_F(Rewards, TheBookmarksPanelClaimsAndWaitsForTheServer)
{
    const FakePage page;
    const auto root = create<Container>();
    api().layerManager = create<LayerManager>(*root);
    api().movieManagerApi = create<MovieManager>();
    features().run(Moment::init);
    const std::string key = "qorv.core.view.collect.CollectRewardView.lan0";
    EXPECT_THAT(ShownGame::textsIn(*create<CollectRewardView>()), Contains(key));
    game().platform = "tovrin";
    const auto panel = create<CollectRewardView>();
    EXPECT_THAT(ShownGame::textsIn(*panel), Contains(key + "tovrin"));

    // A click sends the request and calls AddFavorite but does not close the panel, so a second
    // click does both again. Closing waits for the reply: 0 makes the icon glow, and 1 hides it
    // and asks for the panel to be closed.
    for (int clicks = 0; clicks < 2; ++clicks)
        ShownGame::all<ui::MCacheAsset1Btn>(*panel).at(0)->emit(PointerEvent(ev::click));
    EXPECT_THAT(sent(), ElementsAre(written(20075, i8(1)), written(20075, i8(1))));
    EXPECT_THAT(page.calls, Contains(Key("AddFavorite")).Times(2));

    watch(bus::common(), {"closeCollectRewardView"});
    receive(20075, i8(0));
    EXPECT_EQ(lookOf(77), glowing);
    EXPECT_THAT(announced(), IsEmpty());
    receive(20075, i8(1));
    EXPECT_EQ(lookOf(77), hidden);
    EXPECT_THAT(announced(), SizeIs(1));
}

// --- The operator's events ---

TEST_F(Rewards, RunningEventsHaveAnIconForEachOfTheirTwoKinds)
{
    const auto known = [](int id) { return Fields(id, "", 0, "", "", "", i8(0), "", "", 0); };
    const auto merged = [](int id) { return Fields(id, "interval_config", "", "0", "0"); };
    // Events 1 and 2 have rows in both tables and are merged. Event 3 has one in the second table
    // only and goes into actList.
    table("OperationActivityList.txt", {known(1), known(2)});
    table("OperationInfoList.txt", {merged(1), merged(2), merged(3)});
    const auto event = [](int id, int circle, int end) { return Fields(id, i8(circle), i64(1000), i64(end)); };
    const auto& model = *game().operateInfo;
    watch(bus::operate(), {"act_update"});

    GameTime::synchronise(1000);
    receive(38000, i16(3), event(1, 1, 3000), event(3, 1, 9000), event(2, 0, 2000));
    EXPECT_THAT(std::tie(model.actList, model.mergeList), FieldsAre(ElementsAre(3), ElementsAre(1, 2)));
    // Only events sent with 1 as their second field get into timeDic. The merged event 1 is drawn
    // in by 10 at both ends here and by 5 in mergeTimeDic; event 3 keeps its times.
    EXPECT_THAT(model.timeDic, ElementsAre(FieldsAre(1, FieldsAre(1010, 2990)), FieldsAre(3, FieldsAre(1000, 9000))));
    EXPECT_THAT(model.mergeTimeDic,
                ElementsAre(FieldsAre(1, FieldsAre(1005, 2995)), FieldsAre(2, FieldsAre(1005, 1995))));
    ASSERT_THAT(std::pair(lookOf(74), lookOf(7458)), FieldsAre(glowing, glowing));
    // The clock stands at 1000, so the icons run for 9000 - 1000 and 3000 - 1000. The merged one
    // follows event 1, not event 2, which ends earlier.
    EXPECT_THAT(std::pair(icon(74)->validTime, icon(7458)->validTime), FieldsAre(8000, 2000));

    receive(38000, i16(1), event(4, 0, 5000));
    // One event has taken the place of another, and the icon keeps its 8000. It is set anew when a
    // second event joins, to 5000 - 1000.
    EXPECT_EQ(icon(74)->validTime, 8000);
    EXPECT_FALSE(icon(7458));
    receive(38000, i16(2), event(4, 0, 5000), event(5, 0, 4000));
    EXPECT_EQ(icon(74)->validTime, 4000);
    receive(38000, i16(0));
    EXPECT_FALSE(icon(74));
    EXPECT_THAT(model.timeDic, SizeIs(2));
    EXPECT_THAT(announced(), SizeIs(4));

    watch(bus::operate(), {"gift_state_update"});
    receive(38009, i16(2), 7, i8(1), 8, i8(2));
    EXPECT_THAT(std::pair(data[1][0].toInt(), data[1][1].toInt()), FieldsAre(8, 2));
}

TEST_F(Rewards, AThrowOfTheDiceAsksForTheLuckBeforeItIsAnnounced)
{
    watch(bus::season(), {"lucky_dice_fetch", "lucky_dice_get_cur"});
    // This runs inside receive(), at the moment of the event, so the request for the luck must
    // already be out by then.
    bus::season().once("lucky_dice_fetch", [&] { EXPECT_THAT(sent(), ElementsAre(written(38019))); });
    receive(38020, i16(2), 501, 3, 502, 4);
    EXPECT_THAT(std::pair(data[1]["id"].toInt(), data[1]["count"].toInt()), FieldsAre(502, 4));
    receive(38019, 66);
    EXPECT_EQ(data.toInt(), 66);
    EXPECT_THAT(announced(), ElementsAre("lucky_dice_fetch", "lucky_dice_get_cur"));
}

TEST_F(Rewards, TheInvestmentPlanAnnouncesItsStart)
{
    auto& plan = *game().investModel;
    watch(plan, {"StateActive", "stateChange", "currentDayChange", "gotIndexChange"});
    for (int times = 0; times < 2; ++times) receive(22001, i8(1), i8(4), i8(3));
    EXPECT_THAT(announced(), ElementsAre("stateChange", "currentDayChange", "gotIndexChange"));
    EXPECT_THAT(std::tuple(plan.state(), plan.currentDay(), plan.gotIndex()), FieldsAre(1, 4, 3));

    // StateActive comes when 1 follows a received 0, not with the first reply above. It is
    // announced before the state is stored, so a listener that asks the plan still reads 0.
    plan.once("StateActive", [&] { EXPECT_EQ(plan.state(), 0); });
    for (const int state : {0, 1}) receive(22001, i8(state), i8(4), i8(3));
    EXPECT_THAT(announced(), ElementsAre("stateChange", "StateActive", "stateChange"));
}

TEST_F(Rewards, OnlyTheGardensAssistantIsAnnounced)
{
    watch(bus::garden(), {"garden_assist_status_update"});
    receive(24011, 50);
    // The repeated 60 is announced again, while the 50 of 24011 goes into the model without an
    // event.
    for (int times = 0; times < 2; ++times) receive(52019, 60);
    EXPECT_THAT(std::pair(game().assistInfo->assistAwardTime, game().assistInfo->assistGardenTime), FieldsAre(50, 60));
    EXPECT_THAT(announced(), SizeIs(2));
}
