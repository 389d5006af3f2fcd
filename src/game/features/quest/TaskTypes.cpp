/*
 * Turns the codes of quest kinds, states and accept events into display words from
 * LanguageManager, and requests the battle tied to taking a quest.
 */
#include "game/features/quest/TaskTypes.h"

#include "game/core/service/LanguageManager.h"
#include "game/features/quest/TaskMessages.h"
#include "game/features/quest/TaskTemplateInfo.h"
#include "runtime/base/lists.h"

namespace {

// `kinds` must keep the order of the TaskType codes, since type - MAINLINE is its index: 3 with
// "_s" gives the key "qorv.common.daily_s". The range test guards that index.
std::string kindWord(int type, const char* ending)
{
    constexpr const char* kinds[] = {"mainLine", "branchLine", "daily", "reward", "activity"};
    if (type < TaskType::MAINLINE || type > TaskType::ACTIVITY) return {};
    return LanguageManager::getWord(std::string("qorv.common.") + kinds[type - TaskType::MAINLINE] + ending);
}

} // namespace

std::string TaskType::getNameByType(int type)
{
    return kindWord(type, "Task");
}

std::string TaskType::getNameByType2(int type)
{
    return kindWord(type, "");
}

std::string TaskType::getNameByType3(int type)
{
    return kindWord(type, "_s");
}

std::string TaskStateType::getStrByState(int state)
{
    if (state < CANNOTACCEPT || state > FAILED) return {};
    // The keys count from CANNOTACCEPT, so SUBMITED gives "lan4"; ERROR gives no text.
    return LanguageManager::getWord("qorv.core.data.task.TaskStateType.lan" + std::to_string(state - CANNOTACCEPT));
}

bool TaskConditionType::canShowRequireCount(int type)
{
    // Types not listed here, new ones included, show a count.
    constexpr int uncounted[] = {DIALOG, TRANSPORT, GUILD_CONTRIBUTE, FAVORITE, LAUNCHER, BOX, JOIN_CLUB, FILL};
    return !holds(uncounted, type);
}

std::string TaskAcceptEventType::getStrByType(std::string_view type)
{
    return startsAtOnce(type) ? LanguageManager::getWord("qorv.core.data.task.TaskAcceptEventType.lan0") : "";
}

void TaskAcceptEventType::triggerEvent(const TaskTemplateInfo* quest)
{
    // A null quest or one without a battle sends nothing.
    if (quest && (startsAtOnce(quest->acceptEventType) || quest->acceptEventType == BATTLE_NPC))
        TaskFightSocketHandler::sendFight(quest->taskId);
}
