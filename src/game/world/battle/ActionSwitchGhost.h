#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Bitmap.h"

class InfoTicker;

// A picture of a figure that stays behind it and fades away. From play() until the end of the fading the frame clock
// keeps it alive.
class ActionSwitchGhost : public BitmapView, public virtual IDispose {
public:
    static constexpr int ALPHA_OUT_TIME = 500;

    explicit ActionSwitchGhost(DisplayObject* target) : target_(target) {}

    // A target without a parent, or one that shows nothing, leaves no ghost.
    void play();
    void alphaOut(int passed);
    void dispose() override;

private:
    Weak<DisplayObject> target_;
    Weak<InfoTicker> ticker_;
    int time_ = 0;
};
