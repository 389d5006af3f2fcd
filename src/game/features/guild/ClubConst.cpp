/*
 * Turns the numbers that stand for posts, buildings, skills, tasks and sacrifices into names,
 * colours, ranks and prices. The lookups are fixed tables indexed by id, and each checks its range
 * first, so an unknown id gives a neutral answer instead of a read outside the table. Nothing here
 * changes after start, and the texts come from the language service at each call.
 */
#include "game/features/guild/ClubConst.h"

#include "game/core/service/LanguageManager.h"
#include "game/core/service/Words.h"

#include <span>

namespace ClubConst {

namespace {

struct Post {
    std::string_view nameKey;
    uint32_t colour;
    std::string_view colourName;
    int rank;
};

// The row number is the position, so the rows must stay in the order of the POSITION_ values. The
// rank is separate: position 5, the elder, has rank 3, while position 4, the master, has rank 5.
// Negative or too large positions fall back to row 0. The table is static, so the returned
// reference stays valid.
const Post& postOf(int position)
{
    static constexpr Post posts[]{{"", 0xFFFFFF, "ffffff", 0},
                                  {"tarne.club.common_position3", 0xFFFFFF, "ffffff", 1},
                                  {"tarne.club.common_position4", 0x4EFF00, "4EFF00", 2},
                                  {"tarne.club.common_position2", 0xFF00F9, "FF00F9", 4},
                                  {"tarne.club.common_position1", 0xFFFC00, "FFFC00", 5},
                                  {"tarne.club.common_position5", 0x02DEFF, "02DEFF", 3}};
    return posts[position > 0 && position < std::ssize(posts) ? position : 0];
}

// Ids count from 1.
std::string nameOf(int id, std::span<const std::string_view> keys)
{
    // Id 1 reads keys[0], and with four keys id 4 reads keys[3]; 0 and 5 give "".
    return id >= 1 && id <= std::ssize(keys) ? LanguageManager::getWord(keys[static_cast<size_t>(id - 1)]) : "";
}

// The language file lists the ten names, then the ten tips.
constexpr int taskTypes = 10;

std::string taskText(int taskType, int firstText)
{
    constexpr Words word{"qorv.core.data.club.constant.ClubConst."};
    // Task 3 has its name at text 0 + 3 - 1 = 2 and its tip at 10 + 3 - 1 = 12. A change of
    // `taskTypes` moves all the tips, so the language file must change with it.
    return taskType >= 1 && taskType <= taskTypes ? word(firstText + taskType - 1) : "";
}

} // namespace

const SacrificeConfig* getSacrificeConfig(int kind)
{
    static constexpr const SacrificeConfig* kinds[]{&normalSacrificeConfig, &seniorSacrificeConfig,
                                                    &superSacrificeConfig};
    return kind >= 1 && kind <= std::ssize(kinds) ? kinds[kind - 1] : nullptr;
}

std::string getClubPostionName(int position)
{
    // Row 0 has no key, so the language service isn't asked for it.
    const auto key = postOf(position).nameKey;
    return key.empty() ? "" : LanguageManager::getWord(key);
}

uint32_t getClubPostionTextColor(int position)
{
    return postOf(position).colour;
}

std::string_view getClubPostionTextColorName(int position)
{
    return postOf(position).colourName;
}

int getClubPostionRank(int position)
{
    return postOf(position).rank;
}

std::string getBuildingName(int buildingID)
{
    static constexpr std::string_view keys[]{"tarne.club.common_hallName", "tarne.club.common_collegeName",
                                             "tarne.club.common_treasuryName", "tarne.club.common_alterName"};
    return nameOf(buildingID, keys);
}

std::string getSkillName(int skillID)
{
    static constexpr std::string_view keys[]{"tarne.club.common_strName", "tarne.club.common_intName",
                                             "tarne.club.common_armorName", "tarne.club.common_hpName"};
    return nameOf(skillID, keys);
}

std::string getClubTaskName(int taskType)
{
    return taskText(taskType, 0);
}

std::string getClubTaskTip(int taskType)
{
    return taskText(taskType, taskTypes);
}

} // namespace ClubConst
