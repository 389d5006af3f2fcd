/*
 * Feeds server messages to a logged-in game and checks what the marriage and parade code makes of
 * them: the stored state, the events on the marry bus, the panels, the notices and the requests
 * sent back. The fixture stores each request to walk as a value, so a test plays the walking
 * itself by calling the stored callback. Time moves when a test passes milliseconds, which makes
 * the stay at a waypoint exact. Reading the sent requests, events or panels empties that record,
 * so a check covers what came since the one before.
 */
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/common/Registrar.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/busy.h"
#include "game/features/marriage/MarryInfo.h"
#include "game/features/marriage/MarryMemoryTemplateList.h"
#include "game/features/marriage/MarryMessages.h"
#include "game/features/marriage/MarryParadeCarInfo.h"
#include "game/features/marriage/ParadeMessages.h"
#include "support/LoggedInGame.h"
#include "support/socialRecords.h"

using testing::ElementsAre;
using testing::FieldsAre;
using testing::IsEmpty;

namespace {

// The defaults describe a parade that starts walking at once: the player is the groom, he is ready
// and the stage is 2. A test changes just the members on which its case depends.
struct Parade {
    int64_t groom = LoggedInGame::selfId;
    int64_t bride = 5;
    int stage = 2;
    bool groomReady = true;
    bool brideReady = false;
    int waypoints = 3; // the first is on map 10 at (100, 200) for 1 s; each next one adds 1 to all four
    int groomIndex = 0;
    int brideIndex = 0;

    // Builds the payload of message 41161. The leading 1 says that there is a parade; a message
    // with a lone 0 in that place ends it.
    Fields fields() const
    {
        std::vector<Fields> route;
        route.reserve(static_cast<size_t>(waypoints));
        for (int i = 0; i < waypoints; ++i) route.emplace_back(10 + i, 100 + i, 200 + i, 1000 * (i + 1));
        return {
            Fields(i8(1), i8(6), i8(3), groom, "Rui", i8(1), bride, "Ana", i8(2), i8(stage), groomReady, brideReady),
            counted(route), i8(groomIndex), i8(brideIndex)};
    }
};

struct Marriage : LoggedInGame {
    Marriage()
    {
        watch(bus::marry(), {"updateMarryList", "updateGuestList", "updateMarryDate", "leaveMarryScene",
                             "marryStageUpdate", "paradeStageUpdate", "marryParadeGiveCandyUpdate"});
        // Nobody walks here. The stored data holds the scene, the target and the walkComplete
        // callback through which a test reports the arrival.
        bus::scene().on(SceneModuleEvent::WALKTOPOINT, [this](DataEvent& event) { walks.push_back(event.data); });
    }

    // Returns the panels that the marriage module was asked for since the last call, with their data: "2 playerId=5".
    Texts panels()
    {
        Texts texts;
        // Swapping in an empty list lets each opened panel be reported once.
        for (const auto& [module, opened] : std::exchange(modules->opened, {})) {
            EXPECT_EQ(module, 8601);
            std::string& text = texts.emplace_back(opened["panelId"].text());
            if (const auto fields = opened["data"].record())
                for (const auto& [key, value] : *fields) text += ' ' + key + '=' + value.text();
        }
        return texts;
    }
    // Ends the newest walk, so there must be one. The copy stays valid if the callback asks for
    // another walk and the vector moves its elements.
    void arrive()
    {
        const Value walk = walks.back();
        walk["walkComplete"]();
    }

    MarryInfo& model = *game().marryInfo;
    MarrySelfInfo& self = model.marrySelfInfo;
    // Refers to the model's own slot, so it shows the new parade, or null, as soon as a message
    // replaces it.
    Ref<MarryWeddingParadeSceneInfo>& parade = model.marryWeedingParadeSceneInfo;
    std::vector<Value> walks;
};

} // namespace

// --- The bond ---

