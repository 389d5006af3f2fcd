#include "game/core/loader/files/PriorityLoader.h"

#include "game/core/common/PerGame.h"
#include "game/core/loader/HolderList.h"
#include "game/core/loader/LoaderState.h"
#include "runtime/package/Package.h"

namespace {

struct WaitingPath {
    std::string path;
    int priority;
    bool hasTurn = false;
    std::vector<Ref<PriorityLoader>> requests;
};

struct Turns {
    std::vector<WaitingPath> paths; // in the order of their first requests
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

// The highest priority first, and among equal ones who came first.
WaitingPath* nextPath()
{
    WaitingPath* next = nullptr;
    int loading = 0;
    for (auto& path : turns().paths)
        if (path.hasTurn)
            ++loading;
        else if (!next || path.priority > next->priority)
            next = &path;
    return loading < PriorityLoader::mostLoading ? next : nullptr;
}

void giveTurns()
{
    while (auto* next = nextPath()) {
        next->hasTurn = true;
        const auto first = next->requests.front();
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
    if (loading().loadedPackages.contains(path())) return complete();
    auto waiting = find(path());
    if (waiting == turns().paths.end()) waiting = turns().paths.insert(waiting, {path(), priority_});
    waiting->requests.emplace_back(this);
    giveTurns();
}

void PriorityLoader::leaveQueue()
{
    const auto waiting = find(path());
    if (waiting != turns().paths.end() && std::erase(waiting->requests, Ref(this)) > 0) {
        if (waiting->requests.empty()) {
            turns().paths.erase(waiting);
            turns().watchers.call();
        } else if (waiting->hasTurn) {
            const auto next = waiting->requests.front();
            next->loadSync();
        }
    }
    giveTurns();
}

// The turn goes on when the bytes are here; the callbacks come when the package is in.
void PriorityLoader::read(const Bytes& file)
{
    ModuleLoader::read(file);
    leaveQueue();
}

void PriorityLoader::fetched()
{
    const Ref<PriorityLoader> self(this);
    ModuleLoader::fetched();
    // Unless a callback has given it back, and with it the package.
    if (loading().loadedPackages.contains(path())) loading().swfLoaderDic[path()] = self;
}

void PriorityLoader::complete()
{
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
    std::exchange(loader_, nullptr)->unload();
    loading().loadedPackages.erase(path());
    loading().swfLoaderDic.erase(path());
}
