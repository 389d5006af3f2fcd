#include "game/features/tips/kinds/honourTips.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/service/PathManager.h"
#include "game/features/equip/HonourTables.h"
#include "game/features/item/BagInfo.h"
#include "game/features/item/ItemTables.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/rank/RankPlayerInfoList.h"

#include <cmath>

using namespace ColorType;
using CategoryType::getQualityColor;
using LanguageManager::getWord;

namespace {

// Returns the whole part of `base` times `factor`. This is worked out in ten-thousandths, because with fractions 0.29
// of 100 would be 28.
std::string shareOf(int base, double factor)
{
    return std::to_string(base * std::llround(factor * 10000) / 10000);
}

// Returns a text with the number in place of `mark`, which is a word or a letter in that text.
std::string filled(std::string_view key, std::string_view mark, const std::string& number)
{
    return replaceFirst(getWord(key), mark, number);
}

} // namespace

// --- HonorEquipTemplateTip ---

void HonorEquipTemplateTip::updateInfo()
{
    addTitle();
    if (canStarUp()) addStar();
    addBlankLine(canStarUp() ? 3 * LEADING : LEADING);
    if (const std::string caps = getMaxLevel(); !caps.empty()) addPlain(caps, GREEN_3D);
    addRequirements();
    addEquipPosition(getWord("tarne.honorEquip.tip.place"));
    if (isEquip()) {
        const auto values = info_->getFullShowProps();
        if (!values.empty()) addBlankLine();
        for (const auto& value : values) addEquipProperty(ItemPropConst::getName2(value.key), value.baseVal);
        addGemProperty();
        addSuitProperty();
        addDipSuitProperty();
    }
    addDescription();
    addGetWays();
    addSell();
}

void HonorEquipTemplateTip::dispose()
{
    for (auto* file : {&starBg_, &grayStar_, &litStar_}) file->release();
    BaseItemTip::dispose();
}

bool HonorEquipTemplateTip::canStarUp() const
{
    return info_->max_star_lv > 0;
}

std::string HonorEquipTemplateTip::getMaxLevel() const
{
    return canStarUp() ? filled("tarne.honorEquip.tip.starMax", "n", std::to_string(info_->max_star_lv)) : "";
}

void HonorEquipTemplateTip::addEquipProperty(const std::string& name, int base)
{
    addCommonDescription(name + "：", std::to_string(base));
}

// The last digit of the star level is the number of lit stars; the tens choose their look.
void HonorEquipTemplateTip::addStar()
{
    starBg_.load(api().pathManager->getOtherIconPath("starBg"), [this](const Ref<Bitmap>& picture) {
        const auto bar = create<BitmapView>(picture);
        bar->move(2, 42);
        bar->setWidth(212);
        bar->setHeight(19);
        addAt(bar, 1);
    });
    const int level = iteminfo_ ? std::max(iteminfo_->starLv, 0) : 0;
    const int lit = level % STAR_AMOUNT;
    loadStars(grayStar_, 0, lit, STAR_AMOUNT);
    if (lit > 0) loadStars(litStar_, std::min(level / STAR_AMOUNT, 3) + 1, 0, lit);
}

void HonorEquipTemplateTip::loadStars(PictureRef& file, int look, int from, int to)
{
    file.load(api().pathManager->getOtherIconPath("star" + std::to_string(look)),
              [=, this](const Ref<Bitmap>& picture) {
                  for (int place = from; place < to; ++place) {
                      const auto star = create<BitmapView>(picture);
                      star->move(STAR_POSITION.x + 12.0 * place, STAR_POSITION.y);
                      add(star);
                  }
              });
}

// --- Suits ---

// Returns the piece that is worn in the place of `part`, or nullptr. A piece without a template doesn't count.
const ItemInfo* HonorEquipTemplateTip::wornFor(const ItemTemplateInfo* part) const
{
    const auto* piece = part ? wornAt(PlaceCategoryTemaplteList::categoryToPlace(part->sub_category_id)) : nullptr;
    return piece && piece->getTemplate() ? piece : nullptr;
}

// A worn piece of a lower level brings the suit down to its own level. Of several such pieces, the last one in the
// order of the parts decides.
void HonorEquipTemplateTip::addSuitProperty()
{
    const auto* own = EquipLvAddtionTemplateList::getTemplate(info_->item_leve);
    if (!own) return;
    addLine();
    int level = info_->item_leve;
    for (const int partId : own->parts)
        if (const auto* piece = wornFor(ItemTemplateList::getTemplate(partId));
            piece && piece->getTemplate()->item_leve < info_->item_leve)
            level = piece->getTemplate()->item_leve;
    if (const auto* suit = EquipLvAddtionTemplateList::getTemplate(level)) addSuit(*suit);
}

