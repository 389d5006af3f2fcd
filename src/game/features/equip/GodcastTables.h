#pragma once

#include "game/features/equip/StrengthenTables.h"

// God-casting and polishing. In all these tables a later row replaces.

// The step to one god-cast level.
struct EquipGodcastTemplateInfo {
    int godcastLevel = 0;
    int godcastId = 0; // the rune
    int meterial1 = 0;
    int meterialCount1 = 0;
    int meterial2 = 0;
    int meterialCount2 = 0;
    int baseImprovePercent = 0;
    int maxStrengthLevelPlus = 0;
};

namespace EquipGodcastTemplateList {

inline constexpr int MIN_LV = 35;    // that a piece needs, to be offered
inline constexpr int PLAYER_LV = 45; // from which it is offered

void setup(ByteReader& in);
const Table<int, EquipGodcastTemplateInfo>& list();
// 0 without rows.
int MAX_GODCAST_LV();
const EquipGodcastTemplateInfo* getTemplate(int godcastLevel);
// The lowest step that needs this rune.
const EquipGodcastTemplateInfo* getTemplateByReel(int godcastId);

} // namespace EquipGodcastTemplateList

// The bonus for a god-cast level that a whole set has reached.
struct GodcastAdditionTemplateInfo : SuitAura {
    int godcastLv = 0;
    int speedUp = 0;
    int ignoreDef = 0;
};

namespace GodcastAdditionTemplateList {

void setup(ByteReader& in);
const Table<int, GodcastAdditionTemplateInfo>& list();
const GodcastAdditionTemplateInfo* getTemplate(int level);
// Ascending.
std::vector<int> lvList();
// The suit level at or below that level; −1 below the lowest, and from the highest on.
int getDownLv(int level);

} // namespace GodcastAdditionTemplateList

// What one polishing costs.
struct EquipPolishTemplateInfo {
    int itemLevel = 0;
    int randomGemCost = 0;
    int mallId = 0;
};

namespace EquipPolishTemplateList {

// By a level and an attribute index.
using Amounts = Table<std::pair<int, int>, int>;

void setup(ByteReader& in);
void setupMax(ByteReader& in);
void setupGCPlus(ByteReader& in);

const Table<int, EquipPolishTemplateInfo>& list();
const Amounts& maxList();
const Amounts& gcPlusMaxList();

const EquipPolishTemplateInfo* getTemplate(int itemLevel);
// What a god-cast level adds to the ceiling of a random attribute.
int getGCPlusTemplate(int godCastLv, int attrCode);
// The ceiling, with that.
int getMaxAttr(int itemLevel, int godCastLv, int attrCode);

} // namespace EquipPolishTemplateList
