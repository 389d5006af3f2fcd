#pragma once

#include "game/world/battle/skill/BaseSkillEffect.h"

// Skill effects that travel. Points are in the coordinates of the effect's layer; one that goes left is mirrored.

// Flies from the actor to the target in one pass.
class SkillScenePosEffectDecorator : public BaseSkillEffect {
public:
    SkillScenePosEffectDecorator(MovieRef movie, const SkillEffectTemplateInfo& effectInfo, Point actor, Point target)
        : BaseSkillEffect(std::move(movie), effectInfo), actor_(actor), target_(target)
    {
    }

protected:
    void framesArrived() override;
    void setToPos() override;

private:
    Point actor_;
    Point target_;
    Point travel_; // in one frame
};

// Flies straight, and hits when it passes the target, whichever frame is shown. Then it disappears, or with the
// parameter "flyaway" flies on, smaller, out of the screen. Once its frames are over, it keeps the last one.
class SkillP2pRationBulletEffect : public BaseSkillEffect {
public:
    static constexpr double AWAY_SCALE_X = 0.7;
    static constexpr double AWAY_SCALE_Y = 0.5;
    // When actor and target are this far apart, the effect has the speed of its row. Each 100 pixels more or less add
    // or take a tenth.
    static constexpr int MAX_S = 910;

    SkillP2pRationBulletEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo, Point actor, Point target);

    void update(int times, double dt) override;

protected:
    void starting() override;
    void framesArrived() override;
    void setToPos() override;
    void checkEnd() override { currentFrame_ = std::min(currentFrame_, stepCount() - 1); }
    void checkCallbacks() override {}

private:
    bool isPastTarget() const;
    void takeAwayShape();

    Point actor_;
    Point target_;
    Point deflection_;
    double radians_;
    Point velocity_; // pixels in 40 ms
    double meanWidth_ = 0;
    int phase_ = 0; // 0 in flight, 1 at the hit, then one more each tick
};

// Grows while it flies in from the middle of the field, hits, waits half a pass, and flies on.
class SkillScaleMoveEfffect : public BaseSkillEffect {
public:
    using BaseSkillEffect::BaseSkillEffect;

    void update(int times, double dt) override;

protected:
    void starting() override;
    void framesArrived() override;
    void setToPos() override;
    void checkEnd() override;

private:
    enum class Phase { approach, wait, leave };

    void approach();

    Phase phase_ = Phase::approach;
    int waited_ = 0;
    double currentScale_ = 0;
};
