#pragma once

#include "runtime/base/Geometry.h"
#include "runtime/display/Pixels.h"

#include <cairo.h>
#include <functional>
#include <list>

namespace rt {

// A picture that a node keeps of itself, at the scale at which it was last shown. All together have a limited room; who
// wasn't shown for the longest time gives way, and is drawn anew when it is needed again.
class KeptPicture {
public:
    KeptPicture() = default;
    ~KeptPicture() { drop(); }
    KeptPicture(const KeptPicture&) = delete;
    KeptPicture& operator=(const KeptPicture&) = delete;

    // To be drawn anew when next shown.
    void drop();
    static void dropAll();

    // What was drawn from version `stamp` through `matrix`, which leads to the pixels around the node's origin; none
    // when it doesn't hold all of `area`, in these pixels.
    PixelsRef find(const Matrix& matrix, const Rect& area, uint64_t stamp = 0);
    // Gives what it keeps: the part in which anything shows.
    PixelsRef keep(const Pixels& pixels, const Matrix& matrix, const Rect& area, uint64_t stamp = 0);
    // From the kept pixels to the node's coordinates.
    Matrix toNode() const { return Matrix::moving(begin_.x, begin_.y).then(matrix_.inverse()); }

private:
    PixelsRef pixels_;
    Matrix matrix_;
    Rect area_;
    Point begin_; // of the pixels
    uint64_t stamp_ = 0;
    std::list<KeptPicture*>::iterator place_;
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
    // Draws `kept` when it was dropped or the scale has changed, then shows it. Unscaled, it lies on whole pixels. What
    // is too large to be kept is drawn straight. Nothing shows when the frame can't afford it.
    void picture(KeptPicture& kept, const Rect& area, const std::function<void(cairo_t*)>& draw);

protected:
    // Pixels of the picture per unit of the node.
    virtual Point scale() const = 0;
    // Takes the memory of a picture of that size from what one frame may draw anew; false when too little is left. A
    // small package could ask for gigabytes.
    virtual bool affords(const Rect& pixels) = 0;
};

// A matrix, pixels and a colour, as Cairo takes them.
cairo_matrix_t cairoMatrix(const Matrix& matrix);
// Shares the memory of the pixels, which must outlive it.
cairo_surface_t* surfaceOf(const Pixels& pixels);
void setColor(cairo_t* context, uint32_t color, double alpha);

// Draws onto a picture with Cairo. `matrix` leads to its pixels.
void drawWith(Pixels& picture, const Matrix& matrix, const std::function<void(cairo_t*)>& draw);

// More pixels than this aren't kept in one picture.
constexpr double mostKeptPixels = 4e6;

} // namespace rt
