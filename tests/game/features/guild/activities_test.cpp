/*
 * Tests the guild's talents, tasks, pearl and hunt by feeding in server messages and checking the
 * models, the announced events and the notices. Each test names the events it cares about with
 * watch(); announced() then gives their names, and data holds what the last one carried. Much
 * depends on the clock, which a test moves with wait(), pass(), frame() or time.advance(). Tests
 * that need the own guild call join() first.
 */
#include "GuildTest.h"

#include "game/core/module/modules.h"
#include "game/features/guild/hunt/ClubHuntInfo.h"
#include "game/features/guild/hunt/ClubHuntMessages.h"
#include "game/features/guild/pearl/ClubPearlInfo.h"
#include "game/features/guild/talent/ClubTalents.h"
#include "game/features/guild/task/ClubTaskInfo.h"
#include "game/features/result/resultPanels.h"
#include "support/itemRecords.h"

namespace {

using std::tuple;
using namespace ClubHuntScene;

struct Talents : GuildTest {
    Talents()
    {
        table("GuildTalentSkillTemplateList.txt", {{1, "Edge", i8(2), "Critical", i8(5), "edge"},
                                                   {2, "Wall", i8(2), "", i8(5), ""},
                                                   {1001, "Cart", i8(1), "", i8(5), ""},
                                                   {1002, "Load", i8(1), "", i8(5), ""}});
        // Skill 1 has two rows for level 2. The tests expect 20 from the first and not 99, so the
        // first row found counts. A value of 1500 for skill 1002 makes the transport ratio 1 +
        // 1500 / 10000 = 1.15.
        table("GuildTalentSkillupgradeTemplateList.txt", {{1, i8(2), 20, 3, 4, 5, i8(9)},
                                                          {1, i8(2), 99, 0, 0, 0, i8(9)},
                                                          {1, i8(3), 30, 0, 0, 0, i8(9)},
                                                          {2, i8(1), 7, 0, 0, 0, i8(12)},
                                                          {1002, i8(1), 1500, 0, 0, 0, i8(0)}});
        ticks->addTick(create<GameTime>().get());
        watch(bus::club(), {"changePlayerClubTalentInfo", "changeClubTalentInfo", "clubtransportBegin"});
    }
};

using Tasks = GuildTest;
using Pearl = GuildTest;
using Hunt = GuildTest;

Fields task(int type, int finishTime)
{
    // In order: type, a number that decides the colour, the reward for the member, the reward for
    // the guild, the finishing time and the needed seconds.
    return {i8(type), i8(3), i16(40), i16(50), finishTime, i16(600)};
}

Fields huntState(int wave)
{
    // Closing time, wave, monsters in all and alive, energy, guild money, four skill cooldowns and
    // the number of players.
    Fields state(GuildTest::now + 1900, i16(wave), 30, 20, 500, 60, 1, 2, 3, 4, 12);
    // Ten ranking rows follow without a count in front, from P0 with 100 points down to P9 with
    // 91.
    for (int row = 0; row < 10; ++row) state = Fields(state, "P" + std::to_string(row), 100 - row);
    return state;
}

} // namespace

// --- Talents ---

