#pragma once

#include "game/core/common/game.h"

// A stretch of marked-up text in that colour and, unless it is 0, size. The text is markup: escape names first.
std::string fontRun(std::string_view text, uint32_t colour, int size = 0);

// Where on the stage a link was clicked, as the one number that its record has room for: x × 100000 + y.
namespace ClickPoint {

// To the nearest whole pixels. A point above the stage counts as on its edge.
int encode(Point point);
Point decode(int code);

} // namespace ClickPoint
