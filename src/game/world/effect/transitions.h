#pragma once

#include "game/core/clock/ITick.h"
#include "runtime/display/Container.h"

// Uncovers a picture as an eye opens: a black cover parts in the middle, then fades. The two halves of the cover stay
// in the container, and the caller removes them.
class BezierTransition : public Dispatcher, public ITick, public virtual IDispose {
public:
    static constexpr std::string_view OPEN_BEZIER_COMPLETE = "openBezierComplete";

    // The opening grows by `speed` pixels a tick.
    virtual void startOpenBezierEff(int width, int height, int speed, Container& displayObj);
    void update(int times, double dt) override;
    void dispose() override;

protected:
    // Half the height of the opening.
    int middleHeight() const { return controlPointHeight_ / 2; }
    void redraw();
    void fade();

    int width_ = 0;
    int height_ = 0;
    int controlPointHeight_ = 0;
    int speed_ = 0;
    double alpha_ = 0;

private:
    Ref<Shape> topSprite_;
    Ref<Shape> buttomSprite_;
};

// Like a BezierTransition that blinks first: it opens a little, closes almost, and opens wide.
class OpenEyeTransition : public BezierTransition {
public:
    // Ignores `speed`: the transition has speeds of its own.
    void startOpenBezierEff(int width, int height, int speed, Container& displayObj) override;
    void resetDisplaySize(int width, int height);
    void update(int times, double dt) override;

private:
    void beginMovement(size_t number);

    size_t openTime_ = 0; // number of the movement; after the last one the cover fades
    int openHeight_ = 0;  // height at which the movement ends
};
