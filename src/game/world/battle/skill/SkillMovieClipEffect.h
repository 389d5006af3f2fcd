#pragma once

#include "game/world/battle/skill/CallbackEffect.h"
#include "game/world/effect/MovieTemplateList.h"

namespace rt {
class Clip;
}

class ILoader;

// Plays the clip of an art package once, on the clip's own frames: it can't be paused, and never starts its follow-on
// effects. Without the clip its hits are reported as skipped; disposed of from outside it reports nothing more.
class SkillMovieClipEffect : public Dispatcher, public CallbackEffect {
public:
    SkillMovieClipEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo);
    ~SkillMovieClipEffect() override;

    // Loads the package and plays its clip. The arguments have no effect.
    void play(int clearType = 1, int clearTime = 2147483647, int priority = 3);
    void playEffect() override { play(); }
    void doNextEffectCallBack(int times = 1, bool clearCallBack = true) override;
    void pause() override {}
    void resume() override {}
    void doScaleX(bool mirrored) override;
    void dispose() override;

private:
    struct Art;

    void loaded(ILoader* loader);
    void skip();
    void hit() { doCallback(false); }
    void end() { dispose(); }

    MovieRef movie_;
    Ref<Art> art_; // until it has finished
    Ref<Clip> clip_;
    bool mirrored_ = false;
};
