#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Bitmap.h"

// Brings the picture of a closed panel to the view that has the icon of the panel's module. That view answers by
// calling tween().
class PanelCloseEffectEvent : public Event {
public:
    static constexpr std::string_view LOC_EFFECT = "locEffect";

    PanelCloseEffectEvent(EventType type, Ref<BitmapView> bitmap, int moduleId)
        : Event(type), bitmap(std::move(bitmap)), moduleId(moduleId)
    {
    }

    Ref<BitmapView> bitmap; // placed where the panel was on the stage, but on no layer yet
    int moduleId;
};

class IPanelCloseEffect : public Dispatcher {
public:
    // Call this while the panel still has its parent.
    virtual void play(DisplayObject& panel, bool toItsIcon = true) = 0;
    // Shrinks the picture into the point `to`, or into its own middle. The picture and the point are in stage
    // coordinates. An earlier effect for the same module ends.
    virtual void tween(const Ref<BitmapView>& bitmap, int moduleId, std::optional<Point> to = {}) = 0;
};

// The parts of the screen that hold the modules' icons.
namespace ModuleGroup {

enum : int { NONE, NAVIGATION, ACTIVITY, SELFINFO, SMALLMAP, FOLLOWTASK, CHAT };

int getGroup(int moduleId);

} // namespace ModuleGroup
