#pragma once

#include "game/core/art/PoolManager.h"
#include "game/core/common/types/EffectType.h"
#include "game/world/effect/effectVariants.h"

// The effects of the CommonEffectPoolManager. An owner ends one with collect(). They keep template, point and time;
// their picture is the owner's to set.

// What the pooled effects have in common, on a display class.
template <class View> class PooledEffect : public View, public IEffect, public IPoolObj {
public:
    void setManager(IPoolManager* pool) override;
    void collect() override;
    void poolDispose() override { dispose(); }
    void stop() override;
    void dispose() override;

    // The pictures; none until they are in.
    DataFileInfo* data() const { return data_.get(); }

protected:
    // Takes it from the first place of the list.
    void takeTemplate(const Value& param);

    Ref<MovieTemplateInfo> info_;
    Ref<DataFileInfo> data_;

private:
    Weak<IPoolManager> poolManager_;
};

class BaseEffectPool : public PooledEffect<BitmapView> {
public:
    // [template, data]
    void reset(const Value& param) override;
    void play(int clearType = EffectClearType::NORMAL_EFFECT, int priority = 3) override;
    using BitmapView::move;
    void move(double x, double y) override { scene_ = {x, y}; }
    void update(int, double) override {}
    // Sends "complete".
    void dispose() override;

    double sceneX() const { return scene_.x; }
    double sceneY() const { return scene_.y; }

private:
    Point scene_;
    EndSignal end_;
};

// Begins when its package of pictures is in.
class BaseLoadEffectPool : public BaseEffectPool {
public:
    // [template]
    void reset(const Value& param) override;
    void play(int clearType = EffectClearType::NORMAL_EFFECT, int priority = 3) override;
    void dispose() override;

private:
    void getDataComplete(Ref<DataFileInfo> data);

    std::string path_; // while it is held
};

// Travels to the right while it grows, and goes back to its pool there.
class BaseLoadMoveEffectPool : public BaseLoadEffectPool {
public:
    // [template, distance, scale at the end]
    void reset(const Value& param) override;
    void update(int times, double dt) override;

private:
    EffectTravel travel_;
};

// Scatters pooled copies around a target, and goes back to its pool when its template's time is over.
class BaseCountEffectPool : public PooledEffect<Container> {
public:
    // [template, x, y, function that puts a copy on the display]
    void reset(const Value& param) override;
    // Its time runs from here, but it fetches nothing: it begins when it is given its pictures.
    void play(int clearType = EffectClearType::NORMAL_EFFECT, int priority = 3) override;
    void setData(Ref<DataFileInfo> data);
    void move(double, double) override {}
    void update(int times, double dt) override;
    // Its copies go back to their pool.
    void dispose() override;

private:
    static constexpr int SPACE = 25;

    std::optional<EffectScatter> scatter_;
    double startTime_ = 0;
    std::vector<Ref<BaseEffectPool>> effects_;
};
