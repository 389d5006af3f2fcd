/*
 * Decodes the tournament's replies into GodInfo and announces them through its events; the battle
 * result instead goes to the queue of result panels. Handlers store their data before they emit,
 * so listeners can read it at once. Matching needs extra state, since its reply doesn't name the
 * new status: send() counts the open requests and the reply handler uses them up.
 */
#include "game/features/arena/GodMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/notice.h"
#include "game/core/net/readList.h"
#include "game/core/service/Words.h"
#include "game/features/arena/GodInfo.h"
#include "game/features/arena/GodPlayerInfo.h"
#include "game/features/player/PackageUtil.h"
#include "game/features/result/resultPanels.h"

namespace {

using LanguageManager::getWord;

// Who it is, across servers.
void readIdentity(PackageIn& in, GodPlayerInfo& player)
{
    // The reads follow the order of the package, so they can't be rearranged. Server number 12
    // becomes the site "S12".
    player.platformCode = in.readString();
    player.setSite('S' + std::to_string(in.readInt()));
    player.userId = in.readNumber();
    player.nick = in.readString();
}

Ref<GodPlayerInfo> readTopPlayer(PackageIn& in)
{
    auto player = create<GodPlayerInfo>();
    readIdentity(in, *player);
    player->setSex(in.readByte() == 1);
    player->setLevel(in.readInt());
    player->career = in.readByte();
    const int vipType = in.readByte();
    player->updateVipInfo(vipType, vipType > 0, 0);
    PackageUtil::readStyle(*player, in);
    player->updateStrengthLevel(in.readShort());
    player->updateGodcast(in.readShort());
    return player;
}

// These rows carry no platform or site, and the career comes before the level, the reverse of
// readTopPlayer(). The two fields differ in width, so one reader can't serve both lists.
Ref<GodPlayerInfo> readPreliminaryPlayer(PackageIn& in)
{
    auto player = create<GodPlayerInfo>();
    player->userId = in.readNumber();
    player->nick = in.readString();
    player->setSex(in.readByte() == 1);
    player->career = in.readByte();
    player->setLevel(in.readInt());
    return player;
}

Ref<GodPlayerInfo> readPickedPlayer(PackageIn& in)
{
    auto player = create<GodPlayerInfo>();
    player->rank = in.readByte();
    readIdentity(in, *player);
    return player;
}

// The requests that wait for an answer. Those of a lost line get none.
struct Matching : Object {
    // Without this reset, a request lost with the line would stay counted, and a later unasked
    // success would pass for its answer.
    void init() override { bus::common().on(CommonModuleEvent::RECONNECT_SUCCESS, this, &Matching::forget); }
    void forget() { unanswered = 0; }

    int unanswered = 0;
    bool wanted = false; // by the last one
};
PerGame<Matching> matching;

} // namespace

void GodInfoSocketHandler::handlePackage(PackageIn& in)
{
    auto& god = *game().godInfo;
    const bool withScores = in.readByte() == 1;
    god.isSinglePlatform = in.readByte() == 1;
    // May stop matching and emit MATCH_STATUS_UPDATE before the scores below are stored.
    god.setPhrase(in.readByte());
    // A reply without scores leaves the earlier ones in place, but BASE_INFO_UPDATE still goes out
    // for the phase.
    if (withScores) {
        god.preScore = in.readInt();
        god.preRank = in.readInt();
        god.finalScore = in.readInt();
        god.finalRank = in.readInt();
        god.restTimes = in.readInt();
        god.totalScore = in.readInt();
        god.battleHonor = in.readInt();
        god.prophetHonor = in.readInt();
        god.curWinTimes = in.readInt();
        god.curLoseTimes = in.readInt();
        god.curHonor = in.readInt();
    }
    god.emit(GodInfoEvent::BASE_INFO_UPDATE);
}

void GodRoomInfoSocketHandler::handlePackage(PackageIn& in)
{
    game().godInfo->setIsInRoom(in.readByte() == 1);
}

void GodRoomStartSocketHandler::send(bool status)
{
    // A request that wasn't sent gets no answer, so it must not be counted.
    if (!sendPacket(code, status)) return;
    ++matching->unanswered;
    matching->wanted = status;
}

void GodRoomStartSocketHandler::handlePackage(PackageIn& in)
{
    static constexpr ResultText refusals[]{
        {1, "tarne.god.isNotStart"}, {2, "tarne.god.teamFightNotEnough"}, {3, "tarne.god.restTimeIsZero"}};

    const int result = in.readByte();
    const bool asked = matching->unanswered > 0;
    // Refusals answer a request too, so the count drops before the result is examined.
    if (asked) --matching->unanswered;
    if (result != 0) return noticeByResult(result, refusals);
    // After send(true) and send(false), both successes set false, the last wish. With no request
    // open, a success flips the flag. setIsStart() still turns true into false outside the two
    // playing phases.
    game().godInfo->setIsStart(asked ? matching->wanted : !game().godInfo->isStart());
}

void GodTopSocketHandler::handlePackage(PackageIn& in)
{
    game().godInfo->topGods = readList(in, readTopPlayer);
    game().godInfo->emit(GodInfoEvent::TOP_GODS_UPDATE);
}

void GodPreListSocketHandler::handlePackage(PackageIn& in)
{
    // Any status but 0 leaves the list and the rank as they were and emits nothing.
    if (in.readByte() != 0) return;
    auto& god = *game().godInfo;
    const int ownRank = in.readByte();
    god.preGods = readList(in, readPreliminaryPlayer);
    god.preRank = ownRank;
    god.emit(GodInfoEvent::PRE_GODS_UPDATE);
    // preRank also belongs to the base info, so its listeners are told as well.
    god.emit(GodInfoEvent::BASE_INFO_UPDATE);
}

void MyProphetSocketHandler::handlePackage(PackageIn& in)
{
    auto* held = game().godInfo->getMyProphet(in.readByte());
    // A place outside TOP1 to TOP3 has no bet to fill, and the rest of the package is ignored.
    if (!held) return;
    MyProphet prophecy;
    prophecy.prophetCost = in.readInt();
    prophecy.prophetProfit = in.readInt();
    prophecy.prophets = readList(in, readPickedPlayer);
    *held = std::move(prophecy);
    game().godInfo->emit(GodInfoEvent::MY_PROPHET_UPDATE);
}

void GodBattleResultSocketHandler::handlePackage(PackageIn& in)
{
    // No item templates: they only put the score first.
    constexpr int scoreId = -999;
    constexpr int honourId = -998;

    const bool won = in.readByte() == 1;
    const int score = in.readShort();
    const int honour = in.readShort();
    RewardList rewards;
    // Only amounts above 0 get an entry: a score of 30 with 0 honour gives a single reward.
    if (score > 0) rewards.push_back({.templateID = scoreId, .num = score, .name = getWord("tarne.god.score")});
    if (honour > 0) rewards.push_back({.templateID = honourId, .num = honour, .name = getWord("tarne.god.honorValue")});
    constexpr Words teamArenaWord{"qorv.core.socketHandlers.team.ath.MultiAthResultSocketHandler."};
    queueResult(create<PvpBattleResultPanel>(teamArenaWord(won ? 0 : 1)), std::move(rewards));
}
