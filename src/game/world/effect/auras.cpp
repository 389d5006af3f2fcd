/*
 * Scales equipment glows about their middle. The constructors choose the movie and the `high` flag
 * from a template, play() sets the scale before the base effect starts, and setToPos() shifts the
 * position to make up for the scale.
 */
#include "game/world/effect/auras.h"

#include "game/features/equip/GodcastTables.h"
#include "game/features/equip/StrengthenTables.h"

void AuraEffect::play(int clearType, int priority)
{
    setScaleX(scale_.x);
    setScaleY(scale_.y);
    BaseLoadEffect::play(clearType, priority);
}

void AuraEffect::setToPos()
{
    constexpr int risesAtStep = 10;
    const double rise = high_ && currentFrame_ >= risesAtStep ? 10 : 0;
    const Rect picture = getDataBD()->rect();
    BaseEffect::setToPos(); // NOLINT(bugprone-parent-virtual-call): an aura is never mirrored
    // A picture 100 wide at scale 0.8 moves right by 50 * 0.2 = 10, so its middle stays at 50. At
    // scale 1 both shifts, with the rise, are 0.
    setX(x() + picture.width / 2 * (1 - scale_.x));
    setY(y() + (picture.height / 2 + rise) * (1 - scale_.y));
}

GodcastEffect::GodcastEffect(const GodcastAdditionTemplateInfo& addition, double xScale, double yScale, bool isBig)
    : AuraEffect(isBig ? addition.effectStandId : addition.effectSitId, addition.godcastLv > 1, {xScale, yScale})
{
}

StrengthEffect::StrengthEffect(const StrengthenAdditionTemplateInfo& addition, double xScale, double yScale)
    : AuraEffect(addition.effectStandId, addition.strengthLv > 9, {xScale, yScale})
{
}
