/*
 * Draws glows, blurs and colour changes into pictures whose pixels hold colours already multiplied
 * by alpha. applyFilters() passes the picture from one filter to the next, so each works on the
 * result before it. Blurs and glows copy the picture into a Plane of floats with a margin, average
 * it along rows and columns, and write whole numbers back; a glow turns these into colours through
 * a table of 256 shades. filterArea() makes the same Blur and offset calculations beforehand, so
 * both need the same filters and scale, or the picture lacks room.
 */
#include "runtime/display/Filter.h"

#include "runtime/base/numbers.h"
#include "runtime/display/Pixels.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace rt {

namespace {

// The nearest whole number from 0 to 255. Written so that loops go through vector instructions; lround() rules them
// out.
uint32_t nearest(float value)
{
    // The added half makes the cast round 99.5 up to 100. The value must fit into an int before
    // the clamp, so callers limit their factors.
    const auto whole = static_cast<int>(value + 0.5F); // NOLINT(bugprone-incorrect-roundings)
    return static_cast<uint32_t>(std::clamp(whole, 0, 255));
}

// The window of one blur pass along one axis, centred on its pixel. For widths between two odd numbers the outermost
// pixels count only in part.
struct Window {
    // A width of 6 gives (6 - 1) / 2 = 2.5: two full pixels on each side, half of a third, and a
    // share of 1/6. The cap of 1024 also limits the margins of a Plane.
    Window(double blur, double scale)
    {
        const double width = blur > 1 ? std::min(blur * std::abs(scale), 1024.0) : 1;
        // A width of 1 or less, or one that is not a number, keeps the defaults: the pixel alone
        // with its full share.
        if (!(width > 1)) return;
        whole = static_cast<int>((width - 1) / 2);
        part = static_cast<float>((width - 1) / 2 - whole);
        share = static_cast<float>(1 / width);
    }
    // A pixel that counts in part needs room like a full one.
    int reach() const { return part > 0 ? whole + 1 : whole; }

    int whole = 0; // full pixels on each side
    float part = 0;
    // One divided by the width. The weights then add up to 1, and an even area keeps its value.
    float share = 1;
};

struct Blur {
    template <class F> Blur(const F& filter, double scaleX, double scaleY)
        : across(filter.blurX, scaleX), down(filter.blurY, scaleY), passes(std::clamp(filter.quality, 0, 15))
    {
    }
    // Each pass spreads the picture by one reach: three passes with a reach of 3 need 9 pixels on
    // each side.
    Rect around(const Rect& area) const { return area.grown(passes * across.reach(), passes * down.reach()); }

