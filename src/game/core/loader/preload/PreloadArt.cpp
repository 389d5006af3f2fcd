#include "game/core/loader/preload/PreloadArt.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/EffectType.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/characters.h"
#include "game/core/service/PathManager.h"
#include "runtime/base/numbers.h"

namespace {

const PathManager& paths()
{
    return *api().pathManager;
}

Texts pictures(const PreloadArt::Picture& picture, const PreloadArt::Ids& ids)
{
    Texts names;
    if (!picture) return names;
    for (const int id : ids)
        if (auto name = picture(id); !name.empty()) names.push_back(std::move(name));
    return names;
}

// Monsters and NPCs. The layer names the class of the frames, the file the package.
PreloadArt::Packages bodies(const Texts& names, std::string_view layer, std::string_view file)
{
    PreloadArt::Packages packages;
    for (const auto& name : names)
        packages.push_back({paths().getAddCharacterPath(name, file), paths().getSourceClassName(layer, toInt(name))});
    return packages;
}

} // namespace

PreloadArt& preloadArt()
{
    static PerGame<PreloadArt> art;
    return art();
}

PreloadArt::Packages PreloadArt::effects(const Ids& ids) const
{
    Packages packages;
    if (!effect) return packages;
    for (const int id : ids) {
        const auto [name, folder] = effect(id);
        if (name.empty()) continue;
        packages.push_back(
            {paths().getMoviePath(name, folder), paths().getSourceClassName(LayerType::EFFECT, toInt(name))});
    }
    return packages;
}

PreloadArt::Packages PreloadArt::figures(const Ids& items, std::string_view layer, Figure figure) const
{
    const auto [sex, career] = figure;
    const std::string file = std::string(layer) + (sex == CareerType::MALE ? "_1" : "_2");
    Packages packages;
    for (const auto& name : pictures(item, items))
        packages.push_back({paths().getPlayerCharacterPath(name, file, career),
                            paths().getSourceClassName(layer, toInt(name), sex, PathManager::careerCode(career))});
    return packages;
}

PreloadArt::Packages PreloadArt::monsters(const Ids& ids) const
{
    return bodies(pictures(monster, ids), LayerType::SCENE_MONSTER, LayerType::SCENE_PLAYER);
}

PreloadArt::Packages PreloadArt::battleMonsters(const Ids& ids) const
{
    return bodies(pictures(battleMonster, ids), LayerType::BATTLE_SCENE_MONSTER, LayerType::BATTLE_SCENE_PLAYER);
}

PreloadArt::Packages PreloadArt::npcs(const Ids& ids) const
{
    return bodies(pictures(npc, ids), LayerType::SCENE_NPC, LayerType::SCENE_PLAYER);
}

Texts PreloadArt::npcBodyIcons(const Ids& ids) const
{
    Texts names = pictures(npc, ids);
    for (auto& name : names) name = paths().getSceneNpcBodyIconPath(name);
    return names;
}

PreloadArt::Packages PreloadArt::mounts(const Ids& ids) const
{
    Packages packages;
    for (const auto& name : pictures(mount, ids))
        packages.push_back({paths().getPlayerCharacterPath(name, LayerType::SCENE_MOUNTS),
                            paths().getSourceClassName(LayerType::SCENE_MOUNTS, toInt(name))});
    return packages;
}
