#pragma once

#include "game/core/loader/ICacheApi.h"
#include "game/core/loader/ILoader.h"
#include "runtime/package/Domain.h"

#include <map>
#include <set>
#include <unordered_set>

class ITickManager;
class ModuleLoader;

// What the loaders of the game share.
struct LoaderState {
    Ref<Domain> domain;
    Ref<ICacheApi> localCache; // none while caching is off
    Ref<ITickManager> tickManager;

    // The loaders that are under way. They need no other holder, and end with the game.
    std::unordered_set<Ref<ILoader>> running;

    // The requests for one package. Only `performer` loads it, on behalf of all.
    struct SharedLoad {
        std::vector<Ref<ModuleLoader>> requests;
        const ModuleLoader* performer = nullptr;
    };
    std::map<std::string, SharedLoad> sharedLoads;
    std::set<std::string> loadedPackages;
    // The finished loaders by path. A later request for the same path gets the same loader.
    std::map<std::string, Ref<ILoader>> swfLoaderDic;

    ~LoaderState();
    void init();
};

LoaderState& loading();

// Each adds a code to the address of a download, so that no cache on the way answers with an older file.
// addVersionCode() adds the file's version plus the failures so far, addRandomCode() a random number. addCode() uses
// the version if the game has a cache, else a random number.
std::string addVersionCode(const std::string& path, int failures);
std::string addRandomCode(const std::string& path);
std::string addCode(const std::string& path, int failures);
