#pragma once

#include "runtime/display/DisplayObject.h"
#include "runtime/display/Pixels.h"

#include <cairo.h>
#include <memory>
#include <optional>
#include <vector>

namespace rt {

// What masks and clipping windows leave: whole pixels of the target, and of these only what `shape` covers.
struct Clip {
    Rect area;
    std::shared_ptr<cairo_surface_t> shape; // alpha only, 0 or 255; none covers everything
    Point shapeAt;
};

// A picture, or one colour, on its way onto another picture.
struct Sprite {
    PixelsRef pixels;
    uint32_t fill = 0; // premultiplied, where there are no pixels
    Matrix matrix;     // from its pixels to the target's
    ColorTransform color;
    BlendMode blend = BlendMode::normal;
    bool smooth = false;
    Clip clip;
};

// Neither turned nor skewed; mirrored counts.
bool upright(const Matrix& matrix);
// Sums of fractions end a hair beside the half now and then; neighbours must still go to the same side.
double nearestPixel(double place);

// Whole pixels that a picture covers through a matrix. An upright one goes to the nearest, so that neighbours neither
// gape nor overlap.
Rect coveredPixels(const Pixels& pixels, const Matrix& matrix);

// Draws the sprites in order inside `areas` of the target, after filling these with `ground` if there is one. Large
// areas are shared out to all cores.
void composite(Pixels& target, const std::vector<Sprite>& sprites, const std::vector<Rect>& areas,
               std::optional<uint32_t> ground = {});

} // namespace rt
