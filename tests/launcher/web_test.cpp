#include "launcher/web.h"

#include "runtime/host/TestStage.h"
#include "runtime/host/loop.h"
#include "support/HttpServer.h"

#include <gtest/gtest.h>

#include <atomic>

namespace launcher {

TEST(askSite, WaitsForNoReplyThatNeverEnds)
{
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
    for (int second = 0; second < 90 && !given; ++second) {
        rt::loop::turn(10);
        time.pass(1000);
    }
    EXPECT_TRUE(given);
    over = true;
}

} // namespace launcher
