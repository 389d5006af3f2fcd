/*
 * Runs the client's connection against small servers on this machine, each playing a script on its
 * own thread. The fixture records the codes of announced packets and counts how often the
 * connection is given up, which is not the same as a dropped line. Two clocks matter: waitFor()
 * waits for real network events, while frames() moves the game's time, on which retries and time
 * limits depend. A dropped line normally raises the veil, and the client tries again each second,
 * sends the player's id and goes on once the server confirms it.
 */
#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/net/SetSocketHandler.h"
#include "game/core/net/SocketDebugInfo.h"
#include "game/core/net/messages/LoginMessages.h"
#include "game/core/net/whenConnected.h"
#include "game/core/service/LayerManager.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/result/BattleMessages.h"
#include "game/widgets/view/connectionViews.h"
#include "runtime/event/types.h"
#include "runtime/net/Socket.h"
#include "support/FakeConnection.h"
#include "support/TcpServer.h"
#include "support/TickingGame.h"
#include "support/wait.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

// Packets become strings here, so that they can be joined, cut and compared.
std::string text(const std::vector<uint8_t>& bytes)
{
    return {bytes.begin(), bytes.end()};
}

bool veiled()
{
    return ReconnectView::inst().parent() != nullptr;
}

// Throws for every packet.
struct BrokenHandler : Handler<666> {
    // The packet is sent without a body, so reading a number runs past its end.
    void handlePackage(PackageIn& in) override { in.readInt(); }
};

struct Connection : TickingGame {
    Connection()
    {
        config(); // the server's threads use it too, so it must exist before them
        api().socketManager = manager;
        api().layerManager = create<LayerManager>(*root);
        game().selfPlayer->userId = 77;
        manager->on("socketData", [this](DataEvent& event) { received.push_back(event.data.as<PackageIn>()->code()); });
        manager->on("socketClose", [this] { ++closes; });
        manager->addSocketHandler(create<ReconnectSocketHandler>());
    }

    // The socket has to be connected before the manager gets it, because an unconnected one counts
    // as a dropped line. The function returns nothing since ASSERT_TRUE needs that, and a failure
    // there leaves only this function, not the test.
    void connectTo(const TcpServer& server)
    {
        game().tmpIp = "127.0.0.1";
        game().tmpPort = server.port();
        socket->connect(game().tmpIp, game().tmpPort);
        ASSERT_TRUE(waitFor([&] { return socket->connected(); }));
        manager->setSocket(socket);
    }
    // Moves the time on in steps of 100, as a running game would. A single long frame behaves
    // differently and is tested on its own.
    void frames(int milliseconds)
    {
        for (; milliseconds > 0; milliseconds -= 100) frame(100);
    }
    bool waitForPackets(size_t count)
    {
        // More packets than asked for may have arrived, so tests still compare the whole list.
        return waitFor([&] { return received.size() >= count; });
    }
    int attempts() const { return game().debugInfo->socketInfo->reconnectTime; }

    Ref<SocketManager> manager = create<SocketManager>();
    Ref<Socket> socket = create<Socket>();
    Ref<Container> root = create<Container>();
    std::vector<int> received;
    int closes = 0;
};

} // namespace

TEST_F(Connection, JoinsPacketsCutAnywhere)
{
    PackageOut compressed(3);
    compressed.writeUTFBytes(std::string(500, 'x'));
    compressed.doCompress();
    // Compressing changes the size, so the length is set afterwards.
    compressed.setPackageLen();
    const std::string all = text(packetBytes(1)) + text(packetBytes(2, "text"))
                            + std::string(compressed.bytes().begin(), compressed.bytes().end());

    TcpServer server([&](TcpServer::Peer& peer) {
        // Each round sends the three packets in two pieces, with the cut one byte further on.
        for (size_t cut = 1; cut < all.size(); ++cut) {
            peer.send(all.substr(0, cut));
            // The client answers each arrival with one byte. Without waiting for it, both pieces
            // could travel together and the cut would be lost.
            peer.receive(1);
            peer.send(all.substr(cut));
            peer.receive(1);
        }
        peer.waitForEnd();
    });
    connectTo(server);
    socket->on(ev::data, [this] { socket->write(Bytes("+")); });
    // There are size - 1 places to cut, and each round brings three packets.
    ASSERT_TRUE(waitForPackets(3 * (all.size() - 1)));
    for (size_t i = 0; i < received.size(); ++i) ASSERT_EQ(received[i], 1 + static_cast<int>(i % 3));
}

