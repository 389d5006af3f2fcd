/*
 * Keeps a list of running actions and one of parked actions, and drives the first on each tick.
 * update() initialises an action on its first turn, advances it and, once it is finished, runs its
 * callbacks, clears it and takes it out. A plain addAction() just marks the running actions as
 * finished and leaves their removal to update(). Two ready-made actions follow: one makes a call
 * when it ends, the other shakes a display object.
 */
#include "game/world/battle/BattleActionManager.h"

#include "game/core/app/GlobalAPI.h"
#include "runtime/base/lists.h"

// Every call into an action may add, finish and dispose of actions, and even dispose of the manager. So the lists are
// walked as copies, or by positions that are checked anew.

void BattleActionManager::addAction(const Ref<IAction>& action)
{
    if (disposed_ || !action || holds(actions_, action) || holds(cacheActions_, action)) return;
    const Ref held(this);
    const auto running = actions_;
    if (std::any_of(running.rbegin(), running.rend(), [&](const auto& other) { return other->mergeSame(*action); }))
        return;

    if (action->isInsert)
        park();
    else
        clear();
    if (action->isClear)
        for (auto all = takeAll(); !all.empty(); all.pop_back()) all.back()->managerClear();
    // The calls above may have disposed of the manager, which would then never clear the new
    // action.
    if (disposed_) return;
    action->setManager(this);
    actions_.push_back(action);
}

void BattleActionManager::clear()
{
    for (const auto& action : std::vector(actions_)) {
        if (auto* call = cast<CallbackAction>(action); call && !call->isFinished) call->skip();
        action->isFinished = true;
    }
}

void BattleActionManager::park()
{
    const auto runs = [](const Ref<IAction>& action) { return !action->isFinished; };
    // Copied newest first, as takeBack() reverses the list: A, B is parked as B, A and comes back
    // as A, B. Finished actions stay behind, because update() still has to run their callbacks.
    std::copy_if(actions_.rbegin(), actions_.rend(), std::back_inserter(cacheActions_), runs);
    std::erase_if(actions_, runs);
}

void BattleActionManager::takeBack()
{
    const auto back = std::vector(cacheActions_.rbegin(), cacheActions_.rend());
    cacheActions_.clear();
    actions_ = back;
    for (const auto& action : back) {
        // Starting one action may finish or remove the others.
        if (action->isFinished || !holds(actions_, action)) continue;
        if (action->hadDoInit())
            action->reInit();
        else
            action->doInit();
    }
}

std::vector<Ref<IAction>> BattleActionManager::takeAll()
{
    auto all = std::exchange(actions_, {});
    for (auto& action : std::exchange(cacheActions_, {})) all.push_back(std::move(action));
    return all;
}

void BattleActionManager::update(int times, double dt)
{
    const Ref held(this);
    if (actions_.empty()) takeBack();
    for (size_t i = actions_.size(); i-- > 0;) {
        if (i >= actions_.size()) continue;
        const auto action = actions_[i];
        if (!action->hadDoInit() && !action->isFinished) action->doInit();
        if (!action->isFinished) action->update(times, dt);
        if (!action->isFinished) continue;
        action->callBack();
        if (!action->hasdDispose()) action->managerClear();
        // The callbacks may have moved the action. If A and B run and B's callback parks A, B goes
        // from 1 to 0, and the step for 0 removes it.
        if (i >= actions_.size() || actions_[i] != action) continue;
        actions_.erase(actions_.begin() + static_cast<ptrdiff_t>(i));
        action->doRemove(*this);
    }
}

void BattleActionManager::pause()
{
    api().tickManager->removeTick(this);
}

void BattleActionManager::resume()
{
    if (!disposed_) api().tickManager->addTick(this);
}

void BattleActionManager::dispose()
{
    const Ref held(this);
    // Set first, so that an action can't add another one while it is being disposed of.
    disposed_ = true;
    pause();
    for (const auto& action : takeAll()) action->dispose();
}

// --- CallbackAction ---

CallbackAction::CallbackAction(std::function<void(const Value&)> call, int life, int level, Value param)
    : CallbackAction([call = std::move(call), param = std::move(param)] { call(param); }, life, level)
{
}

void CallbackAction::update(int times, double dt)
{
    BaseAction::update(times, dt);
    if (isFinished) skip();
}

void CallbackAction::skip()
{
    isFinished = called_ = true;
    // A copy, since the call may dispose of this action and so empty call_.
    if (const Fn call = call_) call();
}

void CallbackAction::callBack()
{
    if (!called_) skip(); // somebody has set isFinished directly
}

void CallbackAction::dispose()
{
    call_ = nullptr;
    BaseAction::dispose();
}

// --- ShakeAction ---

void ShakeAction::configure(const Value& object)
{
    isFinished = false;
    // This must happen before shaken_ changes, since applied_ belongs to the old object.
    putBack();
    shaken_ = object.as<DisplayObject>();
    step_ = 0;
}

void ShakeAction::setShakeOffsetXY(std::vector<double> x, std::vector<double> y)
{
    offsetsX_ = std::move(x);
    offsetsY_ = std::move(y);
    // Cut, or filled up with zeros, to the length of x, because one index serves both lists.
    offsetsY_.resize(offsetsX_.size());
}

void ShakeAction::shift(Point by)
{
    // The moves are relative, so whatever else moves the object meanwhile is kept. After -10, 10,
    // 0 and -4 the sum is -4, and putBack() shifts by 4.
    applied_ = applied_ + by;
    if (!shaken_) return;
    shaken_->setX(shaken_->x() + by.x);
    shaken_->setY(shaken_->y() + by.y);
}

void ShakeAction::update(int times, double)
{
    if (!shaken_) return;
    // One update may make several steps. With 7 offsets the eighth step finds none left and
    // finishes.
    for (; times > 0 && !isFinished; --times, ++step_) {
        if (step_ < offsetsX_.size())
            shift({offsetsX_[step_], offsetsY_[step_]});
        else
            isFinished = true;
    }
    if (!isFinished) return;
    putBack();
    api().tickManager->removeTick(this);
}

void ShakeAction::dispose()
{
    putBack();
    shaken_ = nullptr;
    BaseAction::dispose();
}
