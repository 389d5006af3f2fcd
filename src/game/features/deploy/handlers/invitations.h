#pragma once

#include "game/features/deploy/DeployEventManager.h"

// The link of a dungeon room that looks for members.
struct MultiDupInviteDeployHandler : BaseDeployHandler<DeployEventType::MULTI_DUP_INVITE> {
    void handler(DeployItemInfo& info) override;

    // Calls `inRoomCallBack` while such a run still earns awards today. Otherwise asks the player first, or refuses a
    // trial dungeon.
    static void inRoomCheck(int dupType, int copyId, Fn inRoomCallBack);
};
