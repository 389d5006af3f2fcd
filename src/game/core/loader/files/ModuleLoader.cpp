/*
 * Lets the requests for one path share a single download. The first to call loadSync() becomes the
 * performer and fetches the file; the others wait in sharedLoads. The performer's progress and
 * result are passed to every request on the list. A path that has loaded once completes at once
 * from then on.
 */
#include "game/core/loader/files/ModuleLoader.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/contracts.h"
#include "game/core/loader/LoaderState.h"
#include "runtime/base/lists.h"

ModuleLoader::ModuleLoader(std::string path, Complete done, int tries, int decodeType)
    : ModuleLoader(std::move(path), std::move(done), fetch::module(tries), loading().domain)
{
    decodeType_ = decodeType;
}

ModuleLoader::ModuleLoader(std::string path, Complete done, FetchRules rules, Ref<Domain> domain)
    : ArtLoader(std::move(path), std::move(done), rules, std::move(domain))
{
}

void ModuleLoader::loadSync()
{
    if (isFinish()) return;
    asked_ = true;
    if (loading().loadedPackages.contains(path())) return complete();

    auto& load = loading().sharedLoads[path()];
    // A request can come here twice, since dispose() calls loadSync() on one that is already
    // listed.
    if (!holds(load.requests, this)) load.requests.emplace_back(this);
    if (load.performer) return;
    load.performer = this;
    ArtLoader::loadSync();
}

void ModuleLoader::read(const Bytes& file)
{
    const auto& decoder = api().decodeApi;
    // Only the opened bytes are decoded. The cache keeps the file as it came, so a cached copy is
    // decoded again.
    ArtLoader::read(decoder && decodeType_ != notDecoded ? decoder->decode(file, decodeType_) : file);
}

void ModuleLoader::endAll(void (ModuleLoader::*end)())
{
    // The shared load is removed first. A callback that asks for the same path then finds the package loaded, or begins
    // a new load.
    const auto load = loading().sharedLoads.extract(path());
    for (const auto& request : load.mapped().requests) (request.get()->*end)();
}

void ModuleLoader::fetched()
{
    loading().loadedPackages.insert(path());
    endAll(&ModuleLoader::complete);
}

void ModuleLoader::failed()
{
    endAll(&ModuleLoader::fail);
}

void ModuleLoader::progressed(double loaded, double total)
{
    // A copy, because a listener may add or dispose of requests during the loop.
    const auto requests = loading().sharedLoads[path()].requests;
    for (const auto& request : requests) request->tellProgress(loaded, total);
}

void ModuleLoader::dispose()
{
    const Ref<ModuleLoader> self(this);
    ArtLoader::dispose();

    auto& loads = loading().sharedLoads;
    const auto load = loads.find(path());
    if (load == loads.end()) return;
    auto& [requests, performer] = load->second;
    std::erase(requests, self);
    if (performer == this) performer = nullptr;
    if (requests.empty()) {
        loads.erase(load);
    } else if (!performer) {
        const auto next = requests.front();
        // The download ended with its performer, so the next request starts afresh. If A performs
        // while B and C wait, disposing of A makes B the performer, and C goes on waiting.
        next->loadSync();
    }
}
