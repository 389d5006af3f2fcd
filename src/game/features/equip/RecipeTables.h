#pragma once

#include "game/core/common/tables.h"

#include <array>

class ItemTemplateInfo;

// How equipment is turned into other equipment, or bought. In all these tables the later of two rows with one key
// counts, and a search returns the match with the lowest key.

// A worn piece, a reel and two materials make a better piece.
struct EquipCombineTemplateInfo {
    int oldEquipId = 0;
    int newEquipId = 0;
    int reelId = 0;
    int meterial1 = 0;
    int meterialCount1 = 0;
    int meterial2 = 0;
    int meterialCount2 = 0;

    // Whether somebody of that level could wear the new piece.
    bool fitsLevel(int level) const;
};

namespace EquipCombineTemplateList {

void setup(ByteReader& in);
const Table<int, EquipCombineTemplateInfo>& list();
const EquipCombineTemplateInfo* getTemplate(int oldEquipId);
// Returns the recipe for a worn piece that can be combined with this reel now, or nullptr. The player's pieces come
// before those of the partners in the team.
const EquipCombineTemplateInfo* getTemplateByReel(int reelId);

} // namespace EquipCombineTemplateList

// Two ingredients and copper make an item.
struct EquipMeltTemplateInfo {
    int templateId = 0;
    int needTemplateId = 0;
    int needCount = 0;
    int needMallId = 0;
    int needTemplateId1 = 0;
    int needCount1 = 0;
    int needMallId1 = 0;
    int needCopper = 0;
    int canDirect = 0;
    int tagPos = 0; // the tab that lists it
    std::string tagName;
    int itemLevel = 0;
    int needLevel = 0;
};

namespace EquipMeltTemplateList {

void setup(ByteReader& in);
const Table<int, EquipMeltTemplateInfo>& list();
const EquipMeltTemplateInfo* getTemplate(int templateId);
// Returns "" for a tab without rows.
std::string getNameByPos(int pos);
// Returns the tabs in the order of their decimal texts: 1, 10, 2.
std::vector<int> getTagPos();
std::vector<const EquipMeltTemplateInfo*> getTemplateListByTagAndLevel(int pos, int selfLevel);

} // namespace EquipMeltTemplateList

// A piece and runes make one of two other pieces.
struct EquipRemoldTemplateInfo {
    static constexpr int NEW_EQUIP_COUNT = 2;

    int oldEquipId = 0;
    std::array<int, NEW_EQUIP_COUNT> newEquipIds{};
    int remoldRuneId = 0;
    int needCount = 0;
    int mallId = 0;
};

namespace EquipRemoldTemplateList {

void setup(ByteReader& in);
const Table<int, EquipRemoldTemplateInfo>& list();
const EquipRemoldTemplateInfo* getTemplate(int oldEquipId);

} // namespace EquipRemoldTemplateList

struct EquipMallTemplateInfo {
    ItemTemplateInfo* getTemplate() const;

    int id = 0;
    int templateId = 0;
    int payType = 0; // a MoneyType
    int price = 0;
    int index = 0;
};

namespace EquipMallTemplateList {

void setup(ByteReader& in);
const Table<int, EquipMallTemplateInfo>& list();
const EquipMallTemplateInfo* getTemplate(int id);
const EquipMallTemplateInfo* getTemplateByItemId(int templateId);

} // namespace EquipMallTemplateList
