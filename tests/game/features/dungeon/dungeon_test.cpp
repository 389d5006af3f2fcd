/*
 * Rows of tables and messages from the server are fed in, and the tests then read the game's
 * state, the requests it sent, the questions it asked and the events it announced. The first part
 * covers the dungeon tables, the player's progress and entering. The demon hunt, the training
 * house and the panel that counts its rooms follow. Many tests send several messages in a row,
 * because whether a later one adds to, replaces or cancels an earlier one is what they check.
 */
#include "game/core/common/Registrar.h"
#include "game/core/module/ModuleType.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/chat/ChatItemInfo.h"
#include "game/features/dungeon/DungeonMessages.h"
#include "game/features/dungeon/DungeonPlaces.h"
#include "game/features/dungeon/DungeonProgress.h"
#include "game/features/dungeon/DungeonTables.h"
#include "game/features/dungeon/MultiDupType.h"
#include "game/features/dungeon/demonHunt.h"
#include "game/features/dungeon/trainingHouse.h"
#include "game/features/hud/timers/SceneCDView.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "runtime/text/TextField.h"
#include "support/LoggedInGame.h"
#include "support/ShownGame.h"
#include "support/columns.h"
#include "support/itemRecords.h"

using testing::ElementsAre;
using testing::FieldsAre;
using testing::IsEmpty;
using testing::Pointee;

