#pragma once

#include "game/core/common/contracts.h"

// A talent, and its icon for the cells.
class ClubTalentSkillTemplateInfo : public Object, public ILayerInfo {
public:
    int skillId = 0;
    std::string name;
    int type = 0;
    std::string effDes; // the text before the value
    int maxLev = 0;
    std::string picName;

    // True for talents of the guild's transports. All others raise attributes.
    bool isTransport() const { return type == 1; }

    int templateId() const override { return skillId; }
    std::string picPath() const override { return {}; }
    std::string iconPath() const override { return picName; }
    int getTotalFrames(std::string_view) const override { return 0; }
};

// Talents in the order of the file. Of two with one id the first is found.
namespace ClubTalentSkillTemplateList {

void setUp(ByteReader& in);
const std::vector<Ref<ClubTalentSkillTemplateInfo>>& skillList();
ClubTalentSkillTemplateInfo* getSkillTemplate(int id);

} // namespace ClubTalentSkillTemplateList

// One level of a talent.
struct ClubTalentUpgradeTemplateInfo {
    int id = 0;
    int lev = 0;
    int effValue = 0;
    int upgradeNeed = 0;
    int upgradeCondition = 0;
    int activateNeed = 0;
    int effType = 0; // the attribute that it raises
};

// Of two rows with one id and level the first counts.
namespace ClubTalentUpgradeTemplateList {

void setUp(ByteReader& in);
const ClubTalentUpgradeTemplateInfo* getUpgradeInfo(int id, int lev);

} // namespace ClubTalentUpgradeTemplateList
