/*
 * Turns rows of the skill table into tips. addSkillTips() registers a builder for each of three
 * kinds of record: a table row, a learned skill and a battle slot. The builder picks the tip class
 * and its setter, and the setter appends lines from top to bottom, so the order of its calls is
 * the layout. A learned skill or slot without a row gives empty BuiltTips, and the setters that
 * look a row up check for it again.
 */
#include "game/features/tips/kinds/skillTips.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/service/ILayerManager.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/skill/SkillItemList.h"
#include "game/features/tips/tipTexts.h"
#include "runtime/base/numbers.h"

using namespace ColorType;
using namespace SkillTemplateList;
using LanguageManager::getWord;

namespace {

constexpr std::string_view nameColor = "fff6ca";

// Gates addCosts(): only a skill of this type gets the lines for cooldown and fury.
bool isActive(const SkillTemplateInfo& skill)
{
    return skill.activeType == TYPE_ACTIVE;
}

// Returns the colour of the skill's name. Only the skills of mounts have a quality, which follows from their level.
std::string_view colorAt(const SkillTemplateInfo& skill, int level)
{
    // A mount's skill at level 1 takes the colour of quality 2, one at level 4 that of quality 5.
    return skill.activeType == TYPE_MOUNT ? CategoryType::getQualityColorString(level + 1) : nameColor;
}

void addCosts(NewBaseDynamicTips& tip, const SkillTemplateInfo& skill, int fury,
              std::string_view furyKey = "SkillItemTip.lan1")
{
    // Dividing by 1000.0 instead of 1000 keeps the fraction: 1500 is shown as 1.5, not 1.
    tip.addMarkup(getWord("qorv.common.coldDownTimeValueHtml", numberText(skill.coldDownTime() / 1000.0)));
    tip.addCommonDescription(tipWord(furyKey), std::to_string(fury));
}

// Adds the player's level and the earlier skills that the skill needs, in red where they are missing.
void addRequirements(NewBaseDynamicTips& tip, const SkillTemplateInfo& skill, std::string_view prefixKey,
                     std::string_view suffixKey)
{
    // The colour depends on `reached` alone: with 12 needed, 11 makes the line red and 12 makes it
    // blue.
    const auto add = [&](const std::string& what, int level, int reached) {
        tip.addPlain(what + std::to_string(level) + tipWord(suffixKey), reached >= level ? BLUE_9B : RED_FF);
    };
    add(tipWord(prefixKey), skill.needLevel, selfPlayer().level());
    for (const auto& entry : skill.preSkill) {
        // An entry holds an id and a level: "305,2" asks for level 2 of skill 305. Empty entries,
        // and those whose level has no row, are skipped.
        const Texts fields = split(entry, ",");
        const int templateId = intAt(fields, 0);
        const int level = intAt(fields, 1);
        const auto* before = entry.empty() ? nullptr : getSkillByTemplateLv(templateId, level);
        if (!before) continue;
        const auto learned = game().skillInfo->getSkillById(templateId);
        // A skill that isn't learned counts as level -1, so its line is red even where the entry
        // asks for level 0.
        add(before->name + " ", level, learned ? learned->level : -1);
    }
}

} // namespace

// --- SkillItemTip ---

void SkillItemTip::addName(std::string_view key, std::string_view color, const SkillTemplateInfo& skill, int level)
{
    addMarkup(tipWord(key, color, skill.name, tipWord("lv") + std::to_string(level)));
}

void SkillItemTip::setSkillIteminfo(const SkillItemInfo& skill)
{
    const auto* row = skill.getTemplate();
    if (!row) return;
    addName("bigSmall", colorAt(*row, skill.level), *row, skill.level);
    if (isActive(*row)) addCosts(*this, *row, row->needAnger);
    addPlain(row->descriptText, BLUE_9B);
    addStringToField(" ");
    // With five levels in all, a skill at 3 goes on with level 4, and a skill at 5 ends with one
    // closing line.
    if (skill.level < getTotalLv(skill.templateId))
        addNextLevel(*row, skill.level + 1);
    else
        addPlain(tipWord("SkillItemTip.lan2"), GREEN_3D);
}

void SkillItemTip::addNextLevel(const SkillTemplateInfo& skill, int level)
{
    // Without a row for that level the headings and the name still appear, but costs, description
    // and requirements are left out.
    const auto* next = getSkillByTemplateLv(skill.templateId(), level);
    addPlain(tipWord("SkillItemTip.lan3"), YELLOW_DD);
    // The cap keeps the quality that colorAt() asks for at 5 or below, however high the level is.
    addName("smallSmall", colorAt(skill, std::min(level, 4)), skill, level);
    if (next && isActive(skill)) addCosts(*this, *next, next->needAnger);
    if (next) addCommonContent(next->descriptText);

    addStringToField(" ");
    addCommonContent(tipWord("SkillItemTip.lan4"), YELLOW_DD);
    if (next) addRequirements(*this, *next, "SkillItemTip.lan5", "SkillItemTip.lan0");
}

