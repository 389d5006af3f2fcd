#pragma once

#include "game/core/common/contracts.h"
#include "game/core/common/tables.h"

// What a mount raises. Lists of all five values have this order.
namespace RideAttribute {

enum : int { physicalAttack = 1, magicAttack, physicalDefence, magicDefence, life };
inline constexpr int count = life;

} // namespace RideAttribute

// Unless told otherwise, the first match holds in these tables. Each loader begins with an empty one.

// --- Mounts and their levels ---

// A plain mount. Its picPath() is the figure's model.
struct RideTemplateInfo : Object, LayerInfo {
    int id = 0;
    std::string name;
    double speed = 0;

    int getTotalFrames(std::string_view) const override { return 0; }
};

namespace RideTemplateList {

void setData(ByteReader& in);
const RideTemplateInfo* getInfo(int id);

} // namespace RideTemplateList

struct RideUpLevTemplateInfo {
    int lev = 0;
    int needValue = 0; // spirit, to rise from this level
};

namespace RideUpLevTemplateList {

void setData(ByteReader& in);
const RideUpLevTemplateInfo* getTemp(int lev);
// 0 for a level without a row.
int getNeed(int lev);

} // namespace RideUpLevTemplateList

// --- Look cards ---

// A look that a mount can take. Its picPath() is the figure's model.
class RideStyleCardTemplateInfo : public Object, public LayerInfo {
public:
    // The posture of a rider who stands, in the art of a player on foot.
    static constexpr int standingPosType = 1;
    enum : int { SHOP_BUY_TYPE = 1, MYSTERIOUS_BUY_TYPE, CLUB_SHOP_BUY_TYPE, OTHER_BUY_TYPE };

    void praseData(ByteReader& row);

    // With the operator's name for the game; "{1}" is a line break.
    std::string desc() const;
    // When it is released; invalid for one that was always there.
    Date getTimeConditionDate() const { return released_; }
    bool judgeCanShow(const std::vector<int>& hadCardList) const;
    int getTotalFrames(std::string_view) const override { return 0; }

    int cardId = 0;
    std::string name;
    // Every card that the player owns adds these, shown or not.
    int pAttack = 0;
    int mAttack = 0;
    int pDefence = 0;
    int mDefence = 0;
    int life = 0;
    int speed = 0;    // hundredths of a percent
    int color = 0;    // its quality, less one
    int ridePath = 0; // the number of its model
    int uiPos = 0;    // in the panel of cards
    int uiXGrap = 0;
    int yGrap = 0; // added to the y of all parts of the figure
    std::string dropSource;
    int itemTemplateId = 0;             // of the item that grants it
    int posType = 0;                    // picks the rider's art
    int archieveType = 0;               // …_BUY_TYPE
    bool needActiviteCondition = false; // shown to its owners only
    Point manOffset;                    // of the rider against the mount

private:
    std::string desc_;
    Date released_;
};

namespace RideStyleCardTemplateList {

using Cards = std::vector<Ref<RideStyleCardTemplateInfo>>;

void setData(ByteReader& in);
// The held list, by uiPos.
Cards& styleList();
RideStyleCardTemplateInfo* getTemplateInfo(int cardId);
RideStyleCardTemplateInfo* getTemplateByModeId(int modeId);
RideStyleCardTemplateInfo* getInfoByItemTemplateId(int id);
// How many may be shown.
int getEnableListLength(const std::vector<int>& hadCardList);
// Pages count from 0, and one past the end is the first. Hidden cards stand between the others without counting.
Cards getCurPageList(int pageNum, int pageItemNum, const std::vector<int>& hadCardList);

} // namespace RideStyleCardTemplateList

// --- Training ---

struct RideGrowTemplateInfo {
    int growNum = 0;
    int needPointNum = 0;
    int pAttack = 0;
    int mAttack = 0;
    int pDefence = 0;
    int mDefence = 0;
};

namespace RideGrowTemplateList {

void setData(ByteReader& in);
const RideGrowTemplateInfo* getInfo(int growValue);
int getNeedPoint(int growValue);

} // namespace RideGrowTemplateList

// --- Practice; in both tables a later row replaces ---

// A track.
struct RidePractiseTemplateInfo : Object, LayerInfo {
    int attributeType = 0; // a RideAttribute
};

namespace RidePractiseTemplateList {

void setData(ByteReader& in);
const RidePractiseTemplateInfo* getTemplate(int id);

} // namespace RidePractiseTemplateList

struct RidePractiseLevelTemplateInfo {
    int level = 0;
    int needValue = 0; // progress that completes it
    int pAttack = 0;
    int mAttack = 0;
    int pDefense = 0;
    int mDefense = 0;
    int life = 0;
    std::map<int, int> additionDic; // by RideAttribute: what all tracks give together when this is their lowest level

    // 0 for what is no RideAttribute.
    int getAttributeByType(int type) const;
};

namespace RidePractiseLevelTemplateList {

void setData(ByteReader& in);
const RidePractiseLevelTemplateInfo* getTemplate(int level);

} // namespace RidePractiseLevelTemplateList

// --- For the mount module; the archive has no files for these ---

struct RideEqualityTemplateInfo {
    int equalityType = 0;
    int startGrowValue = 0;
    int endGrowValue = 0;
};

namespace RideEqualityTemplateList {

void setData(ByteReader& in);
// Of the first band that holds the value, both ends included; else 0.
int getEquality(int growValue);

} // namespace RideEqualityTemplateList

struct RideLoyaltyTemplateInfo {
    int loyaltyNum = 0;
    int needNum = 0;
    int force = 0;
    int magic = 0;
    int armor = 0;
    int life = 0;
};

namespace RideLoyaltyTemplateList {

void setData(ByteReader& in);
// All zeros for a level without a row.
const RideLoyaltyTemplateInfo& getInfo(int loyaltyLv);

} // namespace RideLoyaltyTemplateList

struct RideLoyaltyCultureTemlateInfo {
    int loyaltyValue = 0;
    int needAmima = 0;
    int totalNum = 0;
};

namespace RideLoyaltyCultureTemlateList {

void parseData(ByteReader& in);
const RideLoyaltyCultureTemlateInfo* getInfo(int loyaltyNum);
// The loyalty that this total has paid for; 0 beyond the last row.
int getLvByTotal(int total);

} // namespace RideLoyaltyCultureTemlateList
