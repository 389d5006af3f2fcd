/*
 * Runs a window from centring to closing. The shade is a child of the window at the very bottom.
 * Closing goes through disposeWithEffect(), which plays the effect and then calls dispose() to
 * leave the parent, drop the buttons, announce "close" and dispose the rest.
 */
#include "game/widgets/skin/Panel.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/display.h"
#include "game/widgets/ui/layout.h"
#include "game/widgets/view/motion/IPanelCloseEffect.h"
#include "runtime/event/types.h"

namespace skin {

HPanel::HPanel(double mode, bool toCenter) : toCenter_(toCenter)
{
    setMode(mode);
}

void HPanel::setMode(double alpha)
{
    if (alpha < 0) {
        remove(shade_);
        shade_ = nullptr;
        return;
    }
    if (!shade_) {
        shade_ = create<Shape>();
        addAt(shade_, 0);
    }
    paintVeil(shade_->graphics(), alpha);
}

void HPanel::configChildren()
{
    closeBtn_ = skin::child<Button>(*this, CHILD_NAME_CLOSE);
    helpBtn_ = skin::child<Button>(*this, CHILD_NAME_HELP);
    if (closeBtn_) closeBtn_->on(ev::click, this, &HPanel::onClickCloseBtn);
    if (helpBtn_) helpBtn_->on(ev::click, this, &HPanel::onClickHelpBtn);
    // Has to wait for the node, which gives the panel's size. It replaces the place that setSkin()
    // took from the node.
    if (toCenter_) setCenter();
}

void HPanel::disposeWithEffect(bool isLoc)
{
    const Ref<HPanel> held(this);
    // The close effect shows a picture of the window, which must not include the shade.
    if (shade_) shade_->graphics().clear();
    api().panelCloseEffect->play(*this, isLoc);
    dispose();
}

void HPanel::dispose()
{
    const Ref<HPanel> held(this);
    removeFromParent();
    ui::disposePart(closeBtn_);
    ui::disposePart(helpBtn_);
    // The owner may answer the event with another dispose().
    if (!std::exchange(announcing_, true)) {
        // Listeners find the window already off its parent. A dispose() from one of them skips
        // this event and runs Panel::dispose() to its end; the outer call then finds the work
        // done.
        emit(ev::close);
        announcing_ = false;
    }
    Panel::dispose();
}

void HPanel::setCenter()
{
    centreInGame(*this, {panelWidth(), panelHeight()});
}

void HPanel::setToTop()
{
    if (parent()) parent()->setIndex(this, parent()->count() - 1);
}

} // namespace skin
