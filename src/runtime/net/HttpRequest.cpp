#include "runtime/net/HttpRequest.h"

#include "runtime/base/clock.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"
#include "runtime/host/loop.h"
#include "runtime/net/Transfer.h"
#include "runtime/net/address.h"
#include "runtime/storage/AppFiles.h"

namespace rt {

namespace {

constexpr std::string_view shipped = "files:/";

FakeWeb::Answer fakeAnswer;

// Stays nullptr until cookies are switched on.
CURLSH* cookies = nullptr;

std::string formFields(const TextPairs& fields)
{
    std::string form;
    for (const auto& [name, value] : fields) {
        if (!form.empty()) form += '&';
        form += encodeComponent(name) + '=' + encodeComponent(value);
    }
    return form;
}

// `address` is where the request went last. If it is no web address, a redirect led to another scheme. If it is one,
// CURLE_UNSUPPORTED_PROTOCOL only means that the reply wasn't HTTP.
bool isSecurityError(CURLcode result, std::string_view address)
{
    return result == CURLE_PEER_FAILED_VERIFICATION || result == CURLE_SSL_ISSUER_ERROR
           || (result == CURLE_UNSUPPORTED_PROTOCOL && !webAddress(address));
}

bool isEncrypted(const Transfer& transfer)
{
    const char* scheme = transfer.info<char*>(CURLINFO_SCHEME);
    return scheme && lower(scheme) == "https";
}

// Returns a part of the address in lower case. When the address names no port, this is the usual one of its scheme.
std::string partOf(const char* address, CURLUPart part)
{
    const std::unique_ptr<CURLU, void (*)(CURLU*)> url(curl_url(), curl_url_cleanup);
    char* text = nullptr;
    curl_url_set(url.get(), CURLUPART_URL, address, 0);
    curl_url_get(url.get(), part, &text, CURLU_DEFAULT_PORT);
    const std::unique_ptr<char, void (*)(void*)> found(text, curl_free);
    return found ? lower(text) : "";
}

// Whether both addresses have the same host and port. With different schemes the ports may differ.
bool isSameHost(const char* from, const char* to)
{
    const auto agrees = [&](CURLUPart part) { return partOf(from, part) == partOf(to, part); };
    return agrees(CURLUPART_HOST) && (agrees(CURLUPART_PORT) || !agrees(CURLUPART_SCHEME));
}

} // namespace

// One run of a request, from load() to its last event.
struct HttpRequest::Attempt : std::enable_shared_from_this<Attempt> {
    Attempt(HttpRequest& request, std::string address, std::string form)
        : request(&request), address(std::move(address)), form(std::move(form))
    {
    }
    ~Attempt()
    {
        cancel(life);
        cancel(news);
    }

    void begin();
    void readFile();
    void fake();
    void connect();
    bool mayGoOn();
    void checkLife();
    void ended(CURLcode result);

    // Whether this attempt still counts. A listener may have closed the request or begun the next attempt.
    bool current() const { return request->attempt_.get() == this; }
    // Whether the server sends an error page instead of the file.
    bool refused() const { return request->reply_.status >= 400; }
    bool tell(Event&& event);
    void readHead();
    bool open();
    void report(size_t loaded);
    void complete(const Bytes& content);
    void fail(EventType type, const std::string& reason);