TEST_F(Marriage, EachStateReplacesTheOneBefore)
{
    // The engagement's time keeps all 64 bits, while the wedding's time is cut to 32, which turns
    // 0x80000000 into INT32_MIN.
    receive(41010, i8(2), i64(5), "Ana", i64(1) << 40, i8(0), i8(3), i64(8), i64(0x80000000));
    EXPECT_EQ(std::tie(self.state, self.engageId, self.engageNick, self.engageTimeStam, self.weddingKindId,
                       self.weddingAppointId, self.weddingAppointTimeStam),
              std::make_tuple(2, 5, "Ana", i64(1) << 40, 3, 8, INT32_MIN));
    EXPECT_THAT(sent(), ElementsAre(written(41015, i8(0))));

    receive(41010, i8(3), i64(5), "Ana", i64(loginTime), i8(1), i8(2), i8(3), i64(8), i64(9));
    // Reading stops inside this message, so id 6 is not taken over and the spouse from the message
    // before stays.
    EXPECT_THROW(receive(41010, i8(2), i64(6)), EndOfData);
    EXPECT_EQ(std::tie(self.engageId, self.engageNick, self.weddingKindId), std::make_tuple(0, "", 0));
    // The marriage's time arrives in seconds and is kept in milliseconds. The parade's time stays
    // as it came, 9.
    EXPECT_EQ(std::tie(self.spouseId, self.spouseNick, self.marryTimeStam, self.paradeTimeId, self.paradeKindId,
                       self.paradeAppointId, self.paradeTimeStam),
              std::make_tuple(5, "Ana", i64(loginTime) * 1000, 2, 3, 8, 9));

    // State 9 carries no more fields. The spouse is cleared, but paradeEver keeps the 1 that came
    // with state 3.
    receive(41010, i8(9));
    EXPECT_EQ(std::tie(self.state, self.spouseId, self.spouseNick, self.paradeEver), std::make_tuple(9, 0, "", 1));
    // Three whole messages give three events. The one that was cut short gives none.
    EXPECT_EQ(announced(), Texts(3, "updateMarryList"));
}

TEST_F(Marriage, CountsGuestsAndInvitations)
{
    receive(41015, i8(1), i8(1), i64(1), i64(1), i16(9), i16(1), i64(4), i16(0), i16(0));
    receive(41015, i8(2), i8(3), i64(8), i64(9), i16(1), i16(2), i64(6), i64(5), i16(10), i16(4));
    // The new list replaces guest 4 of the first message and keeps the order in which the guests
    // came.
    EXPECT_THAT(self.guestList, ElementsAre(6, 5));
    // One invitation less two guests leaves -1, which is not raised to 0. For the bought ones, 10
    // - 4 leaves 6.
    EXPECT_EQ(std::make_tuple(self.weddingTimeId, self.weddingAppointTimeStam, self.inviteLeft(), self.buyInviteLeft()),
              std::make_tuple(2, 9, -1, 6));
    EXPECT_EQ(announced(), Texts(2, "updateGuestList"));
}

TEST_F(Marriage, OpensThePanelForWhatHasCome)
{
    receive(41002, i64(5), "Ana");
    receive(41004, i8(1), i64(5), "Ana");
    receive(41013, i8(2), i8(3));
    receive(41017, i8(2), i8(3), i64(5), "Ana", i8(2), i64(6), "Rui", i8(1));
    // The five results split up: two of them open panel 8 and three show a notice.
    for (int result = 0; result <= 4; ++result) receive(41026, i8(result));
    EXPECT_THAT(panels(), ElementsAre("2 playerId=5 nick=Ana", "3 result=1 playerId=5 nick=Ana",
                                      "9 isAppoint=false timeId=2 kindId=3",
                                      "4 timeId=2 Id1=5 Nick1=Ana sex1=2 Id2=6 Nick2=Rui sex2=1", "8", "8"));
    EXPECT_THAT(noticed(), ElementsAre("tarne.marry.weddingUnInvited", "tarne.marry.weddingNotIncommonScene",
                                       "tarne.marry.weddingIsOver"));
}

TEST_F(Marriage, TheWeddingsDataIsDroppedBetweenTwoEvents)
{
    model.marryWeddingSceneInfo = create<MarryWeddindSceneInfo>();
    std::vector<bool> there;
    // Each listener notes whether the wedding's data is still there while its event runs. Those
    // who leave the scene may still use it; those who hear of the stage must find it gone.
    for (const char* type : {"leaveMarryScene", "marryStageUpdate"})
        bus::marry().on(type, [&] { there.push_back(model.marryWeddingSceneInfo != nullptr); });
    receive(41028);
    EXPECT_THAT(announced(), ElementsAre("leaveMarryScene", "marryStageUpdate"));
    EXPECT_THAT(there, ElementsAre(true, false));
}

