#pragma once

#include "game/features/deploy/DeployEventManager.h"

// The link of a dungeon room that looks for members.
struct MultiDupInviteDeployHandler : BaseDeployHandler<DeployEventType::MULTI_DUP_INVITE> {
    void handler(DeployItemInfo& info) override;

    // Goes on at once while such a run still earns awards today, else after a question. A trial dungeon is refused.
    static void inRoomCheck(int dupType, int copyId, Fn inRoomCallBack);
};
