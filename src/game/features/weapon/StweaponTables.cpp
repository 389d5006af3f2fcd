#include "game/features/weapon/StweaponTables.h"

#include "game/core/common/later.h"

StweaponTemplateInfo* StweaponTemplateList::getTemplate(int)
{
    return later("StweaponTemplateList::getTemplate");
}
