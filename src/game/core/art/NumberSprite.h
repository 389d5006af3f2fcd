#pragma once

#include "game/core/loader/PictureRef.h"
#include "runtime/base/Callback.h"
#include "runtime/display/Container.h"

// What an attack did to its target. Only some kinds show a number.
namespace AttackTargetResultType {

enum : int {
    HIT = 1,
    MISS = 2,
    BLOCK = 3,
    CRITICAL = 4,
    REDUCE = 5,
    ADDBLOOD = 6,
    ADDMP = 7,
    DEAD = 8,
    HITDOWN = 9,
    POP = 10,
    MULTI = 11, // a factor, such as × 7
    COUNT = 12,
    EXP = 1000
};

} // namespace AttackTargetResultType

// What changes in one step of a floating number.
struct NumberStep {
    double y = 0;
    double alpha = 0;
    double scale = 0;
};

// A number made of pictures. It lies in a holder and tells that holder how to move. This base class stands still.
class NumberSprite : public Container, public virtual IDispose {
public:
    NumberSprite();

    // Called when the holder has taken this number.
    virtual void begin(DisplayObject&) {}
    // Returns the change for one step. Steps count from 1 to 40.
    virtual NumberStep step(int) { return {}; }
    void dispose() override { removeFromParent(); }

    int type = 0;
    int side = 1; // −1 mirrors where it may appear; 0 leaves it in the middle
};

class HitNum : public NumberSprite {
public:
    void begin(DisplayObject&) override { setY(-20); }
    NumberStep step(int number) override { return {.y = -10, .alpha = number >= 13 ? -0.25 : 0}; }
};

class PopNum : public NumberSprite {
public:
    NumberStep step(int number) override { return {.y = -5, .alpha = number >= 14 ? -0.2 : 0}; }
};

// Appears large at a random place in an area, stands still, and fades while it grows or shrinks.
class CriticalNum : public NumberSprite {
public:
    explicit CriticalNum(const Rect& area = {-100, -80, 200, 100}, double lastGrowth = 0.1)
        : area_(area), lastGrowth_(lastGrowth)
    {
    }
    void begin(DisplayObject& holder) override;
    NumberStep step(int number) override;

private:
    Rect area_;
    double lastGrowth_;
};

class BlockNum : public CriticalNum {
public:
    BlockNum() : CriticalNum({-80, 20, 160, 20}, -0.1) {}
};

// Shows an arrow and the name of a buff. The arrow points up for a buff that helps, and down for one that harms.
class BuffPop : public NumberSprite {
public:
    using Ready = Callback<Ref<NumberSprite>>;

    static constexpr std::string_view FURY_GAIN_ID = "2000";
    static constexpr std::string_view FURY_LOST_ID = "1000";

    // Calls `ready` when the pictures are loaded, which may happen inside this call. Until then the caller must hold
    // the returned object.
    static Ref<BuffPop> getBuffPopEffect(std::string_view picture, bool beneficial, int side, const Ready& ready);

    explicit BuffPop(bool beneficial) : beneficial_(beneficial) {}

    void begin(DisplayObject& holder) override;
    NumberStep step(int number) override;
    void dispose() override;

private:
    void load(std::string_view picture, const Ready& ready);
    void arrange();

    bool beneficial_;
    bool blurs_ = false;
    int missing_ = 2;
    PictureRef pictures_[2]; // the arrow and the name
};
