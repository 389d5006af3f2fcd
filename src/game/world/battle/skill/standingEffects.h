#pragma once

#include "game/world/battle/skill/BaseSkillEffect.h"

// Skill effects that stay in one place. Points are in the coordinates of the effect's layer.

class BaseSceneObjInfo;

// Plays on a fighter. Scaling keeps the middle and the lower edge of the picture in place.
class SkillBodyEffect : public BaseSkillEffect {
public:
    SkillBodyEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo);
};

// A body effect that is drawn on a sheet of 1280 × 800 pixels, not on a figure's 500 × 500.
class SkillBodyHugeEffect : public SkillBodyEffect {
public:
    using SkillBodyEffect::SkillBodyEffect;

protected:
    void setToPos() override;
};

// A body effect on a layer of the scene. It plays where the fighter stands when it starts.
class SkillEffectLayerCloseBodyEffect : public SkillBodyEffect {
public:
    SkillEffectLayerCloseBodyEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo,
                                    Ref<BaseSceneObjInfo> fighter);
    ~SkillEffectLayerCloseBodyEffect() override;

protected:
    void starting() override;

private:
    Ref<BaseSceneObjInfo> fighter_;
};

// Reaches the target from the side.
class SkillYCalibrationEffect : public BaseSkillEffect {
public:
    SkillYCalibrationEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo, Point target);

    Point getTargetPos() const override { return target_; }

private:
    Point target_;
};

// Comes down on the target. When its row has 0 passes, it repeats until cycleEnd() is called.
class SkillXCalibrationEffect : public BaseSkillEffect, public ICycleEffect {
public:
    SkillXCalibrationEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo, Point target);

    Point getTargetPos() const override { return target_; }
    // Moves the effect 250 pixels lower than asked, also when a feature operation calls this.
    using BaseSkillEffect::move;
    void move(double x, double y) override { BaseSkillEffect::move(x, y + 250); }

    void setCycleFinishEffect(Held<ICallbackEffect> effect) override { finEffect_ = std::move(effect); }
    // Plays the finish effect in place of this one, which finishes together with it. Without a finish effect it
    // finishes at once.
    void cycleEnd() override;
    void vollFlag() override { volley_ = true; }
    void dispose() override;

protected:
    void checkEnd() override;

private:
    void finEffectDone() { dispose(); }

    Point target_;
    Held<ICallbackEffect> finEffect_;
    bool volley_ = false;
    bool ending_ = false;
};

// Comes down on a cell of the formation, not on a target. When mirrored, the cell is on the left side of the field.
class SkillXCaliNonAimEffect : public SkillXCalibrationEffect {
public:
    SkillXCaliNonAimEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo, int rowIndex, int column)
        : SkillXCalibrationEffect(std::move(movie), effectInfo, {}), row_(rowIndex + 1.0), column_(column)
    {
    }

    Point getTargetPos() const override;

private:
    double row_;
    double column_;
};

// Covers the screen from its left edge, or when mirrored from its right one.
class SkillFullScreenEffect : public BaseSkillEffect {
public:
    SkillFullScreenEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo);

protected:
    void starting() override;
    void setToPos() override;

    double sheetWidth_ = 1280; // about whose middle it is scaled
    double top_ = 300;
    double lift_; // by how much every frame is raised
};

// Covers the screen at a given height, scaled about the middle of the whole field.
class SkillFullScreenYCalibrationEffect : public SkillFullScreenEffect {
public:
    SkillFullScreenYCalibrationEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo, double yCalibration);
};

// A beam that points from the actor to the target, and ends there.
class SkillP2pRotaionEffect : public BaseSkillEffect {
public:
    SkillP2pRotaionEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo, Point actor, Point target);

protected:
    void starting() override { pointAlong(radians_); }
    void framesArrived() override;
    void setToPos() override;

private:
    Point target_;
    double radians_;
    double drop_; // by how much the target stands lower
};

// A level beam that ends at its layer's origin. It plays and reports once for each target, at least once.
class SkillP2pRotationStackEffect : public SkillP2pRotaionEffect {
public:
    SkillP2pRotationStackEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo, Point /*actor*/,
                                const std::vector<Point>& targets)
        : SkillP2pRotaionEffect(std::move(movie), effectInfo, {}, {}), passes_(targets.size())
    {
    }

protected:
    void framesArrived() override;
    void checkEnd() override;

private:
    size_t passes_;
    size_t played_ = 0;
};
