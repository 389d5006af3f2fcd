/*
 * Fills the tips of partners: PartnerTip shows a template with estimated power, growth, gifts and
 * the price of recruiting, and PartnerTip1 shows the actual figures of a PartnerInfo. Both write
 * their lines through the helpers addFact and addSkill. addPartnerTips chooses the tip by the type
 * of the object and, for a PartnerInfo, by the type of the request.
 */
#include "game/features/tips/kinds/partnerTips.h"

#include "game/core/common/characters.h"
#include "game/core/text/markupText.h"
#include "game/features/partner/PartnerInfo.h"
#include "game/features/partner/PartnerTables.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/skill/SkillTemplateList.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/features/tips/kinds/battleTips.h"
#include "game/features/tips/tipTexts.h"
#include "runtime/base/numbers.h"

#include <cmath>

using namespace ColorType;

namespace {

constexpr int gap = 8;

void addFact(NewBaseDynamicTips& tip, std::string_view labelKey, const Value& value)
{
    tip.addCommonDescription(tipWord(labelKey), value.text());
}

// An unknown skill adds nothing, not even the label. Both partner tips use this, so they share the
// label from PartnerTip1.
void addSkill(NewBaseDynamicTips& tip, int skillId)
{
    const auto* skill = SkillTemplateList::getSkillById(skillId);
    if (!skill) return;
    addFact(tip, "PartnerTip1.lan7", skill->name);
    tip.addPlain(skill->descriptText, BLUE_9B);
}

// Estimates the power that the server will give the partner, after one step of growth.
int estimatedPower(const PartnerTemplateInfo& partner)
{
    const double life = partner.partnerHP + 300.0;
    // One step of growth is added and the fraction dropped, so 40 with a growth of 1.7 counts as
    // 41. The later terms build on these whole numbers.
    const double strength = std::trunc(partner.partnerStr + partner.str_up);
    const double intellect = std::trunc(partner.partnerInt + partner.int_up);
    const double armor = std::trunc(partner.partnerArmor + partner.armor_up);
    // Intellect drives the attack of TIANSHI, strength that of any other career.
    const double attack = 5 * (partner.partnerCareer == CareerType::TIANSHI ? intellect : strength);
    const double physicalDefence = strength + 3 * armor;
    const double magicDefence = intellect + 3 * armor;
    // The sum of the chances starts at -50 and is later multiplied by 10, so partners with low
    // chances lose up to 500 points here unless a chance is negative.
    double chances = -50;
    for (const int chance :
         {partner.cri, partner.cri_up, partner.re_cri, partner.re_cri_up, partner.cri_value, partner.cri_value_up,
          partner.block, partner.block_up, partner.re_block, partner.re_block_up})
        chances += chance;
    // With 700 HP, strength 50, armor 20, intellect 30, no growth, a career other than TIANSHI,
    // chances adding up to 100 and the rest 0, life is 1000, attack 250 and the defences 110 and
    // 90. That gives 200 + 300 + 90 + 110 + 2 + 500 = 1202.
    return toInt32(life / 5 + attack * 1.2 + magicDefence + physicalDefence + 2 + chances * 10 + partner.sp * 10.0
                   + partner.sp_up * 20.0 + attack * 2 * partner.damage_add
                   + (physicalDefence + magicDefence) * partner.damage_del / 1.2);
}

} // namespace

// --- PartnerTip ---

void PartnerTip::setItemTemplate(const PartnerTemplateInfo& partner)
{
    addCommonTitle(partner.partnerName, YELLOW_FF);
    addFact(*this, "PartnerTip.lan0", partner.partnerLv);
    addFact(*this, "PartnerTip.lan1", estimatedPower(partner));
    addBlankLine(gap);

    const auto addGrowing = [this](std::string_view key, int value, double growth) {
        std::string column = std::to_string(value);
        // Pads the number with blanks to six characters so that the growth starts further right.
        // 85 gets four blanks; the maximum keeps a longer number from being cut.
        column.resize(std::max<size_t>(column.size(), 6), ' ');
        addMarkup(tipWord(key, column, fixedText(growth, 1)));
    };
    addFact(*this, "PartnerTip.lan2", CareerType::getNameByCareer(partner.partnerCareer));
    addFact(*this, "PartnerTip.lan3", partner.partnerHP);
    addGrowing("PartnerTip.lan4", partner.partnerStr, partner.str_up);
    addGrowing("PartnerTip.lan5", partner.partnerArmor, partner.armor_up);
    addGrowing("PartnerTip.lan6", partner.partnerInt, partner.int_up);
    addBlankLine(gap);

    addSkill(*this, partner.partnerSkillID);
    addBlankLine(gap);
    addGift("PartnerTip.lan8", partner.giftId1);
    addGift("PartnerTip.lan11", partner.giftId2);
    // The price is shown only while isRecruit is 0.
    if (partner.isRecruit != 0) return;

    addBlankLine(gap);
    addPlain(tipWord("PartnerTip.lan12"), YELLOW_DD);
    addCost("PartnerTip.lan13", partner.needGold, selfPlayer().userMoney->copper);
    addCost("PartnerTip.lan14", partner.needHonor, selfPlayer().reputation);
}

// Just one blank goes: " a b" becomes "a b", but "a b" becomes "ab".
std::string PartnerTip::trim(std::string_view text)
{
    return replaceFirst(text, " ", "");
}

// Looks the gift up with 1 as second key. Without a row, both the name and the description are
// left out.
void PartnerTip::addGift(std::string_view labelKey, int giftId)
{
    const auto* gift = PartnerGiftTemplateList::getTemplate(giftId, 1);
    if (!gift) return;
    addFact(*this, labelKey, gift->gift_name);
    addPlain(tipWord("PartnerTip.lan9", trim(gift->baseDesc())), BLUE_9B);
}

void PartnerTip::addCost(std::string_view labelKey, int needed, int owned)
{
    // The colour is put into the value itself, since addFact takes none. Owning exactly the needed
    // amount is enough for blue.
    addFact(*this, labelKey, fontRun(std::to_string(needed), needed <= owned ? BLUE_9B : RED_FF));
}

// --- PartnerTip1 ---

void PartnerTip1::setPatnerInfo(const PartnerInfo& partner)
{
    addPlainTitle(partner.partnerName());
    addFact(*this, "PartnerTip1.lan0", partner.level);
    addFact(*this, "PartnerTip1.lan1", partner.fight);
    addBlankLine(gap);
    addFact(*this, "PartnerTip1.lan2", CareerType::getNameByCareer(partner.getCareer()));
    addFact(*this, "PartnerTip1.lan3", partner.totalHP);
    addFact(*this, "PartnerTip1.lan4", partner.str);
    addFact(*this, "PartnerTip1.lan5", partner.armor);
    addFact(*this, "PartnerTip1.lan6", partner.magic);
    addBlankLine(gap);
    addSkill(*this, toInt32(partner.skill));
}

void addPartnerTips(NewTipsUtil& tips)
{
    tips.addKind<PartnerTemplateInfo>([](PartnerTemplateInfo& partner, const TipsExtraData&) {
        return filledTip(&PartnerTip::setItemTemplate, partner);
    });
    tips.addKind<PartnerInfo>([](PartnerInfo& partner, const TipsExtraData& data) {
        // Only the type "normal" gives the tip with the partner's attributes. Every other type, an
        // empty one included, leads to the battle tip, whose setter takes a Ref instead of a
        // reference.
        return data.type == "normal" ? filledTip(&PartnerTip1::setPatnerInfo, partner)
                                     : filledTip(&BattlePartnerTips::setItemInfo, Ref(&partner));
    });
}
