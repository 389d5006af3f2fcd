#pragma once

#include "game/widgets/cell/IDragManager.h"
#include "game/widgets/cell/drag.h"
#include "runtime/input/events.h"

// Drags by a press on the source, a movement, and the release over the target.
class DragManager : public IDragManager {
public:
    ~DragManager() override;

    void setup(Container& dragLayer) override { layer_ = &dragLayer; }
    bool startDrag(IDragable& source, bool proxyEnable = false, bool showFast = false, bool showCursor = true) override;
    void acceptDrag() override;
    void adjustDragPos() override;

protected:
    // Prepares a drag of `source`. The first movement shows its picture.
    void arm(IDragable& source, bool proxyEnable);
    // Puts the source's picture on the pointer. When the source gives none, ends the drag and returns false.
    bool showProxy();
    // Tells the source that it keeps its content, after a release without a movement or over the source itself.
    void putBack();
    virtual void released(PointerEvent& event);

    DragData drag_; // without a source while idle

private:
    void moved();
    void contentLeaves();
    void windowLeft();
    void abandon();
    void disarm();
    // Makes the manager idle and returns the drag that was running. Call this before you tell the source or the target:
    // they may throw, or begin the next drag.
    DragData end();

    Weak<Container> layer_;
    Weak<Container> stage_;
    Ref<Container> proxy_;
    Ref<DisplayObject> image_;
    bool proxyEnable_ = false;
    bool cursorHidden_ = false;
};

// Drags by a click on the source, a movement, and a second click on the target.
class ClickDragManager : public DragManager {
public:
    bool startDrag(IDragable& source, bool proxyEnable = false, bool showFast = false, bool showCursor = true) override;

protected:
    void released(PointerEvent& event) override;
};
