#pragma once

#include "game/core/loader/files/ArtLoader.h"

// Loads a package for good into the game's domain. All requests for one path share the load of the first: the
// performer. When the performer is given back before the end, the next request performs the load anew.
class ModuleLoader : public ArtLoader {
public:
    // Without a decode kind the bytes are taken as they come, even when there is a decoder.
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
    // Ends the shared load, and with it all its requests.
    void endAll(void (ModuleLoader::*end)());

    int decodeType_ = notDecoded;
};
