// Actions that take the player towards the target of a quest. The scene module does the walking.

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/common/notice.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/features/deploy/JSUtils.h"
#include "game/features/deploy/handlers/handlers.h"
#include "game/features/dungeon/DungeonPlaces.h"
#include "game/features/mall/BuyPanel.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/quest/CollectTables.h"
#include "game/features/quest/TaskItemList.h"
#include "game/features/quest/TaskMessages.h"
#include "game/features/tips/GuideTip.h"
#include "game/world/scene/MapTemplateList.h"
#include "game/world/scene/MonsterTables.h"
#include "game/world/scene/NpcTemplateList.h"

#include <cmath>

using namespace deploys;
using LanguageManager::getWord;

namespace {

// Shown when the target lies somewhere that the player can't walk to from the present map.
constexpr std::string_view noWayFromHere = "qorv.task.taskFindPathTip";

// The position in the records that carry a scene or map in param1: x is param2 and y is param3.
Point targetOf(const DeployItemInfo& info)
{
    return {info.param2, info.param3};
}

// --- To points and NPCs ---

// `param` is the walk request. Only links have one.
struct WalkDeployHandler : BaseDeployHandler<DeployEventType::WALK> {
    void handler(DeployItemInfo& info) override { tellScene(SceneModuleEvent::WALKTOPOINT, info.param); }
};

// Builds the walk request from the record's numbers, so it also works for records without a
// `param`. Nothing is set to run on arrival, and the distance 0 asks for a walk right up to the
// point.
struct WalkOnlyDeployHandler : BaseDeployHandler<DeployEventType::WALK_ONLY> {
    void handler(DeployItemInfo& info) override
    {
        tellScene(SceneModuleEvent::WALKTOPOINT, record({{"sceneId", info.param1},
                                                         {"target", targetOf(info)},
                                                         {"walkComplete", nullptr},
                                                         {"stopAtDistance", 0}}));
    }
};

void walkToNpc(int npcId)
{
    // From the open country the walk may lead to an NPC of another map. Elsewhere the NPC must be
    // on the current map. An unknown or unreachable NPC is passed over without a notice.
    const auto* npc = NpcTemplateList::getNpc(npcId);
    if (npc && (MapTemplateList::isInOpenCountry() || npc->sceneId == game().currentMapId()))
        tellScene(SceneModuleEvent::WALKTONPC, npcId);
}

struct TaskNpcDeployHandler : BaseDeployHandler<DeployEventType::TASK_NPC> {
    void handler(DeployItemInfo& info) override { walkToNpc(toInt32(info.param1)); }
};

// One quest of the beginners leaves its map by the second step of its accept list, and only then walks to the NPC.
struct SpecialTaskNpcDeployHandler : BaseDeployHandler<DeployEventType::SPECIAL_TASK_NPC> {
    static constexpr int questId = TaskItemList::SPECIAL_WALK_TASK;

