/*
 * Shows vector drawings through a cache of rendered pixels. Painter::picture turns the object's
 * area into whole pixels, asks the KeptPicture for a match, and only on a miss draws with Cairo
 * and stores the result. All kept pictures stand on one shared shelf, which counts their bytes and
 * drops from its far end.
 */
#include "runtime/display/Painter.h"

#include "runtime/host/app.h"

#include <algorithm>
#include <cmath>

namespace rt {

namespace {

constexpr size_t mostKeptBytes = 256 << 20;

struct Shelf {
    std::list<KeptPicture*> pictures; // the one shown last comes first
    size_t bytes = 0;
};

Shelf& shelf()
{
    // The shelf is never deleted, so a KeptPicture destroyed at program exit can still take itself
    // off it.
    static auto& shelf = []() -> Shelf& {
        onTrimCaches(KeptPicture::dropAll);
        return *new Shelf;
    }();
    return shelf;
}

size_t bytesOf(const Pixels& pixels)
{
    return static_cast<size_t>(pixels.stride()) * static_cast<size_t>(pixels.height()) * sizeof(uint32_t);
}

} // namespace

void KeptPicture::drop()
{
    // `place_` is valid only while `pixels_` is set, and the byte count has to be taken before the
    // pixels go.
    if (!pixels_) return;
    shelf().bytes -= bytesOf(*pixels_);
    shelf().pictures.erase(place_);
    pixels_ = nullptr;
}

void KeptPicture::dropAll()
{
    while (!shelf().pictures.empty()) shelf().pictures.back()->drop();
}

PixelsRef KeptPicture::find(const Matrix& matrix, const Rect& area, uint64_t stamp)
{
    if (!pixels_ || stamp != stamp_ || !(matrix == matrix_) || area_.united(area) != area_) return nullptr;
    auto& pictures = shelf().pictures;
    pictures.splice(pictures.begin(), pictures, place_);
    return pixels_;
}

PixelsRef KeptPicture::keep(const Pixels& pixels, const Matrix& matrix, const Rect& area, uint64_t stamp)
{
    // Dropping first takes the old bytes off the count and keeps this object from being listed
    // twice.
    drop();
    const Rect seen = visibleArea(pixels);
    // The part is only a view, but Pixels has no move constructor, so this copies it and the full
    // drawing can be freed.
    auto kept = std::make_shared<const Pixels>(Pixels(pixels, seen));
    auto& [pictures, bytes] = shelf();
    // The new picture isn't listed yet, so the loop can't drop it, even if it alone exceeds the
    // limit.
    bytes += bytesOf(*kept);
    while (bytes > mostKeptBytes && !pictures.empty()) pictures.back()->drop();
    place_ = pictures.insert(pictures.begin(), this);
    pixels_ = std::move(kept);
    matrix_ = matrix;
    // The whole requested area is stored, not the trimmed one, or the same request would miss next
    // time.
    area_ = area;
    begin_ = {area.x + seen.x, area.y + seen.y};
    stamp_ = stamp;
    return pixels_;
}

void Painter::picture(KeptPicture& kept, const Rect& area, const std::function<void(cairo_t*)>& draw)
{
    const Point scale = this->scale();
    const Matrix matrix = Matrix::scaling(scale.x, scale.y);
    const Rect room = matrix.apply(area).wholePixels();
    if (room.empty()) return;
    if (room.width * room.height > mostKeptPixels) {
        this->draw(area, draw);
        return;
    }
    PixelsRef pixels = kept.find(matrix, room);
    if (!pixels) {
        if (!affords(room)) return;
        Pixels drawn(static_cast<int>(room.width), static_cast<int>(room.height));
        // An area from -5 to 5 at scale 2 gives a room from -10 to 10, so everything moves by 10
        // to begin at pixel 0.
        drawWith(drawn, matrix.then(Matrix::moving(-room.x, -room.y)), draw);
        pixels = kept.keep(drawn, matrix, room);
    }
    image(pixels, kept.toNode(), true);
}

cairo_matrix_t cairoMatrix(const Matrix& m)
{
    return {m.a, m.b, m.c, m.d, m.tx, m.ty};
}

cairo_surface_t* surfaceOf(const Pixels& pixels)
{
    return cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(const_cast<uint32_t*>(pixels.row(0))),
                                               CAIRO_FORMAT_ARGB32, pixels.width(), pixels.height(),
                                               pixels.stride() * 4);
}

void setColor(cairo_t* context, uint32_t color, double alpha)
{
    cairo_set_source_rgba(context, (color >> 16 & 0xFF) / 255.0, (color >> 8 & 0xFF) / 255.0, (color & 0xFF) / 255.0,
                          alpha);
}

void drawWith(Pixels& picture, const Matrix& matrix, const std::function<void(cairo_t*)>& draw)
{
    auto* surface = surfaceOf(picture);
    auto* context = cairo_create(surface);
    // The context holds its own reference, so the surface lives until the context is destroyed.
    cairo_surface_destroy(surface);
    const auto toPixels = cairoMatrix(matrix);
    cairo_set_matrix(context, &toPixels);
    draw(context);
    cairo_destroy(context);
}

} // namespace rt