    Ref<HttpRequest> request;
    std::string address;
    std::string form;
    std::unique_ptr<Transfer> transfer;
    std::vector<uint8_t> body;
    int64_t begun = clock::millis();
    int64_t lastLife = begun;
    int64_t due = begun; // when checkLife() is called next
    TimerId life = 0;
    TimerId news = 0;
    size_t told = 0;
    bool opened = false;
    bool encrypted = false;
};

void HttpRequest::Attempt::begin()
{
    if (address.starts_with(shipped))
        news = after(0, [this] { readFile(); });
    else if (fakeAnswer)
        news = after(0, [this] { fake(); });
    else
        connect();
}

void HttpRequest::Attempt::readFile()
{
    const std::string_view name = std::string_view(address).substr(shipped.size());
    // A plus stands for a blank only in forms, not in paths.
    const std::string path = replaceAll(name.substr(0, name.find('?')), "+", "%2B");
    Bytes content;
    try {
        content = AppFiles::read(decodeField(path));
    } catch (const Error& error) {
        return fail(ev::ioError, error.what());
    }
    request->reply_.announced = static_cast<double>(content.size());
    complete(content);
}

void HttpRequest::Attempt::fake()
{
    const auto reply = fakeAnswer ? fakeAnswer(*request, address) : FakeWeb::Reply{0, {}};
    request->reply_.status = reply.status;
    request->reply_.announced = static_cast<double>(reply.body.size());
    if (reply.status == 0) return fail(ev::ioError, "no connection");
    complete(Bytes(reply.body));
}

void HttpRequest::Attempt::connect()
{
    transfer = std::make_unique<Transfer>([this](CURLcode result) { ended(result); });
    transfer->set(CURLOPT_URL, address.c_str());
    // Over the one connection of HTTP/2, some downloads of a slow line are silent for so long that they fail.
    transfer->set(CURLOPT_HTTP_VERSION, long{CURL_HTTP_VERSION_1_1});
    // Some sites refuse a visitor without a name.
    transfer->set(CURLOPT_USERAGENT, "Mozilla/5.0 (compatible; Tarne)");
    // Only without a folder of certificates does libcurl keep those that it has read. Otherwise each connection would
    // read them anew, which takes 40 ms.
    transfer->set(CURLOPT_CAPATH, nullptr);
    transfer->set(CURLOPT_PROTOCOLS_STR, "http,https");
    transfer->set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    transfer->set(CURLOPT_FOLLOWLOCATION, 1L);
    transfer->set(CURLOPT_MAXREDIRS, 10L);
    // With this status, sites lead from http to https. After an encrypted post it leads to a plain page.
    if (address.starts_with("http:")) transfer->set(CURLOPT_POSTREDIR, long{CURL_REDIR_POST_301});
    if (request->method == Method::post) {
        transfer->set(CURLOPT_POSTFIELDSIZE, static_cast<long>(form.size()));
        transfer->set(CURLOPT_POSTFIELDS, form.c_str());
    }
    if (request->noCache) {
        transfer->addHeader("Cache-Control: no-cache");
        transfer->addHeader("Pragma: no-cache");
    }
    if (cookies) {
        transfer->set(CURLOPT_SHARE, cookies);
        transfer->set(CURLOPT_COOKIEFILE, "");
    }

    using Receive = size_t (*)(char*, size_t, size_t, Attempt*);
    const Receive receive = [](char* data, size_t, size_t size, Attempt* attempt) {
        attempt->lastLife = clock::millis();
        if (attempt->body.size() + size > attempt->request->largest) return size_t{0};
        attempt->body.insert(attempt->body.end(), data, data + size);
        if (!attempt->news)
            attempt->news = after(0, [attempt] {
                attempt->readHead();
                attempt->report(attempt->body.size());
            });
        return size;
    };
    transfer->set(CURLOPT_WRITEFUNCTION, receive);
    transfer->set(CURLOPT_WRITEDATA, this);

    const Receive receiveHead = [](char*, size_t, size_t size, Attempt* attempt) {
        attempt->lastLife = clock::millis();
        return size;
    };
    transfer->set(CURLOPT_HEADERFUNCTION, receiveHead);
    transfer->set(CURLOPT_HEADERDATA, this);

    // libcurl calls this before every request, also before those of redirects.
    using Allow = int (*)(Attempt*, char*, char*, int, int);
    const Allow allow = [](Attempt* attempt, char*, char*, int, int) {
        return attempt->mayGoOn() ? CURL_PREREQFUNC_OK : CURL_PREREQFUNC_ABORT;
    };
    transfer->set(CURLOPT_PREREQFUNCTION, allow);
    transfer->set(CURLOPT_PREREQDATA, this);

    transfer->start();
    checkLife();
}

// Whether the request may go to its next address. A redirect must not lead from https to http, nor take a posted form
// to another host.
bool HttpRequest::Attempt::mayGoOn()
{
    const bool wasEncrypted = std::exchange(encrypted, isEncrypted(*transfer));
    const bool posts = transfer->info<char*>(CURLINFO_EFFECTIVE_METHOD) == std::string_view("POST");
    return (encrypted || !wasEncrypted)
           && (!posts || isSameHost(address.c_str(), transfer->info<char*>(CURLINFO_EFFECTIVE_URL)));
}

void HttpRequest::Attempt::checkLife()
{
    const int64_t now = clock::millis();
    // The check comes that late when the machine has slept. The server then has its time anew.
    if (now - due > 1000) begun = lastLife = now;
    due = lastLife + request->patience;
    if (request->longest > 0) due = std::min(due, begun + request->longest);
    if (due > now)
        life = after(due - now, [this] { checkLife(); });
    else
        fail(ev::ioError, "it takes too long");
}

void HttpRequest::Attempt::ended(CURLcode result)
{
    readHead();
    if (result == CURLE_OK)
        complete(Bytes(std::exchange(body, {})));
    else if (result == CURLE_WRITE_ERROR)
        fail(ev::ioError, "a reply that is too large");
    else if (result == CURLE_ABORTED_BY_CALLBACK) // mayGoOn() refused a redirect
        fail(ev::securityError, "no redirect is allowed to " + publicAddress(request->reply_.address));
    else
        fail(isSecurityError(result, request->reply_.address) ? ev::securityError : ev::ioError,
             curl_easy_strerror(result));
}

void HttpRequest::Attempt::readHead()
{
    auto& reply = request->reply_;
    reply.status = static_cast<int>(transfer->info<long>(CURLINFO_RESPONSE_CODE));
    reply.total = reply.announced =
        std::max(0.0, static_cast<double>(transfer->info<curl_off_t>(CURLINFO_CONTENT_LENGTH_DOWNLOAD_T)));
    reply.address = transfer->info<char*>(CURLINFO_EFFECTIVE_URL);
    reply.verified = encrypted && transfer->info<long>(CURLINFO_SSL_VERIFYRESULT) == 0;
}

bool HttpRequest::Attempt::tell(Event&& event)
{
    // Each event is guarded: after an exception in a listener the request still sends its later events.
    guarded([&] { request->emit(event); });
    return current();
}

bool HttpRequest::Attempt::open()
{
    return std::exchange(opened, true) || (tell(Event(ev::open)) && tell(Event(ev::status)));
}

void HttpRequest::Attempt::report(size_t loaded)
{
    const auto self = shared_from_this();
    cancel(std::exchange(news, 0));
    if (open() && loaded > told && !refused())
        tell(ProgressEvent(ev::progress, static_cast<double>(told = loaded), request->total()));
}

void HttpRequest::Attempt::complete(const Bytes& content)
{
    const auto self = shared_from_this();
    auto& reply = request->reply_;
    reply.total = reply.announced > 0 ? reply.announced : static_cast<double>(content.size());
    reply.body = content;
    if (refused()) return fail(ev::ioError, "status " + std::to_string(reply.status));
    report(content.size());
    if (!current()) return;
    request->attempt_.reset();
    request->emit(ev::complete);
}

void HttpRequest::Attempt::fail(EventType type, const std::string& reason)
{
    const auto self = shared_from_this();
    if (request->reply_.status != 0 && !open()) return;
    request->reply_.total = request->reply_.announced = 0;
    request->attempt_.reset();
    request->emit(TextEvent(type, publicAddress(address) + ": " + reason));
}

HttpRequest::HttpRequest() = default;
HttpRequest::~HttpRequest() = default;

void HttpRequest::load(std::string_view address)
{
    close();
    std::string whole(address);
    std::string form = formFields(fields);
    if (!address.starts_with(shipped)) {
        const auto checked = webAddress(address.substr(0, address.find('#')));
        if (!checked) throw Error("no request can be sent to " + publicAddress(address));
        whole = *checked;
        if (method == Method::get && !form.empty()) {
            whole += whole.find('?') == std::string::npos ? '?' : '&';
            whole += form;
        }
    }
    reply_ = {};
    reply_.address = whole;
    attempt_ = std::make_shared<Attempt>(*this, std::move(whole), std::move(form));
    attempt_->begin();
}

void HttpRequest::close()
{
    // Destroyed at the end of this function, as it may hold the only reference to this request.
    const auto dropped = std::move(attempt_);
}

bool HttpRequest::loading() const
{
    return attempt_ != nullptr;
}

Bytes HttpRequest::bytes() const
{
    return attempt_ && !attempt_->body.empty() ? Bytes(attempt_->body) : reply_.body;
}

std::string HttpRequest::text() const
{
    return cleanUtf8(bytes().view());
}

bool HttpRequest::isPage() const
{
    const std::string page = lower(text());
    return page.find("<html") != std::string::npos || page.find("<!doctype html") != std::string::npos;
}

TextPairs HttpRequest::variables() const
{
    return isPage() ? TextPairs() : readForm(text());
}

int HttpRequest::status() const
{
    return reply_.status;
}

double HttpRequest::total() const
{
    return reply_.total;
}

double HttpRequest::announced() const
{
    return reply_.announced;
}

std::string HttpRequest::finalAddress() const
{
    return reply_.address;
}

bool HttpRequest::verified() const
{
    return reply_.verified;
}

void HttpRequest::enableCookies()
{
    if (cookies) return;
    cookies = curl_share_init();
    curl_share_setopt(cookies, CURLSHOPT_SHARE, CURL_LOCK_DATA_COOKIE);
}

FakeWeb::FakeWeb(Answer answer)
{
    fakeAnswer = std::move(answer);
}

FakeWeb::~FakeWeb()
{
    fakeAnswer = {};
}

} // namespace rt
