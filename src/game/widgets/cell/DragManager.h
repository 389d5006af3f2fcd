#pragma once

#include "game/widgets/cell/IDragManager.h"
#include "game/widgets/cell/drag.h"
#include "runtime/input/events.h"

// Press on the source, move, release over the target.
class DragManager : public IDragManager {
public:
    ~DragManager() override;

    void setup(Container& dragLayer) override { layer_ = &dragLayer; }
    bool startDrag(IDragable& source, bool proxyEnable = false, bool showFast = false, bool showCursor = true) override;
    void acceptDrag() override;
    void adjustDragPos() override;

protected:
    // Waits for the first movement.
    void arm(IDragable& source, bool proxyEnable);
    // False, and the drag is over, when the source gives no picture.
    bool showProxy();
    // Without a movement, or over the source: that keeps what it holds.
    void putBack();
    virtual void released(PointerEvent& event);

    DragData drag_; // without a source while idle

private:
    void moved();
    void contentLeaves();
    void windowLeft();
    void abandon();
    void disarm();
    // Leaves the manager idle, so that those who are told may throw, or begin the next drag.
    DragData end();

    Weak<Container> layer_;
    Weak<Container> stage_;
    Ref<Container> proxy_;
    Ref<DisplayObject> image_;
    bool proxyEnable_ = false;
    bool cursorHidden_ = false;
};

// Click to pick up, move, click again to drop.
class ClickDragManager : public DragManager {
public:
    bool startDrag(IDragable& source, bool proxyEnable = false, bool showFast = false, bool showCursor = true) override;

protected:
    void released(PointerEvent& event) override;
};
