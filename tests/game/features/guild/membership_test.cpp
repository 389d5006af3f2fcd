/*
 * Plays server messages into a game and compares what the guild code then holds, announces, shows
 * as notices and sends back. The tests go from getting in, with the guild list, own requests and
 * applicants, to leaving, dismissal and the texts and funds of a running guild. join() puts the
 * player into a guild and receive() feeds in one numbered message. sent(), noticed() and
 * announced() hand over what has gathered since they were last read, so moving such a call changes
 * what later ones see.
 */
#include "GuildTest.h"

#include "game/features/guild/ClubTables.h"
#include "game/features/guild/membership/ClubApplyInfo.h"
#include "game/features/guild/membership/ClubJoinMessages.h"
#include "game/features/guild/membership/ClubListInfo.h"
#include "game/features/guild/talent/ClubTalents.h"
#include "game/features/guild/task/ClubTaskInfo.h"

namespace {

using Guild = GuildTest;
using Member = ClubMainMemberInfo;
using std::tuple;

// Fields stand in wire order. After the master's name come VIP type 2, room for 30 members, 25
// present and a level limit of 20, which the list test reads back.
Fields listRow(int rank, int64_t id, int level = 1)
{
    return {i16(rank), id, "Guild", i8(level), "Boss", i8(2), i8(30), i8(25), i16(20), i8(3)};
}

// Between name and time stand career 1, VIP type 4, the level, sex 2 and fighting power 800. Level
// and time are parameters because they vary in the test of the order.
Fields applicant(int64_t id, const std::string& name, int level = 30, int time = 100)
{
    return {id, name, i8(1), i8(4), i8(level), i8(2), 800, time};
}

std::vector<int64_t> listedGuilds()
{
    return column(game().clubListInfo->listItemsInfo, &ClubListItemInfo::clubID);
}

} // namespace

// --- Getting in ---

TEST_F(Guild, ListComesInPacketsWithOwnRequestsFirst)
{
    watch(bus::club(), {"ClubModuleEvt_ReturnClubListData", "changeClubApplyLimite"});
    noteChanges(*game().selfClubRequestInfo, "ClubDataEvent_SelfApplyDataChanged");
    // A complete list is now held, so send() below asks just for the own requests (21028) and not
    // for the list again.
    receive(21001, i8(1), i8(1), counted({listRow(1, 99)}));
    receive(21015, i64(99));
    GetClubListHandler::send();
    EXPECT_THAT(sent(), ElementsAre(written(21028)));
    announced();

    // Packet 1 of 2 is kept without an event, which waits for packet 2. Guild 99 is gone
    // afterwards, so a new set replaces the old list.
    receive(21001, i8(1), i8(2), counted({listRow(7, 17), listRow(2, 13, 5)}));
    EXPECT_THAT(announced(), IsEmpty());
    receive(21001, i8(2), i8(2), counted({listRow(2, 12, 4), listRow(1, 11), listRow(5, 15)}));
    EXPECT_EQ(announced().size(), 1U);
    // Sorted by rank, not by arrival. 12 and 13 share rank 2, and 12 comes first though it arrived
    // later.
    EXPECT_THAT(listedGuilds(), ElementsAre(11, 12, 13, 15, 17));
    const auto& first = *game().clubListInfo->listItemsInfo[0];
    EXPECT_EQ(tuple(first.masterName, first.vipType, first.maxMembersNum, first.currMembersNum),
              tuple("Boss", 2, 30, 25));
    // Level 20 meets the limit and 19 does not. The second argument must hold too, as 20 with
    // false fails.
    EXPECT_TRUE(first.judgeIsSatisfyCondition(20, true));
    EXPECT_FALSE(first.judgeIsSatisfyCondition(19, true) || first.judgeIsSatisfyCondition(20, false));

    // The own requests, 12 and 17, move to the front, and both groups stay in order of rank. The
    // two ids make one change, whose value is 12, the last id in the packet.
    receive(21028, counted({{i64(17)}, {i64(12)}}));
    EXPECT_THAT(listedGuilds(), ElementsAre(12, 17, 11, 13, 15));
    EXPECT_THAT(changes(), ElementsAre("Changed_isSelfRequest"));
    EXPECT_EQ(change.toInt(), 12);
    // Ends the own request to 12, which falls back to its place by rank between 11 and 13.
    receive(21015, i64(12));
    EXPECT_THAT(listedGuilds(), ElementsAre(17, 11, 12, 13, 15));

    const auto page = [](int number, int size) {
        return column(game().clubListInfo->getPageInfo(number, size), &ClubListItemInfo::clubID);
    };
    // Page numbers start at 1 and are clamped. Five guilds in pages of 2 make three pages, so 0
    // gives the first and 9 the third, which holds just 15.
    EXPECT_THAT(page(0, 2), ElementsAre(17, 11));
    EXPECT_THAT(page(9, 2), ElementsAre(15));
    EXPECT_THAT(page(1, 0), IsEmpty());

    // Guild 40 is not in the list yet, so an entry with the limit 25 is appended for it.
    receive(21029, i64(40), i16(25), i8(1));
    EXPECT_EQ(tuple(listedGuilds().back(), data.toInt()), tuple(40, 40));
    EXPECT_EQ(game().clubListInfo->getClubListItemInfo(40)->levLimiteNum, 25);

    // At exactly 60 the held list still counts as fresh; one more and it is requested again.
    wait(60);
    GetClubListHandler::send();
    EXPECT_THAT(sent(), IsEmpty());
    wait(1);
    GetClubListHandler::send();
    EXPECT_THAT(sent(), ElementsAre(written(21001)));
}

