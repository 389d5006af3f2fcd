/*
 * Plays the client's side of a session against a fake connection: the login, the clock and player
 * it sets, the map request, heartbeats and the ways a session ends. Tests push server packets in
 * with receive and compare what the client sent through news, which also empties the list. The
 * handlers have to be registered before a packet is received, by the Login fixture or at the start
 * of a ShownGame test.
 */
#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/GameTime.h"
#include "game/core/common/notice.h"
#include "game/core/module/ModuleType.h"
#include "game/core/net/SetSocketHandler.h"
#include "game/core/net/messages/LoginMessages.h"
#include "game/core/net/messages/LoginSocketProxy.h"
#include "game/core/net/messages/MapMessages.h"
#include "game/features/deploy/JSUtils.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/result/BattleMessages.h"
#include "game/widgets/ui/panel/MAlert.h"
#include "game/widgets/view/connectionViews.h"
#include "runtime/host/loop.h"
#include "support/FakeConnection.h"
#include "support/FakeModules.h"
#include "support/FakeNotices.h"
#include "support/ShownGame.h"
#include "support/TickingGame.h"
#include "support/playerRecords.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

struct Login : TickingGame {
    // The members are initialised before this body runs. The connection has to be in place before
    // add registers the handlers.
    Login()
    {
        api().socketManager = connection;
        SetSocketHandler::add();
    }

    Ref<FakeConnection> connection = create<FakeConnection>();
    Ref<SelfPlayerInfo> player = game().selfPlayer;
};

} // namespace

TEST_F(Login, SendsWhatTheLauncherHandedOver)
{
    auto& g = game();
    // 2^32 + 5 shows that the id crosses as 64 bits; cut to 32 it would arrive as 5.
    g.tmpId = 4294967301;
    g.tmpUserName = "account";
    g.tmpSite = "S12";
    g.tmpTime = "1700000000";
    g.tmpSign = "signature";
    // Pins the random source, so that the login packet can be compared with constant numbers.
    FakeRandom half{0.5};
    LoginSocketProxy::loginSocket(nullptr);
    g.platform = "tolvane";
    g.platParams->set("viplevel", "7");
    LoginSocketProxy::loginSocket(nullptr);
    g.isVisitor = true;
    // The three calls send four packets: a plain login, then a login with the platform's own
    // packet, whose second byte is the VIP level, and for a visitor only the guest login.
    LoginSocketProxy::loginSocket(nullptr);

    const auto login = written(ProtocolType::LOGIN, i64(4294967301), 1000, 500, false, "account", "S12", "1700000000",
                               "signature", "1");
    EXPECT_THAT(
        connection->news(),
        ElementsAre(login, login,
                    written(ProtocolType::PP_AWARD_TOLVANE_USER_LOGIN, i8(0), i8(7), i8(0), i8(0), i8(0), i8(0)),
                    written(ProtocolType::ACCOUNT_GUEST_LOGIN, i64(4294967301), "account")));
}

TEST_F(Login, SetsTheClockAndThePlayer)
{
    int logins = 0;
    bus::common().on(CommonModuleEvent::LOGIN, [&] { ++logins; });
    // The byte 1 announces a merge time, which is the field after it. Times arrive in seconds:
    // 1700000000 becomes 1.7e12 milliseconds for the login time, while currServerTime stays in
    // seconds.
    connection->receive(ProtocolType::LOGIN, 1700000000, 1600000000, i8(1), 1650000000, i64(77), "operator",
                        selfRecord());
    EXPECT_EQ(GameTime::currServerTime(), 1700000000);
    EXPECT_EQ(GameTime::serverLoginTime(), 1.7e12);
    EXPECT_EQ(config().OPEN_SERVER_TIME, 1.6e12);
    EXPECT_EQ(config().MERGE_SERVER_TIME, 1.65e12);
    EXPECT_EQ(player->userId, 77);
    EXPECT_EQ(player->platform, "operator");
    EXPECT_EQ(player->nick, "Lin");
    EXPECT_THAT(connection->news(), ElementsAre(written(ProtocolType::MAP_ENTER, -1)));

    // A server that was never merged sends no time for it. A beginner is on a map already and doesn't ask for one.
    game().curDupId = 10000;
    // The byte 2 is followed by the id at once. Reading a merge time here would swallow half of
    // the id and shift the rest.
    connection->receive(ProtocolType::LOGIN, 1700000000, 1600000000, i8(2), i64(78), "", selfRecord());
    EXPECT_EQ(player->userId, 78);
    EXPECT_EQ(config().MERGE_SERVER_TIME, 1.65e12);
    EXPECT_TRUE(connection->sent.empty());
    EXPECT_EQ(logins, 2);
}

