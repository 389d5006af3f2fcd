/*
 * Connects the guild feature to the program through one Registrar: first the template tables, each
 * with the function that takes in its data, then the message handlers of each area. The areas list
 * their handlers in functions of their own, so a new message belongs there, and only a new area or
 * table needs a line here.
 */
#include "game/features/guild/register.h"

#include "game/core/common/Registrar.h"
#include "game/features/guild/ClubEconomyMessages.h"
#include "game/features/guild/ClubMessages.h"
#include "game/features/guild/ClubTables.h"
#include "game/features/guild/crossServer/GuildBattleMessages.h"
#include "game/features/guild/hunt/ClubHuntMessages.h"
#include "game/features/guild/membership/ClubJoinMessages.h"
#include "game/features/guild/membership/ClubMemberMessages.h"
#include "game/features/guild/pearl/ClubPearlInfo.h"
#include "game/features/guild/pearl/ClubPearlMessages.h"
#include "game/features/guild/talent/ClubTalentMessages.h"
#include "game/features/guild/talent/ClubTalentTables.h"
#include "game/features/guild/task/ClubTaskMessages.h"
#include "game/features/guild/war/ClubBattleConst.h"
#include "game/features/guild/war/ClubBattleMessages.h"

void registerGuild(Registrar& add)
{
    add.table("GuildTemplateList.txt", 5, ClubTemplateList::setup);
    add.table("GuildBuildingTemplateList.txt", 5, ClubBuildingTemplateList::setup);
    add.table("GuildShopTemplateList.txt", 5, ClubShopTemplateList::setup);
    add.table("GuildSkillTemplateList.txt", 5, ClubSkillTemplateList::setup);
    add.table("GuildBattleTemplateList.txt", 5, ClubBattleTemplateList::setup);
    // ClubPearlInfo adds up experience from these rows; a level that the file lacks counts as
    // needing none.
    add.table("GpLevelUpExpList.txt", 8, ClubPearlUpgradeTemplateList::setData);
    add.table("GuildTalentSkillTemplateList.txt", 10, ClubTalentSkillTemplateList::setUp);
    add.table("GuildTalentSkillupgradeTemplateList.txt", 10, ClubTalentUpgradeTemplateList::setUp);

    // A handler has to be named in one of these functions to be registered, even if its send() is
    // already in use.
    addClubInfoHandlers(add);
    addClubJoinHandlers(add);
    addClubMemberHandlers(add);
    addClubEconomyHandlers(add);
    addClubTalentHandlers(add);
    addClubTaskHandlers(add);
    addClubPearlHandlers(add);
    addClubHuntHandlers(add);
    addClubBattleHandlers(add);
    addGuildBattleHandlers(add);
}
