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
        std::vector<std::string> assetNeeds; // addresses of art to load in place of the module's own
        bool showLoading = true;
        // Called once when the module doesn't open: a file or its class can't be had, the player cancels, or `wanted`
        // returns false.
        Fn failed = {};
        std::function<bool()> wanted = {}; // asked when all is loaded; false keeps the module closed
    };

    virtual void setup(ILayerManager* layers, PathManager* paths, ILoaderApi* loaders, IWaitLoading* waiting) = 0;
    // Makes the module the current one, with a fade or at once. Its package must be loaded already.
    virtual void setModule(int moduleId, const Value& data = {}, bool showChange = true) = 0;
    // Opens the module beside the current one. A module that is open already gets the data through configure().
    virtual void addModule(int moduleId, const Value& data, AddOptions options) = 0;
    void addModule(int moduleId, const Value& data = {}) { addModule(moduleId, data, {}); }
    virtual IModule* getCurrentModule() const = 0;
    virtual void removeModule(int moduleId) = 0;
    // Returns nullptr when the module isn't open.
    virtual IModule* getModule(int moduleId) const = 0;
    // Disposes every open module and opens no more. Called when the game ends.
    virtual void end() = 0;
};
