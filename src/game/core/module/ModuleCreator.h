#pragma once

#include "game/core/loader/ILoaderApi.h"
#include "game/core/service/PathManager.h"

// Downloads the packages of modules.
class ModuleCreator : public Object {
public:
    ModuleCreator(Ref<ILoaderApi> loaders, Ref<PathManager> paths)
        : loaders_(std::move(loaders)), paths_(std::move(paths))
    {
    }

    // None when the class is there already. Requests for one module share the download, but each gives back its own
    // loader: so none ends the others.
    Ref<ILoader> create(int moduleId, const ILoader::Complete& complete) const;

private:
    Ref<ILoaderApi> loaders_;
    Ref<PathManager> paths_;
};
