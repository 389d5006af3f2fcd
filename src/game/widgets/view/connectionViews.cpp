/*
 * Builds the veil for a lost connection and the panel that lists heartbeat delays. Both are kept
 * per game: the veil is used again, while the panel empties its slot in dispose(), so that inst()
 * makes a new one. The panel listens to the socket's heartbeat event from configUI() on and renews
 * its text only while it has a parent.
 */
#include "game/widgets/view/connectionViews.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/display.h"
#include "game/core/net/SocketDebugInfo.h"
#include "game/core/service/ILayerManager.h"
#include "game/core/service/LanguageManager.h"
#include "game/widgets/ui/background/backgrounds.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "game/widgets/view/IWaitLoading.h"
#include "game/world/scene/objects/BaseSceneObj.h"
#include "runtime/base/numbers.h"

using ui::MAssetLabel;

namespace {

PerGame<ReconnectView> veil;
PerGame<Ref<NetDelayPanel>> delayPanel;

std::string word(int number)
{
    return LanguageManager::getWord("qorv.core.view.net.NetDelayPanel.lan" + std::to_string(number));
}

std::string heartbeatText(const SocketDebugInfo& connection)
{
    constexpr int samples = 5;
    // Before the first heartbeat the text is word(2) alone.
    const auto* last = connection.getLastHeartDelayObj(0);
    if (!last) return word(2);
    std::string text = word(1) + last->date.timeText() + "\n";
    text += word(3) + std::to_string(samples) + word(4) + fixedText(connection.getAverageHeartDelay(samples), 2);
    text += "ms\n-----------\n";
    // Numbers the beats from 1 and ends at the first that is missing, so after three beats there
    // are three lines.
    for (int i = 0; i < samples; ++i) {
        const auto* beat = connection.getLastHeartDelayObj(i);
        if (!beat) break;
        text += word(5) + std::to_string(i + 1) + word(6) + numberText(beat->receiveTimer - beat->sendTimer) + "ms\n";
    }
    return text;
}

} // namespace

ReconnectView& ReconnectView::inst()
{
    return veil();
}

void ReconnectView::init()
{
    paintVeil(graphics(), 0.3);
    add(create<MAssetLabel>(LanguageManager::getWord("qorv.common.reconnectTip"), MAssetLabel::LABELTYPE_02));
    centre();
    bus::common().on(CommonModuleEvent::GAME_SIZE_CHANGE, this, &ReconnectView::centre);
}

void ReconnectView::centre()
{
    // The label is the only child, since the veil is painted on this container's own graphics.
    // Anything added before the label would be centred in its stead.
    centreInGame(*child(0));
}

void ReconnectView::show()
{
    if (game().selfScenePlayer) game().selfScenePlayer->stopMoving();
    api().layerManager->getLayerContainer().add(this);
}

void ReconnectView::hide()
{
    // Asks made() first, so that hiding doesn't build a veil that was never needed.
    if (veil.made()) veil->removeFromParent();
}

void endWaiting()
{
    ReconnectView::hide();
    api().waitingLoading->hide();
}

NetDelayPanel& NetDelayPanel::inst()
{
    if (!delayPanel()) delayPanel() = create<NetDelayPanel>();
    return *delayPanel();
}

NetDelayPanel::NetDelayPanel() : MPanel(create<MAssetLabel>(word(0), MAssetLabel::PANEL_TITLE), true, -1) {}

void NetDelayPanel::configUI()
{
    MPanel::configUI();
    setPanelSize(320, 200);
    addContent(ui::BackgroundUtils::setBackground({{ui::BackgroundType::NEW_BORDER2_1, {6, 8, 300, 150}}}));
    text_ = ui::wrappedText(ui::formatWith(ui::textFormat(12, 0xFFFFFF), {.leading = 4}),
                            MAssetLabel::LABELTYPE_11.filters());
    text_->setWheelEnabled(true);
    text_->setTakesPointer(true);
    setBox(*text_, {16, 18, 280, 130});
    addContent(text_);
    game().debugInfo->socketInfo->on(SocketDebugInfo::HEART_UPDATE, this, &NetDelayPanel::refreshContent);
}

void NetDelayPanel::show()
{
    // Has to come before refreshContent(), which does nothing without a parent.
    api().layerManager->getPopLayer().add(this);
    refreshContent();
}

void NetDelayPanel::refreshContent()
{
    if (parent()) text_->setText(heartbeatText(*game().debugInfo->socketInfo));
}

void NetDelayPanel::dispose()
{
    // The slot may hold the last reference to this panel. Without `held`, emptying it could
    // destroy the panel before MPanel::dispose() runs.
    const Ref<NetDelayPanel> held(this);
    // Leaves the slot alone if it holds another panel.
    if (delayPanel() == this) delayPanel() = nullptr;
    MPanel::dispose();
}
