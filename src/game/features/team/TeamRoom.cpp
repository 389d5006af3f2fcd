/*
 * Keeps the state that dungeon and arena rooms share, and adds what differs. Server updates fill
 * the public fields from outside; the methods derive answers from them, and clear() empties them
 * once the player has left. The invite time counts down by ticks, while the leaving mark is
 * compared with the clock whenever it is asked for.
 */
#include "game/features/team/TeamRoom.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/common/rows.h"
#include "game/features/dungeon/DungeonTables.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/team/MultiDupMessages.h"
#include "runtime/base/clock.h"
#include "runtime/base/numbers.h"

#include <optional>

TeamRoom::TeamRoom() = default;
TeamRoom::~TeamRoom() = default;

void TeamRoom::init()
{
    bus::common().on(CommonModuleEvent::RECONNECT_SUCCESS, this, &TeamRoom::reconnected);
}

bool TeamRoom::isStaying() const
{
    return inTeam() && clock::millis() >= leavingUntil_;
}

void TeamRoom::setLeaving(bool leaving)
{
    constexpr int64_t longestWait = 5000;
    leavingUntil_ = leaving ? clock::millis() + longestWait : 0;
}

bool TeamRoom::isSelfLeader() const
{
    return leaderId != 0 && leaderId == selfPlayer().userId;
}

TeamPlayerInfo* TeamRoom::member(int64_t userId) const
{
    return firstWith(playerList, &TeamPlayerInfo::userId, userId);
}

void TeamRoom::setInviteTime(int milliseconds)
{
    inviteTime_ = milliseconds;
    // A value of 0 needs no removal here: a tick still running removes itself in the next
    // update().
    if (milliseconds > 0) api().tickManager->addTick(this);
}

void TeamRoom::update(int, double dt)
{
    // With 40 ms left, a step of 50 gives 0 and not −10, so the test below ends the tick.
    inviteTime_ = toInt32(std::max(inviteTime_ - dt, 0.0));
    if (inviteTime_ == 0) api().tickManager->removeTick(this);
}

void TeamRoom::empty()
{
    roomId = playerNum = inviteTime_ = 0;
    leaderId = 0;
    playerList.clear();
    psd.clear();
    needPsd = isStart = isAutoReady = false;
    // A mark left standing would make isStaying() false in the next room for up to 5 s.
    setLeaving(false);
    api().tickManager->removeTick(this);
}

// --- For a dungeon ---

int MultiDupTeam::copyId() const
{
    return copyTemplate ? copyTemplate->copyId : 0;
}

int MultiDupTeam::minLevel() const
{
    // Stays unset until a member is found. Free slots are skipped: levels 42 and 38 with a gap
    // between them give 38.
    std::optional<int> lowest;
    for (const auto& player : playerList)
        if (player && (!lowest || player->level() < *lowest)) lowest = player->level();
    return lowest.value_or(0);
}

void MultiDupTeam::clear()
{
    empty();
    copyTemplate = nullptr;
    MultiDupRequestLeaderSocketHandler::dropApplications();
    bus::scene().emit(SceneModuleEvent::TEAM_INFO_UPDATE);
}

// --- For the arena ---

int MultiAthTeam::getSelfReadyState() const
{
    const auto* self = member(selfPlayer().userId);
    return self ? self->readyState : -1;
}

void MultiAthTeam::clear()
{
    empty();
    bus::scene().emit(SceneModuleEvent::TEAM_INFO_UPDATE, TeamType::MULTI_ATH);
}
