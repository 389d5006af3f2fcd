#pragma once

#include "game/core/common/game.h"
#include "game/core/loader/PictureRef.h"
#include "runtime/display/Container.h"
#include "runtime/host/loop.h"

namespace rt {
class Timeline;
class Tween;
} // namespace rt

// None of these needs an owner: they live on until they are done.

// A yellow square that glows over an icon cell.
class HaloRollEffet : public Object {
public:
    HaloRollEffet();
    ~HaloRollEffet() override;
    // Returns a new object each time.
    static Ref<HaloRollEffet> getInstance() { return create<HaloRollEffet>(); }

    // Glows twice, or five times with `isStop`, for `seconds` each time. Ends an earlier run.
    void show(Container& target, double seconds, bool isStop = false);
    // Ends the run and takes the halo away.
    void completeFun();

private:
    Ref<Container> halo_;
    Ref<Timeline> timeline_;
};

namespace RotateUtils {

// Turns the object to that rotation in degrees. It turns about a point of its parent or, without one, about its own
// origin.
void setRotation(DisplayObject& object, std::optional<Point> registerPoint = {}, double rotation = 0);

} // namespace RotateUtils

// Flies an object over the tip layer, in whose coordinates the points are.
class FlyAction : public Container, public virtual IDispose {
public:
    using Handler = std::function<void(DisplayObject&)>;

    FlyAction();
    ~FlyAction() override;
    // Returns a new object each time.
    static Ref<FlyAction> getInstance() { return create<FlyAction>(); }

    // At the end the object gets `destination` as its own position. It leaves the screen unless `finish` gives it
    // another parent.
    void fly(const Ref<DisplayObject>& object, Point start, Point destination, double scaleX = 1, double scaleY = 1,
             Handler finish = {}, Handler begin = {}, int seconds = 1);
    void dispose() override;

private:
    void begun();
    void landed();

    Ref<DisplayObject> object_;
    Point destination_;
    Handler begin_;
    Handler finish_;
    Ref<Tween> tween_;
};

class ItemFlyAction : public FlyAction {
public:
    static Ref<ItemFlyAction> getInstance() { return create<ItemFlyAction>(); }

    // The icon flies to the bag's button, or to `destination`. For an unknown item, or an icon that doesn't load,
    // `finish` isn't called.
    void show(int templateId, Point start, std::optional<Point> destination = {}, Handler finish = {});
    // Also removes the icon, even if `finish` has given it another parent.
    void dispose() override;

private:
    PictureRef picture_;
    Ref<DisplayObject> icon_;
    TimerId waiting_ = 0;
};
