#pragma once

#include "game/features/deploy/DeployItemInfo.h"

// A record of that DeployEventType for an NPC, a dungeon, a gather point, a map or a module.
inline Ref<DeployItemInfo> questDeploy(int type, double target)
{
    auto deploy = create<DeployItemInfo>();
    deploy->type = type;
    deploy->param1 = target;
    return deploy;
}
