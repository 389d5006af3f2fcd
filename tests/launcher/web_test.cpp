/*
 * Runs askSite() against a real local server and against a faked web, and withTime() against a
 * faked clock. Time passes only as the tests advance it, so a wait of many seconds ends quickly.
 */
#include "launcher/web.h"

#include "runtime/base/clock.h"
#include "runtime/host/TestStage.h"
#include "runtime/host/loop.h"
#include "runtime/net/HttpRequest.h"
#include "support/HttpServer.h"

#include <gtest/gtest.h>

#include <atomic>

namespace launcher {

TEST(askSite, WaitsForNoReplyThatNeverEnds)
{
    // Declared before the server, so that it outlives the handler that reads it by reference.
    std::atomic<bool> over = false;
    HttpServer site([&](const auto&, TcpServer::Peer& peer) {
        peer.send("HTTP/1.1 200 -\r\n\r\n");
        while (!over) {
            peer.send("x");
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return "";
    });
    rt::TestStage time;
    bool given = false;
    EXPECT_TRUE(askSite(site.address(), {}, {}, [&](const auto&) { given = true; }));
    // Each round turns the loop for real replies, then passes 1000 on the stage, until the
    // callback comes or 90 rounds are over.
    for (int second = 0; second < 90 && !given; ++second) {
        rt::loop::turn(10);
        time.pass(1000);
    }
    EXPECT_TRUE(given);
    // Ends the handler's loop, which otherwise would send for ever.
    over = true;
}

TEST(askSite, TracesWhyItFails)
{
    const rt::FakeWeb web([](const auto&, const auto&) { return rt::FakeWeb::Reply{503, ""}; });
    rt::TestStage time;
    testing::internal::CaptureStderr();
    EXPECT_TRUE(askSite("http://site.test/login?p=secret", {}, {}));
    time.pass(40);
    // The trace leaves out the query.
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "http://site.test/login: status 503\n");
}

TEST(withTime, GoesOnWithAQuery)
{
    const rt::clock::Fake time(0, 5);
    EXPECT_EQ(withTime("http://site.test/list"), "http://site.test/list?t=5");
    EXPECT_EQ(withTime("http://site.test/list?a=1"), "http://site.test/list?a=1&t=5");
}

} // namespace launcher
