/*
 * Plays the two guild wars by feeding packets to receive() as a server would send them. Packets
 * from 21100 on change ClubBattleInfo, the war in brackets, and those from 21500 on change
 * GuildBattleModel, the battle across servers. The fixtures hold references to the game's own
 * models, so a test looks straight at the new state, at the names from announced(), at the data of
 * the last event or at the packets in sent(). The order of packets matters, since lists, temporary
 * ids and clocks carry over from one to the next.
 */
#include "GuildTest.h"

#include "game/features/guild/crossServer/GuildBattleModel.h"
#include "game/features/guild/war/ClubBattleConst.h"
#include "game/features/guild/war/ClubBattleInfo.h"
#include "game/features/guild/war/ClubBattleMessages.h"

namespace {

using std::tuple;

// Guild n has the rank n. The player's guild is number 3.
struct War : GuildTest {
    War() { selfPlayer().clubId = 3; }

    void receiveBracket(const std::vector<Fields>& pairings)
    {
        std::vector<Fields> guilds;
        for (int rank = 8; rank >= 1; --rank) guilds.emplace_back(i8(rank), i64(rank), "G", i8(4), 9000);
        receive(21100, counted(guilds), counted(pairings));
    }
    static Fields pairing(int round, int rank1, int rank2, int state)
    {
        return {i8(round), i8(rank1), i8(rank2), i8(state)};
    }
    // Returns three stages of the war, with the last pairing in that state.
    static std::vector<Fields> stages(int lastState)
    {
        std::vector<Fields> all;
        for (const int round : {1, 2})
            for (int rank = 1; rank <= 4; ++rank) all.push_back(pairing(round, rank, 9 - rank, 1));
        all.insert(all.end(),
                   {pairing(3, 1, 2, 2), pairing(3, 4, 3, 1), pairing(3, 5, 6, 1), pairing(3, 7, 8, lastState)});
        return all;
    }
    static Fields fighter(int64_t id, int64_t guild, int score = 0, int kills = 0)
    {
        return {id, "P", guild, score, i16(6), i16(kills), i8(2), now - 5, i8(1)};
    }
    static auto ranks(const ClubBattleAgainstInfo::Guilds& guilds)
    {
        return column(guilds, &ClubBattleAgainstInfoItem::rank);
    }

    ClubBattleInfo& war = *game().clubBattleInfo;
};

// Guilds 100 and 200 have the temporary ids 1 and 2 in the battle.
struct CrossServer : GuildTest {
    CrossServer()
    {
        watch(battle, {"eventCrossServer", "eventIsOpenChange", "eventGuildInfoChange", "eventMemberInfoChange",
                       "eventMemberStateChange", "eventSkillInfoChange", "eventCollectStateChange",
                       "eventInBattleFieldChange", "eventTimeChange", "eventResultChange", "eventSelfScoreAdd"});
    }

    static Fields guild(int64_t id, int tempId, int joinTime, int score)
    {
        return {id, "op", i16(4), i16(tempId), "G" + std::to_string(id), joinTime, score};
    }
    static Fields member(int64_t id, int tempId, int guildTempId, int score, int state = 0)
    {
        return {id, "op", i16(4), i16(tempId), "P", i16(guildTempId), 50, score, i8(state)};
    }
    static Fields hold(int state) { return {7, i8(state), i64(100), i8(3), i64(200), i8(2)}; }

    // The end is a list of fields and not a number, so that a test can pass {} and send the packet
    // without its last field.
    void enter(int skillCount = 4, const Fields& end = {now + 900})
    {
        std::vector<Fields> skills;
        for (int id = 1; id <= skillCount; ++id) skills.emplace_back(i8(id), now + 10, i8(0));
        // Both guilds have the score 5, but guild 200 joined at 10 and guild 100 at 20, which
        // decides their order. Member 5 is sent in state 1, in the battle, and the player in state
        // 0.
        receive(21501, i8(2), counted({guild(100, 1, 20, 5), guild(200, 2, 10, 5)}),
                counted({member(selfId, 11, 1, 40), member(5, 12, 2, 45, 1)}), counted(skills), counted({hold(1)}),
                end);
    }
    auto guildIds() const { return column(battle.getGuildList(), &GuildInfo::id); }
    auto memberIds() const { return column(battle.getMemberList(), &GuildInfo::id); }

