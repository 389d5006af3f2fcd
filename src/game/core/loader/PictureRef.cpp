#include "game/core/loader/PictureRef.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/clock/timers.h"
#include "game/core/loader/ILoaderApi.h"

namespace {

// A site may lack hundreds of files for ever: asking again waits until nothing else does.
constexpr int priorityAfterFailure = std::numeric_limits<int>::max();

} // namespace

void FileRef::release()
{
    if (const auto giveBack = std::exchange(giveBack_, nullptr)) giveBack();
}

void FileRef::replace(const std::function<void()>& ask, std::function<void()> giveBack)
{
    const auto earlier = std::exchange(giveBack_, std::move(giveBack));
    ask();
    if (earlier) earlier();
}

void FileRef::later(int64_t pause, std::function<void()> load)
{
    giveBack_ = [timer = afterInGame(pause, std::move(load))] { cancel(timer); };
}

void PictureRef::load(const std::string& path, std::function<void(Ref<Bitmap>)> show, int priority, int64_t pause)
{
    const auto loaders = api().loaderAPI;
    const ILoaderApi::PictureDone done(show);
    const auto held = std::make_shared<bool>(true);
    const auto failed = [=, this, show = std::move(show)] {
        if (*held) later(pause, [=, this] { load(path, show, priorityAfterFailure, 2 * pause); });
    };
    replace([&] { loaders->getPicFile(path, done, priority, failed); },
            [loaders, path, done, held] {
                *held = false;
                loaders->removeAQuote(path, done);
            });
}

void PackageRef::load(const std::string& path, const std::string& className, std::function<void(Ref<PackageData>)> show,
                      int priority, int clearType, const Callback<>& failed, const Callback<>& immediate, int64_t pause)
{
    const auto loaders = api().loaderAPI;
    const ILoaderApi::PackageDone done(show);
    // `held` is true until this object gives the package back or gets another answer than `show`. It keeps a package
    // from being given back twice, which would take it from somebody who has loaded it since. It also keeps a failure
    // from being answered after release().
    const auto held = std::make_shared<bool>(true);
    const auto withoutHold = [&held](const Callback<>& answer) -> Callback<> {
        return [held, answer] {
            if (std::exchange(*held, false)) answer();
        };
    };
    const auto again = [=, this, show = std::move(show)] {
        later(pause,
              [=, this] { load(path, className, show, priorityAfterFailure, clearType, {}, immediate, 2 * pause); });
    };
    const auto onFailure = withoutHold(failed ? failed : again);
    const auto onUnseen = immediate ? withoutHold(immediate) : nullptr;
    replace([&] { loaders->getPackageFile(path, className, done, priority, clearType, onFailure, onUnseen); },
            [loaders, path, done, onFailure, held] {
                if (std::exchange(*held, false)) loaders->removePackageAQuote(path, done, onFailure);
            });
}