namespace {

// The map's id is the dungeon's id plus 5000, so dungeon 1 starts on map 5001. The parameter for
// the grade below ends up in commonCopyId, where 0 means there is none.
Fields dungeon(int id, int type, int subType, int below = 0, int chapter = 1, int minLevel = 1)
{
    return {Fields(id, "Cave", "", 0, 0, id + 5000, 0, ""), Fields(type, chapter, minLevel, 0, 0, 0, 0, 0),
            Fields(i8(subType), below, 0, 0)};
}

std::vector<int> ids(const CopyTemplateList::Dungeons& dungeons)
{
    return column(dungeons, &CopyTemplateItem::copyId);
}

struct Dungeons : LoggedInGame {
    // Dungeons 1 to 4 are for single players. 11 to 13 are the grades of one dungeon, 21 has a single grade, 31 and 32
    // are trials, and 41 and 42 each name the other as the grade below.
    static void load()
    {
        // Dungeon 13 comes before 12 and 11, so finding a grade can't depend on the order of the
        // rows. Chapter -1, in 3 and 1002, marks dungeons that some of the lists leave out.
        table("DuplicateTemplateList.txt",
              {dungeon(1, 1, 0, 0, 1, 10), dungeon(2, 1, 0, 0, 2, 20), dungeon(3, 1, 0, 0, -1, 20),
               dungeon(4, 1, 1, 0, 2, 5), dungeon(13, 2, 3, 12, 1, 90), dungeon(12, 2, 2, 11), dungeon(11, 2, 1),
               dungeon(21, 2, 1, 0, 2), dungeon(31, 3, 1), dungeon(32, 3, 2, 31), dungeon(41, 2, 3, 42),
               dungeon(42, 2, 3, 41), dungeon(1002, 2, 1, 0, -1)});
    }
};

// --- Tables ---

TEST_F(Dungeons, ARowOfTheTableIsReadInItsOrder)
{
    // Of the four doors one survives. An entry needs three parts and a middle one that is neither
    // 0 nor empty, so "1,7,3" gives "7" and the others are dropped.
    table("DuplicateTemplateList.txt",
          {{7, "Cave", "1,0,3|1,7,3|1,8|1,,3", counting(4, 7), "301,302", counting(9, 16), i8(17), counting(18, 20)}});
    const auto& d = *CopyTemplateList::getCopy(7);
    EXPECT_EQ(std::tie(d.name, d.segmentDoor, d.dropItems), std::tuple("Cave", Texts{"7"}, Texts{"301", "302"}));
    // Each number equals the position of its column, so two fields read in the wrong order would
    // show up at once.
    EXPECT_THAT(
        (std::array{d.taskId, d.dropTemplateId, d.mapId, d.dupBackgroudPath, d.type, d.chapter, d.minLevel, d.maxLevel,
                    d.battleMapId, d.iconPos, d.startX, d.startY, d.subType, d.commonCopyId, d.cost, d.enterMax}),
        ElementsAre(4, 5, 6, 7, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20));
}

TEST_F(Dungeons, AreListedByTypeAndChapterAndNamed)
{
    using namespace CopyTemplateList;
    load();
    // Type 0 means no filter and hands back the list itself, which is why addresses are compared.
    EXPECT_EQ(getListByType(0).get(), &CopyTemplateList::list());
    // Dungeon 3 is left out for its chapter of -1, yet getSingleAdv(0) below includes it. In the
    // same way 1002 is absent from the common multiplayer list.
    EXPECT_THAT(ids(*getListByType(1)), ElementsAre(1, 2, 4));
    EXPECT_THAT(ids(*getListByType(1, 2)), ElementsAre(2, 4));
    EXPECT_THAT(ids(getCommonMultiCopy()), ElementsAre(11, 21));
    EXPECT_THAT(ids(getCommonTrialMultiCopy()), ElementsAre(31));
    EXPECT_THAT(ids(getSingleAdv(0)), ElementsAre(1, 2, 3));
    EXPECT_THAT((std::array{isSingleCopy(1), isSingleCopy(4), isMultiCopy(31), isMultiCopy(404), isFirstDupMap(1, 5001),
                            isFirstDupMap(1, 5002)}),
                ElementsAre(true, false, true, false, true, false));

    // The name of grade 2 gets a suffix. A single dungeon, a trial and a multiplayer dungeon of
    // chapter -1 keep the plain name.
    EXPECT_EQ(getCopy(12)->multiCopyName(), "Cave(qorv.common.elite)");
    for (const int id : {4, 31, 1002}) EXPECT_EQ(getCopy(id)->multiCopyName(), "Cave");
}

TEST_F(Dungeons, GradesFindEachOtherAndACircleOfGradesEnds)
{
    load();
    // Each case is a start, the wanted grade and the expected id, with 0 for none. From 11 the
    // search climbs by way of 12 to 13, and from 13 it goes down to 11. Trial 32 answers with
    // itself even when grade 1 is asked for. Dungeons 41 and 42 point at each other and neither
    // has grade 1, so a search without a stop would run forever.
    const std::array<int, 3> cases[]{{11, 3, 13}, {12, 3, 13}, {12, 2, 12}, {13, 1, 11}, {21, 2, 0},
                                     {32, 1, 32}, {1, 0, 0},   {41, 1, 0},  {11, 0, 0},  {11, INT32_MAX, 0}};
    for (const auto& [from, grade, expected] : cases) {
        const auto* found = CopyTemplateList::getCopy(from)->getRelativeMultiDup(grade);
        EXPECT_EQ(found ? found->copyId : 0, expected) << from << " to " << grade;
    }
}

TEST_F(Dungeons, TablesOfDoorsBuildingsCavesAndBoxesAreRead)
{
    using namespace DuplicateDoorTempList;
    table("DuplicateDoorTemplateList.txt", {{5, "None", "a", 1001, 0, 0, ""},
                                            {6, "Gate", "b", 1002, 30, 40, "103|21|7"},
                                            {7, "Later", "c", 1002, 0, 0, "21"}});
    const auto& door = *getItemByDoorId(6);
    EXPECT_EQ(std::tuple(door.doorName, door.picPath, door.scenePos()), std::tuple("Gate", "b", Point{30, 40}));
    // The ids stay texts but are sorted as numbers; sorted as texts, "103" would come first.
    EXPECT_THAT(door.duplicateIdArr, ElementsAre("7", "21", "103"));
    // Doors 6 and 7 both list dungeon 21, and the earlier row wins.
    EXPECT_EQ(getDoorByDupId(21), 6);
    // Door 5 has an empty list, which must not pass for the id 0.
    EXPECT_EQ(getDoorByDupId(0), -1);
    EXPECT_EQ(getDoorsByMapId(1002).size(), 2U);

    table("DuplicateBuildingTemplateList.txt", {{8, "Hut", "d", 1003, 50, 60, "unused", 0}});
    const auto& hut = *DupBuildingTemplateList::getBuildingById(8);
    EXPECT_EQ(std::tuple(hut.buildName, hut.mapId, hut.scenePos()), std::tuple("Hut", 1003, Point{50, 60}));
    table("DuplicateCaveTemplateList.txt", {{732011, "Pit", "e", 1004, 70, 80}});
    const auto& pit = *DupCaveTemplateList::getCaveById(DupCaveTemplateList::LUN_HUI_DAO);
    EXPECT_EQ(std::tuple(pit.caveName, pit.mapId, pit.scenePos()), std::tuple("Pit", 1004, Point{70, 80}));

    // Two texts stand one after the other, and each call below reads one: two boxes for map 1005,
    // then none for 1006. The closing bar adds no third box, and the "x" that isn't a number
    // becomes a height of 0.
    ByteReader texts{Bytes(Fields("5,100,200|6,300,x|", "").bytes)};
    for (const int mapId : {1005, 1006}) DupBoxTemplateList::setTemplaeInfo(texts, mapId);
    EXPECT_EQ(DupBoxTemplateList::getMapBox(1005).size(), 2U);
    EXPECT_THAT(DupBoxTemplateList::getMapBox(1006), IsEmpty());
    EXPECT_EQ(DupBoxTemplateList::getTemplateInfo(6)->scenePos(), (Point{300, 0}));
}

// --- Progress ---

TEST_F(Dungeons, UpdatesOfProgressMerge)
{
    load();
    const auto& singles = *game().singleDupList;
    const auto record = [](int id, int state) { return Fields(id, i8(3), i8(state), 9); };
    EXPECT_FALSE(singles.getHighestOpenDup());
    EXPECT_FALSE(singles.getHighestOpenDupItem());
    // One of the four records is kept. State 3 doesn't count as open, 13 is a multiplayer dungeon
    // and 404 has no template.
    receive(12115, i16(4), record(1, 2), record(2, 3), record(13, 1), record(404, 1));
    EXPECT_THAT(singles.getOpenList(), ElementsAre(Pointee(FieldsAre(1, 3, 2, 9))));
    // Dungeon 1 isn't named here and still remains, which makes three open ones. The highest is 2
    // and not 3, although 3 has the larger id and the same level, since the chapter of 3 is -1.
    receive(12115, i16(2), record(3, 1), record(2, 1));
    EXPECT_EQ(singles.getOpenList().size(), 3U);
    EXPECT_EQ(singles.getHighestOpenDupItem()->dupId, 2);

    // This code fills a second list, and the first must stay untouched by it.
    receive(12122, i16(1), record(4, 1));
    EXPECT_TRUE(game().singleAdvDupList->getSingleDup(4));
    EXPECT_FALSE(singles.getSingleDup(4));
}

TEST_F(Dungeons, AGradeOpensWhenTheOneBelowIsPassed)
{
    load();
    const auto open = [] {
        std::vector<int> found;
        for (const int id : {1, 11, 12, 13, 32, 41, 404})
            if (game().multiDups->isOpen(id)) found.push_back(id);
        return found;
    };
    // Passing 11 opens 12. Passing 42 doesn't open 41, because 42 is of grade 3 as well and not
    // the grade before it. Single dungeons and unknown ids count as open.
    receive(12229, i16(2), 11, 42);
    EXPECT_THAT(open(), ElementsAre(1, 11, 12, 404));
    // A new list replaces the old one: 11 is no longer passed, so 12 closes while 13 opens.
    receive(12229, i16(2), 12, 31);
    EXPECT_THAT(open(), ElementsAre(1, 11, 13, 32, 404));
    // The count promises two ids and one follows. The list has to be read to its end before the
    // old one is given up.
    EXPECT_THROW(receive(12229, i16(2), 11), EndOfData);
    EXPECT_THAT(open(), ElementsAre(1, 11, 13, 32, 404)) << "a list that is cut off changes nothing";
}

TEST_F(Dungeons, EachKindOfRunHasItsOwnLimitOfAwards)
{
    using namespace MultiDupType;
    load();
    selfPlayer().setFreeInfo(9, 1); // the server reports a trial's entries only after the first one
    EXPECT_TRUE(hasEnoughRest(NORMAL, 31));
    // The counters run in different directions: QIXI holds what is left, the others what is used.
    // The extra one for CHILDREN makes its limit show one step earlier, at used = 2, when its
    // counter is 3. A trial is used up after one entry, and a dungeon without a template has no
    // limit.
    const auto earning = [](int used) {
        auto& player = selfPlayer();
        player.enterChildrenDupTimes = used + 1;
        player.qixiRestAwardTimes = 3 - used;
        player.enterMultiDupTimes = used;
        player.setFreeInfo(20, used);
        return std::array{hasEnoughRest(CHILDREN), hasEnoughRest(QIXI), hasEnoughRest(NORMAL, 11),
                          hasEnoughRest(NORMAL, 31), hasEnoughRest(NORMAL, 404)};
    };
    EXPECT_THAT(earning(0), ElementsAre(true, true, true, true, true));
    EXPECT_THAT(earning(1), ElementsAre(true, true, true, false, true));
    EXPECT_THAT(earning(2), ElementsAre(false, true, true, false, true));
    EXPECT_THAT(earning(3), ElementsAre(false, false, false, false, true));
}

// --- Entering ---

TEST_F(Dungeons, AnEntryCostsStaminaAndOffersTheBestPotion)
{
    // Exactly 20 stamina is enough to enter without a question, and 19 below is not.
    selfPlayer().currentPhysical = 20;
    EnterDupSocketHandler::enterDup(7);
    EXPECT_THAT(sent(), ElementsAre(written(49002, i8(0)), written(12101, 7)));

    table("ItemTemplateList.txt", itemRows({{501, "Small", 3, 11}, {502, "Large", 3, 11}}));
    receive(14006, counted({ItemRecord{90, 502}.at(1, 0), ItemRecord{91, 501}.at(1, 1)}));
    // Anything sent so far is dropped, so the refusal below can be checked against an empty list.
    sent();
    selfPlayer().currentPhysical = 19;
    EnterDupSocketHandler::enterDup(8);
    EXPECT_THAT(asked(), ElementsAre(testing::MatchesRegex(R"(qorv.common.enterDupUserMedicine\([0-9]+,Large\))")));
    // The same question is answered twice. Cancelling sends nothing; agreeing uses one of item 90
    // first and then makes the usual two requests for the entry.
    alerts->answer(MAlertFlag::CANCEL, false);
    EXPECT_THAT(sent(), IsEmpty());
    alerts->answer(MAlertFlag::OK, false);
    EXPECT_THAT(sent(), ElementsAre(written(14009, i64(90), 1), written(49002, i8(0)), written(12101, 8)));
}

TEST_F(Dungeons, ARefusalLeavesThePlayerWhereHeIs)
{
    receive(12101, 7);
    EXPECT_EQ(game().curDupId, 7);
    // An id of -1 is the server's refusal. It raises an alert and must not overwrite the dungeon
    // the player is in.
    receive(12101, -1);
    EXPECT_EQ(game().curDupId, 7);
    EXPECT_THAT(asked(), ElementsAre("qorv.core.socketHandlers.copy.EnterDupSocketHandler.lan0"));
    EXPECT_EQ(alerts->shown.back().title, "qorv.core.socketHandlers.copy.EnterDupSocketHandler.lan1");
}

TEST_F(Dungeons, RequestsHaveTheRightCodesAndFields)
{
    // The handlers share one signature, so they can stand in a plain list of functions.
    for (const auto send : {MultiDupPassedSocketHandler::send, CopperDupEnterHandler::send, CopperDupLeaveHandler::send,
                            EnterFumozhenHandler::send, LeaveFumozhenHandler::send})
        send();
    ExerciseListSocketHandler::send(1);
    EXPECT_THAT(sent(), ElementsAre(written(12229), written(55001), written(55009), written(12500), written(12505),
                                    written(29010)));

    // A second must pass between two attacks. After the first one, 400 and 599 add up to 999,
    // which is too early, and one more millisecond is enough. Refused attempts don't start the
    // wait again; otherwise the fourth would fail too.
    for (const auto& [wait, goes] : {std::pair(1000, true), {400, false}, {599, false}, {1, true}, {999, false}}) {
        time.advance(wait);
        CopperDupAttackHandler::send();
        EXPECT_EQ(sent(), std::vector(goes ? 1 : 0, written(55002)));
    }
}

TEST_F(Dungeons, TheCopperDungeonWaitsForTheScene)
{
    watch(bus::scene(), {"copperDupEnter", "copperDupExit"});
    receive(55001, 1, 2);
    // The second message replaces the waiting first one, so a single entry with 300 and 60 is
    // announced. The second scene event shows that it isn't repeated.
    receive(55001, 300, 60);
    EXPECT_THAT(announced(), IsEmpty());
    bus::scene().emit("changeSceneComplete");
    bus::scene().emit("changeSceneComplete");
    EXPECT_THAT(announced(), ElementsAre("copperDupEnter"));
    EXPECT_EQ(std::pair(data["copper"].toInt(), data["time"].toInt()), std::pair(300, 60));

    receive(55001, 1, 2);
    // Leaving cancels the entry that still waits, and just the exit is told.
    receive(55009);
    bus::scene().emit("changeSceneComplete");
    EXPECT_THAT(announced(), ElementsAre("copperDupExit"));

    // Once the scene is loaded and its facade is set up, both messages are announced without
    // waiting for a change of scene.
    modules->finish(ModuleType::SCENE);
    modules->module->data->set("isFacadeSetup", true);
    receive(55001, 1, 2);
    receive(55009);
    EXPECT_THAT(announced(), ElementsAre("copperDupEnter", "copperDupExit"));
}

// --- The demon hunt ---

using DemonHunt = LoggedInGame;

TEST_F(DemonHunt, ALaterMonsterOfALevelReplacesTheEarlierOne)
{
    // Both rows are of level 3, and the lookup returns the second.
    table("DemonHuntMonsTemplateList.txt", {{3, 1, 1}, {3, 70, 15}});
    EXPECT_THAT(DemonHuntTemplateList::getInfoByLv(3), Pointee(FieldsAre(3, 70, 15)));
    EXPECT_FALSE(DemonHuntTemplateList::getInfoByLv(4));
}

TEST_F(DemonHunt, AnEntryWaitsForItsModule)
{
    watch(bus::fumozhen(), {"enterFumozhen"});
    // These two answers open no module and bring one notice between them.
    receive(12500, i8(1));
    receive(12500, i8(2));
    EXPECT_THAT(noticed(), ElementsAre("tarne.fumozhen.noChance"));
    EXPECT_THAT(modules->opened, IsEmpty());

    receive(12500, i8(0), i8(0), 1, 1, 1, 1);
    // The second run overwrites the first while the module is loading. When it has loaded, one
    // entry is announced, with the 1 from the second field of this later message.
    receive(12500, i8(3), i8(1), 900, 2, 3, 4);
    const auto& run = *game().fumozhenInfo;
    EXPECT_THAT((std::array{run.deadlineTime, run.anima, run.curLevel, run.exp}), ElementsAre(900, 2, 3, 4));
    EXPECT_EQ(modules->opened.at(0).first, 173);
    EXPECT_THAT(announced(), IsEmpty());
    modules->finish(173);
    EXPECT_THAT(announced(), ElementsAre("enterFumozhen"));
    EXPECT_EQ(data.toInt(), 1);

    // The module has to be absent again, or the entry would be announced before the run can end.
    modules->there.clear();
    receive(12500, i8(3), i8(1), 900, 2, 3, 4);
    receive(12505, 0);
    modules->finish(173);
    EXPECT_THAT(announced(), IsEmpty()); // the run has already ended
}

TEST_F(DemonHunt, LeavingTellsTheAwardsAndThatTimeIsUp)
{
    // The first text joins the awards and the second stands before the message in the chat.
    LanguageManager::setup("qorv.core.socketHandlers.fumozhen.LeaveFumozhenHandler.lan0:+\n"
                           "qorv.core.socketHandlers.fumozhen.LeaveFumozhenHandler.lan1:Hunt ");
    table("ItemTemplateList.txt", itemRows({{1001, "Jade"}, {1002, "Silk"}}));
    watch(bus::fumozhen(), {"leaveFumozhen"});
    watch(bus::chat(), {"appendMessage"});

    receive(12505, 0); // nobody has entered, so the deadline of the empty run has passed
    EXPECT_THAT(announced(), ElementsAre("leaveFumozhen", "appendMessage"));
    EXPECT_EQ(std::pair(data["type"].toInt(), data["message"].text()),
              std::pair(11, std::string("Hunt tarne.fumozhen.noTime")));
    // A repeated leave adds no second notice: the single one expected here covers both messages.
    receive(12505, 0);
    EXPECT_THAT(noticed(), ElementsAre("tarne.fumozhen.noTime"));
    EXPECT_THAT(asked(), IsEmpty());

    // The deadline is still one second away, so this leave brings no notice about the time.
    receive(12500, i8(0), i8(0), loginTime + 1, 0, 0, 0);
    // Three pairs of item and count follow the experience. Item 404 has no template and drops out
    // without leaving a stray "+" between the other two.
    receive(12505, 6, i16(3), 1001, 2, 404, 5, 1002, 1);
    EXPECT_THAT(asked(), ElementsAre("tarne.fumozhen.resultTip(6,JadeX2+SilkX1)"));
    EXPECT_EQ(cast<TextField>(alerts->shown.back().titleObject)->text(), "qorv.common.alertTitle");
    EXPECT_THAT(noticed(), IsEmpty());
    EXPECT_FALSE(game().fumozhenInfo);

    // A deadline equal to the present second already counts as passed.
    receive(12500, i8(0), i8(0), loginTime, 0, 0, 0);
    receive(12505, 0);
    EXPECT_THAT(noticed(), ElementsAre("tarne.fumozhen.noTime"));
}

// --- The training house ---

struct TrainingHouse : LoggedInGame {
    // The free rooms come first, then the open ones.
    auto counts() const { return std::pair(house.freeNum(), house.openNum()); }

