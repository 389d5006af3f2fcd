#pragma once

#include "game/core/loader/HolderList.h"
#include "game/core/loader/ILoaderApi.h"
#include "game/core/loader/shared/PictureTable.h"
#include "game/core/loader/shared/SlotQueue.h"

// One frame package and its holders. Names are looked up in it alone: packages share them.
class PkgLoader : public QueuedLoader, public ITick {
public:
    PkgLoader(std::string path, std::string className, int priority)
        : QueuedLoader(std::move(path), fetch::framePackage, priority), className_(std::move(className))
    {
    }

    bool isForBattles = false;            // somebody has asked for it as such
    HolderList<Ref<PackageData>> waiting; // and, once it is in, holding
    HolderList<> waitingForFailure;
    // Before the package is in, a callback counts once; after that every request does.
    int quoteCount = 0;
    Ref<PackageData> data;

    // Takes some more frames.
    void update(int, double) override;
    void freeFrames();

protected:
    void opened() override;

private:
    void readHead();

    std::string className_;
    PictureTable table_;
};

// Frame packages: each is loaded once, shared by its holders, and freed when the last one lets go. One for battles
// stays without holders until the battle gives it back.
class PacckageLoaderManagerII : public SlotQueue<PkgLoader> {
public:
    PacckageLoaderManagerII() : SlotQueue(3) {}

    void getFile(const std::string& path, const std::string& className, ILoaderApi::PackageDone done, int priority,
                 int clearType, Callback<> failed, const Callback<>& immediate);
    // Of a package that is in, a call without a callback lets go of one holding, whoever's. A callback takes only its
    // own: it may be left from an earlier load of that path, which has failed or was freed.
    void removeAQuote(const std::string& path, const ILoaderApi::PackageDone& done, const Callback<>& failed);
    // Whoever holds it.
    void removeBattleQuote(const std::string& path);

private:
    void loaded(ILoader* loader);
    void failed(Event& error);
    void free(const Ref<PkgLoader>& file);
};
