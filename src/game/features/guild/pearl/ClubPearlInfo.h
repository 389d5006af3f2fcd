#pragma once

#include "game/core/bus/DataEvent.h"

struct ClubPearlUpgradeTemplateInfo {
    int lev = 0;
    int needExp = 0; // to complete this level
    int effectId = 0;
};

// Of two rows with one level the first counts.
namespace ClubPearlUpgradeTemplateList {

void setData(ByteReader& in);
const ClubPearlUpgradeTemplateInfo* getItemByLv(int level);

} // namespace ClubPearlUpgradeTemplateList

// The pearl that the members of a guild charge. It keeps its last values, even when the player changes guild.
class ClubPearlInfo : public Model {
public:
    static constexpr std::string_view CHANGE_INFO = "changeInfo";
    static constexpr std::string_view CHANGE_ACHIEVE_INFO = "changeAchieveInfo";

    int pearlLev = 1;
    int pearExpNum = 0; // inside the level
    int pearlChargePlayerNum = 0;
    int totalPlayerNum = 0;
    // Experience counted from level 1 on: what the pearl has, and what completes its present level.
    int totalExpNum = 0;
    int totalUpgradeNeedNum = 0;
    // What the player has earned.
    int totalAchieveExpNum = 0;
    int totalAchieveExperienceNum = 0;

    // `needShowTip`: the player has charged the pearl, and a notice tells how much experience that gave. The first call
    // shows it only if nobody else has charged the pearl, as it has no earlier values to compare with.
    void setData(int lev, int expNum, int chargePlayerNum, bool needShowTip, int totalNum);
    void setAchieveNum(int expNum, int experienceNum);

private:
    bool known_ = false;
};
