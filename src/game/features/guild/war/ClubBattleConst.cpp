/*
 * Gives the cooldowns and tips of the war's skills and loads the table of wars. The tips of war
 * and hunt lie in one list of words, the hunt's after the war's four. isSkill() guards each index
 * made from a type.
 */
#include "game/features/guild/war/ClubBattleConst.h"

#include "game/core/common/PerGame.h"
#include "game/core/service/Words.h"

namespace {

constexpr int skillTypes = 4;

bool isSkill(int type)
{
    return type >= 1 && type <= skillTypes;
}

// The war's four tips are followed by the hunt's.
constexpr Words tip{"qorv.core.data.clubBattle.ClubBattleConst."};

// "{12,40,7}"; "{}" is one 0.
std::vector<int> readNumbers(ByteReader& row)
{
    return intList(replaceAll(replaceAll(row.text(), "{", ""), "}", ""));
}

Point readPoint(ByteReader& row)
{
    // Forces exactly two numbers: "{12}" becomes the point 12, 0, and a third number is dropped.
    auto numbers = readNumbers(row);
    numbers.resize(2);
    return {static_cast<double>(numbers[0]), static_cast<double>(numbers[1])};
}

PerGame<Table<int, ClubBattleTemplateListInfo>> wars;

} // namespace

int ClubBattleConst::getSkillCdTime(int type)
{
    static constexpr int seconds[skillTypes]{300, 300, 600, 300};
    return isSkill(type) ? seconds[type - 1] : 0;
}

std::string ClubBattleConst::getSkillTooltip(int type)
{
    return isSkill(type) ? tip(type - 1) : "";
}

std::string ClubBattleConst::getHuntSkillToolTip(int type)
{
    // Type 1 gives 4 + 1 - 1 = 4 and type 4 gives 7. Other types use 4 as well and so give 7.
    return tip(skillTypes + (isSkill(type) ? type : skillTypes) - 1);
}

void ClubBattleTemplateListInfo::parseData(ByteReader& row)
{
    // The reads follow the column order of the file. bossPoint is not among them, as it is chosen
    // later.
    clubBattleID = row.i32();
    mapID = row.i32();
    time = row.i32();
    dealArea1 = readNumbers(row);
    dealArea2 = readNumbers(row);
    dealPoint1 = readPoint(row);
    dealPoint2 = readPoint(row);
    bossPoint1 = readPoint(row);
    bossPoint2 = readPoint(row);
}

void ClubBattleTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        ClubBattleTemplateListInfo war;
        war.parseData(row);
        wars->add(war.clubBattleID, war);
    });
}

const Table<int, ClubBattleTemplateListInfo>& ClubBattleTemplateList::dict()
{
    return wars();
}

const ClubBattleTemplateListInfo* ClubBattleTemplateList::getClubBattleProp()
{
    return wars->find(1);
}
