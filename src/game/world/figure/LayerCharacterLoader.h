#pragma once

#include "game/core/loader/PictureRef.h"

#include <list>

namespace CharacterLoaderPriority {

enum : int { HIGHT_PRIORITY = 0, MEDIUM_PRIORITY = 1, LOW_PRIORITY = 2, LAST_PRIORITY = 3 };

} // namespace CharacterLoaderPriority

// The packages that a figure is made of, in the order of its parts.
struct FigureParts {
    struct Part {
        std::string path;
        std::string className;
    };

    std::vector<Part> parts;
    int priority = CharacterLoaderPriority::LAST_PRIORITY;
};

// Fetches the packages of one figure, and holds them.
class LayerCharacterLoader {
public:
    // Calls `complete` when all packages are loaded, perhaps before this returns. The packages of the load before are
    // given back only after the new ones were asked for, so that those in both loads stay loaded.
    void load(const FigureParts& wanted, Fn complete);
    // The packages in the order of the parts; empty until all are loaded.
    const std::vector<Ref<PackageData>>& getContent() const { return content_; }
    // Gives all packages back. No load is completed afterwards.
    void clearContent();

private:
    void arrived(size_t part, Ref<PackageData> data);

    std::list<PackageRef> holds_;
    std::vector<Ref<PackageData>> arrived_;
    std::vector<Ref<PackageData>> content_;
    Fn callback_;
};
