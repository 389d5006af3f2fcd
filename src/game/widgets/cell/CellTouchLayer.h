#pragma once

#include "game/core/clock/timers.h"
#include "game/widgets/ui/TapMark.h"
#include "runtime/display/Container.h"
#include "runtime/input/events.h"

#include <optional>

class BaseCell;

// Handles touches on a cell: a tap shows the cell's tip; a second tap, or a held press, opens the menu of a bag or role
// cell. One touch arrives as touch end, tap and click, but acts only once. The cell alone holds this object.
class CellTouchLayer : public Object {
public:
    CellTouchLayer(BaseCell& cell, Container& area);
    ~CellTouchLayer() override;

    bool tappedLast() const;

private:
    bool active() const;
    void pressed(PointerEvent& event);
    void touched(TouchEvent& event);
    void moved(PointerEvent& event);
    void touchMoved(TouchEvent& event);
    void endPress();
    void touchEnded(TouchEvent& event);
    void tapped(TouchEvent& event);
    void clicked(PointerEvent& event);
    void leftStage();

    void held();
    void processTap();
    // handleTap() and openMenu() return whether the menu has opened.
    bool handleTap(Point at);
    bool openMenu(Point at);
    void showTip();
    void wait(TimerId& timer, int64_t milliseconds, void (CellTouchLayer::*then)());

    Weak<BaseCell> cell_;
    Weak<Container> stage_; // the stage, during a press
    Point pressedAt_;
    std::optional<int> touchId_;
    bool holdOpened_ = false; // the present press has opened the menu
    ui::TapMark lastTap_;
    ui::TapMark lastClick_;
    int64_t ignoreClicksUntil_ = -1; // clicks near the last tap are ignored until this time
    TimerId holdTimer_ = 0;
    TimerId tapTimer_ = 0;
    TimerId tipTimer_ = 0;
};
