#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Bitmap.h"

namespace ui {

// Shows a number with one picture for each digit. Transparent borders are cut off.
class BaseNumberPainter : public BitmapView, public virtual IDispose {
public:
    static constexpr Point ONE_NUMBER_SIZE_1{18, 23};
    static constexpr std::string_view PRE_FIX_1 = "shared.pubImage1";
    static constexpr std::string_view OLD_SOURCE = "qorv.ui.number"; // an older name for the digits of PRE_FIX_1

    // Draws the number. A picture's name is `preFix` and the digit; each picture stands in the middle of its cell.
    // `dir`: 0 for a row, 1 for a column.
    // `alignType`: where the digits stand across that direction: 0 top or left, 1 bottom or right, 2 the middle.
    // A text that isn't all digits changes nothing.
    void render(std::string_view numbers, std::string_view preFix, Point oneNumberSize, int dir = 0, int alignType = 0,
                double gap = 0);
    void dispose() override;
};

} // namespace ui
