/*
 * Loads data files and pictures by path and shares each result among its holders. get() makes an
 * entry on the first request for a path, adds the caller as a holder and then starts the load.
 * When the loader is done, the entry's loadComplete() turns the result into a DataFileInfo, and
 * deliver() stores it and calls the holders. A failed load becomes due again. When removeQuote()
 * takes off the last holder, the entry leaves the map and its pictures are freed.
 */
#include "game/core/loader/shared/DataFileManager.h"

#include "game/core/common/notice.h"
#include "game/core/loader/LoaderState.h"
#include "game/core/loader/files/ModuleLoader.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"
#include "runtime/package/Package.h"

namespace {

// With 0 the name has no part for the sex at all. A layer "x" with sex 1 and id 7 gives "x017",
// with sex 0 it gives "x7".
std::string sexCode(int sex)
{
    if (sex == 0) return "";
    return sex == 1 ? "01" : "02";
}

Ref<ILoader> dataLoader(const std::string& path, bool (*recognise)(const Bytes& file))
{
    auto loader = create<BytesLoader>(path, ILoader::Complete(), fetch::dataFile);
    loader->recognise = recognise;
    return loader;
}

// Returns the pictures that the data of this name lists. Throws Error when the data or a picture isn't in the game's
// domain.
PictureTable picturesOf(const std::string& className)
{
    const auto& domain = loading().domain;
    const auto head = domain->make(className);
    if (!head) throw BadData("no data " + className);
    ByteReader table(head->property("boundSource").bytes());
    // The reading order is fixed by the format: a count in one byte, the prefix of the names, then
    // the rectangles.
    const int count = table.u8();
    const std::string prefix = table.text();
    return {table, prefix, count, [&](const std::string& name) { return domain->find(name); }};
}

// Accepts a package only when its whole table can be read, so that a missing picture ends in a
// load error and not in a half-filled list.
class PngPackageLoader : public ArtLoader {
public:
    PngPackageLoader(std::string path, std::string className)
        : ArtLoader(std::move(path), {}, fetch::pngPackage, loading().domain), className_(std::move(className))
    {
    }

protected:
    void opened() override
    {
        try {
            // The table is thrown away, as only the exception matters here. PngPackageFileList
            // reads it again when it takes the pictures.
            picturesOf(className_);
        } catch (const Error& error) {
            loader_->unload();
            return refuse(error.what());
        }
        accept();
    }

private:
    std::string className_;
};

} // namespace

void BaseDataFileList::init()
{
    loader_->addCallBack({this, &BaseDataFileList::loadComplete});
    loader_->on(LoaderEvent::LOAD_ERROR, this, &BaseDataFileList::failed);
}

void BaseDataFileList::addCallback(const ILoaderApi::DataDone& done)
{
    holders_.addOnce(done);
    // deliver() has already run for this file, so a late holder has to be called from here.
    if (info_) done(info_);
}

bool BaseDataFileList::removeCallback(const ILoaderApi::DataDone& done)
{
    holders_.remove(done);
    return holders_.empty();
}

void BaseDataFileList::loadComplete()
{
    const Bytes data = loader_->getData().bytes();
    if (!data.empty()) deliver(create<DataFileInfo>(loader_->path(), data));
}

void BaseDataFileList::deliver(Ref<DataFileInfo> info)
{
    // Stored before the holders are called, so that a holder added during the calls gets the file
    // too.
    info_ = std::move(info);
    holders_.call(info_);
}

void BaseDataFileList::dispose()
{
    loader_->dispose();
    // Emptied first, so that a second dispose() finds no pictures to free.
    const auto info = std::exchange(info_, nullptr);
    if (!info) return;
    for (const auto& picture : info->pictures)
        if (picture.bitmap) picture.bitmap->dispose();
}

DataFileList::DataFileList(const std::string& path, bool (*recognise)(const Bytes& file))
    : BaseDataFileList(dataLoader(path, recognise))
{
}

