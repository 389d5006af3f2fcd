#pragma once

#include "runtime/base/Bytes.h"
#include "runtime/base/text.h"
#include "runtime/event/Dispatcher.h"

#include <functional>
#include <memory>

namespace rt {

// One web request, usable again for the next attempt, inside its own events too. Takes http, https and files:/name
// (shipped files). It lives on while it loads.
//
// Emits ev::open, ev::status, ev::progress, and at its end exactly one of "complete", ev::ioError (a status of 400 or
// more too, and 30 s without a sign of life) and ev::securityError (certificate, refused address).
class HttpRequest : public Dispatcher {
public:
    enum class Method { get, post };

    HttpRequest();
    ~HttpRequest() override;

    // Form fields in their order. They are encoded into the query or the body.
    TextPairs fields;
    Method method = Method::get;
    bool noCache = false;
    // An attempt ends with an error after so many milliseconds without a sign of life.
    int64_t patience = 30'000;
    // An attempt ends with an error after so many milliseconds, however lively it is. 0 sets no limit.
    int64_t longest = 0;
    // A longer reply, in bytes, is an error.
    size_t largest = size_t{512} << 20;

    // Throws Error when the request can't even begin, say for control characters or another scheme. An earlier attempt
    // is dropped.
    void load(std::string_view address);
    // Ends the attempt without an event.
    void close();
    bool loading() const;

    // What has come so far. After an error there is nothing, except for a whole page that came with a status of 400 or
    // more.
    Bytes bytes() const;
    std::string text() const;
    // Whether the reply is a whole HTML document, as the error pages of sites and the pages of hotel portals are.
    bool isPage() const;
    // Reads the reply as URL-encoded variables. A page has none.
    TextPairs variables() const;

    // 0 before there is a status, and for shipped files.
    int status() const;
    // The announced length, or once complete the number of bytes that came.
    double total() const;
    // 0 when no length was announced.
    double announced() const;
    // The address to which redirects have led.
    std::string finalAddress() const;
    // Whether the connection was encrypted and its certificate checked.
    bool verified() const;

    // Cookies are off at first. The whole program shares them.
    static void enableCookies();

private:
    struct Attempt;
    struct Reply {
        Bytes body;
        int status = 0;
        double total = 0;
        double announced = 0;
        std::string address;
        bool verified = false;
    };

    Reply reply_;
    std::shared_ptr<Attempt> attempt_; // none while nothing loads
};

// Answers every web request in place of the network, for one test at a time. A reply of status 0 stands for no
// connection.
class FakeWeb {
public:
    struct Reply {
        int status = 200;
        std::string body;
    };
    // `address` includes the query.
    using Answer = std::function<Reply(const HttpRequest& request, const std::string& address)>;

    explicit FakeWeb(Answer answer);
    ~FakeWeb();
    FakeWeb(const FakeWeb&) = delete;
    FakeWeb& operator=(const FakeWeb&) = delete;
};

} // namespace rt
