/*
 * Loads single pictures through a slot queue and shares one bitmap among the holders of a path.
 * getFile() answers from a finished picture, joins a pending load, or queues a new loader.
 * opened() gets the bitmap out of the loaded content, and loaded() passes it on, or disposes of it
 * when nobody wants it any more.
 */
#include "game/core/loader/shared/PicLoaderManager.h"

#include "runtime/display/Bitmap.h"
#include "runtime/package/Package.h"

void PicLoader::opened()
{
    const auto content = loader_->content();
    if (const auto* view = cast<BitmapView>(content)) {
        picture = view->bitmap();
    } else if (content) {
        // Content that isn't a plain bitmap is drawn into a new one of its size, so holders get a
        // Bitmap in either case.
        picture = Bitmap::make(content->width(), content->height());
        if (picture) picture->draw(*content);
    }
    // Covers both missing content and a bitmap that couldn't be made.
    if (!picture) return refuse("nothing in it to be seen");
    std::exchange(loader_, nullptr)->unload();
    accept();
}

void PicLoaderManager::getFile(const std::string& path, const ILoaderApi::PictureDone& done, int priority,
                               const Callback<>& failed)
{
    if (const auto file = finished(path)) {
        file->holders.add(done);
        return done(file->picture);
    }
    auto file = pending(path);
    const bool isNew = !file;
    if (isNew) file = create<PicLoader>(path, priority);
    file->holders.addOnce(done);
    file->waitingForFailure.addOnce(failed);
    // A request without a callback sets the mark, which lets loaded() keep the picture although it
    // has no holder.
    file->isAhead |= !done;
    if (!isNew) return;
    file->addCallBack({this, &PicLoaderManager::loaded});
    file->on(LoaderEvent::LOAD_ERROR, this, &PicLoaderManager::failed);
    add(file);
}

void PicLoaderManager::loaded(ILoader* loader)
{
    const Ref<PicLoader> file(static_cast<PicLoader*>(loader));
    const bool isWanted = file->isAhead || !file->holders.empty();
    finish(file, isWanted);
    if (!isWanted) file->picture->dispose();
    file->waitingForFailure = {}; // they would hold their owners as long as it stays
    file->holders.call(file->picture);
}

void PicLoaderManager::failed(Event& error)
{
    const Ref<PicLoader> file(static_cast<PicLoader*>(error.target()));
    end(file);
    file->waitingForFailure.call();
}

void PicLoaderManager::removeAQuote(const std::string& path, const ILoaderApi::PictureDone& done)
{
    if (const auto file = pending(path)) {
        file->holders.remove(done);
        // A holder that leaves doesn't cancel a load that was also requested ahead; a call without
        // a callback does, if no holder is left.
        if (file->holders.empty() && (!done || !file->isAhead)) dropWaiting(file);
    }
    if (const auto file = finished(path)) {
        file->holders.remove(done);
        // The mark for loading ahead no longer counts here: a finished picture is freed as soon as
        // it has no holder.
        if (!file->holders.empty()) return;
        file->picture->dispose();
        forget(path);
    }
}
