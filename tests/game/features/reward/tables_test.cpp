/*
 * Feeds hand-written rows into the reward tables and reads them back through their lookups. Many
 * rows repeat a key or fall just outside a range, because the lists differ in what they keep: some
 * the first row of a key, some the last, some all of them. Where a lookup depends on more than its
 * table, such as the server's opening time, the kind of server or the player's career, that is set
 * first.
 */
#include "Rewards.h"
#include "game/core/app/CommonConfig.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/service/PathManager.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/reward/charge/ChargeTables.h"
#include "game/features/reward/charge/InvestModel.h"
#include "game/features/reward/daily/DailyTables.h"
#include "game/features/reward/daily/LoginRewardInfo.h"
#include "game/features/reward/events/LuckTables.h"
#include "game/features/reward/events/OperationTables.h"
#include "game/features/reward/events/SeasonTables.h"
#include "game/features/reward/farm.h"
#include "support/playerRecords.h"

using namespace testing;
using RewardTables = Rewards;

TEST_F(RewardTables, MarkTheStepsThatASumOfIngotsReaches)
{
    table("AccSpendAwardList.txt", {{i8(1), 11, 300, 30}, {i8(2), 12, 500, 50}, {i8(3), 13, 800, 80}});
    // Marks all three steps, so that the next call has to take a mark back. A step counts as
    // reached at exactly its sum, 500.
    AccConsumeAwardList::getAwardByYuanbao(900);
    EXPECT_THAT(
        column(AccConsumeAwardList::getAwardByYuanbao(500), [](const auto& step) { return step.second.hasGet; }),
        ElementsAre(1, 1, 0));
    EXPECT_THAT(*AccConsumeAwardList::getTemplate(2), FieldsAre(2, 12, 500, 50, true));
}

TEST_F(RewardTables, FindTheCycleOfALevel)
{
    table("CircleChargeSpendList.txt",
          {{i8(1), 20, "{{5,1},{6,2}}"}, {i8(1), 0, ""}, {i8(1), 10, "none"}, {i8(2), 12, ""}, {i8(0), 1, ""}});
    // The highest row not above the level is taken, whatever the order of the rows. Level -3 still
    // gets the row of 0, but cycle 2 has nothing for level 11, as its only row begins at 12.
    for (const auto& [level, row] : {std::pair{15, 10}, {20, 20}, {25, 20}, {-3, 0}})
        EXPECT_EQ(CircleChargeSpendList::getTemplate(1, level)->level, row) << level;
    EXPECT_FALSE(CircleChargeSpendList::getTemplate(2, 11));
    EXPECT_THAT(CircleChargeSpendList::getTemplate(1, 20)->dropVector.at(1), FieldsAre(6, 2, 0, 0));
}

TEST_F(RewardTables, KeepOnlyPacksWithItems)
{
    // Three rows share index 1: the second replaces the first, but the third has no readable items
    // and leaves it alone. A missing count becomes 0.
    table("ChargeFeedbackAwardTemplateList.txt", {{i8(1), "a", 0, 0, "[{1,1}]"},
                                                  {i8(1), "a", 100, 499, "[{1001,2},{1002}]"},
                                                  {i8(1), "a", 0, 0, "x"},
                                                  {i8(2), "a", 0, 0, "{1001,2}{1002,3}"},
                                                  {i8(1), "b", 0, 0, ""}});
    using namespace FeedbackTemplateList;
    EXPECT_THAT(*getPackByIndex("a", 1),
                FieldsAre(1, "a", 100, 499, ElementsAre(FieldsAre(1001, 2), FieldsAre(1002, 0))));
    EXPECT_THAT(getPackByIndex("a", 2)->itemList, ElementsAre(FieldsAre(1001, 2), FieldsAre(1002, 3)));
    EXPECT_EQ(getPackDict("b")->size(), 0);
    EXPECT_FALSE(getPackDict("c") || getPackByIndex("c", 1));

    table("AccChargeReturnList.txt", {{i8(1), 0, 0}, {i8(1), 100, 10}});
    EXPECT_THAT(*ChargeFeedbackList::getTemplate(1), FieldsAre(1, 100, 10));
    // A repeated id gives its later row, yet both rows are counted.
    EXPECT_EQ(ChargeFeedbackList::length(), 2);
}