// Level 13 is the least for applying, and five open requests are the most. Four come with 21028
// and the accepted one for 9 makes five, so the try for 10 stops before it is sent. Cancelling 9
// brings the count back to 4.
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

    // The earlier time goes first, so c at 90 leads although b has the higher level. a and b share
    // time 100, and b with level 50 precedes a with 30.
    receive(21010, counted({applicant(1, "a", 30), applicant(2, "b", 50), applicant(3, "c", 40, 90)}));
    const auto& players = data.as<ClubApplyInfo>()->applyPlayerList;
    EXPECT_THAT(column(players, &ClubApplyPlayerInfo::name), ElementsAre("c", "b", "a"));
    EXPECT_EQ(tuple(players[0]->career, players[0]->vipType, players[0]->sex, players[0]->totalFighting),
              tuple(1, 4, 2, 800));
    announced();
    // A list that has just come is announced again without a request. After wait(1) it counts as
    // old and 21010 goes out.
    GetClubApplyListHandler::send();
    EXPECT_EQ(announced().size(), 1U);
    wait(1);
    GetClubApplyListHandler::send();
    EXPECT_THAT(sent(), ElementsAre(written(21010)));
}

TEST_F(Guild, AnswersItsApplicants)
{
    // The id decides who leaves the list, not the nick: result 3 names "new" but removes a by id
    // 5, and result 9 names "a" but removes b by id 6. With the own id, result 0 means the player
    // got in, so both applicants stay.
    const struct {
        int result;
        std::string nick;
        int64_t id;
        std::string text;
        Texts left;
    } cases[]{{0, "a", 5, "playerJoinClub(a)", {"b"}},   {0, "Me", selfId, "joinClub", {"a", "b"}},
              {1, "a", 5, "clubFull", {"a", "b"}},       {2, "a", 5, "playerOffline", {"b"}},
              {3, "new", 5, "playerHasJoinClub", {"b"}}, {9, "a", 6, "playerCannotJoinClub", {"a"}}};
    const auto left = [] { return column(game().clubApplyInfo->applyPlayerList, &ClubApplyPlayerInfo::name); };
    for (const auto& test : cases) {
        receive(21010, counted({applicant(5, "a"), applicant(6, "b")}));
        receive(21011, i8(test.result), test.nick, test.id);
        EXPECT_THAT(noticed(), ElementsAre("tarne.club.tips_" + test.text));
        EXPECT_EQ(left(), test.left);
    }

    // The cap of 2 makes the guild full, so accepting stops on the client. Id 1 is already a
    // member, so rejecting it stops as well.
    join({.cap = 2});
    noteChanges(*game().clubApplyInfo, "ClubDataEvent_ClubApplyDataChanged");
    AcceptRequestJoinClubHander::send(5);
    RejectRequestJoinClubHander::send(1, "a");
    EXPECT_THAT(noticed(), ElementsAre("tarne.club.tips_clubMembersNumFull", "tarne.club.tips_playerHasJoinClub"));
    EXPECT_THAT(sent(), IsEmpty());
    // A rejection removes the applicant at once, without waiting for an answer. The change carries
    // "a", the name held in the list, not the one passed in.
    RejectRequestJoinClubHander::send(5, "new");
    EXPECT_THAT(left(), IsEmpty());
    EXPECT_THAT(changes(), ElementsAre("Changed_remove"));
    EXPECT_EQ(change[0].text(), "a");
}

