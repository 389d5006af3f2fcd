#pragma once

#include <cstdint>
#include <memory>

namespace rt {

// A picture's memory: premultiplied ARGB, rows aligned for the vector instructions. Safe to read from several threads.
class Pixels {
public:
    // All transparent. Sides are at least 1.
    Pixels(int width, int height);
    Pixels(const Pixels& other);
    Pixels& operator=(const Pixels&) = delete;

    int width() const { return width_; }
    int height() const { return height_; }
    // Pixels from one row to the next.
    int stride() const { return stride_; }
    uint32_t* row(int y) { return data_.get() + static_cast<ptrdiff_t>(y) * stride_; }
    const uint32_t* row(int y) const { return data_.get() + static_cast<ptrdiff_t>(y) * stride_; }

    // Every alpha is 255, and stays so.
    bool opaque = false;

private:
    struct Free {
        void operator()(uint32_t* data) const;
    };

    int width_;
    int height_;
    int stride_;
    std::unique_ptr<uint32_t[], Free> data_;
};

using PixelsRef = std::shared_ptr<const Pixels>;

// Between the straight colours outside and the premultiplied ones inside. Alpha 0 gives 0.
uint32_t premultiplied(uint32_t argb);
uint32_t straight(uint32_t premultipliedArgb);

} // namespace rt
