#include "launcher/bootstrap/TarneLoader.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/loader/LoaderStatistic.h"
#include "runtime/base/clock.h"
#include "runtime/base/numbers.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"
#include "runtime/host/loop.h"
#include "runtime/net/HttpRequest.h"
#include "runtime/package/Package.h"

namespace launcher {

namespace {

// Passes none to `answer`, then logs what has failed. An exception from `answer` is logged too; only in debug mode it
// is passed on.
template <class Answer> void tellFailure(const Answer& answer, std::string_view what)
{
    try {
        answer(nullptr);
    } catch (const std::exception& error) {
        trace(error);
        if (config().ISDEBUG) throw;
    }
    trace("#Erro ao carregar " + std::string(what));
}

} // namespace

void TarneLoader::urlLoader(const std::string& path, const Fetched& fetched, int version, const Progress& progress)
{
    const auto request = create<HttpRequest>();
    request->longest = 300'000; // slow connections need the time
    // Only the loader holds the request. Once dispose() has released it, no callback runs any more.
    auto* const running = request.get();
    const auto end = [this, running] { std::erase(requests_, running); };

    request->on(ev::status, [running] { trace("HTTP " + std::to_string(running->status())); });
    if (progress) request->on(ev::progress, [progress](ProgressEvent& event) { progress(event.loaded, event.total); });
    request->on(ev::complete, [=] {
        const Ref<HttpRequest> held(running);
        end();
        fetched(running);
    });
    for (const EventType type : {ev::ioError, ev::securityError}) {
        request->on(type, [=](TextEvent&) {
            end();
            tellFailure(fetched, path);
        });
    }
    const std::string address = path + "?" + (isDebug ? numberText(rt::random()) : std::to_string(version));
    LoaderStatistic::add(address, *request);
    requests_.push_back(request);
    try {
        request->load(address);
    } catch (const Error& error) {
        // This failure is reported like any other: after the call, and only if the request hasn't been cancelled.
        after(0, [waiting = Weak<HttpRequest>(request), text = std::string(error.what())] {
            if (const auto failed = waiting.lock()) failed->emit(TextEvent(ev::ioError, text));
        });
    }
}

void TarneLoader::byteLoader(const Bytes& bytes, const Loaded& loaded, Ref<Domain> domain)
{
    const auto load = create<PackageLoader>();
    auto* const running = load.get();
    load->on(ev::complete, [=, this, apart = domain != nullptr] {
        const Ref<PackageLoader> held(running);
        std::erase(loads_, running);
        if (apart) loaded_.push_back(held);
        loaded(held->package().get());
    });
    load->on(ev::ioError, [=, this](TextEvent& error) {
        std::erase(loads_, running);
        tellFailure(loaded, "um pacote: " + error.text);
    });
    loads_.push_back(load);
    load->load(bytes, std::move(domain));
}

void TarneLoader::dispose()
{
    for (const auto& request : std::exchange(requests_, {})) request->close();
    for (const auto& load : std::exchange(loads_, {})) load->close();
    for (const auto& load : std::exchange(loaded_, {})) load->unload();
    trace("TarneLoader dispose");
}

} // namespace launcher