// --- Getting out, and running it ---

TEST_F(Guild, IsLeftInThreeWays)
{
    table("GuildTalentSkillTemplateList.txt", {{1002, "Escort", i8(1), "", i8(5), ""}});
    // Both are noted inside the handler, since clubInfo is gone in all the cases once receive()
    // has returned.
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
        // Fills what leaving has to clear: the guild, the applicants and their number, a task and
        // a talent level.
        join({.members = {{.post = test.post}}});
        receive(21010, counted({}));
        receive(21027, i8(2));
        receive(21200, i8(0), i8(0), 0, i16(0), counted({{i8(1), i8(1), i16(1), i16(1), 5, i16(1)}}));
        game().clubTalentSkill->getSkill(1002)->skillLev = 2;

        receive(test.code, i8(0), "Me");
        EXPECT_THAT(noticed(), ElementsAre("tarne.club.tips_" + test.text));
        // A dismissal (3) clears clubInfo before the event goes out. For leaving (1) and being
        // removed (2) it is cleared afterwards, so listeners can still read it.
        EXPECT_EQ(tuple(how, stillThere), tuple(test.how, test.how != 3));
        EXPECT_FALSE(game().clubInfo || game().clubApplyInfo || selfPlayer().hasJoinClub());
        EXPECT_EQ(tuple(announced().size(), data.toInt()), tuple(1U, -1));
        EXPECT_EQ(game().clubTalentSkill->getSkill(1002)->skillLev, 0);
        EXPECT_EQ(tuple(game().applyNum, game().clubTaskInfo->list.size()), tuple(0, 0U));
    }
}

// Member 1 is also the master, so one rename has to change two fields.
TEST_F(Guild, KnowsItsPeopleByTheirNewNames)
{
    const auto& guild = join();
    receive(21010, counted({applicant(5, "Bo")}));
    receive(20009, i64(1), "Anabel", "");
    receive(20009, i64(5), "Bob", "");
    EXPECT_EQ(tuple(guild.getMemberInfo(1)->name, guild.masterName, game().clubApplyInfo->applyPlayerList[0]->name),
              tuple("Anabel", "Anabel", "Bob"));

    // 21007 tells who left by name, so the own new name must be known before "Mei" is taken for
    // the player.
    receive(20009, selfId, "Mei", "");
    receive(21007, i8(0), "Mei");
    EXPECT_FALSE(game().clubInfo);
    EXPECT_THAT(noticed(), ElementsAre("tarne.club.tips_exitClub"));
}

