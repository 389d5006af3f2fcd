/*
 * Plays a skill's frames on the clock. playEffect() resets the state and asks for the frames,
 * getDataComplete() takes them in, and update() then draws, advances currentFrame_, lets
 * checkEnd() begin another pass or finish, and reports the callback frames passed. A normal end
 * and a failed load both lead to dispose(), which reports what is left. As a callback may end or
 * restart the effect, the methods that call out hold a reference to it and look at finished_
 * again.
 */
#include "game/world/battle/skill/BaseSkillEffect.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/types/EffectType.h"

Point largestFrame(const BaseEffect& effect)
{
    Rect all;
    for (const auto& frame : effect.getDatas())
        if (frame && frame->getBD()) all = all.united(frame->getBD()->rect());
    return {all.width, all.height};
}

BaseSkillEffect::BaseSkillEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo, unsigned features,
                                 unsigned control)
    : ImmediateEffect(std::move(movie)), CallbackEffect(effectInfo), callbackMarks_(effectInfo.callbackFrames),
      nextEffectMarks_(effectInfo.callbackFrames),
      cycle_(effectInfo.cycleTime), scale_{effectInfo.number("xScale", 1), effectInfo.number("yScale", 1)},
      features_(features), control_(control)
{
}

void BaseSkillEffect::init()
{
    ImmediateEffect::init();
    setBlendMode(effectInfo_.param("blendMode").text());
    ops_ = makeFeatureOps(this, features_);
}

// --- Start and end ---

void BaseSkillEffect::playEffect()
{
    const Ref held(this);
    if (std::exchange(finished_, false)) {
        // An effect that starts again after its end looks as it did the first time.
        ops_ = makeFeatureOps(this, features_);
        cycle_ = effectInfo_.cycleTime;
        // applyScale() multiplies the scale it finds, so the display scale must go back to its
        // start value here: a row's scale of 2 would otherwise become 4 in a second run.
        setScaleX(side());
        setScaleY(1);
        setBitmap(nullptr);
    }
    started_ = true;
    waitsForShuttle_ = false;
    starting();
    // This comes before play(): inside that call the loader may answer, and so end the effect.
    if (layer_) layer_->add(this);
    play(EffectClearType::BATTLE_EFFECT);
}

void BaseSkillEffect::getDataComplete(const Ref<PackageData>& data)
{
    setData(data);
    if (stepCount() == 0) return getDataError(); // it would never end
    framesArrived();
    // Walks through a copy, because dispose() and a restart replace ops_ while an operation may
    // still be running.
    for (const auto& op : std::vector(ops_)) op->onInitPos();
    ImmediateEffect::getDataComplete(data);
}

// A paused effect reports nothing, so it gives up later.
void BaseSkillEffect::getDataError()
{
    if (isStopped())
        giveUpLater();
    else
        dispose();
}

void BaseSkillEffect::checkEnd()
{
    if (!passIsOver()) return;
    // A cycle_ of 3 gives three passes: it drops to 2 and 1, which go back to frame 0, then to 0,
    // which ends. A row with 0 still plays once.
    if (--cycle_ > 0) {
        currentFrame_ = 0;
    } else if (shuttle_ && !shuttle_->hasFinish()) {
        // Only the picture goes. While this flag is set, update() comes back here on its ticks
        // until the second effect has finished.
        waitsForShuttle_ = true;
        removeFromParent();
    } else {
        dispose();
    }
}

void BaseSkillEffect::dispose()
{
    constexpr int allFrames = std::numeric_limits<int>::max();
    if (std::exchange(finished_, true)) return;
    const Ref held(this);
    for (const auto& op : std::exchange(ops_, {})) op->dispose();
    // After this there is no second effect. If the flag stayed false, an effect restarted by a
    // callback below would start a null one.
    shuttleStarted_ = true;
    if (const auto shuttle = std::exchange(shuttle_, {})) shuttle->dispose();
    // No callback frame lies beyond this limit, so the frames not yet reported are counted: with
    // 3, 7 and 12, and 8 reached, one is left.
    doCallback(true, callbackMarks_.check(allFrames), true);
    doNextEffectCallBack(nextEffectMarks_.check(allFrames), true);
    if (finished_) ImmediateEffect::dispose(); // unless one of those has started it again
}

// --- What the battle module asks ---

void BaseSkillEffect::doCallback(bool isSkip, int times, bool clearCallBack)
{
    // The marks are used up before the report goes out, as its receiver may call dispose(), which
    // would count the same frames again.
    if (clearCallBack) callbackMarks_.allDone();
    CallbackEffect::doCallback(isSkip, times, clearCallBack);
}

