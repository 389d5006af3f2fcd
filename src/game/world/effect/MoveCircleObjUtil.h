#pragma once

#include "game/core/clock/ITick.h"
#include "game/core/common/Held.h"
#include "runtime/base/Callback.h"

struct IEffect;

// Moves an effect round a diamond, with a pause before each circuit. A circuit begins and ends at the right-hand
// corner, which setOriginPos() sets.
class MoveCircleObjUtil : public Object, public ITick {
public:
    static constexpr int QUARTER_FRAME = 15;

    // `interval` is the pause before each circuit in milliseconds. The effect moves by whole pixels in each frame, so
    // the radii are cut to multiples of QUARTER_FRAME.
    void startMoveObj(Held<IEffect> effect, int widthRadius, int heightRadius, int interval,
                      Callback<> circuitDone = {});
    void endMoveObj();
    void setOriginPos(int x, int y) { home_ = {static_cast<double>(x), static_cast<double>(y)}; }
    bool isInPlayCircle() const { return inCircuit_; }
    void update(int times, double dt) override;

    // While this is true, no new circuit begins.
    bool notMoveCircle = false;

private:
    Held<IEffect> effect_;
    Callback<> circuitDone_;
    Point home_;
    int stepX_ = 0;
    int stepY_ = 0;
    int interval_ = 0;
    int waited_ = 0;
    int frame_ = 0;
    bool inCircuit_ = false;
};
