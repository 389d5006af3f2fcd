#include "runtime/display/Filter.h"

#include "runtime/display/Pixels.h"

namespace rt {

Filter glow(uint32_t color, double alpha, double blurX, double blurY, double strength, int quality, bool inner,
            bool knockout)
{
    return GlowFilter{color, alpha, blurX, blurY, strength, quality, inner, knockout};
}

Filter blur(double x, double y, int quality)
{
    return BlurFilter{x, y, quality};
}

Filter gradientGlow(double distance, double angle, std::vector<uint32_t> colors, std::vector<double> alphas,
                    std::vector<int> ratios, double blurX, double blurY, double strength, int quality, bool inner,
                    bool knockout)
{
    return GradientGlowFilter{distance, angle, std::move(colors), std::move(alphas), std::move(ratios),
                              blurX,    blurY, strength,          quality,           inner,
                              knockout};
}

Filter colorMatrix(const std::array<double, 20>& matrix)
{
    return ColorMatrixFilter{matrix};
}

Rect filterArea(const Rect& area, const Filters&, double, double)
{
    return area;
}

void applyFilters(Pixels&, const Filters&, double, double) {}

} // namespace rt
