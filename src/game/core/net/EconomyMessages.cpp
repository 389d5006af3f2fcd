/*
 * Sends the requests for stamina purchases and transfers, and turns the server's answers into
 * notices, player counts and icons. A purchase begins with nextOffer(), which works out price,
 * stamina and remaining purchases from the player's current state. The two ways of asking, a
 * dialog and a HUD panel, capture that offer and send the request only once the player agrees. The
 * handlers for the two activities compare the old count with the new one to decide whether an icon
 * is due.
 */
#include "game/core/net/EconomyMessages.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/common/CategoryType.h"
#include "game/core/common/characters.h"
#include "game/core/common/notice.h"
#include "game/core/module/ModuleType.h"
#include "game/features/hud/IHud.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/vip/VipTemplateList.h"

#include <algorithm>

namespace {

struct Offer {
    int left; // purchases of the day
    int price;
    int stamina;

    // Reads the balance at the time of the call. An offer captured in a callback is therefore
    // checked against the money held when the player agrees, not when the question was shown.
    bool affordable() const { return price <= selfPlayer().userMoney->yuanBao; }
};

Offer nextOffer()
{
    // By the purchases made today. From the tenth on the stamina is less.
    constexpr int prices[] = {0, 10, 15, 20, 25, 30, 35, 40, 45, 45};
    constexpr int stamina[] = {50, 55, 60, 65, 70, 75, 80, 85, 90, 45};

    const auto& player = selfPlayer();
    const auto& rights = VipTemplateList::rightsOf(player.vipPlayerInfo);
    const int made = player.freeCount(FreeInfoConst::BUY_VIGOUR_COUNT);
    // After three purchases the next costs 20 for 65 stamina. After twelve, the step stays at 9:
    // 45 for 45. The remaining number isn't clamped and can fall below zero, so callers test for
    // `<= 0`.
    const int step = std::clamp(made, 0, 9);
    return {rights.vigour_buy_numint - made, prices[step], stamina[step]};
}

// The first turns of a day bring the activity's icon.
void updateIcon(int id, int before, int now)
{
    // Only a change from zero counts: 0 to 5 adds the icon with 5, while 5 to 4 leaves it alone.
    if (before == 0 && now != 0 && api().hud) api().hud->addIcon(id, now);
}

} // namespace

void BuyVigorHandler::enterDupBuyVigour(std::function<void()> bought)
{
    const auto offer = nextOffer();
    if (offer.left <= 0) return notice("qorv.core.socketHandlers.common.BuyVigorHandler.lan1");
    const auto text = offer.price <= 0
                          ? LanguageManager::getWord("qorv.common.enterDupBuyVigourFree", offer.stamina, "\n")
                          : LanguageManager::getWord("qorv.common.enterDupBuyVigour", offer.price, offer.stamina, "\n");
    // `bought` may be empty. It runs as soon as the request is sent, without waiting for the
    // server's answer.
    const auto buy = [offer, bought = std::move(bought)] {
        if (offer.affordable()) {
            send();
            if (bought) bought();
        } else {
            alert({.text = LanguageManager::getWord("qorv.core.socketHandlers.common.BuyVigorHandler.lan0"),
                   .title = LanguageManager::getAlertTitle()});
        }
    };
    confirm(text, buy, {.textType = AlertText::centred, .textAlign = "left"});
}

void BuyVigorHandler::checkAndSend()
{
    const auto& hud = api().hud;
    if (!hud) return;
    const auto offer = nextOffer();
    if (offer.left <= 0) {
        hud->hideBuyVigour();
        return notice("qorv.core.socketHandlers.common.BuyVigorHandler.lan2");
    }
    const auto text =
        offer.price == 0
            ? LanguageManager::getWord("tarne.elementInfo.buyStrAlertFree", offer.left, offer.stamina)
            : LanguageManager::getWord("tarne.elementInfo.buyStrAlert", offer.left, offer.price, offer.stamina);
    // Without enough money, agreeing leads to the charge page instead of sending a request.
    hud->showBuyVigour(text, [offer] { offer.affordable() ? send() : api().hud->gotoCharge(); });
}

// Result 0 is followed by one more byte, which fills in the notice. Results 1 to 3 pick their text
// by number, and others show nothing.
void BuyVigorHandler::handlePackage(PackageIn& in)
{
    const int result = in.readByte();
    if (result == 0)
        notice("tarne.elementInfo.buyStrResponse0", in.readByte());
    else if (result >= 1 && result <= 3)
        notice("tarne.elementInfo.buyStrResponse" + std::to_string(result));
}

void UseTransferShoeSocketHandler::send(int mapId, int x, int y)
{
    sendPacket(code, mapId, x, y, int{CategoryType::TRANSFER});
}

void UseTransferShoeSocketHandler::handlePackage(PackageIn& in)
{
    if (in.readByte() != 0) return notice("qorv.common.useTransferFail");

    const auto& player = selfPlayer();
    const auto& vip = player.vipPlayerInfo;
    const int used = player.freeCount(FreeInfoConst::USE_FLY_SHOE_COUNT);
    const bool isVip = vip.isVip && vip.type > 0;
    const int free =
        isVip ? VipTemplateList::getVipTemplateInfo(vip.type).free_fly_shoe_num : PlayerConfig::FREE_TRANSFER_NUM;
    // An allowance of -1 shows no notice. With 3 free and 1 used the notice tells 2. With 3 used,
    // a VIP is told 0, and a player without VIP gets the other notice.
    if (free == -1) return;
    // A VIP's last free transfer still counts as one.
    if (used < free || (isVip && used == free))
        notice("qorv.common.useTransferSuccess2", free - used);
    else
        notice("qorv.common.useTransferSuccess3");
}

void UpdateSelfZhaocaiNumSocketHandler::handlePackage(PackageIn& in)
{
    auto& player = selfPlayer();
    // The old count must be taken before the setter replaces it, or updateIcon() couldn't see the
    // change.
    const int before = player.zhaocaiRemainNum();
    const int now = in.readShort();
    player.zhaocaiDoneNum = in.readShort();
    player.setZhaocaiRemainNum(now);
    updateIcon(ModuleType::ZHAO_CAI, before, now);
}

void JuhunGetInfoSocketHandler::handlePackage(PackageIn& in)
{
    auto& player = selfPlayer();
    const int before = player.juhunRemainNum();
    // The three reads follow the order of the fields in the packet. Cost and spirit aren't kept
    // here; they go out with the event, after the player's count is up to date.
    const int now = in.readByte();
    const int cost = in.readShort();
    const int spirit = in.readInt();
    player.setJuhunRemainNum(now);
    updateIcon(ModuleType::JU_HUN, before, now);
    bus::scene().emit(SceneModuleEvent::UPDATE_JUHUN_INFO, record({{"costYuanbao", cost}, {"incomeSpirit", spirit}}));
}
