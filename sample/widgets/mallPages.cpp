// Buying on the spot, and the reward for a bookmark.

#include "widgets/pages.h"

#include "game/core/common/MoneyType.h"
#include "game/core/common/Registrar.h"
#include "game/core/common/characters.h"
#include "game/core/service/settings.h"
#include "game/features/mall/BuyPanel.h"
#include "game/features/mall/CheapInfo.h"
#include "game/features/mall/topUp.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/reward/CollectRewardView.h"
#include "runtime/package/Domain.h"
#include "runtime/package/Package.h"
#include "runtime/package/Zip.h"
#include "runtime/storage/AppFiles.h"

namespace {

constexpr int tea = 9001;
constexpr int charm = 9002;
constexpr int vipCard = 353003;

// A supreme VIP with some money, who is asked before buying. The charm is on offer.
void prepare()
{
    const Zip tables(AppFiles::read("client/sm2.txt"));
    for (const std::string file : {"MovieTemplateList.txt", "ItemTemplateList.txt", "MallTemplateList.txt"}) {
        ByteReader in(tables.find(file)->bytes());
        features().tables().at(file).load(in);
    }
    Domain::program()->add(*Package::read(AppFiles::read("artResources/ui/ui/collect.swf")));

    selfPlayer().userMoney->updateMoney(100, 1000, 50, 0);
    selfPlayer().vipPlayerInfo = {.type = VipType::BESTVIP, .isVip = true};
    game().setting->getById(SettingType::FEIXIE_BUY)->setData(SettingType::FEIXIE_BUY, 1);
    const auto offer = create<CheapItem>();
    offer->shopInfo = *ShopTemplateList::getItem(charm);
    offer->shopInfo.id = charm;
    offer->shopInfo.state = 3;
    offer->shopInfo.payType = MoneyType::USER_YB;
    offer->shopInfo.price = 8;
    offer->maxCount = 3;
    game().cheapInfo->update({offer});
}

// Side by side, so without their shades.
void put(Container& page, double x, double y, const Ref<ui::MPanel>& panel)
{
    page.add(panel);
    panel->drawNow();
    panel->move(x, y);
    if (panel->count() > 1) panel->child(0)->setVisible(false);
}

} // namespace

void showMall(Container& page)
{
    prepare();
    const auto goods = create<BuyPanel>();
    goods->show({tea, charm, vipCard}, {}, {"Devolve <font color='#7be08a'>50</font> de vigor."}, false);
    put(page, 60, 40, goods);

    const auto transfer = create<TransferBuyPanel>(record());
    transfer->show({}, {});
    put(page, 440, 40, transfer);
    put(page, 820, 40, create<CollectRewardView>());
    put(page, 440, 320, cast<ui::MPanel>(GotoChargeAlert::show("Faltam lingotes.")));
}
