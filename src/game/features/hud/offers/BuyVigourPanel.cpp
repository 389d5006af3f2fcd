/*
 * Shows a message with one button, in a single panel that is used again for each offer. inst()
 * makes the panel when there is none or the old one is disposed of, and show() sets the text and
 * opens it. The button runs buyCallBack, which this code only calls and clears. While the panel is
 * open, an update of the player's free counters makes VigourOffer work out the offer again.
 */
#include "game/features/hud/offers/BuyVigourPanel.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/PerGame.h"
#include "game/core/service/ILayerManager.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/hud/offers/VigourOffer.h"
#include "game/features/player/PlayerEvents.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/widgets/ui/LanguageUI.h"
#include "game/widgets/ui/background/backgrounds.h"
#include "game/widgets/ui/button/buttons.h"
#include "game/widgets/ui/layout.h"
#include "game/widgets/view/motion/IPanelCloseEffect.h"
#include "runtime/event/types.h"

using namespace ui;

namespace {

constexpr Rect messageBox{10, 10, 260, 120};

// A strong reference, so the panel survives being closed and inst() can return it again.
PerGame<Ref<BuyVigourPanel>> vigourPanel;

} // namespace

BuyVigourPanel& BuyVigourPanel::inst()
{
    if (!vigourPanel() || vigourPanel()->isDisposed()) vigourPanel() = create<BuyVigourPanel>();
    return *vigourPanel();
}

BuyVigourPanel::BuyVigourPanel() : MPanel(DialogTitle(LanguageUI::AlertTitle).object, true, -1) {}

void BuyVigourPanel::configUI()
{
    MPanel::configUI();
    setContentSize(280, 170);
    // The box ends at 10 + 120 = 130, just above the button at 135.
    addContent(BackgroundType::createScaleImage("pubScaleImg1", messageBox));

    const LabelStyle style(formatWith(textFormat(12, 0xFFFFFF), {.align = Align::centre}));
    message_ = create<MAssetLabel>("", style, TextField::AutoSize::none);
    message_->setMultiline(true);
    message_->setWordWrap(true);
    // Narrower than the box: centred in its 260, the text has 20 free on either side.
    message_->setWidth(220);
    addContent(message_);

    const auto button = create<MCacheAsset1Btn>(0, LanguageManager::getWord("qorv.core.view.BuyVigourPanel.lan0"));
    button->on(ev::click, this, &BuyVigourPanel::pressed);
    addCentred(button, 135);
    selfPlayer().on(SelfPlayerInfoUpdateEvent::FREE_INFO_UPDATE, this, &BuyVigourPanel::countersChanged);
}

void BuyVigourPanel::show(std::string_view msg)
{
    // The text is set even if the panel is open, so a new offer replaces the old message in place.
    // Only a closed panel is centred and added.
    setMessage(msg);
    if (isShowing()) return;
    setCenter();
    api().layerManager->addPopPanel(this);
}

void BuyVigourPanel::setMessage(std::string_view msg)
{
    message_->setHtmlText(msg);
    // The field doesn't size itself, so its height follows the text here: a text 32 high gives a
    // field of 36. This has to happen before the centring, which depends on the height.
    message_->setHeight(message_->textHeight() + 4);
    centreIn(*message_, messageBox);
}

void BuyVigourPanel::hide()
{
    if (!isShowing()) return;
    // Dropped on closing, so that an old purchase can't run from a later offer and nothing it
    // captured is kept alive.
    buyCallBack = nullptr;
    api().panelCloseEffect->play(*this, false);
    removeFromParent();
}

// Calls a copy, because the call may put the next offer's callback in its place.
void BuyVigourPanel::pressed() const
{
    // With no callback set, the button does nothing.
    if (const Fn buy = buyCallBack) buy();
}

void BuyVigourPanel::countersChanged() const
{
    // Without this check, a change of the counters could bring up a panel that the player has
    // closed.
    if (isShowing()) VigourOffer::showPanel();
}
