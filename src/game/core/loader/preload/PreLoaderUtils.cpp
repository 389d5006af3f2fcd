/*
 * Requests the files that preload rows name, and reports when they are done. load() goes through a
 * row and starts UI files, modules, pictures and art packages. Tracked loaders are kept in
 * `loaders_` and packages are counted in `packages_`; when both are used up, endWhenDone() calls
 * `complete_`. Pictures are requested but not waited for. `done_` holds the finished part of each
 * path, from which tellProgress() makes the sum.
 */
#include "game/core/loader/preload/PreLoaderUtils.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/common/characters.h"
#include "game/core/common/types/EffectType.h"
#include "game/core/common/types/LayerType.h"
#include "game/core/loader/ILoaderApi.h"
#include "game/core/service/PathManager.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "runtime/base/lists.h"

#include <algorithm>

void PreLoaderUtils::enterGameLoader(const std::vector<const PreLoaderTempalte*>& rows,
                                     std::function<void(double, double)> progress, std::function<void()> complete)
{
    progress_ = std::move(progress);
    complete_ = std::move(complete);
    // Some requests may be answered at once. Without this flag, the first such answer could find
    // nothing else open and report the end before the other rows are requested.
    requesting_ = true;
    for (const auto* row : rows) load(*row, true);
    requesting_ = false;
    total_ = loaders_.size() + packages_;
    // Ends at once when there are no rows, or when nothing is left to wait for.
    endWhenDone();
}

std::vector<PreloadArt::Figure> PreLoaderUtils::figuresOf(const PreLoaderTempalte& row)
{
    constexpr int male = CareerType::MALE;
    constexpr int female = CareerType::FEMALE;
    const int career = selfPlayer().career;
    const int sex = selfPlayer().getSex();

    const int limit = row.limiteValue;
    switch (limit) {
    case PreLoaderTempalte::CAREER_LIMIT_TYPE:
        // The initial career is requested with the male figure only.
        if (career == CareerType::INIT_CAREER) return {{male, career}};
        return {{male, career}, {female, career}};
    case PreLoaderTempalte::SEX_LIMIT_TYPE:
        return {{sex, CareerType::WUSHENG}, {sex, CareerType::FEIYU}, {sex, CareerType::TIANSHI}};
    case PreLoaderTempalte::CAREER_SEX_LIMIT_TYPE:
        return {{sex, career}};
    default:
        // From 10 on the tens are the career and the last digit is the sex: 21 gives career 2 with
        // sex 1, and 20 gives career 2 with both. Other values below 10, such as 0, give no
        // figures.
        if (limit < 10) return {};
        if (limit % 10 == 0) return {{male, limit / 10}, {female, limit / 10}};
        return {{limit % 10, limit / 10}};
    }
}

// A map of 3 by 2 tiles gives six paths, column by column: (0, 0), (0, 1), (1, 0) and so on. A
// size of zero or less gives none.
Texts PreLoaderUtils::tilesOf(const PreLoaderTempalte& row)
{
    Texts paths;
    for (const auto& [mapId, width, height] : row.battleMapPaths)
        for (int x = 0; x < width; ++x)
            for (int y = 0; y < height; ++y)
                paths.push_back(api().pathManager->getSceneDetailMapPath(std::to_string(mapId), x, y));
    return paths;
}

// `tracked` matters only for UI files, modules and the body icons of NPCs. Packages are counted
// either way.
void PreLoaderUtils::load(const PreLoaderTempalte& row, bool tracked)
{
    const auto& paths = *api().pathManager;
    const auto loaders = api().loaderAPI;
    const auto maybeTrack = [&](const Ref<ILoader>& loader) {
        if (tracked) track(loader);
    };

    const std::string& platform = game().platform;
    const bool ownArt = !platform.empty() && holds(row.platformLimit, platform);
    for (std::string name : row.uiPaths) {
        // For the platform "abc", "bag.swf" becomes "bag_abc.swf". In a name without a dot,
        // rfind() returns npos, and min() turns that into the end of the name.
        if (ownArt) name.insert(std::min(name.rfind('.'), name.size()), "_" + platform);
        maybeTrack(loadUi(name));
    }
    for (const int moduleId : row.codePaths)
        if (moduleId != 0) maybeTrack(loadModule(moduleId));
    for (const auto& map : row.mapPaths)
        if (!map.empty()) loaders->getPicFile(paths.getScenePreMapPath(map), {}, 1);
    for (const auto& tile : tilesOf(row)) loaders->getPicFile(tile, {}, 3);

    loadPackages(PreloadArt::effects(row.buffEffIds));
    loadPackages(PreloadArt::effects(row.effectsFor(row.skillEffects)));
    loadPackages(PreloadArt::effects(row.effectsFor(row.otherEffects)));
    loadPackages(PreloadArt::effects(row.soulEffIds));
    for (const auto figure : figuresOf(row)) {
        loadPackages(PreloadArt::figures(row.showPlayerIds, LayerType::SHOW_PLAYER, figure));
        loadPackages(PreloadArt::figures(row.playerIds, LayerType::SCENE_PLAYER, figure));
        loadPackages(PreloadArt::figures(row.battlePlayerIds, LayerType::BATTLE_SCENE_PLAYER, figure));
    }
    loadPackages(PreloadArt::monsters(row.monsterIds));
    loadPackages(PreloadArt::battleMonsters(row.monsterBattleIds));
    loadPackages(PreloadArt::npcs(row.npcIds));
    for (const auto& icon : PreloadArt::npcBodyIcons(row.npcIds))
        maybeTrack(loaders->loadSwf(icon, {this, &PreLoaderUtils::finished}, 3));
    loadPackages(PreloadArt::mounts(row.mountIds));
}

