/*
 * Plays the server for the two kinds of team room, the dungeon's and the arena's, and checks what
 * the player sees and what goes back. A test feeds records through receive(), presses message
 * boxes and lets time pass. It then reads requests, notices, bus events and opened modules.
 * Reading these lists empties them, so each check covers what happened since the one before, and a
 * bare call drops what the setup caused. Most rules are tested on both kinds, whose codes and
 * record layouts differ.
 */
#include "game/core/common/Registrar.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/core/service/settings.h"
#include "game/features/arena/GodInfo.h"
#include "game/features/chat/ChatInfoII.h"
#include "game/features/dungeon/DungeonTables.h"
#include "game/features/dungeon/MultiDupType.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/result/resultPanels.h"
#include "game/features/team/MultiArenaRobotTemplateList.h"
#include "game/features/team/MultiAthMessages.h"
#include "game/features/team/MultiDupMessages.h"
#include "game/features/team/TeamMessages.h"
#include "game/features/team/TeamRoom.h"
#include "game/features/tower/TowerInfo.h"
#include "game/widgets/ui/UIManager.h"
#include "game/widgets/ui/panel/MAlert.h"
#include "game/world/scene/objects/BaseSceneObj.h"
#include "support/ShownGame.h"
#include "support/socialRecords.h"
#include "support/systemRows.h"

using testing::ElementsAre;
using testing::FieldsAre;
using testing::IsEmpty;

namespace {

using namespace MAlertFlag;

// Passes alerts on to the real box class, so that they land in popLayer with working buttons and
// countdowns.
struct RealAlerts : IAlerts {
    Ref<Container> show(AlertOptions options) override { return ui::MAlert::show(std::move(options)); }
};

// The 30 and 45 come back in the text of an invitation to dungeon 1001, which reads "[1 30 45
// name]".
Fields dungeonRow(int id)
{
    return {id, "Cave", "", 0, 0, 0, 0, "", 2, 1, 30, 45, 0, 0, 0, 0, i8(0), 0, 0, 0};
}

std::string dungeonName(int id)
{
    return CopyTemplateList::getCopy(id)->multiCopyName();
}

// A player in a town, with real message boxes. A language text reads as the number of its key in brackets, with its
// arguments.
struct Teams : LoggedInGame {
    Teams()
    {
        // A key such as "a.b.lan3" with the argument Ana reads as "[3 Ana]", and one without
        // "lan", such as "a.alertTitle", as "[alertTitle]". In a key without a dot, rfind() gives
        // npos, and adding 1 wraps that to 0, so the whole key is kept.
        LanguageManager::onMissing([](std::string_view key, const Texts& arguments) {
            std::string text = '[' + replaceFirst(key.substr(key.rfind('.') + 1), "lan", "");
            for (const auto& argument : arguments) text += ' ' + argument;
            return text + ']';
        });
        api().alerts = create<RealAlerts>();
        ui::UIManager::setup(*popLayer, *api().movieManagerApi, *api().panelCloseEffect);
        table("MapTemplateList.txt", {townRow()});
        table("DuplicateTemplateList.txt", {dungeonRow(1001), dungeonRow(1003)});
        game().setCurrentMapId(1);
        watch(bus::common(), {"team_join", "team_leave", "team_update"});
        watch(bus::scene(), {"scene_team_info_update", "cancel_double_sit"});
    }

    // Returns the modules that were asked for since the last call, each with the id of its view.
    IntPairs opened()
    {
        // The exchange leaves an empty list behind, which is why a later IsEmpty() can mean that
        // nothing new was asked for.
        IntPairs views;
        for (const auto& [module, view] : std::exchange(modules->opened, {}))
            views.emplace_back(module, view["id"].toInt());
        return views;
    }
    // Leaves out the heartbeats that long waits cause.
    auto sent()
    {
        auto packets = LoggedInGame::sent();
        std::erase_if(packets, [](const auto& packet) { return packet.code == ProtocolType::ACCOUNT_HEARTBEAT; });
        return packets;
    }
    // Without the title, the first text is the question and the labels of the buttons follow.
    Texts boxTexts()
    {
        Texts texts = ShownGame::textsIn(*popLayer);
        std::erase(texts, "[alertTitle]");
        return texts;
    }
    // Needs exactly one open box. A failed assertion ends this function but not the test that
    // called it.
    void press(int flag)
    {
        ASSERT_EQ(popLayer->count(), 1);
        // The reference keeps the box alive while its callback runs, since that may change the
        // layer and even open the next box.
        const Ref<ui::MAlert> box = cast<ui::MAlert>(popLayer->child(0));
        box->doCallBack(flag);
        box->disposeWithEffect();
    }

