#pragma once

#include "game/world/effect/BaseEffect.h"

// Deaths that move whole pictures of their target for a second. The target stays hidden. Each calls back exactly once:
// at its end, or in play() when the target has no parent or shows nothing. `dir` is 1 or −1.

class BaseMove;

// A glowing cut through the figure's middle; then the upper half slides off and both fade.
class CutOffEffect : public Object, public IEffect {
public:
    static constexpr std::array<double, 2> RADIAN_RANGE{0.5, 0.6};
    static constexpr int PAUSE_TIME = 300;
    static constexpr int FLIP_TIME = 700;

    explicit CutOffEffect(DisplayObject* target, int dir = 1, Fn done = {});
    ~CutOffEffect() override;
    void init() override;

    void play(int clearType = 1, int priority = 3) override;
    void stop() override {}
    void move(double, double) override {}
    void update(int times, double dt) override;
    void dispose() override;

private:
    Ref<DisplayObject> target_;
    int dir_;
    Fn done_;
    std::vector<Ref<BitmapView>> halves_; // the upper, the lower
    Ref<BaseMove> slide_;
    int time_ = 0;
};

// Hurls the figure off sideways.
class BeatAwayEffect : public BitmapView, public IEffect {
public:
    static constexpr int SPEED = 100; // pixels a tick
    static constexpr int TOTAL_TIME = 1000;

    explicit BeatAwayEffect(DisplayObject* target, int dir = 1, Fn done = {})
        : target_(target), dir_(dir), done_(std::move(done))
    {
    }
    void init() override;

    void play(int clearType = 1, int priority = 3) override;
    void stop() override {}
    using BitmapView::move;
    void move(double x, double y) override { BitmapView::move(x, y); }
    void update(int times, double dt) override;
    void dispose() override;

private:
    Ref<DisplayObject> target_;
    int dir_;
    Fn done_;
    int time_ = 0;
};
