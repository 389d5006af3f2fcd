/*
 * Checks which quests a player may take, how they are listed, and what the log and the tracker
 * show for them. A test loads rows into the quest table, sends records with a state and counters,
 * and then asks the quest data or its state checker. Rows come before records, and once logged in
 * the opening time and the clock are set before the rows, because limits become dates when a quest
 * is loaded. The states used here are 2 for on offer, 3 for accepted, 4 for finished and 5 for
 * handed in.
 */
#include "QuestTest.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/clock/GameTime.h"
#include "game/core/common/types/MoneyType.h"
#include "game/features/quest/TaskAccordionData.h"
#include "runtime/base/dates.h"
#include "runtime/text/TextField.h"
#include "support/systemRows.h"

namespace {

// Milliseconds, like OPEN_SERVER_TIME and the difference between two dates, while loginTime and
// plain numbers in a row's begin and end are seconds.
constexpr double day = 86'400'000;
// The first field is the kind of requirement, 6 for an escort, and the third is the NPC it leads
// to.
constexpr auto escort = "{6,0,8,1}";

// Empty groups stay in the result as empty lists, so a test can check by position which type or
// section a quest landed in.
std::vector<Ids> membersOf(const TaskGroups& groups)
{
    std::vector<Ids> members;
    for (const auto& group : groups) members.push_back(idsOf(*group->listData));
    return members;
}

// The player is a woman of the second career on server 12 of operator 7, which opened ten days ago.
struct Rules : QuestTest {
    Rules()
    {
        selfPlayer().career = 2;
        selfPlayer().setSex(false);
        game().platform = "7";
        game().tmpSite = "S12";
        // Login falls exactly 864000 seconds after the opening, so a limit can be placed one
        // second before it, on it or one second after it.
        config().OPEN_SERVER_TIME = 1000.0 * loginTime - 10 * day;
    }

    // Records sent earlier stay in force when a row is loaded, which is how a quest can depend on
    // quest 50 while its own row is being tried.
    static const TaskTemplateInfo& load(const QuestRow& row)
    {
        questTable({row});
        return *TaskTemplateList::getTaskTemplate(row.id);
    }
    // Rows that leave out their id get 1. The template is loaded first because the record refers
    // to it by id. The record is sent as the full list, so a quest from an earlier call is no
    // longer held; use a result before calling again.
    TaskItemInfo& hold(QuestRow row, int state, const std::vector<int>& counters = {})
    {
        row.id = std::max(row.id, 1);
        questTable({row});
        all(questRecord(row.id, state, counters));
        return *quests.getTask(row.id);
    }