    GuildBattleModel& battle = *game().guildBattleModel;
};

} // namespace

// --- The war in brackets ---

TEST_F(War, MapHasPlacesForBothCamps)
{
    EXPECT_FALSE(ClubBattleTemplateList::getClubBattleProp());
    // Holds broken values on purpose. Parts that are missing or unreadable become 0: {} gives the
    // area {0}, {100} the point (100, 0) and {5,x} the point (5, 0).
    table("GuildBattleTemplateList.txt", {{1, 800, 60, "{3,4,5}", "{}", "{100}", "{1,2}", "{3,4}", "{5,x}"}});
    const auto& map = *ClubBattleTemplateList::getClubBattleProp();
    EXPECT_EQ(tuple(map.mapID, map.time), tuple(800, 60));
    EXPECT_THAT(map.dealArea1, ElementsAre(3, 4, 5));
    EXPECT_THAT(map.dealArea2, ElementsAre(0));
    EXPECT_EQ(tuple(map.dealPoint1, map.dealPoint2, map.bossPoint2), tuple(Point{100, 0}, Point{1, 2}, Point{5, 0}));

    const std::string keys = "qorv.core.data.clubBattle.ClubBattleConst.lan";
    EXPECT_THAT(column(std::array{0, 1, 4}, ClubBattleConst::getSkillTooltip), ElementsAre("", keys + "0", keys + "3"));
    // Skill n takes the text n + 3 here, and 0 has the text 7 for itself.
    EXPECT_THAT(column(std::array{0, 1, 3}, ClubBattleConst::getHuntSkillToolTip),
                ElementsAre(keys + "7", keys + "4", keys + "6"));
}

TEST_F(War, BracketGivesPairsAndFinalPlaces)
{
    watch(war, {"ClubBattleDataEvent_updateAgainstInfo"});
    receiveBracket(stages(3));
    const auto& bracket = war.againstInfo;
    EXPECT_EQ(bracket.currRound, 3);
    EXPECT_TRUE(bracket.isMyClubInAgainstList());
    EXPECT_THAT(ranks(bracket.getRoundPairsList(2).value()[1]), ElementsAre(2, 7));
    // A pair comes out in order of rank although the packet had 4 before 3. The camp still follows
    // the packet: the own guild stood second there, hence camp 2, in the second pairing of its
    // round, hence team 2.
    EXPECT_THAT(ranks(bracket.getMyClubAgainstPair().value()), ElementsAre(3, 4));
    const auto& own = *bracket.getMyClubFightingInfo();
    EXPECT_EQ(tuple(own.level, own.totleFighting, own.getRoundData(3)->team, own.getRoundData(3)->camp),
              tuple(4, 9000, 2, 2));
    EXPECT_FALSE(war.isAllRoundFinish() || war.getClubBattleOverRank());

    receiveBracket(stages(2));
    EXPECT_TRUE(war.isAllRoundFinish());
    // Places go pair by pair, with the winner first. The state counts within the pair as ordered
    // by rank: 1 and 2 in state 2 give 2, 1, while 4 against 3 in state 1 gives 3, 4.
    EXPECT_THAT(ranks(war.getClubBattleOverRank().value()), ElementsAre(2, 1, 3, 4, 5, 6, 8, 7));

    receive(21100, i16(0));
    EXPECT_EQ(tuple(bracket.currRound, announced().size()), tuple(0, 3U));
    EXPECT_FALSE(bracket.isMyClubInAgainstList() || bracket.getCurrRoundPairsList() || war.isAllRoundFinish());
}

