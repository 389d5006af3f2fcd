/*
 * Builds the tips of immortal weapons, both for a template and for a weapon that somebody owns.
 * Both setters end in updateInfo(), which lays out the whole tip; the template passes empty
 * polished properties, and the owned weapon passes its own.
 */
#include "game/features/tips/kinds/weaponTips.h"

#include "game/core/common/types/CategoryType.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/features/tips/kinds/BaseItemTip.h"
#include "game/features/weapon/StweaponItem.h"
#include "runtime/base/numbers.h"

using namespace ColorType;
using LanguageManager::getWord;

void ImmortalsTemplateTip::setItemTemplate(const StweaponTemplateInfo& info)
{
    updateInfo(info, {});
}

void ImmortalsItemTip::setItemInfo(const StweaponItem& iteminfo)
{
    // An item whose template is missing leaves the tip empty.
    if (const auto* kind = iteminfo.getTemplate()) updateInfo(*kind, iteminfo.randomProps);
}

void ImmortalsTemplateTip::updateInfo(const StweaponTemplateInfo& info, const RandomProps& polished)
{
    addCommonTitle(getWord("tarne.immortals.tipTitle", info.name, info.item_leve),
                   CategoryType::getQualityColor(info.quality));
    addBlankLine();
    addNeedCareer(*this, info.needCareer);
    addNeedLevel(*this, info.needLevel);
    addLine();
    // The base values come from the template, so an owned weapon shows the same ones as its kind.
    for (const int index : info.basePros.getShowPropIndexes())
        addCommonDescription(RandomProps::label(index) + "： ", "", "+" + numberText(info.basePros.at(index)));
    addRandomPros(info, polished);
    if (!info.description.empty()) {
        addLine();
        addCommonContent(getWord("qorv.common.itemDescription"), YELLOW_DD);
        addCommonContent(info.description);
    }
    addLine();
    addBlankLine();
    addPlain(getWord("tarne.immortals.canSplit"), GREEN_3D);
    addPlain(getWord("qorv.common.sendToChat"), GREEN_3D);
}

// Adds what polishing has given. The colour of a value tells how near it is to the highest possible one.
void ImmortalsTemplateTip::addRandomPros(const StweaponTemplateInfo& info, const RandomProps& polished)
{
    const auto indexes = polished.getShowPropIndexes();
    // The rule belongs to this section, so a template or an unpolished weapon gets neither rule
    // nor lines.
    if (!indexes.empty()) addLine();
    for (const int index : indexes) {
        const double value = polished.at(index);
        // The highest value depends on the weapon's subcategory, the property and the weapon's
        // level. Without a row for these the line gets one fixed colour.
        const auto* limit = StweaponPolishMaxList::getByCaAttLv(info.sub_category_id, index, info.item_leve);
        addCommonContent(RandomProps::label(index) + "： +" + numberText(value),
                         limit ? RandomProps::getColor(value, limit->maxValue) : 0xFEC500);
    }
}

void addWeaponTips(NewTipsUtil& tips)
{
    tips.addKind<StweaponTemplateInfo>([](StweaponTemplateInfo& kind, const TipsExtraData&) {
        return filledTip(&ImmortalsTemplateTip::setItemTemplate, kind);
    });
    tips.addKind<StweaponItem>([](StweaponItem& weapon, const TipsExtraData&) {
        // Checks the template before building, as setItemInfo() would otherwise hand back a tip
        // without content.
        return weapon.getTemplate() ? filledTip(&ImmortalsItemTip::setItemInfo, weapon) : BuiltTips{};
    });
}
