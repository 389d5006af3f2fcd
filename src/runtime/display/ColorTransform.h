#pragma once

#include "runtime/base/Geometry.h"

namespace rt {

// Changes straight colours: each part is multiplied, then its offset (−255 to 255) is added.
struct ColorTransform {
    double red = 1;
    double green = 1;
    double blue = 1;
    double alpha = 1;
    double redOffset = 0;
    double greenOffset = 0;
    double blueOffset = 0;
    double alphaOffset = 0;

    bool operator==(const ColorTransform&) const = default;
    bool onlyAlpha() const { return *this == ColorTransform{.alpha = alpha}; }
    // The transform that applies this one first, then `next`.
    ColorTransform then(const ColorTransform& next) const
    {
        return {red * next.red,
                green * next.green,
                blue * next.blue,
                alpha * next.alpha,
                redOffset * next.red + next.redOffset,
                greenOffset * next.green + next.greenOffset,
                blueOffset * next.blue + next.blueOffset,
                alphaOffset * next.alpha + next.alphaOffset};
    }
};

// How an object lies in its parent.
struct Transform {
    Matrix matrix;
    ColorTransform colorTransform;

    bool operator==(const Transform&) const = default;
};

} // namespace rt
