#pragma once

#include "game/core/common/game.h"

// Returns HTML that shows the text in this colour and, unless it is 0, this size. The text is taken as markup, so
// escape names first.
std::string fontRun(std::string_view text, uint32_t colour, int size = 0);

// Packs the point of the stage where a link was clicked into one number, x × 100000 + y. The link's record has room for
// no more.
namespace ClickPoint {

// Rounds to whole pixels. A point above the stage counts as on its edge.
int encode(Point point);
Point decode(int code);

} // namespace ClickPoint
