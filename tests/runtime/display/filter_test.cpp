/*
 * Checks what blur, glow, gradient glow and color filters do to pixels, by comparing small
 * pictures with values that can be worked out by hand. Most tests run a filter through
 * Bitmap::apply(), while the blur test calls applyFilters() on a Pixels copy in order to pass a
 * scale. One test ties filterArea() to the filters themselves: the area that it reports must be
 * just the one that they change.
 */
#include "runtime/display/Bitmap.h"

#include <cmath>
#include <gmock/gmock.h>

using namespace rt;
using testing::ElementsAreArray;

namespace {

constexpr uint32_t white = 0xFFFFFFFF;

std::vector<int> alphas(const Bitmap& bitmap, int y = 0)
{
    std::vector<int> row(static_cast<size_t>(bitmap.width()));
    for (int x = 0; x < bitmap.width(); ++x) row[static_cast<size_t>(x)] = static_cast<int>(bitmap.pixel(x, y) >> 24);
    return row;
}

// Returns the area `size` of a drawing of a ring and a half-transparent spot.
Ref<Bitmap> drawing(const Rect& size)
{
    auto bitmap = Bitmap::make(size.width, size.height);
    // Moving by the negative origin puts the drawing's point `size.x`, `size.y` at pixel 0, 0.
    // With an origin of -40, the ring starts at column 40.
    bitmap->fill(Rect{0, 0, 12, 9}.moved(-size.x, -size.y), 0xFF3080C0);
    // fill() replaces pixels instead of blending, so filling with 0 cuts the hole that makes this
    // a ring.
    bitmap->fill(Rect{2, 2, 8, 5}.moved(-size.x, -size.y), 0);
    bitmap->fill(Rect{5, 3, 2, 2}.moved(-size.x, -size.y), 0x80FFFFFF);
    return bitmap;
}

} // namespace

TEST(Blur, CoversItsWidth)
{
    struct Case {
        double width;
        int quality;
        double scale;
        std::array<uint32_t, 7> row;
    };
    // A width w spreads a pixel over w pixels around its middle, with partial shares at both ends.
    // Width 2 gives the middle 255 / 2 = 128 and each side half of that; width 2.5 gives 102 and
    // 77. The scale multiplies the width, so 2 at scale 2 equals 4. Quality 2 blurs twice, turning
    // 85, 85, 85 into 28, 57, 85, 57, 28. NAN, quality 0 and widths up to 1 change nothing, the
    // latter even at scale 5.
    const Case cases[] = {
        {0, 1, 1, {0, 0, 0, 255, 0, 0, 0}},    {1, 3, 5, {0, 0, 0, 255, 0, 0, 0}},
        {NAN, 1, 1, {0, 0, 0, 255, 0, 0, 0}},  {3, 0, 1, {0, 0, 0, 255, 0, 0, 0}},
        {2, 1, 1, {0, 0, 64, 128, 64, 0, 0}},  {2.5, 1, 1, {0, 0, 77, 102, 77, 0, 0}},
        {3, 1, 1, {0, 0, 85, 85, 85, 0, 0}},   {4, 1, 1, {0, 32, 64, 64, 64, 32, 0}},
        {2, 1, 2, {0, 32, 64, 64, 64, 32, 0}}, {3, 2, 1, {0, 28, 57, 85, 57, 28, 0}},
        {100, 1, 1, {3, 3, 3, 3, 3, 3, 3}},
    };
    for (const auto& c : cases) {
        for (const bool across : {true, false}) {
            const auto bitmap = Bitmap::make(across ? 7 : 1, across ? 1 : 7);
            bitmap->setPixel(across ? 3 : 0, across ? 0 : 3, white);
            // Copies the pixels, because the filters write into the picture that they are given.
            Pixels picture(*bitmap->shown());
            if (across)
                applyFilters(picture, {blur(c.width, 0, c.quality)}, c.scale, 9);
            else
                applyFilters(picture, {blur(0, c.width, c.quality)}, 9, c.scale);
            std::array<uint32_t, 7> row;
            for (int i = 0; i < 7; ++i) row[static_cast<size_t>(i)] = picture.row(across ? 0 : i)[across ? i : 0] >> 24;
            EXPECT_THAT(row, ElementsAreArray(c.row)) << c.width << (across ? " across" : " down");
        }
    }
}