    TaskStateChecker& checker = quests.taskStateChecker;
};

TEST_F(Rules, TellQuestsForNowForSoonAndForTheNextLevelApart)
{
    // Rows below name these two in "after". Quest 50 is handed in and opens what follows it; quest
    // 51 is finished but not handed in, which is not enough.
    questTable({{.id = 50}, {.id = 51}});
    all(questRecord(50, 5), questRecord(51, 4));
    std::vector<Fields> levels;
    // The row of level 31 ends in 3100. From 3050, the 50 points of award 1 just reach it, while
    // the 49 of award 2 stop at 3099. That one point separates "soon next" from "next" in the
    // cases.
    for (int level = 1; level <= 31; ++level) levels.emplace_back(level, 100, i64(100 * level));
    table("ExpTemplateList.txt", levels);
    const auto exp = [](int count) {
        return "{{" + std::to_string(MoneyType::USER_EXP) + ',' + std::to_string(count) + "}}";
    };
    table("DropCatalogTemplateList.txt", {{1, exp(50), "", ""}, {2, exp(49), "", ""}});
    selfPlayer().currentExp = 3050;

    // The text lists the checks that pass. Servers are compared as text, so 012 does not match
    // server 12, and an entry for 7 with a list narrows the bare 7 before it. Limits in seconds
    // count from the opening: login is at 864000, and a limit of exactly 864000 fails at either
    // end.
    const std::pair<QuestRow, std::string_view> cases[] = {
        {{.minLevel = 30, .maxLevel = 30, .career = 2, .sex = 2, .after = 50}, "now soon "},
        {{.maxLevel = 29}, ""},
        {{.minLevel = 31, .award = "2"}, "next"},
        {{.minLevel = 40, .award = "1"}, "soon next"},
        {{.type = 2, .minLevel = 31}, ""},
        {{.career = 1}, ""},
        {{.sex = 1}, ""},
        {{.after = 51}, ""},
        {{.minLevel = 31, .after = 52}, ""},
        {{.sites = "{{7}{9,-,[3]}}"}, "now soon "},
        {{.sites = "{{7,+,[5,12]}}"}, "now soon "},
        {{.sites = "{{7}{7,+,[012]}}"}, ""},
        {{.minLevel = 31, .sites = "{{8,+}}"}, ""},
        {{.sites = "{{7,-,[5]}{7,?}}"}, "now soon "},
        {{.sites = "{{7,-}}"}, ""},
        {{.minLevel = 31, .sites = "{{7,-}}", .award = "1"}, "next"},
        {{.minLevel = 31, .sites = "{{7,-,[12]}}"}, ""},
        {{.needs = "{51}"}, "soon "}, // this operator has neither a launcher nor a box
        {{.needs = "{57}"}, "soon "},
        {{.begin = "863999", .end = "864001"}, "now soon "},
        {{.begin = "864000"}, ""},
        {{.end = "864000"}, ""},
        {{.opened = "{{2015,6,1},0}"}, "now soon "},
        {{.opened = "{0,{2015,6,1}}"}, "soon "},
    };
    // Taken by value, because the cases are const and the id is filled in here. Sharing id 1 makes
    // each round replace the quest of the round before.
    for (auto [row, expected] : cases) {
        row.id = 1;
        const auto& quest = load(row);
        const auto passed = std::string(checker.checkCanAccept(quest) ? "now " : "")
                            + (checker.predictCanAccept(quest) ? "soon " : "")
                            + (quest.isNextMainLineTask() ? "next" : "");
        EXPECT_EQ(passed, expected) << row.minLevel << row.sites << row.needs << row.begin << row.end << row.opened;
    }
}

TEST_F(Rules, EscortsComeOneAtATimeAndThreeADay)
{
    // Quest 2 stands before quest 1 to show that the transport list is ordered by id. Quest 4 asks
    // for level 31, one above the player, so it turns up as the next main quest but not among the
    // NPC's offers.
    questTable({{.id = 2, .type = 3, .needs = escort, .from = 7},
                {.id = 1, .type = 3, .needs = escort, .from = 7},
                {.id = 3, .type = 2, .from = 7},
                {.id = 4, .from = 7, .minLevel = 31}});
    EXPECT_EQ(idsOf(TaskTemplateList::getTransportTaskList()), (Ids{1, 2}));
    EXPECT_EQ(idsOf(TaskTemplateList::isNextMainLineTask(7)), Ids{4});
    // With two of the day's three escorts used, both are still offered, behind the quest of type
    // 2. Holding one then withdraws the other as well.
    selfPlayer().setFreeInfo(3, 2);
    EXPECT_EQ(idsOf(quests.getCanAcceptTaskByNpcId(7)), (Ids{3, 1, 2}));
    all(questRecord(1, 3));
    EXPECT_EQ(idsOf(quests.getCanAcceptTaskByNpcId(7)), Ids{3});
    // Dropping the held escort leaves the count of three as the sole reason for the refusal that
    // follows.
    all();
    selfPlayer().setFreeInfo(3, 3);
    EXPECT_EQ(idsOf(quests.getCanAcceptTaskByNpcId(7)), Ids{3});
}

TEST_F(Rules, ACycleGivesTheRunningOrTheNextWindow)
{
    // One day in seven is open, so windows begin on days 0, 7 and 14. Day 10 is past the second
    // window and gets 14; 7.5 is inside it and gets 7; 8.0 is exactly its end, which already
    // counts as over, and gets 14.
    for (const auto& [age, begin] : {std::pair(10.0, 14), {7.5, 7}, {8.0, 14}, {0.5, 0}}) {
        // The opening time has to be set before the row is loaded, since the row's seconds are
        // turned into dates against it at that moment.
        const Date opened(config().OPEN_SERVER_TIME = 1000.0 * loginTime - age * day);
        const auto& quest = load({.id = 1, .begin = "0", .end = "86400", .cycleDays = 7});
        EXPECT_EQ(std::pair(quest.beginDate - opened, quest.endDate - opened),
                  std::pair(begin * day, (begin + 1) * day));
    }
}

TEST_F(Rules, OpeningAndClosingAreAnnounced)
{
    ticks->addTick(create<GameTime>().get());
    // Both times have already passed today, so the quest opens and closes at those of the next day.
    const auto& quest = load({.id = 1, .begin = "3", .end = "6", .cycleDays = 1});
    watch(bus::task(), {"taskSetState", "taskStateUpdate"});
    for (const bool open : {true, false}) {
        // The limits fall 3 and 6 seconds after the login. The steps end at 4.5 and 7.5 seconds,
        // so each crosses one limit and must bring one pair of events.
        pass(open ? 4500 : 3000);
        EXPECT_THAT(announced(), ElementsAre("taskSetState", "taskStateUpdate"));
        EXPECT_EQ(quest.getCanAccept(), open);
    }
}

TEST_F(Rules, AQuestOfTheEveningComesEveryEvening)
{
    ticks->addTick(create<GameTime>().get());
    // Puts the clock two seconds before the hour and lets four seconds go by, so the hour strikes
    // while the game ticks. The time between two calls is jumped over.
    const auto passHour = [this](int dayOfMonth, int hour) {
        GameTime::synchronise(toInt32(localTime(2024, 3, dayOfMonth, hour).milliseconds / 1000) - 2);
        pass(4000);
    };
    // The clock must stand on the 5th before the rows are read, because the windows are worked out
    // from the current time.
    passHour(5, 19);
    // A date of 0,0,0 means any day, so quest 1 repeats without a cycle. Quest 2 opens for a
    // single night, and quest 3 comes back the next night through cycleDays.
    questTable({{.id = 1, .begin = "{{0,0,0},{20,0,0}}", .end = "{{0,0,0},{21,0,0}}"},
                {.id = 2, .begin = "{{2024,3,5},{22,0,0}}", .end = "{{2024,3,6},{2,0,0}}"},
                {.id = 3, .begin = "{{2024,3,5},{23,0,0}}", .end = "{{2024,3,6},{1,0,0}}", .cycleDays = 1}});
    watch(bus::task(), {"taskSetState", "taskStateUpdate"});
    // Midnight is listed although nothing opens or closes then: the two events are expected at
    // 0:00 as well. The 6th has no entry for 22:00, since quest 2 does not return.
    const struct {
        int dayOfMonth, hour;
        Ids open;
    } hours[] = {{5, 20, {1}}, {5, 21, {}},  {5, 22, {2}}, {5, 23, {2, 3}}, {6, 0, {2, 3}}, {6, 1, {2}},
                 {6, 2, {}},   {6, 20, {1}}, {6, 21, {}},  {6, 23, {3}},    {7, 0, {3}},    {7, 1, {}}};
    for (const auto& [dayOfMonth, hour, open] : hours) {
        passHour(dayOfMonth, hour);
        EXPECT_THAT(announced(), ElementsAre("taskSetState", "taskStateUpdate")) << dayOfMonth << ", " << hour << ":00";
        EXPECT_EQ(idsOf(checker.getCanAccept()), open) << dayOfMonth << ", " << hour << ":00";
    }
}

struct BeforeTheLogin : TickingGame {};

TEST_F(BeforeTheLogin, DatesOfQuestsWait)
{
    // "[2]" counts two days from the midnight of the opening day, so an opening on 31 May at 10:00
    // gives 2 June at 0:00.
    questTable({{.id = 1, .begin = "[2]"}});
    const auto* quest = TaskTemplateList::getTaskTemplate(1);
    // The date stays invalid until the login event, which fills it into the template already
    // handed out. The opening time and the clock must therefore be set before that event.
    EXPECT_FALSE(quest->beginDate.valid());
    config().OPEN_SERVER_TIME = localTime(2023, 5, 31, 10).milliseconds;
    GameTime::synchronise(LoggedInGame::loginTime, true);
    bus::common().emit("login");
    EXPECT_EQ(quest->beginDate, localTime(2023, 6, 2));
}

// --- Queries ---

TEST_F(Rules, QuestsAreFoundByTheirNpcs)
{
    questTable({{.id = 1, .to = 7, .sortId = 2},
                {.id = 2, .to = 7, .sortId = 2},
                {.id = 3, .to = 7, .sortId = 1},
                {.id = 4, .needs = "{1,0,8,1}{1,0,8,1}{1,0,9,1}", .to = 7},
                {.id = 5, .needs = "{42,8,0,1}{42,9,0,2}{42,6,0,1}"},
                {.id = 6, .to = 7}});
    // Quest 3 leads by its lower sortId, while 2 and 1 share theirs and stand in the order of
    // their records. Quest 6 is handed in and belongs to neither list.
    all(questRecord(2, 4), questRecord(1, 4), questRecord(3, 4), questRecord(4, 3), questRecord(5, 3, {1, 1}),
        questRecord(6, 5));
    const auto [finished, unfinished] = quests.getTaskNotSubmitByNpcId(7);
    EXPECT_EQ(std::pair(idsOf(finished), idsOf(unfinished)), std::pair(Ids{3, 2, 1}, Ids{4}));
    // Two requirements of quest 4 name NPC 8, and the quest is listed once for each of them.
    EXPECT_EQ(idsOf(quests.getAcceptedDialogTaskByNpcId(8)), (Ids{4, 4}));
    // NPC 8 has reached 1 of 1, 9 stands at 1 of 2, and 6 has no counter in the record. Of these,
    // 9 alone still leads to the quest.
    EXPECT_EQ(quests.getKillNpcTaskByNpcId(9), quests.getTask(5));
    EXPECT_FALSE(quests.getKillNpcTaskByNpcId(8) || quests.getKillNpcTaskByNpcId(6));
    EXPECT_EQ(idsOf(*quests.getTasksByTypeAndState(1, 5)), Ids{6});
}

TEST_F(Rules, TheLogHasGroupsAndTheTrackerSections)
{
    // Quests 4 and 5 differ just in the number ending their link. The timer row and the message,
    // which runs for 60 seconds from the login, concern 176, and that puts quest 4 beside the
    // escort in the tracker while quest 5 falls into the last section.
    versionedTable("SystemOpenTemplateList.txt", closedSystems({176}));
    table("TimerTemplateList.txt", {{1, 176, "", "", "", "", 0, 0, "", ""}});
    receive(12404, i16(1), 1, loginTime, loginTime + 60, 2, i16(0));
    questTable({{.id = 1, .sortId = 1},
                {.id = 2, .sortId = 2},
                {.id = 3, .needs = escort, .sortId = 3},
                {.id = 4, .type = 3, .needs = "{30,0,0,1,'','Boss','117#go#176'}", .from = 7},
                {.id = 5, .type = 3, .needs = "{30,0,0,1,'','Boss','117#go#177'}", .from = 7},
                {.id = 6, .type = 5, .from = 7},
                {.id = 7, .shown = false},
                {.id = 8, .type = 9},
                {.id = 9, .minLevel = 31}});

    const auto offers = checker.getTaskVisible();
    // A group's position is the quest type less one. Quest 7 is hidden and quest 8 has a type
    // beyond the five groups, so both are left out, while quest 9 is listed before its level is
    // reached.
    EXPECT_EQ(membersOf(offers), (std::vector<Ids>{{1, 2, 3, 9}, {}, {4, 5}, {}, {6}}));
    EXPECT_EQ(offers[2]->titleData.text(), "qorv.common.dailyTask");
    // The tracker regroups the same offers: quest 9 moves to the front, escort 3 leaves the main
    // quests, and quest 6 is not shown.
    EXPECT_EQ(membersOf(quests.splitNotSubmitTasks(offers, 1).second),
              (std::vector<Ids>{{}, {9, 1, 2}, {}, {}, {3, 4}, {5}}));
    // The hidden quest 7 is still found here, so "shown" affects the log and not the quest's
    // state.
    EXPECT_EQ(idsOf(*quests.getTasksByTypeAndState(1, 2)), (Ids{7, 1, 2, 3}));
    EXPECT_EQ(quests.getCanAcceptTipTask()->taskId, 1);

    all(questRecord(1, 3), questRecord(2, 4), questRecord(3, 4), questRecord(4, 3), questRecord(5, 3),
        questRecord(6, 3), questRecord(7, 3), questRecord(8, 3));
    const auto groups = quests.getNotSubmitTasksByType();
    EXPECT_EQ(membersOf(groups), (std::vector<Ids>{{2, 3, 1}, {}, {4, 5}, {}, {6}}));
    // A finished escort goes to the very first section, ahead of the finished main quest 2, and so
    // it also becomes the tip.
    const auto [finished, unfinished] = quests.splitNotSubmitTasks(groups, 0);
    EXPECT_EQ(membersOf(finished), (std::vector<Ids>{{3}, {2}, {}, {}, {}, {}}));
    EXPECT_EQ(membersOf(unfinished), (std::vector<Ids>{{}, {1}, {}, {}, {4}, {5}}));
    EXPECT_EQ(quests.getAcceptedTipTask()->taskId, 3);
    EXPECT_FALSE(quests.getCanAcceptTipTask());
}

TEST_F(Rules, JoiningAGuildLeavesOtherCountersAlone)
{
    questTable({{.id = 1, .needs = "{200,0,0,1}"}, {.id = 2, .needs = "{2,0,0,9}"}});
    all(questRecord(1, 3), questRecord(2, 3, {6}));
    watch(*quests.getTask(1), {"taskInfoUpdate"});
    watch(bus::task(), {"taskSetState", "updateClubTask"});
    // The update writes quest 1's counter from clubId without waiting for a record: 1 before a
    // guild is set and 0 with guild 5. Quest 2 keeps the 6 of its record.
    quests.updateJoinClubTask();
    EXPECT_THAT(announced(), ElementsAre("taskInfoUpdate", "taskSetState", "updateClubTask"));
    EXPECT_THAT(quests.getTask(1)->requireCount, ElementsAre(1));
    selfPlayer().clubId = 5;
    quests.updateJoinClubTask();
    EXPECT_THAT(quests.getTask(1)->requireCount, ElementsAre(0));
    EXPECT_THAT(quests.getTask(2)->requireCount, ElementsAre(6));
}

// --- One quest ---

TEST_F(Rules, MissingCountersCountAsNone)
{
    const QuestRow row{.needs = "{4,0,900,5,'','Herbs',''}{1,0,7,1,'','Talk',''}"};
    // Five herbs are needed. A counter of 7 leaves 0 rather than -2, a counter of 2 leaves 3, and
    // having no counter gives -1, which keeps it apart from a target that is done.
    const std::pair<std::vector<int>, int> cases[] = {{{7}, 0}, {{2}, 3}, {{}, -1}};
    for (const auto& [counters, missing] : cases)
        EXPECT_EQ(hold(row, 3, counters).getTargetCountByTypeAndID(4, 900), missing);
    EXPECT_THAT(hold(row, 3).getTargets(), ElementsAre("Herbs(0/5)", "Talk"));
    EXPECT_EQ(hold(row, 3, {0, 1}).getRequire()->unitId, 7);
    EXPECT_EQ(hold(row, 3, {0, 2}).getRequire(), nullptr);
}

TEST_F(Rules, AwardsAreScaledByQuality)
{
    table("DropCatalogTemplateList.txt", {{1, "{{1,100}}", "", ""}, {2, "{{1,999}}", "", ""}});
    const auto copper = [&](int id, const char* needs, const char* award = "1") {
        return hold({.id = id, .needs = needs, .award = award}, 3).getTaskAwardMoneyByType(1);
    };
    // The award text pairs a level with an award id, and the level must match exactly. At level 30
    // the entry {30,2} pays 999, whereas entries for 29 and 31 pay nothing.
    EXPECT_EQ(copper(1, "", "{29,1}{30,2}"), 999);
    EXPECT_EQ(copper(1, "", "{29,1}{31,2}"), 0);
    // The quality is the place within a run of five ids, the first run starting at 30001. Ids
    // 30003 and 30008 are both third and pay three times 100, the fifth pays six times, and ids
    // outside the runs pay nothing.
    for (const auto& [id, money] : {std::pair(30003, 300), {30008, 300}, {30005, 600}, {30011, 0}, {5, 0}})
        EXPECT_EQ(copper(id, escort), money) << id;
    selfPlayer().transportInfo.additionRatio = 1.1;
    // In a double, 100 times 1.1 is slightly more than 110, and rounding up makes it 111.
    EXPECT_EQ(copper(30001, escort), 111);
    // Assigning a whole new value also takes back the ratio of 1.1. A robbed escort keeps 80
    // percent: 999 becomes 799.2 and is rounded up to 800.
    selfPlayer().transportInfo = {.isRobbed = true};
    EXPECT_EQ(copper(30001, escort, "2"), 800);

    // Here the quality comes from the message: 5 for quest 40001, which pays six times 999, and -1
    // for quest 40002, which pays nothing.
    receive(24009, i8(0), i8(0), 0, i16(0), i16(2), 40001, i8(5), i8(3), 40002, i8(-1), i8(3));
    EXPECT_EQ(copper(40001, "", "2"), 5994);
    EXPECT_EQ(copper(40002, "", "2"), 0);
}

TEST_F(Rules, RowsShowTheTitleOfTheirQuest)
{
    const auto text = [](ui::IAccordionItemData& item) { return cast<TextField>(item.getAccordionItem(120))->text(); };
    EXPECT_EQ(text(hold({.minLevel = 30}, 3)), "quest");
    // The entry looks up its quest by taskId when asked, so it is blank until one is set and then
    // shows the quest held just above, with its minLevel of 30.
    const auto entry = create<TaskEntrustItemInfo>();
    EXPECT_EQ(text(*entry), "");
    entry->taskId = 1;
    EXPECT_EQ(text(*entry), "questqorv.common.levelValue2(30)");
}

// --- The tracker's lines ---

struct Tracker : Rules {
    Tracker()
    {
        npcs();
        table("CollectTemplateList.txt", {gatherPoint(900)});
        table("DuplicateDoorTemplateList.txt", {{1, "door", "", 200, 50, 60, "1001|1002"}});
    }

