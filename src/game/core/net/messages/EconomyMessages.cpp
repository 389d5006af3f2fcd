/*
 * Turns replies about stamina, transfers, wealth and spirit into notices, player data and events.
 * The buying of stamina is left to VigourOffer, which is told here when the server refuses. The
 * two handlers for remaining turns share one pattern: they note the old number, store the new one
 * and let updateIcon() compare the two.
 */
#include "game/core/net/messages/EconomyMessages.h"

#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/common/characters.h"
#include "game/core/common/notice.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/module/ModuleType.h"
#include "game/features/activity/ActivityIconData.h"
#include "game/features/hud/offers/VigourOffer.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/vip/VipTemplateList.h"

namespace {

// The first turns of a day bring the activity's icon.
void updateIcon(int id, int before, int now)
{
    // Only a step from 0 counts: 0 to 3 shows the icon with 3, while 3 to 2 does nothing.
    if (before == 0 && now != 0) showIcon(id, {.count = now});
}

} // namespace

void BuyVigorHandler::enterDupBuyVigour(std::function<void()> bought)
{
    VigourOffer::askBeforeDungeon(std::move(bought));
}

void BuyVigorHandler::checkAndSend()
{
    VigourOffer::showPanel();
}

void BuyVigorHandler::handlePackage(PackageIn& in)
{
    const int result = in.readByte();
    // On success one more byte follows, which fills the gap in the text.
    if (result == 0) return notice("tarne.elementInfo.buyStrResponse0", in.readByte());
    // Runs for every refusal, even for a result that has no text below.
    VigourOffer::refused();
    if (result >= 1 && result <= 3) notice("tarne.elementInfo.buyStrResponse" + std::to_string(result));
}

void UseTransferShoeSocketHandler::send(int mapId, int x, int y)
{
    // The braces turn the category into a plain int, so it is sent with the same type as the
    // coordinates.
    sendPacket(code, mapId, x, y, int{CategoryType::TRANSFER});
}

void UseTransferShoeSocketHandler::handlePackage(PackageIn& in)
{
    if (in.readByte() != 0) return notice("qorv.common.useTransferFail");

    const auto& player = selfPlayer();
    const auto& vip = player.vipPlayerInfo;
    const int used = player.freeCount(FreeInfoConst::USE_FLY_SHOE_COUNT);
    const bool isVip = vip.isVip && vip.type > 0;
    // The VIP template sets the limit for a VIP, and a fixed number does for everybody else.
    const int free =
        isVip ? VipTemplateList::getVipTemplateInfo(vip.type).free_fly_shoe_num : PlayerConfig::FREE_TRANSFER_NUM;
    // With a limit of −1 there is no remainder to tell, so a success shows no notice.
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
    // Has to be read before the setter below overwrites it.
    const int before = player.zhaocaiRemainNum();
    const int now = in.readShort();
    // The packet carries the remaining number first and the used one second, so these two reads
    // can't be swapped.
    player.zhaocaiDoneNum = in.readShort();
    player.setZhaocaiRemainNum(now);
    updateIcon(ModuleType::ZHAO_CAI, before, now);
}

void JuhunGetInfoSocketHandler::handlePackage(PackageIn& in)
{
    auto& player = selfPlayer();
    const int before = player.juhunRemainNum();
    // Read into locals, which fixes the order of the three fields.
    const int now = in.readByte();
    const int cost = in.readShort();
    const int spirit = in.readInt();
    player.setJuhunRemainNum(now);
    updateIcon(ModuleType::JU_HUN, before, now);
    bus::scene().emit(SceneModuleEvent::UPDATE_JUHUN_INFO, record({{"costYuanbao", cost}, {"incomeSpirit", spirit}}));
}
