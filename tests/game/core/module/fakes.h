/*
 * Sets up a module manager whose downloads and modules are under the control of a test. The
 * fixture Modules registers a FakeModule for each entry of the module table, so a module opens as
 * soon as its art is in, or its package too after needsPackage(). The manager asks ModuleLoaders
 * for files, which stay pending until arrive() names them, and the modules then write their calls
 * into FakeModule::story.
 */
#pragma once

#include "game/core/app/GlobalAPI.h"
#include "game/core/clock/TickManager.h"
#include "game/core/common/PerGame.h"
#include "game/core/module/BaseModule.h"
#include "game/core/module/ModuleManager.h"
#include "game/core/service/LayerManager.h"
#include "runtime/base/Xml.h"
#include "runtime/event/types.h"
#include "runtime/host/TestStage.h"
#include "support/FakeLoaders.h"
#include "support/FakeNotices.h"
#include "support/services.h"

#include <gtest/gtest.h>

// Loads the packages of modules only when a test lets them arrive.
struct ModuleLoaders : FakeLoaders {
    // Lets all downloads arrive whose path contains `part`.
    void arrive(std::string_view part)
    {
        // Goes through a copy, because finish() can lead to new requests, which would add to
        // `loaders` in the middle of the loop.
        for (const auto& loader : std::vector(loaders))
            if (loader->path().find(part) != std::string::npos && !loader->isFinish() && !loader->disposed) {
                // Has to come before finish(): whoever is told of the end asks at once whether the
                // path has loaded, and would be told no.
                art[loader->path()] = nullptr;
                loader->finish();
            }
    }
    Texts asked() const
    {
        Texts names;
        // Cuts "a/mix.swf" down to "mix.swf". A path without a slash stays whole, since npos + 1
        // is 0.
        for (const auto& loader : loaders) names.push_back(loader->path().substr(loader->path().rfind('/') + 1));
        return names;
    }

    Ref<ILoader> priorityLoad(const std::string& path, ILoader::Complete done, int, int priority) override
    {
        EXPECT_EQ(priority, EnumSourcePriority::PRIORITY_MODULE);
        // Passes one try whatever was asked for, so a failed load is reported straight away.
        return loadSwf(path, std::move(done), 1, nullptr);
    }
    Ref<ILoader> loadUiSwf(const std::string& path, ILoader::Complete done, int tries, int priority) override
    {
        if (!pathHadLoaded(path)) return priorityLoad(path, std::move(done), tries, priority);
        // The file is in, so `done` runs before this returns, and the null result tells that there
        // is no loader to wait for.
        done(nullptr);
        return nullptr;
    }
    // A class that stands in `packageOf` exists only once its package has loaded.
    bool getHadDefined(std::string_view name) const override
    {
        const auto package = packageOf.find(name);
        return (package == packageOf.end() || pathHadLoaded(package->second)) && Domain::program()->has(name);
    }
    Ref<Class> getClassByPath(std::string_view name) const override { return Domain::program()->find(name); }

    // The comparator std::less<> lets find() take a string_view without making a string of it.
    std::map<std::string, std::string, std::less<>> packageOf; // packages by class
};

struct FakePanel : Container, IPanel {
    explicit FakePanel(Point size = {100, 100}) : size(size) {}
    void doEscHandler() override { ++escapes; }
    // Closes at once, without an effect, so a test has no animation to wait for.
    void disposeWithEffect(bool) override { dispose(); }
    void dispose() override
    {
        removeFromParent();
        emit(ev::close);
    }
    Point layoutSize() override { return size; }

    Point size;
    int escapes = 0;
};

// A module that notes what happens to it.
struct FakeModule : BaseModule {
    // One text for the modules of all tests, which is why the fixture clears it at its start.
    static inline std::string story;

    void setup(IModule* previous, const Value& data) override
    {
        BaseModule::setup(previous, data);
        // Gives "setup a; ", or "setup c after 1; " when the module takes the place of module 1.
        story += "setup " + data.text() + (previous ? " after " + std::to_string(previous->moduleId) : "") + "; ";
    }
    void configure(const Value& data) override { story += "configure " + data.text() + "; "; }
    void removeEvent() override { story += "end " + std::to_string(moduleId) + "; "; }
    Value getModuleData() const override { return record({{"isFacadeSetup", facade}}); }

    bool facade = false;
};

// The module manager with layers and the services around it.
struct Modules : testing::Test {
    Modules()
    {
        startServices();
        (*stage).add(root);
        api().pathManager = create<PathManager>(Xml::make("config"));
        api().layerManager = layers;
        api().tickManager = ticks;
        ticks->follow(*root);
        api().moduleManager = manager;
        manager->setup(layers.get(), api().pathManager.get(), loaders.get(), waiting.get());
        FakeModule::story.clear();
        for (const auto& module : ModuleList::list()) classes::add<FakeModule>(module.mainClass);
    }
    ~Modules() override
    {
        // The classes are registered for the whole program, not for one test. Going by name also
        // removes a class that a test has put in place of the fake.
        for (const auto& module : ModuleList::list()) classes::remove(module.mainClass);
        pergame::end();
    }

    // Makes the module's class come with its package, as the module of a later game does.
    void needsPackage(int moduleId)
    {
        // From here on getHadDefined() denies the class until this package has loaded.
        loaders->packageOf[api().pathManager->getModuleClassPath(moduleId)] =
            api().pathManager->getModulePath(moduleId);
    }
    IModule* open(int moduleId)
    {
        // Marks the art as loaded, so that the module is open when addModule() returns. After
        // needsPackage() this isn't enough, and the result is null.
        for (const auto& path : api().pathManager->getModuleUiPath(moduleId)) loaders->art[path] = nullptr;
        manager->addModule(moduleId);
        return manager->getModule(moduleId);
    }

    TestStage stage{1000, 500};
    Ref<Container> root = create<Container>();
    // Made from *root, so `root` has to be declared before it.
    Ref<LayerManager> layers = create<LayerManager>(*root);
    Ref<TickManager> ticks = create<TickManager>();
    Ref<ModuleLoaders> loaders = create<ModuleLoaders>();
    Ref<FakeWaiting> waiting = create<FakeWaiting>();
    Ref<ModuleManager> manager = create<ModuleManager>();
};
