/*
 * Turns presses, touches and clicks on one cell into a tip or a menu. A press starts the hold
 * timer and listens on the stage until the release. A touch release goes through tapped() and a
 * short timer to processTap(), while a click goes straight to handleTap(); the marks of the last
 * tap and click let whichever acts first silence the other. handleTap() decides between tip and
 * menu from a record that the cells of a game share, so a tap on another cell in between makes the
 * next one a first tap again.
 */
#include "game/widgets/cell/CellTouchLayer.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/common/PerGame.h"
#include "game/core/service/ILayerManager.h"
#include "game/features/item/ItemInfo.h"
#include "game/features/tips/menus/itemMenus.h"
#include "game/widgets/cell/BaseCell.h"
#include "runtime/base/clock.h"
#include "runtime/display/Stage.h"
#include "runtime/host/errors.h"

namespace {

// The high priority lets these listeners run ahead of ordinary ones, which clicked() needs in
// order to stop a click before they act on it.
constexpr ListenOptions first{.priority = 1000};
constexpr int64_t holdTime = 650;
constexpr double holdSlack = 14; // pixels that a held finger may stray
constexpr int64_t secondTapTime = 900;
constexpr int64_t clickEchoTime = 450; // milliseconds in which a click may still belong to a touch
constexpr double clickEchoDistance = 50;

// The latest tap on any cell.
struct LastTapped {
    Weak<CellTouchLayer> layer;
    int64_t time = 0;
};
PerGame<LastTapped> lastTapped;

// Returns the menu's place in the tip layer, kept a little inside the game's edges.
Point menuPoint(Point onStage)
{
    constexpr double margin = 6;
    const Point point = api().layerManager->getTipLayer().fromStage(onStage);
    // The margin is applied last, so it wins if the two limits conflict. With a width of 1000, an
    // x of 998 becomes 994 and an x of 2 becomes 6.
    return {std::max(margin, std::min(point.x, config().GAME_WIDTH - margin)),
            std::max(margin, std::min(point.y, config().GAME_HEIGHT - margin))};
}

} // namespace

CellTouchLayer::CellTouchLayer(BaseCell& cell, Container& area) : cell_(&cell)
{
    area.on(ev::pointerDown, this, &CellTouchLayer::pressed, first);
    area.on(ev::pointerUp, this, &CellTouchLayer::endPress, first);
    area.on(ev::click, this, &CellTouchLayer::clicked, first);
    area.on(ev::touchBegin, this, &CellTouchLayer::touched, first);
    area.on(ev::touchEnd, this, &CellTouchLayer::touchEnded, first);
    area.on(ev::touchTap, this, &CellTouchLayer::tapped, first);
    area.on(ev::leaveStage, this, &CellTouchLayer::leftStage);
}

CellTouchLayer::~CellTouchLayer()
{
    // A timer left running would call a method of an object that is gone.
    for (const TimerId timer : {holdTimer_, tapTimer_, tipTimer_}) cancel(timer);
}

void CellTouchLayer::wait(TimerId& timer, int64_t milliseconds, void (CellTouchLayer::*then)())
{
    cancel(timer);
    timer = afterInGame(milliseconds, Callback<>(this, then));
}

bool CellTouchLayer::tappedLast() const
{
    return lastTapped().layer == this;
}

bool CellTouchLayer::active() const
{
    return cell_ && !cell_->getSourceData().isNothing();
}

// --- The press ---

void CellTouchLayer::pressed(PointerEvent& event)
{
    if (!active() || !cell_->stage()) return;
    // Cleared here as well, because a press whose menu opened may have ended without a touch end
    // or click to clear it.
    holdOpened_ = false;
    pressedAt_ = event.stagePoint;
    wait(holdTimer_, holdTime, &CellTouchLayer::held);
    // Kept so that endPress() takes its listeners off this same stage, even if the cell has left
    // it by then.
    stage_ = cell_->stage();
    if (event.type() == ev::touchBegin) {
        stage_->on(ev::touchMove, this, &CellTouchLayer::touchMoved, first);
        stage_->on(ev::touchEnd, this, &CellTouchLayer::touchEnded, first);
    } else {
        stage_->on(ev::pointerMove, this, &CellTouchLayer::moved, first);
        stage_->on(ev::pointerUp, this, &CellTouchLayer::endPress, first);
    }
}

void CellTouchLayer::touched(TouchEvent& event)
{
    if (active()) touchId_ = event.touchId;
    pressed(event);
}

void CellTouchLayer::moved(PointerEvent& event)
{
    const Point way = event.stagePoint - pressedAt_;
    // The slack is a square, not a circle: 14 pixels right and 14 down still hold, 15 in one
    // direction do not. Only the hold is given up here; the stage listeners stay until endPress().
    if (std::max(std::abs(way.x), std::abs(way.y)) > holdSlack) cancel(holdTimer_);
}

