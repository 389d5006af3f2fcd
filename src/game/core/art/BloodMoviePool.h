#pragma once

#include "game/core/art/NumberSprite.h"
#include "game/core/art/PoolManager.h"
#include "game/core/clock/ITick.h"

// Shows a floating number or the name of a buff for 40 steps, then returns to its pool. reset() takes a list:
// for a number [value, type, colour, side, pure], as NumberCache::getNumber() takes them;
// for a buff [picture, whether the buff helps, unused, side, unused, 1].
class BloodMoviePool : public Container, public IPoolObj, public ITick {
public:
    BloodMoviePool();

    // Places the number above this point of its parent.
    void move(double x, double y) override;

    void setManager(IPoolManager* pool) override { pool_ = pool; }
    void reset(const Value& param) override;
    void collect() override;
    void dispose() override;
    void poolDispose() override { dispose(); }
    void update(int times, double dt) override;

private:
    void receive(Ref<NumberSprite> number);
    void step();

    static constexpr int lastStep = 40;

    Weak<IPoolManager> pool_;
    Ref<NumberSprite> number_; // set at once for a buff, although its pictures come later
    Point place_;
    int step_ = 0;
    int deferred_ = 0; // steps that a slow frame has left to the next one
    bool odd_ = false; // true in every second update()
};

namespace ScenePoolManager {

void setup();
// Returns nullptr before setup().
IPoolManager* bloodMovieManager();

} // namespace ScenePoolManager

// A single picture that rises, stands still, rises again while it fades, and disposes of itself after 40 steps. Give it
// a picture and add it to the frame clock.
class BloodMovies : public BitmapView, public ITick, public virtual IDispose {
public:
    BloodMovies(int value, int type) : value(value), type(type) {}

    // Places the picture above this point of its parent.
    void move(double x, double y) override;
    void update(int times, double dt) override;
    void dispose() override;

    const int value;
    const int type;

private:
    Point place_;
    int frame_ = 0;
};
