#pragma once

#include "game/core/clock/ITick.h"
#include "game/core/loader/PictureRef.h"
#include "game/world/effect/particle/particles.h"
#include "runtime/display/Container.h"

// Particles burst out of a point, stop, and fly into a target while they shed sparks. Then it disposes of itself.
class BattleFuryParticleEffect : public BitmapView, public ITick, public virtual IDispose {
public:
    // Points in its parent; milliseconds. It begins when its picture is in, and calls back at the first arrival. A
    // battle doesn't wait for the picture: after 750 ms without it, the show calls back and ends.
    void play(Point from, Point to, double explosionR, int nums, double explosionTime, Fn callBack = {});
    void clearCallBack() { callBack_ = nullptr; }
    void update(int times, double dt) override;
    void dispose() override;

private:
    using Particles = std::vector<Ref<ParticleMoveWrapper>>;

    void begin(Point from, Point to, double explosionR, int nums, double explosionTime);
    void draw(const ParticleMoveWrapper& particle) const;

    PictureRef hold_;
    Ref<Bitmap> picture_;
    Particles particles_;
    Particles fixedParticles_; // the sparks
    Fn callBack_;
    double waited_ = 0;
};

// Rays that are drawn anew on every tick. The top byte of a colour is its opacity.
class TriangleEffect : public Shape, public ITick, public virtual IDispose {
public:
    static constexpr uint32_t white = 0xFFFFFFFF;

    // Counts from the next play() on.
    void setSize(double width, double height) { size_ = {width, height}; }
    // The drawing stays.
    void stop();
    void dispose() override;

protected:
    void start(uint32_t color);

    Point size_;
    uint32_t rgb_ = 0;
    double opacity_ = 1;
};

// Thin triangles stream from a point out of its area, until it is stopped.
class BlowOutTriangleEffect : public TriangleEffect {
public:
    BlowOutTriangleEffect(double width, double height) { setSize(width, height); }

    void play(Point from, uint32_t color = white);
    void update(int times, double dt) override;

private:
    struct Triangle {
        double rotate;
        double triangleR; // its length: as far as the border is
        double moveR;     // of its tip from the source
        double offsetRadian;
    };

    double toBorder(double direction) const;

    Point from_;
    std::vector<Triangle> params_;
};

// Wedges shoot out of its origin and thin into needles. Then it is empty, and calls back.
class BlowInTriangleEffect : public TriangleEffect {
public:
    static constexpr double CALL_BACK_TIME = 180;

    void play(uint32_t color = white, Fn callBack = {});
    void update(int times, double dt) override;
    void dispose() override;

private:
    // Width and length are the x of their curves.
    struct Wedge {
        double rotate;
        Ref<BaseMove> radian;
        Ref<BaseMove> move;
    };

    void drawWedge(double direction, double length, double width);

    std::vector<Wedge> params_;
    Fn callBack_;
    double timeCount_ = 0;
};
