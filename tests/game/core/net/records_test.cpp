/*
 * Exercises what the client records about its own traffic: heartbeat delays in SocketDebugInfo and
 * the packet log in DebugMessageList. The fixture sets server time to 9:05:03 and moves a test
 * clock by hand, so delays and printed times are exact. Packets reach the log through logSent and
 * logReceived, and listeners hear of each added line. The last test covers the hex dump of
 * ByteUtils.
 */
#include "game/core/app/CommonConfig.h"
#include "game/core/clock/GameTime.h"
#include "game/core/net/ByteUtils.h"
#include "game/core/net/DebugMessageList.h"
#include "game/core/net/ProtocolType.h"
#include "game/core/net/SocketDebugInfo.h"
#include "game/features/chat/ChatInfoUpdateEvent.h"
#include "runtime/base/dates.h"
#include "support/FakeConnection.h"
#include "support/TickingGame.h"

#include <gmock/gmock.h>

namespace {

struct Records : TickingGame {
    Records()
    {
        api().socketManager = connection;
        GameTime::synchronise(static_cast<int32_t>(noon.milliseconds / 1000));
    }
    // Sends a heartbeat and answers it after the given milliseconds; 0 leaves it unanswered.
    void beat(int delay)
    {
        info->heartTimerSend(clock::millis());
        if (delay == 0) return;
        time.advance(delay);
        info->heartTimerReceive(clock::millis());
    }

    const Date noon = localTime(2024, 3, 5, 9, 5, 3);
    Ref<FakeConnection> connection = create<FakeConnection>();
    Ref<SocketDebugInfo> info = create<SocketDebugInfo>();
    DebugMessageList& log = DebugMessageList::ins();
};

} // namespace

TEST_F(Records, MeasureTheHeartbeats)
{
    EXPECT_EQ(info->getAverageHeartDelay(), 0);
    info->heartTimerReceive(5);
    beat(0);
    EXPECT_EQ(info->getLastHeartDelayObj(0), nullptr);
    EXPECT_TRUE(std::isnan(info->getAverageHeartDelay()));

    for (const int delay : {1000, 40, 60, 50, 30}) beat(delay);
    // (40 + 60 + 50 + 30) / 4 = 45; the 1000 is not counted.
    EXPECT_EQ(info->getAverageHeartDelay(), 45);
    beat(0);
    EXPECT_EQ(info->getAverageHeartDelay(), 45);
    // The newest beat has no answer yet, so index 0 gives the same record as index 1.
    EXPECT_EQ(info->getLastHeartDelayObj(0), info->getLastHeartDelayObj(1));
    connection->connected = false;
    beat(7);
    EXPECT_EQ(info->getAverageHeartDelay(), 45);

    connection->connected = true;
    for (int i = 0; i < 200; ++i) beat(1);
    // Of more than 200 beats, 120 can still be looked up, at indexes 0 to 119.
    EXPECT_NE(info->getLastHeartDelayObj(119), nullptr);
    EXPECT_EQ(info->getLastHeartDelayObj(120), nullptr);
}

TEST_F(Records, TellOfTheConnection)
{
    const std::string seconds = std::to_string(GameTime::currServerTime());
    info->breakTime = GameTime::currServerTime();
    info->reconnectTime = 3;
    // 10 ms stay within the same second, so both times print alike.
    beat(10);
    EXPECT_EQ(info->breakTimeStr(), "breakTime:\n[9:5:3],[" + seconds + "]");
    EXPECT_EQ(info->reconnectTimeStr(), "reconnectTimes: 3");
    EXPECT_EQ(info->lastHeartTimeStr(),
              "lastHeartTime:\nsend: [9:5:3],[" + seconds + "]\nrecv: [9:5:3],[" + seconds + "]");
}

TEST_F(Records, LogPacketsInDebugMode)
{
    PackageOut out(5);
    logSent(out);
    EXPECT_TRUE(log.getList().empty());

    config().ISDEBUG = true;
    // Built after the switch, since a packet lists its fields only in debug mode.
    PackageOut noted(5);
    noted.writeInt(77);
    logSent(noted);
    logReceived(*create<PackageIn>(packetBytes(6, "text")));
    for (const int code : {ProtocolType::ACCOUNT_HEARTBEAT, ProtocolType::PLAYER_MOVE_STEP}) logSent(PackageOut(code));
    for (const int code : {ProtocolType::ACCOUNT_HEARTBEAT, ProtocolType::DYNAMIC_UPDATE_USER_INFO})
        logReceived(*create<PackageIn>(packetBytes(code)));
    // Six packets went in; heartbeats, sent move steps and received user updates are left out.
    ASSERT_EQ(log.getList().size(), 2U);
    // 11 is the 7-byte header and a 4-byte int; the 13 below is 7 + 2 + 4 for the text.
    EXPECT_EQ(log.getList()[0][0].text(), "09:05:03      [发送]      CMD=5      长度=11");
    EXPECT_EQ(log.getList()[0][1][2]["value"].toInt(), 77);
    EXPECT_EQ(log.getList()[1][0].text(), "09:05:03      [接收]      CMD=6      长度=13");
    EXPECT_EQ(log.getList()[1][2].toInt(), 6);
}

TEST_F(Records, KeepAHundredLines)
{
    int lines = 0;
    int hidden = 0;
    log.on(ChatInfoUpdateEvent::ADD_DEBUG_MESSAGE, [&] { ++lines; });
    log.on(ChatInfoUpdateEvent::ADD_PINGBI_CMD, [&](DataEvent& event) { hidden += event.data.toInt(); });
    for (int i = 0; i <= 100; ++i) log.addMes(std::to_string(i));
    // All 101 lines are announced, but the list holds 100, so "0" drops out and "1" comes first.
    EXPECT_EQ(lines, 101);
    EXPECT_EQ(log.getList().size(), 100U);
    EXPECT_EQ(log.getList().front()[0].text(), "1");
    log.addPingbi(5);
    log.addPingbi(5);
    // A code that is hidden already is not announced again, or the sum would be 10.
    EXPECT_EQ(hidden, 5);
}

TEST(ByteUtils, DumpsBytesInRows)
{
    // A row has 16 places of three characters: 6 used and 42 blank make 48. Two spaces follow,
    // then the text padded to 16.
    EXPECT_EQ(ByteUtils::ToHexDump("", Bytes("xAB"), 1, 2),
              "41 42 " + std::string(42, ' ') + "  AB" + std::string(14, ' ') + '\n');
    EXPECT_EQ(ByteUtils::ToHexDump("head", Bytes(std::string_view("\n")), 0, 0), "head\n");
}
