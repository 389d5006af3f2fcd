/*
 * Repeats a failed request after growing pauses; the two loading functions wrap a call of the
 * loader API and pass the retry step to its LOAD_ERROR event.
 */
#include "game/core/loader/untilLoaded.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/clock/timers.h"
#include "game/core/loader/ILoaderApi.h"
#include "game/core/loader/PictureRef.h"

namespace {

void ask(const std::function<void(Fn failed)>& request, int64_t pause)
{
    // The next ask() runs only once `failed` was called and the pause is over. By then this call
    // has returned, so both lambdas hold copies.
    request([=] { afterInGame(pause, [=] { ask(request, 2 * pause); }); });
}

} // namespace

void askUntilLoaded(const std::function<void(Fn failed)>& request)
{
    ask(request, FileRef::firstPause);
}

void loadUiForGame(const std::string& path, const ILoader::Complete& done)
{
    askUntilLoaded([=](const Fn& failed) {
        // There is no loader when the art is loaded already.
        if (const auto loader = api().loaderAPI->loadUiSwf(path, done)) loader->on(LoaderEvent::LOAD_ERROR, failed);
    });
}

void loadForGame(const std::string& path, const ILoader::Complete& done, int tries)
{
    askUntilLoaded(
        [=](const Fn& failed) { api().loaderAPI->loadSwf(path, done, tries)->on(LoaderEvent::LOAD_ERROR, failed); });
}
