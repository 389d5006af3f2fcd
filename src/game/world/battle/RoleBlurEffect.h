#pragma once

#include "game/core/clock/InfoTicker.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Container.h"

class Role;
class RoleBlurEffect;

// How a trail looks. Times are milliseconds.
struct RoleBlurOptions {
    Point move;         // how far the role is going to go: what lies beyond is lost
    int actionType = 0; // copies only while the figure plays this one; 0 is any
    // Applied to each copy, and to all of them at every step of fading.
    ColorTransform colorTransform;
    std::optional<Filter> blurFilter;
    int delayTime = 100;    // between two copies
    int transformTime = 50; // between two steps of fading
    int offTime = 500;      // in which it fades out once it is switched off
    int frameFix = 9999;    // a longer jump, in pixels, is filled with copies
    bool applyImmediately = true;
};

// The trail of one role: one picture beside it, scrolled so that the copies keep their place on the map.
class RoleBlur : public Object, public virtual IDispose, public RoleBlurOptions {
public:
    // The size of the picture for a role that stands still.
    static constexpr Point ROLE_SIZE{500, 500};

    RoleBlur(Role& role, RoleBlurOptions options);
    // Throws for a role without a figure, and for a move too long for a picture.
    void init() override;

    // Whether a copy of the figure is made now. When the role has vanished, one more copy is made.
    bool actionSuit();
    void dispose() override;

    Weak<Role> role;
    std::vector<Point> cacheLocs; // where the role stood at each drawing
    int deleyTimeCount = 0;
    int transformTimeCount = 0;
    bool off = false;
    int offTimeCount = 0;
    Ref<Bitmap> cache;
    Ref<BitmapView> cacheMap;
    Ref<Container> container;
    Weak<Container> parent;
    bool beforeVanishFix = false;
    Point offset; // of the picture from the figure
    Point size;

private:
    void wipe();

    Weak<Dispatcher> figure_;
};

// Does one piece of work on every trail whose time for it has come.
class RoleBlurThread : public Object {
public:
    using Work = void (*)(RoleBlur&);

    RoleBlurThread(RoleBlurEffect& effect, Work work, int RoleBlur::*count, int RoleBlur::*period);

    void on() { ticker_->start(); }
    void off() { ticker_->stop(); }

private:
    void run(int passed);

    Weak<RoleBlurEffect> effect_;
    Work work_;
    int RoleBlur::*count_;
    int RoleBlur::*period_;
    Ref<InfoTicker> ticker_;
};

// The afterimages of a game, at most one trail for each role.
class RoleBlurEffect : public Object, public ITick, public virtual IDispose {
public:
    static constexpr ColorTransform BLACK_ALPHA{.red = 0, .green = 0, .blue = 0, .alpha = 0.8};
    static constexpr ColorTransform ALPHA{.alpha = 0.8};
    static constexpr BlurFilter BLUR_TINY{4, 4};
    static constexpr BlurFilter BLUR_NORMAL{8, 8};
    static constexpr BlurFilter BLUR_FULL{16, 16};

    static RoleBlurEffect& instance();
    // Gives the role a trail. A trail that it has already disappears at once.
    static void set(Role& role, const RoleBlurOptions& options = {});
    // Lets the role's trail fade, as the end of the role does.
    static void remove(const Role& role);
    // draw() adds a copy of the figure as it looks now; ease() fades all copies by one step.
    static void draw(RoleBlur& trail);
    static void ease(RoleBlur& trail);

    std::vector<Ref<RoleBlur>> handlers;

    void init() override;
    void update(int times, double dt) override;
    // Start and stop the workers.
    void wakeup();
    void hangup();
    void dispose() override;

private:
    RoleBlur* find(const Role& role) const;
    void drop(RoleBlur& trail);

    std::vector<Ref<RoleBlurThread>> threads_;
    bool awake_ = false;
};
