/*
 * Front door for loading: it hands requests to loaders, to the picture and package lists, and to
 * the shared file collections. The state that loads have in common lies in loading(), which this
 * class fills in setup() and setTickManager() and reads for later requests. So setup() must come
 * before the class lookups, which use the domain without a check. Packages go through load(),
 * which starts its loader, while the create methods return loaders that the caller must start.
 */
#include "game/core/loader/LoaderManager.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/loader/LoaderState.h"
#include "game/core/loader/files/PriorityLoader.h"
#include "game/core/loader/files/QueueLoader.h"
#include "game/core/loader/files/WebserviceLoader.h"
#include "game/core/loader/files/ZipLoader.h"
#include "game/widgets/view/IUiPostionManager.h"

void LoaderManager::setup(Ref<Domain> domain, Ref<ICacheApi> cache)
{
    loading().domain = std::move(domain);
    loading().localCache = std::move(cache);
}

void LoaderManager::setTickManager(ITickManager* ticks)
{
    loading().tickManager = ticks;
    // Both lists are registered as raw pointers, and `ticks` is used unchecked, so it must not be
    // null.
    ticks->addTick(pictures_.get());
    ticks->addTick(packages_.get());
}

// Answers from a finished loader where one is registered for the path; `tries`, `priority` and
// `domain` then have no effect. Otherwise it makes a new request and starts it.
Ref<ILoader> LoaderManager::load(const std::string& path, ILoader::Complete done, int tries, int priority,
                                 const Ref<Domain>& domain)
{
    const auto& loaded = loading().swfLoaderDic;
    if (const auto it = loaded.find(path); it != loaded.end()) {
        // This copy keeps the loader alive and makes the return independent of the map, which the
        // callback may change.
        const auto loader = it->second;
        done(loader.get());
        return loader;
    }
    const auto loader = create<PriorityLoader>(path, std::move(done), tries, priority, domain);
    loader->loadByPriority();
    return loader;
}

Ref<ILoader> LoaderManager::loadSwf(const std::string& path, ILoader::Complete done, int tries, Ref<Domain> domain)
{
    return load(path, std::move(done), tries, EnumSourcePriority::PRIORITY_MIN, domain);
}

Ref<ILoader> LoaderManager::priorityLoad(const std::string& path, ILoader::Complete done, int tries, int priority)
{
    return load(path, std::move(done), tries, priority, nullptr);
}

Ref<ILoader> LoaderManager::loadUiSwf(const std::string& path, ILoader::Complete done, int tries, int priority)
{
    if (pathHadLoaded(path)) {
        done(nullptr);
        return nullptr;
    }
    // The file name after the last slash identifies the positions: "art/ui/bag.swf" gives
    // "bag.swf". Without a slash, rfind() gives npos, adding 1 wraps to 0, and the whole path is
    // used.
    const auto readPositions = [name = path.substr(path.rfind('/') + 1), done](ILoader* loader) {
        // `done` waits until the positions are read. `held` keeps the loader alive until then.
        api().uiPostionManager->parserUiPos(name, [done, held = Ref(loader)] { done(held.get()); });
    };
    return priorityLoad(path, readPositions, tries, priority);
}

bool LoaderManager::pathHadLoaded(const std::string& path) const
{
    return loading().loadedPackages.contains(path);
}

void LoaderManager::clearLoadState(const std::string& path)
{
    // The entry leaves the map before its requests are disposed of, so the path is already free
    // for a new load, and the extracted node keeps the requests alive during the loop. An unknown
    // path gives an empty node, and nothing happens.
    if (const auto load = loading().sharedLoads.extract(path))
        for (const auto& request : load.mapped().requests) request->dispose();
}

Ref<ILoader> LoaderManager::createSwfLoader(const std::string& path, ILoader::Complete done, int tries)
{
    return create<PriorityLoader>(path, std::move(done), tries);
}

Ref<WebserviceLoader> LoaderManager::createRequestLoader(const std::string& path, const TextPairs& fields,
                                                         ILoader::Complete done, bool compressed, int tries)
{
    return create<WebserviceLoader>(path, fields, std::move(done), compressed, tries);
}

Ref<ILoader> LoaderManager::createZipLoader(const std::string& path, ILoader::Complete done, int tries)
{
    return create<ZipLoader>(path, std::move(done), tries);
}

Ref<ILoader> LoaderManager::createQueueLoader(std::vector<Ref<ILoader>> loaders, ILoader::Complete done)
{
    return create<QueueLoader>(std::move(loaders), std::move(done));
}

bool LoaderManager::getHadDefined(std::string_view name) const
{
    return loading().domain->has(name);
}

Ref<Class> LoaderManager::getClassByPath(std::string_view name) const
{
    return loading().domain->find(name);
}

Ref<Object> LoaderManager::getObjectByClassPath(std::string_view name)
{
    if (const auto it = bitmaps_.find(name); it != bitmaps_.end()) return it->second;
    const auto object = loading().domain->make(name);
    // Only bitmaps are remembered, because callers share them; for other objects the domain is
    // asked again each time.
    if (cast<Bitmap>(object)) bitmaps_.emplace(name, object);
    return object;
}

void LoaderManager::getPicFile(const std::string& path, PictureDone done, int priority, Callback<> failed)
{
    pictures_->getFile(path, done, priority, failed);
}

void LoaderManager::removeAQuote(const std::string& path, const PictureDone& done)
{
    pictures_->removeAQuote(path, done);
}

void LoaderManager::getPackageFile(const std::string& path, const std::string& className, PackageDone done,
                                   int priority, int clearType, Callback<> failed, Callback<> immediate)
{
    packages_->getFile(path, className, std::move(done), priority, clearType, std::move(failed), immediate);
}

void LoaderManager::removePackageAQuote(const std::string& path, const PackageDone& done, const Callback<>& failed)
{
    packages_->removeAQuote(path, done, failed);
}

void LoaderManager::removeBattleEffectQuote(const std::string& path)
{
    packages_->removeBattleQuote(path);
}

void LoaderManager::getPngPackageFile(const std::string& path, int id, std::string_view layerType, int sex,
                                      DataDone done)
{
    // The lambda captures by reference, so it may run only during this call. The constructor takes
    // `id` last, unlike this method.
    pngPackages_.get(path, done, [&] { return create<PngPackageFileList>(path, layerType, sex, id); });
}

void LoaderManager::removePngPackageFile(const std::string& path, const DataDone& done)
{
    pngPackages_.removeQuote(path, done);
}

void LoaderManager::getDataSourceFile(const std::string& path, DataDone done, bool (*recognise)(const Bytes& file))
{
    dataFiles_.get(path, done, [&] { return create<DataFileList>(path, recognise); });
}

void LoaderManager::removeDataFile(const std::string& path, const DataDone& done)
{
    dataFiles_.removeQuote(path, done);
}

int LoaderManager::getSpaceSwfLoaderNum() const
{
    // The size becomes an int before the subtraction, so too many loads give a negative number
    // instead of wrapping: a limit of 4 with 6 loads would give -2.
    return PriorityLoader::mostLoading - static_cast<int>(loading().sharedLoads.size());
}

std::string LoaderManager::addCode(const std::string& path, int failures) const
{
    // Without the leading colons this would call the method itself without end.
    return ::addCode(path, failures);
}
