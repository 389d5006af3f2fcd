#pragma once

#include "game/core/loader/HolderList.h"
#include "game/core/loader/ILoaderApi.h"
#include "game/core/loader/shared/PictureTable.h"
#include "game/core/loader/shared/SlotQueue.h"

// A frame package and its holders. Names are looked up in this package alone, because several packages use the same
// ones.
class PkgLoader : public QueuedLoader, public ITick {
public:
    PkgLoader(std::string path, std::string className, int priority)
        : QueuedLoader(std::move(path), fetch::framePackage, priority), className_(std::move(className))
    {
    }

    bool isForBattles = false;            // somebody has requested it for battles
    HolderList<Ref<PackageData>> waiting; // those who wait for the package; once it is loaded, its holders
    HolderList<> waitingForFailure;
    // How often the package is held. While it is loading, a callback counts only once; after that every request counts.
    int quoteCount = 0;
    Ref<PackageData> data;

    // Takes some more frames out of the table.
    void update(int, double) override;
    void freeFrames();

protected:
    void opened() override;

private:
    void readHead();

    std::string className_;
    PictureTable table_;
};

// Loads each frame package once, shares it among its holders, and frees it when the last one has given it back. A
// package for battles stays without holders until removeBattleQuote() frees it.
class PacckageLoaderManagerII : public SlotQueue<PkgLoader> {
public:
    PacckageLoaderManagerII() : SlotQueue(3) {}

    void getFile(const std::string& path, const std::string& className, ILoaderApi::PackageDone done, int priority,
                 int clearType, Callback<> failed, const Callback<>& immediate);
    // Gives a package back. Once the package is loaded, a call without `done` takes off one holding, no matter whose. A
    // call with `done` only takes off the holding of that callback: the callback may be left over from an earlier load
    // of the path, which has failed or was freed.
    void removeAQuote(const std::string& path, const ILoaderApi::PackageDone& done, const Callback<>& failed);
    // Frees a package for battles, no matter who holds it.
    void removeBattleQuote(const std::string& path);

private:
    void loaded(ILoader* loader);
    void failed(Event& error);
    void free(const Ref<PkgLoader>& file);
};
