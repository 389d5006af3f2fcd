#pragma once

#include "game/core/clock/FrameCallBackUtil.h"
#include "game/world/battle/skill/CallbackEffect.h"
#include "game/world/battle/skill/featureOps.h"
#include "game/world/effect/BaseLoadEffect.h"

// Largest width and largest height among the frames of an effect's package.
Point largestFrame(const BaseEffect& effect);

// The frames of a skill, played for so many passes. It never holds a battle up: without its art at hand it finishes at
// once, and however it finishes, the callback frames that are left are reported as skipped.
class BaseSkillEffect : public ImmediateEffect, public CallbackEffect {
public:
    BaseSkillEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo)
        : BaseSkillEffect(std::move(movie), effectInfo, 0, 0)
    {
    }
    void init() override;

    // While it plays, it starts over and is scaled once more; what was reported stays so.
    void playEffect() override;
    void doCallback(bool isSkip, int times = 1, bool clearCallBack = false) override;
    void doNextEffectCallBack(int times = 1, bool clearCallBack = false) override;
    void pause() override;
    void resume() override;
    void doScaleX(bool mirrored) override;
    void setShuttleEffect(Held<ICallbackEffect> effect) override;
    ICallbackEffect* shuttleEffect() const override { return shuttle_.get(); }
    void update(int times, double dt) override;
    void dispose() override;

    // Works after those of its kind.
    void addFeature(Ref<IFeatureOp> op) { ops_.push_back(std::move(op)); }

    // --- For the feature operations ---
    virtual Point getTargetPos() const { return {}; }
    // −1 when mirrored, else 1.
    int side() const { return isBaseScaleX_ ? -1 : 1; }
    double xScale() const { return scale_.x; }
    double yScale() const { return scale_.y; }
    // Alignment bits.
    unsigned control() const { return control_; }
    // Of the frame that shows.
    Point frameSize() const;

protected:
    // Bits of SkillEffectType.
    BaseSkillEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo, unsigned features, unsigned control);

    // At each start: before the frames are asked for, and when they are in.
    virtual void starting() {}
    virtual void framesArrived() {}
    // After each tick: tells of the callback frames that were passed.
    virtual void checkCallbacks();
    void setToPos() override;
    void checkEnd() override;

    // Where the frame that shows belongs before any scaling.
    Point framePos() const;
    void setPos(Point at);
    // Turns it to that angle, which a mirrored picture reaches from the other side.
    void pointAlong(double radians);
    // Multiplies the display scale by the row's.
    void applyScale();
    // A hit that goes by place, not by frame: reported once, with the follow-on effects.
    void reportHit();
    bool passIsOver() const { return currentFrame_ >= stepCount(); }

    FrameCallBackUtil callbackMarks_;
    FrameCallBackUtil nextEffectMarks_;
    int64_t cycle_; // passes left

private:
    void getDataComplete(const Ref<PackageData>& data) override;
    void getDataError() override;
    void immediateCallback() override { dispose(); }
    void draw(double dt);

    const Point scale_;
    const unsigned features_;
    const unsigned control_;
    std::vector<Ref<IFeatureOp>> ops_;
    Held<ICallbackEffect> shuttle_;
    bool shuttleStarted_ = true;
    bool waitsForShuttle_ = false; // its own passes are over
    int undrawn_ = 0;              // changes of frame on slow ticks
};
