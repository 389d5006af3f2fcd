/*
 * Takes one file through its attempts. loadSync() leads to fetch(), which uses the cached copy or
 * sends a request; the bytes then go to read(), which must end in accept() or refuse(). A failed
 * attempt returns to fetch() until the rules allow no more. The results pass through the virtual
 * fetched() and failed(), where a subclass can share them with other loaders. While it is under
 * way, the loader is held by LoaderState::running.
 */
#include "game/core/loader/files/BytesLoader.h"

#include "game/core/clock/timers.h"
#include "game/core/loader/LoaderState.h"
#include "game/core/loader/LoaderStatistic.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"
#include "runtime/net/HttpRequest.h"
#include "runtime/net/address.h"

BytesLoader::BytesLoader(std::string path, Complete done, FetchRules rules) : path_(std::move(path)), rules_(rules)
{
    addCallBack(std::move(done));
}

BytesLoader::~BytesLoader()
{
    // The timer's function holds a plain `this`, so it must not outlive the loader.
    rt::cancel(retry_);
    if (request_) request_->close();
}

void BytesLoader::addCallBack(Complete done)
{
    if (done && !released_) callbacks_.push_back(std::move(done));
}

void BytesLoader::setPath(const std::string& path)
{
    if (!asked_) path_ = path;
}

Value BytesLoader::getData() const
{
    const Bytes& data = content();
    if (format_ == DataFormat::bytes) return data;
    const std::string text = cleanUtf8(data.view());
    if (format_ == DataFormat::text) return text;
    const auto variables = record();
    for (const auto& [name, value] : readForm(text)) variables->set(name, value);
    return variables;
}

void BytesLoader::loadSync()
{
    if (isStart_) return;
    start();
    fetch();
}

void BytesLoader::start()
{
    isStart_ = asked_ = true;
    // Each load gets its full number of attempts, while failures_ goes on counting. With 3
    // attempts and 2 earlier failures, it gives up at 5.
    lastFailure_ = failures_ + rules_.attempts;
    loading().running.insert(this);
}

void BytesLoader::fetch()
{
    const auto& cache = loading().localCache;
    const bool asksCache = cache && isCacheable() && rules_.copy != FetchRules::Copy::never;
    file_ = asksCache ? cache->getFile(path_) : Bytes();
    // `first` is used up by one look, so a retry goes to the network.
    if (rules_.copy == FetchRules::Copy::first) rules_.copy = FetchRules::Copy::never;
    fromCache_ = !file_.empty();
    if (fromCache_) return read(file_);

    // The first request carries the version if there is a cache. With version 7, "a.swf" is asked
    // for as "a.swf?7", and after one failure as "a.swf?8" or with a random number.
    const bool random = failures_ > 0 && rules_.retry == FetchRules::Retry::random;
    request(random ? addRandomCode(path_) : addCode(path_, failures_));
}

void BytesLoader::request(const std::string& address)
{
    // Noted before the download, so that keep() can tell whether the version has changed since.
    if (const auto& cache = loading().localCache) version_ = cache->getFileVersion(path_);
    request_ = create<HttpRequest>();
    request_->fields = fields_;
    request_->on(ev::complete, this, &BytesLoader::received);
    request_->on(ev::ioError, this, &BytesLoader::requestFailed);
    request_->on(ev::securityError, this, &BytesLoader::requestFailed);
    request_->on(ev::progress, this, &BytesLoader::reported);
    LoaderStatistic::add(path_, *request_);
    try {
        request_->load(address);
    } catch (const Error& error) {
        // The failure is reported later, like any other, because the caller may not listen yet.
        retry_ = afterInGame(0, [this, reason = std::string(error.what())] { attemptFailed(reason); });
    }
}

void BytesLoader::requestFailed(TextEvent& error)
{
    attemptFailed(error.text);
}

void BytesLoader::reported(ProgressEvent& progress)
{
    emit(progress);
    // A listener may have disposed of the loader during emit().
    if (!released_) progressed(progress.loaded, progress.total);
}

