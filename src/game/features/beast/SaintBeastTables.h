#pragma once

#include "game/core/common/tables.h"
#include "game/features/item/attributes.h"

#include <array>

class ItemTemplateInfo;
struct DropTemplateInfo;

// Tables of how the beasts grow. `id` is the beast's id, except in rows with a `beastId`. Success rates are whole
// percents. Of two rows with one key the first counts, unless a comment says otherwise.

// --- Steps, levels and aptitude ---

struct SaintBeastUpgradeTemplateInfo {
    int step = 0;
    int id = 0;
    std::string name;
    int sucessRate = 0;
    std::string attribute;
    RandomProps randomPros;
    // The highest level and aptitude that a beast can reach at this step.
    int maxGrowthLevel = 0;
    int maxQuality = 0;
    std::string picPath;
    int needNum = 0; // pieces of the material
    int copper = 0;
};

namespace SaintBeastUpgradeTemplateList {

void setData(ByteReader& in);
const SaintBeastUpgradeTemplateInfo* getInfoByIdAndStep(int id, int step);

} // namespace SaintBeastUpgradeTemplateList

struct SaintBeastGrowthTemplateInfo {
    int level = 0;
    int id = 0;
    int needNum = 0;
    int maxValue = 0; // the growth value at which this level is reached
    RandomProps randomPros;
};

namespace SaintBeastGrowthTemplateList {

void setData(ByteReader& in);
const SaintBeastGrowthTemplateInfo* getInfoByIdAndLevel(int id, int level);

} // namespace SaintBeastGrowthTemplateList

// A bonus that holds from a level on, until the next one takes its place.
struct SaintBeastGrowthAdditionTemplateInfo {
    int id = 0;
    int beastId = 0;
    std::string name;
    int level = 0;
    RandomProps randomPros;
};

namespace SaintBeastGrowthAdditionTemplateList {

using Rows = std::vector<const SaintBeastGrowthAdditionTemplateInfo*>;

void setData(ByteReader& in);
// These return a beast's bonuses by ascending level: all of them, or those up to `level`.
Rows getInfoByBeastId(int beastId);
Rows getInfoByBeastIdAndLevel(int beastId, int level);

} // namespace SaintBeastGrowthAdditionTemplateList

struct SaintBeastQualTemplateInfo {
    int aptitude = 0;
    int id = 0;
    int needNum = 0;
    int transShare = 0; // share of the beast's attributes that passes to the player, in ten-thousandths
    int sucessRate = 0;

    // Returns `transShare` in percent.
    double transRate() const { return transShare / 100.0; }
};

namespace SaintBeastQualTemplateList {

void setData(ByteReader& in);
const SaintBeastQualTemplateInfo* getInfoByIdAndLevel(int id, int aptitude);

} // namespace SaintBeastQualTemplateList

// --- Bloodline ---

struct SaintBeastBloodLevelTemplateInfo {
    int id = 0;
    int step = 0;
    int level = 0;          // within the step
    int needExp = 0;        // experience that completes the level
    RandomProps randomPros; // rates in ten-thousandths
    std::string name;
};

namespace SaintBeastBloodLevelTemplateList {

void setData(ByteReader& in);
const SaintBeastBloodLevelTemplateInfo* getTemplate(int id, int step, int level);
// Returns the row of that level when `exp` completes it, and otherwise the beast's row before it. Returns nullptr when
// there is none.
const SaintBeastBloodLevelTemplateInfo* getReachedTemplate(int id, int step, int level, int exp);
const SaintBeastBloodLevelTemplateInfo* getMaxTemplate(int id);

} // namespace SaintBeastBloodLevelTemplateList

struct SaintBeastBloodUpgradeTemplateInfo {
    int id = 0;
    int step = 0;
    int truthLevel = 0;
    int truthValue = 0;
    int level = 0;
    RandomProps randomPros;
    std::string name; // not in the table
};

namespace SaintBeastBloodUpgradeTemplateList {

void setData(ByteReader& in);
const SaintBeastBloodUpgradeTemplateInfo* getTemplate(int id, int step);
// Returns the steps below `step`. The step itself is included once `level` and `exp` reach those of the last level in
// the whole bloodline.
std::vector<const SaintBeastBloodUpgradeTemplateInfo*> getReachedTemplates(int id, int step, int level, int exp);

} // namespace SaintBeastBloodUpgradeTemplateList

// --- Awakening. In these tables the later of two rows with one key counts ---

// One point on a beast's way through the levels of awakening.
struct SaintBeastAwakeTemplateInfo {
    int level = 0;
    int value = 0; // points within the level
    int beastId = 0;
    std::string name;
    std::string attributeOrigin;
    AttributeList attributesList;
    int nextLevel = 0;
    int nextValue = 0;
    int materialNum = 0;
    int bonusId = 0;
    ItemTemplateInfo* bonusInfo = nullptr;
    int rateStatic = 0;
};

namespace SaintBeastAwakeTemplateList {

inline constexpr int MAX_LEVEL = 4;
inline constexpr int MAX_VALUE = 20; // with this value a level is full
// The player's level from which a beast can awake, by the beast's id.
inline constexpr std::array OPEN_LEVEL{0, 40, 45, 50, 55};

// The drop that filling each level brings, or nullptr for none.
using Bonuses = std::array<const DropTemplateInfo*, MAX_LEVEL + 1>;

void setup(ByteReader& in);
const SaintBeastAwakeTemplateInfo* getAwakeInfo(int beastId, int awakeLevel, int awakeValue = MAX_VALUE);
const SaintBeastAwakeTemplateInfo* getNextAwakeInfo(int beastId, int awakeLevel, int awakeValue = MAX_VALUE);
ItemTemplateInfo* getMaterialInfo(int beastId);
const Bonuses* getBonusList(int beastId);
// Returns the text that tells a player below OPEN_LEVEL from when the beast can awake.
std::string getInvalidName(int beastId);

} // namespace SaintBeastAwakeTemplateList

// What the beasts give together when all have filled a level.
struct SaintBeastSuitTemplateInfo {
    int id = 0;
    int wakeLevel = 0;
    std::string name;
    std::string attributeTemplate;
    AttributeList attributesList;
};

namespace SaintBeastSuitTemplateList {

void setup(ByteReader& in);
const SaintBeastSuitTemplateInfo* getSuit(int suitLevel);
int levelMax();

} // namespace SaintBeastSuitTemplateList
