#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Bitmap.h"

// The picture of a closed panel, for the view that has its module's icon. That view answers with tween().
class PanelCloseEffectEvent : public Event {
public:
    static constexpr std::string_view LOC_EFFECT = "locEffect";

    PanelCloseEffectEvent(EventType type, Ref<BitmapView> bitmap, int moduleId)
        : Event(type), bitmap(std::move(bitmap)), moduleId(moduleId)
    {
    }

    Ref<BitmapView> bitmap; // where the panel was on the stage; on no layer yet
    int moduleId;
};

// The animation of a closing panel.
class IPanelCloseEffect : public Dispatcher {
public:
    // While the panel still has its parent.
    virtual void play(DisplayObject& panel, bool toItsIcon = true) = 0;
    // Shrinks the picture into that point, or into its own middle; both in the stage's coordinates. Ends the module's
    // effect before.
    virtual void tween(const Ref<BitmapView>& bitmap, int moduleId, std::optional<Point> to = {}) = 0;
};

// The parts of the screen that hold the modules' icons.
namespace ModuleGroup {

enum : int { NONE, NAVIGATION, ACTIVITY, SELFINFO, SMALLMAP, FOLLOWTASK, CHAT };

int getGroup(int moduleId);

} // namespace ModuleGroup
