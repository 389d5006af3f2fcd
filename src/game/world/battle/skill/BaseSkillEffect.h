#pragma once

#include "game/core/clock/FrameCallBackUtil.h"
#include "game/world/battle/skill/CallbackEffect.h"
#include "game/world/battle/skill/featureOps.h"
#include "game/world/effect/BaseLoadEffect.h"

// Largest width and largest height among the frames of an effect's package.
Point largestFrame(const BaseEffect& effect);

// Plays the frames of a skill, as many times as its row says. It never holds up a battle: when its art isn't at hand it
// finishes at once. However it finishes, the callback frames that are left are reported as skipped.
class BaseSkillEffect : public ImmediateEffect, public CallbackEffect {
public:
    BaseSkillEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo)
        : BaseSkillEffect(std::move(movie), effectInfo, 0, 0)
    {
    }
    void init() override;

    // Starts the effect. If it plays already, it starts over and is scaled once more, but reports no callback frame
    // twice.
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

    // Adds an operation that works after those of the effect's own kind.
    void addFeature(Ref<IFeatureOp> op) { ops_.push_back(std::move(op)); }

    // --- For the feature operations ---
    virtual Point getTargetPos() const { return {}; }
    // −1 when mirrored, else 1.
    int side() const { return isBaseScaleX_ ? -1 : 1; }
    double xScale() const { return scale_.x; }
    double yScale() const { return scale_.y; }
    // The alignment bits of SkillEffectType.
    unsigned control() const { return control_; }
    // The size of the frame that is shown.
    Point frameSize() const;

protected:
    // `features` and `control` are bits of SkillEffectType.
    BaseSkillEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo, unsigned features, unsigned control);

    // starting() is called at each start, before the frames are asked for; framesArrived() when they are there.
    virtual void starting() {}
    virtual void framesArrived() {}
    // Called after each tick. Reports the callback frames that were passed.
    virtual void checkCallbacks();
    void setToPos() override;
    void checkEnd() override;

    // Where the frame that shows belongs before any scaling.
    Point framePos() const;
    void setPos(Point at);
    // Turns the picture to that angle. A mirrored one is turned by half a circle more.
    void pointAlong(double radians);
    // Multiplies the display scale by the row's.
    void applyScale();
    // Reports a hit that depends on the place and not on the frame, and starts the follow-on effects. Works only once.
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
