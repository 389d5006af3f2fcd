#pragma once

#include "game/core/loader/ILoader.h"
#include "runtime/base/text.h"
#include "runtime/package/Domain.h"

class DataFileInfo;
class ICacheApi;
class ITickManager;
class PackageData;
class WebserviceLoader;

namespace rt {
class Bitmap;
} // namespace rt

// Loads all files of the resource site. A path is always a full address. Callbacks may run before the call returns.
class ILoaderApi : public Object {
public:
    using PictureDone = Callback<Ref<Bitmap>>;
    using PackageDone = Callback<Ref<PackageData>>;
    using DataDone = Callback<Ref<DataFileInfo>>;

    // Without a cache every address carries a random code instead of the file's version.
    virtual void setup(Ref<Domain> domain, Ref<ICacheApi> cache) = 0;
    // Pictures and frame packages don't load before this was called.
    virtual void setTickManager(ITickManager* ticks) = 0;

    // --- Packages ---
    virtual Ref<ILoader> loadSwf(const std::string& path, ILoader::Complete done, int tries = 1,
                                 Ref<Domain> domain = nullptr) = 0;
    virtual Ref<ILoader> priorityLoad(const std::string& path, ILoader::Complete done, int tries = 1,
                                      int priority = 0) = 0;
    // Loads art together with the positions of its controls. When the art is loaded already, calls `done` with nullptr
    // and returns nullptr.
    virtual Ref<ILoader> loadUiSwf(const std::string& path, ILoader::Complete done, int tries = 1,
                                   int priority = 0) = 0;
    virtual bool pathHadLoaded(const std::string& path) const = 0;
    // Gives up a load that is under way. Those who wait for it aren't called, and the next request begins anew.
    virtual void clearLoadState(const std::string& path) = 0;

    // --- Loaders that their holder starts ---
    virtual Ref<ILoader> createSwfLoader(const std::string& path, ILoader::Complete done, int tries = 1) = 0;
    virtual Ref<WebserviceLoader> createRequestLoader(const std::string& path, const TextPairs& fields,
                                                      ILoader::Complete done, bool compressed = false,
                                                      int tries = 1) = 0;
    virtual Ref<ILoader> createZipLoader(const std::string& path, ILoader::Complete done, int tries = 1) = 0;
    // Makes a loader for a ZIP archive and starts it.
    Ref<ILoader> loadZip(const std::string& path, ILoader::Complete done, int tries = 1)
    {
        auto loader = createZipLoader(path, std::move(done), tries);
        loader->loadSync();
        return loader;
    }
    // Runs the loaders one after the other. An error in one of them ends the queue.
    virtual Ref<ILoader> createQueueLoader(std::vector<Ref<ILoader>> loaders, ILoader::Complete done) = 0;

    // --- Classes of the game's domain ---
    virtual bool getHadDefined(std::string_view name) const = 0;
    virtual Ref<Class> getClassByPath(std::string_view name) const = 0;
    // Returns the same bitmap to all callers. Other kinds of art are made anew for each call.
    virtual Ref<Object> getObjectByClassPath(std::string_view name) = 0;

    // --- Shared files. Give each one back with the same path and callback. ---
    virtual void getPicFile(const std::string& path, PictureDone done, int priority = 1, Callback<> failed = {}) = 0;
    virtual void removeAQuote(const std::string& path, const PictureDone& done) = 0;
    // The lowest priority number is loaded first. `immediate` is for callers that can do without the package: when it
    // was never loaded before, only `immediate` is called, at once, and the package loads for later requests.
    virtual void getPackageFile(const std::string& path, const std::string& className, PackageDone done,
                                int priority = 3, int clearType = 1, Callback<> failed = {},
                                Callback<> immediate = {}) = 0;
    virtual void removePackageAQuote(const std::string& path, const PackageDone& done = {},
                                     const Callback<>& failed = {}) = 0;
    virtual void removeBattleEffectQuote(const std::string& path) = 0;
    virtual void getPngPackageFile(const std::string& path, int id, std::string_view layerType, int sex,
                                   DataDone done) = 0;
    virtual void removePngPackageFile(const std::string& path, const DataDone& done) = 0;
    // `recognise` returns false for anything that a server may send in place of the file. Such a reply is neither used
    // nor cached.
    virtual void getDataSourceFile(const std::string& path, DataDone done,
                                   bool (*recognise)(const Bytes& file) = nullptr) = 0;
    virtual void removeDataFile(const std::string& path, const DataDone& done) = 0;

    // The files that wait, those that are loading, and the dispatcher that emits "eventLoadUpdate" when they change.
    virtual std::vector<Ref<ILoader>> getWaitingPic() const = 0;
    virtual std::vector<Ref<ILoader>> getLoadingPic() const = 0;
    virtual Dispatcher* picFileEventDispatcher() = 0;
    virtual std::vector<Ref<ILoader>> getWaitingPackage() const = 0;
    virtual std::vector<Ref<ILoader>> getLoadingPackage() const = 0;
    virtual Dispatcher* packageFileEventDispatcher() = 0;

    // Each returns how many more files can load at once. 0 or less means none.
    virtual int getSpaceSwfLoaderNum() const = 0;
    virtual int getSpacePackageLoaderNum() const = 0;
    virtual int getSpacePicLoaderNum() const = 0;

    // Returns the path with the code that its download carries.
    virtual std::string addCode(const std::string& path, int failures = 0) const = 0;
};