    // The numbers after the name are the slot, counted from 1, and the level. Slots run against
    // the order in which tests list the members, which shows what the code sorts by.
    const RoomMember me{selfId, "Me", 1, 40};
    const RoomMember ana{5, "Ana", 3, 31};
    const RoomMember rui{6, "Rui", 2, 35};
    Ref<Container> popLayer = create<Container>();
    // These are the game's own teams. A test can thus put the player in a room by setting roomId
    // and playerNum, without a record.
    MultiDupTeam& dungeon = *game().multiDupTeamData;
    MultiAthTeam& arena = *game().multiAthTeamData;
};

} // namespace

// --- Rooms ---

TEST_F(Teams, RoomsOfBothKindsHoldTheirMembersBySlot)
{
    // Ana has slot 3 and the player slot 1. The list therefore has three places with an empty one
    // at index 1, while playerNum counts the two people.
    const RoomRecord told{.leader = 5, .members = {ana, me}, .password = "key"};
    receive(12206, told.ofDungeon());
    receive(35008, told.ofArena());
    for (const TeamRoom* room : std::initializer_list<TeamRoom*>{&dungeon, &arena}) {
        EXPECT_EQ(std::tie(room->roomId, room->playerNum, room->needPsd, room->psd),
                  std::make_tuple(5, 2, true, "key"));
        EXPECT_TRUE(room->inTeam() && !room->isSelfLeader());
        ASSERT_EQ(room->playerList.size(), 3U);
        EXPECT_FALSE(room->playerList[1] || room->playerList[0]->isLeader);
        const TeamPlayerInfo& leader = *room->playerList[2];
        EXPECT_EQ(std::make_tuple(leader.nick, leader.sex(), leader.level(), leader.career, leader.clubName),
                  std::make_tuple("Ana", true, 31, 2, "Guild"));
        EXPECT_EQ(std::tie(leader.currentHP, leader.totalHP, leader.fight, leader.strengthLevel, leader.godcastLevel),
                  std::make_tuple(900, 900, 5000, 7, 8));
        EXPECT_EQ(std::tie(leader.isLeader, leader.arrPos, leader.readyState, leader.isOnline),
                  std::make_tuple(true, 6, 0, true));
        EXPECT_THAT(leader.style(), ElementsAre(11, 12, 13, 14, 15, 16));
    }
    const TeamPlayerInfo& member = *dungeon.member(5);
    EXPECT_EQ(std::tie(member.platform, member.hasSetXianShu, member.record), std::make_tuple("op", true, 99));
    // The lowest level is Ana's 31, as the player has 40.
    EXPECT_EQ(std::make_tuple(dungeon.copyId(), dungeon.minLevel(), MultiDupType::currentDupType()),
              std::make_tuple(1001, 31, 2));
    EXPECT_EQ(arena.getSelfReadyState(), 0);
    EXPECT_THAT(opened(), ElementsAre(std::pair{174, 1}, std::pair{183, 1}));
    // The first record of a room has nothing before it to compare with, so it reports neither a
    // new leader nor a departure.
    EXPECT_THAT(noticed(), IsEmpty());
}

