#pragma once

#include "game/core/loader/HolderList.h"
#include "game/core/loader/ILoaderApi.h"
#include "game/core/loader/shared/SlotQueue.h"

// One picture and its holders.
class PicLoader : public QueuedLoader {
public:
    PicLoader(std::string path, int priority) : QueuedLoader(std::move(path), fetch::picture, priority) {}

    HolderList<Ref<Bitmap>> holders;
    HolderList<> waitingForFailure;
    bool isAhead = false; // somebody wants it loaded without holding it
    Ref<Bitmap> picture;

protected:
    void opened() override;
};

// Loads each picture once, shares it among its holders, and frees it when the last one has given it back.
class PicLoaderManager : public SlotQueue<PicLoader> {
public:
    PicLoaderManager() : SlotQueue(2) {}

    // Without a callback the picture is loaded ahead, and nobody holds it.
    void getFile(const std::string& path, const ILoaderApi::PictureDone& done, int priority, const Callback<>& failed);
    // Without a callback, a picture that waits in the queue is dropped unless somebody holds it.
    void removeAQuote(const std::string& path, const ILoaderApi::PictureDone& done);

private:
    void loaded(ILoader* loader);
    void failed(Event& error);
};
