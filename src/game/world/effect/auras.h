#pragma once

#include "game/world/effect/BaseLoadEffect.h"

// The glow of well-made equipment over a figure. Scaled, it keeps its middle.
class AuraEffect : public BaseLoadEffect {
public:
    void play(int clearType = EffectClearType::NORMAL_EFFECT, int priority = 1) override;

protected:
    // The art of a `high` level rises in the second part of its pass.
    AuraEffect(int movieId, bool high, Point scale)
        : BaseLoadEffect(MovieTemplateList::getMovie(movieId)), high_(high), scale_(scale)
    {
    }

    void setToPos() override;

private:
    bool high_;
    Point scale_;
};

class GodcastEffect : public AuraEffect {
public:
    // Of a GodcastAdditionTemplateInfo. The small one is for a seated figure.
    template <class Addition>
    explicit GodcastEffect(const Addition& addition, double xScale = 1, double yScale = 1, bool isBig = true)
        : AuraEffect(isBig ? addition.effectStandId : addition.effectSitId, addition.godcastLv > 1, {xScale, yScale})
    {
    }
};

class StrengthEffect : public AuraEffect {
public:
    // Of a StrengthenAdditionTemplateInfo.
    template <class Addition>
    explicit StrengthEffect(const Addition& addition, double xScale = 1, double yScale = 1)
        : AuraEffect(addition.effectStandId, addition.strengthLv > 9, {xScale, yScale})
    {
    }
};
