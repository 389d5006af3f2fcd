/*
 * Loads an art package in two stages: the base class brings the bytes, then a package loader opens
 * them into the given domain and reports by event.
 */
#include "game/loader/ArtLoader.h"

#include "runtime/event/types.h"
#include "runtime/package/Package.h"

ArtLoader::ArtLoader(std::string path, Complete done, FetchRules rules, Ref<Domain> domain)
    : BytesLoader(std::move(path), std::move(done), rules), domain_(std::move(domain))
{
}

ArtLoader::~ArtLoader() = default;

void ArtLoader::read(const Bytes& file)
{
    loader_ = create<PackageLoader>();
    loader_->on(ev::complete, this, &ArtLoader::opened);
    // Held weakly, so an error that comes after this loader has gone finds nobody to refuse.
    loader_->on(ev::ioError, [loader = Weak<ArtLoader>(this)](TextEvent& error) {
        if (const auto held = loader.lock()) held->refuse(error.text);
    });
    loader_->load(file, domain_);
}

void ArtLoader::dispose()
{
    // There is no package loader if dispose() comes before read().
    if (loader_) loader_->close();
    BytesLoader::dispose();
}
