// The panels for buying on the spot, and the reward for a bookmark.

#include "widgets/pages.h"
#include "widgets/rows.h"

#include "game/core/common/characters.h"
#include "game/core/common/types/MoneyType.h"
#include "game/core/service/settings.h"
#include "game/features/mall/BuyPanel.h"
#include "game/features/mall/CheapInfo.h"
#include "game/features/mall/topUp.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/reward/CollectRewardView.h"
#include "gear.h"

namespace {

// The player is a supreme VIP with some money, who is asked before buying. The amulet is on offer.
void prepare()
{
    loadSiteTables({"MovieTemplateList.txt", "ItemTemplateList.txt", "MallTemplateList.txt"});
    loadArt("collect.swf");

    selfPlayer().userMoney->updateMoney(100, 1000, 50, 0);
    selfPlayer().vipPlayerInfo = {.type = VipType::BESTVIP, .isVip = true};
    game().setting->getById(SettingType::FEIXIE_BUY)->setData(SettingType::FEIXIE_BUY, 1);
    const auto offer = create<CheapItem>();
    offer->shopInfo = *ShopTemplateList::getItem(atlas::amulet);
    offer->shopInfo.id = atlas::amulet;
    offer->shopInfo.state = 3;
    offer->shopInfo.payType = MoneyType::USER_YB;
    offer->shopInfo.price = 8;
    offer->maxCount = 3;
    game().cheapInfo->update({offer});
}

} // namespace

void showMall(Container& page)
{
    prepare();
    const auto goods = create<BuyPanel>();
    goods->show({atlas::tea, atlas::amulet, atlas::vipCard}, {}, {"Devolve <font color='#7be08a'>50</font> de vigor."},
                false);
    arrange(page, 60, 40, goods);

    const auto transfer = create<TransferBuyPanel>(record());
    transfer->show({}, {});
    arrange(page, 440, 40, transfer);
    arrange(page, 820, 40, create<CollectRewardView>());
    arrange(page, 440, 320, cast<ui::MPanel>(GotoChargeAlert::show("Faltam lingotes.")));
}
