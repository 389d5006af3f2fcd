#pragma once

#include "game/core/loader/ILoaderApi.h"
#include "game/core/service/PathManager.h"

#include <map>

// Downloads the packages of modules, each once at a time.
class ModuleCreator : public Object {
public:
    ModuleCreator(Ref<ILoaderApi> loaders, Ref<PathManager> paths)
        : loaders_(std::move(loaders)), paths_(std::move(paths))
    {
    }

    // None when there is nothing to load. Of several requests for one download only the first is called back; the
    // others get the loader for its progress.
    Ref<ILoader> create(int moduleId, const ILoader::Complete& complete);
    // The next request downloads anew.
    void cancelLoad(int moduleId) { loading_.erase(moduleId); }

private:
    void failed(Event& event);

    Ref<ILoaderApi> loaders_;
    Ref<PathManager> paths_;
    std::map<int, Ref<ILoader>> loading_;
};