void BaseSkillEffect::doNextEffectCallBack(int times, bool clearCallBack)
{
    if (clearCallBack) nextEffectMarks_.allDone();
    CallbackEffect::doNextEffectCallBack(times, clearCallBack);
}

void BaseSkillEffect::pause()
{
    if (!started_) return;
    if (shuttle_) shuttle_->pause();
    stop();
}

void BaseSkillEffect::resume()
{
    if (!started_ || finished_) return;
    api().tickManager->addTick(this);
    if (shuttle_) shuttle_->resume();
}

void BaseSkillEffect::doScaleX(bool mirrored)
{
    doBodyEffectScaleX(mirrored);
    if (shuttle_) shuttle_->doScaleX(mirrored);
}

void BaseSkillEffect::setShuttleEffect(Held<ICallbackEffect> effect)
{
    shuttle_ = std::move(effect);
    // Having no second effect counts as having started it, so update() needs no test for null.
    shuttleStarted_ = !shuttle_;
}

// --- A tick ---

void BaseSkillEffect::update(int times, double dt)
{
    const Ref held(this);
    if (waitsForShuttle_ || (!waiting() && goesOn())) {
        if (!waitsForShuttle_) draw(dt);
        // Counts after drawing, so that the first tick shows step 0; with `times` at 2, the next
        // one shows step 2.
        currentFrame_ += times;
        checkEnd();
    }
    if (finished_) return;
    checkCallbacks();
    // currentFrame_ also counts while the effect waits, so a start behind the last step is still
    // reached. If a callback has just ended the effect, dispose() has set the flag and nothing
    // starts.
    if (shuttleStarted_ || currentFrame_ < effectInfo_.number("shuttleCall")) return;
    shuttleStarted_ = true;
    Held(shuttle_)->playEffect();
}

// A slow tick draws every other change of frame, a very slow one nothing.
void BaseSkillEffect::draw(double dt)
{
    constexpr double slow = 55, verySlow = 80;
    const int index = std::min(indexAtStep(currentFrame_), static_cast<int>(getDatas().size()) - 1);
    const bool exists = frameAt(index) != nullptr;
    const bool isNew = exists && index != currentIndex_;
    // Follows the animation even if this tick draws nothing. A missing frame leaves the former one
    // in place.
    if (exists) currentIndex_ = index;
    if (dt >= slow) {
        // At 60 ms, the first change raises undrawn_ to 1 and is left out, the second raises it to
        // 2 and is drawn. Ticks of 90 ms only count, so a later one of 60 ms may draw without a
        // change.
        if (!isNew && !(exists && undrawn_ > 1)) return;
        if (++undrawn_ < 2 || dt >= verySlow) return;
    }
    if (!shownFrame()) return;
    undrawn_ = 0;
    setBitmap(getDataBD());
    setToPos();
    setSmoothing();
}

void BaseSkillEffect::checkCallbacks()
{
    doCallback(false, callbackMarks_.check(currentFrame_));
    doNextEffectCallBack(nextEffectMarks_.check(currentFrame_));
}

void BaseSkillEffect::reportHit()
{
    doCallback(false, 1, true);
    doNextEffectCallBack(1, true);
}

// --- Placing ---

void BaseSkillEffect::setToPos()
{
    setPos(framePos());
    for (const auto& op : ops_) op->onUpdatePos();
}

Point BaseSkillEffect::framePos() const
{
    const auto& frame = *shownFrame();
    // Mirroring turns the frame's offset around the scene point: with 500 for the scene, 30 for
    // the frame and 10 for the offset, x is 540, or 460 when mirrored.
    return scene_ + Point{(frame.getX() + getXOffset()) * side(), frame.getY() + getYOffset()};
}

Point BaseSkillEffect::frameSize() const
{
    const auto* picture = getDataBD();
    return picture ? Point{1.0 * picture->width(), 1.0 * picture->height()} : Point{};
}

void BaseSkillEffect::setPos(Point at)
{
    setX(at.x);
    setY(at.y);
}

void BaseSkillEffect::pointAlong(double radians)
{
    setRotation(radians * 180 / std::numbers::pi + (isBaseScaleX_ ? 180 : 0));
}

void BaseSkillEffect::applyScale()
{
    setScaleX(scaleX() * scale_.x);
    setScaleY(scaleY() * scale_.y);
}
