/*
 * Loads the skill tables and answers lookups in them. setup parses a row into a skill and enters
 * it in several indexes: by skill id, by level and, where they apply, by career panel and among
 * the saint beasts. byId holds references that keep the rows alive, while byLevel holds bare
 * pointers, so the two must change together. The texts by level and the description scripts are
 * separate tables with their own setup and lookup.
 */
#include "game/features/skill/SkillTemplateList.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/features/result/BattleGMInfo.h"

using namespace SkillTemplateList;

void SkillTemplateInfo::parseData(ByteReader& row)
{
    // The reads follow the order of the columns, so moving one shifts the fields after it.
    skillId = row.i32();
    setTemplateId(row.i32());
    place = row.i32();
    setPicPath(row.text());
    setIconPath(picPath());
    name = row.text();
    skillLv = row.i32();
    needCareer = row.i32();
    needLevel = row.i32();
    preSkill = split(row.text(), "|");
    descriptText = row.text();
    activeType = parseType(row.text());
    activeTargetType = row.text();
    pushTarget = row.text();
    battleScript = row.text();
    attributesList = NormalAttributeInfo::parse(row.text());
    needAnger = row.i32();
    cooldown_ = row.i32();
    iconType = row.i32();
}

int SkillTemplateInfo::coldDownTime() const
{
    // The switch is asked at each call and the table's value stays in cooldown_, so nothing has to
    // be restored when cooldowns count again.
    return BattleGMInfo::SKILL_ZERO_CD() == 1 ? 0 : cooldown_;
}

bool SkillTemplateInfo::isShowSkill() const
{
    return activeType == TYPE_ACTIVE || activeType == TYPE_PASSIVE;
}

bool SkillTemplateInfo::isAttack() const
{
    return activeType == TYPE_ACTIVE || activeType == TYPE_DEFAULT || activeType == TYPE_SAINTBEAST;
}

namespace {

struct Indexes {
    Skills byId;
    // Template id, level and skill id: all the levels of a skill stand together.
    std::map<std::array<int, 3>, SkillTemplateInfo*> byLevel;
    std::array<Skills, 3> panels;
    Skills ofSaintBeasts;
    OwnSkills ownActive{};
    OwnSkills ownPassive{};
};
PerGame<Indexes> skills;

Skills* panelOf(int career)
{
    auto& panels = skills->panels;
    // Careers count from 1 and the array from 0: career 3 gives the panel at index 2, while 0 and
    // 4 give nullptr.
    return career >= 1 && career <= std::ssize(panels) ? &panels[static_cast<size_t>(career - 1)] : nullptr;
}

std::array<int, 3> levelKey(const SkillTemplateInfo& skill)
{
    return {skill.templateId(), skill.skillLv, skill.skillId};
}

} // namespace

void SkillTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        const auto skill = create<SkillTemplateInfo>();
        skill->parseData(row);
        // A later row with the same skill id may have another template or level, so the old key is
        // erased, or byLevel would keep a pointer to a row that byId no longer holds. This must
        // precede the insertion below: with equal keys, erasing afterwards would remove the new
        // row.
        if (const auto replaced = std::exchange(skills->byId[skill->skillId], skill))
            skills->byLevel.erase(levelKey(*replaced));
        skills->byLevel[levelKey(*skill)] = skill.get();
        // try_emplace keeps the first skill at a place, so when several levels of a skill share
        // one place, the panel lists the earliest row.
        if (auto* panel = panelOf(skill->needCareer); panel && skill->isShowSkill())
            panel->try_emplace(skill->place, skill);
        if (skill->activeType == TYPE_SAINTBEAST) skills->ofSaintBeasts.try_emplace(skill->skillId, skill);
    });
}

SkillTemplateInfo* SkillTemplateList::getSkillById(int skillId)
{
    return rowAt(skills->byId, skillId);
}

