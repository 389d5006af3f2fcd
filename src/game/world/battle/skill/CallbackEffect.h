/*
 * Stores what the battle module sets on an effect: the report function, the follow-on effects, the
 * target and the layer. It draws nothing and follows no clock; derived classes set started_ and
 * finished_ and join the layer themselves.
 */
#pragma once

#include "game/world/battle/SkillTables.h"
#include "game/world/battle/skill/ICallbackEffect.h"
#include "runtime/display/Container.h"

// What all skill effects keep for the battle module, however they are drawn.
class CallbackEffect : public ICallbackEffect {
public:
    void setCallback(Report report) override { report_ = std::move(report); }
    void doCallback(bool isSkip, int times = 1, bool clearCallBack = false) override;
    void doNextEffectCallBack(int times = 1, bool clearCallBack = false) override;
    const SkillEffectTemplateInfo& effectInfo() const override { return effectInfo_; }
    bool hasFinish() const override { return finished_; }
    void setMyParent(Container* layer) override { layer_ = layer; }
    void addNextEffects(const Effects& effects) override;
    int64_t targetId() const override { return targetId_; }
    void setTargetId(int64_t id) override { targetId_ = id; }
    // By default a second effect is dropped; a class that supports one must override both this and
    // shuttleEffect().
    void setShuttleEffect(Held<ICallbackEffect>) override {}
    ICallbackEffect* shuttleEffect() const override { return nullptr; }

protected:
    explicit CallbackEffect(SkillEffectTemplateInfo effectInfo) : effectInfo_(std::move(effectInfo)) {}

    const SkillEffectTemplateInfo effectInfo_;
    Report report_;
    Effects nextEffects_;
    // Doesn't keep the layer alive, so test it before each use.
    Weak<Container> layer_;
    int64_t targetId_ = -1;
    bool started_ = false;
    bool finished_ = false;
};
