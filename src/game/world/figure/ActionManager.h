#pragma once

#include "game/world/figure/BaseAction.h"

// Runs its actions side by side, the newest first. Actions may add, remove and dispose actions meanwhile.
class ActionManager : public IActionManager {
public:
    explicit ActionManager(std::string name = {}) : name(std::move(name)) {}

    const std::string name; // of its owner

    // Unless a held action ignores it. One that it replaces is disposed, and leaves it its place.
    void addAction(const Ref<IAction>& action) override;
    // In front of all that haven't begun: first, or second behind a started one. Nobody is asked, and it isn't bound.
    void unshiftAction(const Ref<IAction>& action);
    void removeAction(IAction* action) override;
    std::vector<Ref<IAction>> getAction(std::string_view type) const override;
    void update(int times, double dt) override;
    void pause() override;
    void resume() override;
    // With all its actions; from then on it does nothing.
    void dispose() override;

protected:
    // True when the action came to the end of the list.
    bool admit(const Ref<IAction>& action);
    // One tick of the action. When it has finished, it is cleared and dropped.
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