// Returns nullptr for a file that is already loaded, which track() ignores.
Ref<ILoader> PreLoaderUtils::loadUi(const std::string& name)
{
    const std::string path = api().pathManager->getUiPath(name);
    if (api().loaderAPI->pathHadLoaded(path)) return nullptr;
    return api().loaderAPI->loadUiSwf(path, {this, &PreLoaderUtils::finished}, 1);
}

Ref<ILoader> PreLoaderUtils::loadModule(int moduleId)
{
    const auto& paths = *api().pathManager;
    // When the module's class is already defined, there is nothing to load.
    if (api().loaderAPI->getHadDefined(paths.getModuleClassPath(moduleId))) return nullptr;
    return api().loaderAPI->loadSwf(paths.getModulePath(moduleId), {this, &PreLoaderUtils::finished}, 3);
}

void PreLoaderUtils::loadPackages(const PreloadArt::Packages& packages)
{
    for (const auto& package : packages) loadPackage(package);
}

void PreLoaderUtils::loadPackage(const PreloadPackage& package)
{
    // The package is counted first, because the answer may come before the request returns.
    ++packages_;
    done_[package.path] = 0;
    // Holds this object until the answer comes. Both callbacks of the request lead here, and the
    // count is right only if one of them runs, and only once.
    const auto done = [self = Ref(this), path = package.path] { self->packageDone(path); };
    api().loaderAPI->getPackageFile(
        package.path, package.className, [done](const Ref<PackageData>&) { done(); }, 1, EffectClearType::NORMAL_EFFECT,
        done);
}

void PreLoaderUtils::packageDone(const std::string& path)
{
    --packages_;
    done_[path] = 1;
    tellProgress();
    endWhenDone();
}

void PreLoaderUtils::track(const Ref<ILoader>& loader)
{
    // A loader that has already finished would never be taken out of `loaders_` again, and the end
    // would never be reported.
    if (!loader || loader->isFinish()) return;
    loaders_.push_back(loader);
    done_[loader->path()] = 0;
    loader->on(LoaderEvent::LOAD_PROGRESS, this, &PreLoaderUtils::progressed);
    loader->on(LoaderEvent::LOAD_ERROR, this, &PreLoaderUtils::failed);
}

void PreLoaderUtils::progressed(LoaderEvent& event)
{
    const auto* loader = cast<ILoader>(event.target());
    // While the total size is unknown the part stays 0, which also avoids a division by zero. 50
    // of 200 bytes give 0.25.
    done_[loader->path()] = event.bytesTotal > 0 ? event.bytesLoaded / event.bytesTotal : 0;
    tellProgress();
}

void PreLoaderUtils::failed(Event& event)
{
    // A failed file counts as finished, so that it doesn't hold up the end.
    finished(cast<ILoader>(event.target()));
}

void PreLoaderUtils::finished(ILoader* loader)
{
    if (loader) {
        // The list may hold the last reference, and the loader is still needed below.
        const Ref<ILoader> held(loader);
        std::erase(loaders_, held);
        loader->off(LoaderEvent::LOAD_PROGRESS, this, &PreLoaderUtils::progressed);
        loader->off(LoaderEvent::LOAD_ERROR, this, &PreLoaderUtils::failed);
        loader->dispose();
    }
    endWhenDone();
}

void PreLoaderUtils::tellProgress() const
{
    if (!progress_) return;
    double sum = 0;
    // Every path weighs the same, whatever its size: with two files, one done and one half loaded,
    // this reports 150 of 200.
    for (const auto& [path, part] : done_) sum += part;
    progress_(sum * 100, static_cast<double>(total_) * 100);
}

void PreLoaderUtils::endWhenDone()
{
    if (requesting_ || !loaders_.empty() || packages_ > 0) return;
    // Taking the callback out first makes it run only once, even when it leads back here.
    if (const auto complete = std::exchange(complete_, nullptr)) complete();
}
