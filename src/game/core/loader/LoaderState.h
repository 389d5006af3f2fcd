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

    // All that are under way: they live on without a holder, and end with the game.
    std::unordered_set<Ref<ILoader>> running;

    // The requests for one package. They share the load of the one that performs it.
    struct SharedLoad {
        std::vector<Ref<ModuleLoader>> requests;
        const ModuleLoader* performer = nullptr;
    };
    std::map<std::string, SharedLoad> sharedLoads;
    std::set<std::string> loadedPackages;
    // Who has loaded them; handed out again in place of a second load.
    std::map<std::string, Ref<ILoader>> swfLoaderDic;

    ~LoaderState();
    void init();
};

LoaderState& loading();

// Every download's address carries a code, so that nothing on the way answers with an older file: its version plus the
// failures so far, or without a cache a random number.
std::string addVersionCode(const std::string& path, int failures);
std::string addRandomCode(const std::string& path);
std::string addCode(const std::string& path, int failures);
