#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Bitmap.h"

class InfoTicker;

// One picture of a figure that stays behind it and fades. Once it plays, the frame clock holds it until it is gone.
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
