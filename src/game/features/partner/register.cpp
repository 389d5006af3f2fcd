/*
 * Connects the partner feature to the game: its five tables with the functions that load them, its
 * three message handlers, and the first request of the formation module.
 */
#include "game/features/partner/register.h"

#include "game/core/common/Registrar.h"
#include "game/core/module/ModuleType.h"
#include "game/features/partner/PartnerMessages.h"
#include "game/features/partner/PartnerTables.h"
#include "game/features/player/SelfPlayerInfo.h"

void registerPartner(Registrar& add)
{
    add.table("PartnerTemplateList.txt", 1, PartnerTemplateList::setup);
    add.table("PartnerGiftGrowTemplateList.txt", 7, GiftGrowTemplateList::setup);
    add.table("PartnerGiftTemplateList.txt", 7, PartnerGiftTemplateList::setup);
    add.table("PartnerInheritCostTemplateList.txt", 8, PartnerInheritCostTemplateList::setup);
    add.table("MatrixOpenLvTemplateList.txt", 7, MatrixOpenTemplateList::setup);

    add.handler<PartnerAddSocketHandler>();
    add.handler<UpdatePartnerInfoSocketHandler>();
    add.handler<MatrixGetListSocketHandler>();

    // Passes false so that the reply marks the player's own partners instead of going to the
    // panel. The player's id is read when the request runs, not at registration.
    add.firstRequest(ModuleType::MATRIX, [] { MatrixGetListSocketHandler::sendGetList(selfPlayer().userId, false); });
}
