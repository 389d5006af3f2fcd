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

// The one door to the resource site. A path is a full address. Callbacks may come inside the call that asks.
class ILoaderApi : public Object {
public:
    using PictureDone = Callback<Ref<Bitmap>>;
    using PackageDone = Callback<Ref<PackageData>>;
    using DataDone = Callback<Ref<DataFileInfo>>;

    // Without a cache every address carries a random code instead of the file's version.
    virtual void setup(Ref<Domain> domain, Ref<ICacheApi> cache) = 0;
    // Pictures and frame packages wait until the frame clock is there.
    virtual void setTickManager(ITickManager* ticks) = 0;

    // --- Packages ---
    virtual Ref<ILoader> loadSwf(const std::string& path, ILoader::Complete done, int tries = 1,
                                 Ref<Domain> domain = nullptr) = 0;
    virtual Ref<ILoader> priorityLoad(const std::string& path, ILoader::Complete done, int tries = 1,
                                      int priority = 0) = 0;
    // Art with positions of controls. None when it is in already: then `done` has run, with none.
    virtual Ref<ILoader> loadUiSwf(const std::string& path, ILoader::Complete done, int tries = 1,
                                   int priority = 0) = 0;
    virtual bool pathHadLoaded(const std::string& path) const = 0;
    // Gives up on a load that is under way: who waits for it hears nothing, and the next request begins anew.
    virtual void clearLoadState(const std::string& path) = 0;

    // --- Loaders that their holder starts ---
    virtual Ref<ILoader> createSwfLoader(const std::string& path, ILoader::Complete done, int tries = 1) = 0;
    virtual Ref<WebserviceLoader> createRequestLoader(const std::string& path, const TextPairs& fields,
                                                      ILoader::Complete done, bool compressed = false,
                                                      int tries = 1) = 0;
    virtual Ref<ILoader> createZipLoader(const std::string& path, ILoader::Complete done, int tries = 1) = 0;
    // The same, started.
    Ref<ILoader> loadZip(const std::string& path, ILoader::Complete done, int tries = 1)
    {
        auto loader = createZipLoader(path, std::move(done), tries);
        loader->loadSync();
        return loader;
    }
    // One after the other. An error of a member ends the queue.
    virtual Ref<ILoader> createQueueLoader(std::vector<Ref<ILoader>> loaders, ILoader::Complete done) = 0;

    // --- Classes of the game's domain ---
    virtual bool getHadDefined(std::string_view name) const = 0;
    virtual Ref<Class> getClassByPath(std::string_view name) const = 0;
    // One shared bitmap for each name, other kinds new each time.
    virtual Ref<Object> getObjectByClassPath(std::string_view name) = 0;

    // --- Counted by path and callback ---
    virtual void getPicFile(const std::string& path, PictureDone done, int priority = 1, Callback<> failed = {}) = 0;
    virtual void removeAQuote(const std::string& path, const PictureDone& done) = 0;
    // The lowest priority number first. `immediate` is for who can do without: it is called at once, in place of the
    // others, when the package was never loaded before.
    virtual void getPackageFile(const std::string& path, const std::string& className, PackageDone done,
                                int priority = 3, int clearType = 1, Callback<> failed = {},
                                Callback<> immediate = {}) = 0;
    virtual void removePackageAQuote(const std::string& path, const PackageDone& done = {},
                                     const Callback<>& failed = {}) = 0;
    virtual void removeBattleEffectQuote(const std::string& path) = 0;
    virtual void getPngPackageFile(const std::string& path, int id, std::string_view layerType, int sex,
                                   DataDone done) = 0;
    virtual void removePngPackageFile(const std::string& path, const DataDone& done) = 0;
    // `recognise` tells the file from whatever else a server may answer with: that is neither taken nor kept.
    virtual void getDataSourceFile(const std::string& path, DataDone done,
                                   bool (*recognise)(const Bytes& file) = nullptr) = 0;
    virtual void removeDataFile(const std::string& path, const DataDone& done) = 0;

    // What waits and what loads, and who tells of changes ("eventLoadUpdate").
    virtual std::vector<Ref<ILoader>> getWaitingPic() const = 0;
    virtual std::vector<Ref<ILoader>> getLoadingPic() const = 0;
    virtual Dispatcher* picFileEventDispatcher() = 0;
    virtual std::vector<Ref<ILoader>> getWaitingPackage() const = 0;
    virtual std::vector<Ref<ILoader>> getLoadingPackage() const = 0;
    virtual Dispatcher* packageFileEventDispatcher() = 0;

    // Free lines; 0 or less for none.
    virtual int getSpaceSwfLoaderNum() const = 0;
    virtual int getSpacePackageLoaderNum() const = 0;
    virtual int getSpacePicLoaderNum() const = 0;

    // The path with the code that its download carries.
    virtual std::string addCode(const std::string& path, int failures = 0) const = 0;
};
