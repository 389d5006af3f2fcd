/*
 * Names the skill feature's tables, pairing each file with the function that fills it, and then
 * adds the feature's message handlers through the same registrar.
 */
#include "game/features/skill/register.h"

#include "game/core/common/Registrar.h"
#include "game/features/skill/SkillMessages.h"
#include "game/features/skill/SkillTemplateList.h"
#include "game/features/skill/battleBuffs.h"

void registerSkill(Registrar& add)
{
    add.table("SkillTemplateList.txt", 0, SkillTemplateList::setup);
    add.table("PerLVSkillTemplateList.txt", 1, PerLVSkillTemplateList::setup);
    // The names are misleading: BuffTemplateList.txt holds the buffs of battles.
    add.table("BuffOutBattleTemplateList.txt", 1, BuffTemplateList::setup);
    add.table("BuffTemplateList.txt", 2, BattleBuffTemplateList::setup);
    add.table("BuffMovieTemplateList.txt", 2, BattleBuffMovieTemplateList::setup);
    addSkillHandlers(add);
}
