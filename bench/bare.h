/*
 * Blends pictures over a buffer of its own through pixman, wrapping the memory of both without
 * copying a pixel and never clearing between draws.
 */
#pragma once

#include "runtime/display/Pixels.h"

#include <pixman.h>

// Draws with nothing but the pixel library, on one thread. The drawing of the stage is measured against it.
class BareCanvas {
public:
    BareCanvas(int width, int height) : pixels_(width, height), image_(imageOf(pixels_)) {}
    ~BareCanvas() { pixman_image_unref(image_); }
    BareCanvas(const BareCanvas&) = delete;
    BareCanvas& operator=(const BareCanvas&) = delete;

    void draw(const rt::Pixels& picture, rt::Point at)
    {
        auto* from = imageOf(picture);
        pixman_image_composite32(PIXMAN_OP_OVER, from, nullptr, image_, 0, 0, 0, 0, static_cast<int>(at.x),
                                 static_cast<int>(at.y), picture.width(), picture.height());
        pixman_image_unref(from);
    }

private:
    static pixman_image_t* imageOf(const rt::Pixels& pixels)
    {
        // The stride counts pixels and pixman wants bytes, hence the 4. The cast drops const
        // because pixman takes a writable pointer even for a source.
        return pixman_image_create_bits_no_clear(pixels.opaque ? PIXMAN_x8r8g8b8 : PIXMAN_a8r8g8b8, pixels.width(),
                                                 pixels.height(), const_cast<uint32_t*>(pixels.row(0)),
                                                 pixels.stride() * 4);
    }

    // Declared before image_, which points into these pixels and so has to be made after them.
    rt::Pixels pixels_;
    pixman_image_t* image_;
};