    // Returns what each line of the tracker does, and where its teleport leads: "103:8 by 200@300,400".
    static Texts actions(TaskItemInfo& quest)
    {
        // Links, deploys and transfers run in parallel, one index for one line. A line without a
        // teleport has an empty transfer and gets no "by" part.
        const auto lines = quest.getTargetDeloyList();
        Texts texts;
        for (size_t i = 0; i < lines.links.size(); ++i) {
            texts.push_back(brief(lines.deploys.at(i).get()));
            if (const auto& to = lines.transfers.at(i))
                texts.back() +=
                    " by " + numberText(to->param1) + '@' + numberText(to->param2) + ',' + numberText(to->param3);
        }
        return texts;
    }
};

TEST_F(Tracker, EachRequirementLeadsItsOwnWay)
{
    // Targets 901 and 6 get no line at all, while NPC 9 gets one without a teleport. Kinds 42, 36
    // and 60 carry their NPC in the second field, not the third. A link written in the requirement
    // replaces the usual way, and the battle_self event overrides even that link.
    const std::pair<QuestRow, Texts> cases[] = {
        {{.needs = "{2,1002,0,1}"}, {"114:1002 by 200@50,60"}},
        {{.needs = "{2,0,0,1}"}, {"114:0"}},
        {{.needs = "{4,0,900,1}{4,0,901,1}"}, {"107:900 by 200@10,20"}},
        {{.needs = "{1,0,8,1}{1,0,6,1}{1,0,9,1}"}, {"103:8 by 200@300,400", "103:9"}},
        {{.needs = "{6,0,8,1}"}, {"103:8"}},
        {{.needs = "{42,8,0,1}{36,7,0,1}{60,9,0,1}{42,6,0,1}"},
         {"103:8 by 200@300,400", "103:7 by 100@300,400", "103:9"}},
        {{.needs = "{20,1001,0,1}{51,0,0,1}{57,0,0,1}{10,0,0,1}"}, {"5:1", "117:152", "117:152", "none"}},
        {{.needs = "{1,0,8,1,'','','117#label#20#5'}"}, {"117:20"}},
        {{.needs = "{1,0,8,1,'','','117#label#20#5'}", .event = "{battle_self}"}, {"117:152"}},
        {{.needs = "{1,0,7,1}", .event = "{battle_npc}"}, {"103:7 by 100@300,400"}},
    };
    for (const auto& [row, expected] : cases) EXPECT_EQ(actions(hold(row, 3)), expected) << row.needs;

    const auto enter = hold({.needs = "{20,1001,0,1}"}, 3).getTargetDeloyList().deploys.at(0);
    EXPECT_EQ(std::pair(enter->param2, enter->param3), std::pair(0.0, 1001.0));
    auto& launch = hold({.needs = "{51,0,0,1}"}, 3);
    // The quest itself travels in the parameter, so the very same object is expected and not an
    // equal one.
    EXPECT_TRUE(launch.getTargetDeloyList().deploys.at(0)->param.same(&launch));
    EXPECT_THAT(actions(hold({.needs = "{6,0,8,1}"}, 5)), IsEmpty());
}

TEST_F(Tracker, LinksAreNumberedByRequirement)
{
    auto& quest = hold({.needs = "{10,0,0,1,'','A',''}{10,0,0,4,'','B',''}{1,0,8,1,'','C',''}", .link = "124#More#3#x"},
                       3, {1, 2});
    // Requirement A is done at 1 of 1 and has no line, yet the link names keep counting from it: B
    // is 1 and C is 2. The lists are indexed by line, so C's transfer is at 1. The line break goes
    // before every line but the first.
    const auto lines = quest.getTargetDeloyList();
    EXPECT_THAT(lines.links, ElementsAre("<a href='event:taskDetailLink1'><u>B(2/4)</u></a>",
                                         "<br><a href='event:taskDetailLink2'><u>C</u></a>"));
    EXPECT_EQ(lines.transfers.at(1)->type, 106);
    // The transfer carries a callback, and running it leads on to the NPC of the line.
    lines.transfers.at(1)->param();
    EXPECT_THAT(led(), ElementsAre("103:8"));
    // At level 19 the line keeps its way to the NPC but loses the teleport.
    selfPlayer().setLevel(19);
    EXPECT_THAT(actions(quest), ElementsAre("none", "103:8"));

    const auto [link, deploy] = quest.getLinkDeployList();
    EXPECT_EQ(link, "<a href='event:taskDetailLink'><u>More</u></a>");
    EXPECT_EQ(brief(deploy.get()), "124:3");
    EXPECT_FALSE(hold({}, 3).getLinkDeployList().deploy);
}

TEST_F(Tracker, TheLineForHandingInGoesByKind)
{
    game().clientVersion = 3;
    // Without an NPC the line opens a panel. Type 4 opens the award panel even with an NPC, and
    // types 2 and 3 lead to theirs without a teleport. Teleports for handing in land at 340,400,
    // not at the 300,400 used for open requirements.
    const std::tuple<QuestRow, std::string, std::string> cases[] = {
        {{.to = 8}, "goForSubmitTask(Ana)", "103:8 by 200@340,400"},
        {{.id = 1008, .to = 8}, "goForSubmitTask(Ana)", "133:8 by 200@340,400"},
        {{.to = 9}, "goForSubmitTask(Ana)", "103:9"},
        {{.to = 6}, "goForSubmitTask()", "103:6"},
        {{}, "openForTaskPanel", "117:152"},
        {{.type = 2, .to = 8}, "goForSubmitTask(Ana)", "103:8"},
        {{.type = 3}, "openForTaskPanel", "117:152"},
        {{.type = 3, .needs = escort, .to = 8}, "goForSubmitTask(Ana)", "103:8"},
        {{.type = 4, .to = 8}, "openForAwardPanel", "117:153"},
        {{.type = 5}, "openForTaskPanel", "117:152"},
        {{.type = 5, .to = 8}, "goForSubmitTask(Ana)", "103:8 by 200@340,400"},
    };
    for (const auto& [row, caption, action] : cases) {
        auto& quest = hold(row, 4);
        EXPECT_THAT(quest.getTargetDeloyList().links,
                    ElementsAre("<a href='event:taskDetailLink0'><u>qorv.followTask.archor." + caption + "</u></a>"));
        EXPECT_THAT(actions(quest), ElementsAre(action)) << row.type;
    }
}

} // namespace
