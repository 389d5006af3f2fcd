#pragma once

#include "game/core/common/contracts.h"
#include "game/core/common/tables.h"

// The attributes that a mount raises. Lists of all values are in this order.
namespace RideAttribute {

enum : int { physicalAttack = 1, magicAttack, physicalDefence, magicDefence, life };
inline constexpr int count = life;

} // namespace RideAttribute

// Of two rows with one id the first one counts, unless a comment says otherwise. Loading a table replaces all its rows.

// --- Mounts and their levels ---

// A mount without a look card. picPath() names the figure's model.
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
    int needValue = 0; // spirit that it takes to rise from this level
};

namespace RideUpLevTemplateList {

void setData(ByteReader& in);
const RideUpLevTemplateInfo* getTemp(int lev);
// Returns 0 for a level without a row.
int getNeed(int lev);

} // namespace RideUpLevTemplateList

// --- Look cards ---

// A look that a mount can take. picPath() names the figure's model.
class RideStyleCardTemplateInfo : public Object, public LayerInfo {
public:
    // The `posType` of a look whose rider stands. He is drawn with the art of a player on foot.
    static constexpr int standingPosType = 1;
    enum : int { SHOP_BUY_TYPE = 1, MYSTERIOUS_BUY_TYPE, CLUB_SHOP_BUY_TYPE, OTHER_BUY_TYPE };

    void praseData(ByteReader& row);

    // Returns the description with the operator's name for the game. "{1}" stands for a line break.
    std::string desc() const;
    // Returns the release date; invalid for a look that was always there.
    Date getTimeConditionDate() const { return released_; }
    bool judgeCanShow(const std::vector<int>& hadCardList) const;
    int getTotalFrames(std::string_view) const override { return 0; }

    int cardId = 0;
    std::string name;
    // Every look that the player owns adds these values, whether it is shown or not.
    int pAttack = 0;
    int mAttack = 0;
    int pDefence = 0;
    int mDefence = 0;
    int life = 0;
    int speed = 0;    // hundredths of a percent
    int color = 0;    // its quality, less one
    int ridePath = 0; // the number of its model
    int uiPos = 0;    // place in the panel of cards
    int uiXGrap = 0;
    int yGrap = 0; // added to the y of all parts of the figure
    std::string dropSource;
    int itemTemplateId = 0;             // of the item that grants it
    int posType = 0;                    // picks the rider's art
    int archieveType = 0;               // one of the …_BUY_TYPE values
    bool needActiviteCondition = false; // shown to its owners only
    Point manOffset;                    // the rider's offset from the mount

private:
    std::string desc_;
    Date released_;
};

namespace RideStyleCardTemplateList {

using Cards = std::vector<Ref<RideStyleCardTemplateInfo>>;

void setData(ByteReader& in);
// Returns the table's own list, sorted by `uiPos`.
Cards& styleList();
RideStyleCardTemplateInfo* getTemplateInfo(int cardId);
RideStyleCardTemplateInfo* getTemplateByModeId(int modeId);
RideStyleCardTemplateInfo* getInfoByItemTemplateId(int id);
// Counts the looks that may be shown.
int getEnableListLength(const std::vector<int>& hadCardList);
// Returns one page of the looks. Pages count from 0, and a page past the end gives the first one. Hidden looks are
// included, but don't count towards `pageItemNum`.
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

// --- Practice. In these tables the later of two rows with one id counts. ---

struct RidePractiseTemplateInfo : Object, LayerInfo {
    int attributeType = 0; // a RideAttribute
};

namespace RidePractiseTemplateList {

void setData(ByteReader& in);
const RidePractiseTemplateInfo* getTemplate(int id);

} // namespace RidePractiseTemplateList

struct RidePractiseLevelTemplateInfo {
    int level = 0;
    int needValue = 0; // progress that completes the level
    int pAttack = 0;
    int mAttack = 0;
    int pDefense = 0;
    int mDefense = 0;
    int life = 0;
    std::map<int, int> additionDic; // by RideAttribute: bonus when this is the lowest level of all tracks

    // Returns the value for that RideAttribute, or 0 for any other number.
    int getAttributeByType(int type) const;
};

namespace RidePractiseLevelTemplateList {

void setData(ByteReader& in);
const RidePractiseLevelTemplateInfo* getTemplate(int level);

} // namespace RidePractiseLevelTemplateList

// --- Tables for the mount module; the game's archive has no files for them ---

struct RideEqualityTemplateInfo {
    int equalityType = 0;
    int startGrowValue = 0;
    int endGrowValue = 0;
};

namespace RideEqualityTemplateList {

void setData(ByteReader& in);
// Returns the `equalityType` of the first row whose range holds the value, both ends included; else 0.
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
// Returns all zeros for a level without a row.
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
// Returns the loyalty that this total has paid for, or 0 when the total exceeds the last row.
int getLvByTotal(int total);

} // namespace RideLoyaltyCultureTemlateList
