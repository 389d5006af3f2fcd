/*
 * Builds one confirm box for two entry points: askTopUp() leaves it in the queue without extra
 * text, while GotoChargeAlert::show() puts it up at once with the caller's message on its own line
 * above the question.
 */
#include "game/features/mall/topUp.h"

#include "game/core/common/notice.h"
#include "game/features/deploy/JSUtils.h"

namespace {

Ref<Container> offerTopUp(std::string_view message, bool atOnce)
{
    AlertOptions box;
    if (!message.empty()) box.text = std::string(message) + "\n";
    box.text += LanguageManager::getWord("qorv.common.isGoingCharge");
    box.title = LanguageManager::getAlertTitle();
    box.flags = MAlertFlag::OK | MAlertFlag::CANCEL;
    box.close = [](CloseResult answer) {
        // Any answer but OK closes the box and does nothing more.
        if (answer.detail == MAlertFlag::OK) JSUtils::gotoFill();
    };
    box.atOnce = atOnce;
    return alert(std::move(box));
}

} // namespace

void askTopUp()
{
    offerTopUp({}, false);
}

// The flag is ignored: the message enters the box the same way for either value.
Ref<Container> GotoChargeAlert::show(std::string_view message, bool /*isHtmlMsg*/)
{
    return offerTopUp(message, true);
}
