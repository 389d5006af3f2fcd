#include "GuildTest.h"

#include "game/core/module/SetModuleUtils.h"
#include "game/features/chat/ChatInfoII.h"
#include "game/features/guild/ClubMessages.h"
#include "game/features/guild/ClubTables.h"
#include "game/features/guild/membership/ClubApplyInfo.h"
#include "game/features/guild/membership/ClubJoinMessages.h"
#include "game/features/guild/membership/ClubListInfo.h"
#include "game/features/guild/talent/ClubTalents.h"
#include "game/features/guild/task/ClubTaskInfo.h"
#include "runtime/base/dates.h"

namespace {

using Guild = GuildTest;
using Member = ClubMainMemberInfo;
using std::tuple;

std::string gainLine(const std::string& keys, int first, int gain)
{
    return keys + std::to_string(first) + keys + std::to_string(first + 1) + "<font color='#FFFFFF'>"
           + std::to_string(gain) + "</font>";
}
constexpr auto modelTexts = "qorv.core.data.club.clubMain.ClubMainInfo.lan";

Fields listRow(int rank, int64_t id, int level = 1)
{
    return {i16(rank), id, "Guild", i8(level), "Boss", i8(2), i8(30), i8(25), i16(20), i8(3)};
}

Fields applicant(int64_t id, const std::string& name, int level = 30, int time = 100)
{
    return {id, name, i8(1), i8(4), i8(level), i8(2), 800, time};
}

std::vector<int64_t> listedGuilds()
{
    return each(game().clubListInfo->listItemsInfo, &ClubListItemInfo::clubID);
}

} // namespace

// --- The own guild ---

