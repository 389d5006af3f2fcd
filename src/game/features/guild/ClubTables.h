#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/core/common/tables.h"

// In all four a later row replaces an earlier one, and what isn't there is none.

struct ClubTemplateInfo {
    int level = 0; // of the hall
    int maxMembersNum = 0;
    int repairFee = 0;
};

namespace ClubTemplateList {

void setup(ByteReader& in);
const Table<int, ClubTemplateInfo>& dict();
const ClubTemplateInfo* getClubProp(int level);

} // namespace ClubTemplateList

struct ClubBuildingTemplateInfo {
    int buildingID = 0;
    int level = 0;
    int levelUpCost = 0; // from this level
    int levelUpCD = 0;
};

namespace ClubBuildingTemplateList {

void setup(ByteReader& in);
// By building, then by level.
const Table<int, Table<int, ClubBuildingTemplateInfo>>& dict();
const ClubBuildingTemplateInfo* getBuildingProp(int buildingID, int level);

} // namespace ClubBuildingTemplateList

// Goods of the guild's shop, with how many the player has bought.
class ClubShopTemplateInfo : public Model {
public:
    static constexpr std::string_view HAS_BUY_NUM_CHANGE = "hasBuyNumChange";

    int64_t mallID = 0;
    int64_t itemTemplateID = 0;
    int price = 0; // in contribution
    int needLevel = 0;
    int index = 0;
    int exchangeMaxNum = 0;

    int hasBuyNum() const { return hasBuyNum_; }
    // Announces a change.
    void setHasBuyNum(int count);

private:
    int hasBuyNum_ = 0;
};

namespace ClubShopTemplateList {

void setup(ByteReader& in);
const Table<int64_t, Ref<ClubShopTemplateInfo>>& dict();
ClubShopTemplateInfo* getMallProp(int64_t mallID);
// Nothing has been bought.
void clearBuyTime();

} // namespace ClubShopTemplateList

class ClubSkillTemplateInfo : public Object {
public:
    int skillID = 0;
    int level = 0;
    int effectValue = 0;
    int levelUpCost = 0; // for the guild, from this level
    int learnCost = 0;   // for a member
};

namespace ClubSkillTemplateList {

void setup(ByteReader& in);
// By skill, then by level.
const Table<int, Table<int, Ref<ClubSkillTemplateInfo>>>& dict();
ClubSkillTemplateInfo* getSkillProp(int skillID, int level);

} // namespace ClubSkillTemplateList
