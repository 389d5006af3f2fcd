#pragma once

#include "game/core/art/NumberSprite.h"
#include "game/core/art/PoolManager.h"
#include "game/core/clock/ITick.h"

// Carries a number or a buff's name upwards for 40 steps, then gives itself back. Its parameters are a list: value,
// kind, colour, side, pure; or with a 1 at the sixth place: the buff's picture, whether it helps, nothing, side.
class BloodMoviePool : public Container, public IPoolObj, public ITick {
public:
    BloodMoviePool();

    // Over that point of its parent.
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
    Ref<NumberSprite> number_; // a buff's name from the start, though its pictures come later
    Point place_;
    int step_ = 0;
    int deferred_ = 0; // steps that a slow frame has left to the next one
    bool odd_ = false; // every second call
};

namespace ScenePoolManager {

void setup();
// None before setup().
IPoolManager* bloodMovieManager();

} // namespace ScenePoolManager

// A single picture that rises, stands, rises on while it fades, and is gone after 40 steps. Whoever gives it the
// picture adds it to the frame clock.
class BloodMovies : public BitmapView, public ITick, public virtual IDispose {
public:
    BloodMovies(int value, int type) : value(value), type(type) {}

    // Over that point of its parent.
    void move(double x, double y) override;
    void update(int times, double dt) override;
    void dispose() override;

    const int value;
    const int type;

private:
    Point place_;
    int frame_ = 0;
};
