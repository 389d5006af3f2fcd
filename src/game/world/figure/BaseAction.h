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
    // Its manager clears and drops it in the next pass.
    bool isFinished = false;
    // In a battle: the running actions wait until this one is done; all others are cleared first.
    bool isInsert = false;
    bool isClear = false;

    virtual std::string_view type() const = 0;
    virtual int level() const = 0;

    // Asked of each held action when `action` is added. It gives way to it; it has taken it in; it keeps it out.
    virtual bool replace(IAction& action) = 0;
    virtual bool mergeSame(IAction& action) = 0;
    virtual bool beIgnore(IAction& action) = 0;

    // Sets it up, or up again, before it runs.
    virtual void configure(const Value& argument) = 0;
    virtual void setManager(IActionManager* manager) = 0;
    // Starts it, in the first pass that meets it. (init() runs when it is made, as for every object.)
    virtual void doInit() = 0;
    virtual bool hadDoInit() const = 0;
    // It had started, has waited for an inserted action, and goes on.
    virtual void reInit() = 0;
    virtual void skip() = 0;

    // At its end, in this order; callBack() in battles only.
    virtual void callBack() = 0;
    virtual void managerClear() = 0;
    virtual void doRemove(IActionManager& manager) = 0;
    virtual bool hasdDispose() const = 0;
};

// Its owner puts it on the frame clock.
class IActionManager : public Object, public ITick, public virtual IDispose {
public:
    virtual void addAction(const Ref<IAction>& action) = 0;
    virtual void removeAction(IAction* action) = 0;
    virtual std::vector<Ref<IAction>> getAction(std::string_view type) const = 0;
    // Off the frame clock, and on it again.
    virtual void pause() = 0;
    virtual void resume() = 0;
};

class BaseAction : public IAction {
public:
    static constexpr int unlimited = std::numeric_limits<int>::max();

    // Finished after so many ticks.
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
    // Leaves the manager that it is bound to, which may be its last holder.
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
    // Goes to the packet's second byte behind the head.
    void readPackage();
    void setFinish() { isFinished = true; }

    Ref<PackageIn> pkg_;
};
