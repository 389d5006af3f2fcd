#include "runtime/event/types.h"
#include "runtime/net/HttpRequest.h"
#include "runtime/storage/AppFiles.h"
#include "support/HttpServer.h"
#include "support/wait.h"

#include <gtest/gtest.h>

using namespace rt;

namespace {

const std::vector<EventType> ends{ev::complete, ev::ioError, ev::securityError};

// Writes down what a request tells.
std::shared_ptr<Texts> record(HttpRequest& request)
{
    const auto log = std::make_shared<Texts>();
    for (const auto type : {ev::open, ev::status, ev::complete, ev::ioError, ev::securityError})
        request.on(type, [log](Event& event) { log->push_back(event.type().text()); });
    return log;
}

std::string answerAll(const HttpServer::Request& request, TcpServer::Peer& peer)
{
    if (request.target == "/missing") return HttpServer::reply("a page about the error", 404);
    if (request.target == "/cut") return "HTTP/1.1 200 -\r\nContent-Length: 100\r\n\r\nshort";
    if (request.target == "/endless") return "HTTP/1.1 200 -\r\n\r\nwithout a length";
    if (request.target == "/far") return HttpServer::redirect("/near");
    if (request.target == "/loop") return HttpServer::redirect("/loop");
    if (request.target == "/file") return HttpServer::redirect("file:///etc/passwd");
    if (request.target == "/silent") {
        peer.send("HTTP/1.1 200 -\r\nContent-Length: 100\r\n\r\nbegun");
        peer.waitForEnd();
        return {};
    }
    return HttpServer::reply("found " + request.target);
}

} // namespace

TEST(HttpRequest, EndsExactlyOnce)
{
    HttpServer server(answerAll);
    const struct {
        std::string target;
        std::string events;
        std::string body;
        double total;
        double announced;
    } cases[] = {
        {"/here", "open status complete", "found /here", 11, 11},
        {"/far", "open status complete", "found /near", 11, 11},
        {"/endless", "open status complete", "without a length", 16, 0},
        {"/missing", "open status ioError", "", 0, 0},
        {"/cut", "open status ioError", "", 0, 0},
        {"/silent", "open status ioError", "", 0, 0},
        {"/loop", "open status ioError", "", 0, 0},
        {"/file", "open status securityError", "", 0, 0},
    };
    for (const auto& c : cases) {
        const auto request = create<HttpRequest>();
        const auto log = record(*request);
        request->patience = 200;
        request->load(server.address(c.target));
        EXPECT_TRUE(log->empty());
        ASSERT_TRUE(waitFor([&] { return !request->loading(); })) << c.target;
        loop::turn(20);
        std::string events;
        for (const auto& event : *log) events += (events.empty() ? "" : " ") + event;
        EXPECT_EQ(events, c.events) << c.target;
        EXPECT_EQ(request->text(), c.body) << c.target;
        EXPECT_EQ(request->total(), c.total) << c.target;
        EXPECT_EQ(request->announced(), c.announced) << c.target;
    }
}