    void handler(DeployItemInfo& info) override
    {
        // Does nothing in other client versions or for another quest, whose id would be in param2.
        if (game().clientVersion != CommonConfig::CLIENT_VERSION_3 || info.param2 != questId) return;
        const int npcId = toInt32(info.param1);
        const auto* quest = TaskTemplateList::getTaskTemplate(questId);
        // The second accept step is read just below, so the list must hold at least two.
        if (!NpcTemplateList::getNpc(npcId) || !quest || quest->acceptDeploys.size() < 2) return;

        const auto wayOut = quest->acceptDeploys[1];
        // param1 of that step is compared with the current map. A player who isn't on that map
        // walks at once, with no scene change to wait for.
        if (wayOut->param1 != game().currentMapId()) return walkToNpc(npcId);
        // Queued before the step below runs, so that the scene change it leads to finds the
        // callback in place. The lambda keeps its own copy of npcId, as it outlives this call.
        selfPlayer().sceneChangeCallBack->callBacks.emplace_back([npcId] {
            // Looked up when the scene has changed, not when the callback is queued, since the
            // quest may have been handed in by then. In that case there is no walk, and the queue
            // has to be moved on by hand.
            const auto task = game().taskInfo->getTask(questId);
            if (task && task->state() == TaskStateType::SUBMITED)
                selfPlayer().sceneChangeCallBack->excute(); // the turn goes to the next action
            else
                tellScene(SceneModuleEvent::WALKTONPC, npcId);
        });
        DeployEventManager::handle(wayOut);
    }
};

struct TaskCollectDeployHandler : BaseDeployHandler<DeployEventType::TASK_COLLECT> {
    void handler(DeployItemInfo& info) override
    {
        // A curDupId of -1 means that the player is in no dungeon. Inside one the request is
        // dropped without a notice, while an unknown collecting point below does get one.
        if (game().curDupId != -1) return;
        const int pointId = toInt32(info.param1);
        if (!CollectTemplateList::getCollect(pointId))
            return notice("qorv.core.data.deploys.deployHandlers.TaskCollectDeployHandler.lan0");
        tellScene(SceneModuleEvent::WALK_TO_CENTERCOLLECT, pointId);
    }
};

// --- To monsters and their dungeons ---

std::string doorMessage()
{
    return getWord("qorv.core.data.deploys.deployHandlers.TaskDupMonsterDeployHandler.lan0");
}

void walkToDungeon(int dupId)
{
    // -1 means that no door leads to this dungeon; then nothing happens and no notice is shown.
    const int door = DuplicateDoorTempList::getDoorByDupId(dupId);
    if (door == -1) return;
    tellScene(SceneModuleEvent::WALKTODUPDOOR,
              record({{"doorId", door}, {"showDup", true}, {"showDupId", dupId}, {"showMessage", doorMessage()}}));
}

// Finds the door as walkToDungeon does, but offers a jump point instead of sending the player on
// foot.
void openJumpPoint(int dupId)
{
    const int door = DuplicateDoorTempList::getDoorByDupId(dupId);
    if (door == -1) return;
    SetModuleUtils::addJumpPoint(record({{"id", door}, {"dupId", dupId}, {"isShow", true}, {"msg", doorMessage()}}));
}

struct TaskMonsterDeployHandler : BaseDeployHandler<DeployEventType::TASK_MONSTER> {
    void handler(DeployItemInfo& info) override
    {
        const int monsterId = toInt32(info.param1);
        const auto* monster = MonsterBattleTemplateList::getMonster(monsterId);
        if (!monster) return;
        // param2 is the distance to attack from, and NaN stands for a record that gives none: then
        // it is 1. Capturing by reference works because the lambda is called only before this
        // handler returns.
        const auto attack = [&] {
            tellScene(SceneModuleEvent::ATTACKMONSTER,
                      record({{"id", monsterId}, {"len", std::isnan(info.param2) ? 1 : info.param2}}));
        };

        // Tested first, since the monster's mapId can be the id of a dungeon. In the monster's own
        // dungeon the request names no monster.
        if (monster->mapId == game().curDupId) return tellScene(SceneModuleEvent::ATTACK_DUP_MONSTER);
        // Within the Dream Lake only monsters of the same map are attacked. For others nothing
        // happens, and the return keeps the player from being sent to a door.
        if (MapTemplateList::isInDreamLakeMap()) {
            if (monster->mapId == game().currentMapId()) attack();
            return;
        }
        if (!MapTemplateList::isInCommonScene()) return notice(noWayFromHere);
        // From a common scene a Dream Lake monster is attacked directly by its id. For the rest,
        // mapId is taken as a dungeon id and the walk goes to that dungeon's door.
        if (MapTemplateList::isDreamLakeMap(monster->mapId)) return attack();
        walkToDungeon(monster->mapId);
    }
};

// Inside the dungeon its monsters are attacked; from the open country `go` leads there.
template <int Type, void (*go)(int dupId)> struct DungeonDeployHandler : BaseDeployHandler<Type> {
    void handler(DeployItemInfo& info) override
    {
        const int dupId = toInt32(info.param1);
        // `go` is a template argument, and the two aliases below differ only in it and in their
        // type: one walks to the door, the other opens a jump point.
        if (MapTemplateList::isInOpenCountry()) return go(dupId);
        // Reached only outside the open country. Being in another dungeon than the named one ends
        // with a notice, as the player would have to leave first.
        if (dupId != game().curDupId) return notice(noWayFromHere);
        tellScene(SceneModuleEvent::ATTACK_DUP_MONSTER);
    }
};
using TaskDupMonsterDeployHandler = DungeonDeployHandler<DeployEventType::TASK_DUP_MONSTER, walkToDungeon>;
using TaskDupMonsterQuickOpenDeployHandler =
    DungeonDeployHandler<DeployEventType::TASK_DUP_MONSTER_QUICK_OPEN, openJumpPoint>;

// --- Teleport and quests ---

// `param` is what runs on arrival.
struct TaskTransferDeployHandler : BaseDeployHandler<DeployEventType::TASK_TRANSFER> {
    void handler(DeployItemInfo& info) override
    {
        // The two bars to teleporting, the spa and a running escort, are tested before the player
        // is offered anything.
        if (MapTemplateList::isInSpaMap()) return notice("qorv.common.specialScene");
        if (game().taskInfo->getTransportTask()) return notice("qorv.common.cannotUseTransfer");
        TransferBuyPanel::transferOrOffer(
            record({{"sceneId", info.param1}, {"target", targetOf(info)}, {"callBack", info.param}}));
    }
};

void acceptQuest(int questId)
{
    // 0 means that no quest is named, so the table isn't asked. An unknown id ends just as
    // quietly.
    const auto* quest = questId != 0 ? TaskTemplateList::getTaskTemplate(questId) : nullptr;
    if (!quest) return;
    // A needCopper of 0 means that the quest is free. Otherwise having exactly the price is
    // enough.
    if (quest->needCopper != 0 && selfPlayer().userMoney->copper < quest->needCopper)
        return notice("qorv.common.noCopperForTask");
    // Only one escort can run at a time. Its own tests come before the general checkCanAccept
    // because they tell the player the reason, whereas a failure there ends without a notice from
    // here.
    const bool isEscort = quest->isTransportTask();
    if (isEscort && game().taskInfo->getTransportTask()) return notice("qorv.common.inTransport");
    if (isEscort && selfPlayer().level() < quest->minLevel) return notice("qorv.common.transportNeedLevel");
    if (!game().taskInfo->taskStateChecker.checkCanAccept(*quest)) return;

    // Holds the quest id by value, since the confirmation of an escort may call it after this
    // function has returned. Other quests are accepted at once.
    const auto accept = [questId] { TaskAcceptSocketHandler::sendAccept(questId); };
    if (isEscort)
        confirm(getWord("qorv.common.autoChangeFightModel"), accept);
    else
        accept();
}

// The link doesn't name the quest: whichever escort is running is the one handed in.
void submitEscort()
{
    const auto escort = game().taskInfo->getTransportTask();
    if (!escort) return notice("qorv.common.noAcceptTransport");
    TaskSubmitSocketHandler::sendSubmit(escort->taskId);
}

struct TaskDeployHandler : BaseDeployHandler<DeployEventType::TASK> {
    // The values of param1 that choose an action. With 1 and 8, param2 is the quest or the
    // statistic; the others don't read it. A number not listed, such as 7, does nothing.
    enum : int { accept = 1, handInEscort = 2, endGuide = 6, statistics = 8, clubWarRewards = 9 };

