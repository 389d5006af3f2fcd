/*
 * Tests the own guild as a whole: loading it, its members, posts, activity times and debt, the
 * panel of other guilds and the display of names. Message 21003 builds the model in
 * game().clubInfo or refreshes the one that is there, and 21014 then adds, updates or removes
 * members. Message 21006 ends the membership, so tests use it before a second join(). Many tests
 * check as well that something does not happen, such as a request, a notice or a change.
 */
#include "GuildTest.h"

#include "game/core/module/SetModuleUtils.h"
#include "game/features/chat/ChatInfoII.h"
#include "game/features/guild/ClubMessages.h"
#include "game/features/guild/membership/ClubListInfo.h"

namespace {

using Guild = GuildTest;
using Member = ClubMainMemberInfo;
using std::tuple;

} // namespace

// --- The own guild ---

TEST_F(Guild, IsReadWholeAndAsksForShopAndTasks)
{
    watch(bus::club(), {"ClubModuleEvt_ReturnClubMainData"});
    // Leaves a pending request to guild 5, which must be gone once the player has a guild.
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
    // Shop and tasks are both asked for when the guild is first loaded.
    EXPECT_THAT(sent(), ElementsAre(written(21045), written(21200)));

    wait(100);
    EXPECT_EQ(g.buildingUpgradeRestTime(), 500);
    // A second answer refreshes the same object, so references to it stay valid. The shop is not
    // asked for again; the tasks are, because no answer to 21200 has come yet.
    receive(21003, GuildRecord().fields());
    EXPECT_EQ(game().clubInfo.get(), &g);
    EXPECT_EQ(g.buildingUpgradeRestTime(), 600);
    EXPECT_THAT(sent(), ElementsAre(written(21200)));
}

