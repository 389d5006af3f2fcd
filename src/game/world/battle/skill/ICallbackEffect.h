#pragma once

#include "game/core/common/Held.h"

namespace rt {
class Container;
}

struct SkillEffectTemplateInfo;

// One effect of a skill, as the battle module sets it up and starts it. Every implementation is a Dispatcher, and emits
// "complete" when the effect is over.
struct ICallbackEffect : virtual IDispose {
    // The values are: whether the frames were skipped, the target id, and the number of callback frames. A
    // SkillCopyRoundEffect reports whether it was skipped, then false, then the target id.
    using Report = std::function<void(const std::vector<Value>&)>;
    using Effects = std::vector<Held<ICallbackEffect>>;

    virtual void setCallback(Report report) = 0;
    virtual void doCallback(bool isSkip, int times = 1, bool clearCallBack = false) = 0;
    // Starts the follow-on effects.
    virtual void doNextEffectCallBack(int times = 1, bool clearCallBack = false) = 0;
    virtual void playEffect() = 0;
    virtual void pause() = 0;
    virtual void resume() = 0;
    // Mirrors the effect. Call this before the start.
    virtual void doScaleX(bool mirrored) = 0;
    virtual const SkillEffectTemplateInfo& effectInfo() const = 0;
    virtual bool hasFinish() const = 0;
    // Sets the layer that the effect joins when it starts.
    virtual void setMyParent(Container* layer) = 0;
    // Adds effects that start at the callback frames of this one.
    virtual void addNextEffects(const Effects& effects) = 0;
    virtual int64_t targetId() const = 0;
    virtual void setTargetId(int64_t id) = 0;
    // Sets a second effect. It starts at the frame that the extra parameter "shuttleCall" of this one names, and is
    // paused, mirrored and ended together with this one.
    virtual void setShuttleEffect(Held<ICallbackEffect> effect) = 0;
    virtual ICallbackEffect* shuttleEffect() const = 0;
};

// An effect that repeats until it is told to stop.
struct ICycleEffect {
    virtual ~ICycleEffect() = default;
    // Sets an effect that is played on the same layer after the last pass.
    virtual void setCycleFinishEffect(Held<ICallbackEffect> effect) = 0;
    virtual void cycleEnd() = 0;
    // Makes the running pass end with the event "change".
    virtual void vollFlag() = 0;
};

// The effects of one attack, bundled by the battle module.
struct IEffectPack : virtual IDispose {
    virtual void play() = 0;
    virtual void pause() = 0;
    virtual void resume() = 0;
    virtual bool hasFinish() const = 0;
};

// Where the battle module puts effects.
struct ISkillEffectManager {
    virtual ~ISkillEffectManager() = default;
    virtual Container* getLayer(int, int) = 0;
    virtual Point getPos(int) = 0;
    virtual Container* getSceneLayer(int) = 0;
};
