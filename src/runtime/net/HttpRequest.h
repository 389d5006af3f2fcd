#pragma once

#include "runtime/base/Bytes.h"
#include "runtime/base/text.h"
#include "runtime/event/Dispatcher.h"

#include <functional>
#include <memory>

namespace rt {

// Sends a web request. load() can be called again for the next attempt, even from a listener to the request's own
// events. Addresses are http, https, or files:/ for a file that is shipped with the program. A request stays
// alive while it loads.
//
// Emits ev::open, ev::status and ev::progress, and at the end exactly one of these three: ev::complete; ev::ioError,
// also for a status of 400 or more and when the server takes too long; ev::securityError for an untrusted certificate
// or a redirect that isn't allowed.
class HttpRequest : public Dispatcher {
public:
    enum class Method { get, post };

    HttpRequest();
    ~HttpRequest() override;

    // Form fields. They are sent in this order, in the query or in the body of a post.
    TextPairs fields;
    Method method = Method::get;
    bool noCache = false;
    // Milliseconds without any sign of life from the server after which an attempt ends with an error.
    int64_t patience = 30'000;
    // Milliseconds that an attempt may take in all before it ends with an error. 0 sets no limit.
    int64_t longest = 0;
    // The largest reply in bytes. A longer one is an error.
    size_t largest = size_t{512} << 20;

    // Begins an attempt, and drops an earlier one that still runs. Throws Error when no request can be sent to the
    // address, say because of control characters or another scheme.
    void load(std::string_view address);
    // Ends the attempt without an event.
    void close();
    bool loading() const;

    // Returns what has come so far. After an error this is empty, unless a complete reply came with a status of 400 or
    // more.
    Bytes bytes() const;
    std::string text() const;
    // Whether the reply is a whole HTML document, as the error pages of sites and the pages of hotel portals are.
    bool isPage() const;
    // Reads the reply as URL-encoded variables. A page has none.
    TextPairs variables() const;

    // 0 before there is a status, and for shipped files.
    int status() const;
    // The length that the server has announced. When it has announced none, this is 0 until the reply is complete, and
    // then the number of bytes that came.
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
