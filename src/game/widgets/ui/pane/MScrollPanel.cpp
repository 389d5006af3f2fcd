/*
 * Shows a container through a window and moves that window to scroll. ContentPane takes the
 * visible size and the position from the base pane and hands them to the container as one
 * rectangle. MScrollPanel adds the size of the content, which its owner reports through update(),
 * and an area that catches the pointer between the content's parts. The classes for the main
 * screen change the bar's measures and pictures and the phase in which the wheel is heard.
 */
#include "game/widgets/ui/pane/MScrollPanel.h"

#include "game/core/common/display.h"

namespace ui {

// --- ContentPane ---

ControlClass& ContentPane::getStyleDefinition()
{
    static ControlClass styles(&ScrollPane::classStyles(), {{"background", Style()}, {"contentPadding", 0}});
    return styles;
}

void ContentPane::configUI()
{
    ScrollPane::configUI();
    container_ = create<Control>();
    container_->setWindow(window_);
    // Inserted at the bar's place, so that the bar stays above the content.
    addAt(container_, indexOf(&verticalBar()));
    addAt(wheelArea_, 0);
}

void ContentPane::drawLayout()
{
    ScrollPane::drawLayout();
    window_.width = visibleWidth();
    window_.height = visibleHeight();
    if (!container_) return;
    container_->setWindow(window_);
    container_->move(margin(), margin());
}

void ContentPane::scrollVertically(double position)
{
    const double step = verticalBar().lineStep;
    // Rounds up to a whole line and then keeps to the range. With a step of 20, position 45 gives
    // 60, or 50 if that is the highest. The end can thus be reached even if it is no multiple of
    // the step. Without a step the position is used as it is.
    const double line = step > 0 ? std::ceil(position / step) * step : position;
    window_.y = std::max(std::min(line, verticalBar().highest()), 0.0);
    if (container_) container_->setWindow(window_);
}

void ContentPane::scrollHorizontally(double position)
{
    window_.x = position;
    if (container_) container_->setWindow(window_);
}

void ContentPane::dispose()
{
    leaveRegistry();
    removeFromParent();
}

// --- MScrollPanel ---

void MScrollPanel::update(double width, double height)
{
    if (!container_) return;
    if (width != -1) container_->setWidth(width);
    if (height != -1) container_->setHeight(height);
    // Reads the sizes back from the container, so a measure left at −1 counts with its present
    // value.
    setContentSize(container_->width(), container_->height());
}

void MScrollPanel::drawLayout()
{
    if (!container_) return;
    const Ref<MScrollPanel> held(this);
    ContentPane::drawLayout();
    if (!container_) return; // who hears of the scrolling may close it
    container_->setCached(useBitmapScrolling);
    setMouseTiggerLayer();
}

// The gaps of the content too, and the room of the bar.
void MScrollPanel::setMouseTiggerLayer()
{
    const Point at = container_->position();
    hitArea(wheelArea_->graphics(),
            {at.x, at.y, at.x + visibleWidth() + ScrollBar::standardWidth, at.y + visibleHeight()});
}

void MScrollPanel::dispose()
{
    // update() and drawLayout() do nothing without a container, so from here on the panel counts
    // as closed.
    container_ = nullptr;
    ContentPane::dispose();
}

// --- On the main screen ---

void MainScreenSrollBar::configUI()
{
    ScrollBar::configUI();
    track().setWidth(4);
    track().move(7, 18);
    thumb().setSize(12, 26);
    thumb().move(4, 21);
    upArrow().setSize(19, 18);
    downArrow().setSize(19, 18);
}

void MScrollPanel2::configUI()
{
    MScrollPanel::configUI();
    const std::pair<std::string, const char*> pictures[]{{"upArrow", "upArrow_mainScreen"},
                                                         {"downArrow", "downArrow_mainScreen"},
                                                         {"thumb", "thumbArrow_mainScreen"},
                                                         {"track", "trackArrow_mainScreen"}};
    // Builds names such as "thumb.over". A part has the same picture in all four states.
    for (const auto& [part, picture] : pictures)
        for (const char* state : {".up", ".over", ".down", ".disabled"}) setStyle(part + state, picture);
    setStyle("repeatDelay", 500);
    setStyle("repeatInterval", 35);
    // The listener moves to the capture phase, in which a parent hears an event before its
    // children. The first one is removed so that one turn of the wheel isn't handled twice.
    off(ev::wheel, this, &MScrollPanel2::wheelTurned);
    on(ev::wheel, this, &MScrollPanel2::wheelTurned, {.capture = true});
}

} // namespace ui
