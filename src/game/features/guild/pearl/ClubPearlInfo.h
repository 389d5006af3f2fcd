#pragma once

#include "game/core/bus/DataEvent.h"

struct ClubPearlUpgradeTemplateInfo {
    int lev = 0;
    int needExp = 0; // to complete this level
    int effectId = 0;
};

// The first row of a level stays.
namespace ClubPearlUpgradeTemplateList {

void setData(ByteReader& in);
const ClubPearlUpgradeTemplateInfo* getItemByLv(int level);

} // namespace ClubPearlUpgradeTemplateList

// The pearl that the guild charges. It keeps its last values, also in another guild.
class ClubPearlInfo : public Model {
public:
    static constexpr std::string_view CHANGE_INFO = "changeInfo";
    static constexpr std::string_view CHANGE_ACHIEVE_INFO = "changeAchieveInfo";

    int pearlLev = 1;
    int pearExpNum = 0; // inside the level
    int pearlChargePlayerNum = 0;
    int totalPlayerNum = 0;
    // Counted from level 1: what it has, and what completes its level.
    int totalExpNum = 0;
    int totalUpgradeNeedNum = 0;
    // What the player has earned.
    int totalAchieveExpNum = 0;
    int totalAchieveExperienceNum = 0;

    // `needShowTip`: the player has charged, and is told the gain. The first call has nothing to compare with.
    void setData(int lev, int expNum, int chargePlayerNum, bool needShowTip, int totalNum);
    void setAchieveNum(int expNum, int experienceNum);

private:
    bool known_ = false;
};