    Window across;
    Window down;
    int passes;
};

struct Offset {
    int x = 0;
    int y = 0;
};

// A distance of 4 at 45 degrees and scale 1 gives 2.83 on both axes, rounded to 3. Whole pixels
// let glowFrom() move the glow by shifting a pointer.
Offset offsetOf(const GradientGlowFilter& filter, double scaleX, double scaleY)
{
    const double angle = filter.angle * std::numbers::pi / 180;
    const auto whole = [](double length) { return toInt32(std::round(std::clamp(length, -1024.0, 1024.0))); };
    return {whole(std::cos(angle) * filter.distance * scaleX), whole(std::sin(angle) * filter.distance * scaleY)};
}

// Parts of a picture as numbers from 0 to 255: alpha alone, or blue, green, red and alpha.
template <int parts> class Plane {
public:
    // Takes and blurs the picture. The values are good up to `room` beyond the picture's edges.
    Plane(const Pixels& picture, const Blur& blur, Offset room = {})
        : left_(std::abs(room.x) + std::max(blur.passes - 1, 0) * blur.across.reach()),
          top_(std::abs(room.y) + std::max(blur.passes - 1, 0) * blur.down.reach()),
          stride_(static_cast<size_t>(picture.width() + 2 * left_) * parts), height_(picture.height() + 2 * top_),
          values_(stride_ * static_cast<size_t>(height_))
    {
        // The margin stays at zero, so whatever surrounds the picture counts as transparent.
        for (int y = 0; y < picture.height(); ++y) read(picture.row(y), picture.width(), row(y));
        for (int i = 0; i < blur.passes; ++i) {
            // A share of 1 means that this axis has no blur, and the pass would only copy the
            // values.
            if (blur.across.share < 1) blurAcross(blur.across);
            if (blur.down.share < 1) blurDown(blur.down);
        }
    }

    // Points at x = 0 of the picture, so negative x and y reach into the margin.
    float* row(int y) { return line(y + top_) + static_cast<ptrdiff_t>(left_) * parts; }

private:
    static void read(const uint32_t* pixels, int count, float* out)
    {
        for (int i = 0; i < count; ++i)
            for (int part = 0; part < parts; ++part)
                out[i * parts + part] =
                    static_cast<float>(static_cast<int>(parts == 1 ? pixels[i] >> 24 : pixels[i] >> part * 8 & 0xFF));
    }

    float* line(int y) { return values_.data() + static_cast<size_t>(y) * stride_; }

    // Uses a running sum, so that a wide blur costs no more per pixel than a narrow one. The row
    // is overwritten while later pixels still need its old values, so these are read from a copy.
    void blurAcross(const Window& window)
    {
        const ptrdiff_t reach = static_cast<ptrdiff_t>(window.whole + 1) * parts;
        const auto length = static_cast<ptrdiff_t>(stride_);
        // The zeros on both sides of the copy stand for pixels outside the plane. They are never
        // overwritten, and no index needs a check.
        std::vector<float> before(stride_ + static_cast<size_t>(2 * reach));
        const float* in = before.data() + reach;
        for (int y = 0; y < height_; ++y) {
            float* out = line(y);
            std::copy_n(out, length, before.data() + reach);
            if (window.whole == 0) {
                // This is the case of thin outlines around texts. Without a running sum the row goes through vector
                // instructions.
                for (ptrdiff_t i = 0; i < length; ++i)
                    out[i] = (in[i] + window.part * (in[i - parts] + in[i + parts])) * window.share;
                continue;
            }
            float sum[parts] = {};
            // Starts one pixel short, with pixels 0 to whole - 1. The first step below adds the
            // missing one.
            for (ptrdiff_t i = 0; i < reach - parts; ++i) sum[i % parts] += in[i];
            for (ptrdiff_t i = 0; i < length; i += parts)
                for (int part = 0; part < parts; ++part) {
                    const float* at = in + i + part;
                    // With two full pixels on each side, the step to pixel 10 adds pixel 12 and
                    // takes away pixel 7, which leaves 8 to 12. Pixels 7 and 13 then count in
                    // part.
                    sum[part] += at[reach - parts] - at[-reach];
                    out[i + part] = (sum[part] + window.part * (at[-reach] + at[reach])) * window.share;
                }
        }
    }

    // Works like blurAcross(), but on whole rows with one sum for each column. Going from top to
    // bottom, the rows below are still unblurred, while those above must come from copies.
    void blurDown(const Window& window)
    {
        const int reach = window.whole + 1;
        const std::vector<float> nothing(stride_);
        std::vector<float> sums(stride_);
        // Copies of the last rows as they were before the blur, as many as are still needed.
        std::vector<float> before(stride_ * static_cast<size_t>(reach + 1));
        // The copies form a ring. With a reach of 3 there are 4 slots: row 7 replaces row 3, when
        // row 4 is the oldest one needed.
        const auto kept = [&](int y) { return before.data() + stride_ * static_cast<size_t>(y % (reach + 1)); };
        const auto at = [&](int y) { return y < height_ ? line(y) : nothing.data(); };
        for (int y = 0; y < window.whole; ++y)
            for (size_t i = 0; i < stride_; ++i) sums[i] += at(y)[i];
        for (int y = 0; y < height_; ++y) {
            // Must happen before the row is written below, for the sums still need its old values
            // further down.
            std::copy_n(line(y), stride_, kept(y));
            const float* above = y < reach ? nothing.data() : kept(y - reach);
            // This must not be the row that is being written, which would rule out vector instructions.
            const float* last = window.whole == 0 ? kept(y) : at(y + window.whole);
            const float* below = at(y + reach);
            float* sum = sums.data();
            float* out = line(y);
            for (size_t i = 0; i < stride_; ++i) {
                sum[i] += last[i] - above[i];
                out[i] = (sum[i] + window.part * (above[i] + below[i])) * window.share;
            }
        }
    }

    // Margins on each side, in pixels: the room asked for, and one reach for each pass but the
    // last. With 3 passes and a reach of 3 that is 6, since the first pass finds only zeros
    // further out and the last pass need not be right beyond the room.
    int left_;
    int top_;
    size_t stride_;
    int height_;
    std::vector<float> values_;
};

// Returns the colour with every part multiplied by `factor`
// 255 and rounded.
uint32_t scaled(uint32_t color, uint32_t factor)
{
    // Multiplies two parts at once, each in 16 bits of its own. Adding 128 and then the upper byte
    // divides by 255 with rounding: 200 * 128 + 128 = 25728, plus 100 is 25828, whose upper byte
    // is 100. A factor above 255 could make one part run into the other.
    const auto two = [&](uint32_t parts) {
        const uint32_t product = parts * factor + 0x800080;
        return (product + (product >> 8 & 0xFF00FF)) >> 8 & 0xFF00FF;
    };
    return two(color >> 8 & 0xFF00FF) << 8 | two(color & 0xFF00FF);
}

// Returns the colour multiplied by alpha, as pixels hold it. Red (0xFF0000) at 0.5 gives
// nearest(127.5) = 128 and so 0x80800000. A negative alpha, or one that is not a number, counts as
// 0.
uint32_t withAlpha(uint32_t color, double alpha)
{
    return scaled(color | 0xFF000000, nearest(alpha > 0 ? static_cast<float>(std::min(alpha, 1.0)) * 255 : 0));
}

// The colours of a glow, by its strength.
using Shades = std::array<uint32_t, 256>;

Shades shadesOf(const GlowFilter& filter)
{
    Shades shades;
    for (size_t i = 0; i < shades.size(); ++i)
        shades[i] = withAlpha(filter.color, filter.alpha * static_cast<double>(i) / 255);
    return shades;
}

// Blends between the two stops around each strength. The search only moves forward, so it counts
// on rising ratios.
Shades shadesOf(const GradientGlowFilter& filter)
{
    Shades shades{};
    const size_t stops = std::min({filter.colors.size(), filter.alphas.size(), filter.ratios.size()});
    if (stops == 0) return shades;
    size_t next = 0;
    for (int i = 0; i < 256; ++i) {
        while (next < stops && filter.ratios[next] <= i) ++next;
        // `next` is the first stop above i. With ratios 100 and 200, i = 150 lies half way between
        // them. Before the first stop and after the last one both indexes are the same, which
        // keeps the end colour and avoids a division by zero.
        const size_t from = next > 0 ? next - 1 : 0;
        const size_t to = std::min(next, stops - 1);
        const double way =
            from == to ? 0 : static_cast<double>(i - filter.ratios[from]) / (filter.ratios[to] - filter.ratios[from]);
        const auto between = [&](double a, double b) { return static_cast<float>(a + (b - a) * way); };
        uint32_t color = 0;
        for (const int shift : {0, 8, 16})
            color |= nearest(between(filter.colors[from] >> shift & 0xFF, filter.colors[to] >> shift & 0xFF)) << shift;
        shades[static_cast<size_t>(i)] = withAlpha(color, between(filter.alphas[from], filter.alphas[to]));
    }
    return shades;
}

// Puts a row of glow beneath the object, or inside it and on top. Changes the glow.
template <bool inner> void put(uint32_t* glow, uint32_t* row, int count, bool knockout)
{
    const uint32_t object = knockout ? 0 : 0xFFFFFFFF;
    for (int x = 0; x < count; ++x) {
        const uint32_t alpha = row[x] >> 24;
        // Needs the full alpha of the glow, so it must come before the next line cuts the glow to
        // the object.
        const uint32_t below = inner ? scaled(row[x], 255 - (glow[x] >> 24)) : row[x];
        glow[x] = scaled(glow[x], inner ? alpha : 255 - alpha);
        row[x] = below & object;
    }
    // Part by part, for added light and the glow may exceed 255 together.
    auto* sums = reinterpret_cast<uint8_t*>(row);
    const auto* parts = reinterpret_cast<const uint8_t*>(glow);
    for (int i = 0; i < 4 * count; ++i) {
        // A sum beyond 255 wraps round and is then smaller than either number: 200 + 100 gives 44,
        // which becomes 255.
        const auto sum = static_cast<uint8_t>(sums[i] + parts[i]);
        sums[i] = sum < parts[i] ? 255 : sum;
    }
}

// With `inverse` the glow comes from what surrounds the object.
template <class F> void glowFrom(Pixels& picture, const F& filter, const Blur& blur, bool inverse, Offset offset)
{
    // Without passes the picture stays as it is, even for a knockout.
    if (blur.passes == 0) return;
    const Shades shades = shadesOf(filter);
    const auto strength = static_cast<float>(filter.strength > 0 ? std::min(filter.strength, 255.0) : 0);
    const float factor = inverse ? -strength : strength;
    // Together with the negative factor this gives (255 - value) * strength. A value of 200 at
    // strength 2 becomes 510 - 400 = 110.
    const float start = inverse ? 255 * strength : 0;
    Plane<1> plane(picture, blur, offset);
    const int width = picture.width();
    std::vector<uint32_t> glow(static_cast<size_t>(width));
    for (int y = 0; y < picture.height(); ++y) {
        // Reading at x - offset.x moves the glow to the right by offset.x. The plane got the
        // offset as its room, so this stays inside the margin.
        const float* from = plane.row(y - offset.y) - offset.x;
        uint32_t* to = glow.data();
        // The row first holds strengths, which nearest() keeps within the table, and then the
        // shades themselves.
        for (int x = 0; x < width; ++x) to[x] = nearest(start + from[x] * factor);
        for (int x = 0; x < width; ++x) to[x] = shades[to[x]];
        const auto putRow = filter.inner ? put<true> : put<false>;
        putRow(to, picture.row(y), width, filter.knockout);
    }
}

void apply(Pixels& picture, const GlowFilter& filter, double scaleX, double scaleY)
{
    // An inner glow comes from the surroundings, so it is strongest at the object's rim and fades
    // inwards.
    glowFrom(picture, filter, Blur(filter, scaleX, scaleY), filter.inner, {});
}

// This glow comes from the object itself even inside the object: moved down, its gradient runs from top to bottom.
void apply(Pixels& picture, const GradientGlowFilter& filter, double scaleX, double scaleY)
{
    glowFrom(picture, filter, Blur(filter, scaleX, scaleY), false, offsetOf(filter, scaleX, scaleY));
}

void apply(Pixels& picture, const BlurFilter& filter, double scaleX, double scaleY)
{
    const Blur blur(filter, scaleX, scaleY);
    // With no passes, or no reach on either axis, nothing grows and nothing needs to be blurred.
    if (blur.around({}) == Rect{}) return;
    Plane<4> plane(picture, blur);
    for (int y = 0; y < picture.height(); ++y) {
        const float* from = plane.row(y);
        uint32_t* row = picture.row(y);
        for (int x = 0; x < picture.width(); ++x) {
            const auto part = [&](int i) { return nearest(from[x * 4 + i]); };
            row[x] = part(3) << 24 | part(2) << 16 | part(1) << 8 | part(0);
        }
    }
}

void apply(Pixels& picture, const ColorMatrixFilter& filter, double, double)
{
    recolor(picture, picture.rect(), filter);
}

} // namespace

