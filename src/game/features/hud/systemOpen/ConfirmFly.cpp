#include "game/features/hud/systemOpen/ConfirmFly.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/PerGame.h"
#include "game/core/service/PathManager.h"
#include "runtime/tween/Tween.h"

namespace {

PerGame<Ref<Bitmap>> spark;

} // namespace

ConfirmFly::ConfirmFly(Container& parent)
{
    parent.add(this);
}

ConfirmFly::~ConfirmFly() = default;

void ConfirmFly::fly(Point from, Point to, Fn callBack)
{
    constexpr double patience = 2; // seconds
    move(from);
    goal_ = to;
    callBack_ = std::move(callBack);
    wait_ = delayed(patience, {this, &ConfirmFly::start});
    if (spark()) return start();
    picture_.load(api().pathManager->getMoviePath("2001", "other", true), [this](const Ref<Bitmap>& picture) {
        spark() = picture->clone();
        start();
    });
}

// Starts the flight with or without the picture. One that comes late joins the flight.
void ConfirmFly::start()
{
    setBitmap(spark());
    if (!wait_) return;
    std::exchange(wait_, nullptr)->stop();
    Tween::to(this, 1, {.x = goal_.x, .y = goal_.y}, {.onEnd = {this, &ConfirmFly::landed}});
}

// Without a parent the game is over or the bar is gone, and nobody is called.
void ConfirmFly::landed()
{
    const Fn done = parent() ? callBack_ : nullptr;
    dispose();
    if (done) done();
}

void ConfirmFly::dispose()
{
    const Ref<ConfirmFly> held(this);
    if (wait_) std::exchange(wait_, nullptr)->stop();
    Tween::stopAll(held);
    callBack_ = nullptr;
    picture_.release();
    removeFromParent();
}