SkillTemplateInfo* SkillTemplateList::getSkillByTemplateLv(int templateId, int level)
{
    // The two bounds enclose the skill ids at this template and level. With the keys {12, 2, 1202}
    // and {12, 4, 1204}, a search for level 3 puts both bounds on the second key, so they are
    // equal and the result is nullptr. If several ids fit, the lowest is returned.
    const auto first = skills->byLevel.lower_bound({templateId, level, INT32_MIN});
    return first == skills->byLevel.upper_bound({templateId, level, INT32_MAX}) ? nullptr : first->second;
}

std::string SkillTemplateList::getSkillDescById(int skillId)
{
    const auto* skill = getSkillById(skillId);
    return skill ? skill->descriptText : "";
}

int SkillTemplateList::getTotalLv(int templateId)
{
    // Counts the template's rows, which equals the highest level when the levels run from 1
    // without gaps or repeats: rows for 1 to 5 give 5. For an unknown template both bounds are
    // equal, which gives 0.
    return static_cast<int>(std::distance(skills->byLevel.lower_bound({templateId, INT32_MIN, INT32_MIN}),
                                          skills->byLevel.upper_bound({templateId, INT32_MAX, INT32_MAX})));
}

const Skills* SkillTemplateList::getList(int career)
{
    return panelOf(career);
}

std::vector<SkillTemplateInfo*> SkillTemplateList::getListByType(int type, int beast)
{
    std::vector<SkillTemplateInfo*> found;
    if (type != TYPE_SAINTBEAST) return found;
    for (const auto& [id, skill] : skills->ofSaintBeasts)
        if (beast <= 0 || skill->needLevel == beast) found.push_back(skill.get());
    return found;
}

int SkillTemplateList::parseType(std::string_view typeText)
{
    static constexpr std::pair<std::string_view, int> types[]{{"active_skill", TYPE_ACTIVE},
                                                              {"passive_skill", TYPE_PASSIVE},
                                                              {"default_skill", TYPE_DEFAULT},
                                                              {"mount_skill", TYPE_MOUNT},
                                                              {"sabeast_skill", TYPE_SAINTBEAST}};
    for (const auto& [text, type] : types)
        if (text == typeText) return type;
    return TYPE_NONE;
}

std::string SkillTemplateList::getTypeIconPath(int iconType)
{
    // Type 3 gives "003". The fixed "00" fits because the accepted types, 1 to 6, have one digit.
    return iconType >= ICON_TYPE_SINGLE && iconType <= ICON_TYPE_ASSIST ? "00" + std::to_string(iconType) : "";
}

OwnSkills& SkillTemplateList::getSelfActiveSkills()
{
    return skills->ownActive;
}

OwnSkills& SkillTemplateList::getSelfPassiveSkills()
{
    return skills->ownPassive;
}

namespace {
using Levels = Table<int, PerLVSkillInfo>;
PerGame<Table<int, Levels>> levelTexts;
} // namespace

// This file has no header.
void PerLVSkillTemplateList::setup(ByteReader& in)
{
    // The data is nested, not a flat table: a template id, its number of levels, then the levels.
    // The counter hides the index named skills within this function.
    for (int skills = in.i32(); skills > 0; --skills) {
        const int templateId = in.i32();
        Levels levels;
        for (int count = in.i32(); count > 0; --count) {
            PerLVSkillInfo level;
            level.tempId = templateId;
            level.skillLv = in.i8();
            level.desc = in.text();
            level.upgrade = in.text();
            levels.add(level.skillLv, level);
        }
        levelTexts->add(templateId, std::move(levels));
    }
}

const PerLVSkillInfo* PerLVSkillTemplateList::getTemplate(int templateId, int level)
{
    // Two steps, because a known template may still lack the level. Either miss gives nullptr.
    const auto* levels = levelTexts->find(templateId);
    return levels ? levels->find(level) : nullptr;
}

namespace {
PerGame<Table<int, SkillTemplateDescriptInfo>> skillScripts;
}

void SkillTemplateDescriptList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        SkillTemplateDescriptInfo description;
        description.id = row.i32();
        description.script = row.text();
        skillScripts->add(description.id, description);
    });
}

const SkillTemplateDescriptInfo* SkillTemplateDescriptList::getScript(int id)
{
    return skillScripts->find(id);
}
