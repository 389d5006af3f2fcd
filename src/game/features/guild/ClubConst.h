#pragma once

#include "game/core/clock/units.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace ClubConst {

// Posts in a guild; 0 stands for a player without a guild. The elder ranks between officer and vice master.
enum : int {
    POSITION_MEMBER = 1,
    POSITION_OFFICER = 2,
    POSITION_VICE_MASTER = 3,
    POSITION_MAIN_MASTER = 4,
    POSITION_ELDER = 5
};
// How many members of a guild may hold each post.
inline constexpr int POSITION_VICE_MASTER_NUM = 3;
inline constexpr int POSITION_ELDER_NUM = 6;

// The level of the hall is the level of the guild.
enum : int { BUILDING_ID_HALL = 1, BUILDING_ID_COLLEGE = 2, BUILDING_ID_TREASURY = 3, BUILDING_ID_ALTER = 4 };
enum : int { SKILL_ID_STR = 1, SKILL_ID_INT = 2, SKILL_ID_ARMOR = 3, SKILL_ID_HP = 4 };
enum : int { RET_CODE_JOIN_CLUB = 0, RET_CODE_CREATE_CLUB = 1 };

// Seconds.
inline constexpr int IMPEACH_TIME = 7 * secondsPerDay;
inline constexpr int PREV_IMPEACH_TIME = 8 * secondsPerDay;
inline constexpr int USE_ADVERTIES_TIME_LEN = 30; // between two adverts

inline constexpr int PREV_GET_CLUB_LIST_NUM = 50;
inline constexpr int PREV_PAGE_CLUB_LIST_NUM = 10;
inline constexpr int CLUB_TASK_ONE_DAY_FINISH_MAX_NUM = 10;

// --- Sacrifices at the altar ---

struct SacrificeConfig {
    int cost;
    int reputation;
    int buff;
};
inline constexpr SacrificeConfig normalSacrificeConfig{.cost = 1, .reputation = 10, .buff = 5};
inline constexpr SacrificeConfig seniorSacrificeConfig{.cost = 30, .reputation = 50, .buff = 10};
inline constexpr SacrificeConfig superSacrificeConfig{.cost = 90, .reputation = 200, .buff = 15};
// Returns what a sacrifice costs and gives: kind 1 is normal, 2 senior, 3 super. Returns nullptr for any other kind.
const SacrificeConfig* getSacrificeConfig(int kind);

// --- Posts. An unknown post has the name "", the colour white and the rank 0. ---

std::string getClubPostionName(int position);
uint32_t getClubPostionTextColor(int position);
// Returns the colour as six hexadecimal digits.
std::string_view getClubPostionTextColorName(int position);
// Returns the rank from 1 (member) to 5 (master).
int getClubPostionRank(int position);
constexpr uint32_t getOfflineTextColor()
{
    return 0xB0B0B0;
}

// True for the master, and without `isMain` for a vice master too.
constexpr bool isMaster(int position, bool isMain = false)
{
    return position == POSITION_MAIN_MASTER || (!isMain && position == POSITION_VICE_MASTER);
}
constexpr bool hasMemberManageRight(int position)
{
    return isMaster(position) || position == POSITION_ELDER;
}

// --- Names; "" for an unknown id ---

std::string getBuildingName(int buildingID);
std::string getSkillName(int skillID);
// The task types are 1 to 10.
std::string getClubTaskName(int taskType);
std::string getClubTaskTip(int taskType);

} // namespace ClubConst
