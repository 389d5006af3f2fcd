/*
 * Turns the rows of the quest table into shared TaskTemplateInfo objects and keeps their dates in
 * step with the server's clock. setup() parses the rows first, keeping the date texts raw, and
 * resolves them once the clock is set. From then on resolveDates() runs again at the daily refresh
 * and when a registered moment arrives, and the module's events are emitted after it. The lookups
 * read the same per-game state, and the NPC lists combine where() with a test from the quest or
 * from TaskStateChecker.
 */
#include "game/features/quest/TaskTemplateInfo.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/GameTime.h"
#include "game/core/clock/moments.h"
#include "game/core/clock/units.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/common/tableTexts.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/quest/TaskItemList.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

#include <cmath>

namespace {

constexpr size_t nowhere = std::string_view::npos;

// Both indexes share the quest objects. A row whose id comes again drops out of `byId` but stays
// in `byType`.
struct State {
    Table<int64_t, Ref<TaskTemplateInfo>> byId;
    std::map<int, TaskTemplates> byType;
    int32_t resolvedAt = 0; // server time at which the quests' dates were computed
};
PerGame<State> state;

// Splits a requirement into its fields. Of ids in brackets only the first is kept: "4,0,[901,902],5" reads as
// "4,0,901,5".
Texts requirementFields(std::string_view text)
{
    const size_t open = text.find('[');
    // Without a '[' `open` is npos and this search fails too, so the one test below covers both
    // brackets.
    const size_t close = text.find(']', open);
    if (close == nowhere) return split(text, ",");
    // In "4,0,[901,902],5" the brackets are at 4 and 12 and the first id ends at 8, which leaves
    // "4,0,", "901" and ",5" to join.
    const size_t firstEnd = text.find_first_of(",]", open);
    return split(std::string(text.substr(0, open))
                     .append(text.substr(open + 1, firstEnd - open - 1))
                     .append(text.substr(close + 1)),
                 ",");
}

// Returns the texts within the innermost braces.
Texts innermostRuns(std::string_view text)
{
    Texts runs;
    for (size_t open = text.find('{'); open != nowhere;) {
        const size_t next = text.find_first_of("{}", open + 2);
        const bool closed = next != nowhere && text[next] == '}';
        if (closed) runs.emplace_back(text.substr(open + 1, next - open - 1));
        open = text.find('{', closed ? next : open + 1);
    }
    return runs;
}

std::vector<int> idList(std::string text)
{
    std::erase_if(text, [](unsigned char c) { return std::isspace(c) != 0; });
    return listedInts(text);
}

TaskTemplates offeredAt(int64_t npcId, const std::function<bool(const TaskTemplateInfo&)>& test)
{
    auto quests = TaskTemplateList::where([&](const auto& quest) { return quest.acceptNpc == npcId && test(quest); });
    // where() delivers the quests by id, and the sort must keep that order within a kind.
    sortBy(quests, asc(&TaskTemplateInfo::type));
    return quests;
}

void announceOffers()
{
    bus::task().emit(TaskModuleEvent::TASK_SETSTATE);
    bus::task().emit(TaskModuleEvent::TASK_STATE_UPDATE);
}

void resolveAllDates()
{
    state->resolvedAt = GameTime::currServerTime();
    for (const auto& [type, quests] : state->byType)
        for (const auto& quest : quests) quest->resolveDates();
}

// The clock calls this at two seconds in a row. The second call does nothing.
void beginDay()
{
    // `resolvedAt` tells the two calls apart, because the first one renews it in
    // resolveAllDates().
    if (!cycleTest(CommonConfig::REFRESH_TIME_3())(state->resolvedAt)) return;
    resolveAllDates();
    announceOffers();
}

} // namespace

// --- A requirement ---

void TaskRequireTemplateInfo::parseData(std::string_view text)
{
    const Texts fields = requirementFields(inner(text));
    requireType = intAt(fields, 0);
    requireMapID = numberAt(fields, 1);
    unitId = numberAt(fields, 2);
    requireCount = intAt(fields, 3);
    content = fields.size() > 4 ? split(inner(fields[4]), "||") : Texts();
    target = inner(textAt(fields, 5));
    targetEvent = inner(textAt(fields, 6));
}

