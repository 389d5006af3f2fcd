#pragma once

#include "game/core/common/game.h"
#include "runtime/base/text.h"

// A frame package, and what its frames are called in it.
struct PreloadPackage {
    std::string path;
    std::string className;
};

// Where the art of the ids in the preload table lies. An id without a row in its own table has none.
namespace PreloadArt {

struct Figure {
    int sex;
    int career;
};
using Packages = std::vector<PreloadPackage>;
using Ids = std::vector<int>;

Packages effects(const Ids& ids);
// One layer of a player's figure in these items.
Packages figures(const Ids& items, std::string_view layer, Figure figure);
Packages monsters(const Ids& ids);
Packages battleMonsters(const Ids& ids);
Packages npcs(const Ids& ids);
Texts npcBodyIcons(const Ids& ids);
Packages mounts(const Ids& ids);

} // namespace PreloadArt
