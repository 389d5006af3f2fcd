#pragma once

#include "game/core/common/game.h"
#include "runtime/base/text.h"

// The path of a frame package, and the name of its frames' class.
struct PreloadPackage {
    std::string path;
    std::string className;
};

// Finds the art for the ids in the preload table. Ids that are missing from their own table are skipped.
namespace PreloadArt {

struct Figure {
    int sex;
    int career;
};
using Packages = std::vector<PreloadPackage>;
using Ids = std::vector<int>;

Packages effects(const Ids& ids);
// Returns one layer of a player's figure, for each of these items.
Packages figures(const Ids& items, std::string_view layer, Figure figure);
Packages monsters(const Ids& ids);
Packages battleMonsters(const Ids& ids);
Packages npcs(const Ids& ids);
Texts npcBodyIcons(const Ids& ids);
Packages mounts(const Ids& ids);

} // namespace PreloadArt
