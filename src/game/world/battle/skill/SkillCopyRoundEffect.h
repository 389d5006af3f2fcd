#pragma once

#include "game/world/battle/skill/CallbackEffect.h"
#include "game/world/effect/BaseLoadEffect.h"

// Plays copies of one movie at several places of the screen, one started after the other. Reports when the last copy
// has started, and is over when all copies are.
class SkillCopyRoundEffect : public Container, public CallbackEffect, public ITick {
public:
    // `target` is a cell of the formation. When the effect's parameter "format" is "col", its x shifts the copies; when
    // it is "row", its y does.
    SkillCopyRoundEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo, Point target);

    void playEffect() override;
    // These act only once, and ignore the counts.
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
