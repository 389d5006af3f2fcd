/*
 * Sets up the game's services on a test stage and checks what happens when a service's class is
 * missing, when the socket closes, and when a connection is asked for by number. Alerts, waiting
 * display and web page are fakes that record what reaches them. The fixture's destructor ends the
 * per-game state.
 */
#include "game/core/app/GlobalAPI.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/clock/TickManager.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/Registrar.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/net/SocketEvent.h"
#include "game/core/service/ILoggerApi.h"
#include "game/core/service/LayerManager.h"
#include "game/core/service/LoggerManager.h"
#include "game/core/service/input/inputs.h"
#include "runtime/host/Page.h"
#include "runtime/host/TestStage.h"
#include "runtime/text/TextField.h"
#include "support/FakeConnection.h"
#include "support/FakeNotices.h"

#include <gtest/gtest.h>

namespace {

struct Services : testing::Test {
    Services()
    {
        features();
        stage->add(root);
        // The tests call setup() later, and it has to leave these fakes in place, since the tests
        // read what they recorded.
        api().layerManager = create<LayerManager>(*root);
        api().alerts = alerts;
        api().waitingLoading = waiting;
    }
    ~Services() override { pergame::end(); }

    TestStage stage;
    Ref<Container> root = create<Container>();
    Ref<FakeAlerts> alerts = create<FakeAlerts>();
    Ref<FakeWaiting> waiting = create<FakeWaiting>();
    FakePage page;
};

} // namespace

TEST_F(Services, DoWithoutOneThatNobodyRegistered)
{
    constexpr std::string_view missing = "qorv.log.LoggerManager";
    classes::remove(missing);
    api().setup(*root);
    // Put back by hand: the registry isn't part of the fixture, and later tests may need the
    // class.
    classes::add<LoggerManager>(missing);
    EXPECT_FALSE(api().clientLoggerApi);
    EXPECT_TRUE(api().moduleManager && api().socketManager && api().keyboardApi && api().tickManager && api().focusApi);
}

TEST_F(Services, TellOfALostConnectionOnce)
{
    api().setup(*root);
    // In battle the alert belongs on the battle's tip layer, as checked below.
    game().isInBattleScene = true;
    waiting->shown = 7;
    api().socketManager->emit(SocketEvent::SOCKET_CLOSE);
    EXPECT_EQ(waiting->shown, 0);
    ASSERT_EQ(alerts->shown.size(), 1U);
    const auto& box = alerts->shown[0];
    EXPECT_EQ(box.parent, &api().layerManager->getBattleTip());
    EXPECT_TRUE(box.first);
    ASSERT_EQ(page.calls.size(), 1U);
    EXPECT_EQ(page.calls[0].first + page.calls[0].second.at(0).text(), "SetState1");
    EXPECT_TRUE(page.exposed.contains("closeGame"));
    ASSERT_EQ(alerts->box->count(), 1);
    EXPECT_NE(cast<TextField>(alerts->box->child(0))->text().find("beKickfalse"), std::string::npos);
    // Whichever ways of closing the box are set, using them all adds one call: "SetState" came
    // before, "refresh" makes two.
    if (box.close) box.close({MAlertFlag::OK});
    if (box.clickClose) box.clickClose(-1);
    ASSERT_EQ(page.calls.size(), 2U);
    EXPECT_EQ(page.calls[1].first, "refresh");

    // After a kick another close raises no alert, so the count stays at 1.
    config().beKick = true;
    api().socketManager->emit(SocketEvent::SOCKET_CLOSE);
    EXPECT_EQ(alerts->shown.size(), 1U);
}

TEST_F(Services, KnowTheConnectionsOfOthers)
{
    const auto own = create<FakeConnection>();
    const auto other = create<FakeConnection>();
    api().socketManager = own;
    EXPECT_EQ(api().getSocketManager(5), own.get());
    // With this function set, a number leads to the function's connection; without a number the
    // own one is still returned.
    api().socketManagerFunc = [&](int64_t) { return other.get(); };
    EXPECT_EQ(api().getSocketManager(5), other.get());
    EXPECT_EQ(api().getSocketManager(), own.get());
}
