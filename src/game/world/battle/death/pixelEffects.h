#pragma once

#include "game/world/effect/BaseEffect.h"

// A figure's picture, taken apart into its pixels. Each effect runs on the frame clock for a fixed number of ticks and
// calls back exactly once: at its end, or at once when its target has no parent or shows nothing.
class PixelEffect : public BitmapView, public virtual IDispose {
public:
    // Calls back first, then takes the effect off the display.
    void dispose() override;

protected:
    // Room to the left of the picture and above it.
    static constexpr double MARGIN = 50;

    struct Particle {
        Point at; // in the picture's pixels
        uint32_t color = 0;
        double speed = 0;
        Point goal;
    };

    PixelEffect(DisplayObject* target, Fn done) : target_(target), done_(std::move(done)) {}

    // Makes one particle for each pixel of the target that isn't empty. Returns false when the target shows nothing.
    bool takePicture();
    // Starts the effect directly below `above`, on a canvas of that size. Where that is impossible, calls back at once
    // and returns false.
    bool start(DisplayObject* above, Point canvas);
    // Shows the particles where they are.
    void draw(double margin = MARGIN);
    // Moves every particle once and shows them.
    template <class Move> void redraw(Move step, double margin = MARGIN)
    {
        for (auto& particle : particles_) step(particle);
        draw(margin);
    }

    Ref<DisplayObject> target_;
    Rect area_; // of the picture, in the target's own coordinates
    std::vector<Particle> particles_;
    int steps_ = 0;

private:
    Fn done_;
};

// A death that takes its target's place when it is played; the target stays hidden. `dir` is 1 or −1.
class PixelDeath : public PixelEffect, public IEffect {
public:
    void init() override;
    void play(int clearType = 1, int priority = 3) override;
    void stop() override {}
    void move(double x, double y) override { PixelEffect::move(x, y); }
    void dispose() override { PixelEffect::dispose(); }

protected:
    PixelDeath(DisplayObject* target, int dir, Fn done) : PixelEffect(target, std::move(done)), dir_(dir) {}

    // Gives the particles their start values, and tells the size of the canvas.
    virtual Point prepare() = 0;

    int dir_;
};

// The pixels jolt, fall, spread on the ground and turn black; 23 ticks. On slow frames they move every other tick.
class FallenEffect : public PixelDeath {
public:
    explicit FallenEffect(DisplayObject* target, int dir = 1, Fn done = {}) : PixelDeath(target, dir, std::move(done))
    {
    }
    void update(int times, double dt) override;

protected:
    Point prepare() override;
    void step(bool moves);
};

// Moves the pixels as FallenEffect does, but on every tick. When the target can't be shown, the effect calls back
// already while it is made.
class CutEffect : public FallenEffect {
public:
    using FallenEffect::FallenEffect;
    void init() override;
    void update(int, double) override { step(true); }
};

// The pixels are blown sideways and fade; 12 ticks. When the target can't be shown, the effect calls back already while
// it is made.
class Diffuse : public PixelDeath {
public:
    explicit Diffuse(DisplayObject* target, int dir = 1, Fn done = {}) : PixelDeath(target, dir, std::move(done)) {}
    void init() override;
    void update(int times, double dt) override;

protected:
    Point prepare() override;
};

// Scattered pixels gather while the image fades in; 12 ticks from its making.
class Bunch : public PixelEffect, public ITick {
public:
    // The pixels come from the side of `xDir`. The parameters behind it have no effect.
    explicit Bunch(DisplayObject* img, Fn done = {}, int xDir = 1, int /*yDir*/ = 1, double = 140, double = 20,
                   double = 40)
        : PixelEffect(img, std::move(done)), xDir_(xDir)
    {
    }
    void init() override;
    void update(int times, double dt) override;

private:
    int xDir_;
};

// One layer of a figure blurs and fades behind that figure; 21 ticks from its making, drawn on every other one.
class Dissolve : public PixelEffect, public ITick {
public:
    static constexpr int M = 20;

    void init() override;

protected:
    using PixelEffect::PixelEffect;

    // Returns true when this was the last step.
    bool step(bool myTurn, double dt, void (*scatter)(Particle&));
};

// The farther from the middle, the wider a pixel strays. The layer itself is left as it is.
class Peel : public Dissolve {
public:
    static constexpr double MAX_SPEED = 10;

    explicit Peel(DisplayObject* img, Fn done = {}, int /*range*/ = 15) : Dissolve(img, std::move(done)) {}
    void init() override;
    void update(int times, double dt) override;
};

// The pixels tremble and drift to the left. At the end the layer shows again.
class Quantum : public Dissolve {
public:
    explicit Quantum(DisplayObject* img, Fn done = {}, int /*range*/ = 15) : Dissolve(img, std::move(done)) {}
    void update(int times, double dt) override;
};
