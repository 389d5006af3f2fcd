#pragma once

#include "game/world/effect/particle/moves.h"
#include "game/world/effect/particle/transforms.h"
#include "runtime/display/Bitmap.h"

namespace particle {

// A small picture that is no display object: its owner copies hundreds of them into one bitmap. It never grows beyond
// its source, and a turned one is cut at the source's edges.
class BaseParticle : public virtual IDispose {
public:
    // The source is shared, and never changed.
    explicit BaseParticle(Ref<Bitmap> source);

    void appendTo(Bitmap& parent) const;
    // Moves the top left corner.
    void move(double x, double y) { corner_ = {x, y}; }
    void moveCenterTo(double x, double y);

    // Alpha and scale are held between 0 and 1.
    void update(double alpha, double scale, double rotate);
    double alpha() const { return look_.alpha; }
    double scale() const { return look_.scale; }
    double rotate() const { return look_.rotate; }
    void setAlpha(double alpha) { update(alpha, scale(), rotate()); }
    void setScale(double scale) { update(alpha(), scale, rotate()); }
    void setRotate(double rotate) { update(alpha(), scale(), rotate); }

    void dispose() override;

protected:
    // Takes the place or the look that a curve gives.
    void show(Point center) { moveCenterTo(center.x, center.y); }
    void show(const TransformState& look) { update(look.alpha, look.scale, look.rotate); }

private:
    Ref<Bitmap> orgBitmapData_;
    Ref<Bitmap> bitmapData_; // with the look applied
    TransformState look_;
    Point corner_;
};

// A particle that follows a curve by a clock of its own, so that several may share the curve.
template <class Base> class OnCurve : public Base, public BaseParticle {
public:
    OnCurve(Ref<Bitmap> source, Ref<Base> curve)
        : Base(curve->from(), curve->to(), curve->cost()), BaseParticle(std::move(source)), curve_(std::move(curve))
    {
    }
    void init() override
    {
        Base::init();
        show(this->from_);
    }

protected:
    typename Base::State compute(double passTime) override { return curve_->at(passTime); }
    void turn(bool backwards) override
    {
        curve_->restart(backwards);
        this->from_ = curve_->from();
        this->to_ = curve_->to();
    }

private:
    Ref<Base> curve_;
};

} // namespace particle

class ParticleMoveWrapper : public particle::OnCurve<BaseMove> {
public:
    using OnCurve::OnCurve;

    void setLocByTimePass(double dtime) { show(getLoc(dtime)); }
};

class ParticleTransformWrapper : public particle::OnCurve<BaseTransform> {
public:
    using OnCurve::OnCurve;

    void setStateByTimePass(double dtime) { show(getState(dtime)); }
};

// A motion and a change of look together. Both must be set before it is used.
struct MTWrapper {
    Ref<BaseMove> move;
    Ref<BaseTransform> transform;

    double cost() const { return std::max(move->cost(), transform->cost()); }
    bool over() const { return move->over() && transform->over(); }
    void reverse() const;
    void back() const;
};

// A particle that steps a motion and a change of look. The shorter of the two stays at its end meanwhile.
class ParticleWrapper : public Object, public particle::BaseParticle {
public:
    ParticleWrapper(Ref<Bitmap> source, MTWrapper mt) : BaseParticle(std::move(source)), mt_(std::move(mt)) {}
    // Also called at every restart.
    void init() override;

    void setByTimePass(double dtime);
    double cost() const { return mt_.cost(); }
    double pass() const { return pass_; }
    bool over() const { return over_; }
    const MTWrapper& mt() const { return mt_; }
    void reverse();
    void back();

private:
    MTWrapper mt_;
    double pass_ = 0;
    bool over_ = false;
};

namespace SimpleParticleCreator {

// Width of the glow around the disc.
inline constexpr int FILTER_SIZE = 6;

// Returns a glowing disc. Discs of radius 1 to 5 are shared, so don't free them. A disc that can't be made is one clear
// pixel.
Ref<Bitmap> createRoundParticle(int r, uint32_t color);

} // namespace SimpleParticleCreator
