#pragma once

#include "game/core/common/contracts.h"
#include "game/core/common/tables.h"
#include "game/features/item/attributes.h"

namespace SkillType {

enum : int { NORMAL = 0, ESOTERIC = 1, DEATH_RATTLE = 2 };

} // namespace SkillType

// One skill at one level.
class SkillTemplateInfo : public Object, public LayerInfo {
public:
    void parseData(ByteReader& row);

    // Returns milliseconds; 0 while the server has switched cooldowns off.
    int coldDownTime() const;
    // Tells whether the panel of the skill's career lists it.
    bool isShowSkill() const;
    bool isAttack() const;

    // Modules call these, but the table has no values for them.
    static int getAttackEffect(int /*level*/) { return 0; }
    static int getBeAttackEffect(int /*level*/) { return 0; }
    static int getPrepareTime(int /*level*/) { return 0; }
    static int getRange(int /*level*/) { return 0; }
    static std::string getTargetToString(int /*level*/) { return {}; }
    static std::string getEffectToString(int /*level*/, bool /*showBuff*/ = true) { return {}; }
    static bool unNeedTarget() { return false; }

    int skillId = 0; // template id × 100 + level
    int place = 0;   // in the panel of its career
    std::string name;
    int skillLv = 0;
    int needCareer = 0;
    int needLevel = 0; // for a saint beast's skill: the number of the beast
    Texts preSkill;    // each "template id,level"; skip an empty one
    std::string descriptText;
    int activeType = 0;
    std::string activeTargetType;
    std::string pushTarget;
    std::string battleScript;
    AttributeList attributesList;
    int needAnger = 0;
    int iconType = 0;

private:
    int cooldown_ = 0;
};

// Skills are found by skill id. Of two rows with one id the later one counts, but the lists of careers and of saint
// beasts keep the first.
namespace SkillTemplateList {

enum : int { TYPE_NONE, TYPE_ACTIVE, TYPE_PASSIVE, TYPE_DEFAULT, TYPE_MOUNT, TYPE_SAINTBEAST };
enum : int {
    ICON_TYPE_SINGLE = 1,
    ICON_TYPE_PASSIVE,
    ICON_TYPE_ESTORIC,
    ICON_TYPE_MULTI,
    ICON_TYPE_DEFENCE,
    ICON_TYPE_ASSIST
};
enum : int { QING_LONG = 1, BAI_HU, ZHU_QUE, XUAN_WU };
inline constexpr std::string_view SCRIPT_PARTNER_ASSAULT = "uac_partner_attack";

using Skills = std::map<int, Ref<SkillTemplateInfo>>;

void setup(ByteReader& in);

SkillTemplateInfo* getSkillById(int skillId);
SkillTemplateInfo* getSkillByTemplateLv(int templateId, int level);
std::string getSkillDescById(int skillId);
// Returns the highest level of a skill, or 0 for an unknown one.
int getTotalLv(int templateId);
// Returns the panel of career 1, 2 or 3, by place; nullptr for any other number.
const Skills* getList(int career);
// Finds only skills of TYPE_SAINTBEAST: those of one beast, or of all for 0, by ascending skill id.
std::vector<SkillTemplateInfo*> getListByType(int type, int beast = 0);

int parseType(std::string_view typeText);
// Returns the file name of the mark on a skill's cell, or "" for an unknown type.
std::string getTypeIconPath(int iconType);

// Modules call these, but nothing fills the lists.
using OwnSkills = std::array<SkillTemplateInfo*, 16>;
OwnSkills& getSelfActiveSkills();
OwnSkills& getSelfPassiveSkills();
inline void setCareerList() {}

} // namespace SkillTemplateList

struct PerLVSkillInfo {
    int tempId = 0;
    int skillLv = 0;
    std::string desc;
    std::string upgrade; // what the next level brings
};

// Texts of skills by template id and level. When a template appears twice, its later block replaces all levels.
namespace PerLVSkillTemplateList {

void setup(ByteReader& in);
const PerLVSkillInfo* getTemplate(int templateId, int level);

} // namespace PerLVSkillTemplateList

struct SkillTemplateDescriptInfo {
    int id = 0;
    std::string script;
};

// Scripts of descriptions by id. Of two rows with one id the later one counts. The game's archive has no file for this
// table.
namespace SkillTemplateDescriptList {

void setup(ByteReader& in);
const SkillTemplateDescriptInfo* getScript(int id);

} // namespace SkillTemplateDescriptList
