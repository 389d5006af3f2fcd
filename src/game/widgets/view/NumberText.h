#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Container.h"

// Numbers painted from the common art. A missing picture leaves its place empty.

// Shows a number with its sign: green for 0 and above, red below.
class NumberText : public Shape {
public:
    static constexpr int NUM_WIDTH = 17;
    static constexpr int NUM_HEIGHT = 17;

    void setValue(int64_t value);
};

// A column of the digits from one to another, which its owner scrolls under a mask. Rising digits run downwards from
// the origin, falling ones upwards.
class RollNumData : public Shape {
public:
    static constexpr int NUM_WIDTH = 20;
    static constexpr int NUM_HEIGHT = 30;

    // A digit below 0 is a blank.
    void setData(bool isUp, int startNum, int endNum);
    int len() const { return len_; }

private:
    int len_ = 0;
};
