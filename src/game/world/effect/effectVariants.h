#pragma once

#include "game/core/common/types/EffectType.h"
#include "game/world/effect/BaseLoadEffect.h"
#include "runtime/display/Container.h"

// A way along x from 0, on which an effect grows in ten steps.
class EffectTravel {
public:
    explicit EffectTravel(int distance = 0, double finalScale = 1) : to_(distance), updateScale_(finalScale) {}

    // Moves and scales the effect by that many ticks. Returns true when it has arrived.
    bool advance(DisplayObject& effect, int times);

private:
    int to_;
    double updateScale_;
    int current_ = 0;
    double currentScale_ = 1;
};

// When and where a scattered effect places its copies.
class EffectScatter {
public:
    // A copy is due every `space` ticks, the first at once. `addChild` puts a copy on the display.
    EffectScatter(int space, Point target, std::function<void(DisplayObject*)> addChild)
        : space_(space), sinceCopy_(space), target_(target), addChild_(std::move(addChild))
    {
    }

    // Counts one tick. Returns true when a copy is due.
    bool due(const MovieTemplateInfo& movie);
    // Places a copy somewhere around the target and puts it on the display.
    void place(DisplayObject& copy, const MovieTemplateInfo& movie) const;

private:
    int space_;
    int sinceCopy_;
    int currentCount_ = 0;
    Point target_;
    std::function<void(DisplayObject*)> addChild_;
};

// An effect that travels from 0, 0 to the right while it grows, and ends there. Owners place and turn the container
// that holds it.
class BaseLoadMoveEffect : public BaseLoadEffect {
public:
    BaseLoadMoveEffect(MovieRef info, int distance, double updateScale = 2)
        : BaseLoadEffect(std::move(info)), travel_(distance, updateScale)
    {
    }

    void update(int times, double dt) override;

private:
    EffectTravel travel_;
};

// An effect whose frames have their middle on its point.
class BaseLoadRotationEffect : public BaseLoadEffect {
public:
    using BaseLoadEffect::BaseLoadEffect;

    // How far the frames reach to the right and downwards.
    double maxWidth() const { return reach_.x; }
    double maxHeight() const { return reach_.y; }

protected:
    void getDataComplete(const Ref<PackageData>& data) override;
    void setToPos() override;

private:
    Point reach_;
};

// Spins an effect about the middle of its frames until it is disposed. Its owner takes it off the display.
class BaseRotationEffect : public Container, public ITick, public virtual IDispose {
public:
    // At a speed of 20 the effect turns by 0.35 degrees a tick.
    explicit BaseRotationEffect(MovieRef info, int rotationSpeed = 20);

    using Container::move;
    void move(double x, double y) override { point_ = {x, y}; }
    void play(int clearType = EffectClearType::NORMAL_EFFECT);
    void update(int times, double dt) override;
    void dispose() override;

private:
    Ref<BaseLoadRotationEffect> effect_;
    int rotaSpeed_;
    Point point_;
};

// Scatters copies of an effect around a target until its template's time is over.
class BaseCountEffect : public Container, public IEffect {
public:
    BaseCountEffect(MovieRef info, double targetX, double targetY, std::function<void(DisplayObject*)> addChild);

    void play(int clearType = EffectClearType::NORMAL_EFFECT, int priority = 3) override;
    void stop() override;
    void move(double, double) override {}
    void update(int times, double dt) override;
    // Also disposes the copies. Emits nothing, and stays in its parent.
    void dispose() override;

private:
    static constexpr int SPACE = 5;

    MovieRef info_;
    std::optional<EffectScatter> scatter_;
    PackageRef package_;
    Ref<PackageData> data_;
    double startTime_ = 0;
    std::vector<Ref<BaseEffect>> effects_;
};

// A container that owns one load effect. The container's owner plays the effect.
class EffectSprite : public Container, public virtual IDispose {
public:
    explicit EffectSprite(MovieRef info);

    const MovieRef movieInfo;

    // Returns nullptr after dispose().
    BaseLoadEffect* effect() const { return effect_.get(); }
    // Replaces the effect by a new one, which isn't played yet.
    void reset();
    void dispose() override;

private:
    Ref<BaseLoadEffect> effect_;
};
