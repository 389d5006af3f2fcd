#include "runtime/base/clock.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"
#include "runtime/net/HttpRequest.h"
#include "runtime/net/address.h"
#include "runtime/storage/AppFiles.h"
#include "runtime/storage/files.h"
#include "support/HttpServer.h"
#include "support/TemporaryFolder.h"
#include "support/TlsFront.h"
#include "support/wait.h"

#include <curl/curl.h>
#include <dlfcn.h>
#include <future>
#include <gtest/gtest.h>

using namespace rt;

namespace {

X509* trusted = nullptr;
int readings = 0; // how often the system's certificates were read

} // namespace

// These replace the functions with which libcurl reads the system's certificates, and with which it uses them again.
// They add one for the tests.
extern "C" int X509_STORE_load_file(X509_STORE* store, const char* file)
{
    static const auto real =
        reinterpret_cast<decltype(&X509_STORE_load_file)>(dlsym(RTLD_NEXT, "X509_STORE_load_file"));
    ++readings;
    if (trusted) X509_STORE_add_cert(store, trusted);
    return real(store, file);
}
extern "C" void SSL_CTX_set_cert_store(SSL_CTX* context, X509_STORE* store)
{
    static const auto real =
        reinterpret_cast<decltype(&SSL_CTX_set_cert_store)>(dlsym(RTLD_NEXT, "SSL_CTX_set_cert_store"));
    if (trusted) X509_STORE_add_cert(store, trusted);
    real(context, store);
}

namespace {

// Notes the events of a request.
struct Log : Object {
    explicit Log(HttpRequest& request)
    {
        for (const auto type : {ev::open, ev::status, ev::complete, ev::ioError, ev::securityError})
            request.on(type, this, &Log::note);
    }
    void note(Event& event)
    {
        text += (text.empty() ? "" : " ") + event.type().text();
        if (const auto* error = dynamic_cast<TextEvent*>(&event)) reason = error->text;
    }

