#pragma once

#include "game/features/equip/StrengthenTables.h"

// God-casting and polishing. In all these tables the later of two rows with one key counts.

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

inline constexpr int MIN_LV = 35;    // level of the pieces for which god-casting is offered
inline constexpr int PLAYER_LV = 45; // level of the player from which it is offered

void setup(ByteReader& in);
const Table<int, EquipGodcastTemplateInfo>& list();
// Returns the highest level, or 0 without rows.
int MAX_GODCAST_LV();
const EquipGodcastTemplateInfo* getTemplate(int godcastLevel);
// Returns the lowest step that needs this rune, or nullptr.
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
// Returns the levels of the suits in ascending order.
std::vector<int> lvList();
// Returns the highest suit level that isn't above `level`. Returns −1 below the lowest suit level, and from the highest
// one on.
int getDownLv(int level);

} // namespace GodcastAdditionTemplateList

// What one polishing costs.
struct EquipPolishTemplateInfo {
    int itemLevel = 0;
    int randomGemCost = 0;
    int mallId = 0;
};

namespace EquipPolishTemplateList {

// Keyed by a level and an attribute's index.
using Amounts = Table<std::pair<int, int>, int>;

void setup(ByteReader& in);
void setupMax(ByteReader& in);
void setupGCPlus(ByteReader& in);

const Table<int, EquipPolishTemplateInfo>& list();
const Amounts& maxList();
const Amounts& gcPlusMaxList();

const EquipPolishTemplateInfo* getTemplate(int itemLevel);
// Returns what a god-cast level adds to the ceiling of a random attribute.
int getGCPlusTemplate(int godCastLv, int attrCode);
// Returns the ceiling of a random attribute, including what the god-cast level adds.
int getMaxAttr(int itemLevel, int godCastLv, int attrCode);

} // namespace EquipPolishTemplateList
