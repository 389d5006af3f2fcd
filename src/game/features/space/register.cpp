/*
 * Connects the personal space to the game by handing the registrar its three tables and the
 * handlers for news of friends and guild.
 */
#include "game/features/space/register.h"

#include "game/core/common/Registrar.h"
#include "game/features/space/PersonalMessages.h"
#include "game/features/space/PersonalTables.h"

void registerSpace(Registrar& add)
{
    add.table("PersonalStarTemplateList.txt", 3, PersonalStarTemplateList::parseData);
    add.table("PersonalProvinceTemplateList.txt", 3, PersonalProvinceTemplateList::parseData);
    add.table("PersonalCityTemplateList.txt", 3, PersonalCityTemplateList::parseData);

    // These handlers share one template and differ only in their code, which readPersonalNews uses
    // to tell the layouts apart.
    add.handler<PersonalFriendUpgradeSocketHandler>();
    add.handler<PersonalFriendTaskShareSocketHandler>();
    add.handler<PersonalClubUpgradeSocketHandler>();
    add.handler<PersonalClubMateUpgradeSocketHandler>();
    add.handler<PersonalClubMateDeadSocketHandler>();
    add.handler<PersonalClubTaskShareSocketHandler>();
}
