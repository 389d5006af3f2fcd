#pragma once

#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/module/BaseModule.h"
#include "game/core/module/IModuleManager.h"

#include <set>

// Notes which modules are asked for. One module stands for all that are open.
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

    // As the module manager announces it.
    void finish(int moduleId)
    {
        there.insert(moduleId);
        bus::module().emit(ModuleEvent::MODULE_SETUP, moduleId);
    }

    std::vector<std::pair<int, Value>> opened;
    int changes = 0; // those through a fade
    std::set<int> there;
    Ref<Module> module = create<Module>();
    std::function<void()> onSet;
    std::function<bool()> lastIsWanted; // what the last caller answers when its art is in
    Fn failLast;                        // what the last caller wants done when its module can't be opened
};
