#pragma once

#include "runtime/base/Geometry.h"
#include "runtime/display/Pixels.h"

#include <cairo.h>
#include <functional>

namespace rt {

// A picture that a node keeps of itself, at the scale at which it was last shown.
class KeptPicture {
public:
    // To be drawn anew when next shown.
    void drop() { pixels_ = nullptr; }

private:
    friend class Painter;

    PixelsRef pixels_;
    Matrix toNode_;
    Point scale_;
    Rect area_;
};

// Takes what the nodes show, in their own coordinates, and puts it on a picture. Position, alpha, colour transform,
// masks, filters and blending of the nodes are the painter's business, not theirs.
class Painter {
public:
    virtual ~Painter() = default;

    // Pixels, through a matrix from their coordinates to the node's.
    virtual void image(const PixelsRef& pixels, const Matrix& toNode, bool smooth) = 0;
    virtual void fill(const Rect& area, uint32_t color, double alpha) = 0;
    // Straight to the picture, for drawings too large or too short-lived to be kept. Only what shows is drawn.
    virtual void draw(const Rect& area, const std::function<void(cairo_t*)>& draw) = 0;
    // Draws `kept` when it was dropped or the scale has changed, then shows it. Unscaled, it lies on whole pixels.
    void picture(KeptPicture& kept, const Rect& area, const std::function<void(cairo_t*)>& draw);

protected:
    // Pixels of the picture per unit of the node.
    virtual Point scale() const = 0;
};

} // namespace rt
