/*
 * Turns ids from the preload table into frame packages, which are a path and a class name, or into
 * plain icon paths. Each function looks its ids up in the template table of their kind, takes the
 * picture number from the row, and lets the path manager build the names. Ids without a row drop
 * out on the way, so a result can be shorter than its input and need not line up with it. Nothing
 * is loaded or kept here; the path manager and the tables have to be filled before a call.
 */
#include "game/core/loader/preload/PreloadArt.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/characters.h"
#include "game/core/common/types/LayerType.h"
#include "game/core/service/PathManager.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/mount/RideTables.h"
#include "game/world/effect/MovieTemplateList.h"
#include "game/world/scene/MonsterTables.h"
#include "game/world/scene/NpcTemplateList.h"
#include "runtime/base/numbers.h"

#include <functional>

namespace {

const PathManager& paths()
{
    return *api().pathManager;
}

// Returns the picture numbers of those ids for which `find` has a row.
template <class Find, class Picture> Texts pictures(const PreloadArt::Ids& ids, Find find, Picture picture)
{
    // `picture` is a pointer to a member of the row type, and std::invoke reads that member from
    // the row. This lets one template serve tables with unrelated row types.
    Texts names;
    for (const int id : ids)
        if (const auto* row = find(id)) names.push_back(std::invoke(picture, *row));
    // A row may exist without a picture number. Its empty name has to go, or callers would build a
    // path from it.
    std::erase(names, "");
    return names;
}

Texts npcPictures(const PreloadArt::Ids& ids)
{
    return pictures(ids, NpcTemplateList::getNpc, &NpcTemplateInfo::picPath);
}

// Returns the packages of monsters or NPCs. `layer` names the class of the frames, `file` the package.
PreloadArt::Packages bodies(const Texts& names, std::string_view layer, std::string_view file)
{
    PreloadArt::Packages packages;
    for (const auto& name : names)
        packages.push_back({paths().getAddCharacterPath(name, file), paths().getSourceClassName(layer, toInt(name))});
    return packages;
}

} // namespace

PreloadArt::Packages PreloadArt::effects(const Ids& ids)
{
    Packages packages;
    for (const int id : ids) {
        const auto* movie = MovieTemplateList::getMovie(id);
        if (!movie) continue;
        packages.push_back({paths().getMoviePath(movie->picPath, movie->getEffectType()),
                            paths().getSourceClassName(LayerType::EFFECT, toInt(movie->picPath))});
    }
    return packages;
}

PreloadArt::Packages PreloadArt::figures(const Ids& items, std::string_view layer, Figure figure)
{
    const auto [sex, career] = figure;
    // The suffix for the sex goes into the file name alone, while the class name gets the plain
    // layer and the sex apart. CareerType::MALE gives "_1", and any other value gives "_2".
    const std::string file = std::string(layer) + (sex == CareerType::MALE ? "_1" : "_2");
    Packages packages;
    for (const auto& name : pictures(items, ItemTemplateList::getTemplate, &ItemTemplateInfo::picPath))
        packages.push_back({paths().getPlayerCharacterPath(name, file, career),
                            paths().getSourceClassName(layer, toInt(name), sex, PathManager::careerCode(career))});
    return packages;
}

PreloadArt::Packages PreloadArt::monsters(const Ids& ids)
{
    // The two layers differ on purpose: the path is built with the player's layer, but the class
    // of the frames is named after the monster's.
    return bodies(pictures(ids, MonsterBattleTemplateList::getMonster, &MonsterBattleTemplateInfo::picPath),
                  LayerType::SCENE_MONSTER, LayerType::SCENE_PLAYER);
}

PreloadArt::Packages PreloadArt::battleMonsters(const Ids& ids)
{
    return bodies(pictures(ids, MonsterBattleList::getBattleMonsterTemplate, &MonsterBattleInfo::picPath),
                  LayerType::BATTLE_SCENE_MONSTER, LayerType::BATTLE_SCENE_PLAYER);
}

PreloadArt::Packages PreloadArt::npcs(const Ids& ids)
{
    return bodies(npcPictures(ids), LayerType::SCENE_NPC, LayerType::SCENE_PLAYER);
}

Texts PreloadArt::npcBodyIcons(const Ids& ids)
{
    Texts names = npcPictures(ids);
    // Each picture number is replaced in place by its path, so the order of the ids is kept.
    for (auto& name : names) name = paths().getSceneNpcBodyIconPath(name);
    return names;
}

PreloadArt::Packages PreloadArt::mounts(const Ids& ids)
{
    Packages packages;
    for (const auto& name :
         pictures(ids, RideStyleCardTemplateList::getTemplateInfo, &RideStyleCardTemplateInfo::picPath))
        packages.push_back({paths().getPlayerCharacterPath(name, LayerType::SCENE_MOUNTS),
                            paths().getSourceClassName(LayerType::SCENE_MOUNTS, toInt(name))});
    return packages;
}
