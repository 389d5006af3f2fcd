/*
 * Feeds table rows and server messages to the models of the sky palace and the mystery place, then
 * checks their state and the events they send. The fixture loads the items and one row of drops
 * that both climbs share, and starts watching the events before a test begins. `announced()` gives
 * the events since it was last asked, so the order of the calls in a test matters. Rewards of
 * finished battles collect in `results`, one entry for each battle.
 */
#include "game/core/common/types/CategoryType.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/tower/MysteryPlaceMessages.h"
#include "game/features/tower/MysteryPlaceModel.h"
#include "game/features/tower/MysteryPlaceTemplate.h"
#include "game/features/tower/SkyPalaceMessages.h"
#include "game/features/tower/SkyPalaceModel.h"
#include "game/features/tower/SkyPalaceTables.h"
#include "support/LoggedInGame.h"
#include "support/QueuedResults.h"
#include "support/itemRecords.h"

using testing::ElementsAre;
using testing::FieldsAre;
using testing::IsEmpty;
using testing::Pointee;

namespace {

struct Climbs : LoggedInGame {
    Climbs()
    {
        table("ItemTemplateList.txt",
              itemRows({{1, "Copper"}, {4, "Exp"}, {381001, "Coin"}, {.id = 301, .name = "Bow", .quality = 4}}));
        // The drops are pairs of item and count. Item 404 has no row in the item table, so it
        // drops out of the results below. Copper, item 1, occurs in both lists, which is why the
        // totals read 500 + 5 = 505.
        table("DropCatalogTemplateList.txt", {{7, "{{4,90},{1,500},{381001,20},{404,1},{301,2}}", "", "{{1,5}}"}});
        watch(palace, {"eventInPalaceChange", "eventRecordFloorChange", "eventNextFloorChange", "eventNextRewardChange",
                       "eventBattleRewardUpdate", "eventInBattleChange", "eventBattleResultChange", "eventSweepUpdate",
                       "eventSweepCountUpdate", "eventOnFloorChange", "eventIsFirstDayChange", "eventSweepStateChange",
                       "eventSweepNextChange", "eventSweepOneChange", "eventSweepListChange", "eventInfoInit"});
        watch(place,
              {"inBattleChange", "eventInMysteryTowerChange", "eventCurrentLevelChange", "eventBattleResultChange"});
    }

    static std::string html(int quality, const std::string& name)
    {
        return "<font color='#" + std::string(CategoryType::getQualityColorString(quality)) + "' size='12'>" + name
               + "  </font>";
    }
    static Fields at(int palaceNumber, int floor) { return {i8(palaceNumber), i8(floor)}; }
    // Swept place first, then the next place, then the state. The `after` values of the sweep
    // steps use the same order.
    auto sweep() const
    {
        return std::array{palace.sweepPalaceCurrent, palace.sweepFloorCurrent(), palace.sweepPalaceNext,
                          palace.sweepFloorNext(), palace.sweepState()};
    }