// The membership ended while the player was offline, so no message told of it.
TEST_F(Guild, IsLeftWithoutAWordWhenTheServerKnowsOfNone)
{
    struct Box : Container, virtual IDispose {
        void dispose() override { gone = true; }
        bool gone = false;
    };
    // Keeps the last box it gave out, so that the test can still ask it after the game has
    // disposed of it.
    struct Boxes : IAlerts {
        Ref<Container> show(AlertOptions) override { return debt = create<Box>(); }
        Ref<Box> debt;
    };
    const auto boxes = create<Boxes>();
    api().alerts = boxes;
    modules->finish(ModuleType::SCENE);
    std::vector<int> withdrawn;
    bus::scene().on("prompt_cancel", [&](DataEvent& event) { withdrawn.push_back(event.data["id"].toInt()); });
    watch(bus::club(), {"ClubModuleEvt_ExitClub"});

    // Guild id 0 is no loss for a player without a guild, so it must not raise an exit event.
    receive(21000, selfId, i64(0), "", i8(0), i8(0));
    receive(21003, GuildRecord{.id = 0, .members = {}}.fields());
    EXPECT_THAT(announced(), IsEmpty());

    // Negative funds bring up the debt box. Losing the guild must also close that box and withdraw
    // prompts 17 and 26.
    join({.money = -1});
    receive(21000, selfId, i64(0), "", i8(0), i8(0));
    EXPECT_TRUE(boxes->debt->gone);
    EXPECT_THAT(withdrawn, ElementsAre(17, 26));
    EXPECT_FALSE(game().clubInfo || selfPlayer().hasJoinClub());
    join();
    receive(21003, GuildRecord{.id = 0, .members = {}}.fields());
    EXPECT_FALSE(game().clubInfo || selfPlayer().hasJoinClub());
    EXPECT_EQ(data.toInt(), 1);
    EXPECT_THAT(noticed(), IsEmpty());
    receive(21007, i8(0), "Me");
    EXPECT_EQ(announced().size(), 1U) << "told twice, announced once";
}

// With just 21000 received there is a membership but no clubInfo, and 21006 has to end it all the
// same. The same message about player 5 must not touch the own membership.
TEST_F(Guild, IsDismissedAlsoBeforeItWasLookedAt)
{
    receive(21000, i64(5), i64(3), "Others", i8(1), i8(4));
    EXPECT_FALSE(selfPlayer().hasJoinClub());
    receive(21000, selfId, ownClub, "Lanterns", i8(1), i8(4));
    receive(21006);
    EXPECT_FALSE(selfPlayer().hasJoinClub());
    EXPECT_THAT(noticed(), ElementsAre("tarne.club.tips_masterDismissClub"));
}

// A first byte of 1 means failure, so those messages change nothing although they name the player.
// With 0, another name removes just that member.
TEST_F(Guild, StaysWhenOthersLeaveOrLeavingFails)
{
    const auto& guild = join();
    receive(21007, i8(1), "Me");
    receive(21008, i8(1), "Me");
    receive(21007, i8(0), "Ana");
    ASSERT_TRUE(game().clubInfo);
    EXPECT_THAT(column(guild.memberListInfo, &Member::name), ElementsAre("Me"));
    EXPECT_THAT(noticed(), ElementsAre("tarne.club.tips_playerExitClub(Ana)"));
}

// For 21017 the own post picks the text: 4 gets the one ending in 1, 3 the one ending in 2, and 5
// none. Byte 1 grants the right, while 0 and 2 both give the cancelled text.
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
    // The second byte picks the text: 1 contact, 2 ad, 3 name. A first byte of 1 is a refusal, so
    // "Hello" stays.
    receive(21004, i8(0), i8(1), "555");
    receive(21004, i8(0), i8(2), "Hello");
    receive(21004, i8(1), i8(2), "Refused");
    // The second round repeats values already held, so it must add no further changes.
    for (int twice = 0; twice < 2; ++twice) {
        receive(21004, i8(0), i8(3), "Moths");
        receive(21017, i8(0));
        receive(21025, 400);
    }
    EXPECT_EQ(tuple(guild.clubAd, guild.clubName, guild.viceLimit), tuple("Hello", "Moths", 0));
    EXPECT_THAT(changes(), ElementsAre("Changed_contact", "Changed_ad", "Changed_clubName", "Changed_viceLimit",
                                       "Changed_clubMoney"));
    // The fall from 500 to 400 writes no line; the rise to 450 writes one for the gain of 50.
    EXPECT_EQ(tuple(change["oldVal"].toInt(), change["newVal"].toInt()), tuple(500, 400));
    EXPECT_THAT(lines(), IsEmpty());
    receive(21025, 450);
    EXPECT_THAT(lines(), ElementsAre(gainLine(modelTexts, 2, 50)));
}
