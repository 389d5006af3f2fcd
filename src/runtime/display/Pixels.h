#pragma once

#include "runtime/display/ColorTransform.h"

#include <cstdint>
#include <memory>

namespace rt {

// The memory of a picture: premultiplied ARGB, with rows aligned for vector instructions. Several threads may read it.
class Pixels {
public:
    // Every pixel begins transparent. Each side is at least 1.
    Pixels(int width, int height);
    Pixels(const Pixels& other);
    // Shares the memory of a part that lies inside another picture.
    Pixels(const Pixels& whole, const Rect& part);
    Pixels& operator=(const Pixels&) = delete;

    int width() const { return width_; }
    int height() const { return height_; }
    Rect rect() const { return {0, 0, static_cast<double>(width_), static_cast<double>(height_)}; }
    // The distance from one row to the next, in pixels.
    int stride() const { return stride_; }
    uint32_t* row(int y) { return data_.get() + static_cast<ptrdiff_t>(y) * stride_; }
    const uint32_t* row(int y) const { return data_.get() + static_cast<ptrdiff_t>(y) * stride_; }

    // Whether another picture uses the same memory.
    bool shared() const { return data_.use_count() > 1; }

    // Every alpha is 255, and has to stay so.
    bool opaque = false;

private:
    int width_;
    int height_;
    int stride_;
    std::shared_ptr<uint32_t[]> data_;
};

using PixelsRef = std::shared_ptr<const Pixels>;

// The smallest rectangle around every pixel that shows, including added light, whose alpha is 0.
Rect visibleArea(const Pixels& picture);

// These convert between the straight colours outside and the premultiplied ones inside. Alpha 0 gives 0.
uint32_t premultiplied(uint32_t argb);
uint32_t straight(uint32_t premultipliedArgb);

// Calls `act(pixels, count)` for each row of the area, which must lie inside the picture.
template <class P, class F> void eachRow(P& picture, const Rect& area, F act)
{
    const int left = static_cast<int>(area.x);
    const int bottom = static_cast<int>(area.bottom());
    for (int y = static_cast<int>(area.y); y < bottom; ++y) act(picture.row(y) + left, static_cast<int>(area.width));
}

// The area must be whole pixels inside the picture.
void recolor(Pixels& picture, const Rect& area, const ColorTransform& color);
uint32_t recolored(uint32_t argb, const ColorTransform& color);

} // namespace rt
