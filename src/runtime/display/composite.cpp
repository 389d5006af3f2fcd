#include "runtime/display/composite.h"

#include "runtime/base/parallel.h"
#include "runtime/display/over.h"

#include <algorithm>
#include <cmath>
#include <pixman.h>

namespace rt {

namespace {

bool near(double one, double other)
{
    return std::abs(one - other) < 1e-6;
}

// Whether the picture is shown pixel for pixel, mirrored or not.
bool unscaled(const Matrix& matrix)
{
    return upright(matrix) && near(std::abs(matrix.a), 1) && near(std::abs(matrix.d), 1);
}

struct Unref {
    void operator()(pixman_image_t* image) const { pixman_image_unref(image); }
};
using Image = std::unique_ptr<pixman_image_t, Unref>;

// Images of the pixel library count their references without locks, so every thread makes its own.
Image imageOf(const Pixels& pixels, pixman_format_code_t format)
{
    return Image(pixman_image_create_bits_no_clear(format, pixels.width(), pixels.height(),
                                                   const_cast<uint32_t*>(pixels.row(0)), pixels.stride() * 4));
}

Image sourceOf(const Pixels& pixels)
{
    return imageOf(pixels, pixels.opaque ? PIXMAN_x8r8g8b8 : PIXMAN_a8r8g8b8);
}

Image targetOf(Pixels& pixels)
{
    return imageOf(pixels, PIXMAN_a8r8g8b8);
}

Image imageOf(cairo_surface_t* shape)
{
    return Image(pixman_image_create_bits_no_clear(
        PIXMAN_a8, cairo_image_surface_get_width(shape), cairo_image_surface_get_height(shape),
        reinterpret_cast<uint32_t*>(cairo_image_surface_get_data(shape)), cairo_image_surface_get_stride(shape)));
}

Image imageOf(uint32_t premultipliedColor)
{
    const auto part = [premultipliedColor](int shift) {
        return static_cast<uint16_t>((premultipliedColor >> shift & 0xFF) * 0x101);
    };
    const pixman_color_t color{part(16), part(8), part(0), part(24)};
    return Image(pixman_image_create_solid_fill(&color));
}

pixman_op_t operatorOf(BlendMode mode)
{
    switch (mode) {
    case BlendMode::add:
        return PIXMAN_OP_ADD;
    case BlendMode::erase:
        return PIXMAN_OP_OUT_REVERSE;
    case BlendMode::multiply:
        return PIXMAN_OP_MULTIPLY;
    case BlendMode::screen:
        return PIXMAN_OP_SCREEN;
    case BlendMode::darken:
        return PIXMAN_OP_DARKEN;
    case BlendMode::lighten:
        return PIXMAN_OP_LIGHTEN;
    case BlendMode::normal:
    case BlendMode::layer:
        break;
    }
    return PIXMAN_OP_OVER;
}

// Returns a row of an unscaled picture as the target sees it, from `left` on. The pixels of a mirrored row are put into
// `line` in reverse order.
const uint32_t* seenRow(const Sprite& sprite, int left, int y, int count, std::vector<uint32_t>& line)
{
    const Pixels& pixels = *sprite.pixels;
    const uint32_t* row = pixels.row(sprite.matrix.d < 0 ? pixels.height() - 1 - y : y);
    if (sprite.matrix.a > 0) return row + left;
    const uint32_t* end = row + pixels.width() - left;
    line.assign(std::reverse_iterator(end), std::reverse_iterator(end - count));
    return line.data();
}

// Returns the source image, with a transform from the target's pixels, counted from `origin`, to the picture's own.
Image scaled(const Sprite& sprite, const Rect& covered, Point origin)
{
    Matrix matrix = sprite.matrix;
    if (unscaled(matrix)) {
        matrix.tx = matrix.a < 0 ? covered.right() : covered.x;
        matrix.ty = matrix.d < 0 ? covered.bottom() : covered.y;
    }
    const Matrix m = Matrix::moving(origin.x, origin.y).then(matrix.inverse());
    const pixman_transform_t transform{
        {{pixman_double_to_fixed(m.a), pixman_double_to_fixed(m.c), pixman_double_to_fixed(m.tx)},
         {pixman_double_to_fixed(m.b), pixman_double_to_fixed(m.d), pixman_double_to_fixed(m.ty)},
         {0, 0, pixman_fixed_1}}};
    Image image = sourceOf(*sprite.pixels);
    pixman_image_set_transform(image.get(), &transform);
    pixman_image_set_filter(image.get(), sprite.smooth ? PIXMAN_FILTER_BILINEAR : PIXMAN_FILTER_NEAREST, nullptr, 0);
    // Upright pictures end at whole pixels, so their outermost pixels are stretched up to there.
    pixman_image_set_repeat(image.get(), upright(matrix) ? PIXMAN_REPEAT_PAD : PIXMAN_REPEAT_NONE);
    return image;
}

// Whether the sprite shows a picture pixel for pixel, without any change to its colours. Most sprites do.
bool isPlain(const Sprite& sprite)
{
    return sprite.pixels && unscaled(sprite.matrix) && !sprite.clip.shape && sprite.color == ColorTransform{}
           && sprite.blend == BlendMode::normal && (sprite.pixels->opaque || fastOver());
}

void putPlain(Pixels& target, const Sprite& sprite, const Rect& part)
{
    const Rect covered = coveredPixels(*sprite.pixels, sprite.matrix);
    const int left = static_cast<int>(part.x - covered.x);
    int y = static_cast<int>(part.y - covered.y);
    std::vector<uint32_t> line;
    eachRow(target, part, [&](uint32_t* row, int count) {
        const uint32_t* from = seenRow(sprite, left, y++, count, line);
        if (sprite.pixels->opaque)
            std::copy_n(from, count, row);
        else
            putOver(row, from, count);
    });
}

void put(pixman_image_t* target, bool opaque, const Sprite& sprite, const Rect& part)
{
    const int x = static_cast<int>(part.x);
    const int y = static_cast<int>(part.y);
    const int width = static_cast<int>(part.width);
    const int height = static_cast<int>(part.height);

    Image source;
    Point from; // the pixel of the target at which the source begins
    if (!sprite.pixels) {
        source = imageOf(sprite.fill);
    } else {
        const Rect covered = coveredPixels(*sprite.pixels, sprite.matrix);
        const bool direct = unscaled(sprite.matrix) && sprite.matrix.a > 0 && sprite.matrix.d > 0;
        // This point is the same for every part that is drawn, so rounding never shows where two parts meet.
        from = direct ? Point{covered.x, covered.y} : Point{std::max(covered.x, 0.0), std::max(covered.y, 0.0)};
        source = direct ? sourceOf(*sprite.pixels) : scaled(sprite, covered, from);
    }

    std::optional<Pixels> changed;
    const bool recolors = !sprite.color.onlyAlpha();
    // Light covers nothing: what lies beneath the target has to show through it.
    const bool coversNothing = sprite.blend == BlendMode::add && !opaque;
    auto* shape = sprite.clip.shape.get();
    Image mask;
    if (sprite.color.alpha < 1 && !recolors)
        mask = imageOf(static_cast<uint32_t>(std::lround(std::max(sprite.color.alpha, 0.0) * 255)) << 24);
    if (recolors || coversNothing || (mask && shape)) {
        changed.emplace(width, height);
        pixman_image_composite32(PIXMAN_OP_SRC, source.get(), mask.get(), targetOf(*changed).get(),
                                 x - static_cast<int>(from.x), y - static_cast<int>(from.y), 0, 0, 0, 0, width, height);
        if (recolors) recolor(*changed, changed->rect(), sprite.color);
        if (coversNothing)
            eachRow(*changed, changed->rect(), [](uint32_t* row, int count) {
                std::transform(row, row + count, row, [](uint32_t color) { return color & 0xFFFFFF; });
            });
        source = sourceOf(*changed);
        mask = nullptr;
        from = {part.x, part.y};
    }
    if (shape) mask = imageOf(shape);
    pixman_image_composite32(operatorOf(sprite.blend), source.get(), mask.get(), target, x - static_cast<int>(from.x),
                             y - static_cast<int>(from.y), x - static_cast<int>(sprite.clip.shapeAt.x),
                             y - static_cast<int>(sprite.clip.shapeAt.y), x, y, width, height);
}

} // namespace

bool upright(const Matrix& matrix)
{
    return near(matrix.b, 0) && near(matrix.c, 0);
}

double nearestPixel(double place)
{
    return std::floor(place + 0.5 + 1e-6);
}

Rect coveredPixels(const Pixels& pixels, const Matrix& matrix)
{
    const Rect area = matrix.apply(pixels.rect());
    if (!upright(matrix)) return area.grown(1, 1).wholePixels();
    const double left = nearestPixel(area.x);
    const double top = nearestPixel(area.y);
    // At a scale of almost 1, rounding the other edges too could add a pixel that the picture hasn't.
    if (unscaled(matrix)) return pixels.rect().moved(left, top);
    return {left, top, nearestPixel(area.right()) - left, nearestPixel(area.bottom()) - top};
}

void composite(Pixels& target, const std::vector<Sprite>& sprites, const std::vector<Rect>& areas,
               std::optional<uint32_t> ground)
{
    // A band of this size stays in a core's own cache while one sprite after the other is drawn onto it.
    constexpr int bandPixels = 1 << 16;
    // Pixels that one core draws in some two milliseconds. For less work, waiting for other cores that may be busy
    // costs more than they help.
    constexpr double soloPixels = 1 << 23;
    constexpr double slowness = 4; // how much longer a pixel takes that isn't plain

    double work = 0;
    for (const auto& area : areas)
        for (const auto& sprite : sprites) {
            const Rect shown = sprite.clip.area.intersection(area);
            work += shown.width * shown.height * (isPlain(sprite) ? 1 : slowness);
        }

    const int rows = std::max(bandPixels / target.width(), 8);
    const auto drawBand = [&](int band) {
        const Rect strip{0, static_cast<double>(band * rows), static_cast<double>(target.width()),
                         static_cast<double>(std::min(rows, target.height() - band * rows))};
        const Image image = targetOf(target);
        for (const auto& area : areas) {
            const Rect part = area.intersection(strip);
            if (part.empty()) continue;
            if (ground) eachRow(target, part, [&](uint32_t* row, int count) { std::fill_n(row, count, *ground); });
            for (const auto& sprite : sprites) {
                const Rect shown = sprite.clip.area.intersection(part);
                if (shown.empty()) continue;
                if (isPlain(sprite))
                    putPlain(target, sprite, shown);
                else
                    put(image.get(), target.opaque, sprite, shown);
            }
        }
    };
    const int bands = (target.height() + rows - 1) / rows;
    if (work > soloPixels)
        inParallel(bands, drawBand);
    else
        for (int band = 0; band < bands; ++band) drawBand(band);
}

} // namespace rt
