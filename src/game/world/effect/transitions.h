#pragma once

#include "game/core/clock/ITick.h"
#include "runtime/display/Container.h"

// Uncovers the picture behind a black cover as an eye opens, then fades the cover. Its two halves stay in the
// container, which the caller clears.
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

// Blinks first: opens a little, closes almost, and opens wide.
class OpenEyeTransition : public BezierTransition {
public:
    // It has speeds of its own.
    void startOpenBezierEff(int width, int height, int speed, Container& displayObj) override;
    // While it runs.
    void resetDisplaySize(int width, int height);
    void update(int times, double dt) override;

private:
    void beginMovement(size_t number);

    size_t openTime_ = 0; // the movement; after the last one it fades
    int openHeight_ = 0;  // where that ends
};
