#pragma once

#include "game/core/common/tables.h"

namespace ClubBattleConst {

// Seconds. The time for getting ready is the first part of the fight.
inline constexpr int CLUB_FIGHTING_TIME_LEN = 1800;
inline constexpr int CLUB_FIGHTING_READY_TIME_LEN = 180;
inline constexpr int ENTER_CLUB_BATTLE_PREV_TIME = 20; // wait of players who enter after that
inline constexpr int REBORE_TIME = 20;

enum : int { LEFT_CAMP = 1, RIGHT_CAMP = 2 };
inline constexpr int REWARD_BOX_MAX_NUM = 1; // for each member

// The war's skills have the types 1 to 4. Any other type has the cooldown 0 and the tip "".
int getSkillCdTime(int type);
constexpr int getSkillCost(int)
{
    return 500;
}
std::string getSkillTooltip(int type);
// Returns the tip of one of the hunt's skills. An unknown type gives the tip of type 4.
std::string getHuntSkillToolTip(int type);

} // namespace ClubBattleConst

// The map of a war, with places for the camps 1 and 2.
class ClubBattleTemplateListInfo {
public:
    int clubBattleID = 0;
    int mapID = 0;
    int time = 0;
    // Where the dead wait.
    std::vector<int> dealArea1;
    std::vector<int> dealArea2;
    Point dealPoint1;
    Point dealPoint2;
    Point bossPoint1;
    Point bossPoint2;
    Point bossPoint; // bossPoint1 or bossPoint2, as the war module has chosen

    void parseData(ByteReader& row);
};

// Of two rows with one id the later one counts.
namespace ClubBattleTemplateList {

void setup(ByteReader& in);
const Table<int, ClubBattleTemplateListInfo>& dict();
// Returns war 1, the only one that is played, or nullptr.
const ClubBattleTemplateListInfo* getClubBattleProp();

} // namespace ClubBattleTemplateList
