#pragma once

#include "game/app/GlobalAPI.h"
#include "game/clock/TickManager.h"
#include "game/common/PerGame.h"
#include "game/loader/LoaderManager.h"
#include "game/module/BaseModule.h"
#include "game/module/ModuleManager.h"
#include "game/service/LayerManager.h"
#include "game/view/IWaitLoading.h"
#include "runtime/base/Xml.h"
#include "runtime/event/types.h"
#include "runtime/host/TestStage.h"

#include <gtest/gtest.h>
#include <set>

// A download that a test ends by hand.
struct FakeLoader : ILoader {
    FakeLoader(std::string path, Complete complete, int priority)
        : address(std::move(path)), complete(std::move(complete)), priority(priority)
    {
    }
    void loadSync() override {}
    // Leaves the loader pending, so a cancelled download can still arrive; only dispose() stops
    // that.
    void cancel() override {}
    bool isStart() const override { return true; }
    bool isFinish() const override { return finished; }
    const std::string& path() const override { return address; }
    // Drops the callback: only the one given to the constructor runs.
    void addCallBack(Complete) override {}
    void dispose() override { disposed = true; }

    std::string address;
    Complete complete;
    int priority;
    bool finished = false;
    bool disposed = false;
};

struct FakeLoaders : LoaderManager {
    // Ends each pending download whose address contains `part`; an empty `part` matches all of
    // them.
    void arrive(const std::string& part)
    {
        // Walks over a copy, since a callback may request more and so grow `loads`. Those new
        // requests wait for another call.
        for (const auto& loader : Refs(loads))
            if (loader->address.find(part) != std::string::npos && !loader->finished && !loader->disposed) {
                // The path and the flag are set before the callback runs, so that code called from
                // it already finds the path loaded and can't complete this loader twice.
                loaded.insert(loader->address);
                loader->finished = true;
                loader->complete(loader.get());
            }
    }
    Texts asked() const
    {
        Texts names;
        // Without a slash, rfind() gives npos, and npos + 1 is 0, so the whole address is kept.
        // "ui/a/b.swf" gives "b.swf".
        for (const auto& loader : loads) names.push_back(loader->address.substr(loader->address.rfind('/') + 1));
        return names;
    }

    Ref<ILoader> priorityLoad(const std::string& path, ILoader::Complete done, int, int priority) override
    {
        return loads.emplace_back(create<FakeLoader>(path, std::move(done), priority));
    }
    Ref<ILoader> loadUiSwf(const std::string& path, ILoader::Complete done, int tries, int priority) override
    {
        if (!loaded.contains(path)) return priorityLoad(path, std::move(done), tries, priority);
        // For a loaded path the callback runs before this returns, and both it and the caller get
        // null instead of a loader.
        done(nullptr);
        return nullptr;
    }
    bool pathHadLoaded(const std::string& path) const override { return loaded.contains(path); }
    // A class of `packages` is there once its package is.
    bool getHadDefined(std::string_view name) const override
    {
        const auto package = packages.find(name);
        return (package == packages.end() || loaded.contains(package->second)) && Domain::program()->has(name);
    }
    Ref<Class> getClassByPath(std::string_view name) const override { return Domain::program()->find(name); }

    using Refs = std::vector<Ref<FakeLoader>>;
    Refs loads;
    std::set<std::string> loaded;
    std::map<std::string, std::string, std::less<>> packages; // by class
};

struct FakeWaiting : IWaitLoading {
    void showLoading(std::string_view, std::function<void()>) override {}
    void showLogin(std::string_view, std::function<void()>) override {}
    void showModuleLoading(int moduleId, std::function<void()> close) override
    {
        shown = moduleId;
        cancel = std::move(close);
    }
    // Keeps the first number as it comes; the second is ignored, so nothing is divided.
    void setProgress(double loaded, double, std::string_view) override { percent = loaded; }
    void hide() override { shown = 0; }

    int shown = 0;
    double percent = -1;
    std::function<void()> cancel;
};

struct FakePanel : Container, IPanel {
    explicit FakePanel(Point size = {100, 100}) : size(size) {}
    void doEscHandler() override { ++escapes; }
    void disposeWithEffect(bool) override { dispose(); }
    void dispose() override
    {
        // Leaves the parent first, so listeners to the close event find the panel already gone
        // from it.
        removeFromParent();
        emit(ev::close);
    }
    Point layoutSize() override { return size; }

    Point size;
    int escapes = 0;
};

// Writes down what happens to it.
struct FakeModule : BaseModule {
    // Shared by all modules, so it also shows the order between them, as in "end 3; end 5; ".
    static inline std::string story;

    void setup(IModule* previous, const Value& data) override
    {
        BaseModule::setup(previous, data);
        story += "setup " + data.text() + (previous ? " after " + std::to_string(previous->moduleId) : "") + "; ";
    }
    void configure(const Value& data) override { story += "configure " + data.text() + "; "; }
    void removeEvent() override { story += "end " + std::to_string(moduleId) + "; "; }
    Value getModuleData() const override { return record({{"isFacadeSetup", facade}}); }

    bool facade = false;
};

// Layers, modules and the services around them.
struct Modules : testing::Test {
    Modules()
    {
        (*stage).add(root);
        api().pathManager = create<PathManager>(Xml::make("config"));
        api().layerManager = layers;
        api().tickManager = create<TickManager>();
        api().moduleManager = manager;
        manager->setup(layers.get(), api().pathManager.get(), loaders.get(), waiting.get());
        // The story is static and would otherwise carry over from the test before.
        FakeModule::story.clear();
        for (const auto& module : ModuleList::list()) classes::add<FakeModule>(module.mainClass);
    }
    ~Modules() override
    {
        // Takes back the constructor's registrations, which aren't tied to the fixture's lifetime.
        for (const auto& module : ModuleList::list()) classes::remove(module.mainClass);
        pergame::end();
    }

    // Its class comes with its package, as one of a later game does.
    void needsPackage(int moduleId)
    {
        loaders->packages[api().pathManager->getModuleClassPath(moduleId)] = api().pathManager->getModulePath(moduleId);
    }
    IModule* open(int moduleId)
    {
        // With its UI paths marked as loaded, loadUiSwf() answers at once and no arrive() is
        // needed for them.
        for (const auto& path : api().pathManager->getModuleUiPath(moduleId)) loaders->loaded.insert(path);
        manager->addModule(moduleId);
        return manager->getModule(moduleId);
    }

    TestStage stage{1000, 500};
    Ref<Container> root = create<Container>();
    // Built from `root`, so it has to be declared after it.
    Ref<LayerManager> layers = create<LayerManager>(*root);
    Ref<FakeLoaders> loaders = create<FakeLoaders>();
    Ref<FakeWaiting> waiting = create<FakeWaiting>();
    Ref<ModuleManager> manager = create<ModuleManager>();
};
