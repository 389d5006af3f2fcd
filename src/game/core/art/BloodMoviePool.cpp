/*
 * Animates numbers that pop up in the scene and then vanish. In BloodMoviePool, reset() obtains a
 * number, receive() puts it on display and joins the clock, update() turns ticks into steps, and
 * the last step gives the object back to its pool. BloodMovies is a simpler animation with fixed
 * frames that disposes itself at the end.
 */
#include "game/core/art/BloodMoviePool.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/art/NumberCache.h"
#include "game/core/clock/TickManager.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/display.h"

BloodMoviePool::BloodMoviePool()
{
    ignorePointer(*this);
}

void BloodMoviePool::reset(const Value& param)
{
    // The object may come back from an earlier use, so the old number, the counters and the clock
    // entry go first. Alpha and scale must return to 1 because step() adds its changes to the
    // current values.
    dispose();
    setAlpha(1);
    setScaleX(1);
    setScaleY(1);

    const int side = param[3].toInt();
    // The effect delivers its number through the callback, while the other branch has it at once.
    // Both end in receive(), so ticking does not start before there is a number to show.
    if (param[5].toInt() == 1)
        number_ =
            BuffPop::getBuffPopEffect(param[0].text(), param[1].toInt() != 0, side, {this, &BloodMoviePool::receive});
    else
        receive(NumberCache::getNumber(param[0].toInt(), param[1].toInt(), param[2].text(), side, param[4].toInt()));
}

void BloodMoviePool::receive(Ref<NumberSprite> number)
{
    number_ = std::move(number);
    number_->begin(*this);
    add(number_);
    api().tickManager->addTick(this);
}

// The place is remembered even without a number. With one, the container sits two number heights
// above y: for y = 300 and a height of 20 it goes to 260.
void BloodMoviePool::move(double x, double y)
{
    place_ = {x, y};
    if (!number_) return;
    Container::move(x, y - 2 * number_->height());
}

// When dt is 60 or more, every second update merely saves up its ticks. Two such calls with one
// tick each give no step and then two, so the animation keeps its pace with fewer redraws. The
// loop checks number_ because the last step may have disposed it.
void BloodMoviePool::update(int times, double dt)
{
    constexpr double slow = 60;
    odd_ = !odd_;
    deferred_ += times;
    if (odd_ && dt >= slow) return;
    for (int steps = std::exchange(deferred_, 0); steps > 0 && number_; --steps) step();
}

void BloodMoviePool::step()
{
    const NumberStep change = number_->step(++step_);
    // move() stores the new place, so the changes add up: -3 followed by -2 puts the number 5
    // above its start.
    move(place_.x, place_.y + change.y);
    setAlpha(alpha() + change.alpha);
    setScaleX(scaleX() + change.scale);
    setScaleY(scaleY() + change.scale);
    if (step_ == lastStep) collect();
}

void BloodMoviePool::collect()
{
    // The pool is held weakly and may be gone by now; then the object cleans up after itself.
    if (const auto pool = pool_.lock())
        pool->removeObj(this);
    else
        dispose();
}

void BloodMoviePool::dispose()
{
    if (const auto number = std::exchange(number_, nullptr)) number->dispose();
    step_ = 0;
    deferred_ = 0;
    takeOffClock(this);
    removeFromParent();
}

namespace {

Ref<IPoolManager>& bloodMovies()
{
    static PerGame<Ref<IPoolManager>> pool;
    return pool();
}

} // namespace

void ScenePoolManager::setup()
{
    constexpr int mostIdle = 40;
    // A second call in the same game keeps the existing pool and its idle objects.
    if (bloodMovies()) return;
    bloodMovies() = create<PoolManager>(mostIdle);
    bloodMovies()->setClass(classes::find("qorv.core.pool.BloodMoviePool"));
}

IPoolManager* ScenePoolManager::bloodMovieManager()
{
    return bloodMovies().get();
}

void BloodMovies::move(double x, double y)
{
    place_ = {x, y};
    if (!bitmap()) return;
    BitmapView::move(x - width() / 2, y - 2 * height());
}

// Frames 1 to 9 take 5 each off y, together 45. Frames 20 to 25 take off 8 each, together 48,
// while alpha falls by 0.2 a frame. Frame 40 disposes the object, and the limit in the loop drops
// leftover ticks.
void BloodMovies::update(int times, double)
{
    constexpr int lastFrame = 40;
    for (; times > 0 && frame_ < lastFrame; --times) {
        ++frame_;
        if (frame_ < 10) move(place_.x, place_.y - 5);
        if (frame_ >= 20 && frame_ <= 25) {
            move(place_.x, place_.y - 8);
            setAlpha(alpha() - 0.2);
        }
        if (frame_ == lastFrame) dispose();
    }
}

void BloodMovies::dispose()
{
    takeOffClock(this);
    removeFromParent();
}
