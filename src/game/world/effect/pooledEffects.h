#pragma once

#include "game/core/art/PoolManager.h"
#include "game/core/common/types/EffectType.h"
#include "game/world/effect/effectVariants.h"

// The effects of the CommonEffectPoolManager. An owner gives one back with collect(). The effects keep their template,
// point and time; the owner sets their picture.

// What the pooled effects have in common, on top of a display class.
template <class View> class PooledEffect : public View, public IEffect, public IPoolObj {
public:
    void setManager(IPoolManager* pool) override;
    void collect() override;
    void poolDispose() override { dispose(); }
    void stop() override;
    void dispose() override;

    // Returns the pictures; nullptr until they are loaded.
    DataFileInfo* data() const { return data_.get(); }

protected:
    // Takes the template from the first place of the list.
    void takeTemplate(const Value& param);

    Ref<MovieTemplateInfo> info_;
    Ref<DataFileInfo> data_;

private:
    Weak<IPoolManager> poolManager_;
};

class BaseEffectPool : public PooledEffect<BitmapView> {
public:
    // `param` is a list: [template, data].
    void reset(const Value& param) override;
    void play(int clearType = EffectClearType::NORMAL_EFFECT, int priority = 3) override;
    using BitmapView::move;
    void move(double x, double y) override { scene_ = {x, y}; }
    void update(int, double) override {}
    // Also emits "complete".
    void dispose() override;

    double sceneX() const { return scene_.x; }
    double sceneY() const { return scene_.y; }

private:
    Point scene_;
    EndSignal end_;
};

// An effect that begins when its package of pictures is loaded.
class BaseLoadEffectPool : public BaseEffectPool {
public:
    // `param` is a list: [template].
    void reset(const Value& param) override;
    void play(int clearType = EffectClearType::NORMAL_EFFECT, int priority = 3) override;
    void dispose() override;

private:
    void getDataComplete(Ref<DataFileInfo> data);

    std::string path_; // set while the package is held
};

// An effect that travels to the right while it grows, and goes back to its pool at the end of the way.
class BaseLoadMoveEffectPool : public BaseLoadEffectPool {
public:
    // `param` is a list: [template, distance, scale at the end].
    void reset(const Value& param) override;
    void update(int times, double dt) override;

private:
    EffectTravel travel_;
};

// Scatters pooled copies around a target, and goes back to its pool when its template's time is over.
class BaseCountEffectPool : public PooledEffect<Container> {
public:
    // `param` is a list: [template, x, y, function that puts a copy on the display].
    void reset(const Value& param) override;
    // Starts the effect's time, but fetches nothing. The effect begins when setData() brings its pictures.
    void play(int clearType = EffectClearType::NORMAL_EFFECT, int priority = 3) override;
    void setData(Ref<DataFileInfo> data);
    void move(double, double) override {}
    void update(int times, double dt) override;
    // Also gives the copies back to their pool.
    void dispose() override;

private:
    static constexpr int SPACE = 25;

    std::optional<EffectScatter> scatter_;
    double startTime_ = 0;
    std::vector<Ref<BaseEffectPool>> effects_;
};
