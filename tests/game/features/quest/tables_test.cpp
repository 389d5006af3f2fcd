/*
 * Checks how table rows and two kinds of script text become objects, and how those objects are
 * looked up. The table tests write fields in the order in which the loader reads them, load them
 * under the table's name and compare the result, so a field added to a loader has to be added here
 * at the same position. Some lookups change shared data: asking for a placement can move the
 * gathering point it refers to, so the order of calls counts there.
 */
#include "QuestTest.h"

#include "game/core/common/Registrar.h"
#include "game/features/quest/CollectTables.h"
#include "game/features/quest/PlotTables.h"
#include "game/features/quest/RecentTargetModel.h"
#include "game/features/quest/TaskStateTemplateInfo.h"
#include "game/features/quest/plotScript.h"

#include <cmath>

using std::tuple;

namespace {

using QuestTables = QuestTest;

TEST_F(QuestTables, AQuestHasItsFieldsInOrder)
{
    // The id does not fit into 32 bits, so a loader or lookup that shortened it would lose this
    // quest.
    versionedTable(
        "TaskTemplateList.txt",
        {{Fields(i64(5'000'000'000), 2, "title", "offer", "dropped", 10, 20, "{{7}{7,+,[5,6]}{9,-}}", 3, 1, 400),
          Fields(i64(301), 4, i64(11), i64(12), "", "", ""),
          Fields(i64(7), "||Hello||Bye", 501, "{battle,5,6}", "|103$$7|6$tip$2|", 502),
          Fields(i64(8), "Thanks||", 503, "kept", "1$$9", "1203", " 4, 5\n", 66, false, true),
          Fields("[{4,0,[900,901],5,'one||two','Herbs','117#go#20'},{1,x}]", "124#More", "again", 7, "dropped")}});
    const auto& quest = *TaskTemplateList::getTaskTemplate(5'000'000'000);
    EXPECT_EQ(tuple(quest.type, quest.title, quest.acceptContent, quest.minLevel, quest.maxLevel),
              tuple(2, "title", "offer", 10, 20));
    // The bare 7 and the later 7 with servers 5 and 6 merge into one entry with just those two.
    // The empty list for 9 covers all of that operator's servers.
    EXPECT_EQ(quest.platformSiteInclude, (TaskTemplateInfo::Sites{{"7", {"5", "6"}}}));
    EXPECT_EQ(quest.platformSiteExclude, (TaskTemplateInfo::Sites{{"9", {}}}));
    EXPECT_EQ(tuple(quest.needCareer, quest.needSex, quest.needCopper, quest.needItemID, quest.needItemNum),
              tuple(3, 1, 400, 301, 4));
    EXPECT_EQ(tuple(quest.preTaskId, quest.nextTaskId, quest.acceptNpc, quest.submitNpc), tuple(11, 12, 7, 8));
    // Empty pieces at either end of the text are dropped, so "||Hello||Bye" gives two lines and
    // "Thanks||" gives one.
    EXPECT_EQ(tuple(quest.acceptDialog, quest.submitDialog), tuple(Texts{"Hello", "Bye"}, Texts{"Thanks"}));
    EXPECT_EQ(tuple(quest.acceptStoryID, quest.finishStoryID, quest.submitStoryID), tuple(501, 502, 503));
    // The accept event is split into its type and parameters, while the submit event stays as
    // written.
    EXPECT_EQ(tuple(quest.acceptEventType, quest.acceptEventParams, quest.submitEvent),
              tuple("battle", Texts{"5", "6"}, "kept"));
    // The bars around the accept text add no empty deploys: two remain from "|103$$7|6$tip$2|".
    EXPECT_EQ(tuple(quest.acceptDeploys.size(), brief(quest.submitDeploys.at(0).get())), tuple(2U, "1:9"));
    EXPECT_EQ(tuple(quest.taskAwardId(), quest.showRewardIds, quest.sortId), tuple(1203, std::vector{4, 5}, 66));
    // The row holds 7 days and the quest keeps seconds: 7 times 86400 is 604800.
    EXPECT_EQ(tuple(quest.canShow, quest.canAutoFinish, quest.linkEvent, quest.roundContent, quest.cycleDay),
              tuple(false, true, "124#More", "again", 604'800));

    EXPECT_THAT(quest.getTargets(), ElementsAre("Herbs(0/5)", ""));
    // One requirement may list several units as [900,901], and it is found by a unit from that
    // list.
    const auto& herbs = *quest.getRequireByNpcId(900);
    EXPECT_EQ(tuple(herbs.content, herbs.targetEvent), tuple(Texts{"one", "two"}, "117#go#20"));
    // A requirement cut short is kept. Its "x" and the fields after it read as NaN instead of 0,
    // so they cannot be taken for a real map or unit.
    const auto& cut = quest.requireList.at(1);
    EXPECT_TRUE(std::isnan(cut.requireMapID) && std::isnan(cut.unitId) && cut.content.empty());
}

TEST_F(QuestTables, ALaterQuestReplacesOnlyById)
{
    questTable({{.id = 2, .sortId = 1}, {.id = 1}, {.id = 2, .sortId = 9}});
    // The lookup by id returns the last row, but the list by type keeps both rows of quest 2 in
    // table order.
    EXPECT_EQ(TaskTemplateList::getTaskTemplate(2)->sortId, 9);
    EXPECT_EQ(idsOf(TaskTemplateList::getTaskByType(1)), (Ids{2, 1, 2}));
    EXPECT_THAT(TaskTemplateList::getTaskByType(4), IsEmpty());
}

TEST_F(QuestTables, StatesAndTypesHaveTheirTexts)
{
    // State 7 has text 6, so the text numbers run one behind the states.
    EXPECT_EQ(TaskStateType::getStrByState(7), "qorv.core.data.task.TaskStateType.lan6");
    EXPECT_EQ(TaskType::getNameByType2(2), "qorv.common.branchLine");
    EXPECT_EQ(TaskType::getNameByType3(5), "qorv.common.activity_s");
    EXPECT_EQ(TaskAcceptEventType::getStrByType("battle_v3"), "qorv.core.data.task.TaskAcceptEventType.lan0");
    // Joining the results checks five lookups at once, since a single text among them would make
    // the whole non-empty. The event battle_npc has no text although the tracker reacts to it.
    EXPECT_EQ(TaskStateType::getStrByState(0) + TaskStateType::getStrByState(8) + TaskType::getNameByType(-1)
                  + TaskType::getNameByType(6) + TaskAcceptEventType::getStrByType("battle_npc"),
              "");
}

TEST_F(QuestTables, AStageOfAQuestIsReadWithTargetsAndAwards)
{
    // A career or sex of 0 fits everyone, and sex 2 stands for a woman.
    const auto award = [](int career, int sex, int item) { return Fields(1, career, 3, true, sex, item, 0); };
    ByteReader in{Bytes(Fields("|1001,3|1002", award(0, 0, 1), award(2, 1, 2), award(2, 2, 3), award(1, 0, 4)).bytes)};
    TaskStateTemplateInfo stage;
    // Reads the head of the stage and stops before the awards, which the loop takes from the same
    // reader until nothing is left.
    stage.parseData(in);
    while (in.available() > 0) stage.awardList.emplace_back().parseData(in);
    // The empty first piece is skipped and the id is what stands before the comma, so index 0 is
    // 1001. An index past the end gives 0 rather than an error.
    EXPECT_EQ(tuple(stage.getObjId(0), stage.getObjId(1), stage.getObjId(2), stage.getMonsterScene(0)),
              tuple(1001, 1002, 0, 0));

    selfPlayer().career = 2;
    selfPlayer().setSex(false);
    const auto item = [](int id) { return testing::Field(&TaskAwardTemplateInfo::templateId, id); };
    // Item 2 is for the other sex and item 4 for another career.
    EXPECT_THAT(stage.getSelfAwardList(), ElementsAre(item(1), item(3)));
}

TEST_F(QuestTables, StepsAreGatheredByStory)
{
    const auto step = [](int plotId, int index) {
        return Fields(plotId, index, 3, 44, "Ana", "a|b", "fade", 2, 500, i8(1));
    };
    table("PlotTemplateList.txt", {step(1, 2), step(2, 1), step(1, 1)});
    // Steps keep the order of their rows and are not sorted by plotIndex: step 2 was written
    // before step 1 and comes first.
    const auto& steps = *PlotTemplateList::getPlotData(1);
    // An assertion that ends the test here, because the next line reads the first step.
    ASSERT_EQ(steps.size(), 2U);
    const auto& first = *steps[0];
    EXPECT_EQ(tuple(first.plotIndex, first.type, first.iconId, first.name, first.textArr),
              tuple(2, 3, "44", "Ana", Texts{"a", "b"}));
    EXPECT_EQ(tuple(first.effectType, first.canClick, first.playNextTiem, first.hideMapObj),
              tuple("fade", true, 500, 1));
    EXPECT_EQ(PlotTemplateList::getPlotData(3), nullptr);
}

TEST_F(QuestTables, TheFirstTriggerAnswers)
{
    using namespace DupPlotTemplateList;
    // The fourth field is an area of four numbers, two opposite corners. Row 504 has just three
    // numbers and so never answers for a point.
    table("DuplicatePlotTemplateList.txt", {{1, 10, 77, "", i8(0), 501},
                                            {1, 10, 77, "", i8(2), 502},
                                            {2, 10, 77, "", i8(2), 503},
                                            {1, 10, 77, "0,0,99", i8(4), 504},
                                            {1, 10, 77, "10,20,30,40", i8(4), 505}});
    // The row of trigger type 0 answers to target 0 and not to the 77 written in it.
    EXPECT_EQ(tuple(getPlot(1, 10, 0, 0), getPlot(1, 10, 77, 0), getPlot(2, 10, 77, 2)), tuple(501, 0, 503));
    // With the quest left out of the question, both 502 and 503 fit, and the earlier row wins.
    EXPECT_EQ(getPlotWithoutTask(10, 77, 2), 502);
    // Both corners belong to the area, while 31 is just past the right edge. Reading 30 as a width
    // would have let 31 in.
    EXPECT_EQ(tuple(targetPlot(1, 10, {30, 40}), targetPlot(1, 10, {10, 20}), targetPlot(1, 10, {31, 40}),
                    targetPlot(2, 10, {30, 40})),
              tuple(505, 505, 0, 0));
    EXPECT_EQ(tuple(getTypeByTaskAndPlot(1, 505), getTypeByTaskAndPlot(2, 505)), tuple(4, 0));
}

TEST(ScriptedBattles, AreReadByPosition)
{
    const auto who = BattlePlotAnalyzer::getAddFighterVo("7|2|1001|1|3|4|5000|4200|100|30|6|9");
    EXPECT_EQ(tuple(who.onlyId, who.type, who.typeId, who.side, who.col, who.row), tuple(7, 2, 1001, 1, 3, 4));
    EXPECT_EQ(tuple(who.totalHp, who.currentHp, who.totalFury, who.currentFury, who.engageEffect, who.shake),
              tuple(5000, 4200, 100, 30, 6, 9));
    // A number absent from a short text becomes NaN, not 0, so it differs from a fighter with no
    // health.
    EXPECT_TRUE(std::isnan(BattlePlotAnalyzer::getAddFighterVo("7|2").totalHp));
    // Flags are read as numbers equal to 1: "1.0" and "1" are set, but the word "true" is not.
    const auto cast = BattlePlotAnalyzer::getCastSkillVo("7|301|8|12.5|3|1.0|true|1");
    EXPECT_EQ(
        tuple(cast.actorId, cast.skillId, cast.targetTempId, cast.damage, cast.block, cast.isCT, cast.isAD, cast.isTD),
        tuple(7, 301, 8, 12.5, 3, true, false, true));
}

TEST_F(QuestTables, GatherPointsHavePlacesAndAPicture)
{
    // The second row with id 1 replaces the first, which is why map 200 counts two points and not
    // three. Its place "30" has no second number, so y becomes 0.
    table("CollectTemplateList.txt",
          {gatherPoint(1), gatherPoint(1, "30"), gatherPoint(2, "1,2", "100,200||300,400|")});
    const auto& herb = *CollectTemplateList::getCollect(1);
    EXPECT_EQ(tuple(herb.type, herb.effectId, herb.name, herb.desript, herb.collectTime, herb.rebornTime),
              tuple(1, 5, "herb", "green", 3, 60));
    EXPECT_EQ(tuple(herb.is_infinite, herb.will_disappear, herb.dropId, herb.offsetX, herb.offsetY, herb.mousePic),
              tuple(true, false, 44, -2, -3, "hand"));
    EXPECT_THAT(herb.style(), ElementsAre(3001));
    EXPECT_EQ(herb.getAPoint(), (Point{30, 0}));
    // From the point at 30,0 to 33,4 the sides are 3 and 4, which makes 5.
    EXPECT_EQ(herb.getDistance(33, 4), 5);
    EXPECT_THAT(CollectTemplateList::getCollect(2)->rndPoints, ElementsAre(Point{100, 200}, Point{300, 400}));
    // Either listed point may come back, with an x of 100 or 300, so the check is a lower bound
    // that the point's own 1,2 would fail.
    EXPECT_GE(CollectTemplateList::getCollect(2)->getAPoint().x, 100);
    EXPECT_EQ(tuple(CollectTemplateList::getMapCollects(200).size(), CollectTemplateList::getMapCollects(100).size()),
              tuple(2U, 0U));
}

TEST_F(QuestTables, APlacementMovesItsOwnCopyAndAPointWithoutAMap)
{
    using namespace ActivityCollectTemplateList;
    table("CollectTemplateList.txt", {gatherPoint(900), gatherPoint(902, "", "", 0)});
    table("CollectSelfTemplateList.txt", {{1, 900, 2005, 600, 420, 501, 502},
                                          {2, 900, 2006, 1, 2, 0, 0},
                                          {3, 901, 2005, 0, 0, 0, 0},
                                          {4, 902, 2005, 3, 4, 0, 0},
                                          {5, 902, 2006, 5, 6, 0, 0}});
    const auto* first = getTempleInfo(1)->collectTemplate();
    // Asked for between two looks at placement 1, to show that placement 2 has a copy of its own
    // and leaves the first one alone.
    EXPECT_EQ(getTempleInfo(2)->collectTemplate()->sceneId, 2006);
    EXPECT_EQ(tuple(first->name, first->sceneId, first->centerX, first->centerY), tuple("herb", 2005, 600, 420));
    // The copy is made once and kept, so asking again gives the same object.
    EXPECT_EQ(getTempleInfo(1)->collectTemplate(), first);
    EXPECT_EQ(CollectTemplateList::getCollect(900)->sceneId, 200);
    EXPECT_EQ(getTempleInfo(3)->collectTemplate(), nullptr);
    const auto placeOf = [](const CollectTemplateInfo& point) { return tuple(point.sceneId, point.center()); };
    // Point 902 has map 0, so its placements move the point itself instead of a copy. After asking
    // for 5 it stands on 2006 at 5,6.
    for (const int id : {4, 5}) {
        const auto* own = getTempleInfo(id)->collectTemplate();
        EXPECT_EQ(placeOf(*own), id == 4 ? tuple(2005, Point{3, 4}) : tuple(2006, Point{5, 6}));
        EXPECT_EQ(placeOf(*CollectTemplateList::getCollect(902)), placeOf(*own));
    }
    // Asking for placement 4 again moves the point back to 2005: the placement asked for last
    // decides.
    EXPECT_EQ(getTempleInfo(4)->collectTemplate()->sceneId, 2005);

    const auto there = [] { return getMapCollectList(2005).size(); };
    EXPECT_EQ(there(), 0U);
    for (const int id : {1, 2, 3, 99}) addCollect(id);
    // What remains on map 2005 is placement 3, which counts even though its point 901 has no row.
    // Placement 2 is on map 2006, and 99 is in no table.
    removeCollect(1);
    EXPECT_EQ(there(), 1U);
    addCollect(1);
    EXPECT_EQ(there(), 2U);
    clear();
    EXPECT_EQ(there(), 0U);
}

TEST_F(QuestTables, ADuplicateTargetEndsItsTable)
{
    // A block starts with its number of rows and their length in bytes, so the rows are written
    // first to be measured.
    const auto block = [](const std::vector<int>& ids) {
        Fields rows;
        for (const int id : ids) rows = Fields(rows, id, i8(1), 30, 44, "gain", "D");
        return Fields(static_cast<int>(ids.size()), static_cast<int>(rows.bytes.size()), rows);
    };
    ByteReader in{Bytes(Fields(true, "", block({1, 2, 2, 3}), block({4})).bytes)};
    features().tables().at("ShortTargetLeadList.txt").load(in);
    const auto& target = *RecentTargetTemplate::getInfoById(2);
    EXPECT_EQ(tuple(target.type, target.target, target.icon, target.gainDescription, target.targetDescription),
              tuple(1, 30, 44, "gain", "qorv.core.data.recentTarget.LanguageRecentTarget.lan3D"));
    // Loading stops at the second 2: neither 3 from the same block nor 4 from the next one is
    // there, while the first 2 stays.
    EXPECT_FALSE(RecentTargetTemplate::getInfoById(3) || RecentTargetTemplate::getInfoById(4));
}

TEST_F(QuestTables, TheTargetAndTheMapAreAnnouncedEveryTime)
{
    auto& model = *game().recentTargetModel;
    watch(model, {"tagetIdChange", "eventMapChange"});
    // Both messages carry 12, and the second is still expected to raise its own event, so
    // listeners cannot take the event as proof of a change.
    receive(20206, 12);
    receive(20206, 12);
    model.setMapId(0);
    EXPECT_THAT(announced(), ElementsAre("tagetIdChange", "tagetIdChange", "eventMapChange"));
    EXPECT_EQ(model.targetId(), 12);
}

} // namespace
