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

    // Both answers are none on failure.
    using Fetched = std::function<void(HttpRequest*)>;
    using Loaded = std::function<void(Package*)>;
    using Progress = std::function<void(double loaded, double total)>;

    // Asks for path?version, past every cache in debug mode.
    void urlLoader(const std::string& path, const Fetched& fetched, int version, const Progress& progress = {});
    // Into the program's own domain, unless another is given: that package goes with dispose().
    void byteLoader(const Bytes& bytes, const Loaded& loaded, Ref<Domain> domain = nullptr);
    // Drops what is on its way, without an answer, and unloads the packages. The loader stays usable.
    void dispose() override;

    bool isDebug = false;

private:
    std::vector<Ref<HttpRequest>> requests_;
    std::vector<Ref<PackageLoader>> loads_;
    std::vector<Ref<PackageLoader>> loaded_;
};

} // namespace launcher