TEST_F(Teams, TellOfANewLeaderAndThenOfWhoHasGone)
{
    receive(12206, RoomRecord{5, {ana, rui, me}}.ofDungeon());
    receive(12206, RoomRecord{selfId, {me}}.ofDungeon());
    // The new leader comes first. Those who left follow by slot, so Rui in slot 2 is before Ana in
    // slot 3, although the record had Ana first.
    EXPECT_THAT(noticed(), ElementsAre("[0]Me[1]", "[2]Rui[3]", "[2]Ana[3]"));
    // Each notice is also a line in the chat, where the text "[4]" stands before it.
    const auto lines = game().chatInfo->itemList();
    ASSERT_EQ(lines.size(), 3U);
    EXPECT_EQ(std::tie(lines[0]->type, lines[0]->message), std::make_tuple(9, "[4][0]Me[1]"));
}

TEST_F(Teams, AreLeftWhenNobodyHasASlot)
{
    receive(12206, RoomRecord{5, {ana, me}}.ofDungeon());
    announced();
    // A record must be read to its end before the room changes. With its last byte gone it throws,
    // and the leader is still 5 and not 6.
    Fields cut = RoomRecord{6, {rui, me}}.ofDungeon();
    cut.bytes.pop_back();
    EXPECT_THROW(receive(12206, cut), EndOfData);
    EXPECT_EQ(dungeon.leaderId, 5);

    // Slots of 0 and below are no places, so this room counts as empty, just like the arena record
    // without members. Both kinds answer with their exit request and leave without an event or a
    // notice. The arena does so although the player had no arena room before.
    receive(12206, RoomRecord{6, {{6, "Rui", 0}, {7, "Eva", -3}}}.ofDungeon());
    receive(35008, RoomRecord{}.ofArena());
    EXPECT_THAT(sent(), ElementsAre(written(12209), written(35007)));
    EXPECT_FALSE(dungeon.inTeam() || arena.inTeam());
    EXPECT_THAT(announced(), IsEmpty());
    EXPECT_THAT(noticed(), IsEmpty());
}

TEST_F(Teams, OpenTheirModuleOnTheRightView)
{
    // The hall records ask for view 0 of each module, whereas the record of a waiting room asks
    // for view 1.
    receive(12201, i8(1));
    receive(35001);
    EXPECT_EQ(MultiDupType::currentDupType(), 1);
    EXPECT_THAT(opened(), ElementsAre(std::pair{174, 0}, std::pair{183, 0}));

    // With a current dungeon set, the record of a waiting room updates the team but asks for no
    // module. The one dungeon entry checked below, with -1 as its view, comes from the started
    // record.
    game().curDupId = 1001;
    receive(12206, RoomRecord{selfId, {me}}.ofDungeon());
    EXPECT_THAT(announced(), ElementsAre("team_update"));
    const RoomRecord started{.leader = selfId, .members = {me}, .started = true};
    receive(12206, started.ofDungeon());
    EXPECT_THAT(announced(), ElementsAre("scene_team_info_update", "team_update"));
    receive(35008, started.ofArena());
    EXPECT_THAT(announced(), ElementsAre("team_update"));
    // The payload of the event names the kind of room, as both kinds share "team_update".
    EXPECT_EQ(data.text(), "multi_arena");
    EXPECT_EQ(arena.getSelfReadyState(), 1);
    EXPECT_THAT(opened(), ElementsAre(std::pair{174, -1}, std::pair{183, 1}));

    // A module that is already there isn't asked for again, whatever the records say.
    modules->there = {174, 183};
    receive(12206, started.ofDungeon());
    receive(35008, started.ofArena());
    EXPECT_THAT(opened(), IsEmpty());
}

TEST_F(Teams, DoNotOpenARoomThatHasGoneWhileItsArtLoaded)
{
    const RoomRecord room{.leader = 5, .members = {me, ana}};
    const std::tuple<int, Fields, const char*> cases[]{{12206, room.ofDungeon(), "multi_dup"},
                                                       {35008, room.ofArena(), "multi_arena"}};
    for (const auto& [code, fields, kind] : cases) {
        receive(code, fields);
        // A module request carries a condition that is asked again when loading ends. It holds
        // while the room exists and must turn false once 17003 has cleared that room, or an empty
        // room would be shown.
        EXPECT_TRUE(modules->lastIsWanted());
        receive(17003, kind, i8(0));
        EXPECT_FALSE(modules->lastIsWanted());
    }
    // A hall doesn't depend on a room, so its request stays wanted although both rooms are gone.
    receive(35001);
    EXPECT_TRUE(modules->lastIsWanted());
}

