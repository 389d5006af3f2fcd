/*
 * Holds the state of a guild war: the bracket, the fighting guilds, the players, the bosses and
 * the reward boxes. Each update stores its data first and then emits an event, so listeners find
 * the new state in place. Remaining times are worked out from stored start times at each call and
 * not counted down. Camps come from the bracket's current round, and the final places from its
 * last stage.
 */
#include "game/features/guild/war/ClubBattleInfo.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/rows.h"
#include "game/features/guild/ClubEvents.h"
#include "game/features/guild/clubHelpers.h"
#include "game/features/guild/war/ClubBattleConst.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "runtime/base/lists.h"

using namespace ClubBattleConst;

namespace {

constexpr int lastRound = 3;

}

// --- Guilds ---

int ClubBattleFightInfoItem::getSkillRestTime(int skillType) const
{
    // A skill without an entry has no use on record and is ready.
    if (!skills.contains(skillType)) return 0;
    return club::secondsLeft(skills.at(skillType).lastUseTime, getSkillCdTime(skillType));
}

ClubBattleFightInfoItem* ClubBattleFightInfo::getClubInfo(int64_t clubID) const
{
    return firstWith(clubInfos, &ClubBattleFightInfoItem::clubID, clubID);
}

ClubBattleFightInfoItem* ClubBattleFightInfo::myClubInfo() const
{
    return getClubInfo(selfPlayer().clubId);
}

void ClubBattleFightInfo::updateClubInfo(const Ref<ClubBattleFightInfoItem>& item)
{
    club::store(clubInfos, &ClubBattleFightInfoItem::clubID, item);
}

// --- Players ---

int ClubBattlePlayerInfo::camp() const
{
    // The camp is not stored with the player but looked up through the guild's pairing, so it
    // changes with currRound. It is 0 when the guild or its pairing is missing.
    const auto& bracket = game().clubBattleInfo->againstInfo;
    const auto* guild = bracket.getClubFightingInfo(clubID);
    const auto* pairing = guild ? guild->getRoundData(bracket.currRound) : nullptr;
    return pairing ? pairing->camp : 0;
}

int ClubBattlePlayerInfo::restRebornTime() const
{
    return club::secondsLeft(deadTime, REBORE_TIME);
}

ClubBattlePlayerInfo* ClubBattlePlayerList::getPlayer(int64_t userID) const
{
    return firstWith(playerList, &ClubBattlePlayerInfo::userID, userID);
}

ClubBattlePlayerInfo* ClubBattlePlayerList::selfInfo() const
{
    return getPlayer(selfPlayer().userId);
}

bool ClubBattlePlayerList::isInSameCamp(int64_t playerID) const
{
    const auto* self = selfInfo();
    const auto* other = getPlayer(playerID);
    // Without an entry for both players nothing is known, and the answer is no.
    if (!self || !other) return false;
    // Without the bracket, only members of the player's guild are known to be on the player's side.
    const int camp = self->camp();
    return camp == 0 ? self->clubID == other->clubID : camp == other->camp();
}

ClubBattlePlayerList::Players ClubBattlePlayerList::getClubMembersList(int64_t clubID) const
{
    Players members = playerList;
    // The id 0 stands for no filter and returns all players.
    if (clubID != 0) std::erase_if(members, [&](const auto& player) { return player->clubID != clubID; });
    return members;
}

ClubBattlePlayerList::Players ClubBattlePlayerList::getSelfClubTopMembersList(int num) const
{
    Players members = getClubMembersList(selfPlayer().clubId);
    // The score decides, and kills only break a tie: 50 points with 3 kills come before 50 points
    // with 1.
    sortBy(members, desc(&ClubBattlePlayerInfo::userSocre), desc(&ClubBattlePlayerInfo::killNum));
    // A negative num gives an empty list; cast without the max() it would become a huge size. The
    // min() keeps resize() from adding null entries when there are fewer members than asked for.
    members.resize(std::min(members.size(), static_cast<size_t>(std::max(num, 0))));
    return members;
}

void ClubBattlePlayerList::updatePlayerInfo(const Ref<ClubBattlePlayerInfo>& info)
{
    club::store(playerList, &ClubBattlePlayerInfo::userID, info);
}

// --- Rewards ---

bool ClubBattleRewardBoxPlayerInfo::isRewardBoxNumFull() const
{
    return rewardBoxNum >= REWARD_BOX_MAX_NUM;
}

const ClubBattleRewardBoxInfo::Players& ClubBattleRewardBoxInfo::getSortPlayerList()
{
    // Sorts the held list in place and returns a reference to it, so the order changes for whoever
    // else reads the list.
    sortBy(playerList, desc(&ClubBattleRewardBoxPlayerInfo::jiFen));
    return playerList;
}

ClubBattleRewardBoxPlayerInfo* ClubBattleRewardBoxInfo::setPlayerAssign(int64_t userID, int num)
{
    auto* member = firstWith(playerList, &ClubBattleRewardBoxPlayerInfo::userID, userID);
    // An unknown player changes nothing, and the result is nullptr.
    if (member) member->rewardBoxNum = num;
    return member;
}

