/*
 * Turns the guild war's packets into changes of the one `ClubBattleInfo` that the game holds, and
 * sends the player's requests. The small readers at the top each take one record in wire order;
 * the handlers combine them, hand the result to the model's update methods or store it themselves,
 * and where a panel waits for it emit an event afterwards. Players and guilds have to be
 * introduced by a full record before the shorter updates can reach them. Entering and leaving
 * share the flag `isInClubBattleScene`, which also decides whether a late entry still opens the
 * scene.
 */
#include "game/features/guild/war/ClubBattleMessages.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/bus.h"
#include "game/core/common/Registrar.h"
#include "game/core/common/notice.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/module/busy.h"
#include "game/core/module/modules.h"
#include "game/core/net/readList.h"
#include "game/features/guild/ClubEvents.h"
#include "game/features/guild/war/ClubBattleConst.h"
#include "game/features/guild/war/ClubBattleInfo.h"
#include "game/world/scene/MapTemplateList.h"
#include "runtime/base/lists.h"

namespace {

ClubBattleInfo& war()
{
    return *game().clubBattleInfo;
}

// --- Records on the wire ---

Ref<ClubBattleAgainstInfoItem> readBracketGuild(PackageIn& in)
{
    // The reads follow the packet's layout. Swapping two of them would shift every field after
    // them.
    auto guild = create<ClubBattleAgainstInfoItem>();
    guild->rank = in.readByte();
    guild->clubID = in.readNumber();
    guild->clubName = in.readString();
    guild->level = in.readByte();
    guild->totleFighting = in.readInt();
    return guild;
}

// Reads the pairings, which come stage by stage and within a stage in the order of their teams. Returns the latest
// stage.
int readPairings(PackageIn& in, const ClubBattleAgainstInfo::ByRank& guilds)
{
    // Stays 0 when the packet lists no pairings.
    int latest = 0;
    for (int i = 0, count = in.readShort(); i < count; ++i) {
        const int round = in.readByte();
        const int rank1 = in.readByte();
        const int rank2 = in.readByte();
        const int state = in.readByte();

        // The team isn't sent but follows from the position. If `teams` is 4, say, pairings 0 to 3
        // get teams 1 to 4 and pairing 4 starts again at 1 for the next stage. This holds only
        // while each stage comes with its full number of pairings.
        const int team = i % ClubBattleAgainstInfo::teams + 1;
        // A rank may have no guild in the list. That side is skipped, and the other still gets its
        // data. The first rank of a pairing is the left camp, the second the right one.
        if (guilds.contains(rank1)) guilds.at(rank1)->setRoundData(round, team, state, ClubBattleConst::LEFT_CAMP);
        if (guilds.contains(rank2)) guilds.at(rank2)->setRoundData(round, team, state, ClubBattleConst::RIGHT_CAMP);
        // Counts the stage even if neither of its guilds was found.
        latest = std::max(latest, round);
    }
    return latest;
}

ClubBattleSkillUse readSkillUse(PackageIn& in)
{
    ClubBattleSkillUse use;
    use.skillType = in.readByte();
    use.lastUseTime = in.readInt();
    return use;
}

// Skills that aren't named stay as they are.
void readScoreAndSkills(PackageIn& in, ClubBattleFightInfoItem& guild)
{
    // The score comes before the skills on the wire, so it is read first although it is stored
    // last.
    const int score = in.readInt();
    for (const auto& use : readList(in, readSkillUse)) guild.setSkill(use.skillType, use.lastUseTime);
    guild.socre = score;
}

Ref<ClubBattleFightInfoItem> readFightingGuild(PackageIn& in)
{
    // Only a full record carries the name. The rest is the same as in an update, so both share
    // `readScoreAndSkills`.
    auto guild = create<ClubBattleFightInfoItem>();
    guild->clubID = in.readNumber();
    guild->clubName = in.readString();
    readScoreAndSkills(in, *guild);
    return guild;
}

// Reads the part that a live player and a line of the final ranking have in common. For the
// ranking, `state` keeps its default 0, so `isDead()` is true of such a record and means nothing
// there.
void readScores(PackageIn& in, ClubBattleStanding& player)
{
    player.userSocre = in.readInt();
    player.reputation = in.readShort();
    player.killNum = in.readShort();
}

void readStanding(PackageIn& in, ClubBattleStanding& player)
{
    readScores(in, player);
    player.state = in.readByte();
    player.deadTime = in.readInt();
    // Only a 1 counts as protected; another value reads as unprotected.
    player.isProtected = in.readByte() == 1;
}

// Reads the two fields with which every record of a player begins.
template <class Player> Ref<Player> readNamed(PackageIn& in)
{
    auto player = create<Player>();
    player->userID = in.readNumber();
    player->userName = in.readString();
    return player;
}

Ref<ClubBattlePlayerInfo> readFighter(PackageIn& in)
{
    // Leaves `clubName4Result` empty, since this record names the guild by its ID alone.
    auto player = readNamed<ClubBattlePlayerInfo>(in);
    player->clubID = in.readNumber();
    readStanding(in, *player);
    return player;
}

Ref<ClubBattleRewardBoxPlayerInfo> readRewardedMember(PackageIn& in)
{
    auto member = readNamed<ClubBattleRewardBoxPlayerInfo>(in);
    member->jiFen = in.readInt();
    member->rewardBoxNum = in.readByte();
    return member;
}

// Returns the key of the notice that says why the player can't enter, or "" when nothing stands in the way.
std::string_view entryRefusal()
{
    using namespace ModuleType;
    constexpr std::string_view elsewhere = "qorv.core.socketHandlers.club.battle.EnterClubBattleHandler.lan0";

    // The first reason that applies wins, so the order of these checks decides which notice the
    // player sees.
    for (const int id : {MULTI_ATHLETICS, MULTI_INSTANCE, TOWER, THE_EIGHT, JUMP_POINT})
        if (api().moduleManager->getModule(id)) return elsewhere;
    if (const auto refusal = saintBeastsRefusal(); !refusal.empty()) return refusal;
    if (!MapTemplateList::isInOpenCountry()) return elsewhere;
    if (!war().isClubBattleStart()) return "tarne.clubBattle.tip_battleNotStart";
    if (busy::escorting()) return "qorv.core.socketHandlers.club.battle.EnterClubBattleHandler.lan1";
    if (busy::dreamLakeEscort()) return "qorv.scene.dreamLake.notAssetInTransport";
    if (war().isInClubBattleScene) return "qorv.core.socketHandlers.club.battle.EnterClubBattleHandler.lan2";
    return {};
}

// --- What the server tells unasked. Updates of guilds and players that it hasn't introduced are dropped. ---

struct GetClubFightingListHandler : Handler<ProtocolType::PP_GUILD_BATTLE_INFO> {
    void handlePackage(PackageIn& in) override
    {
        const int startTime = in.readInt();
        // Both the start time and the guilds are read before the model changes. The old guilds
        // must go before the loop below, or it would lose the new ones. With an unchanged start
        // time, guilds that this packet doesn't name stay listed.
        const auto guilds = readList(in, readFightingGuild);
        if (changed(war().fightingStartTime, startTime)) war().fightingInfo.clubInfos.clear(); // a new stage has begun
        for (const auto& guild : guilds) war().updateClubFightingInfo(guild);
    }
};

struct UpdateClubFightingInfoHandler : Handler<ProtocolType::PP_GUILD_BATTLE_GUILD_UPDATE> {
    void handlePackage(PackageIn& in) override
    {
        // For an unknown guild the rest of the packet stays unread, which does no harm because it
        // holds nothing else.
        auto* guild = war().fightingInfo.getClubInfo(in.readNumber());
        if (!guild) return;
        readScoreAndSkills(in, *guild);
        // The record has already been changed in place. It still goes through the model's update
        // method, the same way a new guild does.
        war().updateClubFightingInfo(guild);
    }
};

struct AddClubFightingPlayerHandler : Handler<ProtocolType::PP_GUILD_BATTLE_PLAYER_INFO> {
    void handlePackage(PackageIn& in) override
    {
        // These records carry name and guild, which the later updates of a player leave out.
        for (const auto& player : readList(in, readFighter)) war().updatePlayerInfo(player);
    }
};

struct UpdateClubFightingPlayerInfoHandler : Handler<ProtocolType::PP_GUILD_BATTLE_PLAYER_UPDATE> {
    void handlePackage(PackageIn& in) override
    {
        for (int count = in.readShort(); count > 0; --count) {
            const int64_t userID = in.readNumber();
            ClubBattleStanding standing;
            // Read before the player is looked up: an unknown player's fields have to be consumed
            // too, or the next record would start in the middle of this one.
            readStanding(in, standing);

            auto* player = war().playersList.getPlayer(userID);
            if (!player) continue;
            // The cast limits the assignment to the changing part, so ID, name and guild stay as
            // they were introduced.
            static_cast<ClubBattleStanding&>(*player) = standing;
            war().updatePlayerInfo(player);
        }
    }
};

struct UpdateClubBattleBossInfoHandler : Handler<ProtocolType::PP_GUILD_BATTLE_BOSS_UPDATE> {
    void handlePackage(PackageIn& in) override
    {
        // Read into variables one by one, because C++ doesn't fix the order in which the arguments
        // of a call are evaluated.
        const int bossID = in.readInt();
        const int64_t life = in.readNumber();
        const int64_t clubID = in.readNumber();
        war().updateBossInfo(bossID, life, clubID);
    }
};

// The end of a stage.
struct ReturnClubBattleResultHandler : Handler<ProtocolType::PP_GUILD_BATTLE_RESAULT> {
    void handlePackage(PackageIn& in) override
    {
        // Filled completely before the module is asked for. The callback captures it by value, so
        // it can be delivered after this method has returned.
        const auto result = record();
        result->set("isWin", in.readByte() == 1);
        result->set("winClubName", in.readString());
        result->set("loseClubName", in.readString());
        result->set("winJiFen", in.readInt());
        result->set("loseJiFen", in.readInt());
        result->set("userJiFen", in.readInt());
        result->set("userShengWang", in.readShort());
        result->set("killNum", in.readShort());
        result->set("bangGong", in.readShort());
        whenModuleReady(
            ModuleType::CLUB_BATTLE,
            [result] { bus::clubBattle().emit(ClubBattleModuleEvent::RETURN_OVER_RESULT, result); },
            [] { SetModuleUtils::addClubBattle(ToClubBattleData{.panelType = ToClubBattleData::TO_NONE}); },
            Unless::failed);
    }
};

} // namespace

