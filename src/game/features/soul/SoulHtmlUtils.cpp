/*
 * Builds marked-up descriptions of souls from their templates and from what a player wears.
 * getRoleEquipSoulDesc fetches an owner's worn souls and their power, and getSoulPowerDesc then
 * joins a heading for each soul to the attribute list of getSoulDesc. Values and growth take their
 * attribute names from one helper, and most of the wording is looked up by number in the language
 * texts.
 */
#include "game/features/soul/SoulHtmlUtils.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/types/PropertyType.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/service/Words.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/soul/SoulTables.h"
#include "runtime/base/numbers.h"

namespace {

constexpr Words word{"qorv.core.data.soul.desc.SoulHtmlUtils."};

// Returns the name of the attribute at that index. The word for raising stands only before the first of several
// attributes that take it.
std::string label(const SoulTemplateInfo& soul, size_t index)
{
    constexpr int lastNamed = PropertyType::HEAL_ADD_PERCENT; // the only attribute without the word for raising
    const auto raised = [&soul](size_t i) {
        const int type = intAt(soul.attrTypes, i);
        return type >= 1 && type < lastNamed;
    };
    const int type = intAt(soul.attrTypes, index);
    // Types count from 1 and words from 0, so type 1 takes word 0. A type outside the named range
    // gives an empty label, and both callers still append its number.
    if (type < 1 || type > lastNamed) return "";
    // With two raised attributes, then HEAL_ADD_PERCENT, then a raised one, the word stands before
    // the first and the fourth, because the third breaks the run.
    const bool beginsRun = raised(index) && (index == 0 || !raised(index - 1));
    return (beginsRun ? word(21) : "") + word(type - 1);
}

std::string growthOf(const SoulTemplateInfo& soul)
{
    std::string text;
    const size_t count = soul.attrTypes.size();
    for (size_t i = 0; i < count; ++i) {
        // Word 27 stands before the last attribute and word 28 before those in between: three
        // attributes take 28, then 27, and two take just 27.
        if (i > 0) text += word(i + 1 == count ? 27 : 28);
        text += label(soul, i) + textAt(soul.growAttrs, i);
    }
    return text;
}

} // namespace

namespace SoulHtmlUtils {

std::string getSoulHtmlColor(int soulID)
{
    const auto* soul = SoulTemplateList::getSoulProp(soulID);
    return "#" + hexText(soul ? soul->color() : 0xFFFFFF);
}

std::string getSoulDesc(int soulID, int level, uint32_t color)
{
    const auto* soul = SoulTemplateList::getSoulProp(soulID);
    if (!soul) return "";
    std::string html = "<p><font size='12' color='#" + hexText(color) + "'>";
    if (!soul->description.empty()) html += soul->description + "<br/>";
    for (size_t i = 0; i < soul->attrTypes.size(); ++i)
        html += label(*soul, i) + std::to_string(soul->valueAt(i, level));
    return html + "</font></p>";
}

std::string getGrowDesc(int soulID, bool attrOnly)
{
    const auto* soul = SoulTemplateList::getSoulProp(soulID);
    if (!soul) return "";
    // This one soul shows its template's description in place of the computed growth, and word 26
    // is left out before it.
    const bool hunYuan = soulID == SoulTemplateList::hunYuanId;
    const std::string growth = hunYuan ? soul->description : growthOf(*soul);
    if (attrOnly) return "<font size='13' color='#F8ff8c'>" + growth + "</font>";
    // The tag is closed by the language's texts.
    return "<font size='12' color='" + getSoulHtmlColor(soulID) + word(23) + soul->name + word(24) + word(25)
           + (hunYuan ? "" : word(26)) + growth + word(0);
}

std::string getSoulPowerDesc(const SoulEquipInfo::SlotList& equips)
{
    std::string html;
    for (const auto& slot : equips) {
        const auto* soul = slot->templateInfo();
        if (!soul) continue;
        html += "<font size='12' color='" + getSoulHtmlColor(slot->soulID) + "'>" + soul->name + "Lv."
                + std::to_string(slot->soulLevel);
        if (slot->starLv > 0) html += "（+" + std::to_string(slot->starLv) + "）";
        html += "</font> " + getSoulDesc(slot->soulID, slot->soulLevel);
    }
    return html;
}

std::string getRoleEquipSoulDesc(int career, int64_t userID, int ownerType, int64_t ownerID)
{
    // Null means that nothing is stored for that player, and word 29 is then the whole text.
    const auto* equipped = game().playerEquipSoulsList->getSoulInfo(userID == 0 ? selfPlayer().userId : userID);
    if (!equipped) return word(29);
    // The list comes with the highest level first, and getSoulPowerDesc keeps that order.
    const auto worn = equipped->getEquipInfoList(ownerType, ownerID);
    return "<p align='left'><font size='14' color='#fff6ca'><b>"
           + LanguageManager::getWord("tarne.soul.common_soulPower")
           + std::to_string(equipped->getSoulPower(career, ownerType, ownerID)) + "</b></font>"
           + (worn.empty() ? "" : "<br/>") + getSoulPowerDesc(worn) + "</p>";
}

} // namespace SoulHtmlUtils
