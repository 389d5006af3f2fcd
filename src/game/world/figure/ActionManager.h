#pragma once

#include "game/world/figure/BaseAction.h"

// Runs its actions side by side, the newest first. Actions may add, remove and dispose actions meanwhile.
class ActionManager : public IActionManager {
public:
    explicit ActionManager(std::string name = {}) : name(std::move(name)) {}

    const std::string name; // the owner's name

    // Adds an action, unless a held action ignores it. A held action that gives way to the new one is disposed, and the
    // new one takes its place in the list.
    void addAction(const Ref<IAction>& action) override;
    // Puts an action in front of all that haven't begun: first, or second behind one that has. The held actions aren't
    // asked, and the action's setManager() isn't called.
    void unshiftAction(const Ref<IAction>& action);
    void removeAction(IAction* action) override;
    std::vector<Ref<IAction>> getAction(std::string_view type) const override;
    void update(int times, double dt) override;
    void pause() override;
    void resume() override;
    // Also disposes all actions. The manager does nothing any more.
    void dispose() override;

protected:
    // Returns true when the action was added at the end of the list.
    bool admit(const Ref<IAction>& action);
    // Runs one tick of the action. A finished action is cleared and dropped.
    void advance(IAction& action, int times, double dt);

    std::vector<Ref<IAction>> actions_; // the oldest first

private:
    bool disposed_ = false;
};

// Runs its actions one after the other; the next begins a tick after one has finished.
class QueueActionManager : public ActionManager {
public:
    using ActionManager::ActionManager;

    void addAction(const Ref<IAction>& action) override { admit(action); }
    void update(int times, double dt) override;
};
