/*
 * Opens the fetched bytes as a package in the given domain. The PackageLoader's events lead to
 * opened() or to unreadable(), which refuses the file.
 */
#include "game/core/loader/files/ArtLoader.h"

#include "runtime/event/types.h"
#include "runtime/package/Package.h"

ArtLoader::ArtLoader(std::string path, Complete done, FetchRules rules, Ref<Domain> domain)
    : BytesLoader(std::move(path), std::move(done), rules), domain_(std::move(domain))
{
}

ArtLoader::~ArtLoader() = default;

void ArtLoader::read(const Bytes& file)
{
    // Each read gets a new PackageLoader, as a refused file may be fetched again.
    loader_ = create<PackageLoader>();
    loader_->on(ev::complete, this, &ArtLoader::opened);
    loader_->on(ev::ioError, this, &ArtLoader::unreadable);
    loader_->load(file, domain_);
}

void ArtLoader::unreadable(TextEvent& error)
{
    refuse(error.text);
}

void ArtLoader::dispose()
{
    if (loader_) loader_->close();
    BytesLoader::dispose();
}
