/*
 * Keeps the parade that the server describes and walks the player along its route if the player is
 * groom or bride. The info message replaces or ends the parade, the update message changes
 * readiness and stage, and either can start a ParadeWalk. The walk alternates between stay(),
 * which sets a timer and reports the waypoint, and walk(), which asks the scene to move the player
 * and names stay() as the callback on arrival. The parade may end between two steps, so each step
 * looks up currentParade() again.
 */
#include "game/features/marriage/ParadeMessages.h"

#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/timers.h"
#include "game/core/common/ObjectUtil.h"
#include "game/core/common/PerGame.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/net/readList.h"
#include "game/core/net/whenConnected.h"
#include "game/features/marriage/MarryInfo.h"
#include "runtime/base/Callback.h"
#include "runtime/base/lists.h"

using MarryStageType::PARADE_STAGE_STARTED;

namespace {

// Returns the slot itself, so that callers can fill or empty it. It is null while there is no
// parade.
Ref<MarryWeddingParadeSceneInfo>& currentParade()
{
    return game().marryInfo->marryWeedingParadeSceneInfo;
}

// Lets the candy count be stored before the parade is known. The record made for it has stage 0
// and no couple, so identity() gives guest.
Ref<MarryWeddingParadeSceneInfo> currentOrNewParade()
{
    if (!currentParade()) currentParade() = create<MarryWeddingParadeSceneInfo>();
    return currentParade();
}

// The condition looks up the parade each time it is called instead of capturing one that may have
// ended since.
void showParadeView()
{
    SetModuleUtils::addMarry({.panelId = ToMarryData::PARADE_SCENE_VIEW},
                             [] { return currentParade() && currentParade()->isSelfReady(); });
}

MarryWeddingPath readWaypoint(PackageIn& in)
{
    MarryWeddingPath waypoint;
    waypoint.mapId = in.readInt();
    waypoint.point.x = in.readInt();
    waypoint.point.y = in.readInt();
    // A negative stay becomes 0, so stay() never sets a timer with a delay below 0.
    waypoint.stayTime = std::max(in.readInt(), 0);
    return waypoint;
}

// Builds a separate value, which leaves the current parade untouched until the whole message is
// read. A negative path index becomes 0, the start of the route.
MarryParade readParade(PackageIn& in)
{
    MarryParade parade;
    parade.id = in.readByte();
    parade.type = in.readByte();
    parade.groomId = in.readNumber();
    parade.groomName = in.readString();
    parade.groomCareer = in.readByte();
    parade.brideId = in.readNumber();
    parade.brideName = in.readString();
    parade.brideCareer = in.readByte();
    parade.stage = in.readByte();
    parade.isGroomReady = in.readBoolean();
    parade.isBrideReady = in.readBoolean();
    parade.paradePaths = readList(in, readWaypoint);
    parade.groomPathIndex = std::max(in.readByte(), 0);
    parade.bridePathIndex = std::max(in.readByte(), 0);
    return parade;
}

// The player's way along the route: report the waypoint, stay, walk to the next one. Its timer and the scene hold it
// weakly, so it ends when another takes its place.
class ParadeWalk : public Object {
public:
    // Waits at the furthest waypoint reached so far. When the stay is over, the timer goes on to
    // walk().
    void stay()
    {
        const auto index = waypoint(0);
        if (!index) return;
        afterInGame(currentParade()->paradePaths[*index].stayTime, Callback<>(this, &ParadeWalk::walk));
        // The index is captured by value, so the report names this waypoint even if it goes out
        // after the walk has moved on.
        whenConnected([at = static_cast<int>(*index)] { MarryWeddingParadePathUpdateHandler::send(at); });
    }

private:
    // Moves the player's own index forward before the walking starts. The stay() on arrival then
    // finds the new waypoint with waypoint(0) and reports that one.
    void walk()
    {
        const auto index = waypoint(1);
        if (!index) return;
        MarryParade& parade = *currentParade();
        // waypoint() has already ruled out a guest, so whoever is not the groom is the bride.
        const bool isGroom = parade.identity() == MarryIdentityType::IDENTITY_GROOM;
        (isGroom ? parade.groomPathIndex : parade.bridePathIndex) = static_cast<int>(*index);

        const MarryWeddingPath& next = parade.paradePaths[*index];
        bus::scene().emit(SceneModuleEvent::WALKTOPOINT,
                          record({{"sceneId", next.mapId},
                                  {"target", next.point},
                                  {"walkComplete", functionOf(Callback<>(this, &ParadeWalk::stay))},
                                  {"stopAtDistance", 0}}));
    }