// --- The bracket ---

void GetClubBattleList::send()
{
    // The wait starts with the stamp in `handlePackage`, not here, so a second request before the
    // first answer isn't held back.
    if (war().againstInfo.checkCanGetData()) sendPacket(code);
}

void GetClubBattleList::handlePackage(PackageIn& in)
{
    // Built apart from the model, because the pairings are written into these new guilds before
    // they replace the old bracket. Should two guilds share a rank, the later one stays.
    ClubBattleAgainstInfo::ByRank guilds;
    for (const auto& guild : readList(in, readBracketGuild)) guilds[guild->rank] = guild;
    // Without guilds the packet ends here.
    war().againstInfo.currRound = guilds.empty() ? 0 : readPairings(in, guilds);
    // Comes after `currRound` is set, so the new stage is already in place when the model takes
    // the guilds, and after `readPairings`, which still needs the map that is moved away here.
    war().updateAgainstInfo(std::move(guilds));
    war().againstInfo.lastGetDataTimer.stamp();
}

// --- Coming and going ---

EnterClubBattleHandler::EnterClubBattleHandler()
    : entry_(moduleGate(ModuleType::CLUB_BATTLE, [] { SetModuleUtils::addClubBattle(); }), [](std::monostate) {
          // Unless the player has left meanwhile.
          if (war().isInClubBattleScene) bus::clubBattle().emit(ClubBattleModuleEvent::ENTER_CLUB_BATTLE);
      })
{
}

