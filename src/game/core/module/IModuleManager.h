#pragma once

#include "game/core/module/IModule.h"

#include <optional>

class ILayerManager;
class ILoaderApi;
class PathManager;
class IWaitLoading;

// Opens, places and ends the feature modules. Features are opened through ModuleOpenUtil, which checks first.
class IModuleManager : public Object {
public:
    struct AddOptions {
        bool loadAssets = true;              // the module's own art
        std::vector<std::string> assetNeeds; // in its place when not empty
        bool showLoading = true;
        // Once, when a file or its class can't be had, the player cancels, or it isn't wanted any more.
        Fn failed = {};
        std::function<bool()> wanted = {}; // asked when all is in: false, and it stays closed
    };

    virtual void setup(ILayerManager* layers, PathManager* paths, ILoaderApi* loaders, IWaitLoading* waiting) = 0;
    // Makes it the current module, through a fade or at once. Its package must be in already.
    virtual void setModule(int moduleId, const Value& data = {}, bool showChange = true) = 0;
    // Opens it beside the current one; an open module gets the data through configure().
    virtual void addModule(int moduleId, const Value& data, AddOptions options) = 0;
    void addModule(int moduleId, const Value& data = {}) { addModule(moduleId, data, {}); }
    virtual IModule* getCurrentModule() const = 0;
    virtual void removeModule(int moduleId) = 0;
    // None when it isn't open.
    virtual IModule* getModule(int moduleId) const = 0;
    // With the game: disposes every open module, and opens no more.
    virtual void end() = 0;
};