TEST_F(Marriage, AnniversariesAreKeptWhenLaterOnesArrive)
{
    // The key is a signed byte, so 200 is stored as -56. Of two rows with one key the later wins.
    table("MarriedMemoryList.txt", {{i8(200), 1, "Old"}, {i8(200), 7, "Paper"}});
    EXPECT_THAT(*MarryMemoryTemplateList::getTemplate(-56), FieldsAre(-56, 7, "Paper"));

    receive(41073, i8(0), i16(2), i8(1), i8(1), i8(2), i8(0));
    receive(41073, i8(1));
    EXPECT_TRUE(self.hasDateGift);
    // A later list is merged in: day 1 goes from 1 to 2, while day 2, which is not named, keeps
    // its 0. The list also takes back the gift flag that the message before had set.
    receive(41073, i8(0), i16(1), i8(1), i8(2));
    EXPECT_FALSE(self.hasDateGift);
    EXPECT_THAT(self.dateState, ElementsAre(testing::Pair(1, 2), testing::Pair(2, 0)));
    EXPECT_EQ(announced(), Texts(2, "updateMarryDate"));
}

TEST_F(Marriage, RequestsHaveTheRightCodesAndFields)
{
    // Opening the feature sends 41010. The other seven requests come from the calls below, in
    // their order.
    features().sendFirstRequests(ModuleType::MARRY);
    MarryAgreeDivorceAnswerHandler::send(true, 5);
    MarryEnterWeddingHandler::send();
    MarryLeaveWeddingHandler::send();
    MarryDateListHandler::send();
    MarryWeddingParadeInfoHandler::send();
    MarryWeddingParadeUpdateHandler::send();
    MarryWeddingParadeGiveCandyCountHandler::send();
    EXPECT_THAT(sent(), ElementsAre(written(41010), written(41063, true, i64(5)), written(41026), written(41028),
                                    written(41073), written(41161), written(41166), written(41167)));
}

// --- The parade ---

TEST_F(Marriage, TheGroomReportsStaysAndWalksOn)
{
    receive(41161, Parade{}.fields());
    EXPECT_EQ(std::tie(parade->id, parade->type, parade->groomName, parade->groomCareer, parade->brideCareer),
              std::make_tuple(6, 3, "Rui", 1, 2));
    EXPECT_THAT(panels(), ElementsAre("12"));
    for (int at = 0; at < 3; ++at) {
        EXPECT_THAT(sent(), ElementsAre(written(41175, i8(at))));
        // The walk must not start 40 ms early. At the second waypoint, for example, 1960 ms pass
        // without a walk and the next 40 start it.
        pass(1000 * (at + 1) - 40);
        EXPECT_EQ(std::ssize(walks), at);
        pass(40);
        // After the last stay there is nowhere to go: 41165 is sent instead of a walk.
        if (at == 2) break;
        ASSERT_EQ(std::ssize(walks), at + 1);
        EXPECT_EQ(walks.back()["sceneId"].toInt(), 11 + at);
        EXPECT_EQ(walks.back()["target"].point(), (Point{101.0 + at, 201.0 + at}));
        arrive();
    }
    EXPECT_THAT(sent(), ElementsAre(written(41165)));
    // The player's own side moves on to index 2, and the bride's index stays as the server gave
    // it.
    EXPECT_EQ(std::tie(parade->groomPathIndex, parade->bridePathIndex), std::make_tuple(2, 0));
}

TEST_F(Marriage, TheEndOfTheRouteIsToldAfterADropOfTheLine)
{
    receive(41161, Parade{.waypoints = 1}.fields());
    sent();
    // The stay ends while the line is down. The end of the route must not be lost, so it is told
    // once 20091 comes on the restored line.
    connection->connected = false;
    pass(1000);
    connection->connected = true;
    receive(20091);
    EXPECT_THAT(sent(), ElementsAre(written(41165)));
}