void BytesLoader::received()
{
    const auto request = std::exchange(request_, nullptr);
    file_ = request->bytes();
    const bool needsLength = rules_.keep == FetchRules::Keep::ofStatedLength;
    // This decides only about caching. A download of another length is still read and may be
    // accepted.
    whole_ = (needsLength ? request->announced() : request->total()) == static_cast<double>(file_.size());
    read(file_);
}

void BytesLoader::accept()
{
    // Comes before keep(), so a wrong reply such as a login page isn't cached.
    if (recognise && !recognise(content())) return refuse("not the file that was asked for");
    if (!fromCache_ && whole_ && rules_.keep != FetchRules::Keep::nothing) keep();
    fetched();
}

// Caches the file, unless it got a new version during the download.
void BytesLoader::keep()
{
    const auto& cache = loading().localCache;
    if (cache && isCacheable() && cache->getFileVersion(path_) == version_) cache->setFile(path_, file_);
}

void BytesLoader::refuse(const std::string& reason)
{
    const std::string what = publicAddress(path_) + ": " + reason;
    // An unreadable cached copy leads to a download under every rule. An unreadable download is
    // repeated only under `again`; otherwise the load fails even if attempts are left.
    if (fromCache_ || rules_.unreadable == FetchRules::Unreadable::again) return attemptFailed(what);
    trace(what);
    failed();
}

void BytesLoader::attemptFailed(const std::string& reason)
{
    trace("ioError: " + reason);
    ++failures_;
    if (fromCache_) {
        // The download that follows replaces the copy.
        rules_.copy = FetchRules::Copy::never;
        // Skips the limit below, so even a single attempt gets its download. With 3 attempts, a
        // bad copy leaves two downloads.
        return fetch();
    }
    if (rules_.attempts > 0 && failures_ >= lastFailure_) return failed();
    if (rules_.pause == 0) return fetch();
    retry_ = afterInGame(rules_.pause, [this] { fetch(); });
}

void BytesLoader::tellProgress(double loaded, double total)
{
    // A file of exactly this length shows no progress.
    constexpr double silent = 1308;
    if (loaded != silent || total != silent) emit(LoaderEvent(LoaderEvent::LOAD_PROGRESS, {}, loaded, total));
}

void BytesLoader::end()
{
    isStart_ = false;
    loading().running.erase(this);
}

void BytesLoader::complete()
{
    // end() may drop the last reference to this loader.
    const Ref<BytesLoader> self(this);
    end();
    isFinish_ = true;
    // The callbacks are kept until the end. They may be all that holds a queue, which must still hear of an error.
    const auto callbacks = std::exchange(callbacks_, {});
    try {
        // An error skips the callbacks that come after it.
        for (const auto& done : callbacks) done(this);
    } catch (const std::exception& error) {
        reportCurrentException();
        if (failsWithItsCallbacks()) return tell(LoaderEvent(LoaderEvent::LOAD_ERROR, error.what()));
    }
    tell(LoaderEvent(LoaderEvent::LOAD_COMPLETE));
}

// A listener's error must not keep the loader from giving its turn back, nor the next request from hearing of the end.
void BytesLoader::tell(LoaderEvent event)
{
    if (!released_) guarded([&] { emit(event); });
}

void BytesLoader::fail()
{
    const Ref<BytesLoader> self(this);
    end();
    // The callbacks aren't run but stay in place, so a later load that succeeds still calls them.
    tell(LoaderEvent(LoaderEvent::LOAD_ERROR));
}

void BytesLoader::cancel()
{
    // A finished loader keeps its data.
    if (isStart_) dispose();
}

void BytesLoader::dispose()
{
    const Ref<BytesLoader> self(this);
    end();
    // Never reset: from here on the loader takes no callbacks and tells of no ending.
    released_ = true;
    rt::cancel(std::exchange(retry_, 0));
    if (const auto request = std::exchange(request_, nullptr)) request->close();
    callbacks_.clear();
    file_ = {};
}