void HonorEquipTemplateTip::addSuit(const EquipLvAddtionTemplateInfo& suit)
{
    const auto counts = [this](int partId) {
        const auto* part = ItemTemplateList::getTemplate(partId);
        const auto* piece = wornFor(part);
        return piece && piece->getTemplate()->item_leve >= part->item_leve;
    };
    const auto counted = std::ranges::count_if(suit.parts, counts);
    addPlain(suit.suitName + "（" + std::to_string(counted) + "/" + std::to_string(suit.parts.size()) + "）",
             qualityColor());
    for (const int partId : suit.parts)
        if (const auto* part = ItemTemplateList::getTemplate(partId))
            addPlain(part->name(), counts(partId) ? getQualityColor(part->quality) : GREY_8E);

    const uint32_t color = counted == std::ssize(suit.parts) ? GREEN_3D : GREY_8E;
    addPlain(filled("tarne.honorEquip.tip.hpAdd", "value", std::to_string(suit.hpAdd)), color);
    addPlain(filled("tarne.honorEquip.tip.damageReduce", "value", shareOf(100, suit.pvpHurtReduce)), color);
}

// The suit is in force at the lower of the two dip levels. While that is 0, the tip shows the level that the better
// piece has.
void HonorEquipTemplateTip::addDipSuitProperty()
{
    const auto dipAt = [this](int place) {
        const auto* piece = wornAt(place);
        if (!piece) return 0;
        // iteminfo_ may be a preview with another level.
        return piece->itemId == iteminfo_->itemId ? iteminfo_->dipLv : piece->dipLv;
    };
    const std::array levels{dipAt(CategoryType::EQUIP_PLACE_COMMAND), dipAt(CategoryType::EQUIP_PLACE_MARK)};
    const auto [lower, higher] = std::ranges::minmax(levels);
    const bool active = lower > 0;
    const int level = active ? lower : std::max(higher, 1);
    const auto reaching = std::ranges::count_if(levels, [level](int dip) { return dip >= level; });

    addLine();
    addCommonContent(getWord("tarne.equip.dipSuitTip1", level, reaching, levels.size()),
                     active ? getQualityColor(CategoryType::QUALITY_red) : GREY_8E);
    if (const auto* dip = EquipDipTemplateList::getTemplateByDipLv(level))
        addCommonContent(getWord("tarne.equip.dipSuitTip2", shareOf(100, dip->extra) + "%"),
                         active ? getQualityColor(CategoryType::QUALITY_green) : GREY_8E);
}

// --- HonorEquipTip ---

std::string HonorEquipTip::getName() const
{
    std::string name = info_->name();
    if (canStarUp())
        name = withSuffix(name, filled("tarne.honorEquip.tip.star", "n", std::to_string(iteminfo_->starLv)));
    if (iteminfo_->dipLv > 0)
        name = withSuffix(getWord("tarne.equip.dipRed") + name, " (+" + std::to_string(iteminfo_->dipLv) + ")");
    return name;
}

std::string HonorEquipTip::getMaxLevel() const
{
    const int dipCap = EquipDipTemplateList::getMaxDipLv(iteminfo_->starLv);
    return HonorEquipTemplateTip::getMaxLevel() + (dipCap > 0 ? getWord("tarne.honorEquip.tip.dipMax", dipCap) : "");
}

void HonorEquipTip::addEquipProperty(const std::string& name, int base)
{
    std::string bonus;
    if (iteminfo_->starLv > 0) {
        const auto* star = EquipStarUpTemplateList::getTemplate(iteminfo_->starLv);
        bonus = " +" + (star ? shareOf(base, star->baseImprove) : "");
    }
    if (const auto* dip = iteminfo_->dipLv > 0 ? EquipDipTemplateList::getTemplateByDipLv(iteminfo_->dipLv) : nullptr)
        bonus += " +" + shareOf(base, dip->improve);
    addCommonDescription(name + "  ", std::to_string(base), bonus);
}

// Of another player only what was last seen on their sheet is known.
const ItemInfo* HonorEquipTip::wornAt(int place) const
{
    const bool onPartner = iteminfo_->bagType == CommonBagType::BAG_TYPE_EQUIP_PARTNER;
    if (!onPartner && iteminfo_->bagType != CommonBagType::BAG_TYPE_EQUIP) return nullptr;
    const int64_t partnerId = iteminfo_->owner_id;
    if (iteminfo_->userId == selfPlayer().userId)
        return onPartner ? game().bagInfo->getPartnerEquip(partnerId, place) : game().bagInfo->getPlayerEquip(place);
    const auto* seen = game().rankRoleInfo->getPlayerData(iteminfo_->userId);
    if (!seen || !seen->info) return nullptr;
    return onPartner ? seen->info->getParnerItem(partnerId, place) : seen->info->getPlayerItem(place);
}