    void handler(DeployItemInfo& info) override
    {
        switch (toInt32(info.param1)) {
        case accept:
            return acceptQuest(toInt32(info.param2));
        case handInEscort:
            return submitEscort();
        case endGuide:
            // The stored info is cleared as well as the visible tip, so the two don't disagree.
            game().setGuideTipInfo(nullptr);
            return GuideTip::getInstance().hide();
        case statistics:
            return StatUtils::doStat(toInt32(info.param2));
        case clubWarRewards:
            bus::task().emit(TaskModuleEvent::GET_CLUB_WAR_REWARDS);
            return;
        default:
            return;
        }
    }
};

struct AcceptTaskDeployHandler : BaseDeployHandler<DeployEventType::ACCEPT_TASK> {
    // Sends only the effect to the scene. Accepting a quest goes through TaskDeployHandler with
    // param1 = 1.
    void handler(DeployItemInfo&) override { tellScene(SceneModuleEvent::RAIN_EFFECT); }
};

// Quests have no text for such a tip.
using TaskTipDeployHandler = BaseDeployHandler<DeployEventType::TASK_TIP>;

} // namespace

// The handlers above are local to this file, so this list is the way they reach the registrar.
void addWalkDeploys(Registrar& add)
{
    add.deploy<WalkDeployHandler>();
    add.deploy<WalkOnlyDeployHandler>();
    add.deploy<TaskNpcDeployHandler>();
    add.deploy<SpecialTaskNpcDeployHandler>();
    add.deploy<TaskCollectDeployHandler>();
    add.deploy<TaskMonsterDeployHandler>();
    add.deploy<TaskDupMonsterDeployHandler>();
    add.deploy<TaskDupMonsterQuickOpenDeployHandler>();
    add.deploy<TaskTransferDeployHandler>();
    add.deploy<TaskDeployHandler>();
    add.deploy<AcceptTaskDeployHandler>();
    add.deploy<TaskTipDeployHandler>();
}
