#pragma once

#include "game/core/loader/files/ModuleLoader.h"

#include <map>

class PriorityLoader;

// A path that waits for its turn or has it, and who asked for it.
struct LoaderList {
    std::string path;
    int priority;
    bool isLoading = false;
    std::vector<Ref<PriorityLoader>> list;
};

// Loads a package when its turn comes: the highest priority first, at most three paths at a time. Requests for one path
// wait in one place, which keeps the priority of the first.
class PriorityLoader : public ModuleLoader {
public:
    static constexpr int mostLoading = 3;

    // A package with a domain of its own goes when its loader is given back; those of the game stay.
    explicit PriorityLoader(std::string path, Complete done = {}, int tries = 1,
                            int priority = EnumSourcePriority::PRIORITY_MIN, const Ref<Domain>& domain = nullptr);

    // loadSync() starts at once, without a turn.
    void loadByPriority();
    void dispose() override;

    // By path.
    static std::map<std::string, LoaderList> pathMap();
    // Called whenever a path begins to load, and whenever one gives its turn back.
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