TEST(Glow, OutlinesCrisply)
{
    const auto bitmap = Bitmap::make(7, 7);
    bitmap->fill({2, 2, 3, 3}, white);
    bitmap->apply(glow(0, 1, 2, 2, 4));
    // A blur of width 2 weighs neighbours 1/4, 1/2, 1/4. The corner at 1, 1 gets 1/4 × 1/4 = 1/16,
    // which the strength of 4 raises to 1/4, or 64. Beside it, 1/4 × 3/4 × 4 gives 191, and the
    // middle of the edge reaches 255.
    const int expected[7][7] = {
        {0, 0, 0, 0, 0, 0, 0},           {0, 64, 191, 255, 191, 64, 0},   {0, 191, 255, 255, 255, 191, 0},
        {0, 255, 255, 255, 255, 255, 0}, {0, 191, 255, 255, 255, 191, 0}, {0, 64, 191, 255, 191, 64, 0},
        {0, 0, 0, 0, 0, 0, 0},
    };
    for (int y = 0; y < 7; ++y) EXPECT_THAT(alphas(*bitmap, y), ElementsAreArray(expected[y])) << y;
    // The glow lies beneath the object, so the white square keeps its color.
    EXPECT_EQ(bitmap->pixel(2, 2), white);
    EXPECT_EQ(bitmap->pixel(1, 3), 0xFF000000);
}

TEST(Glow, LiesOutsideOrInsideWithOrWithoutTheObject)
{
    struct Case {
        bool inner;
        bool knockout;
        std::array<uint32_t, 7> row;
    };
    // Strength 10 lifts the blurred edge of 1/4 to full, and the alpha 0.5 then makes it 0x80.
    // Outside, that falls on columns 1 and 5; inside, on 2 and 4, where half red over white gives
    // 0xFFFF7F7F. Knockout leaves the glow without the object.
    const Case cases[] = {
        {false, false, {0, 0x80FF0000, white, white, white, 0x80FF0000, 0}},
        {false, true, {0, 0x80FF0000, 0, 0, 0, 0x80FF0000, 0}},
        {true, false, {0, 0, 0xFFFF7F7F, white, 0xFFFF7F7F, 0, 0}},
        {true, true, {0, 0, 0x80FF0000, 0, 0x80FF0000, 0, 0}},
    };
    for (const auto& c : cases) {
        const auto bitmap = Bitmap::make(7, 1);
        bitmap->fill({2, 0, 3, 1}, white);
        bitmap->apply(glow(0xFF0000, 0.5, 2, 0, 10, 1, c.inner, c.knockout));
        for (int x = 0; x < 7; ++x)
            EXPECT_EQ(bitmap->pixel(x, 0), c.row[static_cast<size_t>(x)]) << c.inner << c.knockout << x;
    }
    const auto untouched = Bitmap::make(3, 1);
    untouched->setPixel(1, 0, white);
    // Quality 0 and values that aren't numbers leave the picture as it was.
    untouched->apply(glow(0xFF0000, 1, 2, 2, 4, 0));
    untouched->apply(glow(0xFF0000, NAN, NAN, 2, NAN));
    EXPECT_THAT(alphas(*untouched), ElementsAreArray({0, 255, 0}));
}

TEST(GradientGlow, RunsDownALabel)
{
    const auto bitmap = Bitmap::make(40, 16);
    bitmap->fill({4, 2, 32, 12}, 0xFF808080);
    bitmap->apply(gradientGlow(11, 90, {0xFFFFFF, 0xFFFF00}, {1, 1}, {0, 255}, 22, 22, 10, 1, true));
    // An inner glow stays within the object, so the visible area doesn't grow.
    EXPECT_EQ(bitmap->visibleBounds(), (Rect{4, 2, 32, 12}));
    // White and yellow differ in blue alone, so blue tells how far the gradient has come. It has
    // to fall from the top row downwards without rising again, and reach 0 in the last row.
    const auto blue = [&](int y) { return bitmap->pixel(20, y) & 0xFF; };
    EXPECT_GT(blue(2), 0xC0U);
    for (int y = 3; y < 14; ++y) EXPECT_LE(blue(y), blue(y - 1));
    EXPECT_EQ(bitmap->pixel(20, 13), 0xFFFFFF00);

    // A gradient without valid stops shows nothing.
    const auto before = bitmap->clone();
    bitmap->apply(gradientGlow(NAN, NAN, {}, {1}, {0}, 4, 4, 1));
    EXPECT_EQ(bitmap->pixel(20, 2), before->pixel(20, 2));
}

