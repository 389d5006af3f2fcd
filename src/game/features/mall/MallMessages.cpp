/*
 * Handles the server's messages about the mall and turns them into notices, alert boxes, changes
 * of the models and events on the bus. The handlers keep no state: they read a packet's fields in
 * order and pass the values on to the lists of offers, the mystic shop or the requests to use an
 * item. Models are changed before an event is emitted, so listeners already find the new data.
 * addMallHandlers() registers the handlers.
 */
#include "game/features/mall/MallMessages.h"

#include "game/core/bus/bus.h"
#include "game/core/common/Registrar.h"
#include "game/core/common/notice.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/net/readList.h"
#include "game/features/item/BagInfo.h"
#include "game/features/item/ItemMessages.h"
#include "game/features/mall/BuyPanel.h"
#include "game/features/mall/CheapInfo.h"
#include "game/features/mall/MysticShopInfo.h"
#include "game/features/mall/topUp.h"
#include "game/features/vip/VipMessages.h"
#include "runtime/base/lists.h"
#include "runtime/host/errors.h"

namespace {

constexpr std::string_view buySuccess = "qorv.common.buySuccess";

// The result of a purchase in the mall, in the tower's shop or in the shop of the gods' battlefield.
struct ShopReplaySocketHandler : Handler<ProtocolType::PP_MALL_ERROR> {
    // fewIngots and overLimit need more than a fixed text, so tellRefusal() treats them apart from
    // its table.
    enum : int { fewIngots = 2, overLimit = 13, bought = 19, boughtAtDiscount = 29, boughtInTower = 33 };

    void handlePackage(PackageIn& in) override
    {
        const int result = in.readInt();
        // All three codes show the same notice, but only a purchase at a discount also emits an
        // event.
        if (result == bought || result == boughtAtDiscount || result == boughtInTower) {
            notice(buySuccess);
            if (result == boughtAtDiscount) bus::mall().emit(ShopModuleEvent::SEND_DISCOUNT_SOCKET);
        } else if (tellRefusal(result, in)) {
            TransferBuyPanel::cancelTransfer();
        } else {
            trace("unknown result of a purchase: " + std::to_string(result));
        }
    }

