/*
 * Hooks the deploy feature into the registrar: one text table with its parser, then five groups of
 * deploys through their own functions.
 */
#include "game/features/deploy/register.h"

#include "game/core/common/Registrar.h"
#include "game/features/deploy/CloseGameTipTemplateList.h"
#include "game/features/deploy/handlers/handlers.h"

void registerDeploy(Registrar& add)
{
    add.table("CloseGameTipTemplateList.txt", 7, CloseGameTipTemplateList::setup);

    addWalkDeploys(add);
    addGuideDeploys(add);
    addTipDeploys(add);
    addInviteDeploys(add);
    addShortcutDeploys(add);
}
