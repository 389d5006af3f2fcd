#pragma once

#include "game/core/common/game.h"
#include "runtime/base/Class.h"

#include <map>
#include <vector>

class IDeployHandler;
class ISocketHandler;

// The moments at which the features' start steps run.
enum class Moment {
    models,    // GlobalData is new or was replaced; for models that must listen from the start
    init,      // the configuration is known, paths and layers exist
    numberArt, // the art of the combat numbers is loaded
    commonArt, // the common art is loaded, all services exist
    enterGame, // before the message handlers are made and the game login is sent
    loggedIn   // the game login has been sent
};

// Collects what the features bring along. Each feature has one function register<Feature>(Registrar&), its door, which
// app/features.cpp calls.
class Registrar {
public:
    using TableLoader = void (*)(ByteReader&);
    using Step = void (*)();

    struct Table {
        int slot;
        TableLoader load;
    };

    // `load` gets the archive entry of exactly that name. Tables with slot 0 are loaded at once, in archive order.
    // Those with slots 1 to 11 follow slot by slot in later frames, against archive order. A loader may use the tables
    // of lower slots.
    void table(std::string_view file, int slot, TableLoader load)
    {
        tables_.insert_or_assign(std::string(file), Table{slot, load});
    }

    // Registers a message handler, which is made once when the player enters the game. Of two handlers for one code the
    // first one counts.
    template <class H> void handler()
    {
        handlers_.push_back([]() -> Ref<ISocketHandler> { return create<H>(); });
    }
    // Registers a deploy action. Of two actions of one type the last one counts.
    template <class H> void deploy()
    {
        deploys_.push_back([]() -> Ref<IDeployHandler> { return create<H>(); });
    }
    // Registers a class by name. Of two classes with one name the first one counts, and no download ever replaces it.
    template <class T> void type(std::string_view name)
    {
        if (!classes::add<T>(name)) traceTaken(name);
    }
    // Registers a start step. The steps of one moment run in the order in which the features are registered. An error
    // in one step doesn't stop the others.
    void at(Moment moment, Step step) { steps_[moment].push_back(step); }
    // Registers what a system asks the server for when it opens. A system may have several such requests, sent in
    // order.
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

// Returns everything that the features of the program and of the module libraries have registered.
Registrar& features();
