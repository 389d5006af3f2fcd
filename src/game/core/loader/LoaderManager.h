/*
 * Puts the single interface ILoaderApi in front of the managers that hold pictures, packages and
 * data files. Questions about waiting, running and free loaders are passed straight to the picture
 * or the package manager. Shared files follow a pair of calls: a get method asks for the file, and
 * the matching remove method gives it back.
 */
#pragma once

#include "game/core/loader/shared/DataFileManager.h"
#include "game/core/loader/shared/PacckageLoaderManagerII.h"
#include "game/core/loader/shared/PicLoaderManager.h"

class LoaderManager : public ILoaderApi {
public:
    void setup(Ref<Domain> domain, Ref<ICacheApi> cache) override;
    void setTickManager(ITickManager* ticks) override;

    Ref<ILoader> loadSwf(const std::string& path, ILoader::Complete done, int tries, Ref<Domain> domain) override;
    Ref<ILoader> priorityLoad(const std::string& path, ILoader::Complete done, int tries, int priority) override;
    Ref<ILoader> loadUiSwf(const std::string& path, ILoader::Complete done, int tries, int priority) override;
    bool pathHadLoaded(const std::string& path) const override;
    void clearLoadState(const std::string& path) override;

    Ref<ILoader> createSwfLoader(const std::string& path, ILoader::Complete done, int tries) override;
    Ref<WebserviceLoader> createRequestLoader(const std::string& path, const TextPairs& fields, ILoader::Complete done,
                                              bool compressed, int tries) override;
    Ref<ILoader> createZipLoader(const std::string& path, ILoader::Complete done, int tries) override;
    Ref<ILoader> createQueueLoader(std::vector<Ref<ILoader>> loaders, ILoader::Complete done) override;

    bool getHadDefined(std::string_view name) const override;
    Ref<Class> getClassByPath(std::string_view name) const override;
    Ref<Object> getObjectByClassPath(std::string_view name) override;

    // A larger `priority` waits longer: PictureRef asks with 1 by default and repeats a failed
    // request with the largest int, so that it comes after everything else. `done` may run before
    // this call returns, so the caller's state must be ready first.
    void getPicFile(const std::string& path, PictureDone done, int priority, Callback<> failed) override;
    // Takes the callback that getPicFile() got, which is why PictureRef keeps a copy of it.
    // PictureRef doesn't call this after `failed`, because nothing is held then.
    void removeAQuote(const std::string& path, const PictureDone& done) override;
    void getPackageFile(const std::string& path, const std::string& className, PackageDone done, int priority,
                        int clearType, Callback<> failed, Callback<> immediate) override;
    void removePackageAQuote(const std::string& path, const PackageDone& done, const Callback<>& failed) override;
    void removeBattleEffectQuote(const std::string& path) override;
    void getPngPackageFile(const std::string& path, int id, std::string_view layerType, int sex,
                           DataDone done) override;
    void removePngPackageFile(const std::string& path, const DataDone& done) override;
    // `recognise` is a plain function pointer, so it can't capture state. It has the type of
    // BytesLoader::recognise, where false makes the loader refuse the file.
    void getDataSourceFile(const std::string& path, DataDone done, bool (*recognise)(const Bytes& file)) override;
    void removeDataFile(const std::string& path, const DataDone& done) override;

    // The caller gets its own vector, which doesn't follow later changes, and whose references
    // keep the listed loaders alive.
    std::vector<Ref<ILoader>> getWaitingPic() const override { return pictures_->waiting(); }
    std::vector<Ref<ILoader>> getLoadingPic() const override { return pictures_->loading(); }
    Dispatcher* picFileEventDispatcher() override { return pictures_->updates(); }
    std::vector<Ref<ILoader>> getWaitingPackage() const override { return packages_->waiting(); }
    std::vector<Ref<ILoader>> getLoadingPackage() const override { return packages_->loading(); }
    Dispatcher* packageFileEventDispatcher() override { return packages_->updates(); }

    int getSpaceSwfLoaderNum() const override;
    int getSpacePackageLoaderNum() const override { return packages_->freeSlots(); }
    int getSpacePicLoaderNum() const override { return pictures_->freeSlots(); }

    // Inside this class the name hides the free function addCode(), which a member can reach only
    // as ::addCode().
    std::string addCode(const std::string& path, int failures) const override;

private:
    Ref<ILoader> load(const std::string& path, ILoader::Complete done, int tries, int priority,
                      const Ref<Domain>& domain);

    const Ref<PicLoaderManager> pictures_ = create<PicLoaderManager>();
    const Ref<PacckageLoaderManagerII> packages_ = create<PacckageLoaderManagerII>();
    DataFileManager dataFiles_;
    DataFileManager pngPackages_;
    // std::less<> allows a lookup by std::string_view without building a std::string first.
    std::map<std::string, Ref<Object>, std::less<>> bitmaps_; // by class name
};