    SkyPalaceModel& palace = *game().skyPalaceModel;
    MysteryPlaceModel& place = *game().mysteryPlaceModel;
    Ref<QueuedResults> results = create<QueuedResults>();
};

TEST_F(Climbs, RequestsHaveTheRightCodesAndFields)
{
    for (const auto send :
         {MysteryPlaceInfoHandler::send, MysteryPlaceStartBattleHandler::send, SkyPalaceInfoHandler::send,
          SkyPalaceStartBattleHandler::send, SkyPalaceSweepHandler::send, SkyPalaceSweepStartHandler::send,
          SkyPalaceSweepOneHandler::send, SkyPalaceSweepBreakHandler::send, SkyPalaceSweepAccelerate::send})
        send();
    EXPECT_THAT(sent(), ElementsAre(written(32021), written(32022), written(32031), written(32032), written(32034),
                                    written(32035), written(32036), written(32038), written(32039)));
}

// --- The sky palace ---

TEST_F(Climbs, ThePalacesTableNamesMonstersAndDrops)
{
    // The third row repeats palace 3, floor 9, and the first one wins, so the monster is 50 and
    // not 52. The second row names a drop row that does not exist and must end up with no item, no
    // copper and an empty text.
    table("TowerPalaceTemplateList.txt",
          {{3, 9, 50, 7, "palace", "weapon", "floor"}, {10, 1, 51, 404, "", "", ""}, {3, 9, 52, 7, "", "", ""}});
    const auto& top = *SkyPalaceTemplate::getPalaceInfoById(3);
    EXPECT_EQ(
        std::tie(top.monsterId, top.palaceDescription, top.weaponDescription, top.floorDescription, top.numCopper),
        std::tuple(50, "palace", "weapon", "floor", 505));
    EXPECT_EQ(top.otherDrop.size(), 4U);
    // Only the first list is written out, so the text says 500 where `numCopper` is 505.
    EXPECT_EQ(top.otherDropStr, html(1, "Exp×90") + "<br>" + html(1, "Copper×500") + "<br>" + html(1, "Coin×20")
                                    + "<br>" + html(4, "Bow×2") + "<br>");
    const auto& bare = *SkyPalaceTemplate::getInfoByFloor(10, 1);
    EXPECT_EQ(std::tie(bare.itemTemplate, bare.numCopper, bare.otherDropStr), std::tuple(nullptr, 0, ""));

    // Two weapons share palace 3. Looked up by palace, the later row wins, unlike in the table
    // above; by category both can be found.
    table("StweaponPlaceTemplateList.txt", {{11, "Sword", 3}, {12, "Fan", 3}});
    EXPECT_THAT(StWeaponPalaceTemplate::getInfoByPalace(3), Pointee(FieldsAre(12, "Fan", 3)));
    EXPECT_THAT(StWeaponPalaceTemplate::getInfoByCategory(11), Pointee(FieldsAre(11, "Sword", 3)));

    EXPECT_EQ((SkyPalaceDropInfo{1, 500}.toString()), "Copperqorv.core.data.skyPalace.SkyPalaceDropInfo.lan0500 ");
    EXPECT_EQ((SkyPalaceDropInfo{404, 500}.toString()), "");
}

TEST_F(Climbs, TheCurrentFloorDependsOnWhereTheViewStands)
{
    // The current floor is the one before the next. When the next is 4-1, a view on palace 3 still
    // shows 3-9 as finished, while a view on palace 4 shows 4-0. At the very start, with 1-1 next,
    // there is no earlier palace to show and the floor is 0.
    const struct {
        int nextPalace, nextFloor, position;
        std::tuple<int, int, bool> current;
    } cases[]{{1, 1, 5, {1, 0, false}}, {4, 1, 3, {3, 9, true}}, {4, 1, 4, {4, 0, false}}, {1, 5, 0, {1, 4, true}}};
    for (const auto& [nextPalace, nextFloor, position, current] : cases) {
        palace.nextPalace = nextPalace;
        palace.setNextFloor(nextFloor);
        // Cleared for each case, so that a true left by the one before cannot pass for a result.
        palace.currentPalaceFinished = false;
        palace.setPositionPalace(position);
        EXPECT_EQ(std::tuple(palace.currentPalace(), palace.currentFloor(), palace.currentPalaceFinished), current);
    }
}

TEST_F(Climbs, TheStateOfThePalaceIsReadAndAnnounced)
{
    table("TowerPalaceTemplateList.txt", {{3, 6, 50, 7, "", "", ""}});
    receive(32031, at(3, 5), at(3, 6), 99, i8(2), i8(0), at(1, 1));
    EXPECT_THAT(announced(),
                ElementsAre("eventRecordFloorChange", "eventNextFloorChange", "eventSweepCountUpdate", "eventInfoInit",
                            "eventIsFirstDayChange", "eventNextRewardChange", "eventSweepNextChange"));
    EXPECT_EQ(palace.nextReward()->monsterId, 50);
    // The sweep would start at 1-1 and go up to 3-5: two whole palaces of 9 floors and 5 more make
    // 23.
    EXPECT_EQ(std::tuple(palace.currentPalace(), palace.currentFloor(), palace.sweepcount(), palace.isFirstDay(),
                         palace.getRestSweepFloor(), palace.canSweep()),
              std::tuple(3, 5, 2, 0, 23, true));

    // The palace goes from 3 to 4 but the floor numbers stay 5 and 6, so neither floor event is
    // sent again, and `eventInfoInit` comes only with the first message. There is no table row for
    // 4-6, hence no next reward.
    receive(32031, at(4, 5), at(4, 6), 99, i8(2), i8(0), at(0, 0));
    EXPECT_THAT(announced(), ElementsAre("eventSweepCountUpdate", "eventIsFirstDayChange", "eventNextRewardChange",
                                         "eventSweepNextChange"));
    EXPECT_FALSE(palace.nextReward());
    EXPECT_FALSE(palace.canSweep());
    // With a count of 2 and the sweep's place at 0-0 no sweep was possible. A count of 0 allows
    // one again.
    palace.setSweepcount(0);
    EXPECT_TRUE(palace.canSweep());

    receive(32031, at(10, 9), at(1, 1), 99, i8(0), i8(0), at(1, 1));
    EXPECT_EQ(palace.getRestSweepFloor(), 89);
}

TEST_F(Climbs, ABattleInThePalaceBringsItsResultAndRewards)
{
    receive(32032, at(1, 9));
    EXPECT_TRUE(palace.inBattle());
    watch(bus::battle(), {"nextCache"});
    receive(32033, i8(1), at(2, 1), i16(2), 301, 2, 28, 7001);
    EXPECT_THAT(announced(), ElementsAre("eventInBattleChange", "nextCache", "eventNextFloorChange",
                                         "eventBattleRewardUpdate", "eventBattleResultChange", "eventInBattleChange"));
    EXPECT_EQ(palace.getBattleReward(), (SkyPalaceDrops{{301, 2}, {28, 7001}}));
    EXPECT_EQ(std::tuple(palace.inBattle(), palace.currentPalace(), palace.currentFloor()), std::tuple(false, 1, 9));

    receive(32033, i8(2), at(2, 1), i16(1), 1, 5);
    EXPECT_EQ(palace.battleResult(), 2);
    EXPECT_EQ(palace.getBattleReward(), (SkyPalaceDrops{{1, 5}}));
    // The queued rewards run by item id, 28 before 301, though the message has them the other way
    // round. The second battle ended with 2 instead of 1 and queues an empty list, even though its
    // drops can be read from the model.
    EXPECT_THAT(results->rewards(), ElementsAre(RewardList{{28, 7001}, {301, 2}}, IsEmpty()));
}

TEST_F(Climbs, EachStepOfAPalaceSweepIsAnnounced)
{
    const std::string next = "eventSweepNextChange";
    const std::string one = "eventSweepOneChange";
    const std::string state = "eventSweepStateChange";
    // Each step starts from the state the one before has left, so they cannot be reordered. After
    // floor 9 of palace 3 the next place is 4-1. The 9-9 sent with 32038 changes no place, and
    // 32039 carries two swept floors with their drops, followed by the next place, 4-3.
    const struct {
        int code;
        Fields body;
        Texts events;
        std::array<int, 5> after;
    } steps[]{
        {32035, at(3, 5), {next, state}, {1, 0, 3, 5, 1}},
        {32036, {at(3, 5), i16(0)}, {one, next, "eventSweepUpdate"}, {3, 5, 3, 6, 1}},
        {32036, {at(3, 9), i16(1), 1, 5}, {one, next, "eventSweepUpdate"}, {3, 9, 4, 1, 1}},
        {32038, at(9, 9), {state}, {3, 9, 4, 1, 2}},
        {32039,
         {i16(2), at(4, 1), i16(1), 301, 2, at(4, 2), i16(0), at(4, 3)},
         {next, "eventSweepListChange", one},
         {1, 1, 4, 3, 2}},
        {32037, at(0, 0), {next, state, one}, {1, 1, 0, 0, 0}},
    };
    for (const auto& [code, body, events, after] : steps) {
        receive(code, body);
        EXPECT_EQ(announced(), events) << code;
        EXPECT_EQ(sweep(), after) << code;
    }
    EXPECT_EQ(palace.sweepList(), (SkyPalaceModel::Swept{{4, 1, {{301, 2}}}, {4, 2, {}}}));
    // Still the reward from the third step: the list of swept floors does not touch it. The
    // message after this replaces it instead of adding to it.
    EXPECT_EQ(palace.getSweepReward(), (SkyPalaceDrops{{1, 5}}));
    receive(32034, i16(1), 4, 90);
    EXPECT_EQ(palace.getSweepReward(), (SkyPalaceDrops{{4, 90}}));
}

// --- The mystery place ---

TEST_F(Climbs, TheMysteryPlacesTableNamesMonstersAndDrops)
{
    table("TowerSecretLandList.txt", {{12, 50, 45, 7, "deep"}, {12, 51, 0, 0, ""}});
    const auto& floor = *MysteryPlaceTemplate::getInfoByFloor(12);
    EXPECT_EQ(std::tie(floor.monsterId, floor.needTowerFloor, floor.description, floor.numCoin, floor.numCopper),
              std::tuple(50, 45, "deep", 20, 505));
    // Experience and coins are left out here, and the coins are counted in `numCoin` instead.
    // Copper stays in the list as well as in `numCopper`.
    EXPECT_THAT(floor.otherDrop, ElementsAre(ItemTemplateList::getTemplate(1), ItemTemplateList::getTemplate(301)));
    EXPECT_EQ(floor.otherDropStr, html(1, "Copper*500") + html(4, "Bow*2"));
}

TEST_F(Climbs, ABattleInTheMysteryPlaceWinsTheFloorsDrops)
{
    table("TowerSecretLandList.txt", {{12, 50, 45, 7, ""}, {13, 50, 45, 404, ""}});
    receive(32021, 11);
    EXPECT_EQ(std::pair(place.currentLevel(), place.infoInit), std::pair(11, true));
    receive(32022, 11);
    EXPECT_TRUE(place.inBattle());
    EXPECT_THAT(announced(), ElementsAre("eventCurrentLevelChange", "inBattleChange", "eventCurrentLevelChange"));

    receive(32023, i8(1), 12);
    EXPECT_THAT(announced(), ElementsAre("eventCurrentLevelChange", "eventBattleResultChange", "inBattleChange"));
    EXPECT_EQ(std::tuple(place.currentLevel(), place.battleResult(), place.inBattle()), std::tuple(12, 1, false));
    // A lost battle, a floor whose drop row is missing and a floor without a row of its own each
    // still queue a result, with nothing in it. The won floor 12 brings 500 copper, from the first
    // list alone.
    receive(32023, i8(0), 12);
    receive(32023, i8(1), 13);
    receive(32023, i8(1), 14);
    EXPECT_THAT(results->rewards(),
                ElementsAre(RewardList{{1, 500}, {4, 90}, {301, 2}, {381001, 20}}, IsEmpty(), IsEmpty(), IsEmpty()));
}

} // namespace
