/*
 * Loads frame packages through a slot queue, turns them into frames over several ticks, and keeps
 * count of their holders. getFile() answers from a finished package, joins a pending load, or
 * queues a new loader. That loader reads the table in opened(), makes the frames in update(), and
 * is then accepted, after which loaded() calls those who wait. The holder count and the battle
 * mark decide together whether the frames stay or are freed.
 */
#include "game/core/loader/shared/PacckageLoaderManagerII.h"

#include "game/core/common/types/EffectType.h"
#include "game/core/loader/LoaderState.h"
#include "runtime/base/numbers.h"
#include "runtime/package/Package.h"

void PkgLoader::opened()
{
    try {
        readHead();
    } catch (const Error& error) {
        return refuse(error.what());
    }
    // The tick starts only after the head has been read, so a broken table is refused before any
    // frame is made.
    loading().tickManager->addTick(this);
}

void PkgLoader::readHead()
{
    const auto package = loader_->package();
    const auto head = package ? package->make(className_) : nullptr;
    if (!head) throw BadData("no data " + className_);
    data = create<PackageData>(path());
    ByteReader table(head->property("data").bytes());
    // Here the prefix comes first and the count has two bytes.
    const std::string prefix = table.text();
    const int count = table.u16();
    table_ = PictureTable(table, prefix, count, [&](const std::string& name) { return package->find(name); });

    const auto actions = head->property("actionFrame").record();
    if (!actions) return;
    // `frameDic` gets a value only when the package has a record of actions. Actions whose value
    // isn't a list are left out.
    auto& frames = data->frameDic.emplace();
    for (const auto& [action, value] : *actions)
        if (const auto indices = value.list())
            for (const auto& index : *indices) frames[toInt(action)].push_back(index.toInt());
}

// Makes up to 20 frames per tick, so 45 frames take three ticks of 20, 20 and 5.
void PkgLoader::update(int, double)
{
    constexpr size_t framesPerTick = 20;
    for (const auto& [bitmap, area] : table_.take(framesPerTick))
        data->datas.push_back(bitmap ? create<PacckageFileData>(bitmap, area.x, area.y) : nullptr);
    if (!table_.empty()) return;
    loading().tickManager->removeTick(this);
    // The table refers to classes of the package, so it is emptied before the package is unloaded.
    table_ = {};
    std::exchange(loader_, nullptr)->unload();
    accept();
}

void PkgLoader::freeFrames()
{
    for (const auto& frame : data->datas)
        if (frame) frame->dispose();
}

void PacckageLoaderManagerII::getFile(const std::string& path, const std::string& className,
                                      ILoaderApi::PackageDone done, int priority, int clearType, Callback<> failed,
                                      const Callback<>& immediate)
{
    // A caller with `immediate` doesn't wait for a package that isn't there yet: it is told at
    // once, and its other callbacks are dropped. The package is still requested, for later use.
    if (immediate && !wasFinished(path)) {
        immediate();
        done = {};
        failed = {};
    }
    const bool isForBattles = clearType == EffectClearType::BATTLE_EFFECT;
    if (const auto file = finished(path)) {
        // The mark is only ever added, so a later request of another kind doesn't take it away.
        file->isForBattles |= isForBattles;
        // If one callback asks twice while the package is loading, the count is 1; two more
        // requests after that make it 3.
        if (done) ++file->quoteCount;
        file->waiting.add(done);
        return done(file->data);
    }
    auto file = pending(path);
    const bool isNew = !file;
    if (isNew) file = create<PkgLoader>(path, className, priority);
    file->isForBattles |= isForBattles;
    if (file->waiting.addOnce(done)) ++file->quoteCount;
    file->waitingForFailure.addOnce(failed);
    // Only a new loader gets the handlers below. Adding them again for a pending one would run
    // loaded() more than once.
    if (!isNew) return;
    file->addCallBack({this, &PacckageLoaderManagerII::loaded});
    file->on(LoaderEvent::LOAD_ERROR, this, &PacckageLoaderManagerII::failed);
    add(file);
}

void PacckageLoaderManagerII::loaded(ILoader* loader)
{
    const Ref<PkgLoader> file(static_cast<PkgLoader*>(loader));
    // Nobody may hold the package by now, for instance when it was requested without a callback.
    // Its frames are then freed at once, unless it is for battles.
    const bool isHeld = file->quoteCount > 0 || file->isForBattles;
    finish(file, isHeld);
    if (!isHeld) file->freeFrames();
    file->waitingForFailure = {}; // they would hold their owners as long as it stays
    file->waiting.call(file->data);
}

void PacckageLoaderManagerII::failed(Event& error)
{
    const Ref<PkgLoader> file(static_cast<PkgLoader*>(error.target()));
    end(file);
    file->waitingForFailure.call();
}

void PacckageLoaderManagerII::removeAQuote(const std::string& path, const ILoaderApi::PackageDone& done,
                                           const Callback<>& failed)
{
    if (const auto file = pending(path)) {
        // The count falls only if the callback was really waiting, so that a stray call can't take
        // away somebody else's holding.
        if (file->waiting.remove(done)) --file->quoteCount;
        file->waitingForFailure.remove(failed);
        if (file->quoteCount > 0 || file->isForBattles) return;
        dropWaiting(file);
        giveSlotBack(file);
    } else if (const auto file = finished(path)) {
        const bool isHolder = file->waiting.remove(done);
        if (done && !isHolder && file->quoteCount > 0) return;
        // With a count of 2, the first call leaves 1 and the package stays; the second leaves 0
        // and frees it, unless it is for battles.
        if (--file->quoteCount <= 0 && !file->isForBattles) free(file);
    }
}

void PacckageLoaderManagerII::removeBattleQuote(const std::string& path)
{
    if (const auto file = pending(path)) {
        dropWaiting(file);
        giveSlotBack(file);
    } else if (const auto file = finished(path)) {
        free(file);
    }
}

void PacckageLoaderManagerII::free(const Ref<PkgLoader>& file)
{
    file->freeFrames();
    // Callers keep their own reference to the file, so its path can still be read while the entry
    // is being removed.
    forget(file->path());
}
