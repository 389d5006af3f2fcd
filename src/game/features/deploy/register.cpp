#include "game/features/deploy/register.h"

#include "game/core/common/Registrar.h"
#include "game/features/deploy/CloseGameTipTemplateList.h"
#include "game/features/deploy/DeployEventManager.h"

void registerDeploy(Registrar& add)
{
    add.table("CloseGameTipTemplateList.txt", 7, CloseGameTipTemplateList::setup);
    add.at(Moment::enterGame, DeployEventManager::initDeploy);
}
