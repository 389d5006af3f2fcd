/*
 * Plays a skill as a movie clip from a loaded package, driven by the clip's own frame events.
 * play() enters the effect in the list of playing ones and requests the package, loaded() places
 * the clip and hooks the callback frames and the last frame, and dispose() undoes this and emits
 * the completion event. A missing movie, a failed load or an unusable clip goes through skip(),
 * which reports before disposing.
 */
#include "game/world/battle/skill/SkillMovieClipEffect.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/art/AssetUtil.h"
#include "game/core/common/PerGame.h"
#include "game/core/loader/ILoaderApi.h"
#include "runtime/base/lists.h"
#include "runtime/event/types.h"
#include "runtime/package/Clip.h"

// A package, for all effects that play it: their requests share one load, which fills one domain.
struct SkillMovieClipEffect::Art : Object {
    // Runs when the last effect using the package lets go of it.
    ~Art() override
    {
        for (const auto& loader : loaders) loader->dispose();
    }

    const Ref<Domain> domain = Domain::child();
    std::vector<Ref<ILoader>> loaders;
};

namespace {

// Keeps the effects alive that play: they are on no clock, and may have no other owner.
PerGame<std::vector<Ref<SkillMovieClipEffect>>> playing;

} // namespace

SkillMovieClipEffect::SkillMovieClipEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo)
    : CallbackEffect(effectInfo), movie_(std::move(movie))
{
}

SkillMovieClipEffect::~SkillMovieClipEffect() = default;

void SkillMovieClipEffect::play(int, int, int)
{
    const Ref held(this);
    // An effect that plays already isn't loaded again; its clip only joins the layer once more.
    if (holds(playing(), this)) {
        if (clip_ && layer_) layer_->add(clip_);
        return;
    }
    finished_ = false;
    playing->push_back(held);
    if (!movie_) return skip();

    const std::string path = movie_->packagePath();
    // Testing art_ first passes over this effect and those without a movie, as art_ is set only
    // after that check.
    const auto twin = std::ranges::find_if(
        playing(), [&](const auto& other) { return other->art_ && other->movie_->packagePath() == path; });
    // Held locally, because the effect may end inside loadSwf(), and dispose() then clears art_
    // while the loader must still be stored.
    const auto art = twin == playing->end() ? create<Art>() : (*twin)->art_;
    art_ = art;
    const auto loader = api().loaderAPI->loadSwf(path, {this, &SkillMovieClipEffect::loaded}, 1, art->domain);
    art->loaders.push_back(loader);
    loader->on(LoaderEvent::LOAD_ERROR, this, &SkillMovieClipEffect::skip);
}

void SkillMovieClipEffect::loaded(ILoader* loader)
{
    if (finished_ || clip_) return;
    clip_ = cast<Clip>(AssetUtil::getDomainAsset(movie_->picPath, loader->getDomain()));
    if (!clip_ || clip_->frames() < 2) return skip(); // a still picture would never reach its end
    // Frames count from 0: a clip of 20 ends at 19.
    const int lastFrame = clip_->frames() - 1;
    clip_->move(movie_->xoffset, movie_->yoffset);
    // Applies a mirroring that was set before there was a clip.
    doScaleX(mirrored_);
    for (const int frame : effectInfo_.callbackFrames)
        clip_->onFrame(frame, Callback<>(this, &SkillMovieClipEffect::hit));
    clip_->onFrame(lastFrame, Callback<>(this, &SkillMovieClipEffect::end));
    if (layer_) layer_->add(clip_);
    // A new clip has entered its first frame already.
    if (holds(effectInfo_.callbackFrames, 0)) hit();
}

void SkillMovieClipEffect::skip()
{
    if (finished_) return;
    // One report stands for all callback frames; with three of them, `times` is 3.
    doCallback(true, static_cast<int>(effectInfo_.callbackFrames.size()), true);
    dispose();
}

void SkillMovieClipEffect::doNextEffectCallBack(int times, bool clearCallBack)
{
    CallbackEffect::doNextEffectCallBack(times, clearCallBack);
}

void SkillMovieClipEffect::doScaleX(bool mirrored)
{
    mirrored_ = mirrored;
    if (clip_) clip_->setScaleX(mirrored ? -1 : 1);
}

void SkillMovieClipEffect::dispose()
{
    if (std::exchange(finished_, true)) return;
    // The list of playing effects may hold the last reference, which is erased below before the
    // event goes out.
    const Ref held(this);
    if (const auto clip = std::exchange(clip_, nullptr)) {
        clip->stop();
        clip->removeFromParent();
    }
    art_ = nullptr;
    // Disposing alone reports nothing, so skip() has to report first.
    report_ = nullptr;
    std::erase(playing(), this);
    emit(ev::complete);
}