TEST_F(RewardTables, ChooseTheDropOfTheirKindOfServer)
{
    const auto chosen = [](int firstId) {
        // Each pair is a kind of server and a drop, 1 for the ordinary and 2 for the test server.
        // The last fitting pair wins, a bare number holds for both kinds, and no match gives 0.
        // The final row repeats the first id and is ignored.
        table("LivenessBonusList.txt", {{firstId, 20, "[{1,5},{2,9001},{1,5001}]"},
                                        {firstId + 1, 0, "{2,9001}"},
                                        {firstId + 2, 0, "5001"},
                                        {firstId + 3, 0, "none"},
                                        {firstId, 0, "1"}});
        return column(std::array{0, 1, 2, 3},
                      [&](int i) { return LivenessAwardTemplateList::getById(firstId + i)->drop_id; });
    };
    EXPECT_THAT(chosen(10), ElementsAre(5001, 0, 5001, 0));
    api().pathManager = create<PathManager>(Xml::read("<data><config><IS_TEST value='true'/></config></data>"));
    EXPECT_THAT(chosen(20), ElementsAre(9001, 9001, 5001, 0));

    addDrop(5001, "[{501,3}]");
    // Row 10 outlives the second load and keeps the 5001 chosen for it, although the server now
    // counts as a test one. Drop 9001 of row 20 does not exist, which gives an empty list.
    EXPECT_THAT(LivenessAwardTemplateList::getById(10)->award(), ElementsAre(FieldsAre(501, 3, 0, 0)));
    EXPECT_THAT(LivenessAwardTemplateList::getById(20)->award(), IsEmpty());
}

TEST_F(RewardTables, HoldTheAwardsOfSignInsAndOfTheNewYear)
{
    table("SignInBonusList.txt", {{i8(2), i8(1), 1}, {i8(1), i8(5), 50}, {i8(2), i8(10), 60}});
    // A lookup gives the last row of a repeated id, while array() holds all rows in the table's
    // order.
    EXPECT_THAT(*SignTemplatesList::getTemplate(2), FieldsAre(2, 10, 60));
    EXPECT_THAT(column(SignTemplatesList::array(), &SignTemplateInfo::id), ElementsAre(2, 1, 2));

    table("NyLoginAwardTemplateList.txt", {{3, 1}, {1, 10}, {3, 30}});
    EXPECT_THAT(NewYearLoginTemplateList::getDays(), UnorderedElementsAre(1, 3));
    const auto reward = create<NewYearLoginItemInfo>();
    reward->rewardID = 3;
    EXPECT_THAT(std::pair(reward->day(), reward->dropID()), FieldsAre(3, 30));
}

TEST_F(RewardTables, DescribeTheFarmsLandAndSeeds)
{
    // The last value of a row takes eight bytes, written here as 9, 1 and 0. The expected 1 << 32
    // shows that the upper two bytes, the 9, are ignored.
    table("FarmlandExpTemplateList.txt", {{i8(3), 1, i64(1)}, {i8(3), 700, i16(9), i16(1), 0}});
    EXPECT_THAT(*GardenExpTemplateList::getTemplate(3), FieldsAre(3, 700, 1LL << 32));
    table("FarmlandLevelTemplateList.txt", {{i8(2), 10, 20, 30}});
    EXPECT_THAT(*LandLevelTemplateList::getTemplate(2), FieldsAre(2, 10, 20, 30));

    const auto seed = [](int id, int level, int category, int index) {
        return Fields(id, i8(level), 11, 12, i8(13), 14, "rice", i8(category), i8(index), 15, -16);
    };
    table("FarmlandSeedTemplateList.txt", {seed(1, 5, 1, 10), seed(2, 7, 1, 9), seed(3, 8, 1, 1), seed(4, 5, 2, 1)});
    EXPECT_THAT(*SeedTemplatesList::getTemplate(1), FieldsAre(1, 5, 11, 12, 13, 14, "rice", 1, 10, 15, -16));
    // Both ends of the range, 5 and 7, are included. The result goes by index, so seed 2 (9) comes
    // before seed 1 (10).
    EXPECT_THAT(column(SeedTemplatesList::getSeedsByCategoryAndLevel(1, 5, 7), &SeedTemplateInfo::templateId),
                ElementsAre(2, 1));
}

