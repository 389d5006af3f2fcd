#pragma once

#include "game/core/common/types/EffectType.h"
#include "game/world/effect/BaseLoadEffect.h"

struct GodcastAdditionTemplateInfo;
struct StrengthenAdditionTemplateInfo;

// The glow of well-made equipment over a figure. A scaled glow keeps its middle.
class AuraEffect : public BaseLoadEffect {
public:
    void play(int clearType = EffectClearType::NORMAL_EFFECT, int priority = 1) override;

protected:
    // With `high` the art rises in the second part of its pass.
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
    // `isBig` is false for a seated figure.
    explicit GodcastEffect(const GodcastAdditionTemplateInfo& addition, double xScale = 1, double yScale = 1,
                           bool isBig = true);
};

class StrengthEffect : public AuraEffect {
public:
    explicit StrengthEffect(const StrengthenAdditionTemplateInfo& addition, double xScale = 1, double yScale = 1);
};
