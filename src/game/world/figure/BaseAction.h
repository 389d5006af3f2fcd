#pragma once

#include "game/core/clock/ITick.h"

#include <limits>
#include <vector>

class IActionManager;
class PackageIn;

namespace ActionLevel {

enum : int { LOW = 0, MEDIUM = 1, HIGH = 2 };

} // namespace ActionLevel

// Timed work that a manager advances each tick until it is finished: a walk, an attack, a death, a late call.
class IAction : public Object, public ITick, public virtual IDispose {
public:
    // The manager clears and drops a finished action in its next pass.
    bool isFinished = false;
    // For battles: with `isInsert` the running actions wait until this one is done, with `isClear` all other actions
    // are cleared first.
    bool isInsert = false;
    bool isClear = false;

    virtual std::string_view type() const = 0;
    virtual int level() const = 0;

    // The manager asks its held actions these questions when `action` is added: replace(), whether the held one gives
    // way; mergeSame(), whether it has taken the new one in; beIgnore(), whether it keeps the new one out.
    virtual bool replace(IAction& action) = 0;
    virtual bool mergeSame(IAction& action) = 0;
    virtual bool beIgnore(IAction& action) = 0;

    // Sets the action up before it runs, or anew.
    virtual void configure(const Value& argument) = 0;
    virtual void setManager(IActionManager* manager) = 0;
    // Starts the action. Called in the first pass that meets it, whereas init() runs when the action is made.
    virtual void doInit() = 0;
    virtual bool hadDoInit() const = 0;
    // Called when the action had started, has waited for an inserted action, and goes on.
    virtual void reInit() = 0;
    virtual void skip() = 0;

    // These are called when the action ends, in this order. callBack() is called in battles only.
    virtual void callBack() = 0;
    virtual void managerClear() = 0;
    virtual void doRemove(IActionManager& manager) = 0;
    virtual bool hasdDispose() const = 0;
};

// Holds actions and runs them. Its owner adds it to the tick manager.
class IActionManager : public Object, public ITick, public virtual IDispose {
public:
    virtual void addAction(const Ref<IAction>& action) = 0;
    virtual void removeAction(IAction* action) = 0;
    virtual std::vector<Ref<IAction>> getAction(std::string_view type) const = 0;
    // pause() takes the manager off the tick manager, resume() adds it again.
    virtual void pause() = 0;
    virtual void resume() = 0;
};

class BaseAction : public IAction {
public:
    static constexpr int unlimited = std::numeric_limits<int>::max();

    // `life` is the number of ticks after which the action is finished.
    explicit BaseAction(int life = unlimited) : life_(life) {}

    void update(int times, double dt) override;
    std::string_view type() const override { return "baseAction"; }
    int level() const override { return ActionLevel::LOW; }
    bool replace(IAction&) override { return false; }
    bool mergeSame(IAction&) override { return false; }
    bool beIgnore(IAction&) override { return false; }
    void configure(const Value&) override {}
    void setManager(IActionManager* manager) override { manager_ = manager; }
    void doInit() override { hadDoInit_ = true; }
    bool hadDoInit() const override { return hadDoInit_; }
    void reInit() override {}
    void skip() override { isFinished = true; }
    void callBack() override {}
    void managerClear() override { dispose(); }
    void doRemove(IActionManager&) override {}
    bool hasdDispose() const override { return hasDispose_; }
    // Also removes the action from its manager, which may hold the last reference to it.
    void dispose() override;

protected:
    int life_; // ticks left
    Weak<IActionManager> manager_;

private:
    bool hadDoInit_ = false;
    bool hasDispose_ = false;
};

// An action that carries a received packet.
class BaseSocketAction : public BaseAction {
public:
    explicit BaseSocketAction(PackageIn* pkg = nullptr);
    ~BaseSocketAction() override;

    std::string_view type() const override { return "BaseSocketAction"; }
    void dispose() override;

protected:
    // Sets the packet's position to the second byte behind the head.
    void readPackage();
    void setFinish() { isFinished = true; }

    Ref<PackageIn> pkg_;
};
