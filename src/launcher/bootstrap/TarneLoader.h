#pragma once

#include "game/core/common/game.h"
#include "runtime/package/Domain.h"

namespace rt {
class HttpRequest;
class Package;
class PackageLoader;
} // namespace rt

namespace launcher {

// Fetches files and art packages for one start of a game, before the game's own loader is there.
class TarneLoader : public Object, public virtual IDispose {
public:
    ~TarneLoader() override { TarneLoader::dispose(); }

    // `Fetched` and `Loaded` get nullptr when the file couldn't be loaded.
    using Fetched = std::function<void(HttpRequest*)>;
    using Loaded = std::function<void(Package*)>;
    using Progress = std::function<void(double loaded, double total)>;

    // Requests the address "path?version". In debug mode a random number replaces the version, so that no cache
    // answers.
    void urlLoader(const std::string& path, const Fetched& fetched, int version, const Progress& progress = {});
    // Loads an art package into the given domain, or into the program's own. dispose() unloads only packages that were
    // loaded into a given domain.
    void byteLoader(const Bytes& bytes, const Loaded& loaded, Ref<Domain> domain = nullptr);
    // Cancels what is still loading, without calling anybody, and unloads the packages. The loader can be used again.
    void dispose() override;

    bool isDebug = false;

private:
    std::vector<Ref<HttpRequest>> requests_;
    std::vector<Ref<PackageLoader>> loads_;
    std::vector<Ref<PackageLoader>> loaded_;
};

} // namespace launcher
