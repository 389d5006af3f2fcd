/*
 * Plays the frames of a loaded package as one picture on the stage. setData() chooses the order of
 * the frames, play() joins the tick manager, and each update() first asks goesOn(), then shows the
 * frame of the current step, advances, and lets checkEnd() finish or repeat. An effect ends after
 * one pass or after the time in its row. dispose() can be reached from within update(), so nothing
 * there may rely on the row or the package once it has run.
 */
#include "game/world/effect/BaseEffect.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/world/figure/CharacterActionInfo.h"
#include "runtime/base/clock.h"
#include "runtime/base/numbers.h"
#include "runtime/event/types.h"

namespace {

constexpr int actorShift = -250;

// Adds ever fainter copies of the package's last frame. They belong to the package, and all its effects play them.
void addFadingTail(PackageData& data, std::vector<int>& order, double seconds)
{
    constexpr double longest = 10; // a mistake in the table mustn't fill the memory
    // A reference of its own, since push_back() below may move the vector's storage.
    const auto last = data.datas.back();
    if (!last || !last->getBD()) return;
    const int count = toInt32(std::min(seconds, longest) * GlobalData::FPS);
    for (int i = 0; i < count; ++i) {
        // With 4 copies the loss is 0, 64, 128 and 192 of 256, so the alphas are 1, 0.75, 0.5 and
        // 0.25. The last copy is still faintly visible.
        const int lost = 256 * i / count;
        auto copy = last->clone();
        copy->getBD()->apply({.alpha = (256 - lost) / 256.0}, copy->getBD()->rect());
        order.push_back(static_cast<int>(data.datas.size()));
        data.datas.push_back(std::move(copy));
    }
}

} // namespace

void EndSignal::send(Dispatcher& effect)
{
    // A listener that disposes of the effect again comes back here and must not start a second
    // round. The flag is reset on an exception too, or later ends would stay silent.
    if (std::exchange(sending_, true)) return;
    const Ref<Dispatcher> held(&effect);
    try {
        effect.emit(ev::complete);
    } catch (...) {
        sending_ = false;
        throw;
    }
    sending_ = false;
}

void BaseEffect::setData(const Ref<PackageData>& data)
{
    // Another package makes the index of the shown frame meaningless; -1 forces the next update to
    // draw.
    if (data_ != data) currentIndex_ = -1;
    data_ = data;
    playerFrameIndex_ = nullptr;
    if (!info_) return;
    if (info_->addMode == 1) setBlendMode("add");
    if (!data || !data->frameDic) {
        if (!info_->frames.empty()) playerFrameIndex_ = &info_->frames;
        return;
    }
    const auto order = data->frameDic->find(CharacterType::COMMON_TYPE);
    if (order == data->frameDic->end()) return;
    playerFrameIndex_ = &order->second;
    // The order belongs to the package, so the tail may be added only once; the first effect with
    // a fadeOut sets its length for all that share the package.
    if (info_->fadeOut > 0 && !data->datas.empty() && !std::exchange(data->fadeOutInitialized, true))
        addFadingTail(*data, order->second, info_->fadeOut);
}

void BaseEffect::play(int clearType, int)
{
    clearType_ = clearType;
    startTime_ = clock::now();
    currentFrame_ = 0;
    api().tickManager->addTick(this);
}

void BaseEffect::stop()
{
    api().tickManager->removeTick(this);
}

bool BaseEffect::goesOn()
{
    if (!info_ || (!data_ && !playerFrameIndex_)) return false;
    const bool onePass = info_->time == MovieTemplateInfo::onePass;
    const bool isOver = onePass ? stepCount() == 0 : clock::now() - startTime_ >= info_->time;
    // An order from the row without a package has nothing to show, so the effect ends here even if
    // its time isn't over.
    if (!isOver && data_) return true;
    dispose();
    return false;
}

void BaseEffect::update(int times, double dt)
{
    if (!goesOn()) return;
    const int index = indexAtStep(currentFrame_);
    if ((heldBack_ || index != currentIndex_) && frameAt(index)) {
        // On a slow tick mayDraw() decides. A frame it refuses leaves heldBack_ set, so this block
        // is entered again although the index hasn't changed.
        const bool due = dt > SKIP_TIME ? mayDraw(toStage({}).x, dt) : index != currentIndex_;
        currentIndex_ = index;
        heldBack_ = !due;
        setSmoothing();
        if (due) {
            setBitmap(getDataBD());
            setToPos();
        }
    }
    // Advances even if nothing was drawn: from step 4 with 3 times it goes to 7, and 5 and 6 are
    // never shown.
    currentFrame_ += times;
    checkEnd();
}

void BaseEffect::checkEnd()
{
    if (!info_ || currentFrame_ < stepCount()) return;
    if (info_->time == MovieTemplateInfo::onePass) return dispose();
    // A timed effect repeats its frames here until goesOn() finds its time over.
    currentFrame_ = 0;
}

void BaseEffect::setToPos()
{
    const auto& frame = *shownFrame();
    setX(frame.getX() + getXOffset() + scene_.x);
    setY(frame.getY() + getYOffset() + scene_.y);
}

void BaseEffect::setSmoothing()
{
    if (scaleX() != 1 || scaleY() != 1 || rotation() != 0) setSmooth(true);
}

int BaseEffect::getXOffset() const
{
    // An xoffset of 30 on an actor effect gives -220.
    return info_ ? wrappedSum(info_->xoffset, info_->isActorEffect ? actorShift : 0) : 0;
}

int BaseEffect::getYOffset() const
{
    return info_ ? wrappedSum(info_->yoffset, info_->isActorEffect ? actorShift : 0) : 0;
}

const std::vector<Ref<PacckageFileData>>& BaseEffect::getDatas() const
{
    // Static, so that the returned reference stays valid without a package.
    static const std::vector<Ref<PacckageFileData>> none;
    return data_ ? data_->datas : none;
}

const PacckageFileData* BaseEffect::frameAt(int index) const
{
    return data_ ? data_->frameAt(index) : nullptr;
}

Bitmap* BaseEffect::getDataBD() const
{
    const auto* frame = shownFrame();
    return frame ? frame->getBD().get() : nullptr;
}

void BaseEffect::clear()
{
    playerFrameIndex_ = nullptr;
    info_ = nullptr;
    data_ = nullptr;
    currentIndex_ = -1;
}

void BaseEffect::dispose()
{
    // Leaving the parent may drop the last other reference, and announceEnd() still needs the
    // effect. The end is announced last, when the effect is already stopped and off the stage.
    const Ref<BaseEffect> held(this);
    BaseEffect::stop();
    if (clearType_ == EffectClearType::NORMAL_EFFECT) clear();
    removeFromParent();
    announceEnd();
}
