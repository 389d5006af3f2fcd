#pragma once

#include "game/world/figure/BaseAction.h"
#include "runtime/display/DisplayObject.h"

// Runs the actions of a battle, the newest first. A new action ends those that run. One with `isInsert` parks them
// instead, until nothing else runs. One with `isClear` also disposes of all others, without running their callbacks.
// The manager runs from resume() on.
class BattleActionManager : public IActionManager {
public:
    explicit BattleActionManager(std::string_view /*name*/ = {}) {}

    // Adds an action, unless it is here already or merges into a running one.
    void addAction(const Ref<IAction>& action) override;
    // Finishes the running actions. Parked ones go on afterwards.
    void clear();
    // These do nothing: only update() removes actions, and nobody looks them up.
    void removeAction(IAction*) override {}
    std::vector<Ref<IAction>> getAction(std::string_view) const override { return {}; }

    void update(int times, double dt) override;
    void pause() override;
    void resume() override;
    void dispose() override;

private:
    void park();
    void takeBack();
    // Empties both lists. Returns the running actions, then the parked ones.
    std::vector<Ref<IAction>> takeAll();

    std::vector<Ref<IAction>> actions_; // the oldest first
    std::vector<Ref<IAction>> cacheActions_;
    bool disposed_ = false;
};

// Makes a call when its life is over or it is ended early, but not when it is disposed of.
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

// Shakes a display object: moves it by one pair of offsets each tick, and puts it back at the end, however the action
// ends. Runs on the frame clock or in a manager.
class ShakeAction : public BaseAction {
public:
    ~ShakeAction() override { putBack(); }
    // Takes the display object to shake, and starts with the first offset. An object that was being shaken is put back.
    void configure(const Value& object) override;
    // There are as many steps as numbers in `x`.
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
