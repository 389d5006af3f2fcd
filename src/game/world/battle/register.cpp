/*
 * Binds five battle table files to the setup functions of their template lists. Each call passes
 * the file name, a number and the function itself, which is handed over here and not yet run.
 */
#include "game/world/battle/register.h"

#include "game/core/common/Registrar.h"
#include "game/world/battle/BattleBackgroundTemplateList.h"
#include "game/world/battle/SkillTables.h"
#include "game/world/battle/SoundTables.h"

void registerBattle(Registrar& add)
{
    add.table("SkillEffectTemplateList.txt", 3, SkillEffectTemplateList::setup);
    add.table("BattleBackgroundTemplateList.txt", 4, BattleBackgroundTemplateList::setup);
    add.table("SkillActionTemeplateList.txt", 6, SkillActionTemplateList::setup);
    add.table("SoundCharacterList.txt", 9, SoundCharacterTemplateList::setup);
    add.table("SoundSkillList.txt", 9, SoundSkillTemplateList::setup);
}
