/*
 * Turns a lack of vigour into a question to the player: drink a potion from the bag or, without
 * one, buy vigour through BuyVigorHandler.
 */
#include "game/features/mall/AddVigourUtils.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/notice.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/net/messages/EconomyMessages.h"
#include "game/features/item/BagInfo.h"
#include "game/features/item/ItemMessages.h"
#include "runtime/base/lists.h"

void AddVigourUtils::addVigourFunc(Fn action)
{
    ItemList potions = game().bagInfo->getItemsByCategroy(CategoryType::OTHERS_TYPE, CategoryType::POWER_MEDICINE);
    if (potions.empty()) return BuyVigorHandler::enterDupBuyVigour(std::move(action));

    // Ascending order puts the highest template id at the back: ids 3, 1, 2 give potion 3.
    sortBy(potions, asc(&ItemInfo::templateId));
    const ItemInfo& potion = *potions.back();
    const ItemTemplateInfo& kind = *potion.getTemplate(); // never nullptr: the potion was found by its category
    // Copies the item id, because the answer may come after `potions` and its references are gone.
    const auto drink = [itemId = potion.itemId, action = std::move(action)] {
        ItemUseSocketHandler::sendItemUse(itemId);
        if (action) action();
    };
    confirm(LanguageManager::getWord("qorv.common.enterDupUserMedicine", CategoryType::getQualityColor(kind.quality),
                                     kind.name()),
            drink);
}
