#include "game/features/deploy/register.h"

#include "game/core/common/Registrar.h"
#include "game/features/deploy/CloseGameTipTemplateList.h"
#include "game/features/deploy/DeployEventManager.h"
#include "game/features/deploy/PromptTipUtil.h"
#include "game/features/deploy/handlers/handlers.h"
#include "game/features/deploy/items/CellDoubleClickHandler.h"

void registerDeploy(Registrar& add)
{
    add.table("CloseGameTipTemplateList.txt", 7, CloseGameTipTemplateList::setup);

    addWalkDeploys(add);
    addGuideDeploys(add);
    addTipDeploys(add);
    addInviteDeploys(add);
    addShortcutDeploys(add);

    add.at(Moment::commonArt, CellDoubleClickHandler::setup); // before any module can listen
    add.at(Moment::enterGame, DeployEventManager::initDeploy);
    add.at(Moment::enterGame, PromptTipUtil::setUp);
}
