#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Container.h"
#include "runtime/text/TextField.h"

namespace ui {

// A line across a panel. A width or height of −1 is the picture's own.
class MCacheSplit2Line : public BitmapView {
public:
    explicit MCacheSplit2Line(double width = -1, double height = -1);
};

class MCacheSplit3Line : public BitmapView {
public:
    explicit MCacheSplit3Line(double alpha = 1);
};

// A panel's title: a picture, a text in the middle of 100 pixels, or both.
class MCacheTitle1 : public Container {
public:
    explicit MCacheTitle1(std::string_view label = {}, const Ref<DisplayObject>& displayTitle = nullptr);

    // Returns nullptr for a title without a text.
    TextField* label() const { return label_.get(); }

private:
    Ref<TextField> label_;
};

} // namespace ui
