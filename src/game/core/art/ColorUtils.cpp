/*
 * Builds colour matrix filters and sets them as the whole filter list of an object.
 */
#include "game/core/art/ColorUtils.h"

Filter ColorUtils::grayMatrix()
{
    constexpr double r = 0.3086;
    constexpr double g = 0.6094;
    constexpr double b = 0.082;
    // The three equal rows make the channels equal. The weights add up to 1, so white stays white.
    return colorMatrix({r, g, b, 0, 0, r, g, b, 0, 0, r, g, b, 0, 0, 0, 0, 0, 1, 0});
}

void ColorUtils::setGray(DisplayObject& object, bool gray)
{
    object.setFilters(gray ? Filters{grayMatrix()} : Filters{});
}

void ColorUtils::setGreen(DisplayObject& object)
{
    // Red and blue drop to 0.4 of their value while green gains 30: (100, 100, 100) becomes (40,
    // 130, 40).
    object.setFilters({colorMatrix({0.4, 0, 0, 0, 0, 0, 1, 0, 0, 30, 0, 0, 0.4, 0, 0, 0, 0, 0, 1, 0})});
}

void ColorUtils::setFiltersNull(DisplayObject& object)
{
    object.setFilters({});
}