TEST_F(War, BracketWithHolesHasNoPairs)
{
    // No guild has the rank -4 or 99. The own guild still learns its camp from its place in the
    // pairing, but without an opponent in first place there is no pair.
    receiveBracket({pairing(3, 1, -4, 1), pairing(3, 99, 3, 1)});
    EXPECT_EQ(war.againstInfo.getMyClubFightingInfo()->getRoundData(3)->camp, 2);
    EXPECT_FALSE(war.againstInfo.getMyClubAgainstPair() || war.getClubBattleOverRank());

    // Ranks are signed bytes, so -4 finds the own guild. This time the second place is the empty
    // one, and the pair holds the own guild alone.
    receive(21100, counted({{i8(-4), i64(3), "G", i8(1), 1}}), counted({pairing(3, -4, 2, 1)}));
    EXPECT_THAT(ranks(war.againstInfo.getMyClubAgainstPair().value()), ElementsAre(-4));
    EXPECT_FALSE(war.getClubBattleOverRank());
}

TEST_F(War, BracketIsAskedForThreeSecondsAfterTheLast)
{
    receive(21100, i16(0));
    // The limit has to be passed and not just reached: at exactly three seconds nothing is sent.
    wait(3);
    GetClubBattleList::send();
    EXPECT_THAT(sent(), IsEmpty());
    time.advance(1);
    GetClubBattleList::send();
    EXPECT_THAT(sent(), ElementsAre(written(21100)));
}

TEST_F(War, IsEnteredWhenNothingStandsInTheWay)
{
    // All obstacles stand at the same time and the loop takes them away one by one. So the test
    // fixes the texts and also the order in which send() looks at the conditions; swapping two of
    // them would show another text.
    modules->there = {ModuleType::MULTI_ATHLETICS, ModuleType::SAINT_BEAST};
    // Matters together with the SAINT_BEAST module: the flag stays set to the end, and entry
    // succeeds once the module is gone.
    modules->module->data->set("isFairying", true);
    standOnMapOfKind(10);
    war.fightingStartTime = now;
    war.isInClubBattleScene = true;
    selfPlayer().transportInfo.quality = 1;
    selfPlayer().dreamLakeInfo.isTransporting = true;

    const std::string keys = "qorv.core.socketHandlers.club.battle.EnterClubBattleHandler.lan";
    const std::pair<std::string, Fn> obstacles[]{
        {keys + "0", [&] { modules->there.erase(ModuleType::MULTI_ATHLETICS); }},
        {"qrov.common.canNotDoByState", [&] { modules->there.clear(); }},
        {keys + "0", [&] { standOnMapOfKind(16); }},
        {"tarne.clubBattle.tip_battleNotStart", [&] { wait(1); }},
        {keys + "1", [&] { selfPlayer().transportInfo.quality = 0; }},
        {"qorv.scene.dreamLake.notAssetInTransport", [&] { selfPlayer().dreamLakeInfo.isTransporting = false; }},
        {keys + "2", [&] { receive(21102); }}};
    for (const auto& [text, remove] : obstacles) {
        EnterClubBattleHandler::send();
        EXPECT_THAT(noticed(), ElementsAre(text));
        remove();
    }
    EnterClubBattleHandler::send();
    EXPECT_THAT(sent(), ElementsAre(written(21101)));
}