    std::string text;
    std::string reason;
};

std::string answerAll(const HttpServer::Request& request, TcpServer::Peer& peer)
{
    const std::string path = request.target.substr(0, request.target.find('?'));
    if (path == "/missing") return HttpServer::reply("a page about the error", 404);
    if (path == "/cut") return "HTTP/1.1 200 -\r\nContent-Length: 100\r\n\r\nshort";
    if (path == "/endless") return "HTTP/1.1 200 -\r\n\r\nwithout a length";
    if (path == "/flood") return "HTTP/1.1 200 -\r\n\r\n" + std::string(2000, 'x');
    if (path == "/noise") return "no reply that HTTP knows\r\n\r\n";
    if (path == "/far") return HttpServer::redirect("/near");
    if (path == "/loop") return HttpServer::redirect("/loop");
    if (path == "/file") return HttpServer::redirect("file:///etc/passwd");
    if (path == "/silent") {
        peer.send("HTTP/1.1 200 -\r\nContent-Length: 100\r\n\r\nbegun");
        peer.waitForEnd();
        return {};
    }
    if (path == "/drips") {
        peer.send("HTTP/1.1 200 -\r\n\r\n");
        for (int i = 0; i < 100; ++i) {
            peer.send("x");
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
        return {};
    }
    return HttpServer::reply("found " + path);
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
        {"/missing", "open status ioError", "a page about the error", 0, 0},
        {"/cut", "open status ioError", "", 0, 0},
        {"/flood", "open status ioError", "", 0, 0},
        {"/noise", "ioError", "", 0, 0},
        {"/silent", "open status ioError", "", 0, 0},
        {"/drips", "open status ioError", "", 0, 0},
        {"/loop", "open status ioError", "", 0, 0},
        {"/file", "open status securityError", "", 0, 0},
    };
    for (const auto& c : cases) {
        const auto request = create<HttpRequest>();
        const auto log = create<Log>(*request);
        if (c.target == "/silent") request->patience = 1000; // the others have more time, for busy machines
        if (c.target == "/drips") request->longest = 300;
        request->largest = 1000;
        request->load(server.address(c.target) + "?secret=1");
        EXPECT_EQ(log->text, "");
        ASSERT_TRUE(waitFor([&] { return !request->loading(); })) << c.target;
        loop::turn(20);
        EXPECT_EQ(log->text, c.events) << c.target;
        EXPECT_EQ(log->reason.find("secret"), std::string::npos) << log->reason;
        EXPECT_EQ(request->text(), c.body) << c.target;
        EXPECT_EQ(request->total(), c.total) << c.target;
        EXPECT_EQ(request->announced(), c.announced) << c.target;
    }
}

TEST(HttpRequest, SendsItsFieldsInOrder)
{
    HttpServer server([](const auto&, auto&) { return HttpServer::reply("b=2&a=x+y%26&empty=&alone&&%C3%A9=%FF"); });
    const auto request = create<HttpRequest>();
    const auto load = [&](const std::string& target) {
        request->load(server.address(target));
        EXPECT_TRUE(waitFor([&] { return !request->loading(); }));
        return server.requests().back();
    };
    request->fields = {{"z", "1 & 2"}, {"name", "é=+"}, {"z", ""}};
    EXPECT_EQ(load("/a b/é#part").target, "/a%20b/%C3%A9?z=1%20%26%202&name=%C3%A9%3D%2B&z=");
    EXPECT_EQ(server.requests().back().header("Cache-Control"), "");
    EXPECT_EQ(server.requests().back().header("Accept-Encoding"), "");
    EXPECT_NE(server.requests().back().header("User-Agent"), "");
    request->noCache = true;
    EXPECT_EQ(load("/?v=1").target, "/?v=1&z=1%20%26%202&name=%C3%A9%3D%2B&z=");
    EXPECT_EQ(server.requests().back().header("Cache-Control"), "no-cache");
    request->method = HttpRequest::Method::post;
    EXPECT_EQ(load("/form?v=1").target, "/form?v=1");
    EXPECT_EQ(server.requests().back().method, "POST");
    EXPECT_EQ(server.requests().back().body, "z=1%20%26%202&name=%C3%A9%3D%2B&z=");
    EXPECT_EQ(server.requests().back().header("Content-Type"), "application/x-www-form-urlencoded");

    const TextPairs variables{{"b", "2"}, {"a", "x y&"}, {"empty", ""}, {"alone", ""}, {"é", "\uFFFD"}};
    EXPECT_EQ(request->variables(), variables);
}

TEST(HttpRequest, RefusesWhatItCannotSend)
{
    const auto request = create<HttpRequest>();
    for (const std::string address : {"", "http:", "http://", "ftp://a.test/", "file:///etc/passwd", "/path", "files",
                                      "http://a.test/\r\nHost: b", "http://a.test/\x7F", "javascript://a.test/%0Ax"})
        EXPECT_THROW(request->load(address), Error) << address;
    EXPECT_FALSE(request->loading());
    EXPECT_EQ(publicAddress("https://me:secret@a.test/path@x?key=1#part"), "https://a.test/path@x");
    EXPECT_EQ(publicAddress("https://a.test?key=1"), "https://a.test");
}

TEST(HttpRequest, TellsItsProgress)
{
    const std::string half(300'000, 'x');
    HttpServer server([&](const auto&, TcpServer::Peer& peer) {
        peer.send("HTTP/1.1 200 -\r\nContent-Length: 600000\r\n\r\n" + half);
        peer.receive(1); // waits until the client has seen the first half
        return half;
    });
    const auto request = create<HttpRequest>();
    std::vector<double> steps;
    request->on(ev::progress, [&](ProgressEvent& event) {
        EXPECT_EQ(event.total, 600'000);
        EXPECT_EQ(static_cast<double>(request->bytes().size()), event.loaded);
        steps.push_back(event.loaded);
    });
    request->load(server.address());
    EXPECT_TRUE(waitFor([&] { return !steps.empty() && steps.back() == 300'000; }));
    request->close();
    EXPECT_TRUE(std::is_sorted(steps.begin(), steps.end()));
    EXPECT_FALSE(request->loading());
}

TEST(HttpRequest, GoesOnAfterTheMachineHasSlept)
{
    clock::Fake time;
    std::promise<void> awake;
    HttpServer server([&](const auto&, TcpServer::Peer& peer) {
        peer.send("HTTP/1.1 200 -\r\nContent-Length: 11\r\n\r\nbegun");
        awake.get_future().wait();
        return " ended";
    });
    const auto request = create<HttpRequest>();
    request->longest = 60'000;
    request->load(server.address());
    EXPECT_TRUE(waitFor([&] { return request->bytes().size() == 5; }));
    time.advance(3'600'000);
    loop::turn();
    awake.set_value();
    EXPECT_TRUE(waitFor([&] { return !request->loading(); }));
    EXPECT_EQ(request->text(), "begun ended");
}

TEST(HttpRequest, MayBeUsedAgainInsideItsEvents)
{
    HttpServer server(answerAll);
    auto request = create<HttpRequest>();
    const auto log = create<Log>(*request);
    request->once(ev::ioError, [&] { request->load(server.address("/far")); });
    request->once(ev::complete, [&] {
        EXPECT_EQ(request->text(), "found /near");
        request->once(ev::status, [&] {
            request->close();
            request->load(server.address("/last"));
            request = nullptr; // the request goes on by itself
        });
        request->load(server.address("/here"));
    });
    request->load(server.address("/missing"));
    const std::string events = "open status ioError open status complete open status open status complete";
    EXPECT_TRUE(waitFor([&] { return log->text.size() >= events.size(); }));
    EXPECT_EQ(log->text, events);
    EXPECT_EQ(server.requests().back().target, "/last");
}

TEST(HttpRequest, EndsThoughAListenerThrows)
{
    HttpServer server(answerAll);
    const auto request = create<HttpRequest>();
    int errors = 0;
    const auto hook = onUncaught([&](const Uncaught&) { return ++errors > 0; });
    for (const auto type : {ev::open, ev::status, ev::progress}) request->on(type, [] { throw Error("a fault"); });
    bool complete = false;
    request->on(ev::complete, [&] { complete = true; });
    request->load(server.address());
    EXPECT_TRUE(waitFor([&] { return complete; }));
    EXPECT_EQ(errors, 3);
    removeUncaught(hook);
}

TEST(HttpRequest, SharesCookiesOnceSwitchedOn)
{
    HttpServer server([](const auto&, auto&) { return HttpServer::reply("", 200, "Set-Cookie: session=7\r\n"); });
    HttpRequest::enableCookies();
    for (int i = 0; i < 2; ++i) {
        const auto request = create<HttpRequest>();
        request->load(server.address());
        ASSERT_TRUE(waitFor([&] { return !request->loading(); }));
    }
    EXPECT_EQ(server.requests()[0].header("Cookie"), "");
    EXPECT_EQ(server.requests()[1].header("Cookie"), "session=7");
}

TEST(HttpRequest, ChecksCertificatesAndStaysEncrypted)
{
    HttpServer plain([](const HttpServer::Request& request, auto&) {
        // The path "/to=ADDRESS" redirects the client to that address.
        return request.target.starts_with("/to=") ? HttpServer::redirect(request.target.substr(4))
                                                  : HttpServer::reply("found");
    });
    const TlsFront good(plain.port());
    const TlsFront unknown(plain.port());
    trusted = good.certificate();
    const struct {
        std::string address;
        std::string events;
        bool verified;
        std::string finalAddress;
    } cases[] = {
        {good.address("/a"), "open status complete", true, good.address("/a")},
        {unknown.address("/a"), "securityError", false, unknown.address("/a")},
        {plain.address("/a"), "open status complete", false, plain.address("/a")},
        {plain.address("/to=" + good.address("/b")), "open status complete", true, good.address("/b")},
        {good.address("/to=" + plain.address("/b")), "open status securityError", false, plain.address("/b")},
        {plain.address("/to=" + good.address("/to=" + plain.address("/b"))), "open status securityError", false,
         plain.address("/b")},
    };
    for (const auto& c : cases) {
        const auto request = create<HttpRequest>();
        const auto log = create<Log>(*request);
        const size_t before = plain.requests().size();
        request->load(c.address);
        ASSERT_TRUE(waitFor([&] { return !request->loading(); }));
        EXPECT_EQ(log->text, c.events) << c.address << log->reason;
        EXPECT_EQ(request->verified(), c.verified) << c.address;
        EXPECT_EQ(request->finalAddress(), c.finalAddress);
        for (size_t i = before; i < plain.requests().size(); ++i)
            EXPECT_TRUE(c.events.ends_with("complete") || plain.requests()[i].target != "/b");
    }
    trusted = nullptr;
}

TEST(HttpRequest, ReadsTheSystemsCertificatesOnce)
{
    const auto version = curl_version_info(CURLVERSION_NOW)->version_num;
    if (version >= CURL_VERSION_BITS(8, 17, 0) && version < CURL_VERSION_BITS(8, 23, 0))
        GTEST_SKIP() << "these versions of libcurl read them for each connection";

    HttpServer plain(answerAll);
    const TlsFront encrypted(plain.port());
    trusted = encrypted.certificate();
    readings = 0;
    for (int i = 0; i < 5; ++i) {
        const auto request = create<HttpRequest>();
        request->load(encrypted.address());
        ASSERT_TRUE(waitFor([&] { return !request->loading(); }));
        EXPECT_TRUE(request->verified());
    }
    EXPECT_LE(readings, 1);
    trusted = nullptr;
}

TEST(HttpRequest, TakesAPostedFormToNoOtherHost)
{
    const auto answer = [](const HttpServer::Request& request, auto&) {
        // The path "/STATUS=ADDRESS" redirects the client to that address, with that status.
        return request.target == "/form"
                   ? HttpServer::reply("found")
                   : HttpServer::redirect(request.target.substr(5), std::stoi(request.target.substr(1)));
    };
    HttpServer server(answer);
    HttpServer neighbour(answer);
    const TlsFront encrypted(server.port());
    trusted = encrypted.certificate();
    const std::tuple<std::string, std::string, std::string> cases[] = {
        {server.address("/307=" + server.address("/form")), "open status complete", "POST name=secret"},
        {server.address("/308=" + encrypted.address("/form")), "open status complete", "POST name=secret"},
        {server.address("/301=" + encrypted.address("/form")), "open status complete", "POST name=secret"},
        {encrypted.address("/301=" + encrypted.address("/form")), "open status complete", "GET "},
        {server.address("/302=" + neighbour.address("/form")), "open status complete", "GET "},
        {server.address("/307=" + neighbour.address("/form?key=1")), "open status securityError", ""},
        {server.address("/308=http://localhost:" + std::to_string(server.port()) + "/form"),
         "open status securityError", ""},
    };
    for (const auto& [address, events, arrived] : cases) {
        const auto request = create<HttpRequest>();
        const auto log = create<Log>(*request);
        request->method = HttpRequest::Method::post;
        request->fields = {{"name", "secret"}};
        const size_t before = neighbour.requests().size();
        request->load(address);
        ASSERT_TRUE(waitFor([&] { return !request->loading(); }));
        EXPECT_EQ(log->text, events) << address << log->reason;
        const auto last = (neighbour.requests().size() > before ? neighbour : server).requests().back();
        EXPECT_EQ(last.target == "/form" ? last.method + ' ' + last.body : "", arrived) << address;
        const std::string refused = publicAddress(address.substr(address.find('=') + 1));
        EXPECT_TRUE(!arrived.empty() || log->reason.ends_with(' ' + refused)) << log->reason;
    }
    trusted = nullptr;
}

TEST(HttpRequest, ReadsShippedFiles)
{
    const TemporaryFolder folder;
    AppFiles::setFolder(folder.path / "files");
    replaceFile(folder.path / "files/login/back ground.png", Bytes("picture"));
    replaceFile(folder.path / "files/login/a+b.png", Bytes("picture"));
    replaceFile(folder.path / "secret", Bytes("no"));
    const auto request = create<HttpRequest>();
    const auto log = create<Log>(*request);
    for (const std::string name : {"login/back ground.png", "login/back%20ground.png?v=0.5", "login/a+b.png"}) {
        request->load("files:/" + name);
        EXPECT_TRUE(request->loading());
        ASSERT_TRUE(waitFor([&] { return !request->loading(); }));
        EXPECT_EQ(request->text(), "picture");
        EXPECT_EQ(request->announced(), 7);
    }
    for (const std::string name : {"none", "../secret", "%2e%2e/secret"}) {
        request->load("files:/" + name);
        ASSERT_TRUE(waitFor([&] { return !request->loading(); }));
        EXPECT_EQ(request->text(), "");
    }
    EXPECT_EQ(log->text, "open status complete open status complete open status complete ioError ioError ioError");
}

TEST(FakeWeb, AnswersInPlaceOfTheNetwork)
{
    const FakeWeb web([](const HttpRequest& request, const std::string& address) {
        if (address == "http://a.test/down") return FakeWeb::Reply{0, ""};
        if (address == "http://a.test/gone") return FakeWeb::Reply{410, "a page"};
        return FakeWeb::Reply{200, address + ' ' + std::to_string(request.fields.size())};
    });
    const auto request = create<HttpRequest>();
    const auto log = create<Log>(*request);
    for (const std::string address : {"http://a.test/down", "http://a.test/gone", "http://a.test/"}) {
        request->load(address);
        loop::turn();
    }
    EXPECT_EQ(log->text, "ioError open status ioError open status complete");
    EXPECT_EQ(request->text(), "http://a.test/ 0");
}

TEST(HttpRequest, FindsNoVariablesInAPage)
{
    const FakeWeb web([](const auto&, const auto&) {
        return FakeWeb::Reply{200, "<!DOCTYPE html>\n<a href='/?from=hotel&result=1&to=/'>Entrar</a>"};
    });
    const auto request = create<HttpRequest>();
    request->load("http://a.test/");
    ASSERT_TRUE(waitFor([&] { return !request->loading(); }));
    EXPECT_EQ(request->variables(), TextPairs());
}
