#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Bitmap.h"

namespace ui {

// A number out of one picture for each digit, cut to what can be seen of it.
class BaseNumberPainter : public BitmapView, public virtual IDispose {
public:
    static constexpr Point ONE_NUMBER_SIZE_1{18, 23};
    static constexpr std::string_view PRE_FIX_1 = "shared.pubImage1";
    static constexpr std::string_view OLD_SOURCE = "qorv.ui.number"; // another name for the same digits

    // The pictures are named `preFix` and the digit; each stands in the middle of its cell. `dir` 0 is a row, 1 a
    // column; across it `alignType` 0 is top or left, 1 bottom or right, 2 the middle. Anything but digits changes
    // nothing.
    void render(std::string_view numbers, std::string_view preFix, Point oneNumberSize, int dir = 0, int alignType = 0,
                double gap = 0);
    void dispose() override;
};

} // namespace ui