TEST_F(RewardTables, TellWhenAnEventRuns)
{
    std::string words;
    // Each word is its own number in angle brackets, so the expected texts show which word stands
    // where.
    for (int i = 0; i <= 10; ++i)
        words +=
            "qorv.core.data.operate.OperationActivityInfo.lan" + std::to_string(i) + ":<" + std::to_string(i) + ">\n";
    LanguageManager::setup(words);
    config().OPEN_SERVER_TIME = 5000;
    // Type 1 keeps the digits as written, such as 05, and leaves year and seconds out of the text.
    // With a missing or misshapen part, both text and date stay empty. Type 2 counts days from the
    // opening: 2 * 86,400,000 + 5000 = 172,805,000. Type 3 counts from 0 here, and type 4 yields
    // nothing.
    const struct {
        int type;
        std::string start, end, startText, endText;
        Date from, to;
    } cases[]{
        {1, "{{2014,05,1},{9,30,15}}", "{2014,6,2}{0,00,0}", "05<0>1<1>9<2>30<3>", "6<0>2<1>0<2>00<4>",
         localTime(2014, 5, 1, 9, 30, 15), localTime(2014, 6, 2)},
        {1, "{2014,5,1}", "{2014,5},{1,2,3,4}", "", "", {}, {}},
        {2, "0", "7", "<7>", "7<8>", Date(5000), {}},
        {2, "2", "7", "<5>2<6>", "7<8>", Date(172'805'000), {}},
        {3, "0", "3", "<10>", "3<8>", Date(0), {}},
        {3, "1", "3", "<9>1<3>", "3<8>", Date(86'400'000), {}},
        {4, "1", "3", "", "", {}, {}},
    };
    for (const auto& each : cases) {
        table("OperationActivityList.txt",
              {{8, "Feast", each.type, each.start, each.end, "Eat", i8(1), "1,2|3", "At", 20}});
        const auto& event = *OperationActivityList::getTemplate(8);
        EXPECT_THAT(std::tuple(event.startTime(), event.endTime(), event.startDate().text(), event.endDate().text()),
                    FieldsAre(each.startText, each.endText, each.from.text(), each.to.text()));
    }
    const auto& event = *OperationActivityList::getTemplate(8);
    EXPECT_THAT(std::tie(event.name, event.rule, event.showTime, event.timeList, event.timeLabel, event.openLv),
                FieldsAre("Feast", "Eat", 1, ElementsAre(ElementsAre(1, 2), ElementsAre(3)), "At", 20));
    // Seven loads of row 8 leave one event, since each replaces the one before.
    EXPECT_EQ(OperationActivityList::count(), 1);
}

TEST_F(RewardTables, TellWhatAnEventGives)
{
    table("OperationInfoList.txt", {{1, "{4,5}", "{a,b}", "{6}", "{c}"}, {2, "interval_config", "", "0", "0"}});
    EXPECT_THAT(*OperationInfoList::getTemplate(1),
                FieldsAre(1, false, ElementsAre(4, 5), ElementsAre("a", "b"), ElementsAre(6), ElementsAre("c")));
    EXPECT_THAT(*OperationInfoList::getTemplate(2), FieldsAre(2, true, IsEmpty(), IsEmpty(), IsEmpty(), IsEmpty()));

    table("IntervalConfigTemplateList.txt", {{1, 2, 2, 2, "other"}, {2, 1, 1, 1, "first"}, {3, 1, 2, 2, "second"}});
    // Only twenty minutes lie between the opening and the first lookup, but midnight has passed,
    // so it is day 2 and row 3 fits. On day 3 no row of type 1 does.
    config().OPEN_SERVER_TIME = localTime(2023, 12, 31, 23, 50).milliseconds;
    goTo(localTime(2024, 1, 1, 0, 10));
    EXPECT_THAT(*IntervalConfigTemplateList::getTemplateByType(1), FieldsAre(3, 1, 2, 2, "second"));
    goTo(localTime(2024, 1, 2));
    EXPECT_FALSE(IntervalConfigTemplateList::getTemplateByType(1));

    // The bounds are signed bytes, so 200 is read as -56 and tab 8 does not match 30. Tabs 9 and
    // 10 both do, as the ends are included.
    table("ThanksgivingRebateTabList.txt", {{10, "Gems", "[{1001,5},{1002,10}]", i8(30), i8(40)},
                                            {9, "", "1001", i8(1), i8(30)},
                                            {8, "", "", i8(1), i8(200)}});
    EXPECT_THAT(*ThanksGivingRebateTabList::getTemplate(10),
                FieldsAre(10, "Gems", ElementsAre(1001, 1002), ElementsAre(5, 10), 30, 40));
    EXPECT_THAT(ThanksGivingRebateTabList::getTabList(30), ElementsAre(9, 10));
}

