#include "runtime/display/Painter.h"

#include <algorithm>
#include <cmath>

namespace rt {

void Painter::picture(KeptPicture& kept, const Rect& area, const std::function<void(cairo_t*)>& draw)
{
    const Point scale = this->scale();
    if (!kept.pixels_ || !(kept.scale_ == scale) || !(kept.area_ == area)) {
        const Rect pixels = Matrix::scaling(scale.x, scale.y).apply(area).wholePixels();
        if (pixels.empty()) return;
        const auto drawn = std::make_shared<Pixels>(static_cast<int>(pixels.width), static_cast<int>(pixels.height));
        auto* surface =
            cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(drawn->row(0)), CAIRO_FORMAT_ARGB32,
                                                drawn->width(), drawn->height(), drawn->stride() * 4);
        auto* context = cairo_create(surface);
        cairo_translate(context, -pixels.x, -pixels.y);
        cairo_scale(context, scale.x, scale.y);
        draw(context);
        cairo_destroy(context);
        cairo_surface_destroy(surface);
        kept.pixels_ = drawn;
        kept.scale_ = scale;
        kept.area_ = area;
        kept.toNode_ = Matrix::moving(pixels.x, pixels.y).then(Matrix::scaling(1 / scale.x, 1 / scale.y));
    }
    image(kept.pixels_, kept.toNode_, false);
}

} // namespace rt
