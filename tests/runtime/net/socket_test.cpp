/*
 * The tests drive Socket and HttpRequest against real local servers, a FakePeer and a name service
 * with chosen delays and failures. Two C functions defined here, getaddrinfo() and setsockopt(),
 * take the place of the system's for the whole test program and pass on what they don't change.
 * Connections and answers only move on while the loop turns, so the tests start something, let
 * waitFor() turn the loop until a condition holds, and then compare what was noted. Log gathers
 * event names in one text, which checks their order and their number together.
 */
#include "runtime/base/clock.h"
#include "runtime/event/types.h"
#include "runtime/net/HttpRequest.h"
#include "runtime/net/Socket.h"
#include "support/TcpServer.h"
#include "support/wait.h"

#include <dlfcn.h>
#include <gtest/gtest.h>
#include <netdb.h>
#include <netinet/tcp.h>
#include <poll.h>

using namespace rt;

// Replaces the name service: "slow.test" takes a while to be found, "lost.test" only when it is asked for the first
// time, and "two.test" has the address 127.0.0.9 before the good one.
extern "C" int getaddrinfo(const char* host, const char* service, const addrinfo* wanted, addrinfo** result)
{
    // RTLD_NEXT looks for the next definition after this one. Calling getaddrinfo() by name would
    // only come back here.
    static const auto real = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    const std::string name = host ? host : "";
    if (name == "nowhere.test") return EAI_NONAME;
    if (name == "slow.test") std::this_thread::sleep_for(std::chrono::milliseconds(400));
    static std::atomic<bool> lost = false;
    // exchange() lets just the first caller in the process sleep, even when two lookups run at the
    // same time. A later lookup is answered at once.
    if (name == "lost.test" && !lost.exchange(true)) std::this_thread::sleep_for(std::chrono::seconds(1));
    if (name == "slow.test" || name == "lost.test" || name == "two.test") host = "127.0.0.1";
    const int error = real(host, service, wanted, result);
    if (error != 0 || name != "two.test") return error;

    addrinfo* good = *result;
    if (const int again = real("127.0.0.9", service, wanted, result)) return again;
    addrinfo* last = *result;
    while (last->ai_next) last = last->ai_next;
    last->ai_next = good;
    return 0;
}

// When set, the next connection waits for a silent peer only a thousandth of the real time.
static bool hasty = false;

extern "C" int setsockopt(int socket, int level, int name, const void* value, socklen_t size)
{
    static const auto real = reinterpret_cast<decltype(&setsockopt)>(dlsym(RTLD_NEXT, "setsockopt"));
    // The exchange comes last on purpose: other options leave the flag alone, and only the first
    // TCP_USER_TIMEOUT uses it up.
    if (level != IPPROTO_TCP || name != TCP_USER_TIMEOUT || !std::exchange(hasty, false))
        return real(socket, level, name, value, size);
    // The option counts in milliseconds, so 20000 would become 20. A value below 1000 would become
    // 0, which means the system's own default.
    const int soon = *static_cast<const int*>(value) / 1000;
    return real(socket, level, name, &soon, size);
}

namespace {

Bytes bytes(std::string_view text)
{
    return Bytes(text);
}

// Notes the events of a socket.
struct Log : Object {
    explicit Log(Socket& socket)
    {
        // Data isn't noted. The error types are, so that an unexpected one spoils the compared
        // text.
        for (const auto type : {ev::connect, ev::close, ev::ioError, ev::securityError})
            socket.on(type, this, &Log::note);
    }
    void note(Event& event) { text += event.type().text() + ' '; }

    std::string text;
};

// Sends each line back until the peer ends or says "bye", which gets no echo. The socket under
// test then sees the connection end.
void echoLines(TcpServer::Peer& peer)
{
    for (std::string line; !(line = peer.receiveUntil("\n")).empty();) {
        if (line == "bye\n") break;
        peer.send(line);
    }
}

} // namespace

TEST(Socket, TalksAndHearsThePeersEnd)
{
    TcpServer server(echoLines);
    const auto socket = create<Socket>();
    const auto log = create<Log>(*socket);
    std::string heard;
    // The text grows with each event, so the comparison below holds for the first answer only and
    // the two lines are sent once.
    socket->on(ev::data, [&] {
        heard += socket->read().view();
        // Answers that are sent from inside the event leave in the order of the calls.
        if (heard == "one\n") {
            socket->write(bytes("two\n"));
            socket->write(bytes("bye\n"));
        }
    });
    EXPECT_THROW(socket->write(bytes("x")), Error);
    socket->connect("127.0.0.1", server.port());
    // Even to a local address, connect() only starts the attempt. The result comes with a later
    // turn of the loop.
    EXPECT_FALSE(socket->connected());
    ASSERT_TRUE(waitFor([&] { return socket->connected(); }));
    socket->write(bytes("one\n"));
    ASSERT_TRUE(waitFor([&] { return !socket->connected(); }));
    EXPECT_EQ(heard, "one\ntwo\n");
    EXPECT_EQ(log->text, "connect close ");

    // The same socket can be used again after its peer has gone, and its listeners stay: the log
    // simply grows.
    socket->connect("127.0.0.1", server.port());
    ASSERT_TRUE(waitFor([&] { return socket->connected(); }));
    EXPECT_EQ(log->text, "connect close connect ");
}

