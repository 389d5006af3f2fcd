/*
 * Derives what an owned item is and may do from its own fields and from the template that
 * templateId names. The template is looked up anew for each question, so a changed templateId
 * takes effect at once, and a missing template leads to a plain default instead of an error. Two
 * factories build items for display, one from a bare template id and one from an existing item.
 * Questions of fitness go through fits(), those about sockets through the enchase array.
 */
#include "game/features/item/ItemInfo.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/types/CategoryType.h"
#include "game/features/equip/GodcastTables.h"
#include "game/features/item/misfit.h"
#include "game/features/player/SheetOwner.h"
#include "runtime/base/numbers.h"

#include <algorithm>

namespace {

bool fits(const ItemTemplateInfo* item, int64_t ownerId)
{
    const auto owner = sheetOwner(ownerId);
    return item && owner && misfit(*item, *owner) == Misfit::none;
}

} // namespace

Ref<ItemInfo> ItemInfo::createVirtualItem(int templateId)
{
    auto item = create<ItemInfo>();
    item->templateId = templateId;
    if (const auto* kind = item->getTemplate()) item->quality = kind->quality;
    // Closes the seven sockets, then opens the first one as empty.
    item->enchase.fill(-1);
    item->enchase[0] = 0;
    return item;
}

Ref<ItemInfo> ItemInfo::cloneForPreview(int newTemplateId) const
{
    const auto* other = ItemTemplateList::getTemplate(newTemplateId);
    auto copy = create<ItemInfo>();
    copy->templateId = other ? newTemplateId : templateId;
    copy->quality = other ? other->quality : quality;
    // The order decides: an item with both godcastLevel and dipLv above 0 ends up red, whatever
    // quality the template has.
    if (godcastLevel > 0) copy->quality = CategoryType::QUALITY_orange;
    if (dipLv > 0) copy->quality = CategoryType::QUALITY_red;
    copy->itemId = itemId;
    copy->userId = userId;
    copy->owner_id = owner_id;
    copy->bagType = bagType;
    copy->godcastLevel = godcastLevel;
    copy->dipLv = dipLv;
    copy->strengthenLevel = strengthenLevel;
    copy->soulLevel = soulLevel;
    copy->starLv = starLv;
    copy->count = count;
    copy->stallSellPrice = stallSellPrice;
    copy->maxEnchaseNum = maxEnchaseNum;
    copy->enchase = enchase;
    // Copies the pointer, not the properties. Fields that aren't named here, such as state and
    // level, keep their defaults in the copy.
    copy->randomProps = randomProps;
    return copy;
}

bool ItemInfo::isEquip() const
{
    const auto* kind = getTemplate();
    return kind && CategoryType::isEquip(kind->categoryId);
}

bool ItemInfo::isFitToEquip() const
{
    return isEquip() && fits(getTemplate(), game().ownerId);
}

bool ItemInfo::getCanUse() const
{
    return fits(getTemplate(), -1);
}

int ItemInfo::getSellPrice() const
{
    const auto* kind = getTemplate();
    return kind ? kind->sellCopper : 0;
}

int ItemInfo::max_strengthen_level() const
{
    const auto* kind = getTemplate();
    if (!kind) return 0;
    const auto* godcast = EquipGodcastTemplateList::getTemplate(godcastLevel);
    return wrappedSum(kind->max_strengthen_level, godcast ? godcast->maxStrengthLevelPlus : 0);
}

bool ItemInfo::canGodCast() const
{
    constexpr int lowestLevel = 50;
    // isEquip() has already ruled out a null template here.
    return isEquip() && getTemplate()->needLevel >= lowestLevel;
}

int ItemInfo::enchaseNum() const
{
    return static_cast<int>(std::ranges::count_if(enchase, [](int socket) { return socket > 0; }));
}

// The result can be shorter than enchaseNum() says, since a gem id without a template is left out.
std::vector<const ItemTemplateInfo*> ItemInfo::gems() const
{
    std::vector<const ItemTemplateInfo*> inlaid;
    for (const int socket : enchase)
        if (const auto* gem = socket > 0 ? ItemTemplateList::getTemplate(socket) : nullptr) inlaid.push_back(gem);
    return inlaid;
}