std::string TaskRequireTemplateInfo::targetText(int counted) const
{
    if (!TaskConditionType::canShowRequireCount(requireType)) return target;
    return target + '(' + std::to_string(counted) + '/' + std::to_string(requireCount) + ')';
}

// --- A quest ---

void TaskTemplateInfo::parseData(ByteReader& row)
{
    // The reads must follow the order of the columns; even unused ones are read so that the next
    // ones stay aligned.
    taskId = tableNumber(row);
    type = row.i32();
    title = row.text();
    acceptContent = row.text();
    row.text();
    minLevel = row.i32();
    maxLevel = row.i32();
    parseSites(row.text());
    needCareer = row.i32();
    needSex = row.i32();
    needCopper = row.i32();
    needItemID = tableNumber(row);
    needItemNum = row.i32();
    preTaskId = tableNumber(row);
    nextTaskId = tableNumber(row);
    beginText_ = row.text();
    endText_ = row.text();
    openText_ = row.text();
    acceptNpc = tableNumber(row);
    acceptDialog = splitTrimmed(row.text(), "||");
    acceptStoryID = row.i32();
    const Texts acceptEvent = split(inner(row.text()), ",");
    acceptEventType = acceptEvent.front();
    acceptEventParams.assign(acceptEvent.begin() + 1, acceptEvent.end());
    acceptDeploys = DeployItemInfo::parseList(row.text());
    finishStoryID = row.i32();
    submitNpc = tableNumber(row);
    submitDialog = splitTrimmed(row.text(), "||");
    submitStoryID = row.i32();
    submitEvent = row.text();
    submitDeploys = DeployItemInfo::parseList(row.text());
    parseAward(row.text());
    showRewardIds = idList(row.text());
    sortId = row.i32();
    canShow = row.flag();
    canAutoFinish = row.flag();
    // braceRuns() leaves out the braces, and they are put back because the requirement's parser
    // strips an outer pair.
    for (const auto& run : braceRuns(row.text())) requireList.emplace_back().parseData('{' + run + '}');
    linkEvent = row.text();
    roundContent = row.text();
    // Widened before the multiplication, which could overflow 32 bits: 7 days become 604800
    // seconds.
    cycleDay = int64_t{row.i32()} * secondsPerDay;
    row.text();
}

// Reads a text such as "{{7}{8,+,[12,15]}{9,-}}": operator 7, two servers of operator 8, and not operator 9.
void TaskTemplateInfo::parseSites(std::string_view text)
{
    for (const auto& run : innermostRuns(inner(text))) {
        const Texts parts = split(run, ",");
        const std::string sign = parts.size() > 1 ? parts[1] : "+";
        if (sign != "+" && sign != "-") continue;
        // The subscript creates the operator's entry even when no servers follow, and named()
        // reads such an empty list as the whole operator.
        Texts& sites = (sign == "+" ? platformSiteInclude : platformSiteExclude)[parts[0]];
        if (parts.size() < 3) continue;
        // The server list holds commas itself, so it's cut from the run and not taken from
        // `parts`: in "8,+,[12,15]" it begins at 1 + 1 + 2 = 4.
        const auto listed = inner(std::string_view(run).substr(parts[0].size() + sign.size() + 2));
        std::ranges::move(listedTexts(listed), std::back_inserter(sites));
    }
}

// Reads "1203", or "{30,1203}{40,1204}" with a catalogue for each level.
void TaskTemplateInfo::parseAward(std::string_view text)
{
    if (text.find_first_not_of("0123456789") == nowhere) awardId = toInt(text);
    for (const auto& [level, id] : intPairs(text)) levelAwards[level] = id;
}

