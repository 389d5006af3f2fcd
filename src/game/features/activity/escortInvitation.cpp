/*
 * Invites the player to the escort with a box that gives its hours, its NPC and its reward factor,
 * and acts on the answer. The OK button and one link in the text lead there on foot, the other
 * link by teleport. All ways pass maySetOut() first, which tells the player why when it refuses.
 * The version without a parameter only finds the NPC that gives the quest and hands over to the
 * other.
 */
#include "game/features/activity/escortInvitation.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/GameTime.h"
#include "game/core/common/ObjectUtil.h"
#include "game/core/common/characters.h"
#include "game/core/common/notice.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/loader/ILoaderApi.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/busy.h"
#include "game/core/service/ILayerManager.h"
#include "game/core/service/PathManager.h"
#include "game/core/text/DateUtil.h"
#include "game/features/activity/ActivityIconData.h"
#include "game/features/activity/ActivityIconType.h"
#include "game/features/activity/ActivityTables.h"
#include "game/features/activity/captions.h"
#include "game/features/deploy/DeployEventManager.h"
#include "game/features/hud/SetBuffIcon.h"
#include "game/features/mall/BuyPanel.h"
#include "game/features/player/PlayerCodes.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/quest/TaskTemplateInfo.h"
#include "game/widgets/ui/art.h"
#include "game/widgets/ui/panel/MAlert.h"
#include "game/world/scene/NpcTemplateList.h"
#include "runtime/base/numbers.h"
#include "runtime/event/types.h"

namespace {

constexpr int doubleRewardBuff = 318018;

// Names the start and the end of the escort that runs now; of several, that with the lowest timer id counts. When none
// runs, both are the present time.
std::string timeWindow()
{
    // Read once, so that the search and both fallback times use the same moment.
    const Date now = GameTime::currServerDate();
    const AllActivityDataInfo* running = nullptr;
    // The result doesn't depend on the order of the list: if the entries with timer ids 12 and 7
    // both run now, 7 wins.
    for (const auto& entry : AllActivityDataList::list())
        if (entry.belongsTo(ActivityIconType::YUNBIAO) && GameTime::isDayTimeIn(now, entry.startDate, entry.endDate)
            && (!running || entry.timer_id < running->timer_id))
            running = &entry;
    return iconWord("lan6", DateUtil::toTimeString(running ? running->startDate : now, "hh:mm"),
                    DateUtil::toTimeString(running ? running->endDate : now, "hh:mm"));
}

std::string rewardFactor()
{
    // One of the two is enough for 2.0, and both together give no more. The value is only text for
    // the box.
    return hasIcon(ActivityIconType::SUMMER_WELFARE) || SetBuffIcon::getById(doubleRewardBuff) != -1 ? "2.0" : "1.5";
}

// This is checked when the player answers, because the box may have been open for long.
bool maySetOut()
{
    // The checks exclude each other, so that a refusal shows exactly one notice.
    if (busy::escorting())
        notice("qorv.common.transportIsTransporting");
    else if (selfPlayer().freeCount(FreeInfoConst::ESCORT_COUNT) >= PlayerConfig::ESCORTS_A_DAY)
        notice("qorv.common.transportMaxCount");
    else
        return true;
    return false;
}

void walkTo(int npcId)
{
    bus::scene().emit(SceneModuleEvent::WALKTONPC, npcId);
}

void teleportTo(int npcId)
{
    // The template supplies the scene and the landing point; for an unknown id nothing happens.
    const auto* npc = NpcTemplateList::getNpc(npcId);
    if (!npc) return;
    // The teleport ends at the transfer point, not at the NPC. This action is kept by value and
    // handled on arrival to cover the rest.
    const auto lastSteps = DeployItemInfo::make(DeployEventType::TASK_NPC, npcId);
    const auto arrived = functionOf([lastSteps] { DeployEventManager::handle(lastSteps); });
    TransferBuyPanel::transferOrOffer(
        record({{"sceneId", npc->sceneId}, {"target", npc->getTransPoint()}, {"callBack", arrived}}));
}

} // namespace

void showEscortInvitation()
{
    const auto* quest = TaskTemplateList::getTaskTemplate(CategoryType::TRANSPORT_TASK);
    if (!quest) return noticeText(iconWord("lan4"));
    // Picks the version below that takes an NPC id.
    showEscortInvitation(toInt32(quest->acceptNpc));
}

void showEscortInvitation(int npcId)
{
    const auto* npc = NpcTemplateList::getNpc(npcId);
    if (!npc) return noticeText(iconWord("lan5"));

    const std::string transferIcon = api().loaderAPI->addCode(api().pathManager->getOtherIconPath("transferIcon"), 0);
    AlertOptions options;
    // The hours and the factor are worked out now and stay as they are while the box is open.
    options.text = LanguageManager::getWord("qorv.common.transportActivity", timeWindow(), npc->name, transferIcon,
                                            rewardFactor());
    options.titleObject = ui::makeArt("shared.pubImage47");
    options.flags = MAlertFlag::OK | MAlertFlag::CANCEL;
    options.textAlign = "left";
    options.close = [npcId](CloseResult answer) {
        // maySetOut() comes second, so that a player who cancels gets no notice.
        if (answer.detail == MAlertFlag::OK && maySetOut()) walkTo(npcId);
    };

    // The box is a panel of the scene, so that it neither waits for other message boxes nor holds them up.
    const auto box = create<ui::MAlert>(std::move(options));
    api().layerManager->addScenePanel(box.get(), ModuleType::TRANSPORT);
    // The text has to receive the mouse for its links to work.
    box->setTextMouseEnable(true);
    // The handler holds a bare pointer, because a Ref kept in the box's own listener would keep
    // the box alive for good.
    box->on(ev::link, [shown = box.get(), npcId](TextEvent& link) {
        // Closes the box first, so that it goes even when the player may not set out.
        shown->dispose();
        if (!maySetOut()) return;
        if (link.text == "npcClick") walkTo(npcId);
        if (link.text == "transferClick") teleportTo(npcId);
    });
}
