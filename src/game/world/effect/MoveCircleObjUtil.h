#pragma once

#include "game/core/clock/ITick.h"
#include "game/core/common/Held.h"
#include "runtime/base/Callback.h"

struct IEffect;

// Sends an effect round a diamond now and then. The right-hand corner is its home.
class MoveCircleObjUtil : public Object, public ITick {
public:
    static constexpr int QUARTER_FRAME = 15;

    // `interval`: milliseconds before each circuit. The radii are cut to whole pixels for each frame.
    void startMoveObj(Held<IEffect> effect, int widthRadius, int heightRadius, int interval,
                      Callback<> circuitDone = {});
    void endMoveObj();
    void setOriginPos(int x, int y) { home_ = {static_cast<double>(x), static_cast<double>(y)}; }
    bool isInPlayCircle() const { return inCircuit_; }
    void update(int times, double dt) override;

    // Holds back new circuits.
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
