#pragma once

#include "game/world/battle/skill/BaseSkillEffect.h"

// Skill effects that stay in one place. Points are in the coordinates of the effect's layer.

class BaseSceneObjInfo;

// On a fighter; scaled about its middle and its lower edge.
class SkillBodyEffect : public BaseSkillEffect {
public:
    SkillBodyEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo);
};

// The same, drawn on a sheet of 1280 × 800 in place of a figure's 500 × 500.
class SkillBodyHugeEffect : public SkillBodyEffect {
public:
    using SkillBodyEffect::SkillBodyEffect;

protected:
    void setToPos() override;
};

// The same on a layer of the scene, where the fighter stands when it starts.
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

// Comes down on the target. With no passes in its row it repeats until it is ended.
class SkillXCalibrationEffect : public BaseSkillEffect, public ICycleEffect {
public:
    SkillXCalibrationEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo, Point target);

    Point getTargetPos() const override { return target_; }
    // Always 250 pixels lower than asked, for the feature operations too.
    using BaseSkillEffect::move;
    void move(double x, double y) override { BaseSkillEffect::move(x, y + 250); }

    void setCycleFinishEffect(Held<ICallbackEffect> effect) override { finEffect_ = std::move(effect); }
    // Leaves the layer, and finishes with the finish effect; without one at once.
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

// The same on a cell of the formation, on the left side of the field when mirrored.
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

// Covers the screen from its left edge, mirrored from its right one.
class SkillFullScreenEffect : public BaseSkillEffect {
public:
    SkillFullScreenEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo);

protected:
    void starting() override;
    void setToPos() override;

    double sheetWidth_ = 1280; // about whose middle it is scaled
    double top_ = 300;
    double lift_; // of every frame
};

// The same at a given height, scaled about the middle of the whole field.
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
