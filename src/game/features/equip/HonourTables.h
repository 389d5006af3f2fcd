#pragma once

#include "game/core/common/tables.h"

// How honour equipment, rings and talismans grow. Factors are fractions of 1.

struct EquipStarUpTemplateInfo {
    int starLv = 0;
    int materialId = 0;
    int materialCount = 0;
    double baseImprove = 0;
    int quality = 0;
    std::string tip;
};

// Keyed by star level. Of two rows with one level the later one counts.
namespace EquipStarUpTemplateList {

void setup(ByteReader& in);
const Table<int, EquipStarUpTemplateInfo>& list();
const EquipStarUpTemplateInfo* getTemplate(int starLv);
// Returns the tips of the levels 10, 20, 30 and so on, keyed by 1, 2, 3 and so on.
std::map<int, std::string> list10();
// Returns the tip that list10() has for this key, or "".
std::string getSpStarTip(int spStarLv);

} // namespace EquipStarUpTemplateList

struct EquipDipTemplateInfo {
    int dipLv = 0;
    int starLv = 0; // that the piece needs
    int meterialId = 0;
    int meterialCount = 0;
    int meterialId1 = 0;
    int meterialCount1 = 0;
    double success = 0;
    int copper = 0;
    double improve = 0;
    double extra = 0; // the bonus of the suit
};

// All rows, descending by star level and then by dip level.
namespace EquipDipTemplateList {

void setup(ByteReader& in);
const RowList<EquipDipTemplateInfo>& list();
// Returns the highest dip level that is open to a piece of that star level, or 0.
int getMaxDipLv(int starLv);
// Returns the row of that dip level with the lowest star level, or nullptr.
const EquipDipTemplateInfo* getTemplateByDipLv(int dipLv);

} // namespace EquipDipTemplateList

// The suit of the honour equipment of one item level.
struct EquipLvAddtionTemplateInfo {
    int equipLv = 0;
    double pvpHurtReduce = 0;
    int hpAdd = 0;
    std::vector<int> parts;
    std::string suitName;
};

// Keyed by item level. Of two rows with one level the later one counts.
namespace EquipLvAddtionTemplateList {

void setup(ByteReader& in);
const Table<int, EquipLvAddtionTemplateInfo>& list();
const EquipLvAddtionTemplateInfo* getTemplate(int equipLv);

} // namespace EquipLvAddtionTemplateList

struct RingLevelUpTemplateInfo {
    void setData(ByteReader& row);

    int templateId = 0;
    int desId = 0; // what it becomes
    int needCopper = 0;
    int materialId = 0;
    int materialCount = 0;
    int canUp = 0;
};

// Keyed by template id. Of two rows with one id the first counts.
namespace RingLevelUpTemplateList {

enum : int { CAN_UP = 0, CAN_NOT = 1, MAX = 2 };

void parseData(ByteReader& in);
const RingLevelUpTemplateInfo* getInfoById(int templateId);

} // namespace RingLevelUpTemplateList

// A talisman is upgraded like a ring, but that may fail.
struct RuyiLevelUpTemplateInfo : RingLevelUpTemplateInfo {
    enum : int { CAN = 0, CANNOT = 1, MAX = 2 };

    double success = 0;
};

// Keyed by template id. Of two rows with one id the later one counts.
namespace RuyiLevelUpTemplateList {

void parseData(ByteReader& in);
const RuyiLevelUpTemplateInfo* getInfoById(int templateId);

} // namespace RuyiLevelUpTemplateList