// After the player has left a room, a few more records of it may arrive.
TEST_F(Teams, DoNotOpenTheRoomThatIsBeingLeft)
{
    const RoomRecord room{.leader = 5, .members = {me, ana}};
    receive(12206, room.ofDungeon());
    receive(35008, room.ofArena());
    opened();
    MultiDupExitRoomSocketHandler::send();
    MultiAthExitRoomSocketHandler::send();
    // These records still list the player as a member. Without the memory of the exit request they
    // would open the room again.
    receive(12206, room.ofDungeon());
    receive(35008, room.ofArena());
    EXPECT_THAT(opened(), IsEmpty());

    // The requests were lost with the line.
    receive(20091);
    receive(12206, room.ofDungeon());
    receive(35008, room.ofArena());
    EXPECT_THAT(opened(), ElementsAre(std::pair{174, 1}, std::pair{183, 1}));

    MultiDupExitRoomSocketHandler::send();
    MultiAthExitRoomSocketHandler::send();
    // A battle that has started overrides the pending exit: the player is in it and must get
    // there.
    const RoomRecord started{.leader = 5, .members = {me, ana}, .started = true};
    receive(12206, started.ofDungeon());
    receive(35008, started.ofArena());
    EXPECT_THAT(opened(), ElementsAre(std::pair{174, -1}, std::pair{183, 1}));

    // The battle is over and the player is still in the room, so the server has refused the leaving.
    MultiAthExitRoomSocketHandler::send();
    receive(35008, room.ofArena());
    EXPECT_THAT(opened(), ElementsAre(std::pair{183, 1}));

    // A refusal may come without a word, so a request counts for 5 s. A second one begins them anew.
    for (const int64_t wait : {4000, 4960}) {
        // The first round ends after 4000 ms. The second request starts the 5000 ms again, so 4960
        // ms later the room is still held back, although 8960 ms have passed since the first. The
        // 40 ms after the loop complete the span.
        MultiAthExitRoomSocketHandler::send();
        pass(wait);
        receive(35008, room.ofArena());
        EXPECT_THAT(opened(), IsEmpty());
    }
    pass(40);
    receive(35008, room.ofArena());
    EXPECT_THAT(opened(), ElementsAre(std::pair{183, 1}));

    // Clearing the room also forgets the exit request, so the next room opens at once, without the
    // wait of 5 s.
    MultiDupExitRoomSocketHandler::send();
    receive(17003, "multi_dup", i8(0));
    receive(12206, room.ofDungeon());
    EXPECT_THAT(opened(), ElementsAre(std::pair{174, 1}));
}

TEST_F(Teams, CountTheirCooldownAndAreClearedByKind)
{
    // The 2 s become 2000 ms, of which 1000 are left after the first wait.
    const RoomRecord told{.leader = selfId, .members = {me}, .inviteSeconds = 2};
    receive(12206, told.ofDungeon());
    receive(35008, told.ofArena());
    pass(1000);
    EXPECT_EQ(dungeon.inviteTime(), 1000);
    announced();

    // A kind that is neither of the two leaves the dungeon room as it is, and so does the arena's
    // own record after it.
    receive(17003, "other", i8(0));
    receive(17003, "multi_arena", i8(2));
    EXPECT_THAT(announced(), ElementsAre("team_leave", "scene_team_info_update", "team_leave"));
    EXPECT_THAT(noticed(), ElementsAre("[1]"));
    // A cleared room must leave the ticker at once, even with 1000 ms of its cooldown to go.
    EXPECT_FALSE(arena.inTeam() || arena.isSelfLeader() || ticks->inTick(&arena));
    EXPECT_EQ(arena.getSelfReadyState(), -1);

    // Now the cooldown has run out. The dungeon stops ticking by itself, but the player stays in
    // the room.
    pass(1000);
    EXPECT_TRUE(dungeon.inTeam() && !ticks->inTick(&dungeon));
    receive(17003, "multi_dup", i8(1));
    EXPECT_EQ(std::make_tuple(dungeon.roomId, dungeon.copyId(), dungeon.minLevel()), std::make_tuple(0, 0, 0));
}

