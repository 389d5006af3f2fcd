/*
 * Checks the launcher's connection before the game takes it over: signing in, cutting packets out
 * of the stream, keeping early replies, handing over the socket, and giving up. The fixture holds
 * the server's end in a fake peer, and nothing moves until a test passes time on the stage. Most
 * tests connect, let the peer send bytes, and look at what the reply callbacks collected or what
 * the proxy sent.
 */
#include "launcher/bootstrap/SocketProxy.h"

#include "runtime/base/text.h"
#include "runtime/event/types.h"
#include "runtime/host/TestStage.h"
#include "support/FakeConnection.h"

#include <gtest/gtest.h>

namespace launcher {

namespace {

// A connection of the launcher, with the test at its other end.
struct PreLogin : testing::Test {
    void connect(const Launch& launch, const std::string& password = {})
    {
        proxy->setup(launch, password);
        turn();
    }
    void turn() { time.pass(40); }
    void send(std::string_view bytes)
    {
        peer.send(Bytes(bytes));
        turn();
    }
    template <class... Fields> void receive(int code, const Fields&... fields) { send(packet(code, fields...)); }
    // Takes what has arrived since the last call, so a call can also serve to throw earlier
    // packets away.
    std::string sent() { return std::string(peer.received().view()); }
    template <class... Fields> static std::string packet(int code, const Fields&... fields)
    {
        const auto bytes = packetBytes(code, fields...);
        return {bytes.begin(), bytes.end()};
    }
    SocketProxy::Reply take()
    {
        return [this](ByteReader& in) { got.push_back(in.text()); };
    }

    TestStage time;
    FakePeer peer;
    Ref<SocketProxy> proxy = create<SocketProxy>();
    Texts got;
    const Launch account{.name = "ana",
                         .server = "game.test",
                         .port = "8010",
                         .site = "S3",
                         .platform = "op",
                         .time = "77",
                         .sign = "abc",
                         .cm = "1"};
};

} // namespace

TEST_F(PreLogin, SignsInAsTheAccountSays)
{
    Launch guest = account;
    guest.guest = true;
    // Without a password the account signs in with its signature, and its time, kept as text, goes
    // out as a number. A password changes the packet to name and password. A guest goes before
    // both, even if a password is given.
    const std::tuple<Launch, const char*, std::string> cases[] = {
        {account, "", packet(10001, 77, "ana", "S3", "op", "abc", "1")},
        {account, "senha", packet(10020, "ana", "senha")},
        {guest, "senha", packet(10010, i8(0))},
    };
    for (const auto& [launch, password, expected] : cases) {
        proxy = create<SocketProxy>();
        connect(launch, password);
        EXPECT_EQ(peer.host + ":" + std::to_string(peer.port), "game.test:8010");
        EXPECT_EQ(sent(), expected);
    }
}

TEST_F(PreLogin, CutsPacketsOutOfTheStream)
{
    connect(account);
    proxy->createRole(3, 1, "Bia", take());
    // The stream begins with a packet that is too short for a code. The next one is flagged as compressed, which means
    // nothing here. The pieces that arrive are cut in the middle of packets.
    std::string stream("\0\3abc", 5);
    size_t sentBytes = 0;
    std::string flagged = packet(10004, "one");
    // The flag is the byte behind the two-byte length.
    flagged[2] = 1;
    stream += flagged + packet(10004, "two");
    // The first cut splits the length of the short packet. The second, at 12, is 5 bytes of that
    // packet plus 7 of the next, just behind its code. The third holds back the last byte, so
    // "two" must wait.
    for (const size_t end : {size_t{1}, size_t{12}, stream.size() - 1}) {
        send(std::string_view(stream).substr(sentBytes, end - sentBytes));
        sentBytes = end;
    }
    EXPECT_EQ(got, Texts{"one"});
    send(std::string_view(stream).substr(sentBytes));
    EXPECT_EQ(got, (Texts{"one", "two"}));
}

TEST_F(PreLogin, KeepsTheRoleListUntilItIsAskedFor)
{
    connect(account);
    receive(10002, "early");
    proxy->getRoleData(take());
    EXPECT_EQ(got, Texts{"early"});
    // The early list was handed over once and is gone, so this request waits for the next one.
    proxy->getRoleData(take());
    EXPECT_EQ(got.size(), 1U);
    receive(10002, "late");
    EXPECT_EQ(got, (Texts{"early", "late"}));
}

TEST_F(PreLogin, HandsOverWhatIsNotRead)
{
    connect(account);
    // The qualified name is needed, because the new variable already hides the function in its own
    // initializer.
    const std::string packet = PreLogin::packet(20001, "game");
    send(packet.substr(0, 9));
    proxy->removeEvt();
    // Drops the sign-in packet, so that the last check sees only what is sent during the handover.
    sent();
    EXPECT_FALSE(proxy->moveTop());

    std::string heard;
    // This reference keeps the socket alive when the proxy goes. The unfinished packet must still
    // reach the new listener, from its first byte.
    const auto socket = proxy->socket;
    proxy = nullptr;
    socket->on(ev::data, [&] { heard += socket->read().view(); });
    turn();
    EXPECT_EQ(heard, packet.substr(0, 9));
    EXPECT_EQ(sent(), "");
}

TEST_F(PreLogin, GivesUpAfterFiveMoreAttempts)
{
    peer.refuses = true;
    proxy->setup(account);
    int errors = 0;
    // Listening from here misses nothing: six errors are the first attempt and five more. A server
    // that accepts again later isn't tried.
    proxy->socket->on(ev::ioError, [&](TextEvent&) { ++errors; });
    time.pass(1000);
    EXPECT_EQ(errors, 6);
    peer.refuses = false;
    time.pass(1000);
    EXPECT_FALSE(proxy->socket->connected());
    EXPECT_FALSE(proxy->sendHeartTick());
}

TEST_F(PreLogin, GivesABusyServerThreeMinutesFromTheConnectionOn)
{
    int losses = 0;
    const auto lossesAfter = [&](int64_t milliseconds) {
        time.pass(milliseconds);
        return losses;
    };
    const auto begin = [&] {
        losses = 0;
        proxy = create<SocketProxy>();
        proxy->onLost = [&] { ++losses; };
        proxy->setup(account);
    };
    begin();
    // With no connection the limit is 60 seconds from setup.
    proxy->socket->close(); // as if nothing answered at this address
    EXPECT_EQ(lossesAfter(59'900), 0);
    EXPECT_EQ(lossesAfter(100), 1);

    begin();
    // The three minutes start with the connection: 179.9 seconds later, almost 230 after setup,
    // nothing is lost yet.
    time.time.advance(50'000); // the connection takes that long
    EXPECT_EQ(lossesAfter(179'900), 0);
    EXPECT_EQ(lossesAfter(200), 1);

    begin();
    turn();
    receive(10012, "closed");
    EXPECT_EQ(losses, 1);
    EXPECT_EQ(proxy->refusal, "closed");
    // The refusal has already reported the loss, so neither the close nor the time limit may
    // report it again.
    peer.close();
    EXPECT_EQ(lossesAfter(180'000), 1);
}

} // namespace launcher
