#pragma once

#include "game/core/loader/PictureRef.h"
#include "runtime/display/Bitmap.h"

// The spark that flies from a closed pop-up to the new system's icon.
class ConfirmFly : public BitmapView, public virtual IDispose {
public:
    // Adds itself to the parent.
    explicit ConfirmFly(Container& parent) : host_(&parent) {}
    void init() override;

    // One second, in the parent's coordinates. Then it calls back and is gone; also when its picture never comes.
    void fly(Point from, Point to, Fn callBack = {});
    void dispose() override;

private:
    void start(Point to);

    Container* host_;
    PictureRef picture_;
    Fn callBack_;
};
