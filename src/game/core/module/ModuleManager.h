#pragma once

#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleCreator.h"
#include "game/core/module/ModuleTransitionView.h"

class ModuleManager : public IModuleManager {
public:
    ModuleManager();
    ~ModuleManager() override;

    void setup(ILayerManager* layers, PathManager* paths, ILoaderApi* loaders, IWaitLoading* waiting) override;
    void setModule(int moduleId, const Value& data = {}, bool showChange = true) override;
    using IModuleManager::addModule;
    void addModule(int moduleId, const Value& data, AddOptions options) override;
    IModule* getCurrentModule() const override { return current_.get(); }
    void removeModule(int moduleId) override;
    IModule* getModule(int moduleId) const override;
    void end() override;

protected:
    // Subclasses may override whether a module's own art is loaded, and how a module is set up.
    virtual bool getLoadAssets(bool loadAssets) const { return loadAssets; }
    virtual void moduleSetup(IModule& module, IModule* previous, const Value& data) { module.setup(previous, data); }

private:
    class Request;

    // Opens the module for the oldest request that names it, if everything is loaded.
    void checkNext(int moduleId);
    void setModuleImmediately(int moduleId, const Value& data);
    // Returns false when the module can't be created or fails in its set-up.
    bool addModuleImmediately(int moduleId, const Value& data);
    Ref<IModule> newModule(int moduleId) const;
    // Returns false when the module fails in its set-up. It is disposed then.
    bool place(const Ref<IModule>& module, Container& layer, IModule* previous, const Value& data);
    void moduleDisposed(Event& event);
    void forget(const Object* module);
    Container& layerOf(int moduleId) const;

    Ref<ILayerManager> layers_;
    Ref<PathManager> paths_;
    Ref<ILoaderApi> loaders_;
    Ref<IWaitLoading> waiting_;
    Ref<ModuleCreator> creator_;
    Ref<ModuleTransitionView> transition_;
    std::map<int, Ref<IModule>> modules_;
    Ref<IModule> current_;
    std::vector<Ref<Request>> requests_; // oldest first
    bool ended_ = false;
};
