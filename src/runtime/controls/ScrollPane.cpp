/*
 * Shows a window onto larger content, with a scroll bar per direction where needed. A changed
 * policy or content size marks the size as invalid; draw() then hands styles to the bars, lays
 * everything out and tells the subclass where its content belongs. Scroll events from either bar
 * go through scrolled(), which moves the content before it passes the event on, and the wheel
 * takes the same path by stepping the vertical bar.
 */
#include "runtime/controls/ScrollPane.h"

#include "runtime/base/lists.h"

namespace rt {

ControlClass& ScrollPane::classStyles()
{
    static ControlClass styles(&Control::classStyles(), {{"contentPadding", 1}});
    return styles;
}

void ScrollPane::configUI()
{
    background_ = create<Skin>();
    add(background_);
    veil_ = create<Shape>();
    add(veil_);
    vertical_.bar = createBar();
    horizontal_.bar = createBar();
    horizontal_.bar->setDirection(ScrollDirection::horizontal);
    for (auto* side : {&vertical_, &horizontal_}) {
        side->bar->setVisible(false);
        side->bar->on(ev::scroll, this, &ScrollPane::scrolled);
        add(side->bar);
    }
    on(ev::wheel, this, &ScrollPane::wheelTurned);
    vertical_.visible = firstWindow.height;
    horizontal_.visible = firstWindow.width;
    setSize(100, 100);
}

void ScrollPane::setPolicy(Side& side, ScrollPolicy policy)
{
    if (changed(side.policy, policy)) invalidate("size");
}

void ScrollPane::setContentSize(double width, double height)
{
    // The width is stored in its own statement and the height stands first in the test, so the
    // short circuit skips neither.
    const bool wider = changed(horizontal_.content, width);
    if (changed(vertical_.content, height) || wider) invalidate("size");
}

void ScrollPane::scrolled(ScrollEvent& event)
{
    if (event.direction == ScrollDirection::vertical)
        scrollVertically(event.position);
    else
        scrollHorizontally(event.position);
    emit(event);
}

void ScrollPane::wheelTurned(PointerEvent& event)
{
    // Without a visible vertical bar the event isn't stopped, so other listeners can still use it.
    if (!enabled() || !vertical_.bar->visible()) return;
    vertical_.bar->scrollBySteps(event.delta);
    event.stop();
}

void ScrollPane::draw()
{
    if (isInvalid("styles"))
        for (const auto& [name, style] : ownStyles())
            for (const auto* side : {&vertical_, &horizontal_}) side->bar->setStyle(name, style);
    drawBackground();
    drawLayout();
    drawVeil();
    Control::draw();
}

void ScrollPane::drawBackground()
{
    const auto state = enabled() ? PressState::up : PressState::disabled;
    background_->show(*this, "background", state, width(), height(), plain::field);
}

void ScrollPane::drawLayout()
{
    auto& bar = *vertical_.bar;
    auto& lying = *horizontal_.bar;
    const double roomX = std::max(0.0, width() - 2 * margin());
    const double roomY = std::max(0.0, height() - 2 * margin());

    // A bar in one direction takes room from the other direction.
    bool upright = vertical_.needsBar(roomY);
    const bool across = horizontal_.needsBar(roomX - (upright ? bar.width() : 0));
    // Asked again because the lying bar takes height. In a 100 × 100 pane with margin 1, bars of
    // 15 and content of 110 × 90, the first test says no (90 against 98), the width needs a bar
    // (110 against 98), and now 90 exceeds 83. The width needs no second test, since less room
    // can't end its need.
    upright = vertical_.needsBar(roomY - (across ? lying.height() : 0));
    horizontal_.visible = std::max(0.0, roomX - (upright ? bar.width() : 0));
    vertical_.visible = std::max(0.0, roomY - (across ? lying.height() : 0));

    bar.move(width() - bar.width(), 0);
    bar.setSize(bar.width(), height() - (across ? lying.height() : 0));
    bar.setVisible(upright);
    lying.move(0, height() - lying.height());
    lying.setSize(width() - (upright ? bar.width() : 0), lying.height());
    lying.setVisible(across);
    for (const auto* side : {&vertical_, &horizontal_}) {
        side->bar->setEnabled(enabled());
        // Content 200 high with 83 visible gives positions 0 to 117.
        side->bar->setRange(side->visible, 0, std::max(0.0, side->content - side->visible));
        side->bar->drawNow();
    }
    scrollVertically(bar.position());
    scrollHorizontally(lying.position());
}

void ScrollPane::drawVeil()
{
    veil_->graphics().clear();
    if (enabled()) return;
    add(veil_); // above all that was added since
    veil_->graphics().fill(0xFFFFFF, 0.5);
    veil_->graphics().rect(0, 0, width(), height());
    veil_->graphics().endFill();
}

} // namespace rt
