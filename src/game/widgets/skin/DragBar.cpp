/*
 * Moves the window that holds the strip. A press raises the window and starts the drag; the
 * release, like the callback given to StageDrag, runs correct() to bring a lost window back.
 */
#include "game/widgets/skin/DragBar.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/common/display.h"
#include "game/widgets/skin/Panel.h"
#include "runtime/display/Stage.h"

namespace skin {

DragBar::DragBar()
{
    on(ev::pointerDown, [this] { grab(); });
    on(ev::pointerUp, [this] { correct(); });
}

void DragBar::configChildren()
{
    hitArea(graphics(), {0, 0, nodeSize().x, nodeSize().y});
}

void DragBar::grab()
{
    auto* window = parent();
    if (!window || !window->parent()) return;
    // Any parent is raised, but only an HPanel is dragged, since the limits need its layout size.
    window->parent()->setIndex(window, window->parent()->count() - 1);
    const auto* panel = cast<HPanel>(window);
    if (!panel) return;
    drag_->start(*window,
                 {0, 0, config().GAME_WIDTH - panel->panelWidth(), config().GAME_HEIGHT - panel->panelHeight()});
    stage()->on(ev::leaveWindow, drag_.get(), &StageDrag::stop);
}

void DragBar::correct()
{
    constexpr double least = 30;
    auto* panel = cast<HPanel>(parent());
    if (!panel || !stage()) return;
    const Rect window = windowIn(*panel->parent());
    if (panel->y() < 0)
        panel->setY(0);
    else if (panel->y() > window.bottom() - least)
        panel->setY(window.bottom() - panel->panelHeight());
    // With a panel 300 wide, an x below -270 leaves less than 30 in sight, and the panel returns
    // to 0.
    if (panel->x() < least - panel->panelWidth())
        panel->setX(0);
    else if (panel->x() > window.right() - least)
        panel->setX(window.right() - panel->panelWidth());
}

void DragBar::dispose()
{
    drag_->stop();
    Component::dispose();
}

} // namespace skin
