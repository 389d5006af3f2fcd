#pragma once

#include "game/core/clock/ITick.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Container.h"

// The entrance of a title picture, scaled about one of its points. Its owner adds it, plays it, and takes it off again.
class TitleEffect : public Container, public ITick, public virtual IDispose {
public:
    TitleEffect(Ref<Bitmap> bmd, Point centerPoint) : bmd_(std::move(bmd)), centerPoint_(centerPoint) {}

    void play();
    void update(int, double) override {}
    void dispose() override;

protected:
    // Makes the views. Called at each play().
    virtual void begin() {}
    // Returns a view that isn't added yet.
    Ref<BitmapView> picture(double alpha, double scale) const;
    void change(BitmapView& view, double alphaBy, double scaleBy) const;
    void stop();

    Ref<BitmapView> title_;
    Ref<BitmapView> copyTitle_;

private:
    Ref<Bitmap> bmd_;
    Point centerPoint_;
};

// The title drops in from twice its size, and throws off a fading copy.
class TitleVictEffect : public TitleEffect {
public:
    using TitleEffect::TitleEffect;

    void update(int times, double dt) override;

protected:
    void begin() override;

private:
    int count_ = 0; // ticks of the copy
};

// The title fades in.
class TitleFailEffect : public TitleEffect {
public:
    using TitleEffect::TitleEffect;

    void update(int times, double dt) override;

protected:
    void begin() override;
};

// The title grows with a fading copy behind it, stands for one tick more than `lastTime`, and dissolves.
class TitleEsotericEffect : public TitleEffect {
public:
    TitleEsotericEffect(Ref<Bitmap> bmd, Point centerPoint, int lastTime)
        : TitleEffect(std::move(bmd), centerPoint), lastTime_(lastTime)
    {
    }

    void update(int times, double dt) override;
    void dispose() override;

protected:
    void begin() override;

private:
    enum class Step { grow, shedCopy, stand, dissolve, done };

    int lastTime_;
    int count_ = 0;
    Step step_ = Step::done;
};
