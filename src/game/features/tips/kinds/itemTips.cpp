/*
 * Builds the tips of item templates and of owned items, and decides which tip class an object
 * gets. addItemTips registers two functions: they answer low template ids with a plain name, send
 * honour equipment to its own tips and give the rest an ItemTemplateTips or ItemInfoTips.
 * ItemTemplateTips::updateInfo fixes the order of the blocks, and ItemInfoTips only overrides the
 * name and the part beneath the sockets. The shared layout also runs for bare templates, so it
 * tests iteminfo_ before reading levels from it.
 */
#include "game/features/tips/kinds/itemTips.h"

#include "game/core/common/types/CategoryType.h"
#include "game/features/equip/GemTables.h"
#include "game/features/equip/GodcastTables.h"
#include "game/features/item/ItemInfo.h"
#include "game/features/item/ItemTables.h"
#include "game/features/mount/RideSkillInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/features/tips/kinds/honourTips.h"
#include "game/features/tips/kinds/skillTips.h"
#include "game/features/tips/tipTexts.h"
#include "runtime/base/numbers.h"

using namespace ColorType;
using LanguageManager::getWord;

// --- ItemTemplateTips ---

void ItemTemplateTips::updateInfo()
{
    addTitle();
    addCanStrengthTo();
    addBlankLine();
    addRequirements();
    if (isEquip()) {
        // A category without a place entry loses only the position line; the attributes still
        // follow.
        if (const auto* place = PlaceCategoryTemaplteList::getPlaceCategoryTemaplteInfo(info_->sub_category_id))
            addEquipPosition(place->name);
        addProperty();
    }
    addDescription();
    if (hasOperatorLine(info_->templateId())) {
        addBlankLine();
        addMarkup(getWord("qorv.common.itemDescriptionSpecial"));
    }
    addGetWays();
    addSell();
}

// Adds the green lines that tell how far the item can be raised. A gem gets its forge limit if the
// forge table knows it; equipment gets a strengthening limit and perhaps a godcast limit.
void ItemTemplateTips::addCanStrengthTo()
{
    if (info_->categoryId == CategoryType::GEM_TYPE) {
        if (const auto* forge = GemForgeTemplateList::getTemplate(info_->templateId()))
            addPlain(getWord("tarne.equip.gemForge.canForgeTo", forge->maxForgeLevel), GREEN_3D);
    }
    if (!isEquip()) return;
    // An owned item is asked for its own limit; the template's number serves only when there is no
    // item.
    const int cap = iteminfo_ ? iteminfo_->max_strengthen_level() : info_->max_strengthen_level;
    if (!info_->isTrinket()) addPlain("(" + getWord("qorv.common.getStrengthenLevel", cap) + ")", GREEN_3D);
    // Three things must hold: the viewing player's level reaches PLAYER_LV, the level the item
    // needs reaches MIN_LV, and the template allows godcasting at all. Trinkets are not excluded
    // here, unlike in the line above.
    if (selfPlayer().level() >= EquipGodcastTemplateList::PLAYER_LV
        && info_->needLevel >= EquipGodcastTemplateList::MIN_LV && info_->max_godcast_level > 0)
        addPlain(getWord("qorv.common.tipsMaxGodcast", info_->max_godcast_level), GREEN_3D);
}

// Trinkets skip addImprovements, so even an owned one shows no soul or polish block.
void ItemTemplateTips::addProperty()
{
    if (info_->isTrinket())
        addWingProperty();
    else
        addEquipProperty();
    addGemProperty();
    if (!info_->isTrinket()) addImprovements();
}

// Asks for the values without levels, so an owned trinket shows the same numbers as its template.
// Each value is one total here, not split as in addEquipProperty.
void ItemTemplateTips::addWingProperty()
{
    const auto values = info_->getFullShowProps();
    if (!values.empty()) addBlankLine();
    for (const auto& value : values)
        addPlain(ItemPropConst::getName4(value.key) + " +" + std::to_string(value.val), GREEN_3D);
    for (const auto& [key, percent] : info_->getAddSkill())
        addPlain(ItemPropConst::getName4(key) + tipWord("ItemTemplateTips.lan0") + percent + "%", GREEN_3D);
}

// Base and godcast values are merged into one number, while strengthening stands apart behind it.
// A base of 100 with 20 from godcasting and 15 from strengthening reads "120" and " +15".
void ItemTemplateTips::addEquipProperty()
{
    const auto values = iteminfo_ ? info_->getFullShowProps(iteminfo_->strengthenLevel, iteminfo_->godcastLevel)
                                  : info_->getFullShowProps();
    if (!values.empty()) addBlankLine();
    // The sum is worked out in 64 bits, so two large int values can't overflow.
    for (const auto& value : values)
        addCommonDescription(ItemPropConst::getName2(value.key) + "：",
                             std::to_string(int64_t{value.baseVal} + value.godCastVal),
                             value.strengthVal > 0 ? " +" + std::to_string(value.strengthVal) : "");
}

// --- ItemInfoTips ---

std::string ItemInfoTips::getName() const
{
    std::string name = info_->name();
    if (const int level = iteminfo_->godcastLevel; level > 0) {
        // The word is a comma-separated list with the level as index, so its first entry belongs
        // to level 0. If no numeral comes back, the level is written in digits. The list is a
        // temporary that ends with this statement, hence the std::string copy.
        const std::string numeral(textAt(split(getWord("qorv.common.chinaNumbers"), ","), static_cast<size_t>(level)));
        name = getWord("qorv.common.godCast$Level", numeral.empty() ? std::to_string(level) : numeral) + name;
    }
    if (const int level = iteminfo_->strengthenLevel; level > 0)
        name = withSuffix(name, "(+" + std::to_string(level) + ")");
    return name;
}