TEST_F(Login, AsksForTheMapAgainUntilItHasCome)
{
    const auto recover = [] { bus::common().emit(CommonModuleEvent::RECONNECT_SUCCESS); };
    connection->receive(ProtocolType::LOGIN, 0, 0, i8(0), i64(77), "", selfRecord());
    recover();
    recover();
    const auto anew = written(ProtocolType::MAP_ENTER, -1);
    EXPECT_THAT(connection->news(), ElementsAre(anew, anew, anew));
    // An answer ends the repeating, even one with map 0.
    connection->receive(ProtocolType::MAP_ENTER, 0);
    recover();
    EXPECT_THAT(connection->news(), ElementsAre());

    MapEnterSocketHandler::sendMapEnter(5);
    // After the reconnect the request carries -1, not the 5 that was asked for before.
    recover();
    EXPECT_THAT(connection->news(), ElementsAre(written(ProtocolType::MAP_ENTER, 5), anew));
}

TEST_F(Login, KeepsWhatTheSceneReportsOnceForTheNextLine)
{
    // Without a line the three reports wait for the reconnect. No map request joins them, since no
    // login has been received.
    connection->connected = false;
    MapInitCompleteHandler::send();
    BattleReConnect::send();
    GetLoginDataSocketHandler::send({.bag = true});
    connection->connected = true;
    bus::common().emit(CommonModuleEvent::RECONNECT_SUCCESS);
    EXPECT_THAT(connection->news(),
                ElementsAre(written(ProtocolType::PP_MODULES_INIT_SEND), written(ProtocolType::BATTLE_RECONNECT),
                            written(ProtocolType::GETLOGINDATA, 0x8000)));
}

TEST_F(Login, TellsOfFullStaminaOnceTheVipStateHasCome)
{
    const auto modules = create<FakeModules>();
    modules->there.insert(ModuleType::SCENE);
    api().moduleManager = modules;
    std::vector<int> prompts;
    bus::scene().on(SceneModuleEvent::PROMPT_TIP,
                    [&](DataEvent& event) { prompts.push_back(event.data["id"].toInt()); });

    connection->receive(ProtocolType::LOGIN, 0, 0, i8(0), i64(77), "", selfRecord());
    ASSERT_GE(player->level(), 20);
    player->currentPhysical = player->getMaxPhysical();
    EXPECT_TRUE(prompts.empty());
    // Full stamina alone prompts nothing. The first event does, and the second must not repeat it.
    for (int times = 0; times < 2; ++times) player->emit("vipStateChange");
    EXPECT_THAT(prompts, ElementsAre(20));
}

TEST_F(Login, SendsHeartbeatsByTheMachinesClock)
{
    for (int i = 0; i < 12; ++i) {
        EXPECT_TRUE(connection->sent.empty()) << i;
        // The first frame is one millisecond short: 9999 + 11 * 10000 = 119999. The single
        // millisecond after the loop completes the 120000 at which a heartbeat is due.
        frame(i == 0 ? 9999 : 10000); // the frame clock reports shorter frames than these
    }
    EXPECT_TRUE(connection->sent.empty());
    frame(1);
    EXPECT_THAT(connection->news(), ElementsAre(written(ProtocolType::ACCOUNT_HEARTBEAT, true)));
    connection->receive(ProtocolType::ACCOUNT_HEARTBEAT, 1700000000);
    EXPECT_EQ(GameTime::currServerTime(), 1700000000);
    connection->receive(ProtocolType::PING);
    EXPECT_THAT(connection->news(), ElementsAre(written(ProtocolType::PING)));

    // Forty days are 3456000000 ms, too many for a 32-bit int, hence the LL. The leap yields one
    // heartbeat, not one for every two minutes in it.
    frame(40LL * 24 * 3600 * 1000); // the clock was set ahead
    EXPECT_THAT(connection->news(), ElementsAre(written(ProtocolType::ACCOUNT_HEARTBEAT, true)));
}

