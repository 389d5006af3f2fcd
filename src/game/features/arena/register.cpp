/*
 * Hands the arena features to the registrar: the message handlers of the single arena, the heaven
 * tournament, the eight immortals and the duels, one template table, and the first requests of two
 * modules. The handlers themselves do their work later, when messages are sent or arrive.
 */
#include "game/features/arena/register.h"

#include "game/core/common/Registrar.h"
#include "game/core/module/ModuleType.h"
#include "game/features/arena/DuelMessages.h"
#include "game/features/arena/GodMessages.h"
#include "game/features/arena/HeavenMallTemplateList.h"
#include "game/features/arena/JJCMessages.h"
#include "game/features/arena/TheEightMessages.h"

void registerArena(Registrar& add)
{
    // The single arena
    add.handler<JJCAwardsSocketHandler>();
    add.handler<JJCArenaRewardSocketHandler>();
    add.handler<EnterJJCSocketHandler>();
    add.handler<JJCBuyTimesSocketHandler>();
    add.handler<JJCClearCDSocketHandler>();
    // The argument matters: with false the reply fills JJClist and emits ENTER_JJC, while the
    // default of true would make it open the arena's module.
    add.firstRequest(ModuleType::JJC, [] { EnterJJCSocketHandler::send(false); });

    // The heaven tournament
    add.table("HeavenMallTemplateList.txt", 9, HeavenMallTemplateList::setup);
    add.handler<GodInfoSocketHandler>();
    add.handler<GodPreListSocketHandler>();
    add.handler<GodRoomStartSocketHandler>();
    add.handler<GodTopSocketHandler>();
    add.handler<MyProphetSocketHandler>();
    add.handler<GodShopBuySockethandler>();
    add.handler<GodRoomInfoSocketHandler>();
    add.handler<GodBattleResultSocketHandler>();
    add.firstRequest(ModuleType::GOD, GodRoomInfoSocketHandler::send);

    // The eight immortals
    add.handler<ChallengeTheEightHandler>();
    // ChallengeTheEightHandler only sends; the outcome of the fight arrives here, under a code of
    // its own.
    add.handler<ChallengeTheEightResultHandler>();
    add.handler<FetchTheEightRewardHandler>();
    add.handler<GetTheEightInfoHandler>();
    add.handler<TheEightRefreshBossHandler>();
    add.handler<ExitSweepTheEightHandler>();
    add.handler<ResetTheEightHandler>();
    add.handler<StartSweepTheEightHandler>();
    add.handler<SweepAccTheEightHandler>();
    add.handler<SweepEndResultTheEightHandler>();
    add.handler<SweepResultTheEightHandler>();

    // Duels
    add.handler<QiecuoInviteHandler>();
    add.handler<QiecuoMsgHandler>();
    add.handler<QiecuoReplyHandler>();
    add.handler<QiecuoRequestHandler>();
}
