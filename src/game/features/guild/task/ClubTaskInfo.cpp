/*
 * Answers questions about the guild's task board, shows its state in the timers panel and lets the
 * player pay to finish a task. showTimer() builds the panel entry from the finished count and the
 * first running task. A click to clear that task's time goes through speedUp(), which asks for
 * confirmation, and payFor(), which checks the board and the money before it sends the request.
 */
#include "game/features/guild/task/ClubTaskInfo.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/notice.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/module/ModuleOpenUtil.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/openData.h"
#include "game/core/service/PathManager.h"
#include "game/core/service/settings.h"
#include "game/features/guild/clubHelpers.h"
#include "game/features/guild/task/ClubTaskMessages.h"
#include "game/features/hud/SceneCDGlobal.h"
#include "game/features/mall/topUp.h"
#include "game/features/player/SelfPlayerInfo.h"

namespace {

// The board may have changed since `task` was shown. Only a task with the same number and the same end is the same.
bool isOnBoard(const ClubTaskInfoItem& task)
{
    return std::ranges::any_of(game().clubTaskInfo->list, [&](const auto& held) {
        return held->taskIndex == task.taskIndex && held->finishTime == task.finishTime;
    });
}

bool payFor(const Ref<ClubTaskInfoItem>& task)
{
    // Checked when the player confirms, as the board may have been replaced or the task may have
    // ended while the question was open.
    if (!isOnBoard(*task) || task->restTime() == 0) return false;
    // The cost is worked out again here, so it may be lower than the one in the question if time
    // has passed.
    if (task->speedUpCost() > selfPlayer().userMoney->yuanBao) {
        GotoChargeAlert::show();
        return false;
    }
    SpeedUpClubTaskHandler::send(task->taskIndex);
    return true;
}

void speedUp(const Ref<ClubTaskInfoItem>& task)
{
    confirmBySetting(SettingType::CLUB_TASK_SPEEDUP,
                     LanguageManager::getWord("tarne.club.tips_speedUpTaskAlert", task->speedUpCost()),
                     [task] { return payFor(task); });
}

} // namespace

uint32_t ClubTaskInfoItem::color() const
{
    return CategoryType::getQualityColor(quality);
}

std::string ClubTaskInfoItem::iconUrl() const
{
    // Type 0 has no icon and gives an empty path.
    return taskType == 0 ? "" : api().pathManager->getOtherIconPath("bprw_" + std::to_string(taskType));
}

int ClubTaskInfoItem::restTime() const
{
    return club::secondsLeft(finishTime, -1);
}

int ClubTaskInfoItem::speedUpCost() const
{
    constexpr int64_t secondsPerIngot = 300;
    // Rounds up to whole ingots: 1 to 300 seconds cost 1, 301 cost 2, and 0 cost nothing.
    return static_cast<int>((restTime() + secondsPerIngot - 1) / secondsPerIngot);
}

bool ClubTaskInfo::checkCanGetData() const
{
    // After clear() the list is empty, so a new board may be asked for on the same day.
    return list.empty() || GameTime::currServerDate().local().day != lastUpdateDate.local().day;
}

int ClubTaskInfo::restRefreshTime() const
{
    // The cap of 3,599 seconds is 59:59, so the result stays below a full hour.
    return std::min(club::secondsLeft(nextRefreshTime, -1), 3599);
}

bool ClubTaskInfo::checkHasTaskUnFinish() const
{
    return std::ranges::any_of(list, &ClubTaskInfoItem::isAccept);
}

bool ClubTaskInfo::checkHasTaskFinish() const
{
    return std::ranges::any_of(list, &ClubTaskInfoItem::isFinish);
}

void ClubTaskInfo::showTimer() const
{
    const int left = totleMaxNum - finishNum;
    // The entry goes away once the day's tasks are used up, even if a task is still in the list.
    if (left <= 0) return SceneCDGlobal::removeIcon(SceneCDId::CLUB_TASK);

    // With 3 of 10 tasks finished the text ends in "7/10".
    const std::string text = LanguageManager::getWord("qorv.core.socketHandlers.club.task.GetClubTaskInfoHandler.lan0")
                             + std::to_string(left) + '/' + std::to_string(totleMaxNum);
    SceneCDinfo entry;
    entry.id = SceneCDId::CLUB_TASK;
    entry.moduleId = ModuleType::CLUB;
    entry.textArr = {text, text};
    entry.openNum = left;
    entry.clickHandler = [] { ModuleOpenUtil::open(ModuleType::CLUB, ToClubData::PT_TASK_PANEL); };
    // Takes the first task with time left. If there is none, the entry has neither a time nor a
    // way to clear it.
    const auto running = std::ranges::find_if(list, [](const auto& task) { return task->restTime() > 0; });
    if (running != list.end()) {
        entry.time = (*running)->restTime();
        // The lambda holds the task by Ref, so it outlives a new board. payFor() then finds out
        // whether the task is still on it.
        entry.clearCDHandler = [task = *running] { speedUp(task); };
    }
    SceneCDGlobal::addCD(entry);
}

void ClubTaskInfo::clear()
{
    list.clear();
    SceneCDGlobal::removeIcon(SceneCDId::CLUB_TASK);
}
