#pragma once

#include "game/core/loader/files/ModuleLoader.h"

#include <map>

class PriorityLoader;

// A path that is loading or waits for its turn, with its requests.
struct LoaderList {
    std::string path;
    int priority;
    bool isLoading = false;
    std::vector<Ref<PriorityLoader>> list;
};

// Loads a package when its turn comes: the highest priority first, at most three paths at a time. All requests for one
// path share one turn, which has the priority of the first request.
class PriorityLoader : public ModuleLoader {
public:
    static constexpr int mostLoading = 3;

    // dispose() unloads a package that has a domain of its own. Packages in the game's domain stay.
    explicit PriorityLoader(std::string path, Complete done = {}, int tries = 1,
                            int priority = EnumSourcePriority::PRIORITY_MIN, const Ref<Domain>& domain = nullptr);

    // Loads when its turn comes. loadSync() starts at once, without waiting.
    void loadByPriority();
    void dispose() override;

    // Returns the paths that are loading or waiting.
    static std::map<std::string, LoaderList> pathMap();
    // Adds a call that runs whenever a path begins to load, and whenever one has left the queue.
    static void addCallback(const Callback<>& call);
    static void removeCallback(const Callback<>& call);

protected:
    void read(const Bytes& file) override;
    void fetched() override;
    void complete() override;
    void fail() override;

private:
    void leaveQueue();

    int priority_;
    bool ownDomain_;
};
