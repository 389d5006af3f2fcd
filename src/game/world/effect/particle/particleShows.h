#pragma once

#include "game/core/clock/ITick.h"
#include "game/core/loader/PictureRef.h"
#include "game/world/effect/particle/particles.h"
#include "runtime/display/Container.h"

// Particles burst out of a point, stop, and fly into a target while they shed sparks. Then the show disposes of itself.
class BattleFuryParticleEffect : public BitmapView, public ITick, public virtual IDispose {
public:
    // Takes points in its parent, and milliseconds. The show begins when its picture is loaded, and calls back when the
    // first particle arrives. A battle doesn't wait for the picture: after 750 ms without it, the show calls back and
    // ends, and the picture goes on loading for the next show.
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

    // The size counts from the next play() on.
    void setSize(double width, double height) { size_ = {width, height}; }
    // Stops the motion. The drawing stays.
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
        double triangleR; // its length, which is the distance to the border
        double moveR;     // distance of its tip from the source
        double offsetRadian;
    };

    double toBorder(double direction) const;

    Point from_;
    std::vector<Triangle> params_;
};

// Wedges shoot out of the origin and thin into needles. Then the drawing is empty, and the show calls back.
class BlowInTriangleEffect : public TriangleEffect {
public:
    static constexpr double CALL_BACK_TIME = 180;

    void play(uint32_t color = white, Fn callBack = {});
    void update(int times, double dt) override;
    void dispose() override;

private:
    // The curves hold the width (`radian`) and the length (`move`) in their x.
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
