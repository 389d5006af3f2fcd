/*
 * Connects the soul feature to the game by handing the registrar its three tables, each with the
 * function that reads it, and its message handlers.
 */
#include "game/features/soul/register.h"

#include "game/core/common/Registrar.h"
#include "game/features/soul/SoulMessages.h"
#include "game/features/soul/SoulTables.h"

void registerSoul(Registrar& add)
{
    // Each file name must stay with its own setup function, since the three read different
    // columns.
    add.table("SoulTemplateList.txt", 6, SoulTemplateList::setup);
    add.table("SoulExpTemplateList.txt", 6, SoulExpTemplateList::setup);
    add.table("SoulImmortalTemplateList.txt", 6, SoulImmortalTemplateList::setup);

    add.handler<CatchSoulHandler>();
    add.handler<ConjureImmortalHandler>();
    add.handler<ExchangeSoulHandler>();
    add.handler<ExpandSoulBagHandler>();
    add.handler<GetSoulInfoHandler>();
    add.handler<LockSoulHandler>();
    add.handler<OneKeyCatchSoulHandler>();
    add.handler<OneKeyMergeSoulHandler>();
    add.handler<OneKeyPickupSoulHandler>();
    add.handler<OneKeySellSoulHandler>();
    add.handler<OneKeyTakeOffSoulHandler>();
    // This handler has a field of its own, in which the latest result waits for the soul module.
    add.handler<HighSpeedHuntHandler>();
    add.handler<PickupSoulHandler>();
    add.handler<ResolveSoulHandler>();
    add.handler<SellSoulHandler>();
    add.handler<SoulErrorRetHandler>();
    add.handler<SoulMoveHandler>();
    // Also brings the answer to requests such as SoulMoveHandler and LockSoulHandler, which
    // declare no handlePackage themselves.
    add.handler<UpdateSoulBagHandler>();
    add.handler<UpdateSoulCatchListHandler>();
    add.handler<UpdateSoulFragmentHandler>();
    add.handler<UpdateSoulConjureCount>();
    add.handler<GetPlayerSoulInfoHandler>();
}
