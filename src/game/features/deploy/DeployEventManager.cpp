#include "game/features/deploy/DeployEventManager.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/Registrar.h"

namespace {

PerGame<std::map<int, Ref<IDeployHandler>>> handlers;

} // namespace

void DeployEventManager::initDeploy()
{
    for (const auto make : features().deploys()) addDeploy(make());
}

void DeployEventManager::addDeploy(Ref<IDeployHandler> handler)
{
    if (!handler) return;
    const int type = handler->getType();
    handlers()[type] = std::move(handler);
}

// Record and handler are held: the action may clear the view or list that it came from.
void DeployEventManager::handle(Ref<DeployItemInfo> info) // NOLINT(performance-unnecessary-value-param)
{
    const auto found = info ? handlers->find(info->type) : handlers->end();
    if (found == handlers->end()) return;
    const auto handler = found->second;
    handler->handler(*info);
}