// Takes each pixel out of its multiplied form, mixes it, and multiplies it with the new alpha.
void recolor(Pixels& picture, const Rect& area, const ColorMatrixFilter& filter)
{
    // The factors are limited, so that their sums fit into whole numbers of 32 bits.
    std::array<float, 20> m;
    std::ranges::transform(filter.matrix, m.begin(), [](double value) {
        return std::isnan(value) ? 0 : static_cast<float>(std::clamp(value, -65536.0, 65536.0));
    });
    eachRow(picture, area, [&m](uint32_t* row, int count) {
        for (int x = 0; x < count; ++x) {
            const auto part = [&](int shift) { return static_cast<float>(static_cast<int>(row[x] >> shift & 0xFF)); };
            // Added light is brighter than its alpha. It is mixed as if it covered what lies beneath, and covers as
            // little as before.
            const float a = std::max(std::max(part(24), part(16)), std::max(part(8), part(0)));
            // Keeps the divisors from being zero. An empty pixel is mixed as black with alpha 0
            // and a covering of 1, so the offsets alone can fill it.
            const float nothing = a == 0 ? 1.0F : 0.0F;
            // A pixel with red 200 and alpha 0 has a = 200 and a covering of 0. The default matrix
            // gives red 255 and alpha 200, which make red 200 again, and the stored alpha is 200 *
            // 0 = 0.
            const float covering = (part(24) + nothing) / (a + nothing);
            const float straight = 255 / (a + nothing);
            const float r = part(16) * straight;
            const float g = part(8) * straight;
            const float b = part(0) * straight;
            const auto mixed = [&](size_t i) {
                return nearest(m[i] * r + m[i + 1] * g + m[i + 2] * b + m[i + 3] * a + m[i + 4]);
            };
            const uint32_t alpha = mixed(15);
            row[x] = scaled(mixed(0) << 16 | mixed(5) << 8 | mixed(10), alpha)
                     | nearest(static_cast<float>(static_cast<int>(alpha)) * covering) << 24;
        }
    });
}