// A map can't be entered without its grid. So the player sees an error box, but only once, and the file is requested
// again and again until it comes.
void DataFileList::failed()
{
    constexpr int64_t longestPause = 60'000;

    // Marks the file as due. Without this, the loadOnce() that is scheduled below would do
    // nothing.
    BaseDataFileList::failed();
    // The pause still has its first value only at the first failure, because it is doubled below.
    // That keeps the error box from coming back.
    if (pause_ == FileRef::firstPause) alertFileError(loader_->path());
    cancel(std::exchange(again_, afterInGame(pause_, Callback<>(this, &DataFileList::loadOnce))));
    // The pause doubles up to the limit: 40,000 would become 60,000, not 80,000.
    pause_ = std::min(2 * pause_, longestPause);
}

PngPackageFileList::PngPackageFileList(const std::string& path, std::string_view layerType, int sex, int id)
    : PngPackageFileList(path, std::string(layerType) + sexCode(sex) + std::to_string(id))
{
}

PngPackageFileList::PngPackageFileList(const std::string& path, const std::string& className)
    : BaseDataFileList(create<PngPackageLoader>(path, className)), className_(className),
      taken_(create<DataFileInfo>(path))
{
}

void PngPackageFileList::load()
{
    // The names stay in the domain after an earlier download, so the pictures can be taken without
    // another request.
    if (loading().domain->has(className_))
        loadComplete();
    else
        BaseDataFileList::load();
}

void PngPackageFileList::loadComplete()
{
    try {
        table_ = picturesOf(className_);
    } catch (const Error& error) {
        trace(loader_->path() + ": " + error.what());
        return;
    }
    timer_->on(ev::timer, this, &PngPackageFileList::takeSome);
    timer_->start();
}

// Makes ten pictures per timer step, to spread the work. A table of 25 takes three steps of 10, 10
// and 5, and the third one delivers. Holders hear nothing before the list is complete.
void PngPackageFileList::takeSome()
{
    constexpr size_t picturesPerStep = 10;
    for (auto& picture : table_.take(picturesPerStep)) taken_->pictures.push_back(std::move(picture));
    if (!table_.empty()) return;
    timer_->stop();
    deliver(taken_);
}

void PngPackageFileList::dispose()
{
    // Stopped first, or takeSome() could go on making pictures for a list that is already disposed
    // of.
    timer_->stop();
    BaseDataFileList::dispose();
}

DisplayFileList::DisplayFileList(const std::string& path, std::string className)
    : BaseDataFileList(create<ModuleLoader>(path, ILoader::Complete(), 3)), className_(std::move(className))
{
}

void DisplayFileList::loadComplete()
{
    const auto picture = loading().domain->make<Bitmap>(className_);
    if (!picture) return;
    const auto info = create<DataFileInfo>(loader_->path());
    info->pictures.push_back({picture, picture->rect()});
    deliver(info);
}

void DataFileManager::get(const std::string& path, const ILoaderApi::DataDone& done,
                          const std::function<Ref<BaseDataFileList>()>& make)
{
    // `make` runs only for a path that has no entry, so the first request decides what kind of
    // file it is.
    if (!files_.contains(path)) files_[path] = make();
    // A reference of its own keeps the entry alive if a callback gives the file back and so erases
    // it from the map.
    const auto file = files_[path];
    // The holder is added before the load starts, so that it is there even if the load ends at
    // once.
    file->addCallback(done);
    file->loadOnce();
}

void DataFileManager::removeQuote(const std::string& path, const ILoaderApi::DataDone& done)
{
    const auto it = files_.find(path);
    if (it == files_.end() || !it->second->removeCallback(done)) return;
    const auto file = it->second;
    // The entry leaves the map before it is disposed of, so a new request for the path can't get
    // the freed file.
    files_.erase(it);
    file->dispose();
}
