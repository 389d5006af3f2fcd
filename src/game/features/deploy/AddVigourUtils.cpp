/*
 * Picks between two ways to regain stamina and hands `goOn` to just one of them: the question
 * about a potion, or BuyVigorHandler when the bag holds none.
 */
#include "game/features/deploy/AddVigourUtils.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/CategoryType.h"
#include "game/core/common/notice.h"
#include "game/core/net/EconomyMessages.h"
#include "game/features/item/BagInfo.h"
#include "game/features/item/ItemMessages.h"
#include "runtime/base/lists.h"

void AddVigourUtils::addVigourFunc(Fn goOn)
{
    auto potions = game().bagInfo->getItemsByCategroy(CategoryType::OTHERS_TYPE, CategoryType::POWER_MEDICINE);
    if (potions.empty()) return BuyVigorHandler::enterDupBuyVigour(std::move(goOn));
    // The highest template id ends up last, and that potion is the one offered.
    sortBy(potions, asc(&ItemInfo::templateId));
    const auto& kind = *potions.back()->getTemplate(); // which has told its category
    confirm(LanguageManager::getWord("qorv.common.enterDupUserMedicine", CategoryType::getQualityColor(kind.quality),
                                     kind.name()),
            [itemId = potions.back()->itemId, goOn = std::move(goOn)] {
                // Goes out before `goOn`, so that the potion's request is ahead of those that
                // `goOn` may send.
                ItemUseSocketHandler::sendItemUse(itemId);
                goOn();
            });
}
