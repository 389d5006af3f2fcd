#pragma once

#include "runtime/base/Geometry.h"
#include "runtime/display/Painter.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

namespace rt {

class Bitmap;

// A vector drawing. A fill closes open paths, and where areas of one fill overlap, they are filled once. Only the low
// 24 bits of colours count.
class Graphics {
public:
    // `changed` is called after every change of the drawing.
    explicit Graphics(std::function<void()> changed);
    ~Graphics();

    void clear();
    void fill(uint32_t color, double alpha = 1);
    // The pattern begins at the object's origin unless the matrix says otherwise. It changes together with the bitmap.
    void fillBitmap(Bitmap* bitmap, const Matrix& matrix = {}, bool repeat = true, bool smooth = false);
    // The colours run from the centre (ratio 0) to the rim (255) of the ellipse that fits into `box`.
    void fillRadial(std::vector<uint32_t> colors, std::vector<double> alphas, std::vector<int> ratios, const Rect& box);
    void endFill();
    // Thickness 0, and a call without arguments, end the drawing of lines.
    void line(double thickness = 0, uint32_t color = 0, double alpha = 1);

    void moveTo(double x, double y);
    void lineTo(double x, double y);
    void curveTo(double controlX, double controlY, double x, double y);
    void rect(double x, double y, double width, double height);
    void roundRect(double x, double y, double width, double height, double ellipseWidth, double ellipseHeight);
    void circle(double x, double y, double radius);
    void ellipse(double x, double y, double width, double height);

    bool empty() const;
    // The rectangle around all fills, also those with alpha 0, and around lines with their thickness.
    Rect bounds() const;
    bool holds(Point point) const;
    // Whether the drawing is a single upright rectangle.
    bool isBox() const;
    void paint(Painter& painter) const;
    // Fills all that counts for bounds(), in the context's present colour.
    void fillArea(cairo_t* context) const;

private:
    struct Drawing;
    void change();

    std::function<void()> changed_;
    std::unique_ptr<Drawing> drawing_;
};

} // namespace rt