TEST_F(Guild, IsNotMadeOfAnEmptyOrBrokenAnswer)
{
    watch(bus::club(), {"ClubModuleEvt_ReturnClubMainData"});
    // An id of 0 means that there is no guild. The answer is announced but builds no model.
    receive(21003, GuildRecord{.id = 0, .money = -1, .members = {}}.fields());
    EXPECT_EQ(announced().size(), 1U);

    auto broken = GuildRecord().fields();
    // With its last byte gone, reading the packet throws. The checks below make sure that no
    // half-read guild is left behind and that no request follows.
    broken.bytes.pop_back();
    EXPECT_THROW(receive(21003, broken), EndOfData);
    EXPECT_FALSE(game().clubInfo);
    EXPECT_FALSE(ClubMainInfo::hasInit());
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(Guild, GetsByWithoutThePlayersOwnRecord)
{
    // Gives the player post 5 beforehand. The member list does not contain the player, so joining
    // has nothing to replace it with.
    receive(21000, selfId, ownClub, "Lanterns", i8(4), i8(5));
    auto& guild = join({.members = {{.id = 1, .name = "Ana"}}});
    EXPECT_EQ(selfPlayer().clubPosition, 5);

    // The next three steps would each change the player's member record. Without one they must do
    // nothing and report no change.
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
    // 24 zero bytes serve as the body for every code in the list. What matters is that nothing
    // comes of them while there is no guild.
    const Fields zeros(i64(0), i64(0), i64(0));
    for (const int code : {21004, 21014, 21017, 21018, 21019, 21020, 21021, 21022, 21023, 21024, 21025, 21026, 21044,
                           21200, 21204, 21301, 21400})
        receive(code, zeros);
    // Sent once more with a 1, since the zeros above cover just one of its answers.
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
    // A refusal opens nothing. The same question is then answered with OK, which opens the panel
    // for donations.
    alerts->answer(MAlertFlag::NO, false);
    EXPECT_THAT(modules->opened, IsEmpty());
    alerts->answer(MAlertFlag::OK, false);
    EXPECT_EQ(modules->opened.at(0).first, 141);
    EXPECT_EQ(modules->opened.at(0).second["panelType"].toInt(), 5);

    // Leaving and joining another indebted guild does not bring the question back, as it is asked
    // once in a game and not once for each guild.
    receive(21006);
    join({.money = -1});
    EXPECT_THAT(asked(), IsEmpty());
}

TEST_F(Guild, KnowsWhetherItsActivitiesAreOpen)
{
    modules->finish(ModuleType::SCENE);
    watch(bus::scene(), {"prompt_cancel"});
    standOnMapOfKind(10);
    // The hunt has equal opening and closing times, which counts as open. The pearl was opened
    // 1199 seconds ago. The map of kind 10 belongs to the hunt, so its tip time is stamped and the
    // pearl's stays -1.
    auto& guild = join({.huntOpen = now, .huntClose = now, .pearlOpen = now - 1199});
    EXPECT_EQ(tuple(guild.clubHuntTipTime, guild.clubPearlTipTime), tuple(now, -1));
    EXPECT_TRUE(guild.getClubHuntHadOpen() && guild.getClubPearlHadOpen());
    EXPECT_FALSE(guild.getClubHuntHadClose() || guild.getClubPearlHadClose());
    // The pearl's opening is now 1200 seconds ago, which is where its time ends.
    wait(1);
    EXPECT_FALSE(guild.getClubPearlHadOpen());

    watch(guild, {"changed_clubHuntOpenTime", "changed_clubHuntCloseTime", "changeClubPearlOpenTime",
                  "changeClubPearlCloseTime", "setActivityTip"});
    // Kind 13 is the map of the pearl, so this time the pearl's tip time is stamped.
    standOnMapOfKind(13);
    receive(21003, GuildRecord{.huntOpen = now, .huntClose = now + 1}.fields());
    // Each of the four times is announced on its own and followed by a refresh of the tip. The
    // prompt is cancelled when the hunt's closing time passes its opening time.
    EXPECT_THAT(announced(), ElementsAre("changed_clubHuntOpenTime", "setActivityTip", "changed_clubHuntCloseTime",
                                         "setActivityTip", "prompt_cancel", "changeClubPearlOpenTime", "setActivityTip",
                                         "changeClubPearlCloseTime", "setActivityTip"));
    EXPECT_EQ(tuple(guild.clubHuntTipTime, guild.clubPearlTipTime), tuple(-1, now + 1));

    guild.changeClubPearlOpenTime(now);
    // Closing the pearl cancels its prompt, 26, and sets its tip time back to -1.
    guild.changeClubPearlCloseTime(now + 1);
    EXPECT_EQ(tuple(data["id"].toInt(), guild.clubPearlTipTime), tuple(26, -1));
    wait(86400);
    EXPECT_FALSE(guild.getClubHuntHadOpen() || guild.getClubHuntHadClose());
}

TEST_F(Guild, OfOthersIsAskedForAndOpensItsPanel)
{
    // The panel does not open yet. The wish is kept until the guild's details arrive.
    SetModuleUtils::addClub({.panelType = ToClubData::PT_DETAIL_PANEL, .clubID = 5});
    EXPECT_THAT(sent(), ElementsAre(written(21028), written(21002, i64(5))));
    EXPECT_THAT(modules->opened, IsEmpty());

    // In this message a member's id comes last, unlike in MemberRecord, and the fields stand in
    // another order.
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
    // Sorted by falling post and then by falling fighting strength: posts 5 and 4 first, then the
    // two with post 1, where 10 goes before 9.
    EXPECT_THAT(column(guild->memberListInfo, &ClubDetailMemberInfo::userID), ElementsAre(3, 2, 4, 1));
    const auto& elder = *guild->memberListInfo[0];
    EXPECT_EQ(tuple(elder.career, elder.sex, elder.vipType, elder.totalContribute, elder.offlineTime),
              tuple(3, 2, 5, 70, 80));
    // Looking at another guild must not make it the player's own.
    EXPECT_FALSE(game().clubInfo);
}

// --- Members ---

TEST_F(Guild, FollowsItsMembers)
{
    const auto& guild = join({.cap = 3});
    watch(bus::club(), {"ClubModuleEvt_UpdateClubMemberInfo"});

    // Operation 1 adds members. Bo has post 4 and so becomes the master, and with three of three
    // seats taken the guild is full.
    receiveMembers(1, {{.id = 2, .name = "Bo", .post = 4}});
    EXPECT_EQ(tuple(guild.masterName, guild.isClubMemberFull(), change["hasMe"].truth()), tuple("Bo", true, false));

    // Operation 2 updates members. The contribution rises from 100 to 130, which gives a line
    // about 30, and the new post reaches the player's own data.
    receiveMembers(2, {{.post = 5, .contribute = 130}});
    EXPECT_TRUE(change["hasMe"].truth());
    EXPECT_EQ(selfPlayer().clubPosition, 5);
    EXPECT_THAT(lines(),
                ElementsAre(gainLine("qorv.core.socketHandlers.club.base.UpdateClubMemberInfoHandler.lan", 0, 30)));

    // Operation 3 removes members by id.
    receiveMembers(3, {{.id = 1, .name = "Ana"}});
    EXPECT_THAT(column(guild.memberListInfo, &Member::name), ElementsAre("Me", "Bo"));
    EXPECT_FALSE(guild.isClubMemberFull());
    EXPECT_EQ(changes(), Texts(3, "Changed_memberInfo"));

    // Removing a stranger or adding nobody leaves the model silent. The bus event still comes for
    // each message, five in all.
    receiveMembers(3, {{.id = 9, .name = "Nobody"}});
    receiveMembers(1, {});
    EXPECT_THAT(changes(), IsEmpty());
    EXPECT_EQ(announced().size(), 5U);
}

TEST_F(Guild, AsksForMembersEveryFifteenSecondsAtMost)
{
    join();
    UpdateClubMemberInfoHandler::send();
    // Exactly 15 seconds after the last request is still too early. The next one goes out a
    // millisecond later.
    time.advance(15000);
    UpdateClubMemberInfoHandler::send();
    EXPECT_THAT(sent(), ElementsAre(written(21014)));
    time.advance(1);
    UpdateClubMemberInfoHandler::send();
    EXPECT_THAT(sent(), ElementsAre(written(21014)));
}

TEST_F(Guild, SortsMembersWithTiesAlwaysDescending)
{
    // The values are chosen so that each sort has its own order and several have ties. The member
    // without an id is the player, 77.
    auto& guild =
        join({.members = {{.id = 1, .post = 5, .contribute = 3, .total = 1, .level = 20, .career = 1, .fighting = 9},
                          {.id = 2, .post = 3, .contribute = 1, .total = 2, .level = 20, .career = 3, .fighting = 7},
                          {.id = 3, .contribute = 4, .total = 2, .level = 50, .fighting = 8, .offline = now - 5},
                          {.contribute = 2, .total = 9, .level = 10, .fighting = 10, .offline = now - 5}}});
    const struct {
        // The types sort by post, career, level, fighting strength, total contribution, time
        // offline and contribution. Type 8 gives the same order as 7. Posts go by rank, not by
        // number: 3 stands above 5, and 5 above 1.
        int type;
        bool isDesc;
        std::vector<int64_t> ids;
    } cases[]{{1, true, {2, 1, 77, 3}},  {1, false, {77, 3, 1, 2}}, {2, true, {2, 77, 3, 1}},
              {3, false, {77, 2, 1, 3}}, {4, true, {77, 1, 3, 2}},  {5, false, {1, 2, 3, 77}},
              {6, true, {3, 77, 2, 1}},  {7, true, {3, 1, 77, 2}},  {8, true, {3, 1, 77, 2}}};
    // Turning the direction does not turn the ties. For type 1, members 77 and 3 share a post, and
    // 77 comes first both ways.
    for (const auto& [type, isDesc, ids] : cases)
        EXPECT_EQ(column(guild.sortMemberInfoBy(type, isDesc, false), &Member::userID), ids) << type;
    // By default the player leads the list, followed by the others from the highest post down.
    EXPECT_THAT(column(guild.sortMemberInfoBy(), &Member::userID), ElementsAre(77, 2, 1, 3));
}

TEST_F(Guild, HasOnlySoManySeats)
{
    auto& guild = join({.members = {}});
    // Every added member gets a fresh id, so that none replaces another or is taken for the
    // player.
    int64_t id = 100;
    for (const auto& [post, seats] : {std::pair(3, 3), std::pair(5, 6), std::pair(4, 0), std::pair(2, 10)}) {
        // Adds members until the post has no seat left. The bound of 10 ends the loop for post 2,
        // which shows no limit of its own up to there. Post 4 offers no seat from the start.
        while (guild.checkPositionNum(post) && guild.getPositionNum(post) < 10)
            receiveMembers(1, {{.id = ++id, .post = post}});
        EXPECT_EQ(guild.getPositionNum(post), seats) << post;
    }
}

TEST_F(Guild, NamesPostsAndTimesOffline)
{
    const auto member = create<Member>();
    // The numbers 0, 6 and -1 are no posts and fall back to an empty name and white.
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

    // An offline time of 0, the value of a new member, means online.
    EXPECT_EQ(member->offlineStateName(), "tarne.club.common_online");
    // Seconds since leaving. Anything below two minutes, even a time in the future, reads as one
    // minute; units are rounded down, and 30 days or more have one common text.
    const std::pair<int, std::string> times[]{{-5, "min(1)"},       {59, "min(1)"},       {3599, "min(59)"},
                                              {3600, "hour(1)"},    {86399, "hour(23)"},  {86400, "day(1)"},
                                              {2591999, "day(29)"}, {2592000, "longTime"}};
    for (const auto& [gone, text] : times) {
        member->offlineTime = now - gone;
        EXPECT_EQ(member->offlineStateName(), "tarne.club.common_" + text);
    }
    // Being offline overrides the colour of the post.
    EXPECT_EQ(member->textColorEx(), 0xB0B0B0U);
}

TEST_F(Guild, ShowsThePlayersVipStateUntilThePlayerLeaves)
{
    // Holds on to the first guild's model beyond the leaving, so that it can be compared with the
    // new one.
    const Ref<ClubMainInfo> old = &join();
    selfPlayer().updateVipInfo(2, true, now + 100);
    EXPECT_EQ(old->selfMemberInfo()->vipType, 2);

    receive(21006);
    const auto& fresh = join();
    // Drops what has been noted so far. Both models report into the same list, so the single
    // change counted below shows that the old one no longer follows the player.
    changes();
    selfPlayer().updateVipInfo(2, false, 0);
    EXPECT_EQ(tuple(old->selfMemberInfo()->vipType, fresh.selfMemberInfo()->vipType), tuple(2, 0));
    EXPECT_EQ(changes().size(), 1U);
}

// --- Other people's names ---

TEST_F(Guild, NeverShowsANameAsMarkupOrAsAToken)
{
    // Contains characters that matter to HTML and braces that matter to chat tokens. Notices
    // escape the first and keep the braces; chat does the opposite and swaps the braces for
    // full-width ones.
    const std::string name = "<b>{J-x}&";
    const std::string inHtml = "&lt;b&gt;{J-x}&amp;";
    const std::string inChat = "<b>｛J-x｝&";
    const auto noticeOf = [&](int code, const Fields& fields) {
        // Copies the code and the fields, because the function runs later in the loop, when the
        // arguments are gone.
        return [this, code, fields] {
            receive(code, fields);
            return noticed().at(0);
        };
    };
    const auto chatLine = [&](size_t index) {
        return [this, index] {
            // One message produces two chat lines, and the index chooses which of them to look at.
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
        // Each place starts from a guild loaded anew, so that what one message did to the guild
        // does not carry over.
        const auto& guild = join({.name = name});
        // Gives the name to member 1 as well, who is the master and the one named in the chat
        // lines.
        receiveMembers(2, {{.id = 1, .name = name, .post = 4}});
        // The model keeps the names as they came. Escaping belongs to the moment of display,
        // otherwise a name could be escaped twice.
        EXPECT_EQ(tuple(guild.clubName, guild.masterName), tuple(name, name));
        EXPECT_EQ(show(), expected);
    }
}
