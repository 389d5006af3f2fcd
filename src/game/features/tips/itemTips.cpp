/*
 * Registers the tip builders for item templates and items, both of which show low-numbered
 * templates by name alone.
 */
#include "game/features/tips/itemTips.h"

#include "game/core/common/later.h"
#include "game/features/item/ItemInfo.h"
#include "game/features/tips/NewTipsUtil.h"

namespace {

// Currencies and the like have nothing to tell but their names.
bool isValue(const ItemTemplateInfo& item)
{
    // The limit is inclusive: 50 still counts as a value, 51 does not.
    return item.templateId() <= 50;
}

BuiltTips templateTip(ItemTemplateInfo& item, const TipsExtraData&)
{
    if (isValue(item)) return plainTip(item.name());
    return later("ItemTemplateTips::setItemTemplate");
}

BuiltTips itemTip(ItemInfo& item, const TipsExtraData&)
{
    const auto* kind = item.getTemplate();
    // An item without a template gives an empty result, and isValue() needs the template.
    if (!kind) return {};
    if (isValue(*kind)) return plainTip(kind->name());
    return later("ItemInfoTips::setItemInfo");
}

} // namespace

void addItemTips(NewTipsUtil& tips)
{
    tips.addKind(templateTip);
    tips.addKind(itemTip);
}
