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

    // Ordered form fields, encoded into the query or the body.
    TextPairs fields;
    Method method = Method::get;
    bool noCache = false;
    // Milliseconds without a sign of life that end an attempt.
    int64_t patience = 30'000;
    // Milliseconds for a whole attempt, however lively; 0 sets no end.
    int64_t longest = 0;
    // Bytes; a longer reply is an error.
    size_t largest = size_t{512} << 20;

    // Throws Error when it can't even begin: control characters, another scheme. An earlier attempt is dropped.
    void load(std::string_view address);
    // Nothing more is emitted.
    void close();
    bool loading() const;

    // What has come so far. After an error nothing, but for the whole page that came with a status of 400 or more.
    Bytes bytes() const;
    std::string text() const;
    // It is a whole HTML document, as a site's errors are and a hotel portal's pages.
    bool isPage() const;
    // URL-encoded variables; a page has none.
    TextPairs variables() const;

    // 0 before there is one, and for shipped files.
    int status() const;
    // Announced length, else the bytes received once complete.
    double total() const;
    // 0 when none was announced.
    double announced() const;
    // After redirects.
    std::string finalAddress() const;
    // The connection was encrypted and its certificate checked.
    bool verified() const;

    // One cookie store for the program, off at first.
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

// Answers every web request in place of the network, for one test at a time. Status 0: there is no connection.
class FakeWeb {
public:
    struct Reply {
        int status = 200;
        std::string body;
    };
    // The address has its query.
    using Answer = std::function<Reply(const HttpRequest& request, const std::string& address)>;

    explicit FakeWeb(Answer answer);
    ~FakeWeb();
    FakeWeb(const FakeWeb&) = delete;
    FakeWeb& operator=(const FakeWeb&) = delete;
};

} // namespace rt