TEST_F(RewardTables, SumTheInvestmentsRowsUpToADayThatComesTwice)
{
    // The fourth row repeats day 2, which ends the reading: the earlier row of day 2 stays, and
    // day 4 is not taken in.
    ByteReader in{
        Bytes(Fields(true, "", 5, Fields(7, 100, 10, 2, 200, 20, 9, 300, 30), Fields(2, 1, 1, 4, 1, 1)).bytes)};
    InvestTemplate::setData(in);
    EXPECT_THAT(*InvestTemplate::getDataById(2), FieldsAre(2, 200, 20));
    EXPECT_FALSE(InvestTemplate::getDataById(4));
    // The argument is a number of rows, not a day: 2 adds up days 7 and 2, 10 + 20 = 30 and 100 +
    // 200 = 300. Numbers beyond the end give the whole sum.
    for (const auto& [rows, gold] : {std::pair{-1, 0}, {2, 30}, {3, 60}, {99, 60}})
        EXPECT_THAT(InvestTemplate::getTotalAccountById(rows), FieldsAre(gold, 10 * gold)) << rows;
}

TEST_F(RewardTables, PickThePrizesOfALevel)
{
    // The fields are id, position, drop, lowest and highest level, and category.
    table("TurnTableTemplateList.txt",
          {{1, 5, 9, 30, 30, i8(0)}, {2, 4, 0, 1, 99, i8(2)}, {3, 3, 0, 1, 99, i8(1)}, {4, 2, 0, 31, 99, i8(2)}});
    // The keys are positions, not ids. Category 0 also fits the 2 asked for, while row 4 begins
    // one level too high.
    EXPECT_THAT(LuckScrollTemplateList::getListByLevel(30, 2), ElementsAre(Key(4), Key(5)));
    table("CardAwardList.txt",
          {{1, 10, 9, 1, 99, 0, 1}, {2, 9, 0, 1, 30, 2, 10}, {3, 1, 0, 1, 99, 2, 0}, {4, 2, 0, 1, 29, 2, 2}});
    EXPECT_THAT(column(LuckCardTemplateList::getListByLevel(30, 2), &LuckPrize::id), ElementsAre(3, 1, 2));
    // With true, row 3, whose last number is 0, is left out, and 2 comes before 1.
    EXPECT_THAT(column(LuckCardTemplateList::getListByLevel(30, 2, true), &LuckPrize::id), ElementsAre(2, 1));

    const auto& slot = *LuckScrollTemplateList::getTemplate(1);
    const auto& card = *LuckCardTemplateList::getTemplate(1);
    EXPECT_FALSE(slot.dropInfo() || card.dropInfo());
    addDrop(9, "", "[{501,1,1},{502,1,2}]");
    for (const int career : {1, 2}) {
        selfPlayer().career = career;
        // The slot picks by career, the third number of each item in the drop; the card gives 501
        // to both careers.
        EXPECT_EQ(slot.dropInfo().value_or(DropItemInfo{}).itemID, 500 + career);
        EXPECT_EQ(card.dropInfo().value_or(DropItemInfo{}).itemID, 501);
    }

    table("CardPlayList.txt", {{1, 5}, {1, 6}});
    EXPECT_THAT(column(std::array{1, 2}, LuckCardPlayTemplateList::getTemplate), ElementsAre(6, 0));
}

TEST_F(RewardTables, DescribeTheFestivalsAwards)
{
    table("ActivityOnlineAwardList.txt",
          {{10, 1, "{{2014,2,1},{20,5,9}}", 50, "Eight"}, {2, 1, "", 0, ""}, {5, 2, "", 0, ""}, {9, 1, "", 0, ""}});
    EXPECT_THAT(*CountDownAwardTemplateList::getTemplate(10),
                FieldsAre(10, 1, localTime(2014, 2, 1, 20, 5, 9), 50, "Eight"));
    EXPECT_THAT(column(CountDownAwardTemplateList::getTemplates(1), &CountDownAwardTemplateInfo::id),
                ElementsAre(2, 9, 10));

    const Fields rest(3, counting(4, 7), "Trade");
    // The second column decides how materials are read: 0 takes one id with the separate count 3,
    // 1 takes pairs with their own counts, and 2 gives a count of 0.
    table("ActivityFetchList.txt", {{1, 0, "1001", rest}, {2, 1, "[{1001,5},{1002,12}]", rest}, {3, 2, "1001", rest}});
    EXPECT_THAT(*MotherFetchList::getTemplate(1),
                FieldsAre(1, 0, ElementsAre(1001), ElementsAre(3), 4, 5, 6, 7, "Trade"));
    EXPECT_THAT(MotherFetchList::getTemplate(2)->materialNums, ElementsAre(5, 12));
    EXPECT_EQ(MotherFetchList::getTemplate(2)->materialId(), 1001);
    EXPECT_EQ(MotherFetchList::getTemplate(3)->materialNum(), 0);

    const auto egg = [](int type, int index, int mark) { return Fields(type, index, mark, "Egg", counting(5, 11)); };
    // Type 1 rows are eggs and type 2 rows their drops, joined by the index. The first egg of an
    // index stays, mark 2, but all its drops are kept, marks 1 and 5. Index 2 has a drop and no
    // egg.
    table("SmashEggList.txt", {egg(2, 1, 1), egg(1, 1, 2), egg(1, 1, 3), egg(2, 2, 4), egg(2, 1, 5)});
    EXPECT_THAT(*BreakEggTemplateList::getEgg(1), FieldsAre(1, 1, 2, "Egg", 5, 6, 7, 8, 9, 10, 11));
    EXPECT_THAT(column(BreakEggTemplateList::getDrop(1), &BreakEggTemplateInfo::indexDrop), ElementsAre(1, 5));
    EXPECT_FALSE(BreakEggTemplateList::getEgg(2));
}