TEST(Socket, SendsMoreThanTheLineTakesAtOnce)
{
    std::string much;
    much.resize(20'000'000, 'x');
    // The server's function blocks in receive() while this thread turns the loop, so the count is
    // shared between threads.
    std::atomic<size_t> arrived = 0;
    TcpServer server([&](TcpServer::Peer& peer) { arrived = peer.receive(much.size() + 1).size(); });
    const auto socket = create<Socket>();
    socket->connect("127.0.0.1", server.port());
    ASSERT_TRUE(waitFor([&] { return socket->connected(); }));
    socket->write(bytes(much));
    // This byte is written while most of the 20,000,000 are likely still waiting. It has to queue
    // behind them, and the total of 20,000,001 shows that nothing got lost.
    socket->write(bytes("!"));
    ASSERT_TRUE(waitFor([&] { return arrived > 0; }));
    EXPECT_EQ(arrived, much.size() + 1);
}

TEST(Socket, HandsItsUnreadBytesToALaterListener)
{
    FakePeer peer;
    const auto socket = create<Socket>();
    std::string first;
    std::string second;
    // Takes three of the six bytes, so "abc" is read and "def" stays in the socket.
    const auto launcher = socket->on(ev::data, [&] { first += socket->read(3).view(); });
    socket->connect("game.test", 9000);
    ASSERT_TRUE(waitFor([&] { return socket->connected(); }));
    peer.send(bytes("abcdef"));
    ASSERT_TRUE(waitFor([&] { return !first.empty(); }));

    // The new listener is added before the old one is removed.
    socket->on(ev::data, [&] { second += socket->read().view(); });
    socket->off(launcher);
    // Puts the two bytes in front of the waiting "def", which makes "bcdef", 5 bytes. The listener
    // isn't called from inside unread() but in a later turn, although the peer sends nothing more.
    socket->unread(bytes("bc"));
    EXPECT_EQ(second, "");
    EXPECT_EQ(socket->available(), 5U);
    ASSERT_TRUE(waitFor([&] { return !second.empty(); }));
    EXPECT_EQ(second, "bcdef");
}

TEST(Socket, IsSilentAfterClose)
{
    FakePeer peer;
    const auto socket = create<Socket>();
    const auto log = create<Log>(*socket);
    int calls = 0;
    socket->on(ev::data, [&] {
        ++calls;
        // Closing from inside the event has to drop the unread "abc" and also keep the peer's own
        // close from being told.
        socket->close();
    });
    socket->connect("game.test", 9000);
    ASSERT_TRUE(waitFor([&] { return socket->connected(); }));
    peer.send(bytes("abc"));
    peer.close();
    ASSERT_TRUE(waitFor([&] { return calls > 0; }));
    socket->connect("game.test", 9000);
    // An attempt given up by close() must end without connect, close or ioError. The turns below
    // give a late event the time to show up.
    socket->close();
    for (int i = 0; i < 5; ++i) loop::turn(5);
    EXPECT_EQ(log->text, "connect ");
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(socket->available(), 0U);
}

TEST(Socket, NoticesALineThatDiesWithoutAWord)
{
    TcpServer server([](TcpServer::Peer& peer) {
        peer.send("dead");
        // Waits for the end without reading.
        pollfd end{peer.socket(), 0, 0};
        poll(&end, 1, -1);
    });
    const auto socket = create<Socket>();
    const auto log = create<Log>(*socket);
    // Has to be set before connect(), as the flag is used up when the connection sets its timeout.
    hasty = true;
    socket->connect("127.0.0.1", server.port());
    ASSERT_TRUE(waitFor([&] { return socket->available() == 4; }));
    // The timeout runs only while sent data waits for the peer. An idle connection therefore has
    // to outlive it.
    EXPECT_FALSE(waitFor([&] { return !socket->connected(); }, 300)) << "who has said nothing waits for no answer";
    socket->write(bytes(std::string(1'000'000, 'x'))); // more than the peer takes without reading
    EXPECT_TRUE(waitFor([&] { return !socket->connected(); }));
    // A line that died is told as ioError alone, without a close event.
    EXPECT_EQ(log->text, "connect ioError ");
}

TEST(Socket, LetsAPendingAttemptAtTheSamePlaceGoOn)
{
    TcpServer server([](TcpServer::Peer& peer) { peer.waitForEnd(); });
    const auto socket = create<Socket>();
    const auto log = create<Log>(*socket);
    socket->connect("slow.test", server.port());
    // Calls connect() again and again. Neither the call nor a turn of the loop may wait for the name service.
    ASSERT_TRUE(waitFor([&] {
        const auto before = std::chrono::steady_clock::now();
        if (!socket->connected()) socket->connect("slow.test", server.port());
        // The limit lies below the 400 ms of the lookup, so a connect() that waited for the name
        // would fail here.
        EXPECT_LT(std::chrono::steady_clock::now() - before, std::chrono::milliseconds(300));
        return socket->connected();
    }));
    // However often connect() was called for the same host and port, one connection and one event
    // came of it.
    EXPECT_EQ(log->text, "connect ");
}

