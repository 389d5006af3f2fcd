/*
 * Answers what the player is doing by reading the state of the player, the features and the open
 * modules; it stores nothing itself. The two panel tests rely on data that a module publishes, so
 * they are false while that module isn't open. askEndDoubleSit() differs: it may show a dialog and
 * gives its answer through callbacks, possibly after it has returned.
 */
#include "game/core/module/busy.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/notice.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/modules.h"
#include "game/features/arena/GodInfo.h"
#include "game/features/marriage/MarryInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/team/TeamRoom.h"
#include "game/features/tower/LanguageMysteryPlace.h"
#include "game/features/tower/MysteryPlaceModel.h"
#include "game/features/tower/TowerInfo.h"

bool busy::escorting()
{
    return selfPlayer().transportInfo.isTransporting();
}

bool busy::dreamLakeEscort()
{
    return selfPlayer().dreamLakeInfo.isTransporting;
}

bool busy::dungeonTeam()
{
    return game().multiDupTeamData->inTeam();
}

bool busy::arenaTeam()
{
    return game().multiAthTeamData->inTeam();
}

bool busy::godRoom()
{
    return game().godInfo->isInRoom();
}

bool busy::towerSweep()
{
    // There may be no tower info yet, which counts as not sweeping.
    return game().towerInfo() && game().towerInfo()->isSweeping();
}

bool busy::sweepPanel()
{
    return moduleData(ModuleType::JUMP_POINT, "isWipeOutPanelOn").truth();
}

bool busy::towerPanel()
{
    return moduleData(ModuleType::TOWER, "isTowerPanelOn").truth();
}

bool busy::paradePresent()
{
    const auto& parade = game().marryInfo->marryWeedingParadeSceneInfo;
    return parade && parade->includesSelf();
}

bool busy::paradeBlocks()
{
    // This test also guarantees that the parade exists, so it has to come before the dereference
    // below.
    if (!paradePresent()) return false;
    const MarryParade& parade = *game().marryInfo->marryWeedingParadeSceneInfo;
    // A parade that hasn't started blocks only if the player is ready; in stages other than these
    // two it doesn't block.
    return parade.stage == MarryStageType::PARADE_STAGE_STARTED
           || (parade.stage == MarryStageType::PARADE_STAGE_UNSTART && parade.isSelfReady());
}

std::string busy::towerPanelRefusal()
{
    if (game().mysteryPlaceModel->inMysteryTower()) return std::string(LanguageMysteryPlace::OPERATE_FORBIDDEN);
    return LanguageManager::getWord("qorv.common.inTowerNAOP");
}

void askEndDoubleSit(std::function<void(bool asked)> yes, Fn no)
{
    // `yes` is called without a check and must be set; `no` may be empty.
    if (!game().isDoubleSit) return yes(false);
    alert({.text = LanguageManager::getWord("qorv.scene.sureBreakDoubleSit"),
           .title = LanguageManager::getAlertTitle(),
           .flags = MAlertFlag::OK | MAlertFlag::CANCEL,
           .close = [yes = std::move(yes), no = std::move(no)](CloseResult answer) {
               if (answer.detail == MAlertFlag::OK)
                   yes(true);
               else if (no)
                   no();
           }});
}