TEST_F(RewardTables, ServeFishingTheTreeAndTheWood)
{
    const auto fish = [](int id, int module, int bait, int pos) { return Fields(id, module, bait, 4, 5, 6, pos); };
    table("FishingAwardList.txt",
          {fish(1, 8, 2, 3), fish(2, 8, 2, 1), fish(3, 8, 2, 0), fish(4, 9, 2, 2), fish(5, 8, 1, 2)});
    // The fish are sorted by their last number, and a 0 there keeps fish 3 out.
    EXPECT_THAT(FishAwardTemplateList::getTemplateByBait(8, 2),
                ElementsAre(Pointee(FieldsAre(2, 8, 2, 4, 5, 6, 1)), Pointee(FieldsAre(1, 8, 2, 4, 5, 6, 3))));
    table("FishingPointAwardList.txt", {{2, 9, 0, 0}, {2, 8, 100, 50}, {1, 8, 10, 0}, {2, 8, 30, 0}});
    EXPECT_THAT(*FishScoreAwardTemplateList::getTemplate(8, 2), FieldsAre(2, 8, 100, 50));
    EXPECT_THAT(column(FishScoreAwardTemplateList::getAwards(8), &FishScoreAwardTemplateInfo::score),
                ElementsAre(100, 10, 30));

    table("Servers100TemplateList.txt", {{2, 1}, {2, 300}});
    EXPECT_EQ(BlessTreeExpTemplateList::getTemplate(2)->exp, 300);

    const auto wood = [](int type, int level, int value) { return Fields(type, level, value, 4, 5, 6); };
    table("FestivalThanksgivingDayList.txt",
          {wood(1, 3, 30), wood(1, 3, 31), wood(1, 1, 10), wood(2, -1, 0), wood(3, 0, 7)});
    // Level 7 gets the nearest row below it, level 3, and the first of its two. A row at level 0
    // is found as well, but the one at -1 is not.
    EXPECT_THAT(*PickWoodTemplateList::getTemplate(1, 7), FieldsAre(1, 3, 30, 4, 5, 6));
    EXPECT_EQ(PickWoodTemplateList::getTemplate(1, 1)->value, 10);
    EXPECT_EQ(PickWoodTemplateList::getTemplate(3, 2)->value, 7);
    EXPECT_FALSE(PickWoodTemplateList::getTemplate(2, 1));
}

TEST_F(RewardTables, FindDonationsByTimerTypeAndIndex)
{
    const auto row = [](int timer, int type, int index) {
        return Fields(timer, i8(type), i8(index), i8(4), counting(5, 8));
    };
    // The first two rows would both read 5112 if timer, type and index were run together, so the
    // lookup has to keep the three apart.
    ByteReader in{
        Bytes(Fields(true, "", 5, row(5, 1, 12), row(51, 1, 2), row(5, 2, 3), row(5, 4, 1), row(8, 3, 1)).bytes)};
    using namespace DonateActivityList;
    setup(in);
    EXPECT_THAT(*getUpgradeValue(5, 12), FieldsAre(5, 1, 12, 4, 5, 6, 7, 8));
    EXPECT_TRUE(getUpgradeValue(51, 2) && getRankAward(5, 3) && getDonateAwardId(5) && getMaterialId(8));
    // Each lookup sees one type: 1 for upgrades, 2 for ranks, 3 for materials and 4 for donation
    // awards. Index 12 of timer 5 is therefore no rank award.
    EXPECT_FALSE(getRankAward(5, 12) || getMaterialId(5) || getDonateAwardId(8));
}
