#pragma once

#include "game/world/figure/BaseAction.h"
#include "runtime/display/DisplayObject.h"

// Runs the actions of a battle, the newest first. A new one ends those that run; one that inserts parks them until
// nothing else runs; one that clears disposes of all without calling them back. Ticks from resume() on.
class BattleActionManager : public IActionManager {
public:
    explicit BattleActionManager(std::string_view /*name*/ = {}) {}

    // Unless it is here already, or a running action takes it in.
    void addAction(const Ref<IAction>& action) override;
    // Finishes what runs; what is parked goes on afterwards.
    void clear();
    // Actions leave in update() alone, and aren't looked up.
    void removeAction(IAction*) override {}
    std::vector<Ref<IAction>> getAction(std::string_view) const override { return {}; }

    void update(int times, double dt) override;
    void pause() override;
    void resume() override;
    void dispose() override;

private:
    void park();
    void takeBack();
    // Empties both lists: the running ones, then the parked.
    std::vector<Ref<IAction>> takeAll();

    std::vector<Ref<IAction>> actions_; // the oldest first
    std::vector<Ref<IAction>> cacheActions_;
    bool disposed_ = false;
};

// Calls when its life is over or it is ended early, but not when it is disposed.
class CallbackAction : public BaseAction {
public:
    explicit CallbackAction(Fn call, int life = 0, int /*level*/ = 0) : BaseAction(life), call_(std::move(call)) {}
    CallbackAction(std::function<void(const Value&)> call, int life, int level, Value param);

    void update(int times, double dt) override;
    void skip() override;
    void callBack() override;
    void dispose() override;

private:
    Fn call_;
    bool called_ = false;
};

// Moves an object by one pair of offsets each tick, and however it ends, puts it back to where it was. Runs on the
// frame clock or in a manager.
class ShakeAction : public BaseAction {
public:
    ~ShakeAction() override { putBack(); }
    // Takes the display object, and starts over; the one before is put back.
    void configure(const Value& object) override;
    // The first list tells the number of steps.
    void setShakeOffsetXY(std::vector<double> x, std::vector<double> y);
    void update(int times, double dt) override;
    void dispose() override;

private:
    void shift(Point by);
    void putBack() { shift(applied_ * -1); }

    Ref<DisplayObject> shaken_;
    std::vector<double> offsetsX_{0, 0, 0, 0, 0, 0, 0};
    std::vector<double> offsetsY_{-10, 10, 0, -4, 4, -4, 4};
    size_t step_ = 0;
    Point applied_;
};