TEST_F(Login, EndsWithAKick)
{
    const auto alerts = create<FakeAlerts>();
    bool left = false;
    api().alerts = alerts;
    JSUtils::onRefresh([&] { left = true; });
    // Nothing may cover the message box.
    ReconnectView::inst().show();
    api().waitingLoading->showModuleLoading(ModuleType::BAG);
    connection->receive(ProtocolType::ACCOUNT_LOST_CONNECT, "Logged in elsewhere");
    EXPECT_EQ(ReconnectView::inst().parent(), nullptr);
    EXPECT_EQ(cast<FakeWaiting>(api().waitingLoading)->shown, 0);
    EXPECT_TRUE(config().beKick);
    EXPECT_EQ(alerts->shown.at(0).text, "Logged in elsewhere");
    // Turning the loop shows that nothing has been queued to leave the game yet. That happens only
    // once the box is closed.
    loop::turn();
    EXPECT_FALSE(left);
    alerts->shown.at(0).clickClose(-1);
    loop::turn();
    EXPECT_TRUE(left);
}

TEST_F(ShownGame, TellsWhyItEndsBeforeAllOtherBoxes)
{
    SetSocketHandler::add();
    game().enthralType = 2;
    const auto& layer = api().layerManager->getPopLayer();
    const std::pair<Fn, const char*> reasons[]{
        {[&] { connection->receive(ProtocolType::ACCOUNT_LOST_CONNECT, "Logged in elsewhere"); },
         "Logged in elsewhere"},
        {[&] { connection->receive(ProtocolType::ACCOUNT_INFANT_TIME, i8(1)); }, "[fcmTime1]"},
        {[&] { connection->receive(ProtocolType::ACCOUNT_INFANT_TIME, i8(2)); }, "[fcmTime2]"},
        {[&] { connection->receive(ProtocolType::ENTHRAL_OFF_LINE, i8(2)); }, "[inUnHealthTime]"},
    };
    // Every reason is tried twice, on an empty layer and over an open question.
    for (const bool asked : {false, true})
        for (const auto& [end, text] : reasons) {
            if (asked) confirm("Sell it?", [] {});
            game().isEnthralPanel = false;
            end();
            // The error comes last and still must not cover the reason, which is looked for in the
            // topmost box, the last child.
            alertFileError("map.swf");
            EXPECT_THAT(textsIn(*layer.children().back()), testing::Contains(text)) << asked;
            while (layer.count() > 0) cast<ui::MAlert>(layer.child(0))->dispose();
        }
}

TEST_F(ShownGame, TellsWhyItEndsInABattleToo)
{
    SetSocketHandler::add();
    game().isInBattleScene = true;
    game().enthralType = 2;
    auto& layer = api().layerManager->getBattleTip();
    connection->receive(ProtocolType::ACCOUNT_LOST_CONNECT, "Logged in elsewhere");
    // The growing count shows that each end puts its own box on the battle layer.
    EXPECT_EQ(layer.count(), 1);
    connection->receive(ProtocolType::ACCOUNT_INFANT_TIME, i8(1));
    EXPECT_EQ(layer.count(), 2);
    connection->receive(ProtocolType::ENTHRAL_OFF_LINE, i8(2));
    EXPECT_EQ(layer.count(), 3);
}

TEST_F(ShownGame, IsLeftHoweverTheBoxAboutItsEndCloses)
{
    SetSocketHandler::add();
    bool left = false;
    JSUtils::onRefresh([&] { left = true; });
    connection->receive(ProtocolType::ACCOUNT_INFANT_TIME, i8(1));
    // Escape closes the box without a click on its button, and the game has to be left all the
    // same.
    api().layerManager->escPress();
    stage.pass(1000);
    EXPECT_TRUE(left);
}

TEST_F(Login, AsksForPartsOfTheData)
{
    // The parts are bits of one number: pet and skill bar make 256 + 128 = 384, bag and VIP make
    // 0x8000 + 4.
    GetLoginDataSocketHandler::send({.pet = true, .skillBar = true});
    GetLoginDataSocketHandler::send({.bag = true, .vip = true});
    EXPECT_THAT(connection->news(),
                ElementsAre(written(ProtocolType::GETLOGINDATA, 384), written(ProtocolType::GETLOGINDATA, 0x8004)));
}

TEST_F(Login, CreatesRolesInTheGame)
{
    std::string news;
    bus::createRole().on(CreateRoleModuleEvent::CREATE_ROLE_SUCCESS, [&] { news += "made "; });
    bus::createRole().on(CreateRoleModuleEvent::CREATE_ROLE_FAILURE,
                         [&](DataEvent& event) { news += event.data.text(); });
    connection->receive(CreateRoleSocketHandler::code, i8(0));
    // A failure brings its reason as text, which the event passes on; success carries only the
    // byte 0.
    connection->receive(CreateRoleSocketHandler::code, i8(3), "taken");
    EXPECT_EQ(news, "made taken");
}
