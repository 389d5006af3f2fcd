#pragma once

#include "runtime/base/Geometry.h"
#include "runtime/display/Pixels.h"

#include <cairo.h>
#include <functional>
#include <list>

namespace rt {

// A picture that a display object keeps of itself, at the scale at which it was last shown. All these pictures share a
// limited memory: the one that wasn't shown for the longest time is dropped, and drawn anew when it is needed again.
class KeptPicture {
public:
    KeptPicture() = default;
    ~KeptPicture() { drop(); }
    KeptPicture(const KeptPicture&) = delete;
    KeptPicture& operator=(const KeptPicture&) = delete;

    // Drops the picture. It is drawn anew when it is next shown.
    void drop();
    static void dropAll();

    // Returns the picture if it was drawn from version `stamp` through the same matrix and holds all of `area`; else
    // nullptr. `matrix` leads to pixels, counted from the object's origin, and `area` is in these pixels.
    PixelsRef find(const Matrix& matrix, const Rect& area, uint64_t stamp = 0);
    // Returns what is kept of the picture: the part in which anything shows.
    PixelsRef keep(const Pixels& pixels, const Matrix& matrix, const Rect& area, uint64_t stamp = 0);
    // Leads from the kept pixels to the object's coordinates.
    Matrix toNode() const { return Matrix::moving(begin_.x, begin_.y).then(matrix_.inverse()); }

private:
    PixelsRef pixels_;
    Matrix matrix_;
    Rect area_;
    Point begin_; // where the kept pixels begin
    uint64_t stamp_ = 0;
    std::list<KeptPicture*>::iterator place_;
};

// Takes what the objects show, in their own coordinates, and puts it onto a picture. The painter cares for position,
// alpha, colour transform, masks, filters and blending; the objects don't.
class Painter {
public:
    virtual ~Painter() = default;

    // `toNode` leads from the pixels' coordinates to the object's.
    virtual void image(const PixelsRef& pixels, const Matrix& toNode, bool smooth) = 0;
    virtual void fill(const Rect& area, uint32_t color, double alpha) = 0;
    // Draws straight onto the picture what is too large or too short-lived to be kept. Only what shows is drawn.
    virtual void draw(const Rect& area, const std::function<void(cairo_t*)>& draw) = 0;
    // Shows `kept`, after drawing it anew if it was dropped or the scale has changed. Unscaled, it lies on whole
    // pixels. A drawing that is too large to be kept goes straight onto the picture. Nothing shows when the frame can't
    // afford it.
    void picture(KeptPicture& kept, const Rect& area, const std::function<void(cairo_t*)>& draw);

protected:
    // How many pixels of the picture one unit of the object takes.
    virtual Point scale() const = 0;
    // Takes the memory of a picture of that size from what one frame may draw anew; false when too little is left. A
    // small package could ask for gigabytes.
    virtual bool affords(const Rect& pixels) = 0;
};

// These turn a matrix, pixels and a colour into what Cairo takes.
cairo_matrix_t cairoMatrix(const Matrix& matrix);
// The surface uses the memory of the pixels, which must outlive it.
cairo_surface_t* surfaceOf(const Pixels& pixels);
void setColor(cairo_t* context, uint32_t color, double alpha);

// Draws onto a picture with Cairo. `matrix` leads to its pixels.
void drawWith(Pixels& picture, const Matrix& matrix, const std::function<void(cairo_t*)>& draw);

// A picture with more pixels isn't kept.
constexpr double mostKeptPixels = 4e6;

} // namespace rt