    ExerciseList& house = ExerciseList::inst();
};

TEST_F(TrainingHouse, ARoomFindsItsTemplateAndItsExperience)
{
    // The two tables treat a repeated key differently: the first "Yard" is kept, while of the two
    // rows for level 30 the later one, with 4000, counts.
    table("TrainingHouseTemplateList.txt", {{2, "Yard", 600, 150, 50}, {2, "Later", 0, 0, 0}});
    table("TrainingHouseExpTemplateList.txt", {{30, 1}, {30, 4000}});
    receive(29010, i16(2), i8(2), 0, i8(3), 0);
    EXPECT_THAT(house.getById(2)->getTemplate(), Pointee(FieldsAre(2, "Yard", 600, 150, 50)));
    EXPECT_FALSE(house.getById(3)->getTemplate());
    // The player's level has no row yet, so the experience is 0 instead of a failure.
    EXPECT_EQ(house.getById(2)->exp(), 0);
    selfPlayer().setLevel(30);
    EXPECT_EQ(house.getById(2)->exp(), 4000);
}

TEST_F(TrainingHouse, ABusyRoomFreesItself)
{
    // A state is -1 for a closed room, 0 for a free one, or the second at which it becomes free.
    // Room 4 was due a minute ago and is free from the start. The list is ordered by id, not by
    // arrival.
    receive(29010, i16(4), i8(4), loginTime - 60, i8(3), loginTime + 2, i8(1), -1, i8(2), 0);
    std::vector<std::pair<int, int>> rooms;
    for (const auto& room : house.list()) rooms.emplace_back(room->id, room->state());
    EXPECT_THAT(rooms, ElementsAre(FieldsAre(1, -1), FieldsAre(2, 0), FieldsAre(3, loginTime + 2), FieldsAre(4, 0)));
    // After 1960 ms room 3 is still busy, and the next 40 complete its two seconds. It then leaves
    // the ticks, since nothing remains to count.
    pass(1960);
    EXPECT_EQ(counts(), std::pair(2, 3));
    pass(40);
    EXPECT_EQ(counts(), std::pair(3, 3));
    EXPECT_FALSE(ticks->inTick(house.getById(3)));

    watch(bus::matrix(), {"updateExercise"});
    house.changeOneExercise(2, loginTime + 3);
    // There is no room 9, so the counts stay as they are, but the event is sent all the same and
    // carries the 9.
    house.changeOneExercise(9, loginTime + 3);
    EXPECT_EQ(counts(), std::pair(2, 3));
    EXPECT_EQ(announced().size(), 2U);
    EXPECT_EQ(data.toInt(), 9);

    receive(29010, i16(0)); // the rooms are replaced, but the old room still runs out
    // Room 2 has one second left, so these two seconds go past its end while the list is already
    // empty.
    pass(2000);
    EXPECT_EQ(counts(), std::pair(0, 0));
}

TEST_F(TrainingHouse, OnlyTheModulesRequestLeadsInside)
{
    watch(bus::matrix(), {"enterExercise"});
    // The request leaves a mark that the next answer uses. The first requests made for the module
    // fetch the same list without that mark, so their answer announces nothing.
    ExerciseListSocketHandler::send(1);
    receive(29010, i16(0));
    EXPECT_THAT(announced(), ElementsAre("enterExercise"));
    features().sendFirstRequests(ModuleType::EXERCISE);
    receive(29010, i16(0));
    EXPECT_THAT(announced(), IsEmpty());
}

using TimersPanel = ShownGame;

TEST_F(TimersPanel, CountsTheFreeRoomsAndLeadsIntoTheHouse)
{
    const auto modules = create<FakeModules>();
    api().moduleManager = modules;
    SceneCDGlobal::setup();
    // Room 1 is closed, so the text counts room 2 alone: "1/1" when it is free and "0/1" when it
    // is busy.
    const auto entry = [&](int state) {
        ExerciseList::inst().initList(*create<PackageIn>(packetBytes(29010, i16(2), i8(1), -1, i8(2), state)));
        return all<OneSceneCD>(*root).at(0)->info();
    };
    EXPECT_THAT(entry(0), FieldsAre(1, 14, ElementsAre("[lan0]1/1"), 0, 1, testing::_, testing::_));
    // The largest 32-bit second lies far beyond the test's clock, so the room stays busy. Here
    // openNum is 0 although one room is open, as it follows the free rooms.
    const auto busy = entry(INT32_MAX);
    EXPECT_EQ(std::pair(busy.textArr.at(0), busy.openNum), std::pair(std::string("[lan0]0/1"), 0));

    // A click must open module 14 with true as its data.
    busy.clickHandler();
    EXPECT_EQ(modules->opened.at(0).first, 14);
    EXPECT_TRUE(modules->opened.at(0).second.same(true));
}

} // namespace
