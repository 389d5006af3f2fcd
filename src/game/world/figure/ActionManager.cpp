/*
 * Keeps a list of actions and drives them from the tick. Each action is started in the first pass
 * that meets it, updated until isFinished is set, then cleared and dropped. Callbacks may change
 * the list or release the manager, so the passes work on copies and hold references.
 */
#include "game/world/figure/ActionManager.h"

#include "game/core/app/GlobalAPI.h"
#include "runtime/base/lists.h"

bool ActionManager::admit(const Ref<IAction>& action)
{
    if (disposed_ || !action || holds(actions_, action)) return false;
    for (auto& held : actions_) {
        // Held actions are asked from the oldest on, and the first that ignores or gives way
        // decides.
        if (held->beIgnore(*action)) return false;
        if (!held->replace(*action)) continue;
        // The old action leaves the list before it is disposed, or its disposal would remove the new one's place.
        const auto old = std::exchange(held, action);
        old->doRemove(*this);
        old->dispose();
        return false;
    }
    actions_.push_back(action);
    return true;
}

void ActionManager::addAction(const Ref<IAction>& action)
{
    if (admit(action)) action->setManager(this);
}

void ActionManager::unshiftAction(const Ref<IAction>& action)
{
    if (disposed_ || !action) return;
    // With A running and B waiting, inserting C gives A, C, B.
    const bool headRuns = !actions_.empty() && actions_.front()->hadDoInit();
    actions_.insert(actions_.begin() + (headRuns ? 1 : 0), action);
}

void ActionManager::removeAction(IAction* action)
{
    const auto place = std::find(actions_.begin(), actions_.end(), action);
    if (place == actions_.end()) return;
    // The list may own the last reference, so this one keeps the action alive through doRemove().
    const auto held = std::move(*place);
    actions_.erase(place);
    held->doRemove(*this);
}

std::vector<Ref<IAction>> ActionManager::getAction(std::string_view type) const
{
    auto found = actions_;
    std::erase_if(found, [type](const auto& action) { return action->type() != type; });
    return found;
}

void ActionManager::advance(IAction& action, int times, double dt)
{
    if (!action.hadDoInit() && !action.hasdDispose()) action.doInit();
    if (!action.isFinished) action.update(times, dt);
    if (!action.isFinished) return;
    // managerClear() may already take the action off the list by way of dispose(). The
    // removeAction() below then finds nothing, but it is needed for actions that don't know their
    // manager.
    if (!action.hasdDispose()) action.managerClear();
    removeAction(&action);
}

void ActionManager::update(int times, double dt)
{
    if (actions_.empty()) return;
    // The copied list runs backwards, and the holds() test skips actions that an earlier one
    // removed in this pass.
    const Ref<ActionManager> held(this);
    // Actions that are added meanwhile wait for the next pass.
    for (const auto& action : std::vector(actions_.rbegin(), actions_.rend()))
        if (holds(actions_, action)) advance(*action, times, dt);
}

void ActionManager::pause()
{
    api().tickManager->removeTick(this);
}

void ActionManager::resume()
{
    if (!disposed_) api().tickManager->addTick(this);
}

void ActionManager::dispose()
{
    // The flag is set first so that actions added during the disposal are refused.
    if (std::exchange(disposed_, true)) return;
    const Ref<ActionManager> held(this);
    // Disposing an action can remove it from actions_, hence the copy.
    for (const auto& action : std::vector(actions_))
        if (!action->hasdDispose()) action->dispose();
    actions_.clear();
}

void QueueActionManager::update(int times, double dt)
{
    if (actions_.empty()) return;
    const Ref<QueueActionManager> held(this);
    // The temporary reference keeps the action alive while advance() drops it from the list.
    advance(*Ref<IAction>(actions_.front()), times, dt);
}
