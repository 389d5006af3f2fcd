/*
 * Provides the memory of pictures and the colour arithmetic on single pixels. A picture either
 * allocates a zeroed buffer or looks into a part of another's, and a shared pointer keeps that
 * buffer alive for both. Rows must be reached through the stride, which may be larger than the
 * width.
 */
#include "runtime/display/Pixels.h"

#include "runtime/display/Filter.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <new>

namespace rt {

// The stride is rounded up to 8 pixels, which are 32 bytes: width 13 gives stride 16. This also
// makes the size a multiple of the alignment, as aligned_alloc wants.
Pixels::Pixels(int width, int height)
    : width_(std::max(width, 1)), height_(std::max(height, 1)), stride_((width_ + 7) & ~7)
{
    const size_t bytes = static_cast<size_t>(stride_) * static_cast<size_t>(height_) * sizeof(uint32_t);
    data_.reset(static_cast<uint32_t*>(std::aligned_alloc(32, bytes)), std::free);
    if (!data_) throw std::bad_alloc();
    std::memset(data_.get(), 0, bytes);
}

// Copies row by row, because the source may be a part with the wide stride of its whole. The copy
// gets memory and a stride of its own.
Pixels::Pixels(const Pixels& other) : Pixels(other.width_, other.height_)
{
    opaque = other.opaque;
    for (int y = 0; y < height_; ++y) std::copy_n(other.row(y), width_, row(y));
}

// The pointer leads to the part's first pixel but shares ownership of the whole buffer, which
// lives as long as any part of it.
Pixels::Pixels(const Pixels& whole, const Rect& part)
    : opaque(whole.opaque), width_(static_cast<int>(part.width)), height_(static_cast<int>(part.height)),
      stride_(whole.stride_),
      data_(whole.data_, whole.data_.get() + static_cast<ptrdiff_t>(part.y) * stride_ + static_cast<ptrdiff_t>(part.x))
{
}

// `right` and `bottom` lie one past the last visible pixel. If only columns 3 to 5 show, left is
// 3, right is 6 and the width is 3.
Rect visibleArea(const Pixels& picture)
{
    const auto seen = [](uint32_t argb) { return argb != 0; };
    int left = picture.width();
    int right = 0;
    int top = picture.height();
    int bottom = 0;
    for (int y = 0; y < picture.height(); ++y) {
        const uint32_t* row = picture.row(y);
        const uint32_t* end = row + picture.width();
        const uint32_t* first = std::find_if(row, end, seen);
        if (first == end) continue;
        while (!seen(end[-1])) --end;
        left = std::min(left, static_cast<int>(first - row));
        right = std::max(right, static_cast<int>(end - row));
        top = std::min(top, y);
        bottom = y + 1;
    }
    if (bottom == 0) return {};
    return {static_cast<double>(left), static_cast<double>(top), static_cast<double>(right - left),
            static_cast<double>(bottom - top)};
}

uint32_t premultiplied(uint32_t argb)
{
    const uint32_t alpha = argb >> 24;
    if (alpha == 255) return argb;
    // Adding 127 rounds to the nearest value: 0x80FF0000 becomes 0x80800000.
    const auto part = [&](int shift) { return (((argb >> shift & 0xFF) * alpha + 127) / 255) << shift; };
    return alpha << 24 | part(16) | part(8) | part(0);
}

uint32_t straight(uint32_t argb)
{
    const uint32_t alpha = argb >> 24;
    if (alpha == 255) return argb;
    if (alpha == 0) return 0;
    const auto part = [&](int shift) {
        // Added light can have a channel above its alpha, which would exceed 255 without the
        // limit.
        return std::min<uint32_t>(((argb >> shift & 0xFF) * 255 + alpha / 2) / alpha, 255) << shift;
    };
    return alpha << 24 | part(16) | part(8) | part(0);
}

void recolor(Pixels& picture, const Rect& area, const ColorTransform& color)
{
    recolor(picture, area,
            ColorMatrixFilter{
                {color.red, 0, 0,          0, color.redOffset,  0, color.green, 0, 0,           color.greenOffset,
                 0,         0, color.blue, 0, color.blueOffset, 0, 0,           0, color.alpha, color.alphaOffset}});
}

uint32_t recolored(uint32_t argb, const ColorTransform& color)
{
    const auto part = [argb](int shift, double factor, double offset) {
        const double value = std::round((argb >> shift & 0xFF) * factor + offset);
        // The value is limited before the cast, as casting a negative double to an unsigned type
        // is undefined. Channel 200 with factor 0.5 and offset 20 gives 120.
        return static_cast<uint32_t>(std::clamp(value, 0.0, 255.0)) << shift;
    };
    return part(24, color.alpha, color.alphaOffset) | part(16, color.red, color.redOffset)
           | part(8, color.green, color.greenOffset) | part(0, color.blue, color.blueOffset);
}

} // namespace rt