void CellTouchLayer::touchMoved(TouchEvent& event)
{
    if (touchId_ == event.touchId) moved(event);
}

void CellTouchLayer::endPress()
{
    cancel(holdTimer_);
    // Emptied first, so a second call for the same release does nothing more. All four listeners
    // come off because a touch and a pointer press may both have added theirs.
    const auto stage = std::exchange(stage_, nullptr).lock();
    if (!stage) return;
    stage->off(ev::touchMove, this, &CellTouchLayer::touchMoved);
    stage->off(ev::touchEnd, this, &CellTouchLayer::touchEnded);
    stage->off(ev::pointerMove, this, &CellTouchLayer::moved);
    stage->off(ev::pointerUp, this, &CellTouchLayer::endPress);
}

void CellTouchLayer::leftStage()
{
    endPress();
    touchId_.reset();
}

void CellTouchLayer::held()
{
    // If no menu opens, holdOpened_ stays false and the release still counts as an ordinary tap.
    if (!openMenu(pressedAt_)) return;
    holdOpened_ = true;
    // Forgets the earlier tap, so the next one cannot count as the second of a pair.
    lastTapped() = {};
}

// --- The release ---

void CellTouchLayer::touchEnded(TouchEvent& event)
{
    // Another finger's release is ignored. Without a known id the event passes, and tapped()
    // filters out repeats.
    if (touchId_ && touchId_ != event.touchId) return;
    leftStage();
    if (!std::exchange(holdOpened_, false)) return tapped(event);
    // This release counts as a tap, so that the tap and click events that still follow neither show a tip nor close the
    // menu.
    lastTap_ = ui::TapMark::now(event.stagePoint);
    ignoreClicksUntil_ = lastTap_.time + clickEchoTime;
}

// Waits a little before it acts: if a click follows the tap, the click acts instead.
void CellTouchLayer::tapped(TouchEvent& event)
{
    // Touch end and touch tap both lead here for one touch; the second, at nearly the same time
    // and place, is dropped.
    if (!active() || lastTap_.within(120, event.stagePoint, 20)) return;
    lastTap_ = ui::TapMark::now(event.stagePoint);
    wait(tapTimer_, 110, &CellTouchLayer::processTap);
}

void CellTouchLayer::processTap()
{
    // With a tap at 0 ms this runs at about 110. A click at 60 has already acted, so nothing is
    // left to do. A click at 130 comes after this has acted, and clicked() swallows it because the
    // limit is then 560.
    if (!active() || lastClick_.within(350, lastTap_.at, clickEchoDistance)) return;
    ignoreClicksUntil_ = clock::millis() + clickEchoTime;
    handleTap(lastTap_.at);
}

void CellTouchLayer::clicked(PointerEvent& event)
{
    if (!active()) return;
    endPress();
    if (clock::millis() <= ignoreClicksUntil_ && lastTap_.near(event.stagePoint, clickEchoDistance))
        return event.stopNow();
    lastClick_ = ui::TapMark::now(event.stagePoint);
    // After a held mouse press the menu is already open, so the click that follows is used up
    // without reaching handleTap().
    if (std::exchange(holdOpened_, false) || handleTap(event.stagePoint)) event.stopNow();
}

// --- What a tap does ---

bool CellTouchLayer::handleTap(Point at)
{
    // The record is emptied before the menu opens, so a third tap starts a new pair. With taps at
    // 0, 700 and 1000 ms, the first shows the tip, the second opens the menu and the third shows
    // the tip again. Where openMenu() refuses, the second tap is recorded as a first one.
    const LastTapped before = std::exchange(lastTapped(), {});
    if (before.layer == this && clock::millis() - before.time <= secondTapTime && openMenu(at)) return true;
    lastTapped() = {this, clock::millis()};
    wait(tipTimer_, 20, &CellTouchLayer::showTip); // only after this click has reached the stage, which hides tips
    return false;
}

bool CellTouchLayer::openMenu(Point at)
{
    if (!active()) return false;
    const auto cell = cell_.lock();
    if (const int type = cell->getSourceType(); type != CellType::BAGCELL && type != CellType::ROLECELL) return false;
    return guarded([&] {
        BaseCell::hideTip();
        ItemUseTip::getInstance().show(*cell, menuPoint(at));
    });
}

void CellTouchLayer::showTip()
{
    // Checked again because the cell may have been emptied or removed while the timer ran.
    if (!active() || !cell_->stage()) return;
    const auto cell = cell_.lock();
    const Value data = cell->getSourceData();
    if (data.as<ItemInfo>() || data.as<ItemTemplateInfo>())
        cell->showTip(data);
    else
        cell->showTipHandler(nullptr);
}