void EnterClubBattleHandler::send()
{
    if (const auto refusal = entryRefusal(); !refusal.empty()) return notice(refusal);
    // Nothing changes in the model yet; the player counts as inside only once the answer arrives.
    sendPacket(code);
}

void EnterClubBattleHandler::handlePackage(PackageIn& in)
{
    war().lastEnterClubBattleTime = in.readInt();
    // Has to precede `put`, because the callback of `entry_` checks this flag and would otherwise
    // drop the entry.
    war().isInClubBattleScene = true;
    entry_.put({});
}

void ExitClubBattleHandler::handlePackage(PackageIn&)
{
    // Clearing the flag also cancels an entry that still waits for its module. The players go with
    // it, while guilds, bosses and bracket are kept. The event comes last, so listeners find the
    // state already changed.
    war().isInClubBattleScene = false;
    war().playersList.clear();
    bus::clubBattle().emit(ClubBattleModuleEvent::EXIT_CLUB_BATTLE);
}

// --- Afterwards ---

void AssignClubBattleRewardBoxHandler::send(const std::vector<Assignment>& assignList)
{
    if (assignList.empty()) return;
    PackageOut out(code);
    // The count goes first, then one pair for each member. The number of boxes is sent as a single
    // byte and has to fit into it.
    out.writeShort(static_cast<int>(assignList.size()));
    for (const auto& [userID, num] : assignList) {
        out.writeNumber(userID);
        out.writeByte(num);
    }
    sendPacket(out);
}

