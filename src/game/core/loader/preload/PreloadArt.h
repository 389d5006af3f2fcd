#pragma once

#include "game/core/common/game.h"
#include "runtime/base/text.h"

#include <functional>

// A frame package, and what its frames are called in it.
struct PreloadPackage {
    std::string path;
    std::string className;
};

// Where the art of the ids in the preload table lies. The features that own the ids fill in the first part; of a kind
// that nobody has filled in, and of unknown ids, nothing is loaded ahead.
class PreloadArt {
public:
    struct Movie {
        std::string picPath; // "" for an unknown id
        std::string folder;  // "skill", "buff", "soul" or "other"
    };
    // The number of the id's picture; "" for an unknown id.
    using Picture = std::function<std::string(int id)>;

    std::function<Movie(int id)> effect;
    Picture item;
    Picture monster;
    Picture battleMonster;
    Picture npc;
    Picture mount;

    struct Figure {
        int sex;
        int career;
    };
    using Packages = std::vector<PreloadPackage>;
    using Ids = std::vector<int>;

    Packages effects(const Ids& ids) const;
    // One layer of a player's figure in these items.
    Packages figures(const Ids& items, std::string_view layer, Figure figure) const;
    Packages monsters(const Ids& ids) const;
    Packages battleMonsters(const Ids& ids) const;
    Packages npcs(const Ids& ids) const;
    Texts npcBodyIcons(const Ids& ids) const;
    Packages mounts(const Ids& ids) const;
};

PreloadArt& preloadArt();
