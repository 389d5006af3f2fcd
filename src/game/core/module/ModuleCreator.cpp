#include "game/core/module/ModuleCreator.h"

#include "runtime/host/errors.h"

Ref<ILoader> ModuleCreator::create(int moduleId, const ILoader::Complete& complete)
{
    if (loaders_->getHadDefined(paths_->getModuleClassPath(moduleId))) {
        complete(nullptr);
        return nullptr;
    }
    const std::string path = paths_->getModulePath(moduleId);
    if (path.empty()) {
        trace("module cannot found");
        return nullptr;
    }
    if (const auto it = loading_.find(moduleId); it != loading_.end()) return it->second;

    const auto arrived = [self = Weak<ModuleCreator>(this), moduleId, complete](ILoader* loader) {
        if (const auto creator = self.lock()) creator->loading_.erase(moduleId);
        complete(loader);
    };
    auto loader = loaders_->priorityLoad(path, arrived, 3, EnumSourcePriority::PRIORITY_MODULE);
    if (loader && !loader->isFinish()) {
        loader->on(LoaderEvent::LOAD_ERROR, this, &ModuleCreator::failed);
        loading_.emplace(moduleId, loader);
    }
    return loader;
}

void ModuleCreator::failed(Event& event)
{
    std::erase_if(loading_, [&](const auto& entry) { return entry.second == event.target(); });
}
