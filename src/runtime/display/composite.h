#pragma once

#include "runtime/display/DisplayObject.h"
#include "runtime/display/Pixels.h"

#include <cairo.h>
#include <memory>
#include <optional>
#include <vector>

namespace rt {

// What masks and clipping windows leave visible of a sprite: the pixels of the target within `area` that `shape`
// covers.
struct VisiblePart {
    Rect area;
    std::shared_ptr<cairo_surface_t> shape; // alpha only, 0 or 255; none covers everything
    Point shapeAt;                          // position of `shape` in the target
};

// A picture, or a single colour, that is to be put onto another picture.
struct Sprite {
    PixelsRef pixels;
    uint32_t fill = 0; // the colour when there are no pixels, premultiplied
    Matrix matrix;     // from its pixels to the target's
    ColorTransform color;
    BlendMode blend = BlendMode::normal;
    bool smooth = false;
    VisiblePart clip;
};

// True when the matrix neither turns nor skews. It may mirror.
bool upright(const Matrix& matrix);
// Rounds a coordinate to a whole pixel, and halves upwards. A value a hair below a half counts as a half: sums of
// fractions aren't exact, and the edges of two neighbours must still meet.
double nearestPixel(double place);

// Returns the whole pixels that a picture covers when it is drawn through the matrix. The edges of an upright picture
// are rounded to the nearest pixel, so that neighbours leave no gap and don't overlap.
Rect coveredPixels(const Pixels& pixels, const Matrix& matrix);

// Draws the sprites in order inside `areas` of the target, after filling these with `ground` if it is given. Large
// areas are shared out to all cores.
void composite(Pixels& target, const std::vector<Sprite>& sprites, const std::vector<Rect>& areas,
               std::optional<uint32_t> ground = {});

} // namespace rt
