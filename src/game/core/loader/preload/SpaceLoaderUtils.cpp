/*
 * Works off a queue of table rows, a few files at a time. add() sorts a row's files into lists and
 * starts the tick; update() takes some files of the front row on every 26th tick, drops the row
 * once its lists are empty, and leaves the tick manager with the last row. How much is started in
 * one turn depends on the slot numbers that the loader service reports.
 */
#include "game/core/loader/preload/SpaceLoaderUtils.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/types/LayerType.h"
#include "game/core/loader/ILoaderApi.h"

namespace {

template <class T> void append(std::vector<T>& list, const std::vector<T>& more)
{
    list.insert(list.end(), more.begin(), more.end());
}

// The list must not be empty, because back() has no meaning then.
template <class T> T takeLast(std::vector<T>& list)
{
    T last = std::move(list.back());
    list.pop_back();
    return last;
}

} // namespace

bool SpaceLoaderUtils::Waiting::empty() const
{
    return ui.empty() && modules.empty() && effects.empty() && scene.empty() && battle.empty() && tiles.empty();
}

void SpaceLoaderUtils::add(const PreLoaderTempalte& row)
{
    // The lists are loaded from their ends, so what is to come first stands last.
    Waiting waiting{.ui = row.uiPaths, .modules = row.codePaths, .tiles = tilesOf(row)};
    // Buff effects are appended last and so are loaded first, then skill effects, other effects
    // and soul effects.
    for (const auto& effects :
         {row.soulEffIds, row.effectsFor(row.otherEffects), row.effectsFor(row.skillEffects), row.buffEffIds})
        append(waiting.effects, PreloadArt::effects(effects));
    waiting.scene = PreloadArt::npcs(row.npcIds);
    append(waiting.scene, PreloadArt::monsters(row.monsterIds));
    waiting.battle = PreloadArt::battleMonsters(row.monsterBattleIds);
    for (const auto figure : figuresOf(row)) {
        append(waiting.scene, PreloadArt::figures(row.playerIds, LayerType::SCENE_PLAYER, figure));
        append(waiting.battle, PreloadArt::figures(row.battlePlayerIds, LayerType::BATTLE_SCENE_PLAYER, figure));
    }
    rows_.push_back(std::move(waiting));
    api().tickManager->addTick(this);
}

void SpaceLoaderUtils::update(int, double)
{
    constexpr int JUDGE_FRAME_NUM = 25;
    if (frame_++ < JUDGE_FRAME_NUM) return;
    frame_ = 0;
    // The queue has a front row here, since add() puts in a row before it starts the tick, and the
    // tick is removed with the last one.
    loadSome(rows_.front());
    if (rows_.front().empty()) rows_.pop_front();
    if (rows_.empty()) api().tickManager->removeTick(this);
}

void SpaceLoaderUtils::loadSome(Waiting& row)
{
    const auto loaders = api().loaderAPI;
    const int packageSlots = loaders->getSpacePackageLoaderNum();
    const int pictureSlots = loaders->getSpacePicLoaderNum();

    // Modules get a slot only once no UI file of the row is left.
    for (int slots = loaders->getSpaceSwfLoaderNum(); slots > 0; --slots)
        if (!row.ui.empty())
            loadUi(takeLast(row.ui));
        else if (!row.modules.empty())
            loadModule(takeLast(row.modules));

    const auto fetch = [&](PreloadArt::Packages& packages) {
        if (packages.empty()) return;
        const auto package = takeLast(packages);
        loaders->getPackageFile(package.path, package.className, {});
    };
    // One slot can start two packages: an effect or else a scene package, and a battle package
    // besides. With 2 slots, 1 effect, 3 scene packages and 1 battle package, the first round
    // takes the effect and the battle package, the second a scene package.
    for (int slots = packageSlots; slots > 0; --slots) {
        if (!row.effects.empty())
            loadPackage(takeLast(row.effects));
        else
            fetch(row.scene);
        fetch(row.battle);
    }

    // One tile picture per turn at most, however many slots there are.
    if (pictureSlots > 0 && !row.tiles.empty()) loaders->getPicFile(takeLast(row.tiles), {}, 1);
}
