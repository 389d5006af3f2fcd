#pragma once

#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/module/BaseModule.h"
#include "game/core/module/IModuleManager.h"

#include <set>

// Notes which modules are asked for. All open modules are represented by one object, `module`.
struct FakeModules : IModuleManager {
    struct Module : BaseModule {
        Value getModuleData() const override { return data; }
        Ref<Record> data = record();
    };

    void setup(ILayerManager*, PathManager*, ILoaderApi*, IWaitLoading*) override {}
    void setModule(int moduleId, const Value& data, bool showChange) override
    {
        if (onSet) onSet();
        opened.emplace_back(moduleId, data);
        changes += showChange;
    }
    void addModule(int moduleId, const Value& data, AddOptions options) override
    {
        opened.emplace_back(moduleId, data);
        failLast = std::move(options.failed);
        lastIsWanted = std::move(options.wanted);
    }
    IModule* getCurrentModule() const override { return nullptr; }
    void removeModule(int) override {}
    void end() override {}
    IModule* getModule(int moduleId) const override { return there.contains(moduleId) ? module.get() : nullptr; }

    // Makes a module open, and announces it as the module manager does.
    void finish(int moduleId)
    {
        there.insert(moduleId);
        bus::module().emit(ModuleEvent::MODULE_SETUP, moduleId);
    }

    std::vector<std::pair<int, Value>> opened;
    int changes = 0; // how many modules were opened through a fade
    std::set<int> there;
    Ref<Module> module = create<Module>();
    std::function<void()> onSet;
    std::function<bool()> lastIsWanted; // tells whether the last caller still wants its module once its art is in
    Fn failLast;                        // what the last caller wants called when its module can't be opened
};