    // Returns false for a result that has no text.
    static bool tellRefusal(int result, PackageIn& in)
    {
        // A box goes through alert() and has a title, a floating text goes through notice().
        enum Form { box, floating };
        static constexpr struct Refusal {
            int result;
            Form form;
            std::string_view key;
        } refusals[]{
            {1, box, "qorv.common.copperNotEnoughshort"},
            {3, box, "qorv.common.liJinNotEnoughshort"},
            {4, box, "qorv.common.reputationNotEnoughshort"},
            {5, box, "qorv.common.honorNotEnoughshort"},
            {11, box, "qorv.common.peizhiError"},
            {12, box, "qorv.common.bagSizeNotEnough"},
            {21, box, "qorv.store.isNotExist"},
            {22, box, "qorv.store.canNotBuyAgain"},
            {23, box, "qorv.store.noItems"},
            {31, floating, "tarne.tower.tip_tongTianLingNotEnough"},
            {32, floating, "tarne.tower.tip_floorLimitToBuy"},
            {34, floating, "qorv.common.godsBFShopTip1"},
            {35, floating, "qorv.common.godsBFShopTip2"},
            {36, floating, "qorv.common.godsBFShopTip3"},
        };

        // For fewIngots and overLimit this finds nothing and points to the end of the table. The
        // tests below must therefore keep their order: `refusal` may be dereferenced only after
        // the comparison with std::end().
        const auto* refusal = std::ranges::find(refusals, result, &Refusal::result);
        if (result == fewIngots) {
            askTopUp();
        } else if (result == overLimit) {
            // Only this result is followed by another number, the limit. A limit of 5 is put into
            // the text; with 0 or less the text without a number is shown.
            const int limit = in.readInt();
            if (limit > 0)
                notice("qorv.common.godsBFShopLimitTip", limit);
            else
                notice("qorv.common.godsBFShopTooMuchTip");
        } else if (refusal == std::end(refusals)) {
            return false;
        } else if (refusal->form == box) {
            alert({.text = LanguageManager::getWord(refusal->key), .title = LanguageManager::getAlertTitle()});
        } else {
            notice(refusal->key);
        }
        return true;
    }
};

// Uses goods that were bought to be used at once and have now arrived in the bag.
struct ReturnItemBuyAndUseHandler : Handler<ProtocolType::PP_MALL_BUY_AND_USE_RET> {
    void handlePackage(PackageIn& in) override
    {
        const int templateId = in.readInt();
        int left = in.readInt();
        // Spreads the pieces over the stacks that hold the item. To use 5 with stacks of 3 and 4,
        // it sends 3 for the first and 2 for the second. Once nothing is left, `used` is 0 and
        // further stacks are skipped, so no request for 0 pieces goes out.
        for (const auto& stack : game().bagInfo->getItemById(templateId)) {
            const int used = std::min(left, stack->count);
            if (used <= 0) continue;
            ItemUseSocketHandler::sendItemUse(stack->itemId, used);
            left -= used;
        }
        // What follows concerns only the items of the VIP quick-buy list; for others the work ends
        // here.
        if (!holds(CategoryType::VIP_QUICK_BUY_LIST, templateId)) return;
        PlayerVipAwardSocketHandler::send(0);
        notice("qorv.core.socketHandlers.store.ReturnItemBuyAndUseHandler.lan0");
    }
};

// Single offers have ended or changed. The bus announces this, not the model.
struct ItemDiscountUpdateSocketHandler : Handler<ProtocolType::PP_MALL_UPDATE_SNAP_INFO> {
    void handlePackage(PackageIn& in) override
    {
        const auto ended = readList(in, &PackageIn::readInt);
        const auto offers = readObjects(in, &CheapItem::parseData);

        // Removals go first, so that they can't take away an offer that the same packet updates.
        // The event comes last and covers both steps, even when both lists are empty.
        for (const int uniqueId : ended) game().cheapInfo->removeItem(uniqueId);
        for (const auto& offer : offers) game().cheapInfo->updateItem(offer);
        bus::mall().emit(ShopModuleEvent::DISCOUNT_UPDATE);
    }
};

} // namespace

void ItemDiscountBuySocketHandler::handlePackage(PackageIn& in)
{
    notice(buySuccess);
    const int uniqueId = in.readInt();
    const int left = in.readInt();
    // The offer may be gone from the list by now, for example after an update that ended it. The
    // number left is then dropped, but the player has already been told of the purchase.
    if (const Ref<CheapItem> offer = game().cheapInfo->getItemByUid(uniqueId)) offer->updateCount(left);
}

void ItemDiscountSocketHandler::handlePackage(PackageIn& in)
{
    CheapInfo::Items discounts;
    CheapInfo::Items feedback;
    // The conditional yields one of the two lists itself, not a copy, so push_back() fills the
    // right one. Within each list the offers keep their order from the packet.
    for (const auto& offer : readObjects(in, &CheapItem::parseData))
        (offer->isDiscount() ? discounts : feedback).push_back(offer);
    game().cheapInfo->update(std::move(discounts));
    game().cheapInfo->updateFeedback(std::move(feedback));
}

void MysticShopInfoHandler::handlePackage(PackageIn& in)
{
    game().mysticShopInfo->parseData(in);
    bus::mysticShop().emit(MysticShopModuleEvent::UPDATE_INFO);
}

void addMallHandlers(Registrar& add)
{
    // The handlers in the unnamed namespace can be registered only here, because no other file can
    // name them.
    add.handler<ShopReplaySocketHandler>();
    add.handler<ItemBuySocketHandler>();
    add.handler<ItemDiscountBuySocketHandler>();
    add.handler<ItemDiscountSocketHandler>();
    add.handler<ReturnItemBuyAndUseHandler>();
    add.handler<ItemDiscountUpdateSocketHandler>();
    add.handler<MysticShopInfoHandler>();
}
