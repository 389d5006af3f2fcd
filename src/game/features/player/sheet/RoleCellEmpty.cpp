/*
 * Turns an item dropped from the bag onto the figure into a request to move it to the equipment of
 * the sheet's owner. A drop from elsewhere, without a known owner or item, or with an unmet
 * requirement is refused before anything is sent.
 */
#include "game/features/player/sheet/RoleCellEmpty.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/display.h"
#include "game/core/common/types/DragActionType.h"
#include "game/features/item/ItemInfo.h"
#include "game/features/item/ItemMessages.h"
#include "game/features/item/misfit.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/player/SheetOwner.h"
#include "game/widgets/cell/CellType.h"

void RoleCellEmpty::init()
{
    Shape::init();
    hitArea(graphics(), {14, 45, 270, 220});
}

int RoleCellEmpty::dragDrop(DragData& data)
{
    if (!data.dragSource || data.dragSource->getSourceType() != CellType::BAGCELL) return DragActionType::UNDRAG;
    const auto owner = sheetOwner(game().ownerId);
    const auto item = data.dragSource->getSourceData().as<ItemInfo>();
    if (!owner || !item || !item->getTemplate()) return DragActionType::UNDRAG;

    if (const Misfit need = misfit(*item->getTemplate(), *owner); need != Misfit::none) {
        noticeMisfit(need);
        return DragActionType::UNDRAG;
    }
    // The player and a partner wear their equipment in different bags, and the owner's id in the
    // request tells which partner is meant.
    const int worn =
        owner->id == selfPlayer().userId ? CommonBagType::BAG_TYPE_EQUIP : CommonBagType::BAG_TYPE_EQUIP_PARTNER;
    ItemMoveSocketHandler::sendItemMove(item->itemId, worn, 0, owner->id);
    return DragActionType::DRAGIN;
}
