/*
 * Handles the server's messages about registration and limited play time. The control message
 * stores the mode in `enthralType`, and the later notices and warnings go by it, so it decides
 * whether the player sees a prompt, a chat line or nothing. The registration state lives in
 * `isEnthral`, which is set here by a notice or by an accepted form and read by the reminder
 * panels. Icon events tell the rest of the interface when to show or remove the reminder.
 */
#include "game/features/hud/playtime/EnthralMessages.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/timers.h"
#include "game/core/common/Registrar.h"
#include "game/core/common/notice.h"
#include "game/features/chat/ChatItemInfo.h"
#include "game/features/deploy/JSUtils.h"
#include "game/features/hud/playtime/enthralPanels.h"
#include "game/features/hud/playtime/playTime.h"
#include "game/widgets/view/connectionViews.h"

using LanguageManager::getAlertTitle;
using LanguageManager::getWord;

namespace {

// Tells whether the player is registered, and the time online.
struct EnthralNoticeSocketHandler : Handler<ProtocolType::ENTHRAL_NOTICE> {
    void handlePackage(PackageIn& in) override
    {
        // The fields must be read in the order of the packet. The time online is reported for
        // registered players too, before the early return.
        const bool registered = in.readBoolean();
        playTime::report(in.readInt());
        if (registered) {
            game().isEnthral = true;
            return;
        }
        // Other modes show no message, but the icon appears for every unregistered player.
        if (game().enthralType == playTime::byPrompt)
            afterInGame(1000, [] { EnthralInPanel::getInstance().show(); });
        else if (game().enthralType == playTime::byChat)
            chatModuleLine(MessageType::CHAT, getWord("qorv.core.noPassEnthral"));
        bus::enthral().emit(EnthralModuleEvent::SHOW_ENTHRAL_ICON);
    }
};

// Tells that the play time is nearly over, or over. Without a page around the game the player can go on after the first
// warning.
struct EnthralOffLineSocketHandler : Handler<ProtocolType::ENTHRAL_OFF_LINE> {
    void handlePackage(PackageIn& in) override
    {
        constexpr int fiveMinutesLeft = 1;
        constexpr int unhealthy = 2;
        const int warning = in.readByte();
        if (game().enthralType == playTime::unregulated) return;
        if (warning == fiveMinutesLeft) {
            const auto box = alert(warningBox("qorv.core.downLineLess5", [] { JSUtils::gotoOffical(true); }));
            // The box has no close button, and Escape mustn't offer another way past it.
            if (auto* panel = cast<ui::MPanel>(box)) panel->setEscHandler(nullptr);
        } else if (warning == unhealthy && !std::exchange(game().isEnthralPanel, true)) {
            config().beKick = true;
            endWaiting();
            AlertOptions box = warningBox("qorv.core.inUnHealthTime", JSUtils::leaveGame);
            box.parent = alertLayer();
            EAlert::show(std::move(box));
        }
    }

    // `leave` runs whatever the result with which the box is closed.
    static AlertOptions warningBox(std::string_view key, void (*leave)())
    {
        return {.text = getWord(key),
                .title = getAlertTitle(),
                .close = [leave](CloseResult) { leave(); },
                .closeAble = false};
    }
};

// Storing the mode shows or closes nothing by itself; it takes effect with the next notice or
// warning.
struct EnthralControlSocketHandler : Handler<ProtocolType::ENTHRAL_CONTROL> {
    void handlePackage(PackageIn& in) override { game().enthralType = in.readByte(); }
};

} // namespace

void EnthralSubmitSocketHandler::handlePackage(PackageIn& in)
{
    constexpr int adult = 1;
    constexpr int minor = 2;
    // After a refusal the form comes back with the entries still in it, so the player can correct
    // them.
    if (!in.readBoolean()) {
        notice("qorv.core.nameMsgError");
        return EnthralPanel::getInstance().show();
    }
    // The kind is read only after an acceptance. A value other than the two known ones still
    // registers the player, but without a message.
    const int kind = in.readByte();
    if (kind == adult || kind == minor)
        alert({.text = getWord(kind == adult ? "qorv.core.passEnthral" : "qorv.core.noAchieve18"),
               .title = getAlertTitle()});
    // A minor counts as registered as well, which ends the reminders.
    game().isEnthral = true;
    EnthralPanel::forgetEntries();
    bus::enthral().emit(EnthralModuleEvent::REMOVE_ENTHRAL_ICON);
}

void addEnthralHandlers(Registrar& add)
{
    add.handler<EnthralSubmitSocketHandler>();
    add.handler<EnthralNoticeSocketHandler>();
    add.handler<EnthralOffLineSocketHandler>();
    add.handler<EnthralControlSocketHandler>();
}
