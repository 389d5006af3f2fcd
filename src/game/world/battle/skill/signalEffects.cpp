/*
 * Tells listeners through ev::change how far a playing frame effect has come. A listener may end
 * the effect while it is being told, so the updates hold a reference and check afterwards whether
 * to go on.
 */
#include "game/world/battle/skill/signalEffects.h"

#include "game/core/app/GlobalAPI.h"
#include "game/world/battle/skill/BaseSkillEffect.h"
#include "runtime/base/lists.h"
#include "runtime/event/types.h"

void PausePhaseEffect::play(int clearType, int priority)
{
    held_ = 0;
    currentFrame_ = 0;
    state_ = NORMAL;
    BaseLoadCallbackEffect::play(clearType, priority);
}

void PausePhaseEffect::getDataComplete(const Ref<PackageData>& data)
{
    setData(data);
    // Reads the frames, so setData() must come first.
    size_ = largestFrame(*this);
    BaseLoadCallbackEffect::getDataComplete(data);
}

void PausePhaseEffect::update(int times, double dt)
{
    const Ref held(this);
    const bool holdIsOver = held_ > phaseFrame_;
    // Returning before the base class's update keeps currentFrame_ still. With a phaseFrame_ of
    // 20, held_ goes up to 21, so 21 ticks are held; with 0 it is one tick, and PHASE isn't told.
    if (currentFrame_ >= pauseFrame_ && !holdIsOver) {
        ++held_;
        return enter(PAUSE);
    }
    if (holdIsOver && phaseFrame_ > 0 && state_ != PHASE) {
        enter(PHASE);
        if (!api().tickManager->inTick(this)) return; // a listener has ended the effect
    }
    BaseLoadCallbackEffect::update(times, dt);
}

void PausePhaseEffect::enter(std::string_view state)
{
    if (changed(state_, state)) emit(ev::change);
}

void FrameCallbackEffect::play(int clearType, int priority)
{
    ended_ = false;
    ImmediateEffect::play(clearType, priority);
}

void FrameCallbackEffect::signal(bool reached)
{
    // due_ is cleared before the event, so a listener that disposes of the effect can't cause a
    // second one. play() doesn't set it again.
    if (reached && std::exchange(due_, false)) emit(ev::change);
}

void FrameCallbackEffect::update(int times, double dt)
{
    const Ref held(this);
    signal(currentFrame_ >= signalFrame_);
    if (!ended_) ImmediateEffect::update(times, dt);
}

void FrameCallbackEffect::immediateCallback()
{
    const Ref held(this);
    signal(true);
    dispose();
}

void FrameCallbackEffect::dispose()
{
    if (std::exchange(ended_, true)) return;
    const Ref held(this);
    // The last step may reach signalFrame_ and end the effect in the same tick, with no further
    // update() to announce it.
    signal(currentFrame_ >= signalFrame_);
    ImmediateEffect::dispose();
}
