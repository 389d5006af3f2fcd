/*
 * Works out what the next stamina purchase costs and offers it either in the lasting panel or in a
 * question before a dungeon. next() turns today's count into an offer, and each button's callback
 * keeps a copy of it, so the check against the balance uses the price that the text named.
 * Purchases from the panel also pass through `purchase`, which blocks a second request at the same
 * count. The question before a dungeon neither reads nor sets that block.
 */
#include "game/features/hud/offers/VigourOffer.h"

#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/Throttle.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/notice.h"
#include "game/core/net/messages/EconomyMessages.h"
#include "game/features/hud/offers/BuyVigourPanel.h"
#include "game/features/mall/topUp.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/vip/VipTemplateList.h"
#include "runtime/base/lists.h"

#include <algorithm>

using LanguageManager::getWord;

namespace {

// The last purchase from the panel. Until the day's count has changed no other is sent, because it could cost more than
// the panel tells.
struct Purchase : Object {
    // The answer to a pending request may be lost with the old connection, so a reconnect lifts
    // the block.
    void init() override { bus::common().on(CommonModuleEvent::RECONNECT_SUCCESS, this, &Purchase::settle); }
    void settle() { madeBefore = none; }

    // Differs from 0, so the first purchase of the day isn't taken for a repeat.
    static constexpr int none = -1;
    int madeBefore = none;
    Throttle request{30'000, Edge::after, First::ready}; // an answer that takes longer won't come
};
PerGame<Purchase> purchase;

} // namespace

VigourOffer VigourOffer::next()
{
    // Both lists go by the purchases made today. From the tenth on there is less stamina.
    constexpr int prices[] = {0, 10, 15, 20, 25, 30, 35, 40, 45, 45};
    constexpr int amounts[] = {50, 55, 60, 65, 70, 75, 80, 85, 90, 45};

    const auto& player = selfPlayer();
    const auto& rights = VipTemplateList::rightsOf(player.vipPlayerInfo);
    const int made = player.freeCount(FreeInfoConst::BUY_VIGOUR_COUNT);
    // With 3 purchases made, the next costs 15 and gives 65. With 12, the step stays at 9: 45 for
    // 45. `left` isn't clamped and may fall below zero, so callers test for `<= 0`.
    const int step = std::clamp(made, 0, 9);
    return {.made = made, .left = rights.vigour_buy_numint - made, .price = prices[step], .stamina = amounts[step]};
}

bool VigourOffer::affordable() const
{
    return price <= selfPlayer().userMoney->yuanBao;
}

void VigourOffer::showPanel()
{
    const auto offer = next();
    auto& panel = BuyVigourPanel::inst();
    if (offer.left <= 0) {
        panel.hide();
        return notice("qorv.core.socketHandlers.common.BuyVigorHandler.lan2");
    }
    // While the panel stays open, only a new count or a settle() from elsewhere lifts the block.
    // Opening it again also does, once the waiting time since the last request is over.
    const bool mayBuyAnew = !panel.isShowing() && purchase->request.ready();
    if (mayBuyAnew || offer.made != purchase->madeBefore) purchase->settle();
    panel.buyCallBack = [offer] {
        if (!offer.affordable()) {
            // The balance is checked first, so a click without enough money doesn't use up the
            // attempt. After that, a first click at count 2 stores 2 and sends; a second finds 2
            // already there and does nothing.
            GotoChargeAlert::show();
        } else if (changed(purchase->madeBefore, offer.made)) {
            purchase->request.stamp();
            BuyVigorHandler::send();
        }
    };
    panel.show(offer.price == 0 ? getWord("tarne.elementInfo.buyStrAlertFree", offer.left, offer.stamina)
                                : getWord("tarne.elementInfo.buyStrAlert", offer.left, offer.price, offer.stamina));
}

void VigourOffer::refused()
{
    purchase->settle();
}

void VigourOffer::askBeforeDungeon(Fn bought)
{
    const auto offer = next();
    if (offer.left <= 0) return notice("qorv.core.socketHandlers.common.BuyVigorHandler.lan1");
    const auto text = offer.price <= 0 ? getWord("qorv.common.enterDupBuyVigourFree", offer.stamina, "\n")
                                       : getWord("qorv.common.enterDupBuyVigour", offer.price, offer.stamina, "\n");
    // The balance is read when the player confirms, not when the question appears. `bought` may be
    // empty.
    const auto buy = [offer, bought = std::move(bought)] {
        if (offer.affordable()) {
            BuyVigorHandler::send();
            if (bought) bought();
        } else {
            alert({.text = getWord("qorv.core.socketHandlers.common.BuyVigorHandler.lan0"),
                   .title = LanguageManager::getAlertTitle()});
        }
    };
    confirm(text, buy, {.textType = AlertText::centred, .textAlign = "left"});
}