// --- The war ---

bool ClubBattleInfo::isClubBattleStart() const
{
    return GameTime::currServerTime() > fightingStartTime;
}

int ClubBattleInfo::getFightingReadyRestTime() const
{
    // Counts from the same start as getFightingRestTime(), as getting ready is part of the fight:
    // 200 seconds after the start this is 0, while 1,600 of the 1,800 seconds remain.
    return club::secondsLeft(fightingStartTime, CLUB_FIGHTING_READY_TIME_LEN);
}

int ClubBattleInfo::getFightingRestTime() const
{
    return club::secondsLeft(fightingStartTime, CLUB_FIGHTING_TIME_LEN);
}

int ClubBattleInfo::getEnterClubBattlePrevRestTime() const
{
    // While the guilds are getting ready nobody has a wait of their own. After that each entry
    // starts one of 20 seconds.
    return getFightingReadyRestTime() > 0 ? 0 : club::secondsLeft(lastEnterClubBattleTime, ENTER_CLUB_BATTLE_PREV_TIME);
}

bool ClubBattleInfo::isBossSameCamp(int bossId, int64_t) const
{
    // A boss that is not in bossInfos counts as being on the player's side. For the others the
    // owning guild decides, not the camp.
    return !bossInfos.contains(bossId) || bossInfos.at(bossId).bossClubId == selfPlayer().clubId;
}

bool ClubBattleInfo::isAllRoundFinish() const
{
    const auto pairs = againstInfo.getRoundPairsList(lastRound);
    if (!pairs) return false;
    // getRoundPairsList() gave pairs, so each guild in them has data for the last stage and the
    // pointer needs no check. One undecided guild is enough for a no.
    for (const auto& pair : *pairs)
        for (const auto& guild : pair)
            if (guild->getRoundData(lastRound)->isUndecided()) return false;
    return true;
}

// The last stage's first pairing plays for the places 1 and 2, its second for 3 and 4, and so on.
std::optional<ClubBattleAgainstInfo::Guilds> ClubBattleInfo::getClubBattleOverRank() const
{
    const auto pairs = againstInfo.getRoundPairsList(lastRound);
    if (!pairs) return {};
    ClubBattleAgainstInfo::Guilds places;
    for (const auto& pair : *pairs) {
        // A pair that lacks a guild counts as undecided. The state of the first guild speaks for
        // both.
        const int state = pair.size() < 2 ? 0 : pair[0]->getRoundData(lastRound)->state;
        // Winners go before losers: if the second guild of the first pairing won, it takes place 1
        // and the first guild place 2. Any undecided pair ends the search with none, so a result
        // has all eight guilds.
        if (state == ClubBattleRound::firstWon)
            places.insert(places.end(), pair.begin(), pair.end());
        else if (state == ClubBattleRound::secondWon)
            places.insert(places.end(), pair.rbegin(), pair.rend());
        else
            return {};
    }
    return places;
}

void ClubBattleInfo::updateAgainstInfo(ClubBattleAgainstInfo::ByRank list)
{
    againstInfo.updateAgainstData(std::move(list));
    emit(ClubBattleDataEvent::UPDATE_AGAINST_INFO);
}

void ClubBattleInfo::updateClubFightingInfo(const Ref<ClubBattleFightInfoItem>& item)
{
    fightingInfo.updateClubInfo(item);
    emit(ClubBattleDataEvent::UPDATE_CLUB_FIGHTING_INFO, item);
}

void ClubBattleInfo::updatePlayerInfo(const Ref<ClubBattlePlayerInfo>& info)
{
    playersList.updatePlayerInfo(info);
    emit(ClubBattleDataEvent::UPDATE_PLAYER_INFO, info);
}

void ClubBattleInfo::updateBossInfo(int bossID, int64_t bossHp, int64_t bossClubId)
{
    // Replaces the whole entry, or creates it for a boss not seen before.
    bossInfos[bossID] = {.bossID = bossID, .bossHP = bossHp, .bossClubId = bossClubId};
    emit(ClubBattleDataEvent::UPDATE_BOSS_INFO);
}

void ClubBattleInfo::changeMyClubName(const std::string& name)
{
    // The bracket and the fight keep separate entries for the guild, and either may be missing.
    // Both need the new name before the event goes out.
    if (auto* inBracket = againstInfo.getMyClubFightingInfo()) inBracket->clubName = name;
    if (auto* inFight = fightingInfo.myClubInfo()) inFight->clubName = name;
    emit(ClubBattleDataEvent::UPDATE_MY_CLUB_NAME, name);
}

void ClubBattleInfo::changePlayerRewardBoxNum(int64_t userID, int num)
{
    emit(ClubBattleDataEvent::UPDATE_MY_CLUB_NAME, rewardInfo.setPlayerAssign(userID, num));
}
