#pragma once

#include "game/core/common/Held.h"

namespace rt {
class Container;
}

struct SkillEffectTemplateInfo;

// One effect of a skill, as the battle module sets it up and starts it. Each is a Dispatcher, and sends "complete".
struct ICallbackEffect : virtual IDispose {
    // Skipped?, target id, number of callback frames. SkillCopyRoundEffect gives skipped?, false, target id.
    using Report = std::function<void(const std::vector<Value>&)>;
    using Effects = std::vector<Held<ICallbackEffect>>;

    virtual void setCallback(Report report) = 0;
    virtual void doCallback(bool isSkip, int times = 1, bool clearCallBack = false) = 0;
    // Starts the follow-on effects.
    virtual void doNextEffectCallBack(int times = 1, bool clearCallBack = false) = 0;
    virtual void playEffect() = 0;
    virtual void pause() = 0;
    virtual void resume() = 0;
    // Mirrors it; before the start.
    virtual void doScaleX(bool mirrored) = 0;
    virtual const SkillEffectTemplateInfo& effectInfo() const = 0;
    virtual bool hasFinish() const = 0;
    // The layer that it joins when it starts.
    virtual void setMyParent(Container* layer) = 0;
    // They start at its callback frames.
    virtual void addNextEffects(const Effects& effects) = 0;
    virtual int64_t targetId() const = 0;
    virtual void setTargetId(int64_t id) = 0;
    // Starts at its frame "shuttleCall", and pauses, mirrors and ends with it.
    virtual void setShuttleEffect(Held<ICallbackEffect> effect) = 0;
    virtual ICallbackEffect* shuttleEffect() const = 0;
};

// An effect that repeats until it is told to stop.
struct ICycleEffect {
    virtual ~ICycleEffect() = default;
    // Played on the same layer when the passes end.
    virtual void setCycleFinishEffect(Held<ICallbackEffect> effect) = 0;
    virtual void cycleEnd() = 0;
    // The pass that plays ends with a "change".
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
