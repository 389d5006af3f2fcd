/*
 * Gathers the packages of a figure into arrived_, one slot per part, and only when no slot is null
 * moves them to content_ and runs the callback.
 */
#include "game/world/figure/LayerCharacterLoader.h"

#include "game/core/common/types/EffectType.h"
#include "runtime/base/lists.h"

void LayerCharacterLoader::load(const FigureParts& wanted, Fn complete)
{
    const auto earlier = std::exchange(holds_, {});
    clearContent();
    if (wanted.parts.empty()) return complete();
    callback_ = std::move(complete);
    // All slots must exist before the first request, since a package may arrive during load();
    // with fewer slots it could complete the figure too early.
    arrived_.resize(wanted.parts.size());
    for (size_t i = 0; i < wanted.parts.size(); ++i) {
        const auto& part = wanted.parts[i];
        holds_.emplace_back().load(
            part.path, part.className, [this, i](Ref<PackageData> data) { arrived(i, std::move(data)); },
            wanted.priority, EffectClearType::NORMAL_EFFECT);
    }
}

void LayerCharacterLoader::arrived(size_t part, Ref<PackageData> data)
{
    if (part >= arrived_.size()) return;
    arrived_[part] = std::move(data);
    if (holds(arrived_, nullptr)) return;
    content_ = std::exchange(arrived_, {});
    std::exchange(callback_, nullptr)();
}

void LayerCharacterLoader::clearContent()
{
    callback_ = nullptr;
    arrived_.clear();
    content_.clear();
    holds_.clear();
}