TEST_F(War, LoadsItsModuleForEntryAndResult)
{
    watch(bus::clubBattle(), {"ClubBattleModuleEvent_enterClubBattle", "ClubBattleModuleEvent_returnOverResult"});
    receive(21101, now);
    receive(21109, i8(1), "Won", "Lost", 1, 2, 3, i16(4), i16(5), i16(6));
    EXPECT_TRUE(war.isInClubBattleScene);
    EXPECT_TRUE(modules->opened.at(0).second.isNothing());
    EXPECT_EQ(modules->opened.at(1).second["panelType"].toInt(), -1);
    EXPECT_THAT(announced(), IsEmpty());

    modules->finish(186);
    EXPECT_THAT(announced(),
                ElementsAre("ClubBattleModuleEvent_enterClubBattle", "ClubBattleModuleEvent_returnOverResult"));
    Texts result;
    for (const auto* key : {"isWin", "winClubName", "loseClubName", "winJiFen", "loseJiFen", "userJiFen",
                            "userShengWang", "killNum", "bangGong"})
        result.push_back(data[key].text());
    EXPECT_THAT(result, ElementsAre("true", "Won", "Lost", "1", "2", "3", "4", "5", "6"));

    modules->there.clear();
    receive(21101, now);
    receive(21102);
    modules->finish(186);
    EXPECT_THAT(announced(), IsEmpty()); // the player has left before the module was ready

    modules->there.clear();
    receive(21109, i8(1), "Won", "Lost", 1, 2, 3, i16(4), i16(5), i16(6));
    // The failure has to remove the waiting listener too. Otherwise a later successful load of the
    // same module would announce an outdated result.
    bus::module().emit(ModuleEvent::MODULE_FAILED, 186);
    modules->finish(186);
    EXPECT_THAT(announced(), IsEmpty()); // the result is dropped when the module isn't opened
}

TEST_F(War, CountsDownFromTheServersTimes)
{
    // Skill 3 was used 599 seconds ago and has 1 left of 600; skill 1 was used now and has its
    // full 300. Skill 2 is not in the list and is free to use.
    receive(21103, now, counted({{i64(3), "Own", 10, counted({{i8(3), now - 599}, {i8(1), now}})}}));
    receive(21101, now + 170);
    const auto& own = *war.fightingInfo.myClubInfo();
    EXPECT_EQ(tuple(own.getSkillRestTime(3), own.getSkillRestTime(1), own.skillCanUse(2)), tuple(1, 300, true));
    const auto left = [&] {
        return tuple(war.getFightingReadyRestTime(), war.getEnterClubBattlePrevRestTime(), war.getFightingRestTime());
    };
    // Three clocks run from the two packets: getting ready ends at 180 seconds, the wait after
    // entry at 190 and the fight at 1800. The second shows 0 while the first still runs, so it
    // jumps from 0 to 10 at 180.
    wait(179);
    EXPECT_EQ(left(), tuple(1, 0, 1621));
    wait(1);
    EXPECT_EQ(left(), tuple(0, 10, 1620));
    wait(2000);
    EXPECT_EQ(left(), tuple(0, 0, 0));
}

