/*
 * Holds variants of the load effect that travel, spin or scatter copies, and a container that owns
 * one effect. The tick manager drives the motion through update(). Travelling and scattering keep
 * their arithmetic in small helpers, which report arrival or a due copy, while the effects
 * themselves handle loading and disposal. Where dispose() clears the effect or its template, later
 * calls of update() or reset() find null and do no further work.
 */
#include "game/world/effect/effectVariants.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "runtime/base/clock.h"
#include "runtime/host/errors.h"

// --- Travelling ---

bool EffectTravel::advance(DisplayObject& effect, int times)
{
    constexpr int step = CommonConfig::EFFECT_STEP_DISTANCE;
    for (; times > 0; --times) {
        // The rest of the way is checked before each step, so the effect lands exactly on to_ and
        // a distance of 0 arrives on the first tick. The 64-bit difference can't overflow.
        if (std::abs(int64_t{to_} - current_) <= step) {
            effect.move(to_, 0);
            return true;
        }
        current_ += step;
        if (currentScale_ < updateScale_) {
            // A final scale of 2 adds 0.1 a step, from 1 to 2. A way shorter than ten steps ends
            // before the full size is reached.
            currentScale_ += (updateScale_ - 1) / 10;
            effect.setScaleX(currentScale_);
            effect.setScaleY(currentScale_);
        }
        effect.move(current_, 0);
    }
    return false;
}

void BaseLoadMoveEffect::update(int times, double dt)
{
    // After arrival the effect is disposed, so the base update must not run on it.
    if (travel_.advance(*this, times)) return dispose();
    BaseLoadEffect::update(times, dt);
}

// --- Spinning ---

void BaseLoadRotationEffect::getDataComplete(const Ref<PackageData>& data)
{
    // The reach is the furthest edge over all frames: one at x 10 with a width of 90 gives 100. It
    // is measured before the base class gets the data, so that setToPos() can rely on it from then
    // on.
    for (int i = 0; i < std::ssize(data->datas); ++i) {
        const auto* frame = data->frameAt(i);
        if (!frame) continue;
        reach_.x = std::max(reach_.x, frame->getX() + frame->getBD()->width());
        reach_.y = std::max(reach_.y, frame->getY() + frame->getBD()->height());
    }
    BaseLoadEffect::getDataComplete(data);
}

void BaseLoadRotationEffect::setToPos()
{
    BaseLoadEffect::setToPos();
    setX(x() - reach_.x / 2);
    setY(y() - reach_.y / 2);
}

BaseRotationEffect::BaseRotationEffect(MovieRef info, int rotationSpeed)
    : effect_(create<BaseLoadRotationEffect>(std::move(info))), rotaSpeed_(rotationSpeed)
{
    add(effect_);
}

void BaseRotationEffect::play(int clearType)
{
    if (!effect_) return;
    effect_->play(clearType);
    api().tickManager->addTick(this);
}

void BaseRotationEffect::update(int, double)
{
    if (!effect_) return;
    // The effect sits at minus half its reach inside this container, so its corner stays at point_
    // before turning: with point 200 and reach 100, 250 - 50 = 200. This is repeated on each
    // update because the reach is unknown until the package has loaded.
    Container::move(point_.x + effect_->maxWidth() / 2, point_.y + effect_->maxHeight() / 2);
    setRotation(rotation() + rotaSpeed_ * std::numbers::pi / 180);
}

void BaseRotationEffect::dispose()
{
    // The member is emptied first, so a nested call finds nothing left to dispose.
    const auto effect = std::exchange(effect_, nullptr);
    api().tickManager->removeTick(this);
    if (effect) effect->dispose();
}

// --- Scattering ---

bool EffectScatter::due(const MovieTemplateInfo& movie)
{
    // sinceCopy_ starts at space_, which makes the first tick due. With a space of 5, copies are
    // due at ticks 1, 6, 11 and so on, until movie.count is reached.
    if (++sinceCopy_ < space_) return false;
    sinceCopy_ = 0;
    if (currentCount_ >= movie.count) return false;
    ++currentCount_;
    return true;
}

void EffectScatter::place(DisplayObject& copy, const MovieTemplateInfo& movie) const
{
    // A bound of 10 gives even offsets from -10 to 8 for a random number from 0 up to but not
    // including 1.
    const auto aside = [&] { return 2 * std::trunc(rt::random() * movie.bound) - movie.bound; };
    copy.move(target_ + Point{aside(), aside()});
    try {
        // A copy of the function is called, for the owner may end the scatter in it.
        if (const auto addChild = addChild_) addChild(&copy);
    } catch (const std::exception& error) {
        trace(error);
        if (config().ISDEBUG) throw;
    }
}

BaseCountEffect::BaseCountEffect(MovieRef info, double targetX, double targetY,
                                 std::function<void(DisplayObject*)> addChild)
    : info_(std::move(info)), scatter_(std::in_place, SPACE, Point{targetX, targetY}, std::move(addChild))
{
}

void BaseCountEffect::play(int clearType, int priority)
{
    if (!info_) return;
    // The time runs from here, not from the end of the load, so a slow load leaves less time for
    // copies.
    startTime_ = clock::now();
    // From now on the tick manager holds the effect while its package loads, and ends it if the package never comes.
    api().tickManager->addTick(this);
    package_.load(
        info_->packagePath(), info_->packageClass(), [this](Ref<PackageData> data) { data_ = std::move(data); },
        priority, clearType);
}

void BaseCountEffect::stop()
{
    api().tickManager->removeTick(this);
}

void BaseCountEffect::update(int times, double)
{
    if (!info_ || clock::now() - startTime_ >= info_->time) return dispose();
    // data_ and scatter_ are tested again for each tick, since place() calls the owner's function,
    // which may dispose this effect.
    for (; times > 0 && data_ && scatter_; --times) {
        if (!scatter_->due(*info_)) continue;
        const auto copy = effects_.emplace_back(create<BaseEffect>(info_));
        copy->setData(data_);
        copy->play();
        scatter_->place(*copy, *info_);
    }
}

void BaseCountEffect::dispose()
{
    const Ref<BaseCountEffect> held(this);
    stop();
    scatter_.reset();
    info_ = nullptr;
    data_ = nullptr;
    // The list is emptied before the copies are disposed, so nothing they trigger can change it
    // during the loop.
    for (const auto& copy : std::exchange(effects_, {})) copy->dispose();
    package_.release();
}

// --- EffectSprite ---

EffectSprite::EffectSprite(MovieRef info) : movieInfo(std::move(info)), effect_(create<BaseLoadEffect>(movieInfo))
{
    add(effect_);
}

void EffectSprite::reset()
{
    if (!effect_) return;
    // The new effect joins the display before the old one is disposed, and the caller has to play
    // it.
    const auto old = std::exchange(effect_, create<BaseLoadEffect>(movieInfo));
    add(effect_);
    old->dispose();
}

void EffectSprite::dispose()
{
    if (const auto effect = std::exchange(effect_, nullptr)) effect->dispose();
}