void SkillItemTip::setSkillBarinfo(const BattleSkillItemInfo& slot)
{
    // Set before the row is checked, so myParent() gives the battle's layer even when the tip
    // stays empty.
    isBattle_ = true;
    const auto* row = slot.getTemplate();
    if (!row) return;
    addPlainTitle(row->name);
    if (!isActive(*row)) return;
    // The fury comes from the slot here, where the other setters take needAnger from the row.
    addCosts(*this, *row, slot.needFury());
    addPlain(row->descriptText, BLUE_9B);
}

void SkillItemTip::setSkillBarinfo1(const SkillItemInfo& skill)
{
    const auto* row = skill.getTemplate();
    if (!row) return;
    addName("bigSmall", nameColor, *row, skill.level);
    // A skill that isn't active shows its name and level alone, without its description.
    if (!isActive(*row)) return;
    addCosts(*this, *row, row->needAnger);
    addPlain(row->descriptText, BLUE_9B);
}

Container& SkillItemTip::myParent() const
{
    return isBattle_ ? api().layerManager->getBattleTip() : api().layerManager->getTipLayer();
}

// --- Skills as the table has them ---

void SkillTemplateTip::setSkillTemplate(const SkillTemplateInfo& skill, int nextLevel)
{
    addCommonTitle(skill.name, YELLOW_FF);
    if (isActive(skill)) addCosts(*this, skill, skill.needAnger, "SkillTemplateTip.lan0");
    addPlain(skill.descriptText, BLUE_9B);
    addBlankLine();
    addCommonContent(tipWord("SkillTemplateTip.lan1"), YELLOW_DD);
    // The requirements are those of the row for nextLevel, not of the row passed in, and are left
    // out where that level has no row.
    if (const auto* next = getSkillByTemplateLv(skill.templateId(), nextLevel))
        addRequirements(*this, *next, "SkillTemplateTip.lan2", "SkillTemplateTip.lan3");
}

void SaintBeastSkillTemplateTip::setSkillTemplate(const SkillTemplateInfo& skill)
{
    // Levels 1 to 4 map to qualities 2 to 5. Any other level gets a white title.
    const bool hasQuality = skill.skillLv >= 1 && skill.skillLv <= 4; // green to orange
    addCommonTitle(skill.name, hasQuality ? CategoryType::getQualityColor(skill.skillLv + 1) : 0xFFFFFF);
    addBlankLine();
    addCommonDescription(getWord("tarne.saintBeast.skill.tip1"),
                         getWord("tarne.saintBeast.skillIll.career" + std::to_string(skill.needLevel)));
    // Shows the text before the first '$'. Without one, find() returns npos and substr() keeps the
    // whole text.
    addCommonContent(skill.descriptText.substr(0, skill.descriptText.find('$')), GREEN_3D);
}

// --- Which tip a skill gets ---

BuiltTips learnedSkillTip(const SkillItemInfo& skill)
{
    const auto* row = skill.getTemplate();
    return row && row->activeType != TYPE_SAINTBEAST ? filledTip(&SkillItemTip::setSkillIteminfo, skill) : BuiltTips{};
}

void addSkillTips(NewTipsUtil& tips)
{
    tips.addKind<SkillTemplateInfo>([](SkillTemplateInfo& skill, const TipsExtraData&) {
        // The 1 must be passed here, because the default argument of setSkillTemplate() doesn't
        // apply through a pointer to a member.
        return skill.activeType == TYPE_SAINTBEAST ? filledTip(&SaintBeastSkillTemplateTip::setSkillTemplate, skill)
                                                   : filledTip(&SkillTemplateTip::setSkillTemplate, skill, 1);
    });
    tips.addKind<SkillItemInfo>([](SkillItemInfo& skill, const TipsExtraData& data) {
        // The bar's layout needs a row. Without one the call falls through to learnedSkillTip(),
        // which then returns the empty result.
        return data.type == "skillPanelBar" && skill.getTemplate() ? filledTip(&SkillItemTip::setSkillBarinfo1, skill)
                                                                   : learnedSkillTip(skill);
    });
    tips.addKind<BattleSkillItemInfo>([](BattleSkillItemInfo& slot, const TipsExtraData&) {
        return slot.getTemplate() ? filledTip(&SkillItemTip::setSkillBarinfo, slot) : BuiltTips{};
    });
}
