/*
 * Asks the loader API whether the module's class is defined, and requests its package at module
 * priority only if not.
 */
#include "game/core/module/ModuleCreator.h"

Ref<ILoader> ModuleCreator::create(int moduleId, const ILoader::Complete& complete) const
{
    if (!loaders_->getHadDefined(paths_->getModuleClassPath(moduleId)))
        return loaders_->priorityLoad(paths_->getModulePath(moduleId), complete, 3,
                                      EnumSourcePriority::PRIORITY_MODULE);
    complete(nullptr);
    return nullptr;
}
