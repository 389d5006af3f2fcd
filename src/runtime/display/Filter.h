#pragma once

#include "runtime/base/Geometry.h"

#include <array>
#include <cstdint>
#include <variant>
#include <vector>

namespace rt {

class Pixels;

struct GlowFilter {
    uint32_t color = 0xFF0000;
    double alpha = 1;
    double blurX = 6;
    double blurY = 6;
    double strength = 2;
    int quality = 1; // blur passes; 0 shows nothing
    bool inner = false;
    bool knockout = false; // the glow alone, without the object

    bool operator==(const GlowFilter&) const = default;
};

struct BlurFilter {
    double blurX = 4; // 0 and 1 leave the picture as it is
    double blurY = 4;
    int quality = 1;

    bool operator==(const BlurFilter&) const = default;
};

struct GradientGlowFilter {
    double distance = 4;
    double angle = 45;
    std::vector<uint32_t> colors;
    std::vector<double> alphas;
    std::vector<int> ratios; // 0 = where the glow ends, 255 = where it is strongest
    double blurX = 4;
    double blurY = 4;
    double strength = 1;
    int quality = 1;
    bool inner = false;
    bool knockout = false;

    bool operator==(const GradientGlowFilter&) const = default;
};

// Works on straight colours. The four rows make red, green, blue and alpha; each has factors for red, green, blue and
// alpha, and an offset (0–255).
struct ColorMatrixFilter {
    std::array<double, 20> matrix{1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0};

    bool operator==(const ColorMatrixFilter&) const = default;
};

using Filter = std::variant<GlowFilter, BlurFilter, GradientGlowFilter, ColorMatrixFilter>;
using Filters = std::vector<Filter>;

Filter glow(uint32_t color, double alpha, double blurX, double blurY, double strength, int quality = 1,
            bool inner = false, bool knockout = false);
Filter blur(double x, double y, int quality = 1);
Filter gradientGlow(double distance, double angle, std::vector<uint32_t> colors, std::vector<double> alphas,
                    std::vector<int> ratios, double blurX, double blurY, double strength, int quality = 1,
                    bool inner = false, bool knockout = false);
Filter colorMatrix(const std::array<double, 20>& matrix);
// Changes saturation, contrast and brightness, in this order (1 changes nothing, brightness 2 adds 100), then mixes the
// colours by `amount` (0 to 1) with shades of the tint.
Filter colorAdjust(double saturation, double contrast = 1, double brightness = 1, uint32_t tint = 0, double amount = 0);

// The area that a picture needs with these filters around it, in pixels at that scale.
Rect filterArea(const Rect& area, const Filters& filters, double scaleX = 1, double scaleY = 1);
// Applies the filters in order and in place. The picture must already have the room that filterArea() tells.
void applyFilters(Pixels& picture, const Filters& filters, double scaleX = 1, double scaleY = 1);
// Applies the matrix to one part of the picture, which must be whole pixels inside it.
void recolor(Pixels& picture, const Rect& area, const ColorMatrixFilter& filter);

} // namespace rt
