#pragma once

#include "game/core/clock/timers.h"
#include "game/widgets/ui/TapMark.h"
#include "runtime/display/Container.h"
#include "runtime/input/events.h"

#include <optional>

class BaseCell;

// A cell under fingers: a tap shows its tip; a second tap, or a held press, opens the menu of a bag or role cell. One
// touch arrives as touch end, tap and click, and acts once. It ends with its last reference, which is the cell's.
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
    // Both tell whether the menu has opened.
    bool handleTap(Point at);
    bool openMenu(Point at);
    void showTip();
    void wait(TimerId& timer, int64_t milliseconds, void (CellTouchLayer::*then)());

    Weak<BaseCell> cell_;
    Weak<Container> stage_; // listened to during a press
    Point pressedAt_;
    std::optional<int> touchId_;
    bool holdOpened_ = false; // by the present press
    ui::TapMark lastTap_;
    ui::TapMark lastClick_;
    int64_t ignoreClicksUntil_ = -1; // those near the last tap
    TimerId holdTimer_ = 0;
    TimerId tapTimer_ = 0;
    TimerId tipTimer_ = 0;
};
