#pragma once

#include "game/world/effect/auras.h"

#include <optional>

class FigurePlayerInfo;

// The auras of whole suits around the large figure of a sheet. Offsets are from the figure's position.
namespace sheetAuras {

inline constexpr Point strengthOffset{250, 138};
// Returns none for a career without a figure. `ofFirstCareerMale` is used for men of the first career, who stand
// differently from view to view.
std::optional<Point> godcastOffset(const FigurePlayerInfo& player, Point ofFirstCareerMale);

// These return nullptr for a level without a suit. The caller adds, places and plays the aura.
Ref<StrengthEffect> strength(int level);
Ref<GodcastEffect> godcast(int level);

} // namespace sheetAuras
