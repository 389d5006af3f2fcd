#pragma once

#include "runtime/base/Geometry.h"
#include "runtime/display/Painter.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

namespace rt {

class Bitmap;

// A vector drawing. Fills close open paths; overlapping areas of one fill are filled once. Of colours only the low 24
// bits count.
class Graphics {
public:
    // `changed` runs after every change.
    explicit Graphics(std::function<void()> changed);
    ~Graphics();

    void clear();
    void fill(uint32_t color, double alpha = 1);
    // Anchored at the object's origin unless the matrix says otherwise. Follows what the bitmap shows.
    void fillBitmap(Bitmap* bitmap, const Matrix& matrix = {}, bool repeat = true, bool smooth = false);
    // Ratios from 0 in the centre to 255 at the rim of the ellipse in `box`.
    void fillRadial(std::vector<uint32_t> colors, std::vector<double> alphas, std::vector<int> ratios, const Rect& box);
    void endFill();
    // Thickness 0 draws no line. Without arguments: no more lines.
    void line(double thickness = 0, uint32_t color = 0, double alpha = 1);

    void moveTo(double x, double y);
    void lineTo(double x, double y);
    void curveTo(double controlX, double controlY, double x, double y);
    void rect(double x, double y, double width, double height);
    void roundRect(double x, double y, double width, double height, double ellipseWidth, double ellipseHeight);
    void circle(double x, double y, double radius);
    void ellipse(double x, double y, double width, double height);

    bool empty() const;
    // All fills, alpha 0 too, and lines with their thickness.
    Rect bounds() const;
    bool holds(Point point) const;
    // One upright rectangle.
    bool isBox() const;
    void paint(Painter& painter) const;
    // All that counts for its bounds, in the context's colour.
    void fillArea(cairo_t* context) const;

private:
    struct Drawing;
    void change();

    std::function<void()> changed_;
    std::unique_ptr<Drawing> drawing_;
};

} // namespace rt