// Takes the values as they are. They are limited only when the filter is measured or applied.
Filter glow(uint32_t color, double alpha, double blurX, double blurY, double strength, int quality, bool inner,
            bool knockout)
{
    return GlowFilter{color, alpha, blurX, blurY, strength, quality, inner, knockout};
}

Filter blur(double x, double y, int quality)
{
    return BlurFilter{x, y, quality};
}

// The three lists may differ in length; shadesOf() uses as many stops as the shortest one has.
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

Filter colorAdjust(double saturation, double contrast, double brightness, uint32_t tint, double amount)
{
    constexpr std::array<double, 3> grey{0.3086, 0.6094, 0.082};
    // Contrast turns around 128. At 2 the offset is -128, so 128 stays 128, while 200 becomes 272
    // and is cut to 255 in recolor().
    const double offset = 128 * (1 - contrast) + 100 * (brightness - 1);
    ColorMatrixFilter filter;
    for (size_t row = 0; row < 3; ++row) {
        const double part = (tint >> (16 - 8 * row) & 0xFF) / 255.0;
        for (size_t i = 0; i < 3; ++i) {
            const double own = i == row ? saturation * (1 - amount) : 0;
            // With saturation 0 and no tint all three rows are the grey weights. With a full red
            // tint only the red row holds them, and the other two are zero.
            const double shared = grey[i] * ((1 - saturation) * (1 - amount) + part * amount);
            filter.matrix[row * 5 + i] = contrast * (own + shared);
        }
        filter.matrix[row * 5 + 4] = offset * (1 - amount + part * amount);
    }
    return filter;
}

Rect filterArea(const Rect& area, const Filters& filters, double scaleX, double scaleY)
{
    Rect all = area;
    for (const auto& filter : filters) {
        // An inner glow stays within the object and needs no room.
        if (const auto* glow = std::get_if<GlowFilter>(&filter); glow && !glow->inner)
            all = Blur(*glow, scaleX, scaleY).around(all);
        if (const auto* blur = std::get_if<BlurFilter>(&filter)) all = Blur(*blur, scaleX, scaleY).around(all);
        if (const auto* glow = std::get_if<GradientGlowFilter>(&filter); glow && !glow->inner) {
            const Offset offset = offsetOf(*glow, scaleX, scaleY);
            // The glow moves but the object stays, so the area must hold both.
            all = all.united(Blur(*glow, scaleX, scaleY).around(all).moved(offset.x, offset.y));
        }
    }
    return all;
}

void applyFilters(Pixels& picture, const Filters& filters, double scaleX, double scaleY)
{
    for (const auto& filter : filters)
        std::visit([&](const auto& one) { apply(picture, one, scaleX, scaleY); }, filter);
}

} // namespace rt
