/*
 * Turns one "|"-separated text of a battle story into a struct, field by field and strictly by
 * position. The two parsers share no state, and each returns its struct by value, so the result
 * doesn't depend on the text's lifetime.
 */
#include "game/features/quest/plotScript.h"

#include "runtime/base/text.h"

using namespace rt;

BattlePlotAddFighterVo BattlePlotAnalyzer::getAddFighterVo(std::string_view data)
{
    const Texts fields = split(data, "|");
    BattlePlotAddFighterVo fighter;
    fighter.onlyId = intAt(fields, 0);
    fighter.type = intAt(fields, 1);
    fighter.typeId = intAt(fields, 2);
    fighter.side = intAt(fields, 3);
    // The text gives the column before the row, the reverse of the order in the struct.
    fighter.col = intAt(fields, 4);
    fighter.row = intAt(fields, 5);
    fighter.totalHp = numberAt(fields, 6);
    fighter.currentHp = numberAt(fields, 7);
    fighter.totalFury = intAt(fields, 8);
    fighter.currentFury = intAt(fields, 9);
    fighter.engageEffect = intAt(fields, 10);
    fighter.shake = intAt(fields, 11);
    return fighter;
}

BattlePlotCastSkillVo BattlePlotAnalyzer::getCastSkillVo(std::string_view data)
{
    const Texts fields = split(data, "|");
    BattlePlotCastSkillVo cast;
    cast.actorId = intAt(fields, 0);
    cast.skillId = intAt(fields, 1);
    cast.targetTempId = intAt(fields, 2);
    cast.damage = numberAt(fields, 3);
    cast.block = numberAt(fields, 4);
    // Only exactly 1 sets a flag; a missing field is not-a-number and compares unequal.
    cast.isCT = numberAt(fields, 5) == 1;
    cast.isAD = numberAt(fields, 6) == 1;
    cast.isTD = numberAt(fields, 7) == 1;
    return cast;
}