TEST_F(Teams, RepliesHaveTheirNotices)
{
    // An empty text means no notice at all. A reply with an empty name drops the part about the
    // person: 12209 with Ana gives "[0][1]Ana[2][3]", without a name "[0][3]".
    const std::tuple<int, Fields, const char*> cases[]{{17001, {"multi_dup", i8(3)}, "[2]"},
                                                       {17001, {"multi_dup", i8(4)}, ""},
                                                       {17004, {"multi_dup", i8(2)}, "[1]"},
                                                       {17004, {"multi_dup", i8(0)}, ""},
                                                       {12209, {i8(2), "Ana"}, "[0][1]Ana[2][3]"},
                                                       {12209, {i8(2), ""}, "[0][3]"},
                                                       {12209, {i8(1)}, ""},
                                                       {35007, {i8(2), "Ana"}, "[0]Ana[1]"},
                                                       {35007, {i8(2), ""}, "[2]"},
                                                       {12218, {i8(2)}, "[1]"},
                                                       {12218, {i8(3)}, ""},
                                                       {12222, {i8(3)}, "[2]"},
                                                       {12223, {i8(1)}, "[4]"},
                                                       {35018, {i8(12)}, "[7]"},
                                                       {35018, {i8(0)}, ""},
                                                       {35019, {i8(30)}, "[16]"},
                                                       {35019, {i8(14)}, ""}};
    for (const auto& [code, fields, text] : cases) {
        receive(code, fields);
        EXPECT_EQ(noticed(), *text ? Texts{text} : Texts()) << code;
    }
    // Success brings an event and no notice. As it is the only event here, none of the replies
    // above announced anything.
    receive(17001, "multi_dup", i8(0));
    EXPECT_THAT(announced(), ElementsAre("team_join"));
}

TEST_F(Teams, RequestsHaveTheRightCodesAndFields)
{
    features().sendFirstRequests(ModuleType::MULTI_INSTANCE);
    features().sendFirstRequests(ModuleType::MULTI_ATHLETICS);
    EXPECT_THAT(sent(), ElementsAre(written(12220, i8(0)), written(12229), written(17002), written(17002)));

    TeamWorldInviteSocketHandler::send();
    MultiDupEnterHallSocketHandler::send(2);
    MultiDupTeamInfoUpdateSocketHandler::send();
    MultiDupKickPlayerSocketHandler::send(5);
    MultiDupChangeLeaderSocketHandler::send(6);
    MultiDupRequestLeaderSocketHandler::requestApply();
    MultiDupWorldSearchRoomSocketHandler::send(5, 777);
    // The width of a field is part of the protocol. Players are written as 64-bit ids, but rooms
    // as plain ints, and a handler that mixes them up would shift all that follows.
    EXPECT_THAT(sent(), ElementsAre(written(17005), written(12201, i8(2)), written(12206), written(12213, i64(5)),
                                    written(12216, i64(6)), written(12224), written(12223, 5, 777)));

    MultiAthEnterHallSocketHandler::send(1);
    MultiAthTeamInfoUpdateSocketHandler::send();
    MultiAthKickPlayerSocketHandler::send(5);
    MultiAthChangeLeaderSocketHandler::send(6);
    MultiAthWorldInviteResponseSocketHandler::send(5, 1);
    // The room is again a plain int, and the answer after it takes one byte.
    EXPECT_THAT(sent(), ElementsAre(written(35001, i8(1)), written(35008), written(35015, i64(5)),
                                    written(35021, i64(6)), written(35019, 5, i8(1))));
}

// --- Applications for the lead ---