TEST_F(Talents, AddToThePlayerUntilTheyRunOut)
{
    const Fields talents = counted({{1, i8(2), now + 30}, {2, i8(1), now + 90}, {55, i8(1), now + 90}});
    receive(21030, selfId, talents);
    // The same message again must not add the bonuses twice: cri stays 20 and does not become 40.
    receive(21030, selfId, talents);
    const auto& own = *game().playerClubTalentSkill;
    EXPECT_EQ(data.as<PlayerTalentSkillList>(), &own);
    // Skills 1001 and 1002 were not sent but are listed because the table has them. Skill 55 was
    // sent without having a table row and comes last.
    EXPECT_THAT(column(own.skillList, &TalentSkillInfo::skillId), ElementsAre(1, 2, 1001, 1002, 55));
    EXPECT_EQ(tuple(own.cri, own.block, own.reCri), tuple(20, 7, 0));
    const auto& edge = *own.getSkill(1);
    EXPECT_EQ(tuple(edge.getTemplate()->effDes, edge.getTemplate()->iconPath(), edge.nextLevTemplate()->effValue),
              tuple("Critical", "edge", 30));
    const auto& level = *edge.levTemplate();
    EXPECT_EQ(tuple(level.upgradeNeed, level.upgradeCondition, level.activateNeed), tuple(3, 4, 5));

    announced();
    // After 32 seconds the talent that ended at now + 30 no longer counts, while the one that
    // lasts until now + 90 still adds its 7.
    pass(32'000);
    EXPECT_EQ(tuple(own.cri, own.block, edge.leftTime()), tuple(0, 7, 0));
    EXPECT_THAT(announced(), ElementsAre("changePlayerClubTalentInfo"));

    // A message with one talent updates that talent and keeps the others, so block remains 7 while
    // cri rises to the 30 of level 3.
    receive(21030, selfId, counted({{1, i8(3), now + 90}}));
    EXPECT_EQ(tuple(own.cri, own.block), tuple(30, 7));
}

TEST_F(Talents, OfOthersTravelWithTheirEvent)
{
    join();
    // Id 5 is not the player, so the talents reach listeners in a list of their own and the
    // player's cri stays 0.
    receive(21030, i64(5), counted({{1, i8(2), now + 30}}));
    EXPECT_EQ(tuple(data.as<PlayerTalentSkillList>()->cri, game().playerClubTalentSkill->cri), tuple(20, 0));
    receive(21033, i64(5), counted({{1002, i8(1), now + 30}}));
    EXPECT_DOUBLE_EQ(data.as<ClubTalentSkillList>()->transportRatio(), 1.15);
    EXPECT_EQ(game().clubTalentSkill->transportRatio(), 1);
    // By now the others' talents have run out too. The three names all stem from the messages, so
    // the end of foreign talents announces nothing.
    pass(32'000);
    EXPECT_THAT(announced(), ElementsAre("changePlayerClubTalentInfo", "clubtransportBegin", "changeClubTalentInfo"));
}

TEST_F(Talents, OfTheGuildStartItsTransport)
{
    join();
    std::vector<int> seconds;
    // Collects the number in each event, since announced() would give the names alone.
    bus::club().on("clubtransportBegin", [&](DataEvent& event) { seconds.push_back(event.data.toInt()); });
    receive(21033, ownClub,
            counted({{1, i8(2), now + 9}, {1001, i8(1), now}, {1002, i8(1), now + 30}, {55, i8(1), now + 9}}));
    EXPECT_DOUBLE_EQ(game().clubTalentSkill->transportRatio(), 1.15);
    // The clock now stands exactly on the end of talent 1002, and the ratio is already back at 1.
    // The end itself no longer counts.
    wait(30);
    EXPECT_EQ(game().clubTalentSkill->transportRatio(), 1);
    game().clubTalentSkill->clearSkill();
    // The 30 is what talent 1002 had left when the message came.
    EXPECT_THAT(seconds, ElementsAre(30, -1, -1));
}

// --- Tasks ---

TEST_F(Tasks, RunByTheServersClock)
{
    join();
    watch(bus::club(), {"ClubModuleEvent_returnClubTaskInfo"});
    const auto& board = *game().clubTaskInfo;
    EXPECT_TRUE(board.checkCanGetData());
    // Types 0 and 11 lie just outside the known range of 1 to 10 and show what happens at both of
    // its ends.
    receive(21200, i8(4), i8(2), now + 5000, i16(70),
            counted({task(0, 0), task(1, now + 2), task(10, now + 301), task(11, now + 302)}));

    EXPECT_EQ(announced().size(), 1U);
    EXPECT_EQ(tuple(board.todayTaskType, board.finishNum, board.todayJiFen, board.restRefreshTime()),
              tuple(4, 2, 70, 3599));
    // The index is the place in the list counted from one, so the second task has 2 although its
    // type is 1.
    const auto& second = *board.list.at(1);
    EXPECT_EQ(tuple(second.taskIndex, second.color(), second.bangGong, second.clubMoney, second.needTime),
              tuple(2, 0x02A9FFU, 40, 50, 600));
    EXPECT_EQ(second.iconUrl(), "http://site/artResources/ui/icon/other/bprw_1.png");
    EXPECT_EQ(board.list[0]->iconUrl(), "");
    const std::string keys = "qorv.core.data.club.constant.ClubConst.lan";
    // A type picks its name with type - 1 and its tip with type + 9: type 10 gives lan9 and lan19.
    // Types outside the range give an empty text.
    EXPECT_THAT(column(board.list, &ClubTaskInfoItem::taskName), ElementsAre("", keys + "0", keys + "9", ""));
    EXPECT_THAT(column(board.list, &ClubTaskInfoItem::taskTip), ElementsAre("", keys + "10", keys + "19", ""));
    // A finishing time of 0 costs nothing. The price rises from 1 to 2 between now + 301 and now +
    // 302, which fits one unit for every 300 seconds begun, with the board's clock one second
    // ahead.
    EXPECT_THAT(column(board.list, &ClubTaskInfoItem::speedUpCost), ElementsAre(0, 1, 1, 2));

    EXPECT_TRUE(board.checkHasTaskUnFinish());
    // The first task has the finishing time 0 and is not counted as finished.
    EXPECT_FALSE(board.checkHasTaskFinish() || board.checkCanGetData());
    // One second is enough for the task that ends at now + 2, again because the board's clock is
    // one second ahead.
    wait(1);
    EXPECT_TRUE(board.checkHasTaskFinish());
    // Loading the guild again asks for no tasks while the board is still current.
    receive(21003, GuildRecord().fields());
    EXPECT_THAT(sent(), IsEmpty());
    wait(86400);
    EXPECT_EQ(tuple(board.checkCanGetData(), board.restRefreshTime()), tuple(true, 0));
}

TEST_F(Tasks, RankTheMembers)
{
    join();
    watch(bus::club(), {"ClubModuleEvent_returnClubTaskRankInfo"});
    receive(21204, counted({{i64(5), "Bo", i16(90), i8(2), i8(44), i8(3)}}));
    const auto& ranking = game().clubTaskInfo->taskRankInfo;
    const auto& row = ranking.list.at(0);
    EXPECT_EQ(tuple(row.userID, row.userName, row.jiFen, row.sex, row.level, row.career), tuple(5, "Bo", 90, 2, 44, 3));
    EXPECT_EQ(announced().size(), 1U);
    // Five seconds after the answer the ranking may not be asked for again; after six it may.
    wait(5);
    EXPECT_FALSE(ranking.checkCanGetData());
    wait(1);
    EXPECT_TRUE(ranking.checkCanGetData());
}

// --- Pearl ---

TEST_F(Pearl, AndHuntArePromptedOnceTheSceneIsThereUnlessClosed)
{
    auto& guild = join();
    std::vector<int> prompts;
    bus::scene().on("prompt_tip", [&](DataEvent& event) { prompts.push_back(event.data["id"].toInt()); });
    // Both messages arrive before the scene module is ready. Their prompts are held back and come
    // in the order of the messages, 26 for the pearl and 17 for the hunt.
    receive(21400, now);
    receive(21301, now);
    EXPECT_THAT(prompts, IsEmpty());
    modules->finish(ModuleType::SCENE);
    EXPECT_THAT(prompts, ElementsAre(26, 17));

    // A closing time later than the opening time marks the activity as closed, even though the
    // clock has not reached now + 5. The two messages below therefore add no prompt.
    guild.changeClubPearlCloseTime(now + 5);
    guild.changeClubHuntCloseTime(now + 5);
    receive(21400, now);
    receive(21301, now);
    EXPECT_EQ(prompts.size(), 2U);
}

TEST_F(Pearl, IsEnteredAndCollectedAt)
{
    const auto& guild = join();
    watch(bus::club(), {"enterClubPearlScene"});
    watch(bus::scene(), {"startCollectClubPearl"});
    // Any answer but 0 is a refusal here. It gives a notice and leaves the tip time at -1.
    receive(21401, i16(1));
    receive(21401, i16(5));
    EXPECT_THAT(noticed(), ElementsAre("tarne.club.notInPearlTime", "tarne.club.enterTimeLimite"));
    EXPECT_EQ(guild.clubPearlTipTime, -1);
    receive(21401, i16(0));
    EXPECT_EQ(guild.clubPearlTipTime, now);

    // Collecting starts when both bytes are 0. The two messages with id 9 each have one byte set
    // and must not start it, so data still holds 8.
    receive(21405, 8, i8(0), i8(0));
    receive(21405, 9, i8(1), i8(0));
    receive(21405, 9, i8(0), i8(1));
    EXPECT_THAT(announced(), ElementsAre("enterClubPearlScene", "startCollectClubPearl"));
    EXPECT_EQ(data.toInt(), 8);
}

TEST_F(Pearl, TellsWhatItsFirstChargeGained)
{
    table("GpLevelUpExpList.txt", {{1, 100, 7}});
    // Level 2 with 20 points means 100 for finishing level 1 plus 20, so 120 in all. The player is
    // the single one who has charged, hence the whole sum is the player's own gain.
    receive(21402, i16(2), 20, 1, selfId, 9);
    EXPECT_THAT(noticed(), ElementsAre("tarne.club.chargeSuccess(120)"));
}

TEST_F(Pearl, TellsWhatTheOwnChargeGained)
{
    // Level 2 has two rows and the first one counts, both for the effect and for the sums below.
    table("GpLevelUpExpList.txt", {{1, 100, 7}, {2, 200, 8}, {2, 999, 0}, {3, 400, 9}});
    EXPECT_EQ(ClubPearlUpgradeTemplateList::getItemByLv(2)->effectId, 8);
    auto& pearl = *game().clubPearlInfo;
    watch(pearl, {"changeInfo", "changeAchieveInfo"});

    // What others gave before the first message is no gain of the player.
    receive(21402, i16(2), 150, 3, selfId, 9);
    // The total is now 100 + 200 + 20 = 320 after 100 + 150 = 250, which makes the gain of 70 in
    // the notice. The need covers level 3 as well: 100 + 200 + 400 = 700.
    receive(21402, i16(3), 20, 4, selfId, 10);
    EXPECT_EQ(tuple(pearl.totalExpNum, pearl.totalUpgradeNeedNum, pearl.pearlChargePlayerNum, pearl.totalPlayerNum),
              tuple(320, 700, 4, 10));
    // The total falls to 310 and then to 90. A fall gives no notice, but the model still announces
    // the change.
    receive(21402, i16(3), 10, 4, selfId, 10);
    receive(21402, i16(1), 90, 4, selfId, 10);
    EXPECT_THAT(noticed(), ElementsAre("tarne.club.chargeSuccess(70)"));
    EXPECT_EQ(announced(), Texts(4, "changeInfo"));

    receive(21404, 11, 12);
    EXPECT_EQ(tuple(pearl.totalAchieveExpNum, pearl.totalAchieveExperienceNum), tuple(11, 12));
    EXPECT_THAT(announced(), ElementsAre("changeAchieveInfo"));
}

// --- Hunt ---

TEST_F(Hunt, AnnouncesWhatHasChanged)
{
    auto& hunt = *game().clubHuntInfo;
    watch(hunt, {"updateCloseTime", "updateMonsterWaveNum", "updateMonsterTotalNum", "updateMonsterSurvivalNum",
                 "updateSurvivalEnergyNum", "updateGuildMoneyNum", "updateCdTime", "updateTotalPlayerNum",
                 "updateRankInfoNum"});
    receive(21300, huntState(1));
    EXPECT_EQ(announced().size(), 9U);
    // The closing time is now + 1900 and the time to get ready is 100, so getting ready ends 1800
    // seconds before closing.
    EXPECT_EQ(tuple(hunt.monsterTotalNum, hunt.monsterSurvivalNum, hunt.survivalEnergyNum, hunt.guildMoneyNum,
                    hunt.totalPlayerNum, hunt.getHuntReadyLeftTime()),
              tuple(30, 20, 500, 60, 12, 100));
    EXPECT_THAT(hunt.skillCdTime, ElementsAre(1, 2, 3, 4));
    EXPECT_EQ(tuple(hunt.rankInfo.at(9).nick, hunt.rankInfo.at(9).point), tuple("P9", 91));

    // Just the wave differs. The closing time, the cooldowns and the ranking are announced with
    // every message, the other numbers when they differ.
    receive(21300, huntState(2));
    EXPECT_THAT(announced(),
                ElementsAre("updateCloseTime", "updateMonsterWaveNum", "updateCdTime", "updateRankInfoNum"));
}

TEST_F(Hunt, IsNotEnteredFromAmongTheSaintBeasts)
{
    modules->finish(ModuleType::SAINT_BEAST);
    modules->module->data->set("isFairying", true);
    EnterGuildHuntHandler::sendEnter();
    // Both flags are set by now, and the notice is that of the temple panel, so this flag takes
    // precedence. Neither attempt sends a request.
    modules->module->data->set("hasTemplePanel", true);
    EnterGuildHuntHandler::sendEnter();
    EXPECT_THAT(noticed(), ElementsAre("qrov.common.canNotDoByState", "qorv.common.saintBeastTempleNAOP"));
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(Hunt, OpensItsViewAndCountsDownToRebirth)
{
    const auto& guild = join();
    auto& hunt = *game().clubHuntInfo;
    watch(bus::club(), {"enterClubHuntScene"});
    watch(hunt, {"updateClubHuntPlayerType"});
    // Another player's state stamps the tip time but opens no view and starts no countdown.
    receive(21302, i64(5), "op", 1, 9, i8(1));
    EXPECT_EQ(tuple(guild.clubHuntTipTime, modules->opened.size(), hunt.getRebornTime()), tuple(now, 0U, 0));

    receive(21302, selfId, "op", 40, 3, i8(2));
    EXPECT_EQ(tuple(modules->opened.at(0).first, modules->opened.at(0).second["panelType"].toInt()), tuple(186, 1));
    EXPECT_EQ(tuple(hunt.selfPointNum, getClubHuntPlayerStatu(selfId, "op")), tuple(40, 2));
    EXPECT_THAT(announced(), ElementsAre("updateClubHuntPlayerType", "enterClubHuntScene"));
    // The countdown runs by frames, 25 to a second, so 3 seconds take 75 frames. After 74 there is
    // still one second to show; the next frame ends the countdown, announces it once and takes the
    // model off the ticks.
    for (int i = 0; i < 74; ++i) frame();
    EXPECT_EQ(tuple(hunt.getRebornTime(), announced().size()), tuple(1, 0U));
    frame();
    EXPECT_EQ(tuple(hunt.getRebornTime(), announced().size(), ticks->inTick(&hunt)), tuple(0, 1U, false));

    // With a 1 the answer carries the seconds still to wait and leaves the contribution alone.
    // With a 0 it stops the countdown and carries the contribution that remains, 70.
    receive(21305, i8(1), 8);
    EXPECT_EQ(tuple(hunt.getRebornTime(), guild.selfMemberInfo()->contribute), tuple(8, 100));
    receive(21305, i8(0), 0, 70);
    EXPECT_EQ(tuple(ticks->inTick(&hunt), guild.selfMemberInfo()->contribute), tuple(false, 70));
    EXPECT_THAT(noticed(), ElementsAre("qorv.core.socketHandlers.club.hunt.ClubHuntRebornHandler.lan1",
                                       "qorv.core.socketHandlers.club.hunt.ClubHuntRebornHandler.lan0"));
}

TEST_F(Hunt, AnnouncesNewStatesOfHuntersAndForgetsThemOnLeaving)
{
    watch(bus::scene(), {"clubHuntPlayerStateChange"});
    watch(bus::clubBattle(), {"eixtClubHuntBattle"});
    // The first state of a player is stored without an event, and so is a repeated one. The change
    // from 5 to 7 is what the scene hears of.
    receive(21302, i64(1), "23x", 0, 0, i8(5));
    receive(21302, i64(1), "23x", 0, 0, i8(5));
    receive(21302, i64(12), "3x", 0, 0, i8(6)); // another player
    EXPECT_THAT(announced(), IsEmpty());
    receive(21302, i64(1), "23x", 0, 0, i8(7));
    EXPECT_EQ(announced().size(), 1U);
    EXPECT_EQ(tuple(data["id"].toInt(), data["state"].toInt(), data["platform"].text()), tuple(1, 7, "23x"));

    setClubHuntMonsterLife(3, 40);
    setClubHuntMonsterStatu(3, 2);
    const auto states = [] {
        return tuple(getClubHuntPlayerStatu(1, "23x"), getClubHuntMonsterStatu(3), getClubHuntMonsterLife(3));
    };
    // New global data does not touch the hunt's states, because they are kept outside it. Message
    // 21306 is what clears them, after which an unknown state reads -1 and an unknown life 100.
    setCurrentData(create<GlobalData>());
    EXPECT_EQ(states(), tuple(7, 2, 40));
    receive(21306);
    EXPECT_EQ(states(), tuple(-1, -1, 100));
    EXPECT_THAT(announced(), ElementsAre("eixtClubHuntBattle"));
}

TEST_F(Hunt, AttacksOnceASecondAndTellsTheSceneOfMonsters)
{
    // Each number is both the step of the clock and the monster's id. The second attack comes 999
    // milliseconds after the first and is dropped; the third comes at 1000 and is sent.
    for (const int milliseconds : {5000, 999, 1}) {
        time.advance(milliseconds);
        ClubHuntAttackHandler::sendAttackMonster(milliseconds);
    }
    EXPECT_THAT(sent(), ElementsAre(written(21304, 5000), written(21304, 1)));

    watch(bus::scene(), {"monsterStateChange", "updateClubHuntMonsterLife"});
    receive(21304, 8, i8(2));
    EXPECT_EQ(tuple(data["id"].toInt(), data["state"].toInt()), tuple(8, 2));
    // Life arrives in hundredths of a percent and loses its fraction: 9999 becomes 99.
    receive(21309, 9, 9999);
    EXPECT_EQ(tuple(data["monsterId"].toInt(), data["lifePrecent"].real()), tuple(9, 99.0));
}

TEST_F(Hunt, HandsItsRewardsToTheBattle)
{
    watch(bus::battle(), {"nextCache"});
    receive(21308, true, counted({{700, 2}}));
    EXPECT_THAT(data.as<PveBattleResultPanel>()->rewards(), ElementsAre(RewardEntry{700, 2}));
    // After a defeat the panel stays without rewards even if the message lists some.
    receive(21308, false, counted({{700, 2}}));
    EXPECT_THAT(data.as<PveBattleResultPanel>()->rewards(), IsEmpty());
}

TEST_F(Hunt, EndsWithASettlement)
{
    const std::string head = "tarne.club.clubHuntResultTip1(6,2)";
    // The item table has no rows yet, so the text ends after the head. The head shows the two
    // numbers in the opposite order of the message.
    receive(21307, 2, 6, counted({}));
    EXPECT_THAT(asked(), ElementsAre(head + "</p>"));

    table("ItemTemplateList.txt", itemRows({{.id = 18}, {.id = 700, .name = "Horn", .quality = 3}}));
    const std::string horn = "<font color='#02a9ff'>Horn</font>X2";
    // Item 18 is not listed by name; its count goes into the second tip. Without any entry the tip
    // says 10, and with a count of 0 it is left out. Item 999 has no table row and is skipped,
    // while a repeated item is listed twice.
    const std::pair<std::vector<Fields>, std::string> cases[]{
        {{}, "</p>tarne.club.clubHuntResultTip2(10)"},
        {{{700, 2}, {18, 500}}, horn + ",</p>tarne.club.clubHuntResultTip2(500)"},
        {{{18, 0}, {999, 1}, {700, 2}, {700, 2}}, horn + ',' + horn + "</p>"}};
    for (const auto& [entries, text] : cases) {
        receive(21307, 2, 6, counted(entries));
        EXPECT_THAT(asked(), ElementsAre(head + text));
    }
}