TEST(Socket, AsksTheNameServiceAgainWhileItIsSilent)
{
    TcpServer server([](TcpServer::Peer& peer) { peer.waitForEnd(); });
    const auto socket = create<Socket>();
    const auto log = create<Log>(*socket);
    socket->connect("lost.test", server.port());
    // The first lookup sleeps for a second, so nothing can have happened after 50 ms.
    EXPECT_FALSE(waitFor([&] { return socket->connected(); }, 50));
    socket->connect("lost.test", server.port());
    // About 950 ms of the first lookup are left. A connection within 700 ms can only come from the
    // second one.
    EXPECT_TRUE(waitFor([&] { return socket->connected(); }, 700));
    // The first answer comes late and changes nothing.
    EXPECT_FALSE(waitFor([&] { return !socket->connected(); }, 1000));
    EXPECT_EQ(log->text, "connect ");
}

TEST(Socket, DropsAPendingAttemptForAnotherPlace)
{
    TcpServer server([](TcpServer::Peer& peer) {
        peer.send("right");
        peer.waitForEnd();
    });
    const auto socket = create<Socket>();
    const auto log = create<Log>(*socket);
    // Nothing is expected to listen on port 1. The refusal belongs to a dropped attempt and must
    // not appear as ioError in the log.
    socket->connect("127.0.0.1", 1);
    socket->connect("127.0.0.1", server.port());
    ASSERT_TRUE(waitFor([&] { return socket->available() == 5; }));
    EXPECT_EQ(log->text, "connect ");
}

TEST(Socket, TriesEveryAddress)
{
    TcpServer server([](TcpServer::Peer& peer) { peer.waitForEnd(); });
    const auto socket = create<Socket>();
    const auto log = create<Log>(*socket);
    socket->connect("two.test", server.port());
    ASSERT_TRUE(waitFor([&] { return !log->text.empty(); }));
    EXPECT_EQ(log->text, "connect ");
}

TEST(Socket, LeavesAnAddressThatNeverAnswers)
{
    TcpServer server([](TcpServer::Peer& peer) { peer.waitForEnd(); });
    // Nobody accepts connections at this address, so its queue is full after the first one.
    sockaddr_in dead{};
    dead.sin_family = AF_INET;
    dead.sin_port = htons(static_cast<uint16_t>(server.port()));
    inet_aton("127.0.0.9", &dead.sin_addr);
    // The plain sockets are made before the variable named socket below, which hides the function
    // of that name.
    const int listener = socket(AF_INET, SOCK_STREAM, 0);
    ASSERT_EQ(bind(listener, reinterpret_cast<sockaddr*>(&dead), sizeof dead), 0);
    ASSERT_EQ(listen(listener, 0), 0);
    const int first = socket(AF_INET, SOCK_STREAM, 0);
    // Fills the queue. Linux then ignores further attempts instead of refusing them, so only a
    // time limit can move the socket on.
    ASSERT_EQ(::connect(first, reinterpret_cast<sockaddr*>(&dead), sizeof dead), 0);

    clock::Fake time;
    const auto socket = create<Socket>();
    socket->connect("two.test", server.port());
    EXPECT_FALSE(waitFor([&] { return socket->connected(); }, 100));
    // The socket's patience is measured by the replaced clock, so the step of 3000 makes it try
    // the second address without a real wait.
    time.advance(3000);
    EXPECT_TRUE(waitFor([&] { return socket->connected(); }));
    close(first);
    close(listener);
}

TEST(Socket, TellsFailures)
{
    const auto socket = create<Socket>();
    const auto log = create<Log>(*socket);
    // Arguments that can't be right throw at once, while failures of the network come later as
    // events. Ports 0 and 65536 lie just outside the valid range.
    EXPECT_THROW(socket->connect("", 80), Error);
    EXPECT_THROW(socket->connect("127.0.0.1", 0), Error);
    EXPECT_THROW(socket->connect("127.0.0.1", 65536), Error);
    socket->connect("127.0.0.1", 1);
    ASSERT_TRUE(waitFor([&] { return !log->text.empty(); }));
    socket->connect("nowhere.test", 80);
    // The log already holds one "ioError ", so the wait is for any change to it.
    ASSERT_TRUE(waitFor([&] { return log->text != "ioError "; }));
    EXPECT_EQ(log->text, "ioError ioError ");
}

TEST(HttpRequest, ClosesWithoutWaitingForTheNameService)
{
    const auto request = create<HttpRequest>();
    request->load("http://slow.test/");
    const auto begin = std::chrono::steady_clock::now();
    // Gives the request time to begin its lookup, which takes 400 ms. The limit of 300 ms below
    // shows that close() doesn't wait for it.
    for (int i = 0; i < 5; ++i) loop::turn(5);
    request->close();
    EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::milliseconds(300));
}
