/*
 * Turns a double click on a cell into one course of action, chosen by the kind of cell. Bag items
 * go to an open storage, or else open a system, are used or are worn; worn and stored items go
 * back to the bag. Each move is tested here first: a refusal mostly shows a notice, and otherwise
 * a request goes out through ItemMoveSocketHandler. The bag, the wearer and the open storage are
 * read from shared game state at the moment of the click. Nothing happens until setup() has
 * subscribed to the cell bus.
 */
#include "game/features/deploy/items/CellDoubleClickHandler.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/notice.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleOpenUtil.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/features/deploy/items/itemPanels.h"
#include "game/features/friend/flowers.h"
#include "game/features/item/BagInfo.h"
#include "game/features/item/ItemMessages.h"
#include "game/features/item/misfit.h"
#include "game/features/partner/PartnerInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/player/SheetOwner.h"
#include "game/widgets/cell/CellType.h"
#include "game/widgets/cell/drag.h"

using namespace CommonBagType;

namespace {

void moveTo(const ItemInfo& item, int bagType, std::string_view fullKey)
{
    // A negative place means that the target bag has no room for the item. The caller supplies the
    // notice, because bag and storage word it differently.
    const int place = game().bagInfo->namePlace(bagType, item.itemId);
    if (place < 0) return notice(fullKey);
    ItemMoveSocketHandler::sendItemMove(item.itemId, bagType, place, item.owner_id);
}

// The server picks the place.
void unloadEquipment(const ItemInfo& item)
{
    // The 0 sent below is no real place, so a full bag has to be caught here, before the request.
    if (game().bagInfo->getEmptyPlace() < 0) return notice("qorv.core.utils.CellDoubleClickHandler.lan5");
    if (!api().moduleManager->getModule(ModuleType::BAG)) SetModuleUtils::addBag();
    // The receiver is the player, not item.owner_id as in moveTo, so a piece taken off a partner
    // also lands in the player's bag.
    ItemMoveSocketHandler::sendItemMove(item.itemId, BAG_TYPE, 0, selfPlayer().userId);
}

// On whoever the role sheet shows.
void useEquip(const ItemInfo& item, const ItemTemplateInfo& kind)
{
    const auto wearer = sheetOwner(game().ownerId);
    if (!wearer) return;
    const Misfit fault = misfit(kind, *wearer);
    if (fault == Misfit::career) return notice("qorv.common.careerNotFit");
    if (fault == Misfit::sex) return notice("qorv.common.sexNotFit");
    if (fault == Misfit::level) return notice("qorv.common.levelNotEnough");

    // Two kinds depend on who wears them: a wing fits only the player, a ruyi only a partner.
    const bool self = wearer->id == selfPlayer().userId;
    if (!self && kind.sub_category_id == CategoryType::WING)
        return notice("qorv.core.utils.CellDoubleClickHandler.lan1");
    if (self && kind.sub_category_id == CategoryType::RUYI) return notice("qorv.common.selfCannotEquipRuyi");
    // openRole takes 0 for the player, but the move request below needs the real id in both cases.
    openRole(self ? 0 : wearer->id);
    ItemMoveSocketHandler::sendItemMove(item.itemId, self ? BAG_TYPE_EQUIP : BAG_TYPE_EQUIP_PARTNER, 0, wearer->id);
}

void openTalents()
{
    const auto& partners = *game().partnerList;
    // Tested first, because the panel opens on a partner that has to be picked from this list.
    if (partners.partnerCount() == 0) return notice("qorv.core.utils.CellDoubleClickHandler.lan0");
    ModuleOpenUtil::open(ModuleType::ROLE, openData(ToRoleData{.panelId = ToRoleData::TIANFU_PANEL,
                                                               .playerId = selfPlayer().userId,
                                                               .partnerId = partners.getPartnerByTianfu()}));
}

void handleStorageCell(const ItemInfo& item)
{
    moveTo(item, BAG_TYPE, "qorv.common.bagFull");
}

void handleBagCell(ItemInfo& item)
{
    // An open storage comes before all else: even flowers, usable items and equipment are then put
    // away, not used.
    if (game().bagInfo->isStorageOpen) return moveTo(item, BAG_TYPE_STORE, "tarne.bag.storage.full");
    const auto* kind = item.getTemplate();
    if (!kind) return;
    if (kind->sub_category_id == CategoryType::FLOWER)
        return ModuleOpenUtil::open(ModuleType::FLOWER, flowerToSend(FlowerStatic::SHOW_TYPE_FLOWER, item.templateId));

    // The order decides when several apply. An item with a system opens it and isn't used, and
    // equipment with canUse set is used, not worn.
    if (kind->openSystemType > 0) {
        // A refusal has already shown its notice, so the talent panel below mustn't open on top of
        // it.
        if (!openSystemOf(*kind)) return;
    } else if (kind->canUse != 0) {
        CellDoubleClickHandler::useItem(item);
    } else if (item.isEquip()) {
        useEquip(item, *kind);
    }
    // Besides whatever its row has made it do.
    if (item.templateId == CellDoubleClickHandler::tianfuId) openTalents();
}

} // namespace

void CellDoubleClickHandler::setup()
{
    bus::cell().on(CellEvent::CELL_DOUBLECLICK, [](DataEvent& event) {
        // Stopped before any test, so the event ends here even when the cell turns out to be
        // empty.
        event.stopNow();
        // The cast yields null for an event whose data isn't a draggable cell, and such an event
        // is dropped just like an empty cell.
        const auto* cell = cast<IDragable>(event.data.as<Object>().get());
        const auto item = cell ? cell->getSourceData().as<ItemInfo>() : nullptr;
        if (!item) return;
        const int from = cell->getSourceType();
        if (from == CellType::BAGCELL) handleBagCell(*item);
        if (from == CellType::ROLECELL) unloadEquipment(*item);
        if (from == CellType::STORAGE) handleStorageCell(*item);
    });
}