TEST_F(Teams, TheLeaderIsAskedAboutOneAfterTheOtherAndSilenceAgrees)
{
    // Applications queue up behind one box. The text in the second name looks like markup and a
    // placeholder, and must be shown letter by letter.
    receive(12225, i64(5), "Ana");
    receive(12225, i64(6), "<b>{J-x}&");
    receive(12225, i64(7), "Eva");
    pass(30'000);
    EXPECT_THAT(boxTexts(), testing::IsSupersetOf({"[0]Ana[1]", "Concordar(30)"}));
    press(REFUSE);
    // The second box starts with its full 60 s, although its application has waited for 30 s
    // already.
    EXPECT_THAT(boxTexts(), testing::IsSupersetOf({"[0]<b>{J-x}&[1]", "Concordar(60)"}));
    pass(60'000);
    EXPECT_THAT(sent(), ElementsAre(written(12226, i8(0), i64(5))));
    // The countdown of the second box ends while the line is down, so its answer goes out after
    // the reconnection. Eva, who was still in the queue, is then neither asked about nor answered.
    connection->connected = false;
    pass(40);
    connection->connected = true;
    receive(20091); // the line is connected again
    EXPECT_THAT(sent(), ElementsAre(written(12226, i8(1), i64(6))));
    EXPECT_EQ(popLayer->count(), 0);

    receive(12225, i64(8), "Zé");
    press(AGREE);
    // This is longer than the 60 s of a box. The timer must have ended with the press, or a second
    // answer would go out.
    pass(61'000);
    EXPECT_THAT(sent(), ElementsAre(written(12226, i8(1), i64(8))));
}

TEST_F(Teams, ApplicationsGoUnansweredWithTheLeadOrTheRoom)
{
    // Two ways to lose the right to answer: another member becomes leader, or the room is cleared.
    const Fn ends[]{[&] {
                        receive(12206, RoomRecord{6, {me, ana, rui}}.ofDungeon());
                    },
                    [&] { receive(17003, "multi_dup", i8(0)); }};
    for (const auto& end : ends) {
        receive(12206, RoomRecord{selfId, {me, ana}}.ofDungeon());
        receive(12225, i64(5), "Ana");
        receive(12225, i64(6), "Rui");
        // A record that still has the player as leader must leave the open box alone.
        receive(12206, RoomRecord{selfId, {me, ana, rui}}.ofDungeon());
        EXPECT_EQ(popLayer->count(), 1);
        end();
        EXPECT_EQ(popLayer->count(), 0);
        // Waiting past the 60 s shows that no timer has survived to agree for a player who may no
        // longer decide.
        pass(61'000);
        EXPECT_THAT(sent(), IsEmpty());
    }
}

// --- Invitations ---

TEST_F(Teams, AnInvitationCountsDownAndLapsesUnanswered)
{
    receive(12217, i64(5), "Ana", 4, 404, 777);
    EXPECT_THAT(boxTexts(), ElementsAre("[3 Ana [0]]", "Concordar", "Recusar(10)"));
    pass(4000);
    // A new invitation replaces the open one and gets its own 10 s. After 9040 ms there are 960
    // left, shown as 1. The first invitation would have ended long before.
    receive(12217, i64(6), "Rui", 5, 1001, 777);
    pass(9040);
    EXPECT_THAT(boxTexts(), ElementsAre("[3 Rui [1 30 45 " + dungeonName(1001) + "]]", "Concordar", "Recusar(1)"));
    pass(1000);
    EXPECT_EQ(popLayer->count(), 0);
    // Unlike an application for the lead, an invitation that runs out is not answered.
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(Teams, AnInvitationWarnsWhenNothingCanBeEarned)
{
    receive(12217, i64(5), "Ana", 5, 1003, 777);
    // Dungeon 1003 has its own warning, "[5]". For 1001 the warning "[4]" depends on the entries
    // already made.
    EXPECT_EQ(boxTexts().at(0), "[3 Ana [2 Cave]][5]");
    selfPlayer().enterMultiDupTimes = 3;
    receive(12217, i64(5), "Ana", 5, 1001, 777);
    EXPECT_THAT(boxTexts().at(0), testing::EndsWith("]][4]"));
    press(REFUSE);
    // The warning starts at 20 arena entries, so 19 must be without it.
    for (const auto& [entries, text] : {std::pair{19, "[0]Ana[1]"}, {20, "[0]Ana[1][2]"}}) {
        selfPlayer().enterMultiAthTimes = entries;
        receive(35017, i64(5), "Ana", 5, i8(1));
        EXPECT_THAT(boxTexts(), testing::Contains(text));
    }
    press(REFUSE);
    // Each kind sends one answer, as an invitation that was replaced by the next gets none.
    EXPECT_THAT(sent(), ElementsAre(written(12218, 5, 777, i8(1)), written(35018, 5, i8(1), i8(1))));
}

TEST_F(Teams, AcceptingEndsADoubleSitAfterAQuestion)
{
    receive(12217, i64(5), "Ana", 5, 1001, 777);
    press(AGREE);
    // Here 0 accepts and 1 refuses, the reverse of the answer to an application for the lead.
    EXPECT_THAT(sent(), ElementsAre(written(12218, 5, 777, i8(0))));
    EXPECT_THAT(announced(), ElementsAre("cancel_double_sit"));

    // During a double sit, agreeing leads to a second question. Cancelling that one refuses the
    // invitation, and the event is announced just for OK, hence once for both rounds.
    game().isDoubleSit = true;
    for (const int answer : {CANCEL, OK}) {
        receive(35017, i64(5), "Ana", 5, i8(0));
        press(AGREE);
        EXPECT_EQ(boxTexts().at(0), "[sureBreakDoubleSit]");
        press(answer);
        EXPECT_THAT(sent(), ElementsAre(written(35018, 5, i8(answer == OK ? 0 : 1), i8(0))));
    }
    EXPECT_THAT(announced(), ElementsAre("cancel_double_sit"));
}

TEST_F(Teams, OnlyWhoAgreesStopsWalking)
{
    // Counts the calls in place of a figure that really walks.
    struct Walker : BaseSceneObj {
        Walker() : BaseSceneObj(nullptr) {}
        void stopMoving() override { ++stops; }
        int stops = 0;
    };
    const auto figure = create<Walker>();
    game().selfScenePlayer = figure;
    const std::pair<int, Fields> questions[]{
        {12217, {i64(5), "Ana", 5, 1001, 777}}, {35017, {i64(5), "Ana", 5, i8(0)}}, {12223, {i8(0), 6, true, 888}}};
    for (const auto& [code, fields] : questions) {
        for (const int answer : {REFUSE, AGREE}) {
            receive(code, fields);
            press(answer);
            // The exchange resets the count, so every answer is judged by itself.
            EXPECT_EQ(std::exchange(figure->stops, 0), answer == AGREE ? 1 : 0) << code;
        }
    }
}

TEST_F(Teams, WhoIsBusyIsNotInvitedAndCannotAccept)
{
    // The inner function outlives this call, so it must hold its own copy of the module number.
    const auto whileOpen = [&](int module) {
        return [&, module](bool on) { modules->there = on ? std::set{module} : std::set<int>(); };
    };
    // The flag stays set throughout the test. Each round still begins with an open box, so the
    // flag alone doesn't make the player busy.
    modules->module->data->set("isFairying", true);
    game().setTowerInfo(create<TowerInfo>());
    // Each function switches one reason for being busy on and off again, so that the next one is
    // tested alone. In the sweep of the tower, state 1 is busy and 2 is not.
    const std::function<void(bool)> states[]{[](bool on) { game().setting->getById(1008)->setData(1008, on); },
                                             [](bool on) { game().setCurrentMapId(on ? 404 : 1); },
                                             [](bool on) { selfPlayer().transportInfo.quality = on; },
                                             [&](bool on) { dungeon.roomId = dungeon.playerNum = on; },
                                             [&](bool on) { arena.roomId = arena.playerNum = on; },
                                             [](bool on) { game().towerInfo()->currSweepState = on ? 1 : 2; },
                                             [](bool on) { game().godInfo->setIsInRoom(on); },
                                             whileOpen(171),
                                             whileOpen(170)};
    for (const auto& set : states) {
        // This invitation comes while the player is free, so its box opens. The state changes
        // before the press, which means that agreeing has to check again.
        receive(12217, i64(5), "Ana", 5, 1001, 777);
        set(true);
        press(AGREE);
        EXPECT_THAT(noticed(), ElementsAre("[canNotDoByState]"));
        receive(12217, i64(5), "Ana", 5, 1001, 777);
        receive(35017, i64(5), "Ana", 5, i8(0));
        EXPECT_EQ(popLayer->count(), 0);
        set(false);
    }
    // Neither the blocked agreement nor the suppressed invitations are answered, not even with a
    // refusal.
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(Teams, AClosedSystemAnswersNoInvitation)
{
    // The boxes still open. Both refusing and agreeing then end in a notice instead of a request.
    versionedTable("SystemOpenTemplateList.txt", closedSystems({174, 183}));
    receive(12217, i64(5), "Ana", 5, 1001, 777);
    press(REFUSE);
    receive(35017, i64(5), "Ana", 5, i8(0));
    press(AGREE);
    EXPECT_THAT(noticed(), ElementsAre("[8]", "[4]"));
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(Teams, ALinkJoinsItsRoomAndAsksWhenThatHasStarted)
{
    // This room hasn't started, so the request to join goes out without a question. The last
    // number is handed back in it.
    receive(12223, i8(0), 5, false, 777);
    for (const int answer : {REFUSE, AGREE}) {
        receive(12223, i8(0), 6, true, 888);
        EXPECT_THAT(boxTexts(), testing::IsSupersetOf({"[2]", "Cancelar(10)"}));
        press(answer);
    }
    dungeon.roomId = 5;
    // In a room already, the player gets one notice for the same room and another for a different
    // one. These records end after the room id, so the rest may be read only when it is needed.
    receive(12223, i8(0), 5);
    receive(12223, i8(0), 6);
    EXPECT_THAT(noticed(), ElementsAre("[0]", "[1]"));
    EXPECT_THAT(sent(), ElementsAre(written(12221, 5, 777), written(12221, 6, 888)));
}

// --- The arena ---

TEST_F(Teams, AResultBringsItsRewardsAndThenTheRoom)
{
    table("DropCatalogTemplateList.txt", {{7, "{{1,500},{8,3}}", "", ""}});
    watch(bus::battle(), {"nextCache"});
    // The catalogue has no row 404, so the panel must do with an empty list of rewards.
    receive(35010, i8(2), 404);
    auto panel = data.as<PvpBattleResultPanel>();
    EXPECT_EQ(panel->description, "[1]");
    EXPECT_THAT(panel->rewards(), IsEmpty());
    panel->setResult(0);
    panel->onPanelClose();
    // Closing the panel leads back to the room just when there is one. The player has none yet.
    EXPECT_THAT(opened(), IsEmpty());

    arena.roomId = arena.playerNum = 1;
    receive(35010, i8(1), 7);
    panel = data.as<PvpBattleResultPanel>();
    EXPECT_EQ(panel->description, "[0]");
    EXPECT_THAT(panel->rewards(), ElementsAre(RewardEntry{1, 500}, RewardEntry{8, 3}));
    panel->setResult(1);
    panel->onPanelClose();
    EXPECT_THAT(opened(), ElementsAre(std::pair{183, 1}));
}

TEST_F(Teams, RobotsComeFromTheirTable)
{
    // The later row of an id replaces the earlier one, here too.
    table("RobotSceneTemplateList.txt", {{4, "Old", 0, 0, i8(0), i8(0)}, {4, "Tin", 11, 12, i8(2), i8(3)}});
    EXPECT_THAT(*MultiArenaRobotTemplateList::getRobotInfo(4), FieldsAre(4, "Tin", 11, 12, 2, 3));
    EXPECT_EQ(MultiArenaRobotTemplateList::getRobotInfo(5), nullptr);
}
