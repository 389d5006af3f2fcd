#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/core/common/tables.h"

// In all these tables the later of two rows with one key counts. Look-ups return nullptr for a missing row.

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
    int levelUpCost = 0; // from this level to the next
    int levelUpCD = 0;
};

namespace ClubBuildingTemplateList {

void setup(ByteReader& in);
// Keyed by building, then by level.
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
// Sets the number bought to 0 for all items.
void clearBuyTime();

} // namespace ClubShopTemplateList

class ClubSkillTemplateInfo : public Object {
public:
    int skillID = 0;
    int level = 0;
    int effectValue = 0;
    int levelUpCost = 0; // what the guild pays to go on from this level
    int learnCost = 0;   // what a member pays
};

namespace ClubSkillTemplateList {

void setup(ByteReader& in);
// Keyed by skill, then by level.
const Table<int, Table<int, Ref<ClubSkillTemplateInfo>>>& dict();
ClubSkillTemplateInfo* getSkillProp(int skillID, int level);

} // namespace ClubSkillTemplateList
