/*
 * Shows deaths made from pictures of the figure instead of its live display. init() takes the
 * pictures while the target is still shown, play() swaps them in and registers for ticks, update()
 * moves them and watches the elapsed time, and dispose() unregisters, removes them and runs the
 * callback. A failed init() leaves the effect without a picture, which play() takes as the sign to
 * dispose at once.
 */
#include "game/world/battle/death/pictureDeaths.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/display.h"
#include "game/world/effect/particle/RangeSetter.h"
#include "game/world/effect/particle/moves.h"
#include "runtime/base/numbers.h"
#include "runtime/display/Container.h"

CutOffEffect::CutOffEffect(DisplayObject* target, int dir, Fn done) : target_(target), dir_(dir), done_(std::move(done))
{
}

CutOffEffect::~CutOffEffect() = default;

void CutOffEffect::init()
{
    const Rect area = target_ ? target_->bounds() : Rect{};
    // A square that holds the figure however it is turned.
    const double side = std::ceil(std::hypot(area.width, area.height));
    const auto turned = area.empty() ? nullptr : Bitmap::make(side, side);
    if (!turned) return;

    const double angle = RangeSetter::rangeRandom(RADIAN_RANGE[0], RADIAN_RANGE[1]) * (dir_ > 0 ? 1 : -1);
    const Point middle{area.x + area.width / 2, area.y + area.height / 2};
    const auto turning = [side](Point about, double radians) {
        return Matrix::moving(-about.x, -about.y)
            .then(Matrix::placing(side / 2, side / 2, 1, 1, radians * 180 / std::numbers::pi));
    };
    // The figure is drawn turned by the angle, so that a level cut through the square becomes a
    // slanted one once the halves are turned back.
    turned->draw(*target_, {.matrix = turning(middle, angle), .smooth = true});

    const Point origin = target_->position() + middle - Point{side / 2, side / 2};
    const double cut = std::floor(side / 2);
    for (const Rect& part : {Rect{0, 0, side, cut}, Rect{0, cut, side, side - cut}}) {
        const auto half = Bitmap::make(side, side);
        if (const auto piece = turned->part(part))
            half->draw(*piece, {.matrix = turning({side / 2, side / 2 - part.y}, -angle), .smooth = true});
        halves_.emplace_back(create<BitmapView>(half))->move(origin);
    }
    slide_ = create<AccelerateMove>(origin, origin + ParticleMath::polar(-dir_ * area.width / 4, -angle), FLIP_TIME, 0);
}

void CutOffEffect::play(int, int)
{
    auto* layer = halves_.empty() ? nullptr : target_->parent();
    if (!layer) return dispose();
    target_->setVisible(false);
    for (const auto& half : halves_) layer->add(half);
    time_ = 0;
    api().tickManager->addTick(this);
}

void CutOffEffect::update(int, double dt)
{
    time_ = toInt32(time_ + dt);
    if (time_ >= PAUSE_TIME + FLIP_TIME) return dispose();
    if (time_ <= PAUSE_TIME) {
        for (const auto& half : halves_) half->setFilters({glow(0xFF0000, 1.0 * time_ / PAUSE_TIME, 5, 5, 2, 2)});
        return;
    }
    const double sliding = time_ - PAUSE_TIME;
    halves_.front()->move(slide_->caculateLoc(sliding));
    for (const auto& half : halves_) half->setAlpha(1 - sliding / FLIP_TIME);
}

void CutOffEffect::dispose()
{
    // Leaving the tick manager and running the callback may each drop the last reference, so one
    // is held until the end.
    const Ref held(this);
    api().tickManager->removeTick(this);
    for (const auto& half : std::exchange(halves_, {})) half->removeFromParent();
    target_ = nullptr;
    if (const Fn done = std::exchange(done_, {})) done();
}

void BeatAwayEffect::init()
{
    if (!target_) return;
    const auto [picture, offset] = snapshot(*target_);
    setBitmap(picture);
    move(target_->position() + offset);
}

void BeatAwayEffect::play(int, int)
{
    auto* layer = bitmap() ? target_->parent() : nullptr;
    if (!layer) return dispose();
    layer->addAt(this, layer->indexOf(target_.get()));
    target_->setVisible(false);
    time_ = 0;
    api().tickManager->addTick(this);
}

void BeatAwayEffect::update(int, double dt)
{
    time_ = toInt32(time_ + dt);
    if (time_ > TOTAL_TIME) return dispose();
    // The distance depends on the number of ticks, the end on elapsed time, so long frames shorten
    // the flight.
    setX(x() + dir_ * SPEED);
}

void BeatAwayEffect::dispose()
{
    const Ref held(this);
    api().tickManager->removeTick(this);
    setBitmap(nullptr);
    removeFromParent();
    target_ = nullptr;
    if (const Fn done = std::exchange(done_, {})) done();
}
