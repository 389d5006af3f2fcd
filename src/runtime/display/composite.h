#pragma once

#include "runtime/display/DisplayObject.h"
#include "runtime/display/Pixels.h"

#include <cairo.h>
#include <memory>
#include <optional>
#include <vector>

namespace rt {

// What masks and clipping windows leave visible: whole pixels of the target, and of these only what `shape` covers.
struct Clip {
    Rect area;
    std::shared_ptr<cairo_surface_t> shape; // alpha only, 0 or 255; none covers everything
    Point shapeAt;
};

// A picture, or a single colour, that is to be put onto another picture.
struct Sprite {
    PixelsRef pixels;
    uint32_t fill = 0; // premultiplied, where there are no pixels
    Matrix matrix;     // from its pixels to the target's
    ColorTransform color;
    BlendMode blend = BlendMode::normal;
    bool smooth = false;
    Clip clip;
};

// True when the matrix neither turns nor skews. It may mirror.
bool upright(const Matrix& matrix);
// Rounds a place to a pixel. Sums of fractions now and then end a hair beside the half; neighbours must still go to the
// same side.
double nearestPixel(double place);

// The whole pixels that a picture covers through a matrix. Edges of an upright picture go to the nearest pixel, so that
// neighbours neither gape nor overlap.
Rect coveredPixels(const Pixels& pixels, const Matrix& matrix);

// Draws the sprites in order inside `areas` of the target, after filling these with `ground` if it is given. Large
// areas are shared out to all cores.
void composite(Pixels& target, const std::vector<Sprite>& sprites, const std::vector<Rect>& areas,
               std::optional<uint32_t> ground = {});

} // namespace rt
