/*
 * Plays a countdown of large digits over a container. play() hides the container's children, adds
 * a background and a digit, and fills a timeline with one second for each number: 0.3 to shrink
 * the digit and 0.7 to hold it. The end of each hold calls nextDigit(), which changes the picture
 * or, after the last number, cleans up. A map for each game ties the effects to their containers.
 */
#include "game/features/hud/timers/CountDownEffect.h"

#include "game/core/art/AssetUtil.h"
#include "game/core/common/PerGame.h"
#include "runtime/base/WeakMap.h"

namespace {

PerGame<WeakMap<Ref<OneCountDownEfect>>> effects;

} // namespace

// The limits keep every number to a single digit: 12 down to -1 becomes 9 down to 0.
OneCountDownEfect::OneCountDownEfect(Container* target, int startNum, int endNum)
    : target_(target), startNum_(std::min(startNum, 9)), endNum_(std::max(endNum, 0))
{
}

void OneCountDownEfect::play()
{
    const auto target = target_.lock();
    if (!target) return;
    // Clears a former run first. Its background and digit would otherwise count as children and be
    // hidden below.
    removeEffect();
    for (const auto& child : target->children()) {
        // Only children that are visible now are noted, so those hidden for other reasons stay
        // hidden afterwards.
        if (child->visible()) hidden_.emplace_back(child);
        child->setVisible(false);
    }
    const Point room{target->bounds().width, target->bounds().height};
    const auto centred = [&room](const BitmapView& view, double scale) {
        const Rect natural = view.bounds();
        // In a room 200 wide, a picture of 100 at scale 1.4 starts at (200 - 140) / 2 = 30, and at
        // 0.7 at 65.
        const Point at = (room - Point{natural.width, natural.height} * scale) * 0.5;
        return TweenValues{.x = at.x, .y = at.y, .scaleX = scale, .scaleY = scale};
    };
    const auto show = [&](const Ref<BitmapView>& view, const TweenValues& place) {
        view->setMatrix(Matrix::placing(*place.x, *place.y, *place.scaleX, *place.scaleY, 0));
        target->add(view);
    };

    background_->setBitmap(AssetUtil::getAsset<Bitmap>("qorv.common.CountDownBg"));
    show(background_, centred(*background_, 1));
    curNum_ = startNum_;
    // The digit needs its picture before centred() can measure it. All later digits use the places
    // worked out from this first one.
    showDigit();
    const TweenValues large = centred(*digit_, 1.4);
    const TweenValues small = centred(*digit_, 0.7);
    show(digit_, large);
    // The lower bound guarantees one pass even when the end lies above the start: from 3 to 5, the
    // 3 shows once and the effect ends.
    for (int digit = startNum_; digit >= std::min(endNum_, startNum_); --digit) {
        timeline_->append(Tween::fromTo(digit_, 0.3, large, small));
        timeline_->append(Tween::to(nullptr, 0.7, {}, {.onEnd = {this, &OneCountDownEfect::nextDigit}}));
    }
    timeline_->restart();
}

void OneCountDownEfect::nextDigit()
{
    if (curNum_ <= endNum_) return removeEffect();
    --curNum_;
    showDigit();
}

void OneCountDownEfect::showDigit()
{
    digit_->setBitmap(AssetUtil::getAsset<Bitmap>("qorv.common.CountDownTime" + std::to_string(curNum_)));
}

void OneCountDownEfect::removeEffect()
{
    timeline_->clear();
    for (const auto& view : {background_, digit_}) {
        view->removeFromParent();
        view->setBitmap(nullptr);
    }
    // The list is emptied as it is taken, so a second call changes no child. Children that no
    // longer exist are skipped.
    for (const auto& child : std::exchange(hidden_, {}))
        if (child) child->setVisible(true);
}

void CountDownEffect::addEffect(Container* target, int startNum, int endNum)
{
    if (!target || effects->find(target)) return;
    const auto effect = create<OneCountDownEfect>(target, startNum, endNum);
    effects()[target] = effect;
    effect->play();
}

void CountDownEffect::removeEffect(const Container* target)
{
    const auto* entry = effects->find(target);
    if (!entry) return;
    (*entry)->removeEffect();
    // Dropped only after the cleanup, since the destructor just clears the timeline and wouldn't
    // show the hidden children again.
    effects->erase(target);
}
