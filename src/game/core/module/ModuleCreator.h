#pragma once

#include "game/core/loader/ILoaderApi.h"
#include "game/core/service/PathManager.h"

class ModuleCreator : public Object {
public:
    ModuleCreator(Ref<ILoaderApi> loaders, Ref<PathManager> paths)
        : loaders_(std::move(loaders)), paths_(std::move(paths))
    {
    }

    // Downloads the package of a module and returns the loader. When the module's class is there already, calls
    // `complete` at once and returns nullptr. Requests for one module share the download, but each has a loader of its
    // own: disposing one doesn't end the others.
    Ref<ILoader> create(int moduleId, const ILoader::Complete& complete) const;

private:
    Ref<ILoaderApi> loaders_;
    Ref<PathManager> paths_;
};
