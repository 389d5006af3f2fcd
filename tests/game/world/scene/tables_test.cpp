/*
 * Writes small tables for the game's scene and checks what the template lookups make of them. All
 * tests but the one on the lake's area load rows under a table's file name, fetch templates by id
 * or by map, and compare their fields or answers. Rows are positional, so a value's place decides
 * which field it fills. The current map, platform, clock and random draws are shared state, to be
 * set before a question that depends on them.
 */
#include "SceneTest.h"
#include "game/core/clock/GameTime.h"
#include "game/features/deploy/DeployItemInfo.h"
#include "game/world/figure/CharacterActionInfo.h"
#include "game/world/scene/MapElementTables.h"
#include "game/world/scene/MapTemplateList.h"
#include "game/world/scene/MonsterTables.h"
#include "game/world/scene/NpcTemplateList.h"
#include "runtime/base/dates.h"
#include "runtime/base/lists.h"

using testing::ElementsAre;

namespace {

using WorldTables = LoggedInGame;

TEST_F(WorldTables, EveryKindOfMapAnswersItsOwnTestsOnly)
{
    using namespace MapTemplateList;
    std::vector<Fields> rows;
    for (int kind = 1; kind <= 16; ++kind) rows.push_back(mapRow(100 + kind, kind));
    table("MapTemplateList.txt", rows);

    // Wraps a test that takes a map id. The current map is read when the test runs, not when the
    // list below is built, so the loop can change the map first.
    const auto ofHere = [](bool (*test)(int)) { return [test] { return test(game().currentMapId()); }; };
    // Pairs each test with the kinds that must answer yes, in the rising order in which the loop
    // finds them. The lists may overlap: kind 12 answers both isInBattleFieldMap and isInCSMap.
    // The last entry expects no kind, which holds only if all three of its tests are false on
    // every map.
    const std::pair<std::function<bool()>, std::vector<int>> tests[] = {
        {isInCommonScene, {1}},
        {ofHere(isDupTypeMap), {2, 11}},
        {isInWorldBossMap, {3}},
        {isInBattleFieldMap, {4, 12}},
        {isInSpaMap, {5}},
        {needClearPath, {5}},
        {isInFumozhenMap, {6}},
        {isInMarryScene, {7}},
        {isInClubBattleMap, {8}},
        {isInCopperDupMap, {9}},
        {[] { return isInClubHuntBattleMap(); }, {10}},
        {isInTrialDupMap, {11}},
        {isInCSMap, {12, 15}},
        {ofHere(isInClubPearlMap), {13}},
        {ofHere(isInGodsBFMap), {14, 15}},
        {isInDreamLakeMap, {16}},
        {[] { return isWorldBossMap() || getIsInSpaMap() || isInMultiDupMap(); }, {}}};
    for (const auto& [test, expected] : tests) {
        std::vector<int> kinds;
        for (int kind = 1; kind <= 17; ++kind) { // the last kind has no row in the table
            game().setCurrentMapId(100 + kind);
            if (test()) kinds.push_back(kind);
        }
        EXPECT_EQ(kinds, expected);
    }
}

TEST_F(WorldTables, TheSafeAreaOfTheLakeLeavesOutItsEdges)
{
    using namespace MapTemplateList;
    // The bounds are exclusive: x lies between 0 and 1780, y between 1900 and 4000. This point is
    // one unit inside a corner; those in the loop lie exactly on a side.
    EXPECT_TRUE(isInDreamLakeSaveArea({1, 1901}));
    for (const Point edge : {Point{0, 2000}, {1780, 2000}, {500, 1900}, {500, 4000}})
        EXPECT_FALSE(isInDreamLakeSaveArea(edge));
    // The corners are a flat list of x and y. The point is in the middle of the square, so only
    // the order of the corners refuses it. The next check gives three corners, and (6,2) is
    // refused though it lies within their triangle.
    EXPECT_FALSE(isInRect(std::vector<double>{0, 0, 0, 9, 9, 9, 9, 0}, {5, 5})) << "counter-clockwise";
    EXPECT_FALSE(isInRect(std::vector<double>{0, 0, 9, 0, 9, 9}, {6, 2}));
}

TEST_F(WorldTables, ALaterDoorReplacesButBothStayOnTheirMap)
{
    // Both rows have id 5 and stand on map 100. The lookup by id keeps the later one, but the
    // map's list keeps both, so it can hold a door that getDoorTemplate no longer returns.
    versionedTable("DoorTemplateList.txt",
                   {{5, 100, 200, i16(7), i16(30), i16(40)}, {5, 100, 300, i16(8), i16(50), i16(60)}});
    auto& door = *DoorTemplateList::getDoorTemplate(5);
    EXPECT_EQ(std::tuple(door.nextMapId, door.toDoorId, door.getObjId()), std::tuple(300, 8, 5));
    EXPECT_EQ(DoorTemplateList::sceneDoorList(100).size(), 2U);
    EXPECT_TRUE(DoorTemplateList::sceneDoorList(200).empty());

    EXPECT_EQ(door.getAPoint(), (Point{50, 60}));
    door.rndPoints = {{1, 1}, {2, 2}, {3, 3}};
    // The draw picks among the three points: 0.999 gives index 2, the last. The object needs a
    // name, because a temporary would be gone before getAPoint runs.
    const FakeRandom chance{0.999};
    EXPECT_EQ(door.getAPoint(), (Point{3, 3}));
}

TEST_F(WorldTables, AMapListsOnlyItsCurrentPlacedEffects)
{
    const auto row = [](int id, int mapId, int addType) {
        // An entry without a colon and one with two are dropped, and the later speed replaces the
        // earlier, which leaves loop 1 and speed 6.
        return Fields{id, 900, mapId, 10, 20, i8(3), i8(1), i8(addType), "clip", "speed:5,bad,a:b:c,loop:1,speed:6"};
    };
    // Map 100 keeps only effect 1. Effect 2 has add type 1, so it is found by id but not listed.
    // The second row of effect 3 moves it to map 200 and, unlike a replaced door, it leaves the
    // list of its old map.
    table("MapEffectTemplateList.txt", {row(1, 100, 0), row(2, 100, 1), row(3, 100, 0), row(3, 200, 0)});

    const auto placed = MapEffectTemplateList::getTemplateByMapId(100);
    ASSERT_EQ(placed.size(), 1U);
    EXPECT_EQ(std::tuple(placed[0]->id, placed[0]->layer, placed[0]->type), std::tuple(1, 3, 1));
    EXPECT_EQ(placed[0]->scenePos(), (Point{10, 20}));
    EXPECT_THAT(placed[0]->params, ElementsAre(std::pair("loop", "1"), std::pair("speed", "6")));
    EXPECT_TRUE(MapEffectTemplateList::getTemplate(2));
}

TEST_F(WorldTables, InteractiveObjectsCarryTheirScripts)
{
    const auto row = [](int id, int type, const char* script) {
        return Fields{id, "gate", i8(2), 8801, "hand", 9, 100, 1, 2, 3, 4, 5, i8(type), 6, script};
    };
    // The trigger's x, y and radius come first, then the steps in braces. Five groups make four
    // steps: of {} and {7,1,2}, one leaves a null step and the other leaves nothing, so code that
    // walks the steps must allow for null.
    table("DuplicateObjectTemplateList.txt",
          {row(1, 101, "500,600,80,{1,700,650,600,400,20}{}{7,1,2}{3,1,2,3,4,5,6},{110,abc}"), row(2, 5, "")});

    const auto local = IAObjectTemplateList::getTemplateByMap(100, false);
    ASSERT_EQ(local.size(), 1U);
    EXPECT_THAT(local[0]->style(), ElementsAre(8801));
    const auto& [trigger, steps] = local[0]->script;
    EXPECT_EQ(std::tuple(trigger.x, trigger.y, trigger.r), std::tuple(500, 600, 80));
    ASSERT_EQ(steps.size(), 4U);
    EXPECT_EQ(std::tuple(steps[0]->x, steps[0]->y, steps[0]->controlX, steps[0]->controlY, steps[0]->t),
              std::tuple(700, 650, 600, 400, 20));
    EXPECT_FALSE(steps[1]);
    EXPECT_EQ(steps[2]->dir, 6);
    EXPECT_EQ(steps[3]->attachData1 + '|' + steps[3]->attachData2, "abc|");
    // Without a script the radius is NaN. NaN equals nothing, not even itself, so the check needs
    // isnan.
    EXPECT_TRUE(std::isnan(IAObjectTemplateList::getTemplate(2)->script.triggerScript.r));
}

TEST_F(WorldTables, AnNpcIsReadWholeAndTeleportsGoBesideItsOwnPlace)
{
    const auto row = [](int side) {
        return Fields{side,  "Ana", "smith",  "hammer", "701", "A|B|C", 100, i16(500), i16(300), "1$go||2$stay|",
                      i8(6), 120,   i8(side), "bye",    "",    "",      ""};
    };
    table("NpcTemplateList.txt", {row(1), row(2), row(3), row(4), row(5)});

    auto& npc = *NpcTemplateList::getNpc(1);
    EXPECT_EQ(std::tuple(npc.dialog, *npc.findRabbitDialog, npc.dialogStr), std::tuple("A", "B", "bye"));
    EXPECT_EQ(std::tuple(npc.defaultDir, npc.nameHeight, npc.deploys.size()), std::tuple(6, 120, 3U));
    EXPECT_THAT(npc.style(), ElementsAre(701));

    // The move shows that landings are reckoned from the table's place, (500,300), and not from
    // where the NPC now stands. Sides 1 to 4 land 40 above, below, left and right of that place,
    // and side 5 lands on it.
    npc.setSceneXY(10, 20);
    std::vector<Point> landings;
    for (const auto& each : NpcTemplateList::sceneNpcs(100)) landings.push_back(each->getTransPoint());
    EXPECT_EQ(landings, (std::vector<Point>{{500, 260}, {500, 340}, {460, 300}, {540, 300}, {500, 300}}));
    EXPECT_EQ(npc.scenePos(), (Point{10, 20}));
    npc.setSceneXY();
    EXPECT_EQ(npc.scenePos(), (Point{500, 300}));
}

TEST_F(WorldTables, AnOperatorsNpcIsThereFromItsShowTimeUpToItsHideTime)
{
    game().platform = "op";
    GameTime::synchronise(static_cast<int>(localTime(2024, 10, 1, 8, 30).milliseconds / 1000));
    const std::string past = "2024:10:1:8:29:59", now = "2024:10:1:8:30:0", future = "2024:10:1:8:30:1";
    // The show time is reached at 8:30:00 exactly, and at its hide time the NPC is already gone.
    // Without a platform the times don't count; for another operator nothing is shown or awaited.
    // A show time with missing parts, or with one that is no number, hides the NPC, and then even
    // a future hide time isn't awaited.
    const struct {
        std::string platform, show, hide;
        std::tuple<bool, bool, bool> shownShowAheadHideAhead;
    } cases[] = {{"", future, past, {true, false, false}},
                 {"op", now, future, {true, false, true}},
                 {"op", past, now, {false, false, false}},
                 {"op", future, future, {false, true, true}},
                 {"other", past, future, {false, false, false}},
                 {"op", "2024:10:1", future, {false, false, false}},
                 {"op", "x:1:1:0:0:0", future, {false, false, false}}};
    for (const auto& [platform, show, hide, expected] : cases) {
        table("NpcTemplateList.txt", {npcRow(1, 100, 0, 0, platform, show, hide)});
        const auto& npc = *NpcTemplateList::getNpc(1);
        EXPECT_EQ(std::tuple(npc.npcCanShow(), npc.needRegisterShowTime(), npc.needRegisterHideTime()), expected)
            << platform << ' ' << show << ' ' << hide;
    }
}

Fields battleMonsterRow(int id, int type, const char* dialogs)
{
    // The expected 12, 0, 34 fits a division by 100 with repeats dropped: 1203 and 1205 give 12,
    // 3401 gives 34, and 0, -5 and 99 give 0.
    const Fields skills(1203, 0, -5, 99, 3401, 1205, 0, 0, 0, 0, 0, 0);
    return {id, "wolf", "186001", type,   3,      40,     int64_t{5'000'000'000},
            2,  1201,   dialogs,  skills, i16(1), i16(0), i16(2)};
}

TEST_F(WorldTables, ABattleMonsterHasEachSkillOnceAndSpeaksByChance)
{
    table("MonsterBattleTemplateList.txt",
          {battleMonsterRow(1, 1, "1:Ha;Ho|3:Go;chance$40|2a:no|4|5:chance$100|:x|hppct:30|hppctdlg:Help:me"),
           battleMonsterRow(2, 3, "")});

    const auto& wolf = *MonsterBattleList::getBattleMonsterTemplate(1);
    EXPECT_EQ(wolf.monsterHp, 5'000'000'000);
    EXPECT_THAT(wolf.skills, ElementsAre(12, 0, 34));
    EXPECT_THAT(wolf.imList, ElementsAre(true, false, false));
    EXPECT_EQ(std::tuple(wolf.getHpPct(), wolf.getDialogHpStr(), wolf.getTrendPath()),
              std::tuple(30, "Help", "magicIcon"));
    EXPECT_EQ(MonsterBattleList::getBattleMonsterTemplate(2)->getHpPct(), -1);

    // The chance of 40 is inclusive in whole per cent: 0.405 counts as 40 and speaks, 0.415 as 41
    // and doesn't. Turns 2, 4 and 5 stay silent even at a draw of 0, as their parts have a bad
    // number, no line, or only a chance.
    const std::tuple<int, double, const char*> lines[] = {
        {1, 0.999, "Ho"}, {1, 0, "Ha"}, {3, 0.405, "Go"}, {3, 0.415, ""}, {2, 0, ""}, {4, 0, ""}, {5, 0, ""}};
    for (const auto& [turn, drawn, line] : lines) {
        const FakeRandom chance{drawn};
        EXPECT_EQ(wolf.getDialogRoundStr(turn), line) << turn << ' ' << drawn;
    }
}

TEST_F(WorldTables, OfSceneMonstersTheFirstStaysAndAWorldBossIsWide)
{
    const auto row = [](int id, const char* picture, int collision) {
        const Fields fight("1", "", "", "", "2", "", "", "", "");
        return Fields{id,  "wolf", picture, 9,     1,  2, 3, 4,           5,     "grr",         fight,
                      100, 640,    480,     "7|8", 50, 6, 1, "ai_normal", i8(5), i8(collision), 7};
    };
    table("MonsterBattleTemplateList.txt", {battleMonsterRow(2, 3, "")});
    // Only the picture tells the two rows of monster 1 apart. The lookup by id gives one monster,
    // but the map's list counts both rows, hence three entries for two ids.
    table("MonsterSceneTemplateList.txt", {row(1, "186200", 1), row(1, "5", 1), row(2, "6", 2)});

    const auto& first = *MonsterBattleTemplateList::getMonster(1);
    const auto& boss = *MonsterBattleTemplateList::getMonster(2);
    EXPECT_EQ(MonsterBattleTemplateList::mapMonsterList(100).size(), 3U);
    EXPECT_EQ(std::tuple(first.battleMonsterIds[4], first.sceneY, first.direction, first.dropBoxArr),
              std::tuple("2", 480, 5, Texts{"7", "8"}));
    EXPECT_TRUE(first.battleWhenCollison && first.isTownMapActivityType());
    EXPECT_FALSE(boss.battleWhenCollison || boss.isCommonStillAIType());
    EXPECT_EQ(std::pair(first.getPicWidth(""), boss.getPicWidth("")), std::pair(500, 1350));

    // Both monsters have direction 5 in their rows, yet the action of this one gets 1.
    EXPECT_EQ(first.getDefaultAction("monsterCharacter")->directType, 1) << "the guild's boss";
    EXPECT_EQ(boss.getDefaultAction("monsterCharacter")->directType, 5);
    EXPECT_EQ(boss.getDefaultAction("sceneWorldBoss")->actionType, CharacterType::COMMON_TYPE);
}

} // namespace
