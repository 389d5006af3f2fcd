#pragma once

#include "game/world/battle/skill/CallbackEffect.h"
#include "game/world/effect/BaseLoadEffect.h"

// One movie in several places of the screen, one copy after the other. It reports when the last one has started, and
// finishes when all are over.
class SkillCopyRoundEffect : public Container, public CallbackEffect, public ITick {
public:
    // `target` is a cell of the formation: the format "col" shifts the copies by its x, "row" by its y.
    SkillCopyRoundEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo, Point target);

    void playEffect() override;
    // Both act once, whatever the counts.
    void doCallback(bool isSkip, int times = 1, bool clearCallBack = false) override;
    void doNextEffectCallBack(int times = 1, bool clearCallBack = false) override;
    void pause() override;
    void resume() override;
    void doScaleX(bool mirrored) override { setScaleX(mirrored ? -1 : 1); }
    void update(int times, double dt) override;
    void dispose() override;

private:
    struct Copy {
        int startFrame = 0;
        Point at;
        Ref<BaseLoadEffect> effect; // from playEffect() until this copy is over
    };

    void copyOver(Event& event);
    void endCopies();

    MovieRef movie_;
    std::vector<Copy> copies_;
    size_t next_ = 0;
    int frame_ = 0;
};
