#pragma once

#include "runtime/display/ColorTransform.h"

#include <cstdint>
#include <memory>

namespace rt {

// A picture's memory: premultiplied ARGB, rows aligned for the vector instructions. Safe to read from several threads.
class Pixels {
public:
    // All transparent. Sides are at least 1.
    Pixels(int width, int height);
    Pixels(const Pixels& other);
    // A part that lies inside a picture, in the same memory.
    Pixels(const Pixels& whole, const Rect& part);
    Pixels& operator=(const Pixels&) = delete;

    int width() const { return width_; }
    int height() const { return height_; }
    Rect rect() const { return {0, 0, static_cast<double>(width_), static_cast<double>(height_)}; }
    // Pixels from one row to the next.
    int stride() const { return stride_; }
    uint32_t* row(int y) { return data_.get() + static_cast<ptrdiff_t>(y) * stride_; }
    const uint32_t* row(int y) const { return data_.get() + static_cast<ptrdiff_t>(y) * stride_; }

    // Whether another picture lies in the same memory.
    bool shared() const { return data_.use_count() > 1; }

    // Every alpha is 255, and stays so.
    bool opaque = false;

private:
    int width_;
    int height_;
    int stride_;
    std::shared_ptr<uint32_t[]> data_;
};

using PixelsRef = std::shared_ptr<const Pixels>;

// Around every pixel that shows: light that covers nothing, too.
Rect visibleArea(const Pixels& picture);

// Between the straight colours outside and the premultiplied ones inside. Alpha 0 gives 0.
uint32_t premultiplied(uint32_t argb);
uint32_t straight(uint32_t premultipliedArgb);

// Runs `act(pixels, count)` on each row of an area that lies inside the picture.
template <class P, class F> void eachRow(P& picture, const Rect& area, F act)
{
    const int left = static_cast<int>(area.x);
    const int bottom = static_cast<int>(area.bottom());
    for (int y = static_cast<int>(area.y); y < bottom; ++y) act(picture.row(y) + left, static_cast<int>(area.width));
}

// Inside an area of whole pixels that lies inside the picture.
void recolor(Pixels& picture, const Rect& area, const ColorTransform& color);
uint32_t recolored(uint32_t argb, const ColorTransform& color);

} // namespace rt