void TaskTemplateInfo::resolveDates()
{
    // Drops the registrations of the previous run, which would otherwise pile up or fire for
    // outdated moments.
    GameTime::unregisterAccurateTime({this, &TaskTemplateInfo::announceMoment});
    const Date now = GameTime::currServerDate();
    // Parsing the texts anew keeps the shifts below from adding up over repeated calls.
    beginDate = parseMoment(beginText_);
    endDate = parseMoment(endText_);
    if (cycleDay > 0) {
        // The dates become those of the running occurrence, or else of the next one.
        const double cycle = 1000.0 * static_cast<double>(cycleDay);
        // With a 7-day cycle and dates at days 0 and 2, day 15 gives a shift of 14 and so the
        // running occurrence, 14 to 16. On day 17 that one is over, and the next line makes it 21
        // to 23. A first occurrence still ahead isn't moved.
        double passed = beginDate < now ? std::floor((now - beginDate) / cycle) * cycle : 0;
        if (endDate + passed <= now) passed += cycle;
        beginDate = beginDate + passed;
        endDate = endDate + passed;
    }
    // Dates that have passed need no call. A cycling quest gets its next pair when
    // announceMoment() resolves again.
    for (const Date moment : {beginDate, endDate})
        if (moment > now) GameTime::registerAccurateTime(moment, {this, &TaskTemplateInfo::announceMoment});

    const OpenWindow window = parseOpenWindow(openText_);
    openBeginDate = window.from;
    openEndDate = window.to;
}

void TaskTemplateInfo::announceMoment()
{
    // Resolving comes first so that listeners find the new dates. `resolvedAt` stays as it is, so
    // the daily refresh still runs.
    resolveDates();
    announceOffers();
}

int TaskTemplateInfo::taskAwardId() const
{
    const auto it = levelAwards.find(selfPlayer().level());
    return it == levelAwards.end() ? awardId : it->second;
}

std::string TaskTemplateInfo::getTargetAt(size_t index) const
{
    return index < requireList.size() ? requireList[index].targetText(0) : "";
}

Texts TaskTemplateInfo::getTargets() const
{
    Texts targets;
    for (const auto& require : requireList) targets.push_back(require.targetText(0));
    return targets;
}

const TaskRequireTemplateInfo* TaskTemplateInfo::getRequireByNpcId(int64_t id) const
{
    // `unitId` is not-a-number where the table has none, and that equals no id, so such
    // requirements are passed over.
    return firstWith(requireList, &TaskRequireTemplateInfo::unitId, static_cast<double>(id));
}

bool TaskTemplateInfo::asksFor(int requireType) const
{
    return std::ranges::find(requireList, requireType, &TaskRequireTemplateInfo::requireType) != requireList.end();
}

Value TaskTemplateInfo::property(std::string_view name) const
{
    if (name == "taskId") return taskId;
    if (name == "sortId") return sortId;
    return {};
}

// --- The table ---

void TaskTemplateList::setup(ByteReader& in)
{
    readVersionedTable(in, [&](ByteReader& row) {
        const auto quest = create<TaskTemplateInfo>();
        quest->parseData(row);
        state->byId.add(quest->taskId, quest);
        state->byType[quest->type].push_back(quest);
    });
    // Resolving needs the server's time, which may not be known yet while the table loads.
    whenClockSet([] {
        resolveAllDates();
        GameTime::registerTime(CommonConfig::REFRESH_TIME_3(), beginDay);
    });
}

const Table<int64_t, Ref<TaskTemplateInfo>>& TaskTemplateList::getTemplateList()
{
    return state->byId;
}

TaskTemplateInfo* TaskTemplateList::getTaskTemplate(int64_t taskId)
{
    return rowAt(state->byId, taskId);
}

const TaskTemplates& TaskTemplateList::getTaskByType(int type)
{
    // For a kind without quests the subscript inserts an empty list, so the reference is valid.
    return state->byType[type];
}

TaskTemplates TaskTemplateList::where(const std::function<bool(const TaskTemplateInfo&)>& test)
{
    TaskTemplates quests;
    for (const auto& [id, quest] : state->byId)
        if (test(*quest)) quests.push_back(quest);
    return quests;
}

TaskTemplates TaskTemplateList::getTransportTaskList()
{
    return where(&TaskTemplateInfo::isTransportTask);
}

TaskTemplates TaskTemplateList::getCanAcceptTaskByNpcId(int64_t npcId)
{
    // The checker also leaves out quests already taken, which the quest's own getCanAccept()
    // doesn't.
    return offeredAt(npcId, [](const auto& quest) { return game().taskInfo->taskStateChecker.checkCanAccept(quest); });
}

TaskTemplates TaskTemplateList::isNextMainLineTask(int64_t npcId)
{
    return offeredAt(npcId, &TaskTemplateInfo::isNextMainLineTask);
}