    // Returns the waypoint that lies `ahead` places beyond the furthest that either of the two has reached. Returns
    // none when the walk has to end: the player has no parade any more, or the route is over, which the server is told.
    static std::optional<size_t> waypoint(size_t ahead)
    {
        const auto& parade = currentParade();
        if (!parade || !parade->includesSelf()) return std::nullopt;
        // With indexes 2 and 3, `ahead` 1 gives 4. A route of five waypoints goes on there; one of
        // four is over, since its last index is 3. An empty route is over at once.
        const size_t index = static_cast<size_t>(std::max({parade->groomPathIndex, parade->bridePathIndex, 0})) + ahead;
        if (index < parade->paradePaths.size()) return index;
        whenConnected(MarryWeddingParadeEndHandler::send);
        return std::nullopt;
    }
};

// The reference that keeps the walk alive between its steps. Clearing it, as the end of a parade
// does, stops the walk too.
PerGame<Ref<ParadeWalk>> runningWalk;

} // namespace

void MarryWeddingParadeInfoHandler::handlePackage(PackageIn& in)
{
    if (in.readByte() == 0) {
        // The slot is emptied first, so listeners of the event below find no parade. The old
        // record is held just long enough to ask whether the player was groom or bride.
        const auto ended = std::exchange(currentParade(), nullptr);
        runningWalk() = nullptr;
        if (ended && ended->includesSelf()) game().setMapClickEnable(true);
        bus::marry().emit(MarryModuleEvent::PARADE_STAGE_UPDATE);
        return;
    }
    MarryParade told = readParade(in);
    const auto parade = currentOrNewParade();
    // Assigns only the MarryParade part. The candy and love counts live in the derived record and
    // would be lost if a new one took its place.
    static_cast<MarryParade&>(*parade) = std::move(told);
    bus::marry().emit(MarryModuleEvent::PARADE_STAGE_UPDATE);
    // A guest, or a partner who is not ready, gets neither the view nor a walk.
    if (!parade->isSelfReady()) return;
    showParadeView();
    // Picks up a parade that is already under way, from the furthest waypoint reached.
    if (parade->stage == PARADE_STAGE_STARTED) MarryWeddingParadeUpdateHandler::doParade();
}

void MarryWeddingParadeUpdateHandler::doParade()
{
    // The slot takes the new walk, which ends an older one, before the first step. The local
    // reference keeps the walk alive during stay(), whatever happens to the slot.
    const auto walk = runningWalk() = create<ParadeWalk>();
    walk->stay();
}

void MarryWeddingParadeUpdateHandler::handlePackage(PackageIn& in)
{
    const auto parade = currentParade();
    // Without a parade there is no couple or route to apply the update to.
    if (!parade) return;
    const int stage = in.readByte();
    const bool groomReady = in.readBoolean();
    const bool brideReady = in.readBoolean();

    // Both flags are updated in statements of their own. Inside the || below, a change of the
    // groom's flag would skip the call for the bride's, and her new value would be lost.
    const bool groomChanged = changed(parade->isGroomReady, groomReady);
    const bool brideChanged = changed(parade->isBrideReady, brideReady);
    if ((groomChanged || brideChanged) && parade->isSelfReady()) showParadeView();
    // No other stage is taken from this message.
    if (stage == PARADE_STAGE_STARTED && changed(parade->stage, stage) && parade->includesSelf()) doParade();
    bus::marry().emit(MarryModuleEvent::PARADE_STAGE_UPDATE);
}

void MarryWeddingParadeGiveCandyCountHandler::handlePackage(PackageIn& in)
{
    // Read first, so that the record is not made before the count is known.
    const int left = in.readInt();
    currentOrNewParade()->giveCandyCount = left;
    bus::marry().emit(MarryModuleEvent::MARRY_PARADE_GIVE_CANDY_UPDATE);
}
