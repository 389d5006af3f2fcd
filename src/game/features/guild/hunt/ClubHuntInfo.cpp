/*
 * Runs the hunt's countdowns and keeps the states of players and monsters on its map. The reborn
 * countdown hangs on the frame clock: setRebornTime joins or leaves it, and update counts down and
 * ends by calling setRebornTime(0), so the same event marks start and end. The map's states live
 * outside the model and last until resetClubHuntData.
 */
#include "game/features/guild/hunt/ClubHuntInfo.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/texts.h"
#include "game/features/guild/clubHelpers.h"
#include "runtime/base/lists.h"

#include <map>

void ClubHuntInfo::setCDTime(int cd1, int cd2, int cd3, int cd4)
{
    write(skillCdTime, {cd1, cd2, cd3, cd4}, UPDATA_CD_TIME);
}

int ClubHuntInfo::getHuntLeftTime() const
{
    return club::difference(closeTime, GameTime::currServerTime());
}

int ClubHuntInfo::getHuntReadyLeftTime() const
{
    constexpr int fightLength = 1800;
    // With 2,000 seconds left the fight begins in 200; with 1,700 left the result is −100.
    return club::difference(getHuntLeftTime(), fightLength);
}

void ClubHuntInfo::setRebornTime(int seconds)
{
    const Ref<ClubHuntInfo> held(this); // the frame clock may be the last to hold it
    rebornSeconds_ = seconds;
    // Drops the part of a second that an earlier countdown left, so that the new one starts with a
    // full second.
    gathered_ = 0;
    if (seconds > 0)
        api().tickManager->addTick(this);
    else
        api().tickManager->removeTick(this);
    emit(UPDATE_CLUB_HUT_REBORN_STATU);
}

void ClubHuntInfo::update(int, double dt)
{
    gathered_ += toInt32(dt);
    // Takes off whole seconds and carries the rest: 700 gathered plus a frame of 500 makes 1,200,
    // which takes off 1 and keeps 200.
    rebornSeconds_ -= gathered_ / 1000;
    gathered_ %= 1000;
    if (rebornSeconds_ <= 0) setRebornTime(0);
}

namespace ClubHuntScene {

namespace {

struct States {
    std::map<PlayerKey, int> players;
    std::map<int, int> monsters;
    std::map<int, int> lives; // percent
};
PerGame<States> states;

template <class Key> int valueOr(const std::map<Key, int>& values, const Key& key, int otherwise)
{
    return values.contains(key) ? values.at(key) : otherwise;
}

} // namespace

int getClubHuntPlayerStatu(int64_t playerId, const std::string& platform)
{
    return valueOr(states->players, {playerId, platform}, -1);
}

void setClubHuntPlayerStatu(int64_t playerId, int statu, const std::string& platform)
{
    // An existing entry is left as it is here, so that its old state can still be compared with
    // the new one.
    const auto [hunter, isNew] = states->players.try_emplace({playerId, platform}, statu);
    if (isNew || !changed(hunter->second, statu)) return;
    bus::scene().emit(SceneModuleEvent::CLUB_HUNT_PLAYER_STATE_CHANGE,
                      record({{"id", playerId}, {"state", statu}, {"platform", platform}}));
}

int getClubHuntMonsterStatu(int monsterId)
{
    return valueOr(states->monsters, monsterId, -1);
}

void setClubHuntMonsterStatu(int monsterId, int statu)
{
    states->monsters[monsterId] = statu;
}

int getClubHuntMonsterLife(int monsterId)
{
    return valueOr(states->lives, monsterId, 100);
}

void setClubHuntMonsterLife(int monsterId, int life)
{
    states->lives[monsterId] = life;
}

void resetClubHuntData()
{
    states() = {};
}

} // namespace ClubHuntScene
