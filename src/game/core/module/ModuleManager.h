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
    // For a manager of one's own: whether a module's own art is loaded, and how a module is set up.
    virtual bool getLoadAssets(bool loadAssets) const { return loadAssets; }
    virtual void moduleSetup(IModule& module, IModule* previous, const Value& data) { module.setup(previous, data); }

private:
    class Request;

    // The oldest request for that module.
    void checkNext(int moduleId);
    void setModuleImmediately(int moduleId, const Value& data);
    // False when its class makes no module.
    bool addModuleImmediately(int moduleId, const Value& data);
    Ref<IModule> newModule(int moduleId) const;
    // False when it fails in its set-up, which ends it.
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
    std::vector<Ref<Request>> requests_; // as they came
    bool ended_ = false;
};
