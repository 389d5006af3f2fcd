#pragma once

#include "game/core/common/game.h"
#include "game/core/loader/PictureRef.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Container.h"

namespace rt {
class Tween;
}

// The spark that flies from a closed pop-up to the new system's icon.
class ConfirmFly : public BitmapView, public virtual IDispose {
public:
    // Adds the spark to the parent.
    explicit ConfirmFly(Container& parent);
    ~ConfirmFly() override;

    // Flies for one second, in the parent's coordinates. Then the spark is removed and `callBack` is called, even when
    // the picture never loads.
    void fly(Point from, Point to, Fn callBack = {});
    void dispose() override;

private:
    void start();
    void landed();

    Point goal_;
    Fn callBack_;
    PictureRef picture_;
    Ref<Tween> wait_; // for the picture
};
