#pragma once

#include "game/widgets/view/motion/IPanelCloseEffect.h"
#include "runtime/tween/Tween.h"

#include <map>

// A picture of the closed panel flies into its module's icon, or shrinks where it is.
class PanelCloseEffect : public IPanelCloseEffect {
public:
    void play(DisplayObject& panel, bool toItsIcon = true) override;
    void tween(const Ref<BitmapView>& bitmap, int moduleId, std::optional<Point> to = {}) override;

private:
    struct Flight {
        Ref<BitmapView> picture;
        Ref<Tween> tween;
    };

    void end(int key);

    std::map<int, Flight> flights_;
};
