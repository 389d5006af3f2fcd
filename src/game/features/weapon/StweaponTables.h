#pragma once

#include "game/core/common/contracts.h"
#include "game/core/common/tables.h"
#include "game/features/item/attributes.h"

// In all tables of the immortal weapons the later of two rows with one key counts.

// One kind of immortal weapon.
class StweaponTemplateInfo : public Object, public LayerInfo {
public:
    void parseData(ByteReader& row);

    std::string name;
    std::string description;
    int categoryId = 0;
    int sub_category_id = 0;
    int quality = 0;
    int item_leve = 0;
    int needLevel = 0;
    int needSex = 0;
    int needCareer = 0; // 0 fits all
    int maxCount = 0;   // of a stack
    int sellCopper = 0;
    int buyCopper = 0; // not in the table
    int canLock = 0;
    int canUpgrade = 0;
    int canDestory = 0; // it can be split
    int canSell = 0;
    int canTrade = 0;
    RandomProps basePros;
    std::string script;
    int god_stone = 0;
};

namespace StweaponTemplateList {

void parseData(ByteReader& in);
const Table<int, Ref<StweaponTemplateInfo>>& list();
StweaponTemplateInfo* getTemplate(int templateId);

} // namespace StweaponTemplateList

// --- Shop ---

struct StWeaponMallTemplateInfo {
    int uniqueId = 0;
    int itemID = 0; // the weapon's template
    int cost = 0;
    // What the buyer must have reached.
    int needTemple = 0;
    int needFloor = 0;
    std::string description;
};

namespace StWeaponMallTemplateList {

void parseData(ByteReader& in);
const Table<int, StWeaponMallTemplateInfo>& list();
const StWeaponMallTemplateInfo* getTemplate(int uniqueId);

} // namespace StWeaponMallTemplateList

// --- Upgrading ---

struct StWeaponUpgradeInfo {
    int stId = 0;
    int costVerson = 0;
    int newStId = 0;
    int needSt = 0;
    int canUpgrade = 0;
    int maxId = 0; // last weapon in this line of upgrades
    RandomProps maxProps;
};

namespace StWeaponUpgradeList {

void parseData(ByteReader& in);
// Returns the rows by `stId` and `costVerson`.
const Table<std::pair<int, int>, StWeaponUpgradeInfo>& list();
// Returns the row whose `costVerson` is 1.
const StWeaponUpgradeInfo* getTemplate(int stId);

} // namespace StWeaponUpgradeList

// --- Polishing ---

struct StweaponPolishInfo {
    static constexpr int POLISH_ID = 431302; // the material's item template

    int level = 0;
    int cost = 0;
};

namespace StweaponPolishList {

void parseData(ByteReader& in);
const Table<int, StweaponPolishInfo>& list();
const StweaponPolishInfo* getTemplate(int level);

} // namespace StweaponPolishList

// The lowest and highest value that polishing can give to one attribute, for a range of item levels.
struct StweaponPolishMaxInfo {
    int categoryId = 0; // a weapon's sub-category
    int att = 0;
    int minLv = 0;
    int maxLv = 0;
    int minValue = 0;
    int maxValue = 0;
};

namespace StweaponPolishMaxList {

void parseData(ByteReader& in);
// Returns the rows by `categoryId`, `att` and `minLv`.
const Table<std::tuple<int, int, int>, StweaponPolishMaxInfo>& list();
// Returns the lowest range that contains the level, both ends included, or nullptr.
const StweaponPolishMaxInfo* getByCaAttLv(int category, int att, int level);

} // namespace StweaponPolishMaxList

// --- Bonuses ---

// The bonus that a weapon place gives by itself.
struct StweaponDefaultAttrInfo {
    int place = 0;
    int att = 0;
    int value = 0;
};

namespace StweaponDefaultAttrList {

void parseData(ByteReader& in);
const Table<int, StweaponDefaultAttrInfo>& list();
const StweaponDefaultAttrInfo* getTemplate(int place);

} // namespace StweaponDefaultAttrList

struct StWeaponAdditionInfo {
    int id = 0;
    RandomProps randomPros;
    std::string descript;
};

namespace StWeaponAdditionList {

void parseData(ByteReader& in);
const Table<int, StWeaponAdditionInfo>& list();
const StWeaponAdditionInfo* getTemplate(int id);

} // namespace StWeaponAdditionList
