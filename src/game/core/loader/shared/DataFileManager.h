#pragma once

#include "game/core/clock/timers.h"
#include "game/core/loader/HolderList.h"
#include "game/core/loader/ILoaderApi.h"
#include "game/core/loader/PictureRef.h"
#include "game/core/loader/shared/PictureTable.h"

#include <map>

// A file and its holders. The file is loaded at once, and freed when the last holder has gone.
class BaseDataFileList : public Object, public virtual IDispose {
public:
    explicit BaseDataFileList(Ref<ILoader> loader) : loader_(std::move(loader)) {}
    void init() override;

    virtual void load() { loader_->loadSync(); }
    // Loads the file, unless it is loaded or loading.
    void loadOnce()
    {
        if (std::exchange(due_, false)) load();
    }
    // Adds a holder, which counts only once. `done` is called at once when the file is loaded already.
    void addCallback(const ILoaderApi::DataDone& done);
    // Returns true when no holder is left.
    bool removeCallback(const ILoaderApi::DataDone& done);
    // Frees the pictures, even if somebody still shows them.
    void dispose() override;

protected:
    virtual void loadComplete();
    virtual void failed() { due_ = true; } // the next request loads the file again
    void deliver(Ref<DataFileInfo> info);

    Ref<ILoader> loader_;

private:
    HolderList<Ref<DataFileInfo>> holders_;
    bool due_ = true;
    Ref<DataFileInfo> info_; // none until the file is loaded
};

// A file's bytes.
class DataFileList : public BaseDataFileList {
public:
    // Without `recognise` any reply is taken for the file.
    DataFileList(const std::string& path, bool (*recognise)(const Bytes& file));

protected:
    void failed() override;

private:
    int64_t pause_ = FileRef::firstPause; // before the next request
    TimerId again_ = 0;
};

// A package of pictures with their rectangles. Its names stay defined in the game's domain, so that it is downloaded
// once.
class PngPackageFileList : public BaseDataFileList {
public:
    // The values after the path make up the name of the package's data.
    PngPackageFileList(const std::string& path, std::string_view layerType, int sex, int id);
    void load() override;
    void dispose() override;

protected:
    void loadComplete() override;

private:
    PngPackageFileList(const std::string& path, const std::string& className);
    void takeSome();

    std::string className_;
    PictureTable table_;
    Ref<DataFileInfo> taken_; // the pictures that were taken from `table_` so far
    Ref<Timer> timer_ = timerInGame(40);
};

// One picture from a package in the game's domain. Its owner calls load() and dispose().
class DisplayFileList : public BaseDataFileList {
public:
    DisplayFileList(const std::string& path, std::string className);

protected:
    void loadComplete() override;

private:
    std::string className_;
};

// Files by path, for as long as somebody holds them.
class DataFileManager {
public:
    void get(const std::string& path, const ILoaderApi::DataDone& done,
             const std::function<Ref<BaseDataFileList>()>& make);
    void removeQuote(const std::string& path, const ILoaderApi::DataDone& done);

private:
    std::map<std::string, Ref<BaseDataFileList>> files_;
};
