/*
 * Combines small yes-or-no tests on a quest template with the player's level, career and quests,
 * the operator and server, and the server's time. TaskTemplateInfo::getCanAccept() covers the
 * template's own conditions; the checker adds stillToTake(), which asks the quest list or the
 * bounty board. Nothing is cached here, so each call reflects the current state, but the date
 * tests rely on resolveDates() having run before.
 */
#include "game/features/quest/TaskStateChecker.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/clock/GameTime.h"
#include "game/core/clock/moments.h"
#include "game/core/common/characters.h"
#include "game/core/service/PathManager.h"
#include "game/features/loot/DropTemplateList.h"
#include "game/features/player/PlayerCodes.h"
#include "game/features/player/PlayerTables.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/quest/TaskAccordionData.h"
#include "game/features/quest/TaskAwardInfo.h"
#include "game/features/quest/TaskItemList.h"
#include "game/features/vip/SelfVipPlayerInfo.h"
#include "runtime/base/lists.h"

// getCanAccept(), predictCanAccept() and isNextMainLineTask() combine these tests. They differ on purpose.
namespace {

using Quest = TaskTemplateInfo;

bool lacksLevels(const Quest& quest)
{
    return quest.minLevel != 0 && selfPlayer().level() < quest.minLevel;
}

// Compares experience totals: if the next level begins at 1000 and the award gives 300, the answer
// is true from 700 on. Without a drop template the award counts as 0, and without a row for the
// next level the answer is false.
bool awardBringsLevel(const Quest& quest)
{
    const auto* next = ExpList::get(selfPlayer().level() + 1);
    const auto* award = DropTemplateList::getTemplate(quest.awardId);
    return next && selfPlayer().currentExp >= next->totalExp - (award ? award->exp() : 0);
}

// How a site list covers the current server: not at all, through an entry for the whole operator,
// or by its own number.
enum class Named { no, asOperator, asServer };

// With operator 8 listed for servers 12 and 15, server 12 gives asServer and server 13 gives no.
// An entry without numbers gives asOperator.
Named named(const Quest::Sites& sites)
{
    const auto it = sites.find(game().platform);
    if (it == sites.end()) return Named::no;
    if (it->second.empty()) return Named::asOperator;
    return holds(it->second, siteNumber()) ? Named::asServer : Named::no;
}

bool included(const Quest& quest)
{
    return quest.platformSiteInclude.empty() || named(quest.platformSiteInclude) != Named::no;
}

bool suitsPlayer(const Quest& quest)
{
    if (quest.preTaskId != 0) {
        const auto before = game().taskInfo->getTask(quest.preTaskId);
        // A previous quest that the player's list doesn't hold counts as not done.
        if (!before || before->state() != TaskStateType::SUBMITED) return false;
    }
    return (quest.needCareer == 0 || quest.needCareer == selfPlayer().career)
           && (quest.needSex == 0 || quest.needSex == selfPlayer().getSex());
}

bool escortBarred()
{
    return selfPlayer().freeCount(FreeInfoConst::ESCORT_COUNT) >= PlayerConfig::ESCORTS_A_DAY
           || game().taskInfo->getTransportTask();
}

// Returns whether the quest's time has begun and hasn't ended. At both dates themselves it doesn't run.
bool inItsTime(const Quest& quest)
{
    const Date now = GameTime::currServerDate();
    return (!quest.beginDate.valid() || quest.beginDate < now) && (!quest.endDate.valid() || quest.endDate > now);
}

// Checks the conditions that getCanAccept() and predictCanAccept() have in common.
bool onOffer(const Quest& quest)
{
    if (quest.maxLevel != 0 && selfPlayer().level() > quest.maxLevel) return false;
    if (quest.isTransportTask() && escortBarred()) return false;
    if (quest.type == TaskType::REWARD && !game().awardTaskInfo->containTask(quest.taskId)) return false;
    // Here an exclusion of the whole operator bars the quest as much as one of the single server;
    // isNextMainLineTask() heeds the latter alone.
    return included(quest) && named(quest.platformSiteExclude) == Named::no && suitsPlayer(quest) && inItsTime(quest);
}

// Returns whether the quest hasn't been taken yet. For bounties only the bounty board decides.
bool stillToTake(const Quest& quest)
{
    if (quest.type == TaskType::REWARD) {
        auto& board = *game().awardTaskInfo;
        return board.finishCount < SelfVipPlayerInfo::maxAwardTaskNum()
               && board.getTaskState(quest.taskId) == TaskStateType::CANACCEPT;
    }
    const auto held = game().taskInfo->getTask(quest.taskId);
    // A held entry doesn't by itself mean that the quest was taken: one that doesn't exist yet and
    // is in state CANACCEPT still leaves it open.
    return !held || (!held->isExist() && held->state() == TaskStateType::CANACCEPT);
}

} // namespace

bool TaskTemplateInfo::getCanAccept() const
{
    if (lacksLevels(*this) || !onOffer(*this)) return false;
    if (isLauncherTask() && api().pathManager->getLauncherPath().empty()) return false;
    if (isBoxTask() && api().pathManager->getBoxPath().empty()) return false;
    // The window is compared with the day the server opened, not with the current time.
    return OpenWindow{openBeginDate, openEndDate}.holds(Date(config().OPEN_SERVER_TIME));
}

// Requires that levels are missing, so it can't be true together with getCanAccept(). Dates and
// `maxLevel` aren't looked at.
bool TaskTemplateInfo::isNextMainLineTask() const
{
    return type == TaskType::MAINLINE && lacksLevels(*this) && included(*this)
           && named(platformSiteExclude) != Named::asServer && suitsPlayer(*this);
}

bool TaskStateChecker::checkCanAccept(const TaskTemplateInfo& quest) const
{
    return quest.getCanAccept() && stillToTake(quest);
}

bool TaskStateChecker::predictCanAccept(const TaskTemplateInfo& quest) const
{
    return (!lacksLevels(quest) || awardBringsLevel(quest)) && onOffer(quest) && stillToTake(quest);
}

TaskTemplates TaskStateChecker::getCanAccept() const
{
    return TaskTemplateList::where([this](const Quest& quest) { return checkCanAccept(quest); });
}

Ref<TaskTemplateInfo> TaskStateChecker::getNextMainLineTask() const
{
    // where() sorts by id, so the front is the lowest id.
    const auto quests = TaskTemplateList::where(&Quest::isNextMainLineTask);
    return quests.empty() ? nullptr : quests.front();
}

TaskGroups TaskStateChecker::getTaskVisible() const
{
    auto groups = TaskAccordionData::groupsOf(TaskType::getTaskTypes());
    for (const auto& [id, quest] : TaskTemplateList::getTemplateList())
        if (quest->canShowInFollow() && (checkCanAccept(*quest) || quest->isNextMainLineTask()))
            TaskAccordionData::addTo(groups, quest->type, quest);
    return groups;
}
