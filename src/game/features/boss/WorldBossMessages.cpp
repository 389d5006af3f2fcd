/*
 * Reacts to three server messages about the world boss. The start message raises the activity
 * icon, and the result message turns rewards into a queued panel. A successful entry is packed
 * into a record and put into entry_, whose callback emits it on the scene bus.
 */
#include "game/features/boss/WorldBossMessages.h"

#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/common/numberedNotices.h"
#include "game/features/activity/ActivityIconData.h"
#include "game/features/activity/ActivityIconType.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/result/resultPanels.h"

void WorldBossStartSocketHandler::handlePackage(PackageIn&)
{
    showIcon(ActivityIconType::WORLDBOSS);
}

// entry_ gets its gate and its callback once, here. handlePackage() just puts records in.
WorldBossEnterSocketHandler::WorldBossEnterSocketHandler()
    : entry_(sceneGate(),
             [](const Ref<Record>& state) { bus::scene().emit(SceneModuleEvent::WORLDBOSS_SCENE_ENTER, state); })
{
}

void WorldBossEnterSocketHandler::handlePackage(PackageIn& in)
{
    constexpr int entered = 1;
    constexpr Words word{"qorv.core.socketHandlers.worldBoss.WorldBossEnterSocketHandler."};

    const int result = in.readInt();
    // This stands before the return so that a refusal can still be reported. The success value 1
    // lies outside the range 2 to 5.
    noticeNumbered(result, word, {.first = 2, .last = 5});
    if (result != entered) return;

    // Each read below takes the next field of the packet, so the order of these lines is part of
    // the protocol.
    const auto state = record({{"result", result}});
    state->set("activityId", in.readInt());
    state->set("growthLv", in.readInt());
    state->set("startTime", in.readNumber());
    state->set("closeTime", in.readNumber());
    state->set("rebornTime", in.readNumber());
    state->set("autoFight", in.readBoolean());
    state->set("inpsirationTime", in.readInt());
    state->set("bossCurHp", in.readNumber());
    state->set("percentAward", in.readByte());
    state->set("autoRun", in.readBoolean());
    // Walking is stopped before the state is handed over. The other way round, a scene that gets
    // the state at once and allows walking would be overruled here.
    selfPlayer().setCanWalk(false);
    entry_.put(state);
}

void WorldBossAttackResultHandler::handlePackage(PackageIn& in)
{
    auto rewards = readRewards(in, Amount::wide);
    queueResult(create<PveBattleResultPanel>(PveBattleResultPanel::WORLD_BOSS), std::move(rewards));
}