TEST(Filters, ReportExactlyTheRoomThatTheyNeed)
{
    const Filters lists[] = {
        {glow(0, 1, 2, 2, 4)},
        {glow(0, 1, 2, 2, 4), blur(3, 1)},
        {glow(0, 1, 5, 3.5, 200, 3)},
        {glow(0xFF, 1, 6, 6, 2, 2, true)},
        {blur(6, 2.5, 2)},
        {gradientGlow(5, 135, {0, 0xFF}, {0, 1}, {0, 255}, 4, 6, 200, 2)},
        {gradientGlow(5, 45, {0, 0xFF}, {1, 1}, {0, 255}, 4, 9, 3, 2, true)},
        {colorAdjust(0)},
    };
    for (size_t i = 0; i < std::size(lists); ++i) {
        const Rect content{0, 0, 12, 9};
        const Rect room = filterArea(content, lists[i]);
        // The tight picture has just the reported room, the wide one 40 pixels to spare on each
        // side. If both look the same after the filters, nothing was cut off at the tight edge.
        const auto tight = drawing(room);
        const auto wide = drawing(content.grown(40, 40));
        for (const auto& filter : lists[i]) {
            tight->apply(filter);
            wide->apply(filter);
        }
        // The content starts at 40, 40 in the wide picture, so moving back by 40 allows
        // comparison. Equality also rules out a room that is larger than needed.
        EXPECT_EQ(wide->visibleBounds().moved(-40, -40), room) << i;
        for (int y = 0; y < tight->height(); ++y)
            for (int x = 0; x < tight->width(); ++x)
                ASSERT_EQ(tight->pixel(x, y),
                          wide->pixel(x + 40 + static_cast<int>(room.x), y + 40 + static_cast<int>(room.y)))
                    << i << ": " << x << ", " << y;
    }
    // The scales apply to the blur: 2 × 2 = 4 across needs 2 pixels on each side, while 2 × 0.5 =
    // 1 down blurs nothing and needs none.
    EXPECT_EQ(filterArea({10, 10, 4, 4}, {glow(0, 1, 2, 2, 4)}, 2, 0.5), (Rect{8, 10, 8, 4}));
}

TEST(ColorMatrix, WorksOnStraightColors)
{
    struct Case {
        Filter filter;
        uint32_t before;
        uint32_t after;
    };
    // A matrix has one row each for red, green, blue and alpha, with four factors and an offset on
    // the scale of 0 to 255. The second case swaps red and blue, and the third takes alpha from
    // red, while red itself stays 0x80 because the colors aren't multiplied by alpha. Results are
    // limited to 0 to 255, and NAN counts as 0.
    const Case cases[] = {
        {ColorMatrixFilter{}, 0x80FF8000, 0x80FF8000},
        {colorMatrix({0, 0, 1, 0, 0, 0, 1, 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 1, 0}), 0x80FF0000, 0x800000FF},
        {colorMatrix({1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 0, 1, 0, 0, 0, 0}), 0xFF800000, 0x80800000},
        {colorMatrix({0, 0, 0, 0, 999, 0, 0, 0, 0, -999, 0, 0, 0, 0, 0, 0, 0, 0, 0, 255}), 0, 0xFFFF0000},
        {colorMatrix({NAN, 0, 0, 0, 1e300, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 0}), white, 0xFFFF0000},
        {colorAdjust(1), 0xFF123456, 0xFF123456},
        {colorAdjust(0), 0xFFFF0000, 0xFF4F4F4F},
        {colorAdjust(1, 2), 0xFF6080A0, 0xFF4080C0},
        {colorAdjust(1, 1, 1.1), 0xFF000010, 0xFF0A0A1A},
        {colorAdjust(1, 1, 1, 0xFFFF00, 1), 0xFF808080, 0xFF808000},
        {colorAdjust(0, 2, 2, 0xFFFF00, 1), 0xFFFFFFFF, 0xFFFFFF00},
    };
    for (size_t i = 0; i < std::size(cases); ++i) {
        const auto bitmap = Bitmap::make(1, 1, {.fill = cases[i].before});
        bitmap->apply(cases[i].filter);
        EXPECT_EQ(bitmap->pixel(0, 0), cases[i].after) << i << std::hex << ": " << bitmap->pixel(0, 0);
    }
}
