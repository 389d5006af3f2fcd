/*
 * Builds HTML font runs, and packs a clicked point into one integer that decode() splits again.
 */
#include "game/core/text/markupText.h"

#include "runtime/base/numbers.h"

namespace {

constexpr double perX = 100'000;

} // namespace

std::string fontRun(std::string_view text, uint32_t colour, int size)
{
    const std::string sized = size != 0 ? " size='" + std::to_string(size) + "'" : "";
    return "<font color='#" + hexText(colour) + "'" + sized + ">" + std::string(text) + "</font>";
}

int ClickPoint::encode(Point point)
{
    // (12.4, 30.6) becomes 1200031, and decode() returns (12, 31). A y of 100000 or more would
    // spill into x.
    return toInt32(std::round(point.x) * perX + std::max(std::round(point.y), 0.0));
}

Point ClickPoint::decode(int code)
{
    const double x = std::floor(code / perX);
    return {x, code - x * perX};
}