TEST_F(Marriage, AWalkBeginsAtTheFurthestWaypointForWhoIsReady)
{
    // The start is the larger of both indices, so 1 and 2 give 2, and -3 and -1 give -1, which is
    // raised to 0. An index past the last waypoint, or an empty route, ends the parade at once.
    // The last three cases send nothing: a bride who is not ready, a guest, and stage 1.
    const std::pair<Parade, std::vector<FakeConnection::Sent>> cases[]{
        {{.groomIndex = 1, .brideIndex = 2}, {written(41175, i8(2))}},
        {{.groomIndex = -3, .brideIndex = -1}, {written(41175, i8(0))}},
        {{.groomIndex = 3}, {written(41165)}},
        {{.waypoints = 0}, {written(41165)}},
        {{.groom = 5, .bride = selfId, .brideReady = true}, {written(41175, i8(0))}},
        {{.groom = 5, .bride = selfId}, {}},
        {{.groom = 6, .brideReady = true}, {}},
        {{.stage = 1}, {}}};
    for (const auto& [told, requests] : cases) {
        receive(41161, told.fields());
        EXPECT_EQ(sent(), requests);
    }
}

TEST_F(Marriage, OnlyTheNewestWalkDrivesThePlayer)
{
    receive(41161, Parade{}.fields());
    pass(1000);
    receive(41161, Parade{}.fields());
    pass(500);
    receive(41161, Parade{}.fields());
    sent();
    // This is the arrival of the first parade's walk, which must no longer report anything. The
    // second parade's stay would end halfway through the next 1000 ms, yet just the third one's
    // adds a walk, which makes two.
    arrive();
    pass(1000);
    EXPECT_THAT(sent(), IsEmpty());
    EXPECT_EQ(walks.size(), 2U);

    game().setMapClickEnable(false);
    EXPECT_TRUE(modules->lastIsWanted());
    // The end of the player's own parade gives back the clicks on the map, and the walk that is
    // still open leads to nothing.
    receive(41161, i8(0));
    EXPECT_TRUE(game().mapClickEnable());
    EXPECT_FALSE(parade || modules->lastIsWanted());
    arrive();
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(Marriage, UpdatesOpenTheViewAndStartTheWalk)
{
    // Without a parade an update has nothing to change and raises no event.
    receive(41166, i8(2), true, true);
    EXPECT_THAT(announced(), IsEmpty());
    receive(41161, Parade{.stage = 1, .groomReady = false}.fields());
    receive(41166, i8(0), false, true);
    EXPECT_THAT(panels(), IsEmpty());
    EXPECT_TRUE(busy::paradePresent() && !busy::paradeBlocks());

    receive(41166, i8(1), true, true);
    EXPECT_TRUE(busy::paradeBlocks());
    EXPECT_THAT(sent(), IsEmpty());
    // The repeated stage must neither open the panel again nor report the first waypoint twice.
    receive(41166, i8(2), true, true);
    receive(41166, i8(2), true, true);
    EXPECT_THAT(panels(), ElementsAre("12"));
    EXPECT_THAT(sent(), ElementsAre(written(41175, i8(0))));
    // One event comes from the parade itself and four from the updates after it.
    EXPECT_EQ(announced(), Texts(5, "paradeStageUpdate"));
}

TEST_F(Marriage, CandiesThatComeBeforeAParadeStartNone)
{
    receive(41167, 12);
    EXPECT_THAT(announced(), ElementsAre("marryParadeGiveCandyUpdate"));
    EXPECT_FALSE(busy::paradePresent());
    // The count that came early is handed to the parade. The player is a guest here, so its end
    // must leave the clicks on the map switched off.
    receive(41161, Parade{.groom = 6}.fields());
    EXPECT_EQ(parade->giveCandyCount, 12);

    game().setMapClickEnable(false);
    receive(41161, i8(0));
    EXPECT_FALSE(game().mapClickEnable());

    // Types without a figure of their own, such as 4 and -1, give 0.
    for (const auto& [type, figure] : IntPairs{{2, 860012}, {4, 0}, {-1, 0}})
        EXPECT_THAT(create<MarryParadeCarInfo>(type)->style(), ElementsAre(figure));
}