void ItemInfoTips::addImprovements()
{
    if (iteminfo_->soulLevel > 0) addEquipSoulProperty();
    addPolishProperty();
}

void ItemInfoTips::addEquipSoulProperty()
{
    const int level = iteminfo_->soulLevel;
    // A negative place means that the category has none. The heading then leaves out the place
    // name, and no attributes are listed below.
    const int place = PlaceCategoryTemaplteList::categoryToPlace(info_->sub_category_id);
    addLine();
    addCommonContent(getWord("tarne.equip.equipSoul.tip.title")
                         + (place < 0 ? "" : getWord("tarne.equip.equipSoul.equipPlace" + std::to_string(place))),
                     YELLOW_DD);
    addCommonDescription(getWord("tarne.equip.equipSoul.tip.level"), std::to_string(level));
    addCommonDescription(getWord("tarne.equip.equipSoul.tip.condition"), "",
                         "+" + std::to_string(EquipStrenthenCalculateTemplateList::getMinStrLvBySoulLevel(level)));

    const auto* soul = EquipSoulTemplateList::getTemplate(level);
    // `place` becomes an unsigned index below, so both ends are checked first; a negative one
    // would turn into a huge index. The heading, level and condition lines added above stay in any
    // case.
    if (!soul || place < 0 || place >= std::ssize(soul->attrs)) return;
    for (const auto& attribute : soul->attrs[static_cast<size_t>(place)])
        addCommonDescription(attribute.typeName + "：", "", "+" + std::to_string(attribute.attriValue));
}

void ItemInfoTips::addPolishProperty()
{
    constexpr double ceilingX = 110;
    addLine();
    const RandomProps& polished = *iteminfo_->randomProps;
    const auto indexes = polished.getShowPropIndexes();
    if (indexes.empty()) addPlain(getWord("qorv.common.canPolish"), 0x00FE12);
    for (const int index : indexes) {
        const double value = polished.at(index);
        const int max = EquipPolishTemplateList::getMaxAttr(info_->needLevel, iteminfo_->godcastLevel, index);
        // The ceiling goes in first, at a fixed x on the row that starts at currentHeight_. The
        // value added next then shares that row; the other way round, the height would already be
        // that of the next row.
        addStringWithLoc("(" + getWord("qorv.common.canPolishTo") + std::to_string(max) + ")", getTextFormat(GREEN_3D),
                         false, ceilingX, currentHeight_);
        addCommonContent(RandomProps::label(index) + " +" + numberText(value),
                         CategoryType::getQualityColor(RandomProps::getQulity(value, max)));
    }
}

// --- Which tip an item gets ---

namespace {

// Currencies and the like have nothing to tell but their names.
bool isValue(const ItemTemplateInfo& item)
{
    // The id 50 itself still counts as such a value.
    return item.templateId() <= 50;
}

// Returns the tip of the worn piece that the request brings to compare with, or nullptr.
template <class Tip> Ref<Tip> wornTip(const TipsExtraData& data)
{
    const auto worn = data.info.as<ItemInfo>();
    if (!worn || !worn->getTemplate()) return nullptr;
    auto tip = create<Tip>();
    // The worn piece gets 0 where the main tip gets the request's price, and -1 where it gets the
    // gem refine level.
    tip->setItemInfo(*worn, 0, true, -1, true);
    return tip;
}

// The comparison uses ItemInfoTips whatever Tip is, because a worn piece is an item and not a
// template. HonorEquipTemplateTip declares no SHOWN_WIDTH, so both kinds take the one of
// ItemTemplateTips.
template <class Tip> BuiltTips tipsOfTemplate(const ItemTemplateInfo& item, const TipsExtraData& data)
{
    const auto tip = create<Tip>();
    tip->setItemTemplate(item, data.price);
    return {tip, wornTip<ItemInfoTips>(data), ItemTemplateTips::SHOWN_WIDTH};
}

// Both sides use the same class here, and the width is that of the class: 250 for HonorEquipTip,
// 220 for ItemInfoTips, which inherits it.
template <class Tip> BuiltTips tipsOfItem(const ItemInfo& item, const TipsExtraData& data)
{
    const auto tip = create<Tip>();
    tip->setItemInfo(item, data.price, false, data.gemRefineLv);
    return {tip, wornTip<Tip>(data), Tip::SHOWN_WIDTH};
}

BuiltTips templateTip(ItemTemplateInfo& item, const TipsExtraData& data)
{
    if (isValue(item)) return plainTip(item.name());
    return item.isHonourEquip() ? tipsOfTemplate<HonorEquipTemplateTip>(item, data)
                                : tipsOfTemplate<ItemTemplateTips>(item, data);
}

BuiltTips itemTip(ItemInfo& item, const TipsExtraData& data)
{
    const auto* kind = item.getTemplate();
    // An item without a template gets an empty result. This must come before the checks below,
    // which read the template.
    if (!kind) return {};
    if (isValue(*kind)) return plainTip(kind->name());
    // An item that carries an awakened mount skill shows the tip of that skill instead of its own,
    // even if it is equipment.
    if (item.rideSkillInfo && item.rideSkillInfo->awakeSkillInfo)
        return learnedSkillTip(*item.rideSkillInfo->awakeSkillInfo);
    return kind->isHonourEquip() ? tipsOfItem<HonorEquipTip>(item, data) : tipsOfItem<ItemInfoTips>(item, data);
}

} // namespace

void addItemTips(NewTipsUtil& tips)
{
    tips.addKind(templateTip);
    tips.addKind(itemTip);
}