void GetClubBattleRewardBoxInfoHandler::handlePackage(PackageIn& in)
{
    // Precedes the members on the wire, so it can't be read later.
    const int boxes = in.readByte();
    auto& rewards = war().rewardInfo;
    rewards.playerList = readList(in, readRewardedMember);
    rewards.restRewardBoxNum = boxes;
    // Called for its effect: it sorts the held list in place, so the panel finds it in order when
    // the event arrives.
    rewards.getSortPlayerList();
    rewards.lastGetDataTime.stamp();
    bus::clubBattle().emit(ClubBattleModuleEvent::RETURN_REWARD_BOX_INFO);
}

void GetClubBattleResultRankHandler::handlePackage(PackageIn& in)
{
    // Collected here and moved into the model at the end, so the ranking changes from one pairing
    // to the other in one step.
    ClubBattlePlayerList::Players players;
    for (int side = 0; side < 2; ++side) {
        // Each side sends its guild once, followed by its players, whose records don't name it. ID
        // and name are therefore copied to each of them below.
        const int64_t clubID = in.readNumber();
        const std::string clubName = in.readString();
        for (int count = in.readShort(); count > 0; --count) {
            // The reference is to the player itself, not to its slot in the vector, so it would
            // survive a reallocation.
            auto& player = *players.emplace_back(readNamed<ClubBattlePlayerInfo>(in));
            readScores(in, player);
            player.clubID = clubID;
            player.clubName4Result = clubName;
        }
    }

    auto& ranking = war().resultRankInfo;
    ranking.playerList = std::move(players);
    ranking.lastGetDataTime.stamp();
    bus::clubBattle().emit(ClubBattleModuleEvent::RETURN_RESULT_RANK_INFO);
}

// Handlers in the unnamed namespace can't be named from another source file, so they have to be
// registered here.
void addClubBattleHandlers(Registrar& add)
{
    add.handler<AddClubFightingPlayerHandler>();
    add.handler<EnterClubBattleHandler>();
    add.handler<ExitClubBattleHandler>();
    add.handler<GetClubBattleList>();
    add.handler<GetClubFightingListHandler>();
    add.handler<StartClubFightingHandler>();
    add.handler<UpdateClubBattleBossInfoHandler>();
    add.handler<UpdateClubFightingInfoHandler>();
    add.handler<UpdateClubFightingPlayerInfoHandler>();
    add.handler<UseClubBattleSkillHandler>();
    add.handler<ReturnClubBattleResultHandler>();
    add.handler<AssignClubBattleRewardBoxHandler>();
    add.handler<GetClubBattleRewardBoxInfoHandler>();
    add.handler<GetClubBattleResultRankHandler>();
}
