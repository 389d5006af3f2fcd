/*
 * Holds one quest of the player: its flags, its guide and its progress. The flag setters act only
 * when the value changes; setExist() and setFinish() then run or stop the guide and tell the rest
 * of the game over the buses. isNew and isNewFinish have to be set before those two are called, as
 * they decide whether the steps for a fresh change run. The guide walks through acceptDeploys,
 * with step_ as its place, driven by two bus events. Texts, remaining counts and award money are
 * worked out from the template and the counters.
 */
#include "game/features/quest/TaskItemInfo.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/common/types/CategoryType.h"
#include "game/features/deploy/DeployEventManager.h"
#include "game/features/loot/DropTemplateList.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/quest/TaskAwardInfo.h"
#include "game/features/quest/TaskItemList.h"
#include "game/features/tips/GuideTip.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

#include <cmath>

namespace {

// Returns whether the guide may enter the step, or leave it backwards, on an event with that key. Only a guide tip asks
// for its own key.
bool opensTo(const DeployItemInfo& step, const Value& key)
{
    return step.type != DeployEventType::GUIDE_TIP || step.param1 == key.toInt();
}

template <class Factors> double factorOf(const Factors& factors, int64_t quality)
{
    // A quality outside the list gives the factor 0, and so no money.
    return quality >= 0 && quality < std::ssize(factors) ? factors[static_cast<size_t>(quality)] : 0;
}

} // namespace

TaskTemplateInfo* TaskItemInfo::getTemplate() const
{
    // Once found, the template is kept, so taskId has to be set before the first call. A failed
    // search is repeated next time.
    if (!template_) template_ = TaskTemplateList::getTaskTemplate(taskId);
    return template_.get();
}

const TaskTemplateInfo& TaskItemInfo::row() const
{
    // An unknown quest reads as a template with default values, so callers needn't check for
    // nullptr.
    static const TaskTemplateInfo blank;
    return getTemplate() ? *template_ : blank;
}

int TaskItemInfo::sortId() const
{
    return row().sortId;
}

// --- Flags ---

void TaskItemInfo::setState(int state)
{
    // changed() comes first because it stores the value, which must happen even for a quest that
    // isn't in the player's list.
    if (changed(state_, state) && game().taskInfo->getTaskExist(taskId))
        bus::task().emit(TaskModuleEvent::TASK_STATE_UPDATE, taskId);
}

void TaskItemInfo::setExist(bool exists)
{
    if (!changed(exists_, exists)) return;
    // Removing the quest from the list may drop the last other reference, and the code below still
    // uses this object.
    const Ref<TaskItemInfo> alive = this;
    if (!exists) {
        game().taskInfo->removeTask(taskId);
        endGuide();
        // While the game is at a guide step, the tip on show is left alone.
        if (game().guideStep() != 0) return;
        GuideTip::getInstance().hide();
        return game().setGuideTipInfo(nullptr);
    }
    if (isNew) {
        if (row().needPreGuide()) {
            // The listeners are added before the first step runs, so that a step which announces
            // the next one at once is heard.
            bus::common().on(CommonModuleEvent::GOTO_NEXT_DEPLOY, this, &TaskItemInfo::nextStep);
            bus::common().on(CommonModuleEvent::GOTO_LAST_DEPLOY, this, &TaskItemInfo::previousStep);
            runStep(0);
        }
        selfPlayer().taskAccept(toInt32(taskId));
        if (row().isTransportTask()) bus::scene().emit(SceneModuleEvent::WALKTONPC, row().submitNpc);
    }
    if (game().taskInfo->getTask(taskId)) bus::task().emit(TaskModuleEvent::TASK_ADD, taskId);
}

void TaskItemInfo::setFinish(bool finished)
{
    if (!changed(finished_, finished)) return;
    const Ref<TaskItemInfo> alive = this;
    if (!finished) {
        if (exists_) bus::task().emit(TaskModuleEvent::TASK_ADD, taskId);
    } else if (isNewFinish) {
        // Without isNewFinish the flag is stored and none of this happens.
        if (game().guideStep() == 0) GuideTip::getInstance().hide();
        for (const auto& step : row().submitDeploys) DeployEventManager::handle(step);
        selfPlayer().taskSubmit(toInt32(taskId));
        bus::task().emit(TaskModuleEvent::TASK_FINISH, this);
        bus::common().off(CommonModuleEvent::GOTO_NEXT_DEPLOY, this, &TaskItemInfo::nextStep);
    }
}

void TaskItemInfo::setEntrusting(bool entrusting)
{
    if (changed(entrusting_, entrusting)) bus::task().emit(TaskModuleEvent::TASK_ENTRUST_UPDATE, taskId);
}