TEST_F(Connection, GoesOnOverANewLine)
{
    std::atomic<int> lines = 0;
    std::string recovery;
    TcpServer server([&](TcpServer::Peer& peer) {
        // An empty packet has 7 bytes, so the cut at 12 lets the first through and leaves 5 bytes
        // of the second. They must not be joined with what the next line brings. Returning ends
        // the line.
        if (++lines == 1) return peer.send(text(packetBytes(1)) + text(packetBytes(2, "never ends")).substr(0, 12));
        // The 15 bytes are the 7 of the header and the 8 of the player's id.
        recovery = peer.receive(15);
        peer.send(text(packetBytes(ProtocolType::PP_PLAYER_SOCKET_RECOVER)) + text(packetBytes(3)));
        peer.waitForEnd();
    });
    connectTo(server);
    ASSERT_TRUE(waitFor(veiled));
    // Without a line the packet is refused, not kept for later.
    EXPECT_FALSE(sendPacket(5));
    frames(1000);
    ASSERT_TRUE(waitForPackets(3));
    EXPECT_THAT(received, ElementsAre(1, ProtocolType::PP_PLAYER_SOCKET_RECOVER, 3));
    EXPECT_EQ(recovery, text(packetBytes(ProtocolType::PP_PLAYER_SOCKET_RECOVER, i64(77))));
    EXPECT_FALSE(veiled());
    // A long quiet time shows that the recovered line is neither tried again nor given up.
    frames(10'000);
    EXPECT_TRUE(manager->isConnect());
    EXPECT_EQ(attempts(), 1);
    EXPECT_EQ(closes, 0);
}

TEST_F(Connection, OutlivesBadPackets)
{
    manager->addSocketHandler(create<BrokenHandler>());
    TcpServer server([](TcpServer::Peer& peer) {
        auto damaged = packetBytes(2, "not compressed at all");
        // The third byte marks a packet as compressed, but this body isn't, so unpacking it fails.
        damaged[2] = 1;
        peer.send(text(damaged) + text(packetBytes(666)) + text(packetBytes(3)) + std::string(20, '\0')
                  + text(packetBytes(4)));
        peer.waitForEnd();
    });
    connectTo(server);
    // No packet begins with zeros, so the client drops the line there.
    ASSERT_TRUE(waitFor(veiled));
    // Neither the damaged packet nor the one whose handler threw is announced, and packet 4 is
    // lost with the line.
    EXPECT_THAT(received, ElementsAre(3));
    EXPECT_FALSE(manager->isConnect());
}

TEST_F(Connection, IsGivenUpAfterFiveSecondsWithoutALine)
{
    // Held in an optional so that the test can take the server away, after which no attempt can
    // succeed.
    std::optional<TcpServer> server([](TcpServer::Peer&) {});
    connectTo(*server);
    ASSERT_TRUE(waitFor(veiled));
    server.reset();
    frames(4900);
    EXPECT_EQ(closes, 0);
    frames(100);
    EXPECT_EQ(closes, 1);
    // The attempts fall on the first four seconds, and the fifth gives up instead of trying again.
    EXPECT_EQ(attempts(), 4);
    EXPECT_FALSE(veiled());
    frames(10'000);
    EXPECT_EQ(closes, 1);
}

TEST_F(Connection, OutlivesLongPausesOfTheProgram)
{
    std::atomic<int> lines = 0;
    TcpServer server([&](TcpServer::Peer& peer) {
        if (++lines == 1) return;
        peer.receive(15);
        peer.send(text(packetBytes(ProtocolType::PP_PLAYER_SOCKET_RECOVER)));
        peer.waitForEnd();
    });
    connectTo(server);
    ASSERT_TRUE(waitFor(veiled));
    // Each of these frames is longer than the five seconds allowed, yet counts as a single
    // attempt, so three of them don't use up the limit.
    for (int pause = 0; pause < 3; ++pause) frame(13'000);
    EXPECT_EQ(closes, 0);
    EXPECT_EQ(attempts(), 3);
    ASSERT_TRUE(waitFor([&] { return manager->isConnect(); }));
    // The answer may already have arrived during such a pause, so the pause alone must not count
    // as silence.
    frame(40'000);
    EXPECT_EQ(closes, 0);
    ASSERT_TRUE(waitForPackets(1));
    EXPECT_FALSE(veiled());
    EXPECT_TRUE(manager->isConnect());
}

TEST_F(Connection, IsGivenUpAtOnceBeforeTheLogin)
{
    // An id of 0 means that nobody has logged in, so there is no player the server could recover.
    game().selfPlayer->userId = 0;
    manager->setSocket(socket); // this line has dropped while the game was loading
    EXPECT_EQ(closes, 1);
    std::atomic<int> lines = 0;
    TcpServer server([&](TcpServer::Peer&) { ++lines; });
    connectTo(server);
    ASSERT_TRUE(waitFor([&] { return !socket->connected(); }));
    EXPECT_EQ(closes, 2);
    EXPECT_FALSE(veiled());
    frames(10'000);
    EXPECT_EQ(closes, 2);
    // The server saw one line, so no attempt was made in the ten seconds.
    EXPECT_EQ(lines, 1);
}

TEST_F(Connection, IsGivenUpWhenNobodyAnswersTheLogin)
{
    // The server's thread reads this while the test changes it between the rounds.
    std::atomic<int> answer = 1;
    TcpServer server([&](TcpServer::Peer& peer) {
        peer.send(text(packetBytes(answer)));
        peer.waitForEnd();
    });
    const auto closesAfter = [&](int milliseconds, int code, int64_t userId) {
        answer = code;
        game().selfPlayer->userId = 0;
        closes = 0;
        received.clear();
        // Ending the old line on purpose isn't counted as giving up, so closes stays 0 for the new
        // round.
        manager->disConnect();
        connectTo(server);
        EXPECT_TRUE(waitForPackets(1));
        // Setting the id only after the first packet plays a login that succeeds while the time is
        // running. With 0 it never does.
        game().selfPlayer->userId = userId;
        frames(milliseconds);
        return closes;
    };
    // The limit is 180 seconds, so one frame less must still be fine.
    EXPECT_EQ(closesAfter(179'900, 1, 0), 0);
    EXPECT_EQ(closesAfter(180'000, 1, 0), 1);
    EXPECT_EQ(closesAfter(180'000, 1, 77), 0);
    // When the server asks for a role first, loading its module and choosing may take minutes.
    EXPECT_EQ(closesAfter(180'000, ProtocolType::PP_GM_SELECT_CAREER, 0), 0);
}

TEST_F(Connection, CountsDropsTogetherUntilTheServerKnowsThePlayer)
{
    TcpServer server([](TcpServer::Peer& peer) { peer.receive(15); }); // the server ends the line without an answer
    connectTo(server);
    // The first line sends nothing by itself, so these bytes satisfy the server's receive(15) and
    // make it end the line. The later lines send a recovery packet of the same length.
    socket->write(Bytes(std::string(15, '+')));
    ASSERT_TRUE(waitFor(veiled));
    // Each second a new line comes up and is ended again without an answer. If a mere connection
    // reset the count, the client would go on forever.
    for (int second = 1; second < 5; ++second) {
        bool again = false;
        // Listens before the time moves on, as the line may open and close within it.
        const auto id = socket->on(ev::close, [&] { again = true; });
        frames(1000);
        ASSERT_TRUE(waitFor([&] { return again; }));
        // The listener refers to a variable of this round and must not outlive it.
        socket->off(id);
        EXPECT_EQ(closes, 0);
    }
    frames(1000);
    EXPECT_EQ(closes, 1);
}

TEST_F(Connection, GivesABusyServerAMinuteAndAHalfForItsAnswer)
{
    std::atomic<int> lines = 0;
    std::atomic<bool> busy = true;
    TcpServer server([&](TcpServer::Peer& peer) {
        // Odd lines drop at once and even ones are held open, so each call of waitForAnswer uses
        // up two.
        if (++lines % 2 == 1) return;
        peer.receive(15);
        while (busy) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        peer.send(text(packetBytes(ProtocolType::PP_PLAYER_SOCKET_RECOVER)));
        peer.waitForEnd();
    });
    const auto waitForAnswer = [&] {
        connectTo(server);
        ASSERT_TRUE(waitFor(veiled));
        frames(1000);
        ASSERT_TRUE(waitFor([&] { return manager->isConnect(); }));
        // The line is up but the player isn't confirmed, so the veil has to stay. This stops one
        // frame short of the 90 seconds.
        frames(89'900);
        EXPECT_TRUE(manager->isConnect() && veiled());
    };
    waitForAnswer();
    // An answer in the last moment still saves the connection.
    busy = false;
    ASSERT_TRUE(waitForPackets(1));
    EXPECT_FALSE(veiled());
    frames(10'000);
    EXPECT_EQ(closes, 0);

    busy = true;
    manager->disConnect();
    waitForAnswer();
    // This frame completes the 90 seconds without an answer.
    frames(100);
    EXPECT_EQ(closes, 1);
    EXPECT_FALSE(veiled());
    // One attempt belongs to each of the two calls.
    EXPECT_EQ(attempts(), 2);
    // Frees the server's thread from its loop, so that the server can shut down.
    busy = false;
}

TEST_F(Connection, SendsWaitingPacketsOnceTheServerKnowsThePlayer)
{
    std::atomic<int> lines = 0;
    std::string brought;
    TcpServer server([&](TcpServer::Peer& peer) {
        const int line = ++lines;
        if (line == 1) return;
        peer.receive(15);
        if (line == 2) return peer.waitForEnd(); // the second line gets no answer
        peer.send(text(packetBytes(ProtocolType::PP_PLAYER_SOCKET_RECOVER)));
        // Two empty packets of 7 bytes each.
        brought = peer.receive(14);
        peer.send(text(packetBytes(3)));
        peer.waitForEnd();
    });
    connectTo(server);
    ASSERT_TRUE(waitFor(veiled));
    // There is no line at this moment, so the call has to wait.
    whenConnected([] { sendPacket(5); });
    frames(1000);
    // The server must have taken the second line before it is cut, or the script would count the
    // lines wrongly.
    ASSERT_TRUE(waitFor([&] { return manager->isConnect() && lines == 2; }));
    // The line is up again, but the server hasn't confirmed the player, so this call waits too and
    // has to survive the loss of this line.
    whenConnected([] { sendPacket(6); });
    bus::common().emit(CommonModuleEvent::TEST_RECONNECT);
    EXPECT_FALSE(manager->isConnect());
    frames(1000);
    ASSERT_TRUE(waitForPackets(2));
    // The server fills this before it sends packet 3, so after that packet has arrived it can be
    // read. Both packets arrive in the order of their calls.
    EXPECT_EQ(brought, text(packetBytes(5)) + text(packetBytes(6)));
}

TEST_F(Connection, IsNotRecoveredOnceTheServerHasEndedTheGame)
{
    SetSocketHandler::add();
    game().enthralType = 2;
    // Each of these tells the player why the game ends, so the dropped line after it must not be
    // repaired.
    for (const auto& end :
         {packetBytes(ProtocolType::ACCOUNT_LOST_CONNECT, "Logged in elsewhere"),
          packetBytes(ProtocolType::ACCOUNT_INFANT_TIME, i8(1)), packetBytes(ProtocolType::ENTHRAL_OFF_LINE, i8(2))}) {
        config().beKick = false;
        closes = 0;
        TcpServer server([&](TcpServer::Peer& peer) { peer.send(text(end)); });
        connectTo(server);
        ASSERT_TRUE(waitFor([&] { return !socket->connected(); }));
        frames(4900);
        EXPECT_FALSE(veiled());
        // The end is still reported after five seconds, but without a veil and without any
        // attempt.
        EXPECT_EQ(closes, 0);
        frames(100);
        EXPECT_EQ(closes, 1);
        EXPECT_EQ(attempts(), 0);
    }
}

TEST_F(Connection, EndsForGoodInTheMiddleOfEverything)
{
    struct Ender : Handler<1> {
        // Ends the connection from inside a handler, while the next packet has already been sent
        // along with this one.
        void handlePackage(PackageIn&) override { api().socketManager->disConnect(); }
    };
    manager->addSocketHandler(create<Ender>());
    TcpServer server([](TcpServer::Peer& peer) {
        peer.send(text(packetBytes(1)) + text(packetBytes(2)));
        peer.waitForEnd();
    });
    connectTo(server);
    ASSERT_TRUE(waitForPackets(1));
    // The packet being handled is still announced, but the one behind it is dropped.
    EXPECT_THAT(received, ElementsAre(1));
    frames(10'000);
    EXPECT_EQ(attempts(), 0);
    // The program ended the line itself, so this isn't reported as a loss.
    EXPECT_EQ(closes, 0);
    EXPECT_FALSE(socket->connected());
}

TEST_F(Connection, SendsAndReceivesUnderAMask)
{
    // Only the low byte, 0x5A, is used as the mask.
    config().protocolSeer = 0x15A;
    // Applying the same mask twice restores the bytes, so this serves both directions.
    const auto masked = [](std::string bytes) {
        for (char& byte : bytes) byte ^= 0x5A;
        return bytes;
    };
    std::string sent;
    TcpServer server([&](TcpServer::Peer& peer) {
        sent = masked(peer.receive(11));
        peer.send(masked(text(packetBytes(8, "abc"))));
        peer.waitForEnd();
    });
    connectTo(server);
    EXPECT_TRUE(sendPacket(7, 1234));
    ASSERT_TRUE(waitForPackets(1));
    EXPECT_THAT(received, ElementsAre(8));
    config().protocolSeer = -1;
    EXPECT_EQ(sent, text(packetBytes(7, 1234)));
}

TEST_F(Connection, CompressesLongPacketsAndRefusesTooLongOnes)
{
    std::string sent;
    TcpServer server([&](TcpServer::Peer& peer) {
        peer.send(text(packetBytes(1)));
        // Takes the whole first packet of 300 bytes and the first three bytes of the second, which
        // hold its length and its mark.
        sent = peer.receive(300 + 3);
        peer.send(text(packetBytes(2)));
        peer.waitForEnd();
    });
    EXPECT_FALSE(sendPacket(5));
    connectTo(server);

    PackageOut noise(33000);
    // Random bytes hardly shrink, so even compressed this is more than the two bytes for the
    // length can express, at most 65535.
    std::vector<uint8_t> bytes(70'000);
    for (auto& byte : bytes) byte = static_cast<uint8_t>(rt::random() * 256);
    noise.writeBytes(Bytes(bytes));
    EXPECT_FALSE(sendPacket(noise));

    PackageOut plain(5);
    // With the 7 bytes of the header this makes 300, the longest packet that stays uncompressed.
    // One more byte below tips the balance.
    plain.writeUTFBytes(std::string(293, 'x'));
    EXPECT_TRUE(sendPacket(plain));
    PackageOut longer(5);
    longer.writeUTFBytes(std::string(294, 'x'));
    EXPECT_TRUE(sendPacket(longer));

    ASSERT_TRUE(waitForPackets(2));
    // 0x012A is 298, the 300 bytes without the two of the length itself, and the 0 marks the
    // packet as plain.
    EXPECT_EQ(sent.substr(0, 3), std::string("\x01\x2A\x00", 3));
    EXPECT_LT(static_cast<uint8_t>(sent[301]), 40);
    EXPECT_EQ(sent[302], 1);
}

TEST_F(Connection, HoldsPacketsBackDuringABattle)
{
    game().isInBattleScene = true;
    std::vector<size_t> positions;
    // The position tells how much of a packet was read before it was announced.
    manager->on("socketData", [&](DataEvent& event) { positions.push_back(event.data.as<PackageIn>()->position()); });
    TcpServer server([](TcpServer::Peer& peer) {
        const auto message = [](int type) { return text(packetBytes(ProtocolType::SYS_MESS, i8(type), i8(3))); };
        // Of the two messages the type decides: 1 passes during the battle and 0 is held back, as
        // are the map packet and the result. Packet 9 passes.
        peer.send(message(1) + text(packetBytes(ProtocolType::MAP_ENTER, 5)) + message(0)
                  + text(packetBytes(ProtocolType::PP_TOWER_CHALLENGE_RESULT)) + text(packetBytes(9)));
        peer.waitForEnd();
    });
    connectTo(server);
    ASSERT_TRUE(waitForPackets(2));
    EXPECT_THAT(received, ElementsAre(ProtocolType::SYS_MESS, 9));

    // Each call releases one packet of its kind. The third finds none, as the tower result that is
    // left belongs to kind 0.
    EXPECT_TRUE(manager->recallBattleCache(1));
    EXPECT_TRUE(manager->recallBattleCache(1));
    EXPECT_FALSE(manager->recallBattleCache(1));
    EXPECT_THAT(received, ElementsAre(ProtocolType::SYS_MESS, 9, ProtocolType::SYS_MESS, ProtocolType::MAP_ENTER));
    // For the messages the type byte after the 7 of the header has been read, also when they were
    // held back, so handlers can always start behind it.
    EXPECT_THAT(positions, ElementsAre(8, 7, 8, 7));
    manager->clearBattleCache();
    EXPECT_FALSE(manager->recallBattleCache(0));
}

TEST_F(Connection, HoldsOnlyResultsBackWhileABattleLoads)
{
    manager->addSocketHandler(create<BattleReConnect>());
    TcpServer server([](TcpServer::Peer& peer) {
        // The first packet announces the battle. From then on the result waits, but the map packet
        // passes, which it wouldn't once the battle scene is on.
        peer.send(text(packetBytes(ProtocolType::BATTLE_RECONNECT))
                  + text(packetBytes(ProtocolType::PP_TOWER_CHALLENGE_RESULT))
                  + text(packetBytes(ProtocolType::MAP_ENTER, 5)));
        peer.waitForEnd();
    });
    connectTo(server);
    ASSERT_TRUE(waitForPackets(2));
    EXPECT_THAT(received, ElementsAre(ProtocolType::BATTLE_RECONNECT, ProtocolType::MAP_ENTER));
    EXPECT_TRUE(manager->recallBattleCache(0));
}

TEST_F(Connection, SkipsABrokenPacketThatWasHeldBack)
{
    struct Broken : Handler<ProtocolType::PP_TOWER_CHALLENGE_RESULT> {
        void handlePackage(PackageIn& in) override { in.readInt(); }
    };
    manager->addSocketHandler(create<Broken>());
    // A good packet between two broken ones shows both cases: one call passes over the first and
    // delivers the good one.
    for (const int code : {ProtocolType::PP_TOWER_CHALLENGE_RESULT, ProtocolType::PP_GUILD_HUNT_WIN,
                           ProtocolType::PP_TOWER_CHALLENGE_RESULT})
        manager->pushBattleCache(create<PackageIn>(packetBytes(code)));
    EXPECT_TRUE(manager->recallBattleCache(0));
    EXPECT_THAT(received, ElementsAre(ProtocolType::PP_GUILD_HUNT_WIN));
    // Only a broken packet is left, so the call delivers nothing and says so.
    EXPECT_FALSE(manager->recallBattleCache(0));
}
