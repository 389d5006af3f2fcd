#pragma once

#include "game/core/module/modules.h"
#include "game/core/net/Handler.h"

// The world boss. The scene's module runs the fight, and reads the other messages itself.

// The activity has begun: its icon goes up.
struct WorldBossStartSocketHandler : Handler<ProtocolType::PP_WORLD_BOSS_ACTIVITY_START> {
    void handlePackage(PackageIn& in) override;
};

// Entering stops the player from walking. The scene, which gets the activity's state, allows it again.
class WorldBossEnterSocketHandler : public Handler<ProtocolType::PP_WORLD_BOSS_SCENE_ENTER> {
public:
    WorldBossEnterSocketHandler();

    static void enterScene() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;

private:
    HandOver<Ref<Record>> entry_;
};

// The rewards of one fight.
struct WorldBossAttackResultHandler : Handler<ProtocolType::PP_WORLD_BOSS_ATTACK_BOSS_RESULT> {
    void handlePackage(PackageIn& in) override;
};
