#pragma once

#include "game/core/common/tables.h"

#include <tuple>

// Tables for the panels of the seasonal events. The core decides nothing by them.

// --- Awards for being online at a time. Of two rows with one id the later one counts. ---

struct CountDownAwardTemplateInfo {
    int id = 0;
    int timerId = 0;
    Date date;
    int dropId = 0;
    std::string timeName;
};

namespace CountDownAwardTemplateList {

void setup(ByteReader& in);
const CountDownAwardTemplateInfo* getTemplate(int id);
// Returns the awards of that timer by ascending id.
std::vector<const CountDownAwardTemplateInfo*> getTemplates(int timerId);

} // namespace CountDownAwardTemplateList

// --- Exchanging materials of a festival for an award. Of two rows with one id the later one counts. ---

struct MotherFetchInfo {
    int bonusId = 0;
    int materialType = 0; // 0 one material, 1 a list; any other has none
    std::vector<int> materialIds;
    std::vector<int> materialNums;
    int awardId = 0;
    int awardNum = 0;
    int timeId = 0;
    int awardType = 0;
    std::string descript;

    int materialId() const { return materialIds.empty() ? 0 : materialIds.front(); }
    int materialNum() const { return materialNums.empty() ? 0 : materialNums.front(); }
};

namespace MotherFetchList {

inline constexpr int AWARD_NUM = 5;

// Items of the festivals.
enum : int {
    MOTHER_ID = 441101,
    MOTHER_SHOP = 441108,
    DRAGON_BOAT_ID = 441121,
    DRAGON_BOAT_SHOP = 441122,
    CAT_COME_ID = 441126,
    RABBIT_ID = 441129,
    RABBIT_SHOP = 441131,
    BRIDGE_DEFENSE_ID = 441135,
    TEACHER_DAY_ID = 441152,
    NATIONAL_DAY_ID = 441188,
    DOUBLE_NINTH_ID = 441192,
    HALLOWEEN_ID = 441207,
    BLESSING_COME_ID = 441290,
    BLESSING_COME_SHOP = 441292,
    VALENTINES_ID = 441292
};

void setup(ByteReader& in);
const MotherFetchInfo* getTemplate(int bonusId);
const Table<int, MotherFetchInfo>& list();

} // namespace MotherFetchList

// --- Smashing eggs. Of two rows with one type and index the first one counts. ---

struct BreakEggTemplateInfo {
    enum Type : int { egg = 1, drop = 2, exchange = 3 };

    int type = 0;
    int index = 0; // within its type
    int indexDrop = 0;
    std::string name;
    int dropId = 0;
    int price = 0;
    int maxTimes = 0;
    int point = 0;
    int specialKey = 0;
    int specialKeyCost = 0;
    int exchangeID = 0;
};

namespace BreakEggTemplateList {

void setData(ByteReader& in);
const BreakEggTemplateInfo* getTemplate(int type, int index);
const BreakEggTemplateInfo* getEgg(int index);
// Returns the rows in file order.
std::vector<const BreakEggTemplateInfo*> getDrop(int index);

} // namespace BreakEggTemplateList

// --- Fishing. Of two rows with one module and index the first one counts. ---

struct FishAwardTemplateInfo {
    int id = 0;
    int moduleID = 0;
    int baitType = 0;
    int minLv = 0;
    int maxLv = 0;
    int dropID = 0;
    int pos = 0; // at 0 or less getTemplateByBait() leaves the award out
};

namespace FishAwardTemplateList {

void parseData(ByteReader& in);
const RowList<FishAwardTemplateInfo>& list();
// Returns the awards sorted by `pos`.
std::vector<const FishAwardTemplateInfo*> getTemplateByBait(int moduleID, int baitType);

} // namespace FishAwardTemplateList

struct FishScoreAwardTemplateInfo {
    int index = 0;
    int moduleID = 0;
    int score = 0;
    int dropID = 0;
};

namespace FishScoreAwardTemplateList {

void parseData(ByteReader& in);
const RowList<FishScoreAwardTemplateInfo>& list();
const FishScoreAwardTemplateInfo* getTemplate(int moduleID, int index);
// Returns the awards in file order.
std::vector<const FishScoreAwardTemplateInfo*> getAwards(int moduleID);

} // namespace FishScoreAwardTemplateList

// --- The blessing tree. Of two rows for one level the later one counts. ---

struct BlessTreeExpTemplate {
    int level = 0;
    int exp = 0;
};

namespace BlessTreeExpTemplateList {

void setup(ByteReader& in);
const BlessTreeExpTemplate* getTemplate(int level);

} // namespace BlessTreeExpTemplateList

// --- Picking wood. Of two rows with one type and level the first one counts. ---

struct PickWoodTemplateInfo {
    int type = 0;
    int level = 0;
    int value = 0;
    int cost = 0;
    int awardID = 0;
    int awardCount = 0;
};

namespace PickWoodTemplateList {

void parseData(ByteReader& in);
const RowList<PickWoodTemplateInfo>& list();
// Returns the row of the type's highest level when `level` has no row.
const PickWoodTemplateInfo* getTemplate(int type, int level);

} // namespace PickWoodTemplateList

// --- Donations. Of two rows with one key the later one counts. ---

struct DonateActivityInfo {
    enum Type : int { upgrade = 1, rank = 2, material = 3, award = 4 };

    int timerId = 0;
    int type = 0;
    int index = 0; // the level, the rank, or 1
    int awardtype = 0;
    int upgradeBonus = 0;
    int rankAward = 0;
    int donateItemId = 0;
    int donateAwardId = 0;
};

namespace DonateActivityList {

// Timer, type and index.
using Key = std::tuple<int, int, int>;

// The game's archive has no file for this table: the module brings one.
void setup(ByteReader& in);
const Table<Key, DonateActivityInfo>& dict();
const DonateActivityInfo* getUpgradeValue(int timerId, int level);
const DonateActivityInfo* getRankAward(int timerId, int rank);
const DonateActivityInfo* getMaterialId(int timerId);
const DonateActivityInfo* getDonateAwardId(int timerId);

} // namespace DonateActivityList