TEST_F(Guild, IsReadWholeAndAsksForShopAndTasks)
{
    watch(bus::club(), {"ClubModuleEvt_ReturnClubMainData"});
    receive(21028, counted({{i64(5)}}));
    receive(21003, GuildRecord().fields());

    const auto& g = *game().clubInfo;
    EXPECT_EQ(tuple(g.clubID, g.clubName, g.masterName, g.clubContact, g.clubAd),
              tuple(ownClub, "Lanterns", "Ana", "555", "Welcome"));
    EXPECT_EQ(tuple(g.hallLevel, g.collegeLevel, g.treasuryLevel, g.alterLevel), tuple(4, 3, 2, 1));
    EXPECT_EQ(tuple(g.clubMoney, g.totalMembersNum, g.currMembersNum, g.totalFighting, g.clubRank),
              tuple(500, 20, 2, 900, 8));
    EXPECT_EQ(tuple(g.viceLimit, g.repairFee, g.moneyUsed, g.clubNextRepairTime, g.restAdvertiseNum()),
              tuple(1, 60, 70, 1'700'100'000, 1));
    EXPECT_EQ(tuple(g.strLevel, g.intLevel, g.armorLevel, g.hpLevel), tuple(21, 22, 23, 24));
    const auto& me = *g.selfMemberInfo();
    EXPECT_EQ(tuple(me.name, me.position, me.level, me.career, me.vipType, me.sex), tuple("Me", 3, 30, 2, 6, 2));
    EXPECT_EQ(tuple(me.totalFighting, me.totalContribute, me.contribute), tuple(5000, 1000, 100));
    EXPECT_EQ(tuple(me.strLevel, me.intLevel, me.armorLevel, me.hpLevel), tuple(11, 12, 13, 14));
    EXPECT_EQ(g.getMasterMemberInfo()->name, "Ana");

    const auto& player = selfPlayer();
    EXPECT_EQ(tuple(player.clubId, player.clubName, player.clubLevel, player.clubPosition),
              tuple(ownClub, "Lanterns", 4, 3));
    EXPECT_FALSE(game().selfClubRequestInfo->hasClubRequest(5));
    EXPECT_EQ(data["retCode"].toInt(), 7);
    EXPECT_THAT(sent(), ElementsAre(written(21045), written(21200)));

    wait(100);
    EXPECT_EQ(g.buildingUpgradeRestTime(), 500);
    receive(21003, GuildRecord().fields());
    EXPECT_EQ(game().clubInfo.get(), &g);
    EXPECT_EQ(g.buildingUpgradeRestTime(), 600);
    EXPECT_THAT(sent(), ElementsAre(written(21200)));
}

TEST_F(Guild, IsNotMadeOfAnEmptyOrBrokenAnswer)
{
    watch(bus::club(), {"ClubModuleEvt_ReturnClubMainData"});
    receive(21003, GuildRecord{.id = 0, .money = -1, .members = {}}.fields());
    EXPECT_EQ(announced().size(), 1U);

    auto broken = GuildRecord().fields();
    broken.bytes.pop_back();
    EXPECT_THROW(receive(21003, broken), EndOfData);
    EXPECT_FALSE(game().clubInfo);
    EXPECT_FALSE(ClubMainInfo::hasInit());
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(Guild, GetsByWithoutThePlayersOwnRecord)
{
    receive(21000, selfId, ownClub, "Lanterns", i8(4), i8(5));
    auto& guild = join({.members = {{.id = 1, .name = "Ana"}}});
    EXPECT_EQ(selfPlayer().clubPosition, 5);

    receive(21021, i8(1), i8(2), 50);
    receive(21017, i8(1));
    selfPlayer().updateVipInfo(1, true, now + 100);
    EXPECT_EQ(guild.sortMemberInfoBy().size(), 1U);
    EXPECT_THAT(changes(), IsEmpty());
}

TEST_F(Guild, DropsItsMessagesWhileThereIsNone)
{
    watch(bus::club(), {"ClubModuleEvt_UpdateClubMemberInfo", "ClubModuleEvent_ReturnClubLogInfo",
                        "ClubModuleEvent_ReturnClubSacrificeInfo", "ClubModuleEvent_returnClubTaskInfo",
                        "ClubModuleEvent_returnClubTaskRankInfo"});
    const Fields zeros(i64(0), i64(0), i64(0));
    for (const int code : {21004, 21014, 21017, 21018, 21019, 21020, 21021, 21022, 21023, 21024, 21025, 21026, 21044,
                           21200, 21204, 21301, 21400})
        receive(code, zeros);
    receive(21022, i8(1));
    UpdateClubMemberInfoHandler::send();
    EXPECT_THAT(announced(), IsEmpty());
    EXPECT_THAT(noticed(), IsEmpty());
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(Guild, InDebtAsksForADonationOnceInAGame)
{
    join({.money = -1});
    EXPECT_THAT(asked(), ElementsAre("tarne.club.freezeTip"));
    alerts->answer(MAlertFlag::NO, false);
    EXPECT_THAT(modules->opened, IsEmpty());
    alerts->answer(MAlertFlag::OK, false);
    EXPECT_EQ(modules->opened.at(0).first, 141);
    EXPECT_EQ(modules->opened.at(0).second["panelType"].toInt(), 5);

    receive(21006);
    join({.money = -1});
    EXPECT_THAT(asked(), IsEmpty());
}

TEST_F(Guild, KnowsWhetherItsActivitiesAreOpen)
{
    modules->finish(ModuleType::SCENE);
    watch(bus::scene(), {"prompt_cancel"});
    standOnMapOfKind(10);
    auto& guild = join({.huntOpen = now, .huntClose = now, .pearlOpen = now - 1199});
    EXPECT_EQ(tuple(guild.clubHuntTipTime, guild.clubPearlTipTime), tuple(now, -1));
    EXPECT_TRUE(guild.getClubHuntHadOpen() && guild.getClubPearlHadOpen());
    EXPECT_FALSE(guild.getClubHuntHadClose() || guild.getClubPearlHadClose());
    wait(1);
    EXPECT_FALSE(guild.getClubPearlHadOpen());

    watch(guild, {"changed_clubHuntOpenTime", "changed_clubHuntCloseTime", "changeClubPearlOpenTime",
                  "changeClubPearlCloseTime", "setActivityTip"});
    standOnMapOfKind(13);
    receive(21003, GuildRecord{.huntOpen = now, .huntClose = now + 1}.fields());
    EXPECT_THAT(announced(), ElementsAre("changed_clubHuntOpenTime", "setActivityTip", "changed_clubHuntCloseTime",
                                         "setActivityTip", "prompt_cancel", "changeClubPearlOpenTime", "setActivityTip",
                                         "changeClubPearlCloseTime", "setActivityTip"));
    EXPECT_EQ(tuple(guild.clubHuntTipTime, guild.clubPearlTipTime), tuple(-1, now + 1));

    guild.changeClubPearlOpenTime(now);
    guild.changeClubPearlCloseTime(now + 1);
    EXPECT_EQ(tuple(data["id"].toInt(), guild.clubPearlTipTime), tuple(26, -1));
    wait(86400);
    EXPECT_FALSE(guild.getClubHuntHadOpen() || guild.getClubHuntHadClose());
}

TEST_F(Guild, OfOthersIsAskedForAndOpensItsPanel)
{
    SetModuleUtils::addClub({.panelType = ToClubData::PT_DETAIL_PANEL, .clubID = 5});
    EXPECT_THAT(sent(), ElementsAre(written(21028), written(21002, i64(5))));
    EXPECT_THAT(modules->opened, IsEmpty());

    const auto member = [](int64_t id, int post, int fighting) {
        return Fields("M", i8(post), i8(30), i8(3), i8(2), i8(5), fighting, 70, 80, id);
    };
    receive(21002, i64(5), "Moths", "Bo", i8(4), i8(3), i8(2), i8(1), -9, i8(30), i8(4), i16(900), i16(8), "Hi",
            Fields(i8(1), i8(2), i8(3), i8(4)),
            counted({member(1, 1, 9), member(2, 4, 1), member(3, 5, 1), member(4, 1, 10)}));

    const auto* opened = readOpenData<ToClubData>(modules->opened.at(0).second);
    EXPECT_EQ(tuple(opened->panelType, opened->opt, opened->clubID), tuple(3, 2, 5));
    const auto guild = opened->data.as<ClubDetailInfo>();
    EXPECT_EQ(tuple(guild->clubAd, guild->hpLevel, guild->clubMoney), tuple("Hi", 4, -9));
    EXPECT_THAT(each(guild->memberListInfo, &ClubDetailMemberInfo::userID), ElementsAre(3, 2, 4, 1));
    const auto& elder = *guild->memberListInfo[0];
    EXPECT_EQ(tuple(elder.career, elder.sex, elder.vipType, elder.totalContribute, elder.offlineTime),
              tuple(3, 2, 5, 70, 80));
    EXPECT_FALSE(game().clubInfo);
}

// --- Members ---

TEST_F(Guild, FollowsItsMembers)
{
    const auto& guild = join({.cap = 3});
    watch(bus::club(), {"ClubModuleEvt_UpdateClubMemberInfo"});

    receiveMembers(1, {{.id = 2, .name = "Bo", .post = 4}});
    EXPECT_EQ(tuple(guild.masterName, guild.isClubMemberFull(), change["hasMe"].truth()), tuple("Bo", true, false));

    receiveMembers(2, {{.post = 5, .contribute = 130}});
    EXPECT_TRUE(change["hasMe"].truth());
    EXPECT_EQ(selfPlayer().clubPosition, 5);
    EXPECT_THAT(lines(),
                ElementsAre(gainLine("qorv.core.socketHandlers.club.base.UpdateClubMemberInfoHandler.lan", 0, 30)));

    receiveMembers(3, {{.id = 1, .name = "Ana"}});
    EXPECT_THAT(each(guild.memberListInfo, &Member::name), ElementsAre("Me", "Bo"));
    EXPECT_FALSE(guild.isClubMemberFull());
    EXPECT_EQ(changes(), Texts(3, "Changed_memberInfo"));

    receiveMembers(3, {{.id = 9, .name = "Nobody"}});
    receiveMembers(1, {});
    EXPECT_THAT(changes(), IsEmpty());
    EXPECT_EQ(announced().size(), 5U);
}

TEST_F(Guild, AsksForMembersEveryFifteenSecondsAtMost)
{
    join();
    UpdateClubMemberInfoHandler::send();
    time.advance(15000);
    UpdateClubMemberInfoHandler::send();
    EXPECT_THAT(sent(), ElementsAre(written(21014)));
    time.advance(1);
    UpdateClubMemberInfoHandler::send();
    EXPECT_THAT(sent(), ElementsAre(written(21014)));
}

TEST_F(Guild, SortsMembersWithTiesAlwaysDescending)
{
    auto& guild =
        join({.members = {{.id = 1, .post = 5, .contribute = 3, .total = 1, .level = 20, .career = 1, .fighting = 9},
                          {.id = 2, .post = 3, .contribute = 1, .total = 2, .level = 20, .career = 3, .fighting = 7},
                          {.id = 3, .contribute = 4, .total = 2, .level = 50, .fighting = 8, .offline = now - 5},
                          {.contribute = 2, .total = 9, .level = 10, .fighting = 10, .offline = now - 5}}});
    const struct {
        int type;
        bool isDesc;
        std::vector<int64_t> ids;
    } cases[]{{1, true, {2, 1, 77, 3}},  {1, false, {77, 3, 1, 2}}, {2, true, {2, 77, 3, 1}},
              {3, false, {77, 2, 1, 3}}, {4, true, {77, 1, 3, 2}},  {5, false, {1, 2, 3, 77}},
              {6, true, {3, 77, 2, 1}},  {7, true, {3, 1, 77, 2}},  {8, true, {3, 1, 77, 2}}};
    for (const auto& [type, isDesc, ids] : cases)
        EXPECT_EQ(each(guild.sortMemberInfoBy(type, isDesc, false), &Member::userID), ids) << type;
    EXPECT_THAT(each(guild.sortMemberInfoBy(), &Member::userID), ElementsAre(77, 2, 1, 3));
}

TEST_F(Guild, HasOnlySoManySeats)
{
    auto& guild = join({.members = {}});
    int64_t id = 100;
    for (const auto& [post, seats] : {std::pair(3, 3), std::pair(5, 6), std::pair(4, 0), std::pair(2, 10)}) {
        while (guild.checkPositionNum(post) && guild.getPositionNum(post) < 10)
            receiveMembers(1, {{.id = ++id, .post = post}});
        EXPECT_EQ(guild.getPositionNum(post), seats) << post;
    }
}

TEST_F(Guild, NamesPostsAndTimesOffline)
{
    const auto member = create<Member>();
    const tuple<int, std::string, uint32_t, std::string_view> posts[]{
        {0, "", 0xFFFFFF, "ffffff"},
        {1, "tarne.club.common_position3", 0xFFFFFF, "ffffff"},
        {2, "tarne.club.common_position4", 0x4EFF00, "4EFF00"},
        {3, "tarne.club.common_position2", 0xFF00F9, "FF00F9"},
        {4, "tarne.club.common_position1", 0xFFFC00, "FFFC00"},
        {5, "tarne.club.common_position5", 0x02DEFF, "02DEFF"},
        {6, "", 0xFFFFFF, "ffffff"},
        {-1, "", 0xFFFFFF, "ffffff"}};
    for (const auto& post : posts) {
        const int position = member->position = std::get<0>(post);
        EXPECT_EQ(tuple(position, member->positionName(), member->textColorEx(),
                        ClubConst::getClubPostionTextColorName(position)),
                  post);
    }

    EXPECT_EQ(member->offlineStateName(), "tarne.club.common_online");
    const std::pair<int, std::string> times[]{{-5, "min(1)"},       {59, "min(1)"},       {3599, "min(59)"},
                                              {3600, "hour(1)"},    {86399, "hour(23)"},  {86400, "day(1)"},
                                              {2591999, "day(29)"}, {2592000, "longTime"}};
    for (const auto& [gone, text] : times) {
        member->offlineTime = now - gone;
        EXPECT_EQ(member->offlineStateName(), "tarne.club.common_" + text);
    }
    EXPECT_EQ(member->textColorEx(), 0xB0B0B0U);
}

TEST_F(Guild, ShowsThePlayersVipStateUntilThePlayerLeaves)
{
    const Ref<ClubMainInfo> old = &join();
    selfPlayer().updateVipInfo(2, true, now + 100);
    EXPECT_EQ(old->selfMemberInfo()->vipType, 2);

    receive(21006);
    const auto& fresh = join();
    changes();
    selfPlayer().updateVipInfo(2, false, 0);
    EXPECT_EQ(tuple(old->selfMemberInfo()->vipType, fresh.selfMemberInfo()->vipType), tuple(2, 0));
    EXPECT_EQ(changes().size(), 1U);
}

// --- Getting in ---

TEST_F(Guild, ListComesInPacketsWithOwnRequestsFirst)
{
    watch(bus::club(), {"ClubModuleEvt_ReturnClubListData", "changeClubApplyLimite"});
    noteChanges(*game().selfClubRequestInfo, "ClubDataEvent_SelfApplyDataChanged");
    receive(21001, i8(1), i8(1), counted({listRow(1, 99)}));
    receive(21015, i64(99));
    GetClubListHandler::send();
    EXPECT_THAT(sent(), ElementsAre(written(21028)));
    announced();

    receive(21001, i8(1), i8(2), counted({listRow(7, 17), listRow(2, 13, 5)}));
    EXPECT_THAT(announced(), IsEmpty());
    receive(21001, i8(2), i8(2), counted({listRow(2, 12, 4), listRow(1, 11), listRow(5, 15)}));
    EXPECT_EQ(announced().size(), 1U);
    EXPECT_THAT(listedGuilds(), ElementsAre(11, 12, 13, 15, 17));
    const auto& first = *game().clubListInfo->listItemsInfo[0];
    EXPECT_EQ(tuple(first.masterName, first.vipType, first.maxMembersNum, first.currMembersNum),
              tuple("Boss", 2, 30, 25));
    EXPECT_TRUE(first.judgeIsSatisfyCondition(20, true));
    EXPECT_FALSE(first.judgeIsSatisfyCondition(19, true) || first.judgeIsSatisfyCondition(20, false));

    receive(21028, counted({{i64(17)}, {i64(12)}}));
    EXPECT_THAT(listedGuilds(), ElementsAre(12, 17, 11, 13, 15));
    EXPECT_THAT(changes(), ElementsAre("Changed_isSelfRequest"));
    EXPECT_EQ(change.toInt(), 12);
    receive(21015, i64(12));
    EXPECT_THAT(listedGuilds(), ElementsAre(17, 11, 12, 13, 15));

    const auto page = [](int number, int size) {
        return each(game().clubListInfo->getPageInfo(number, size), &ClubListItemInfo::clubID);
    };
    EXPECT_THAT(page(0, 2), ElementsAre(17, 11));
    EXPECT_THAT(page(9, 2), ElementsAre(15));
    EXPECT_THAT(page(1, 0), IsEmpty());

    receive(21029, i64(40), i16(25), i8(1));
    EXPECT_EQ(tuple(listedGuilds().back(), data.toInt()), tuple(40, 40));
    EXPECT_EQ(game().clubListInfo->getClubListItemInfo(40)->levLimiteNum, 25);

    wait(60);
    GetClubListHandler::send();
    EXPECT_THAT(sent(), IsEmpty());
    wait(1);
    GetClubListHandler::send();
    EXPECT_THAT(sent(), ElementsAre(written(21001)));
}

TEST_F(Guild, IsAppliedToByWhoMay)
{
    selfPlayer().setLevel(12);
    RequestJoinClubHandler::send(9, true);
    selfPlayer().setLevel(13);
    receive(21028, counted({{i64(1)}, {i64(2)}, {i64(3)}, {i64(4)}}));
    RequestJoinClubHandler::send(9, true);
    receive(21009, i8(0), i64(9));
    RequestJoinClubHandler::send(10, true);
    RequestJoinClubHandler::send(9, false);
    for (const int result : {1, 2, 3, 4, 10}) receive(21009, i8(result), i64(9));
    EXPECT_EQ(game().selfClubRequestInfo->getRequestNum(), 4);
    EXPECT_THAT(sent(), ElementsAre(written(21009, i64(9), i8(1)), written(21009, i64(9), i8(0))));
    join();
    RequestJoinClubHandler::send(9, true);
    EXPECT_THAT(sent(), IsEmpty());
    EXPECT_THAT(noticed(), ElementsAre("tarne.club.tips_levelNotEnoughtJoinClub(13)", "tarne.club.tips_applySuccess",
                                       "tarne.club.tips_requestJoinFull(5)", "tarne.club.tips_clubFull",
                                       "tarne.club.tips_clubApplyListFull", "tarne.club.tips_requestJoinFull(5)",
                                       "tarne.club.tips_cancelApplySuccess", "tarne.club.tips_hasJoinClub"));
}

TEST_F(Guild, ListsItsApplicants)
{
    watch(bus::club(), {"ClubModuleEvt_ReturnClubApplyInfo", "ClubModuleEvent_ApplyJoinClubTip"});
    receive(21027, i8(3));
    EXPECT_EQ(tuple(game().applyNum, data.toInt()), tuple(3, 3));

    receive(21010, counted({applicant(1, "a", 30), applicant(2, "b", 50), applicant(3, "c", 40, 90)}));
    const auto& players = data.as<ClubApplyInfo>()->applyPlayerList;
    EXPECT_THAT(each(players, &ClubApplyPlayerInfo::name), ElementsAre("c", "b", "a"));
    EXPECT_EQ(tuple(players[0]->career, players[0]->vipType, players[0]->sex, players[0]->totalFighting),
              tuple(1, 4, 2, 800));
    announced();
    GetClubApplyListHandler::send();
    EXPECT_EQ(announced().size(), 1U);
    wait(1);
    GetClubApplyListHandler::send();
    EXPECT_THAT(sent(), ElementsAre(written(21010)));
}

TEST_F(Guild, AnswersItsApplicants)
{
    const struct {
        int result;
        std::string nick;
        std::string text;
        Texts left;
    } cases[]{{0, "a", "playerJoinClub(a)", {"b"}}, {0, "Me", "joinClub", {"a", "b"}},
              {1, "a", "clubFull", {"a", "b"}},     {2, "a", "playerOffline", {"b"}},
              {3, "a", "playerHasJoinClub", {"b"}}, {9, "a", "playerCannotJoinClub", {"a"}}};
    const auto left = [] { return each(game().clubApplyInfo->applyPlayerList, &ClubApplyPlayerInfo::name); };
    for (const auto& test : cases) {
        receive(21010, counted({applicant(5, "a"), applicant(6, "b")}));
        receive(21011, i8(test.result), test.nick, i64(6));
        EXPECT_THAT(noticed(), ElementsAre("tarne.club.tips_" + test.text));
        EXPECT_EQ(left(), test.left);
    }

    join({.cap = 2});
    noteChanges(*game().clubApplyInfo, "ClubDataEvent_ClubApplyDataChanged");
    AcceptRequestJoinClubHander::send(5);
    RejectRequestJoinClubHander::send(1, "a");
    EXPECT_THAT(noticed(), ElementsAre("tarne.club.tips_clubMembersNumFull", "tarne.club.tips_playerHasJoinClub"));
    EXPECT_THAT(sent(), IsEmpty());
    RejectRequestJoinClubHander::send(5, "a");
    EXPECT_THAT(left(), IsEmpty());
    EXPECT_THAT(changes(), ElementsAre("Changed_remove"));
    EXPECT_EQ(change[0].text(), "a");
}

// --- Getting out, and running it ---

TEST_F(Guild, IsLeftInThreeWays)
{
    table("GuildTalentSkillTemplateList.txt", {{1002, "Escort", i8(1), "", i8(5), ""}});
    bool stillThere = false;
    int how = 0;
    bus::club().on("ClubModuleEvt_ExitClub", [&](DataEvent& event) {
        stillThere = static_cast<bool>(game().clubInfo);
        how = event.data.toInt();
    });
    watch(bus::club(), {"clubtransportBegin"});
    const struct {
        int code;
        int post;
        std::string text;
        int how;
    } cases[]{{21007, 1, "exitClub", 1},
              {21008, 1, "beKickoutTip(Lanterns)", 2},
              {21006, 4, "dismissClub", 3},
              {21006, 3, "masterDismissClub", 3}};
    for (const auto& test : cases) {
        SCOPED_TRACE(test.text);
        join({.members = {{.post = test.post}}});
        receive(21010, counted({}));
        receive(21027, i8(2));
        receive(21200, i8(0), i8(0), 0, i16(0), counted({{i8(1), i8(1), i16(1), i16(1), 5, i16(1)}}));
        game().clubTalentSkill->getSkill(1002)->skillLev = 2;

        receive(test.code, i8(0), "Me");
        EXPECT_THAT(noticed(), ElementsAre("tarne.club.tips_" + test.text));
        EXPECT_EQ(tuple(how, stillThere), tuple(test.how, test.how != 3));
        EXPECT_FALSE(game().clubInfo || game().clubApplyInfo || selfPlayer().hasJoinClub());
        EXPECT_EQ(tuple(announced().size(), data.toInt()), tuple(1U, -1));
        EXPECT_EQ(game().clubTalentSkill->getSkill(1002)->skillLev, 0);
        EXPECT_EQ(tuple(game().applyNum, game().clubTaskInfo->list.size()), tuple(0, 0U));
    }
}

TEST_F(Guild, IsDismissedAlsoBeforeItWasLookedAt)
{
    receive(21000, i64(5), i64(3), "Others", i8(1), i8(4));
    EXPECT_FALSE(selfPlayer().hasJoinClub());
    receive(21000, selfId, ownClub, "Lanterns", i8(1), i8(4));
    receive(21006);
    EXPECT_FALSE(selfPlayer().hasJoinClub());
    EXPECT_THAT(noticed(), ElementsAre("tarne.club.tips_masterDismissClub"));
}

TEST_F(Guild, StaysWhenOthersLeaveOrLeavingFails)
{
    const auto& guild = join();
    receive(21007, i8(1), "Me");
    receive(21008, i8(1), "Me");
    receive(21007, i8(0), "Ana");
    ASSERT_TRUE(game().clubInfo);
    EXPECT_THAT(each(guild.memberListInfo, &Member::name), ElementsAre("Me"));
    EXPECT_THAT(noticed(), ElementsAre("tarne.club.tips_playerExitClub(Ana)"));
}

TEST_F(Guild, TellsResults)
{
    const struct {
        int post;
        int code;
        int byte;
        Texts texts;
    } cases[]{{4, 21017, 1, {"tarne.club.tips_authorizationSuccess1"}},
              {3, 21017, 1, {"tarne.club.tips_authorizationSuccess2"}},
              {4, 21017, 0, {"tarne.club.tips_cancelAuthorization1"}},
              {3, 21017, 2, {"tarne.club.tips_cancelAuthorization2"}},
              {5, 21017, 1, {}},
              {1, 21005, 0, {"tarne.club.createClub_createSuccess"}},
              {1, 21005, 1, {"tarne.club.createClub_nameHasUsed"}},
              {1, 21005, 2, {"tarne.club.createClub_nameNotAllow"}},
              {1, 21013, 0, {}},
              {1, 21013, 1, {"tarne.club.tips_clubFull"}},
              {1, 21013, 4, {"tarne.club.tips_clubNotExist"}},
              {1, 21044, 1, {}},
              {1, 21044, 3, {"qorv.common.bagSizeNotEnough"}}};
    for (const auto& test : cases) {
        join({.members = {{.post = test.post}}});
        receive(test.code, i8(test.byte));
        EXPECT_EQ(noticed(), test.texts) << test.code << ' ' << test.byte;
    }
}

TEST_F(Guild, AnnouncesItsTextsAndFunds)
{
    const auto& guild = join();
    receive(21004, i8(0), i8(1), "555");
    receive(21004, i8(0), i8(2), "Hello");
    receive(21004, i8(1), i8(2), "Refused");
    for (int twice = 0; twice < 2; ++twice) {
        receive(21004, i8(0), i8(3), "Moths");
        receive(21017, i8(0));
        receive(21025, 400);
    }
    EXPECT_EQ(tuple(guild.clubAd, guild.clubName, guild.viceLimit), tuple("Hello", "Moths", 0));
    EXPECT_THAT(changes(), ElementsAre("Changed_contact", "Changed_ad", "Changed_clubName", "Changed_viceLimit",
                                       "Changed_clubMoney"));
    EXPECT_EQ(tuple(change["oldVal"].toInt(), change["newVal"].toInt()), tuple(500, 400));
    EXPECT_THAT(lines(), IsEmpty());
    receive(21025, 450);
    EXPECT_THAT(lines(), ElementsAre(gainLine(modelTexts, 2, 50)));
}

// --- Buildings, skills, donations and the shop ---

TEST_F(Guild, TablesAreFoundByIdAndLevel)
{
    table("GuildBuildingTemplateList.txt", {{2, 1, 1, 1}, {2, 2, 30, 40}, {2, 1, 10, 20}});
    table("GuildSkillTemplateList.txt", {{3, 1, 5, 6, 7}});
    const auto* college = ClubBuildingTemplateList::getBuildingProp(2, 1);
    EXPECT_EQ(tuple(college->levelUpCost, college->levelUpCD), tuple(10, 20));
    EXPECT_EQ(ClubBuildingTemplateList::getBuildingProp(2, 2)->levelUpCost, 30);
    const auto* armour = ClubSkillTemplateList::getSkillProp(3, 1);
    EXPECT_EQ(tuple(armour->effectValue, armour->levelUpCost, armour->learnCost), tuple(5, 6, 7));
    EXPECT_FALSE(ClubBuildingTemplateList::getBuildingProp(7, 1) || ClubSkillTemplateList::getSkillProp(3, 2));
}

TEST_F(Guild, GrowsWithItsHall)
{
    table("GuildTemplateList.txt", {{5, 1, 1}, {5, 35, 80}});
    const auto& guild = join();
    receive(21019, i8(2), i8(5), 400, 90);
    EXPECT_EQ(tuple(guild.collegeLevel, guild.totalMembersNum, guild.clubMoney, guild.buildingUpgradeRestTime()),
              tuple(5, 20, 400, 90));
    EXPECT_THAT(changes(), ElementsAre("Changed_buildingInfo", "Changed_clubMoney"));
    receive(21019, i8(1), i8(5), 300, 90);
    EXPECT_EQ(guild.totalMembersNum, 35);
    receive(21019, i8(1), i8(6), 200, 90);
    EXPECT_EQ(tuple(guild.hallLevel, guild.totalMembersNum), tuple(6, 35));
}

TEST_F(Guild, CreditsWhoShortensTheCooldown)
{
    const auto& guild = join();
    receive(21026, i64(9), i16(20), 100);
    receive(21026, i64(1), i16(20), 100);
    const auto& ana = *guild.getMemberInfo(1);
    EXPECT_EQ(tuple(guild.buildingUpgradeRestTime(), ana.contribute, ana.totalContribute, guild.clubMoney),
              tuple(500, 120, 1020, 520));
    EXPECT_THAT(each(game().chatInfo->itemList(), &ChatItemInfo::message),
                ElementsAre("tarne.club.clearUpgradeCdChatTip(Ana,20)", "tarne.club.clearUpgradeCdAwardTip(Ana,20)"));
    EXPECT_EQ(game().chatInfo->itemList().front()->type, 2);

    lines();
    receive(21026, selfId, i16(5), 900);
    EXPECT_EQ(tuple(guild.buildingUpgradeStartTime, guild.buildingUpgradeTimeLen, guild.hallLevel), tuple(0, 0, 4));
    EXPECT_THAT(lines(), ElementsAre(gainLine(modelTexts, 0, 5), gainLine(modelTexts, 2, 5)));
}

TEST_F(Guild, ThawsWhenADonationClearsItsDebt)
{
    const auto& guild = join({.money = -90});
    receive(21018, i64(1), 7, 40);
    EXPECT_EQ(tuple(guild.clubNextRepairTime, guild.getMemberInfo(1)->contribute), tuple(1'700'100'000, 107));
    EXPECT_THAT(noticed(), IsEmpty());
    receive(21018, selfId, 8, 50);
    EXPECT_EQ(tuple(guild.clubMoney, guild.selfMemberInfo()->totalContribute), tuple(0, 1008));
    EXPECT_THAT(noticed(), ElementsAre("tarne.club.tips_donateSuccess"));
    wait(10);
    receive(21018, selfId, 8, 40);
    EXPECT_EQ(guild.clubNextRepairTime, now + 604800);
}

TEST_F(Guild, TeachesSkillsAndAdvertises)
{
    const auto& guild = join();
    const auto& me = *guild.selfMemberInfo();
    receive(21021, i8(3), i8(15), 40);
    EXPECT_EQ(tuple(me.armorLevel, me.contribute, me.totalContribute), tuple(15, 40, 1000));
    receive(21020, i8(2), i8(30), 300);
    EXPECT_EQ(tuple(guild.intLevel, me.intLevel, guild.clubMoney), tuple(30, 12, 300));
    EXPECT_THAT(changes(),
                ElementsAre("Changed_selfSkillInfo", "Changed_memberInfo", "Changed_skillInfo", "Changed_clubMoney"));
    receive(21021, i8(5), i8(1), 40);
    EXPECT_THAT(noticed(), ElementsAre("tarne.club.tips_learnSkillSuccess(tarne.club.common_armorName,15)",
                                       "tarne.club.tips_learnSkillSuccess(,1)"));

    receive(21024, i8(2), 250);
    wait(10);
    EXPECT_EQ(tuple(guild.restAdvertiseNum(), guild.resetUseAdvertiesTime(), guild.clubMoney), tuple(0, 20, 250));
}

TEST_F(Guild, ShopCountsWhatWasBought)
{
    table("GuildShopTemplateList.txt", {{i64(1), i64(700), 30, 2, 5, 9}, {i64(2), i64(701), 0, 0, 0, 0}});
    auto& goods = *ClubShopTemplateList::getMallProp(1);
    EXPECT_EQ(tuple(goods.itemTemplateID, goods.price, goods.needLevel, goods.index, goods.exchangeMaxNum),
              tuple(700, 30, 2, 5, 9));
    watch(goods, {"hasBuyNumChange"});
    receive(21045, counted({{99, i16(1)}, {2, i16(4)}}));
    EXPECT_EQ(ClubShopTemplateList::getMallProp(2)->hasBuyNum(), 4);
    EXPECT_THAT(announced(), IsEmpty());

    const auto& guild = join();
    receive(21044, i8(0), 70, 1, i16(3));
    EXPECT_EQ(tuple(goods.hasBuyNum(), guild.selfMemberInfo()->contribute, announced().size()), tuple(3, 70, 1U));
    receive(21044, i8(0), 60, 99, i16(3));
    receive(21044, i8(2), 3);
    receive(21044, i8(2), 0);
    EXPECT_THAT(noticed(), ElementsAre("qorv.common.buySuccess", "qorv.common.buySuccess",
                                       "tarne.club.tips_exchangeRestNum(3)", "tarne.club.tips_exchangeUpTolimiteNum"));
    receive(21045, counted({}));
    EXPECT_EQ(goods.hasBuyNum(), 0);
}

// --- Log, altar and chat ---

TEST_F(Guild, LogTellsWhatHappened)
{
    auto& guild = join();
    const int morning = static_cast<int>(localTime(2013, 5, 7, 9, 5).milliseconds / 1000);
    const auto entry = [&](int type, int param2, int later = 0) {
        return Fields(i8(type), "Bo", param2, i8(6), morning + later);
    };
    watch(bus::club(), {"ClubModuleEvent_ReturnClubLogInfo"});
    receive(21023, i8(0),
            counted({entry(10, 1), entry(11, 0), entry(8, 50), entry(6, 50), entry(5, 4), entry(4, 3), entry(3, 0),
                     entry(10, 5, 1)}));
    auto& log = guild.logInfo.value();
    EXPECT_THAT(each(log.sort(), &ClubLogItemInfo::logDesc),
                ElementsAre("tarne.club.log_log10(Bo,qorv.core.data.club.clubLog.ClubLogItemInfo.lan4)",
                            "tarne.club.log_log3(Bo)", "tarne.club.log_log4(Bo,tarne.club.common_treasuryName,6)",
                            "tarne.club.log_log5(Bo,tarne.club.common_hpName,6)", "tarne.club.log_log6(50)",
                            "tarne.club.log_log8(Bo,50)",
                            "tarne.club.log_log10(Bo,qorv.core.data.club.clubLog.ClubLogItemInfo.lan3)", ""));
    EXPECT_EQ(log.logList[1].timeDesc(), "2013<b>-</b>5<b>-</b>7 09<b>:</b>05");
    EXPECT_EQ(announced().size(), 1U);

    wait(5);
    EXPECT_FALSE(log.checkCanGetLogInfo());
    time.advance(1);
    EXPECT_TRUE(log.checkCanGetLogInfo());
}

TEST_F(Guild, AltarListsSacrificesAndTakesOneADay)
{
    auto& altar = join().sacrificeInfo;
    watch(bus::club(), {"ClubModuleEvent_ReturnClubSacrificeInfo"});
    receive(21023, i8(1), counted({{i8(1), "Bo", 10, i8(9), 5}, {i8(7), "Cy", 200, i8(9), 6}}));
    receive(21022, i8(2));
    receive(21022, i8(4));
    EXPECT_THAT(each(altar.sort(), &ClubSacrificeRecord::htmlDesc),
                ElementsAre("tarne.club.alter_logDesc(Me,ff00ff,tarne.club.alter_seniorSacrifice,50)",
                            "tarne.club.alter_logDesc(Cy,ffff00,tarne.club.alter_superSacrifice,200)",
                            "tarne.club.alter_logDesc(Bo,00ff00,tarne.club.alter_normalSacrifice,10)"));
    EXPECT_EQ(announced().size(), 2U);
    EXPECT_THAT(noticed(), ElementsAre("tarne.club.tips_sacrificeSuccess(10)"));

    EXPECT_EQ(altar.sacrificeRestNum(), 1);
    selfPlayer().setFreeInfo(6, 2);
    EXPECT_EQ(altar.sacrificeRestNum(), -1);
    altar.lastSacrificeTime = now;
    EXPECT_FALSE(altar.checkCanSacrifice());
    wait(86400);
    EXPECT_TRUE(altar.checkCanSacrifice());
}

TEST_F(Guild, ChatKeepsThirtyLinesOfPlayers)
{
    auto& chat = *game().clubChatRecords;
    watch(chat, {"ClubChatUpdateEvent_updateRecord"});
    const auto say = [&](const std::string& nick) {
        const auto line = create<ChatItemInfo>();
        line->fromNick = nick;
        chat.addRecord(line);
    };
    say("qorv.core.data.club.chat.ClubChatRecordList.lan0");
    for (int i = 1; i <= 30; ++i) say(std::to_string(i));
    EXPECT_TRUE(data["remove"].isNothing());
    say("31");
    EXPECT_EQ(tuple(data["add"].as<ChatItemInfo>()->fromNick, data["remove"].as<ChatItemInfo>()->fromNick),
              tuple("31", "1"));
    EXPECT_EQ(tuple(chat.recordList.size(), announced().size()), tuple(30U, 31U));
}

// --- Other people's names ---

TEST_F(Guild, NeverShowsANameAsMarkupOrAsAToken)
{
    const std::string name = "<b>{J-x}&";
    const std::string inHtml = "&lt;b&gt;{J-x}&amp;";
    const std::string inChat = "<b>｛J-x｝&";
    const auto noticeOf = [&](int code, const Fields& fields) {
        return [this, code, fields] {
            receive(code, fields);
            return noticed().at(0);
        };
    };
    const auto chatLine = [&](size_t index) {
        return [this, index] {
            receive(21026, i64(1), i16(20), 1);
            return game().chatInfo->itemList().at(index)->message;
        };
    };
    const std::pair<std::function<std::string()>, std::string> places[]{
        {noticeOf(21011, {i8(0), name, i64(5)}), "tarne.club.tips_playerJoinClub(" + inHtml + ")"},
        {noticeOf(21007, {i8(0), name}), "tarne.club.tips_playerExitClub(" + inHtml + ")"},
        {noticeOf(21008, {i8(0), name}), "tarne.club.tips_beKickoutTip(" + inHtml + ")"},
        {noticeOf(21004, {i8(0), i8(3), name}), "tarne.club.tips_modifyClubNameOK(" + inHtml + ',' + inHtml + ")"},
        {chatLine(0), "tarne.club.clearUpgradeCdChatTip(" + inChat + ",20)"},
        {chatLine(1), "tarne.club.clearUpgradeCdAwardTip(" + inChat + ",20)"},
        {[&] {
             receive(21023, i8(0), counted({{i8(0), name, 0, i8(0), 0}}));
             return game().clubInfo->logInfo.value().logList.at(0).logDesc();
         },
         "tarne.club.log_log0(" + inHtml + ")"},
        {[&] {
             receive(21023, i8(1), counted({{i8(1), name, 10, i8(0), 0}}));
             return game().clubInfo->sacrificeInfo.records.at(0).htmlDesc();
         },
         "tarne.club.alter_logDesc(" + inHtml + ",00ff00,tarne.club.alter_normalSacrifice,10)"}};

    for (const auto& [show, expected] : places) {
        const auto& guild = join({.name = name});
        receiveMembers(2, {{.id = 1, .name = name, .post = 4}});
        EXPECT_EQ(tuple(guild.clubName, guild.masterName), tuple(name, name));
        EXPECT_EQ(show(), expected);
    }
}
