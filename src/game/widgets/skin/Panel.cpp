#include "game/widgets/skin/Panel.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/widgets/view/IPanelCloseEffect.h"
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
    auto& drawing = shade_->graphics();
    drawing.clear();
    drawing.fill(0, alpha);
    drawing.rect(-2000, -2000, 5000, 5000);
}

void HPanel::configChildren()
{
    closeBtn_ = skin::child<Button>(*this, CHILD_NAME_CLOSE);
    helpBtn_ = skin::child<Button>(*this, CHILD_NAME_HELP);
    if (closeBtn_) closeBtn_->on(ev::click, this, &HPanel::onClickCloseBtn);
    if (helpBtn_) helpBtn_->on(ev::click, this, &HPanel::onClickHelpBtn);
    if (toCenter_) setCenter();
}

void HPanel::disposeWithEffect(bool isLoc)
{
    const Ref<HPanel> held(this);
    // Not in the picture that shrinks.
    if (shade_) shade_->graphics().clear();
    if (api().panelCloseEffect) api().panelCloseEffect->play(*this, isLoc);
    dispose();
}

void HPanel::dispose()
{
    const Ref<HPanel> held(this);
    removeFromParent();
    for (auto* button : {&closeBtn_, &helpBtn_})
        if (const auto gone = std::exchange(*button, nullptr)) gone->dispose();
    // Its owner may answer with another dispose().
    if (!std::exchange(announcing_, true)) {
        emit(ev::close);
        announcing_ = false;
    }
    Panel::dispose();
}

void HPanel::setCenter()
{
    move((config().GAME_WIDTH - panelWidth()) / 2, (config().GAME_HEIGHT - panelHeight()) / 2);
}

void HPanel::setToTop()
{
    if (parent()) parent()->setIndex(this, parent()->count() - 1);
}

} // namespace skin
