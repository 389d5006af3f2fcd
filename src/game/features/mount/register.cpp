/*
 * Connects the mount feature, with its beads, wings and fashion, to the rest of the game through
 * one Registrar. It names the loader for each data file, the handlers for the server's messages
 * and the request that the ride module starts with. The loaders are passed as functions and none
 * of them is called here.
 */
#include "game/features/mount/register.h"

#include "game/core/common/Registrar.h"
#include "game/core/module/ModuleType.h"
#include "game/features/mount/FashionMessages.h"
#include "game/features/mount/FashionTemplateList.h"
#include "game/features/mount/MountBeadTables.h"
#include "game/features/mount/RideMessages.h"
#include "game/features/mount/RideTables.h"
#include "game/features/mount/WingTables.h"
#include "game/features/player/SelfPlayerInfo.h"

void registerMount(Registrar& add)
{
    // A file and its loader must stay paired: loaders take columns by position and would misread
    // another file's rows. The names are no sure guide, as the transform file of mounts fills the
    // look cards.
    add.table("MountTemplateList.txt", 6, RideTemplateList::setData);
    add.table("MountLevelUpTemplateList.txt", 6, RideUpLevTemplateList::setData);
    add.table("MountTransformTemplateList.txt", 6, RideStyleCardTemplateList::setData);
    add.table("MountGrowthValueTemplateList.txt", 6, RideGrowTemplateList::setData);
    add.table("MountBeadTemplateList.txt", 8, RideBeadTemplateList::setData);
    add.table("MountBeadLevelTemplateList.txt", 8, RideBeadLevTemplateList::setData);
    add.table("MountBeadStageTemplateList.txt", 8, RideBeadStageTemplateList::setData);
    add.table("MountPracticeTemplateList.txt", 8, RidePractiseTemplateList::setData);
    add.table("MountPracticeLevelTemplateList.txt", 8, RidePractiseLevelTemplateList::setData);
    add.table("WingLevelUpList.txt", 7, WingLevelUpList::setup);
    add.table("WingTransformList.txt", 10, WingTransformTemplateList::setup);
    add.table("FashionTemplateList.txt", 9, FashionTemplateList::setData);
    add.table("WardrobeUpgradeList.txt", 9, WardrobeUpgradeList::parseData);

    add.handler<RideInfoSocketHandler>();
    add.handler<RideInfoErrorHandler>();
    add.handler<RideShowSocketHandler>();
    add.handler<OpenStyleCardSocketHandler>();
    add.handler<RideBattlePowerUpdateHandler>();
    add.handler<MoveRideBeadHandler>();
    add.handler<UpgradeRideBeadHandler>();
    add.handler<FashionInfoUpdateHandler>();
    add.handler<WardrobeUpSocketHandler>();
    add.handler<FashionPlayerReferHandler>();

    // The user id is read inside the lambda, so it is the one at the time of the request and not
    // at registration.
    add.firstRequest(ModuleType::RIDE, [] { RideInfoSocketHandler::send(selfPlayer().userId); });
}
