#pragma once

#include "game/core/common/game.h"
#include "game/widgets/ui/TapMark.h"
#include "runtime/input/events.h"

class IViewPort;

namespace acc {

class Context;

// The GPU map takes no pointer, so a click on it ends at the stage. This listens there, after everybody else, and makes
// of what the interface hasn't taken a click on a scene object, or a walk. A touch without a click never walks.
//
// What lies outside the container that the GPU map was started with is the interface. What lies in it, as rain over the
// scene does, is ground, unless it has a handler or a name like "panel", "list" or "cell".
class MapClicks : public Object {
public:
    explicit MapClicks(Context* context);
    ~MapClicks() override;
    void init() override;

private:
    void onPress(PointerEvent& press);
    void onClick(PointerEvent& click);
    void onNativeTouchTap(PointerEvent& touch);
    void processNativeTouchFallback(Point at, DisplayObject* target);
    bool isUiOrActorClickTarget(const DisplayObject* target) const;
    void walkToMapPoint(Point at) const;
    const IViewPort* scene() const;
    // Clicks meanwhile are its own doing, and ignored.
    void unheard(const Fn& act);

    Weak<Context> context_;
    bool processingNativeClick_ = false;
    bool pressTaken_ = false;
    ui::TapMark lastClick_;
    ui::TapMark lastTouch_;
};

} // namespace acc
