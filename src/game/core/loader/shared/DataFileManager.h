#pragma once

#include "game/core/clock/timers.h"
#include "game/core/loader/HolderList.h"
#include "game/core/loader/ILoaderApi.h"
#include "game/core/loader/shared/PictureTable.h"

#include <map>

// One file and its holders. It loads at once, and goes with the last holder.
class BaseDataFileList : public Object, public virtual IDispose {
public:
    explicit BaseDataFileList(Ref<ILoader> loader) : loader_(std::move(loader)) {}
    void init() override;

    virtual void load() { loader_->loadSync(); }
    // Unless it is in or on its way.
    void loadOnce()
    {
        if (std::exchange(due_, false)) load();
    }
    // A holder counts once. Called at once when the file is in.
    void addCallback(const ILoaderApi::DataDone& done);
    // True when nobody is left.
    bool removeCallback(const ILoaderApi::DataDone& done);
    // Frees the pictures, whoever shows them.
    void dispose() override;

protected:
    virtual void loadComplete();
    virtual void failed() { due_ = true; } // with the next request
    void deliver(Ref<DataFileInfo> info);

    Ref<ILoader> loader_;

private:
    HolderList<Ref<DataFileInfo>> holders_;
    bool due_ = true;
    Ref<DataFileInfo> info_; // once it is in
};

// A file's bytes.
class DataFileList : public BaseDataFileList {
public:
    // Without a reader any answer is taken for the file.
    DataFileList(const std::string& path, bool (*recognise)(const Bytes& file));

protected:
    void failed() override;
};

// A package of pictures with their rectangles. Its names stay defined in the game's domain, so that it is downloaded
// once.
class PngPackageFileList : public BaseDataFileList {
public:
    // The data's name is made of the three.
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
    Ref<DataFileInfo> taken_; // out of the table so far
    Ref<Timer> timer_ = timerInGame(40);
};

// One picture out of a package of the game's domain. Its owner loads it and gives it back.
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
