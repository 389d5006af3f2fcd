/*
 * Turns a floor's dropId into its template, its copper, a list of items and a marked-up text. The
 * id must be set before listDrops runs, and amountOf returns 0 until listDrops has found a
 * template.
 */
#include "game/features/tower/FloorDrops.h"

#include "game/core/common/types/CategoryType.h"
#include "game/core/common/types/MoneyType.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/loot/DropTemplateList.h"
#include "game/features/tower/LanguageMysteryPlace.h"
#include "runtime/base/lists.h"

void FloorDrops::listDrops(std::string_view times, std::string_view end, std::initializer_list<int> leftOut)
{
    itemTemplate = DropTemplateList::getTemplate(dropId);
    if (!itemTemplate) return;
    numCopper = amountOf(MoneyType::USER_COPPER);
    for (const auto& drop : itemTemplate->certainDropList) {
        auto* item = drop.info();
        if (!item || holds(leftOut, drop.itemID)) continue;
        // The list and the text are appended to and not cleared, so a second call on the same
        // object would repeat the drops.
        otherDrop.push_back(item);
        const std::string colour = "#" + std::string(CategoryType::getQualityColorString(item->quality));
        const std::string name = item->name() + std::string(times) + std::to_string(drop.num());
        otherDropStr +=
            replaceFirst(replaceFirst(LanguageMysteryPlace::ITEM_NAME_HTML, "vColor", colour), "vName", name);
        otherDropStr += end;
    }
}

int FloorDrops::amountOf(int itemId) const
{
    return itemTemplate ? itemTemplate->getItemNum(itemId) : 0;
}
