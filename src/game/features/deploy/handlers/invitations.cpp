// Links in the chat that invite: to a room, a guild, a wedding.

#include "game/features/deploy/handlers/invitations.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/notice.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/core/module/busy.h"
#include "game/core/module/modules.h"
#include "game/features/deploy/PromptTipUtil.h"
#include "game/features/deploy/handlers/handlers.h"
#include "game/features/dungeon/DungeonTables.h"
#include "game/features/dungeon/MultiDupType.h"
#include "game/features/guild/membership/ClubJoinMessages.h"
#include "game/features/guild/war/ClubBattleInfo.h"
#include "game/features/team/MultiAthMessages.h"
#include "game/features/team/MultiDupMessages.h"
#include "game/world/scene/MapTemplateList.h"

using namespace deploys;

namespace {

bool isBusy()
{
    // Each of these states blocks by itself and is tested before the parade, so a couple on parade
    // is still busy when, for example, a battle runs.
    if (!MapTemplateList::isInCommonScene() || game().isInBattleScene || busy::dungeonTeam() || busy::arenaTeam()
        || busy::towerSweep() || busy::escorting() || game().clubBattleInfo->isInClubBattleScene || busy::godRoom())
        return true;
    // For a couple on parade only the parade counts, not the modules that are open.
    if (busy::paradePresent()) return busy::paradeBlocks();
    // Reached only when no parade is present. These two are tests of sweeps that are under way in
    // a panel or module.
    return busy::sweepPanel() || moduleData(ModuleType::SAINT_BEAST, "isWiping").truth();
}

// `join` is told whether the player has left a double sit for it. Nothing is tested again after a question: the server
// decides.
void answerRoomLink(int systemId, std::string_view closedKey, std::function<void(bool gotUp)> join)
{
    // The order decides what the player reads: a closed system is reported before a busy state,
    // and the question about the double sit comes only when neither applies.
    if (!SystemOpenTemplateList::isOpen(systemId)) return notice(closedKey);
    if (isBusy()) return notice("qrov.common.canNotDoByState");
    // The callback may run after this function has returned, so it owns the join function. The
    // double sit is cancelled before join runs, so that the request for the room goes out after
    // the player was told to get up.
    askEndDoubleSit([join = std::move(join)](bool asked) {
        if (asked) tellScene(SceneModuleEvent::CANCEL_DOUBLE_SIT);
        join(asked);
    });
}

struct MultiAthInviteDeployHandler : BaseDeployHandler<DeployEventType::MULTI_ATH_INVITE> {
    void handler(DeployItemInfo& info) override
    {
        // Room and server flag are copied out of the info, because the answer to the question may
        // come after the handler has returned.
        const auto join = [room = toInt32(info.param1), acrossServers = toInt32(info.param2)](bool gotUp) {
            MultiAthWorldInviteResponseSocketHandler::send(room, acrossServers);
            // The prompt of the activity is withdrawn only if no double sit had to be left.
            if (!gotUp) PromptTipUtil::closeActivity(ModuleType::MULTI_ATHLETICS);
        };
        answerRoomLink(ModuleType::MULTI_ATHLETICS,
                       "qorv.core.data.deploys.deployHandlers.MultiAthInviteDeployHandler.lan0", join);
    }
};

struct ChatApplyJoinClubHandler : BaseDeployHandler<DeployEventType::CLUB_ALLPY_JOIN> {
    // A guild id can exceed 32 bits, so it is read with wideId and not with toInt32 like the other
    // parameters.
    void handler(DeployItemInfo& info) override { RequestJoinClubHandler::send(wideId(info.param1), true); }
};

struct MarryAskForInvitationDeployHandler : BaseDeployHandler<DeployEventType::MARRY_ASK_INVITATION> {
    void handler(DeployItemInfo& info) override
    {
        SetModuleUtils::addMarry({.panelId = ToMarryData::MARRY_ASK_INVITATION,
                                  .data = record({{"timeId", info.param1}, {"timeStam", info.param2}})});
    }
};

} // namespace

void MultiDupInviteDeployHandler::handler(DeployItemInfo& info)
{
    const auto search = [room = toInt32(info.param1), madeAt = toInt32(info.param2)] {
        MultiDupWorldSearchRoomSocketHandler::send(room, madeAt);
    };
    // The link carries the kind of dungeon but no dungeon id, so 0 is passed for it. Whether a
    // double sit was left makes no difference here.
    answerRoomLink(ModuleType::MULTI_INSTANCE, "qorv.core.data.deploys.deployHandlers.MultiDupInviteDeployHandler.lan0",
                   [search, kind = toInt32(info.param3)](bool) { inRoomCheck(kind, 0, search); });
}

void MultiDupInviteDeployHandler::inRoomCheck(int dupType, int copyId, Fn inRoomCallBack)
{
    if (MultiDupType::hasEnoughRest(dupType, copyId)) return inRoomCallBack();
    const bool isQixi = dupType == MultiDupType::QIXI;
    // These two kinds are not looked up in the table, so the refusal for trial dungeons cannot
    // apply to them; they always get the question.
    const auto* dungeon = isQixi || dupType == MultiDupType::CHILDREN ? nullptr : CopyTemplateList::getCopy(copyId);
    if (dungeon && dungeon->isTrial()) return notice("tarne.multiInstance.noTimeToTrialDip");
    // The callback now depends on the player's consent. A caller must not assume that it has run
    // when inRoomCheck returns.
    confirm(LanguageManager::getWord(isQixi ? "tarne.multiInstance.noTimeToQixiDup"
                                            : "qorv.instance.component.hall.RoomCell.lan2"),
            std::move(inRoomCallBack));
}

// The first handler is declared in the header, so that other code can call its inRoomCheck. The
// other three are local and reachable only through this registration.
void addInviteDeploys(Registrar& add)
{
    add.deploy<MultiDupInviteDeployHandler>();
    add.deploy<MultiAthInviteDeployHandler>();
    add.deploy<ChatApplyJoinClubHandler>();
    add.deploy<MarryAskForInvitationDeployHandler>();
}
