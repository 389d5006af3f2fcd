#pragma once

#include "game/world/effect/auras.h"

#include <optional>

class FigurePlayerInfo;

// The auras of whole suits around the large figure of a sheet. Offsets are from the figure's position.
namespace sheetAuras {

inline constexpr Point strengthOffset{250, 138};
// None for a career without a figure. The men of the first career stand differently from view to view.
std::optional<Point> godcastOffset(const FigurePlayerInfo& player, Point ofFirstCareerMale);

// None for a level without a suit. The caller adds, places and plays them.
Ref<StrengthEffect> strength(int level);
Ref<GodcastEffect> godcast(int level);

} // namespace sheetAuras
