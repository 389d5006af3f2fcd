/*
 * Keeps a queue of package paths and lets up to three of them load at once. loadByPriority() files
 * a request under its path, and giveTurns() starts the first request of the waiting path that
 * comes next. A request that has its bytes, completes, fails or is disposed of goes through
 * leaveQueue(), which takes it out and passes the turn on. A path stays queued only while it has
 * requests, so nobody finds its list empty.
 */
#include "game/core/loader/files/PriorityLoader.h"

#include "game/core/common/PerGame.h"
#include "game/core/loader/HolderList.h"
#include "game/core/loader/LoaderState.h"
#include "runtime/package/Package.h"

namespace {

struct Turns {
    std::vector<LoaderList> paths; // in the order of their first requests
    HolderList<> watchers;
};

Turns& turns()
{
    static PerGame<Turns> state;
    return state();
}

auto find(const std::string& path)
{
    auto& paths = turns().paths;
    return std::find_if(paths.begin(), paths.end(), [&](const auto& waiting) { return waiting.path == path; });
}

// Returns the waiting path with the highest priority; among equal ones, the one that came first.
LoaderList* nextPath()
{
    LoaderList* next = nullptr;
    int loading = 0;
    for (auto& path : turns().paths)
        if (path.isLoading)
            ++loading;
        else if (!next || path.priority > next->priority)
            next = &path;
    return loading < PriorityLoader::mostLoading ? next : nullptr;
}

void giveTurns()
{
    // Searches anew each round, because the calls below can change the queue and leave `next`
    // dangling. The path is marked before them, so that a nested search doesn't pick it again.
    while (auto* next = nextPath()) {
        next->isLoading = true;
        const auto first = next->list.front();
        turns().watchers.call();
        first->loadSync();
    }
}

} // namespace

PriorityLoader::PriorityLoader(std::string path, Complete done, int tries, int priority, const Ref<Domain>& domain)
    : ModuleLoader(std::move(path), std::move(done), fetch::priority(tries), domain ? domain : loading().domain),
      priority_(priority), ownDomain_(domain && domain != loading().domain && domain != Domain::program())
{
}

std::map<std::string, LoaderList> PriorityLoader::pathMap()
{
    // The copies hold references to the requests, and are sorted by path, not by turn.
    std::map<std::string, LoaderList> paths;
    for (const auto& waiting : turns().paths) paths.emplace(waiting.path, waiting);
    return paths;
}

void PriorityLoader::addCallback(const Callback<>& call)
{
    turns().watchers.addOnce(call);
}

void PriorityLoader::removeCallback(const Callback<>& call)
{
    turns().watchers.remove(call);
}

void PriorityLoader::loadByPriority()
{
    asked_ = true;
    if (loading().loadedPackages.contains(path())) return complete();
    auto waiting = find(path());
    if (waiting == turns().paths.end()) waiting = turns().paths.insert(waiting, {path(), priority_});
    waiting->list.emplace_back(this);
    giveTurns();
}

void PriorityLoader::leaveQueue()
{
    const auto waiting = find(path());
    // After read() the request is no longer listed, so the later call from complete() removes
    // nothing and only looks for free turns.
    if (waiting != turns().paths.end() && std::erase(waiting->list, Ref(this)) > 0) {
        if (waiting->list.empty()) {
            turns().paths.erase(waiting);
            turns().watchers.call();
        } else if (waiting->isLoading) {
            // The path keeps its turn for the requests that are left.
            const auto next = waiting->list.front();
            next->loadSync();
        }
    }
    giveTurns();
}

// The turn passes on as soon as the bytes are here. The callbacks run later, when the package is open.
void PriorityLoader::read(const Bytes& file)
{
    ModuleLoader::read(file);
    leaveQueue();
}

void PriorityLoader::fetched()
{
    const Ref<PriorityLoader> self(this);
    ModuleLoader::fetched();
    // A callback may have disposed of this loader, and with it of the package.
    if (loading().loadedPackages.contains(path())) loading().swfLoaderDic[path()] = self;
}

void PriorityLoader::complete()
{
    // A callback may drop the last reference to this loader, which leaveQueue() still needs.
    const Ref<PriorityLoader> self(this);
    ModuleLoader::complete();
    leaveQueue();
}

void PriorityLoader::fail()
{
    const Ref<PriorityLoader> self(this);
    ModuleLoader::fail();
    leaveQueue();
}

void PriorityLoader::dispose()
{
    const Ref<PriorityLoader> self(this);
    ModuleLoader::dispose();
    leaveQueue();
    if (!ownDomain_) return;
    domain_ = nullptr;
    if (!loader_) return;
    // Emptying `loader_` first keeps a second dispose() from unloading again. The path leaves both
    // tables, so that a new request loads the package instead of completing at once.
    std::exchange(loader_, nullptr)->unload();
    loading().loadedPackages.erase(path());
    loading().swfLoaderDic.erase(path());
}
