/*
 * Draws clips into sheets and wraps the sheets in movies or factories. Drawing goes through
 * doRemance() or doTimeRemance(), which release the clip after the last frame. The layout info
 * outlives the clip, so movies can still be built from the parameter afterwards. Movies made by
 * one call share one sheet.
 */
#include "game/core/art/MovieManager.h"

#include "game/core/clock/timers.h"
#include "runtime/event/types.h"

Ref<BaseMovieWrapper> BDMovieWrapperFactory::getMovie() const
{
    if (!sheet_) return nullptr;
    auto movie = create<BaseMovieWrapper>(sheet_, info_);
    movie->gotoAndStop(1);
    return movie;
}

Ref<Bitmap> MovieManager::doRemance(const Ref<RemanceParam>& param)
{
    auto sheet = param->makeSheet();
    for (int frame = 1; frame <= param->getMovieWrapperInfo().totalFrames; ++frame) param->drawFrame(*sheet, frame);
    param->dispose();
    return sheet;
}

Ref<Bitmap> MovieManager::doTimeRemance(const Ref<RemanceParam>& param, int tick, int tickFrame)
{
    auto sheet = param->makeSheet();
    const int frames = param->getMovieWrapperInfo().totalFrames;
    // A count below 1 would divide by zero in the next statement and draw nothing.
    tickFrame = std::max(tickFrame, 1);
    // Rounds up so that a last, partly filled batch gets its own tick: 25 frames at 10 a tick need
    // 3 ticks.
    const auto timer = timerInGame(tick, (frames + tickFrame - 1) / tickFrame);
    // The handler holds its own references to the parameter and the sheet, and `next` carries the
    // position from tick to tick.
    timer->on(ev::timer, [param, sheet, tickFrame, frames, next = 1]() mutable {
        for (int n = 0; n < tickFrame && next <= frames; ++n) param->drawFrame(*sheet, next++);
        if (next > frames) param->dispose();
    });
    timer->start();
    return sheet;
}

Ref<BaseMovieWrapper> MovieManager::getMovieWrapperByParam(const Ref<RemanceParam>& param)
{
    return create<BaseMovieWrapper>(doRemance(param), param->getMovieWrapperInfo());
}

std::vector<Ref<BaseMovieWrapper>> MovieManager::createMoviesByParam(int count, const Ref<RemanceParam>& param)
{
    const auto sheet = doRemance(param);
    std::vector<Ref<BaseMovieWrapper>> movies;
    for (; count > 0; --count) movies.push_back(create<BaseMovieWrapper>(sheet, param->getMovieWrapperInfo()));
    return movies;
}

Ref<BDMovieWrapperFactory> MovieManager::getBDMovieWrapperFactory(const Ref<RemanceParam>& param, bool isTimer,
                                                                  int tick, int tickFrame)
{
    // With a timer, the factory is returned while cells are still undrawn. Its movies share the
    // sheet that the timer fills.
    const auto sheet = isTimer ? doTimeRemance(param, tick, tickFrame) : doRemance(param);
    return create<BDMovieWrapperFactory>(sheet, param->getMovieWrapperInfo());
}