TEST_F(War, FollowsGuildsAndBosses)
{
    receiveBracket({});
    watch(war, {"ClubBattleDataEvent_updateClubFightingInfo", "ClubBattleDataEvent_updateBossInfo",
                "ClubBattleDataEvent_updateMyClubName"});
    const Fields start(now, counted({{i64(3), "Own", 10, counted({{i8(1), now}})}}));
    receive(21103, start);
    // Adds skill 2 to skill 1, which makes two. The next packet is for guild 9, which is not in
    // the war, and announces nothing.
    receive(21106, i64(3), 25, counted({{i8(2), now}}));
    receive(21106, i64(9), 1, counted({}));
    const auto own = data.as<ClubBattleFightInfoItem>();
    EXPECT_EQ(tuple(own->socre, own->skills.size(), announced().size()), tuple(25, 2U, 2U));

    for (int twice = 0; twice < 2; ++twice) receive(21000, selfId, i64(3), "New", i8(1), i8(1));
    EXPECT_EQ(tuple(own->clubName, war.againstInfo.getMyClubFightingInfo()->clubName), tuple("New", "New"));
    EXPECT_THAT(announced(), ElementsAre("ClubBattleDataEvent_updateMyClubName"));
    // A full list replaces what is there: the guild isn't doubled, and skill 2, known from 21106
    // alone, is gone.
    receive(21103, start);
    EXPECT_EQ(tuple(war.fightingInfo.clubInfos.size(), war.fightingInfo.myClubInfo()->skills.size()), tuple(1U, 1U));
    receive(21103, now + 1800, counted({{i64(4), "Next", 0, counted({})}}));
    EXPECT_THAT(column(war.fightingInfo.clubInfos, &ClubBattleFightInfoItem::clubID), ElementsAre(4));

    // More than 32 bits can hold; cut to them, it would be 705,032,704.
    receive(21107, 1, i64(5'000'000'000), i64(4));
    receive(21107, 2, i64(1), i64(3));
    EXPECT_EQ(war.bossInfos.at(1).bossHP, 5'000'000'000);
    // Boss 9 is unknown and counts as one of the own camp. For an unknown player isInSameCamp()
    // says the opposite.
    EXPECT_EQ(tuple(war.isBossSameCamp(1), war.isBossSameCamp(2), war.isBossSameCamp(9)), tuple(false, true, true));
}

TEST_F(War, FollowsItsPlayers)
{
    watch(war, {"ClubBattleDataEvent_updatePlayerInfo"});
    receive(21104, counted({fighter(selfId, 3, 5, 9), fighter(1, 3, 5, 10), fighter(2, 4, 99), fighter(6, 3, 7)}));
    const auto& players = war.playersList;
    const auto& self = *players.selfInfo();
    EXPECT_EQ(tuple(self.reputation, self.isFighting(), self.isProtected, self.restRebornTime()),
              tuple(6, true, true, 15));
    // Sorted by score, then by kills: 6 leads with 7, and 1 beats the player at 5 each with 10
    // kills against 9. Player 2 has the highest score but belongs to guild 4.
    EXPECT_THAT(column(players.getSelfClubTopMembersList(2), &ClubBattlePlayerInfo::userID), ElementsAre(6, 1));
    EXPECT_EQ(tuple(players.getSelfClubTopMembersList(5).size(), players.getClubMembersList(0).size()), tuple(3U, 4U));

    const auto sides = [&] { return tuple(players.isInSameCamp(1), players.isInSameCamp(2), players.isInSameCamp(9)); };
    EXPECT_EQ(sides(), tuple(true, false, false));
    receiveBracket(stages(0));
    EXPECT_EQ(tuple(sides(), self.camp()), tuple(tuple(true, false, false), 2));

    const Fields death(8, i16(1), i16(2), i8(0), now, i8(2));
    // Player 9 is unknown, yet the fields of that entry must be read to reach the player's own.
    // The update carries neither name nor guild, so both stay.
    receive(21105, counted({{i64(9), death}, {selfId, death}}));
    EXPECT_EQ(tuple(self.userName, self.clubID, self.userSocre, self.isDead(), self.isProtected),
              tuple("P", 3, 8, true, false));
    EXPECT_EQ(announced().size(), 5U);

    watch(bus::clubBattle(), {"ClubBattleModuleEvent_exitClubBattle"});
    receive(21102);
    EXPECT_EQ(tuple(players.playerList.size(), war.againstInfo.againstList.size(), announced().size()),
              tuple(0U, 8U, 1U));
}

TEST_F(War, EndsWithBoxesAndRankings)
{
    watch(bus::clubBattle(), {"ClubBattleDataEvent_returnRewardBoxInfo", "ClubBattleDataEvent_returnResultRankInfo"});
    receive(21112, i8(4), counted({{i64(1), "a", 9, i8(0)}, {i64(2), "b", 10, i8(1)}}));
    const auto& boxes = war.rewardInfo;
    EXPECT_EQ(boxes.restRewardBoxNum, 4);
    EXPECT_THAT(column(boxes.playerList, &ClubBattleRewardBoxPlayerInfo::isRewardBoxNumFull), ElementsAre(true, false));

    const auto row = [](int64_t id) { return Fields(id, "P", 30, i16(2), i16(1)); };
    // The rows name no guild; a player gets the id and name of the guild in whose list he stands,
    // and both lists end up in one, in order.
    receive(21113, i64(3), "Own", counted({row(1), row(2)}), i64(4), "Other", counted({row(3)}));
    const auto& ranked = war.resultRankInfo.playerList;
    EXPECT_THAT(column(ranked, &ClubBattlePlayerInfo::clubName4Result), ElementsAre("Own", "Own", "Other"));
    EXPECT_EQ(tuple(ranked[2]->clubID, ranked[2]->userSocre, ranked[2]->killNum), tuple(4, 30, 1));
    EXPECT_EQ(announced().size(), 2U);
    wait(5);
    EXPECT_FALSE(boxes.checkCanGetData() || war.resultRankInfo.checkCanGetData());
    wait(1);
    EXPECT_TRUE(boxes.checkCanGetData() && war.resultRankInfo.checkCanGetData());

    watch(war, {"ClubBattleDataEvent_updateMyClubName"});
    war.changePlayerRewardBoxNum(1, 1);
    EXPECT_TRUE(data.as<ClubBattleRewardBoxPlayerInfo>()->isRewardBoxNumFull());
    war.changePlayerRewardBoxNum(9, 1);
    EXPECT_TRUE(data.isNothing());
}

// --- The battle across servers ---

TEST_F(CrossServer, IsPlayedOnTheFirstServersOfOneOperator)
{
    // Each row after the first changes one thing. S10 is there because, compared as text, it would
    // come before S2 and slip in.
    const tuple<std::string, std::string, std::string, bool> cases[]{{"quellor", "S2", "0", true},
                                                                     {"quellor", "S3", "0", false},
                                                                     {"quellor", "S10", "0", false},
                                                                     {"quellor", "S2", "1", false},
                                                                     {"other", "S2", "0", false}};
    for (const auto& [platform, site, isTw, expected] : cases) {
        game().platform = platform;
        game().tmpSite = site;
        game().platParams->set("isTw", isTw);
        EXPECT_EQ(GuildBattleModel::needNewVersion(), expected) << platform << site << isTw;
    }
}

TEST_F(CrossServer, IsEnteredWithItsWholeState)
{
    enter();
    EXPECT_THAT(announced(), ElementsAre("eventCrossServer", "eventGuildInfoChange", "eventMemberStateChange",
                                         "eventMemberStateChange", "eventMemberInfoChange", "eventSkillInfoChange",
                                         "eventCollectStateChange", "eventInBattleFieldChange", "eventTimeChange"));
    EXPECT_EQ(modules->opened.at(0).first, 740020);
    EXPECT_TRUE(battle.isCrossServer() && battle.inBattleField() && battle.stopCollect());
    EXPECT_THAT(guildIds(), ElementsAre(200, 100));
    EXPECT_EQ(tuple(battle.selfInfo()->guildName, battle.selfInfo()->serverId, battle.selfIndex()),
              tuple("G100", 4, 1));
    EXPECT_EQ(tuple(battle.playerInBattle(5), battle.playerInBattle(selfId), battle.isSameCamp(5)),
              tuple(true, false, false));
    EXPECT_EQ(tuple(battle.restTime(), battle.getSkill(4)->skillCooldown()), tuple(900, 10));
    const auto& held = *battle.getStrongHoldInfo(7);
    EXPECT_TRUE(held.inDefenderGuild(100) && held.inAttackerGuild(200));
    EXPECT_EQ(tuple(held.state, held.defenderAmount, held.attackerAmount), tuple(1, 3, 2));

    battle.initialized = true;
    // An initialized battle doesn't open its module again. Without an end the rest is 6000
    // seconds, and three skills instead of four count as none, so even skill 1 is missing.
    enter(3, {});
    EXPECT_EQ(tuple(modules->opened.size(), battle.restTime(), battle.getSkill(1)), tuple(1U, 6000, nullptr));
}

TEST_F(CrossServer, FollowsUpdatesByTemporaryIds)
{
    enter();
    announced();
    // The numbers are temporary ids: guild 1 rises to 9, and the player, 11, from 40 to 55, which
    // is the gain of 15. The ids 8 and -1 belong to nobody and are passed over. Guild 100 now
    // leads with 9 against 5.
    receive(21508, counted({{i16(1), 9}, {i16(8), 99}}), counted({{i16(11), 55}, {i16(-1), 99}}));
    EXPECT_THAT(announced(), ElementsAre("eventGuildInfoChange", "eventSelfScoreAdd", "eventMemberInfoChange"));
    EXPECT_EQ(tuple(battle.selfScoreAdd(), battle.selfIndex(), guildIds().front()), tuple(15, 0, 100));
    receive(21508, counted({}), counted({{i16(11), 50}, {i16(12), 70}}));
    EXPECT_EQ(announced(), Texts(2, "eventMemberInfoChange"));

    receive(21503, guild(300, 3, 30, 1));
    receive(21505, i16(3), 20);
    EXPECT_THAT(guildIds(), ElementsAre(300, 100, 200));
    receive(21504, member(6, 13, 1, 60));
    receive(21504, member(6, 13, 1, 60));
    EXPECT_THAT(memberIds(), ElementsAre(5, 6, selfId));
    receive(21506, counted({{i16(13), i8(1)}, {i16(99), i8(1)}}));
    EXPECT_EQ(tuple(data.toInt(), battle.playerInBattle(6), battle.isSameCamp(6)), tuple(6, true, true));

    announced();
    receive(21507, i8(9), 0, i8(1));
    receive(21507, i8(2), now + 30, i8(1));
    receive(21513, hold(0));
    receive(21510);
    EXPECT_EQ(tuple(battle.getSkill(2)->skillCooldown(), battle.getStrongHoldInfo(7)->state), tuple(30, 0));
    EXPECT_THAT(announced(), ElementsAre("eventSkillInfoChange", "eventCollectStateChange"));
}

TEST_F(CrossServer, ListOfGuildsMayComeTwice)
{
    const auto row = [](int64_t id, int score) { return Fields(id, "op", i16(4), "G", score, -1); };
    for (int twice = 0; twice < 2; ++twice) receive(21500, i8(0), i8(1), counted({row(100, 1), row(200, 2)}));
    EXPECT_THAT(guildIds(), ElementsAre(200, 100));
    EXPECT_EQ(tuple(battle.isOpen(), battle.isCrossServer(), battle.getGuildInfo(100)->power),
              tuple(true, false, 0xFFFF'FFFFU));
    EXPECT_EQ(announced().size(), 6U);
    receive(21500, i8(0), i8(1), counted({row(300, 3)}));
    EXPECT_THAT(guildIds(), ElementsAre(300));
    EXPECT_FALSE(battle.getGuildInfo(100));
    announced();
    // The guild in this list came without a temporary id, so an update for -1 must not take the
    // missing one for a match.
    receive(21505, i16(-1), 9);
    EXPECT_THAT(announced(), IsEmpty());
}

TEST_F(CrossServer, RankingLeavesThoseInTheBattleAsTheyAreKnown)
{
    enter();
    // The low half of this guild's id is the temporary id of another.
    const auto row = [](int64_t id, int score) {
        return Fields(id, "op", i16(4), "P", i64(0x7'0000'0001), "Sent", score);
    };
    // Player 5 is in the battle, so the ranking changes the score and the shown guild name but
    // must leave the rest; later packets for the temporary id 12 depend on it. Players 8 and 9 are
    // known from the ranking alone.
    receive(21511, i8(1), counted({row(5, 46), row(8, 30), row(9, 20)}));
    EXPECT_FALSE(battle.singleRank);
    EXPECT_THAT(memberIds(), ElementsAre(5, selfId, 8, 9));
    const auto& live = *battle.getPlayerInfo(5);
    EXPECT_EQ(tuple(live.tempId, live.guildId, live.joinTime, live.state, live.score), tuple(12, 2, 50, 1, 46));
    EXPECT_EQ(tuple(live.guildName, battle.getPlayerInfo(8)->guildName), tuple("Sent", "Sent"));
    EXPECT_FALSE(battle.isSameCamp(8));

    receive(21506, counted({{i16(12), i8(0)}}));
    EXPECT_FALSE(battle.playerInBattle(5));
    receive(21504, member(8, 14, 1, 31));
    EXPECT_THAT(memberIds(), ElementsAre(5, selfId, 8, 9));
    // A new ranking takes out those known from the last one alone, which is 9 by now. The others
    // stay because they are in the battle: 50, 46, 40, 31.
    receive(21511, i8(0), counted({row(10, 50)}));
    EXPECT_THAT(memberIds(), ElementsAre(10, 5, selfId, 8));
}

TEST_F(CrossServer, ARankingIsNotShownAsAGainOfScore)
{
    enter();
    announced();
    receive(21511, i8(1), counted({{selfId, "op", i16(4), "P", i64(100), "Sent", 55}}));
    EXPECT_THAT(announced(), ElementsAre("eventMemberStateChange", "eventMemberInfoChange"));
    // The gain counts from the 55 of the ranking, not from the 40 at entry, which would give 20.
    receive(21508, counted({}), counted({{i16(11), 60}}));
    EXPECT_EQ(battle.selfScoreAdd(), 5);
}

TEST_F(CrossServer, RankingKeepsATemporaryIdWithItsNewOwner)
{
    enter();
    // Gives the temporary id 12 of player 5 to player 6. The former owner drops out of the list,
    // so that 12 leads to one player.
    receive(21504, member(6, 12, 2, 1));
    EXPECT_THAT(memberIds(), ElementsAre(selfId, 6));

    // Player 5 returns without a temporary id. If the old 12 came back with him, the next update
    // could go to the wrong player.
    receive(21511, i8(0), counted({{i64(5), "op", i16(4), "P", i64(200), "Sent", 45}}));
    receive(21508, counted({}), counted({{i16(12), 70}}));
    EXPECT_THAT(memberIds(), ElementsAre(6, 5, selfId));
    EXPECT_EQ(tuple(battle.getPlayerInfo(6)->score, battle.getPlayerInfo(5)->score), tuple(70, 45));
}

TEST_F(CrossServer, KeepsItsResultAfterLeaving)
{
    enter();
    announced();
    // The result arrives before the player leaves, so leaving must clear guilds, skills and places
    // but spare it.
    receive(21514, "G100", i16(1), 2, i16(3), 4, i8(5), i8(6));
    receive(21502);
    EXPECT_THAT(announced(), ElementsAre("eventResultChange", "eventCollectStateChange", "eventInBattleFieldChange"));
    const auto& result = battle.resultInfo().value();
    EXPECT_EQ(tuple(result.guildName, result.guildRank, result.guildScore, result.playerRank, result.playerScore,
                    result.normalPrize, result.advancedPrize),
              tuple("G100", 1, 2, 3, 4, 5, 6));
    EXPECT_FALSE(battle.inBattleField() || battle.getGuildInfo(100) || battle.getSkill(1)
                 || battle.getStrongHoldInfo(7));
    EXPECT_EQ(battle.selfIndex(), -1);
}

TEST_F(CrossServer, PricesSkillsAndRanksKillers)
{
    // Skills 1 and 2 can be used six times and cost 5 more with each use, from 0 on. Skills 3 and
    // 4 cost a flat 50 for five uses and are for admins; an unknown id such as -7 costs 0.
    const struct {
        int id;
        int used;
        int cost;
        int left;
    } uses[]{{1, 0, 0, 6}, {1, 1, 5, 5}, {2, 2, 10, 4}, {3, 0, 50, 5}, {4, 4, 50, 1}, {-7, 1, 0, 4}};
    for (const auto& use : uses) {
        const GuildBattleSkillInfo skill{.id = use.id, .usedTimes = use.used};
        EXPECT_EQ(tuple(skill.cost(), skill.restTimes(), skill.isAdminOnly()), tuple(use.cost, use.left, use.id >= 3));
    }
    // Below 100 kills there is no level, shown as -1. Reaching a bound is enough: 100 gives level
    // 0 and 1000 level 1, while 999 is still 0.
    for (const auto& [kills, level] : IntPairs{{99, -1}, {100, 0}, {999, 0}, {1000, 1}, {5000, 2}}) {
        receive(21515, kills);
        EXPECT_EQ(battle.killLevel(), level);
    }
}
