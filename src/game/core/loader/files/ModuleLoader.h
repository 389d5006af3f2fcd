#pragma once

#include "game/core/loader/files/ArtLoader.h"

// Loads a package into the game's domain, where it stays. All requests for one path share the load of the first one,
// the performer. When the performer is disposed of too early, the next request loads the package anew.
class ModuleLoader : public ArtLoader {
public:
    // With this decode type the bytes are used as they come, even when there is a decoder.
    static constexpr int notDecoded = -1;

    explicit ModuleLoader(std::string path, Complete done = {}, int tries = 1, int decodeType = notDecoded);

    void loadSync() override;
    void dispose() override;

protected:
    ModuleLoader(std::string path, Complete done, FetchRules rules, Ref<Domain> domain);

    void read(const Bytes& file) override;
    void fetched() override;
    void failed() override;
    void progressed(double loaded, double total) override;

private:
    // Ends the shared load, and calls `end` on each of its requests.
    void endAll(void (ModuleLoader::*end)());

    int decodeType_ = notDecoded;
};
