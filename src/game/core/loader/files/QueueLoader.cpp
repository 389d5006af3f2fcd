/*
 * Works through a list of loaders by calling loadSync() again whenever one is done; the call that
 * finds the list empty runs the queue's own callbacks. An error is only passed on, so the
 * remaining loaders wait until dispose().
 */
#include "game/core/loader/files/QueueLoader.h"

QueueLoader::QueueLoader(std::vector<Ref<ILoader>> loaders, Complete done)
    : waiting_(std::make_move_iterator(loaders.begin()), std::make_move_iterator(loaders.end()))
{
    addCallBack(std::move(done));
}

void QueueLoader::addCallBack(Complete done)
{
    if (done) callbacks_.push_back(std::move(done));
}

void QueueLoader::loadSync()
{
    if (waiting_.empty()) {
        // The list is emptied before the calls, so a callback that calls loadSync() again doesn't
        // run them twice.
        for (const auto& done : std::exchange(callbacks_, {})) done(this);
        return;
    }
    const auto next = std::move(waiting_.front());
    waiting_.pop_front();
    // This callback keeps the queue alive while one of its loaders is under way.
    next->addCallBack([self = Ref(this)](ILoader* loader) { self->loaded(loader); });
    next->on(LoaderEvent::LOAD_ERROR, this, &QueueLoader::failed);
    next->loadSync();
}

void QueueLoader::loaded(ILoader* loader)
{
    loadSync();
    loader->dispose();
}

void QueueLoader::failed(LoaderEvent& error)
{
    emit(LoaderEvent(LoaderEvent::LOAD_ERROR, error.data));
}

void QueueLoader::dispose()
{
    for (const auto& loader : std::exchange(waiting_, {})) loader->dispose();
    callbacks_.clear();
}