// --- The guide ---

// step_ is set first, because a step may announce the next one while it runs.
void TaskItemInfo::runStep(size_t step)
{
    step_ = step;
    // The index isn't checked here: callers must keep it below the size of acceptDeploys.
    DeployEventManager::handle(row().acceptDeploys[step]);
}

void TaskItemInfo::nextStep(DataEvent& event)
{
    if (!exists_ || finished_) return;
    const auto& steps = row().acceptDeploys;
    // With three steps the last is number 2; an event there ends the listening, as 3 >= 3.
    if (step_ + 1 >= steps.size())
        bus::common().off(CommonModuleEvent::GOTO_NEXT_DEPLOY, this, &TaskItemInfo::nextStep);
    else if (opensTo(*steps[step_ + 1], event.data))
        runStep(step_ + 1);
}

void TaskItemInfo::previousStep(DataEvent& event)
{
    if (exists_ && !finished_ && step_ > 0 && opensTo(*row().acceptDeploys[step_], event.data)) runStep(step_ - 1);
}

void TaskItemInfo::endGuide()
{
    step_ = 0;
    bus::common().off(CommonModuleEvent::GOTO_NEXT_DEPLOY, this, &TaskItemInfo::nextStep);
    bus::common().off(CommonModuleEvent::GOTO_LAST_DEPLOY, this, &TaskItemInfo::previousStep);
}

// --- Requirements and award ---

Texts TaskItemInfo::getTargets() const
{
    Texts targets;
    for (size_t i = 0; i < requirements().size(); ++i) targets.push_back(getTargetAt(i));
    return targets;
}

std::string TaskItemInfo::getTargetAt(size_t index) const
{
    return index < requirements().size() ? requirements()[index].targetText(counter(index)) : "";
}

bool TaskItemInfo::isTargetFinish(size_t index) const
{
    return index < requirements().size() && requirements()[index].requireCount <= counter(index);
}

int TaskItemInfo::getTargetCountByTypeAndID(int type, int64_t unitId) const
{
    // There may be fewer counters than requirements, so the shorter list sets the end. With 10
    // required and 4 reached the result is 6; 0 means done, and -1 that nothing matches.
    for (size_t i = 0; i < std::min(requirements().size(), requireCount.size()); ++i) {
        const auto& require = requirements()[i];
        if (require.requireType == type && require.unitId == static_cast<double>(unitId))
            return isTargetFinish(i) ? 0 : wrappedDifference(require.requireCount, requireCount[i]);
    }
    return -1;
}

const TaskRequireTemplateInfo* TaskItemInfo::getRequire() const
{
    for (size_t i = 0; i < requirements().size(); ++i) {
        const auto& require = requirements()[i];
        if (require.requireType == TaskConditionType::DIALOG && require.requireCount >= counter(i)) return &require;
    }
    return nullptr;
}

int TaskItemInfo::getTaskAwardMoneyByType(int moneyType) const
{
    // getTemplate() also fills template_, which the code below uses without a check. Without a
    // template there is no award, and the method returns first.
    const auto* award = getTemplate() ? DropTemplateList::getTemplate(template_->taskAwardId()) : nullptr;
    if (!award) return 0;
    double money = award->getItemNum(moneyType);
    if (template_->isTransportTask()) {
        // Escort quests come in two sets, each with a quest for every quality.
        constexpr int64_t qualities = std::ssize(CategoryType::TRANSPORT_BRAND) + 1;
        // If there were five qualities, the quest 7 above TRANSPORT_TASK would belong to the
        // second set and have quality 7 - 5 = 2.
        int64_t quality = taskId - CategoryType::TRANSPORT_TASK;
        if (quality > qualities) quality -= qualities;
        const auto& escort = selfPlayer().transportInfo;
        money =
            money * factorOf(CategoryType::TRANSPORT_RATIO, quality) * escort.transportRatio() * escort.additionRatio;
    } else if (const auto* offer = game().awardTaskInfo->getTaskById(taskId)) {
        money *= factorOf(CategoryType::AWARD_TASK_RATIO, offer->quality);
    }
    // Rounding up comes last, on the whole product: 10 times 1.25 gives 13.
    return toInt32(std::ceil(money));
}

Ref<DisplayObject> TaskItemInfo::getAccordionItem(int width)
{
    return ui::accordionRow(row().title, width);
}

Value TaskItemInfo::property(std::string_view name) const
{
    if (name == "taskId") return taskId;
    if (name == "sortId") return sortId();
    return {};
}
