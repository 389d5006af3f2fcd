#pragma once

#include "game/core/common/game.h"
#include "runtime/base/Class.h"

#include <map>
#include <vector>

class IDeployHandler;
class ISocketHandler;

// When a feature's own start steps run.
enum class Moment {
    models,    // there is new current data: for models that listen from the start, and so can't wait for a reader
    init,      // the configuration is known, paths and layers exist
    numberArt, // the art of the combat numbers is in
    commonArt, // the common art is in, all services exist
    enterGame, // before the message handlers are made and the game login is sent
    loggedIn   // the game login has been sent
};

// Takes what a feature brings. Each feature has one door, register<Feature>(Registrar&), called by app/features.cpp.
class Registrar {
public:
    using TableLoader = void (*)(ByteReader&);
    using Step = void (*)();

    struct Table {
        int slot;
        TableLoader load;
    };

    // `load` gets the archive entry of exactly that name. Slot 0 runs at once in archive order; 1 to 11 in that frame,
    // against archive order. A loader may use the tables of lower slots.
    void table(std::string_view file, int slot, TableLoader load)
    {
        tables_.insert_or_assign(std::string(file), Table{slot, load});
    }

    // Message handler, made once at enter-game. The first of a code stays.
    template <class H> void handler()
    {
        handlers_.push_back([]() -> Ref<ISocketHandler> { return create<H>(); });
    }
    // Deploy action. The last of a type stays.
    template <class H> void deploy()
    {
        deploys_.push_back([]() -> Ref<IDeployHandler> { return create<H>(); });
    }
    // Class by name. The first of a name stays, and no download ever replaces it.
    template <class T> void type(std::string_view name)
    {
        if (!classes::add<T>(name)) traceTaken(name);
    }
    // A start step; those of one moment run in the order of the doors. One that throws costs itself.
    void at(Moment moment, Step step) { steps_[moment].push_back(step); }
    // What a system asks the server for when it opens. A system may have several, sent in order.
    void firstRequest(int systemId, Step send) { firstRequests_[systemId].push_back(send); }

    const std::map<std::string, Table, std::less<>>& tables() const { return tables_; }
    const std::vector<Ref<ISocketHandler> (*)()>& handlers() const { return handlers_; }
    const std::vector<Ref<IDeployHandler> (*)()>& deploys() const { return deploys_; }
    void run(Moment moment) const;
    void sendFirstRequests(int systemId) const;

private:
    static void traceTaken(std::string_view name);

    std::map<std::string, Table, std::less<>> tables_;
    std::vector<Ref<ISocketHandler> (*)()> handlers_;
    std::vector<Ref<IDeployHandler> (*)()> deploys_;
    std::map<Moment, std::vector<Step>> steps_;
    std::map<int, std::vector<Step>> firstRequests_;
};

// All that the program's features brought, the module libraries' too.
Registrar& features();
