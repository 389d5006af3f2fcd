/*
 * Loads a picture or a package in two steps: a request fetches the bytes, unless the caller has
 * them, and a worker decodes them. The result is then stored in the loader's state and announced.
 * Both load() functions first drop what an earlier one has loaded or begun. Each load has its own
 * number, by which a late result is recognised and ignored.
 */
#include "runtime/display/Bitmap.h"
#include "runtime/event/types.h"
#include "runtime/host/worker.h"
#include "runtime/net/HttpRequest.h"
#include "runtime/package/Clip.h"
#include "runtime/package/Package.h"
#include "runtime/package/pictures.h"

namespace rt {

namespace {

// The picture or package that the bytes hold, or the reason why they hold neither.
struct Decoded {
    explicit Decoded(const Bytes& bytes)
    {
        // This runs on the worker, where no listener could catch an exception, so a failure is
        // kept as text for the event. Bytes that aren't a known kind of picture are taken for a
        // package.
        try {
            if (pictures::isPng(bytes) || pictures::isJpeg(bytes) || pictures::isGif(bytes))
                picture = pictures::read(bytes);
            else
                package = Package::read(bytes);
        } catch (const std::exception& failure) {
            error = failure.what();
        }
    }

    PixelsRef picture;
    Ref<Package> package;
    std::string error;
};

} // namespace

struct PackageLoader::State {
    Ref<Domain> domain;
    Ref<HttpRequest> request;
    Ref<Package> package;
    Ref<DisplayObject> content;
    uint64_t load = 0; // number of the load, as an abandoned one may still be decoded
};

PackageLoader::PackageLoader() : state_(std::make_unique<State>()) {}

PackageLoader::~PackageLoader() = default;

void PackageLoader::begin(Ref<Domain> domain)
{
    // Must come before the new domain is set, as it takes the old package's names out of the old
    // domain.
    unload();
    state_->domain = domain ? std::move(domain) : Ref<Domain>(Domain::program());
}

void PackageLoader::load(const Bytes& bytes, Ref<Domain> domain)
{
    begin(std::move(domain));
    decode(bytes);
}

void PackageLoader::load(std::string_view address, Ref<Domain> domain)
{
    begin(std::move(domain));

    // The request's listeners hold the loader until the request is over.
    const auto request = create<HttpRequest>();
    const Ref<PackageLoader> self(this);
    request->on(ev::progress, [self](ProgressEvent& progress) { self->emit(progress); });
    request->on(ev::complete, [self] {
        // The local reference keeps the request, and with it the bytes, until decode() has its
        // copy.
        const auto request = std::exchange(self->state_->request, nullptr);
        self->decode(request->bytes());
    });
    for (const EventType type : {ev::ioError, ev::securityError}) {
        request->on(type, [self](TextEvent& error) {
            // Cleared before the event, because a listener may begin a new load whose request must
            // not be forgotten afterwards.
            self->state_->request = nullptr;
            self->emit(error);
        });
    }
    request->load(address);
    state_->request = request;
}

void PackageLoader::decode(const Bytes& bytes)
{
    // Both functions share this slot: the first fills it, the second reads it. Only the second
    // touches the loader's state.
    const auto decoded = std::make_shared<std::optional<Decoded>>();
    worker::run([decoded, bytes] { decoded->emplace(bytes); },
                [decoded, self = Ref<PackageLoader>(this), load = state_->load] {
                    State& state = *self->state_;
                    // If load 1 is still being decoded when a second load begins, the number is 2
                    // by now and the result of load 1 is dropped. A match also means that the
                    // domain is still set.
                    if (load != state.load) return;
                    auto& [picture, package, error] = **decoded;
                    if (!error.empty()) {
                        self->emit(TextEvent(ev::ioError, error));
                        return;
                    }
                    if (picture) {
                        state.content = create<BitmapView>(Bitmap::of(picture));
                    } else {
                        state.package = package;
                        // The names are in the domain before the event, so its listeners can use
                        // them at once.
                        state.domain->add(*package);
                        state.content = package->mainClip();
                    }
                    self->emit(ev::complete);
                });
}

void PackageLoader::close()
{
    // Counts up even without a request, since a decoding that runs can't be stopped, only ignored.
    ++state_->load;
    if (const auto request = std::exchange(state_->request, nullptr)) request->close();
}

void PackageLoader::unload()
{
    close();
    // Needs the package and its domain, so it comes before both are let go.
    if (state_->package && state_->domain != Domain::program()) state_->domain->remove(*state_->package);
    state_->package = nullptr;
    state_->content = nullptr;
    state_->domain = nullptr;
}

Ref<DisplayObject> PackageLoader::content() const
{
    return state_->content;
}

Ref<Package> PackageLoader::package() const
{
    return state_->package;
}

Ref<Domain> PackageLoader::domain() const
{
    return state_->domain;
}

} // namespace rt
