/*
 * Tests Bitmap, which holds pixels, and BitmapView, the display object that shows one, from size
 * limits through copying, drawing and filtering to disposal. A typical test makes a bitmap of a
 * few pixels, changes it and reads it back with pixel(), or measures the result with
 * visibleBounds(). Two ways of reading matter: pixel() gives the current value, while shown()
 * gives the pixels meant for display, which stay behind during a lock(). A view reports changes
 * through contentStamp(), which differs once the displayed content has changed.
 */
#include "runtime/display/Bitmap.h"
#include "runtime/display/Container.h"

#include <climits>
#include <cmath>
#include <gtest/gtest.h>
#include <limits>
#include <random>

using namespace rt;

namespace {

constexpr uint32_t red = 0xFFFF0000;
constexpr uint32_t blue = 0xFF0000FF;

// Makes a bitmap in which every pixel differs from the others.
Ref<Bitmap> numbered(int width, int height)
{
    // Colors count up from 0xFF000001, so in a bitmap of width 9 the pixel (2, 1) is 0xFF00000C.
    // None equals the 0 of an empty pixel, and full alpha lets them be read back exactly.
    auto bitmap = Bitmap::make(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) bitmap->setPixel(x, y, 0xFF000000 | static_cast<uint32_t>(y * width + x + 1));
    return bitmap;
}

// Walks over the size of `a` alone. A larger `b` is caught by comparing the rectangles at the end,
// and a smaller one reads as 0 beyond its edge.
bool same(const Bitmap& a, const Bitmap& b)
{
    for (int y = 0; y < a.height(); ++y)
        for (int x = 0; x < a.width(); ++x)
            if (a.pixel(x, y) != b.pixel(x, y)) return false;
    return a.rect() == b.rect();
}

} // namespace

TEST(Bitmap, IsMadeWithinLimits)
{
    // Fractions are cut off, not rounded: 3.9 × 2.1 becomes 3 × 2. For the same reason a width of
    // 0.9 becomes 0 and is refused below.
    const auto bitmap = Bitmap::make(3.9, 2.1, {.fill = red});
    EXPECT_EQ(bitmap->rect(), (Rect{0, 0, 3, 2}));
    EXPECT_EQ(bitmap->pixel(2, 1), red);
    EXPECT_TRUE(Bitmap::make(16384, 1));
    // 16000 × 2001 is refused although both sides are below 16384, so the area is limited as well
    // as the sides. A refused size gives an empty Ref.
    const Point refused[] = {{0.9, 5}, {5, -1}, {16385, 1}, {16000, 2001}, {NAN, 5}, {5, INFINITY}};
    for (const auto size : refused) EXPECT_FALSE(Bitmap::make(size.x, size.y)) << size.x << " x " << size.y;
}

TEST(Bitmap, ReadsBackWhatWasWritten)
{
    const auto bitmap = Bitmap::make(1, 1);
    for (uint32_t alpha = 1; alpha < 256; ++alpha) {
        bitmap->setPixel(0, 0, alpha << 24 | 0xC86401);
        const uint32_t back = bitmap->pixel(0, 0);
        EXPECT_EQ(back >> 24, alpha);
        // Colors are kept multiplied by alpha. Rounding the product to a whole number errs by up
        // to 0.5, which dividing by alpha / 255 enlarges to 127.5 / alpha; rounding the result
        // adds another 0.5. So alpha 255 allows an error of 1, while alpha 1 allows 128.
        const double rounding = 127.5 / alpha + 0.5;
        EXPECT_NEAR(back >> 16 & 0xFF, 0xC8, rounding);
        EXPECT_NEAR(back >> 8 & 0xFF, 0x64, rounding);
        EXPECT_NEAR(back & 0xFF, 0x01, rounding);
    }
    // With alpha 0 the color is multiplied away, so white comes back as 0.
    bitmap->setPixel(0, 0, 0x00FFFFFF);
    EXPECT_EQ(bitmap->pixel(0, 0), 0U);
    // Writing outside the bitmap is ignored and reading there gives 0, so callers need no bounds
    // check.
    bitmap->setPixel(1, 0, red);
    bitmap->setPixel(0, -1, red);
    EXPECT_EQ(bitmap->pixel(1, 0), 0U);
    EXPECT_EQ(bitmap->pixel(0, -1), 0U);
}

TEST(Bitmap, StaysOpaque)
{
    const auto bitmap = Bitmap::make(4, 1, {.opaque = true});
    EXPECT_EQ(bitmap->pixel(0, 0), 0xFF000000);
    bitmap->setPixel(0, 0, 0x00FF0000);
    EXPECT_EQ(bitmap->pixel(0, 0), red);
    // These steps would leave transparent pixels in an ordinary bitmap: a transparent source,
    // erasing, halved alpha, and the column that scrolling uncovers. Here they must all end in
    // opaque black.
    bitmap->copy(*Bitmap::make(1, 1), {0, 0, 1, 1}, {0, 0});
    bitmap->draw(*Bitmap::make(2, 1, {.fill = blue}), {.blend = BlendMode::erase});
    bitmap->apply({.alpha = 0.5}, bitmap->rect());
    bitmap->scroll(1, 0);
    for (int x = 0; x < 4; ++x) EXPECT_EQ(bitmap->pixel(x, 0), 0xFF000000);
}

TEST(Bitmap, SharesPixelsUntilOneSideWrites)
{
    const auto bitmap = Bitmap::make(2, 1, {.fill = red});
    const auto clone = bitmap->clone();
    // Equal shown() values mean that the clone has copied nothing yet. The first write gives the
    // writer pixels of its own.
    EXPECT_EQ(clone->shown(), bitmap->shown());
    clone->setPixel(0, 0, blue);
    EXPECT_EQ(bitmap->pixel(0, 0), red);
    EXPECT_EQ(clone->pixel(0, 0), blue);
    EXPECT_EQ(clone->pixel(1, 0), red);
}

TEST(Bitmap, SharesAPartUntilOneSideWrites)
{
    const auto whole = numbered(9, 4);
    // The requested area reaches to x 12, but the bitmap ends at 9, so columns 7 and 8 of rows 1
    // and 2 remain: a 2 × 2 part.
    const auto part = whole->part({7, 1, 5, 2});
    EXPECT_EQ(part->rect(), (Rect{0, 0, 2, 2}));
    // The part's first row points into the memory of the whole, 7 pixels into row 1, which proves
    // that nothing was copied.
    EXPECT_EQ(part->shown()->row(0), whole->shown()->row(1) + 7);
    EXPECT_EQ(part->pixel(1, 1), whole->pixel(8, 2));
    const uint32_t before = whole->pixel(7, 1);
    part->setPixel(0, 0, red);
    EXPECT_EQ(whole->pixel(7, 1), before);

    // Now the whole writes and is even disposed of while a part still shares its pixels. The part
    // must keep the old ones.
    const auto other = whole->part({0, 0, 1, 1});
    const uint32_t first = other->pixel(0, 0);
    whole->setPixel(0, 0, blue);
    whole->dispose();
    EXPECT_EQ(other->pixel(0, 0), first);
    // The area ends at x 0, just where the bitmap begins, so nothing is shared and no part is
    // made.
    EXPECT_FALSE(numbered(2, 2)->part({-3, 0, 3, 2}));
}

TEST(Bitmap, ShowsTheOldPixelsWhileLocked)
{
    const auto bitmap = Bitmap::make(1, 1, {.fill = red});
    const auto view = create<BitmapView>(bitmap);
    const auto shown = [&] { return bitmap->shown()->row(0)[0]; };
    auto stamp = view->contentStamp();
    const auto told = [&] { return std::exchange(stamp, view->contentStamp()) != stamp; };

    bitmap->lock();
    bitmap->setPixel(0, 0, blue);
    // Locks don't add up: after this second lock() a single unlock() is enough to show the new
    // pixels.
    bitmap->lock();
    EXPECT_FALSE(told());
    EXPECT_EQ(shown(), red);
    // Only the display is held back. Reading and cloning already see the blue pixel.
    EXPECT_EQ(bitmap->pixel(0, 0), blue);
    EXPECT_EQ(bitmap->clone()->pixel(0, 0), blue);
    bitmap->unlock();
    EXPECT_TRUE(told());
    EXPECT_EQ(shown(), blue);

    // Unlocking without a write in between must not report a change, as that would cause needless
    // drawing.
    bitmap->lock();
    bitmap->unlock();
    EXPECT_FALSE(told());
    bitmap->fill(bitmap->rect(), red);
    EXPECT_TRUE(told());
}

TEST(Bitmap, CopiesWhatLiesInsideBoth)
{
    // The fixed seed repeats the same cases on each run with the same library, so the round
    // printed on failure can be found again.
    std::mt19937 random(7);
    const auto any = [&](int from, int to) {
        return static_cast<double>(std::uniform_int_distribution<int>(from, to)(random));
    };
    for (int i = 0; i < 400; ++i) {
        const auto bitmap = numbered(9, 7);
        const auto before = bitmap->clone();
        // Odd rounds copy a bitmap onto itself, where source and target may overlap. The expected
        // pixels therefore come from `original`, cloned before the copy.
        const auto source = i % 2 ? bitmap : numbered(5, 11);
        const auto original = source->clone();
        const Rect from{any(-6, 10), any(-6, 10), any(-1, 14), any(-1, 14)};
        const Point to{any(-6, 10), any(-6, 10)};
        // Both modes must give the same result, because all the pixels are opaque and copying over
        // others then replaces them.
        bitmap->copy(*source, from, to, i % 4 < 2 ? Bitmap::Copy::replace : Bitmap::Copy::over);
        for (int y = 0; y < 7; ++y)
            for (int x = 0; x < 9; ++x) {
                // Goes back from the target pixel to its source: with from.x 4 and to.x 2, column
                // 3 takes its pixel from column 5. If that place lies outside `from` or outside
                // the source, the pixel must be unchanged.
                const Point at{x - to.x + from.x, y - to.y + from.y};
                const bool copied = from.contains(at) && original->rect().contains(at);
                ASSERT_EQ(bitmap->pixel(x, y), copied ? original->pixel(static_cast<int>(at.x), static_cast<int>(at.y))
                                                      : before->pixel(x, y))
                    << i << ": " << x << ", " << y;
            }
    }
}

TEST(Bitmap, IgnoresPlacesThatAreNotFinite)
{
    const auto bitmap = numbered(4, 4);
    const auto before = bitmap->clone();
    const auto source = Bitmap::make(2, 2, {.fill = red});
    const double infinite = std::numeric_limits<double>::infinity();
    // The last three values are finite but don't fit into an int, whose largest value is
    // 2147483647. Converting them without a check would be undefined.
    for (const double odd : {std::nan(""), infinite, -infinite, 1e300, -1e300, 3e9}) {
        bitmap->copy(*source, source->rect(), {odd, 0});
        bitmap->copy(*source, {0, odd, 2, 2}, {0, 0});
        bitmap->fill({odd, 0, 2, 2}, red);
        bitmap->draw(*source, {.matrix = Matrix::moving(0, odd)});
        bitmap->draw(*source, {.clip = Rect{odd, 0, 2, 2}});
        bitmap->draw(*source, {.matrix = Matrix::scaling(NAN, odd)});
    }
    // A scale of 0 has no inverse and 1e-12 has a gigantic one, so both must draw nothing.
    bitmap->draw(*source, {.matrix = Matrix::scaling(0, 1)});
    bitmap->draw(*source, {.matrix = Matrix::scaling(1e-12, 1)});
    EXPECT_TRUE(same(*bitmap, *before));
}

TEST(Bitmap, BlendsInEveryMode)
{
    constexpr uint32_t below = 0xFF804020;
    constexpr uint32_t above = 0xFF40C020;
    // Per channel, for 0x80 below and 0x40 above: add gives 0xC0, multiply 128 × 64 / 255 = 0x20,
    // and screen 128 + 64 - 32 = 0xA0. Green shows the upper limit, as 0x40 + 0xC0 is capped at
    // 0xFF.
    const std::pair<BlendMode, uint32_t> cases[] = {
        {BlendMode::normal, 0xFF40C020}, {BlendMode::layer, 0xFF40C020},    {BlendMode::add, 0xFFC0FF40},
        {BlendMode::erase, 0},           {BlendMode::multiply, 0xFF203004}, {BlendMode::screen, 0xFFA0D03C},
        {BlendMode::darken, 0xFF404020}, {BlendMode::lighten, 0xFF80C020},
    };
    for (const auto& [mode, expected] : cases) {
        const auto bitmap = Bitmap::make(3, 1, {.fill = below});
        // The clip lets through the middle pixel alone, so its neighbours show whether a mode
        // reaches past it.
        bitmap->draw(*Bitmap::make(3, 1, {.fill = above}), {.blend = mode, .clip = Rect{1, 0, 1, 1}});
        EXPECT_EQ(bitmap->pixel(1, 0), expected) << static_cast<int>(mode);
        EXPECT_EQ(bitmap->pixel(0, 0), below);
        EXPECT_EQ(bitmap->pixel(2, 0), below);
    }
}

TEST(Bitmap, DrawsScaledRecoloredAndOntoItself)
{
    const auto source = numbered(2, 1);
    const auto bitmap = Bitmap::make(6, 2);
    // A scale of -2 from x 5 runs leftwards: the first source pixel covers columns 3 and 4, the
    // second 1 and 2. The color change replaces green with 255 and keeps the blue that tells the
    // two apart.
    bitmap->draw(*source, {.matrix = Matrix::placing(5, 0, -2, 2, 0), .color = {.green = 0, .greenOffset = 255}});
    const uint32_t expected[] = {0, 0xFF00FF02, 0xFF00FF02, 0xFF00FF01, 0xFF00FF01, 0};
    for (int x = 0; x < 6; ++x) EXPECT_EQ(bitmap->pixel(x, 1), expected[x]) << x;
    // Source and target are the same pixels. If the drawing read what it had just written,
    // 0xFF00FF02 would be carried along to column 5. Doubling the alpha must stop at opaque.
    bitmap->draw(*bitmap, {.matrix = Matrix::moving(1, 0), .color = {.alpha = 2}});
    EXPECT_EQ(bitmap->pixel(2, 0), 0xFF00FF02);
    EXPECT_EQ(bitmap->pixel(5, 0), 0xFF00FF01);
}

TEST(Bitmap, DrawsObjectsFromTheirOwnOrigin)
{
    const auto object = create<Container>();
    // The object's own place, alpha and invisibility must not count when it is drawn into a
    // bitmap. The child's x does, so red lands on column 1.
    object->setTransform({Matrix::placing(50, 50, 3, 3, 45), {.alpha = 0.5}});
    object->setVisible(false);
    const auto child = create<BitmapView>(Bitmap::make(1, 1, {.fill = red}));
    child->setX(1);
    object->add(child);

    const auto bitmap = Bitmap::make(4, 1);
    bitmap->draw(*object);
    EXPECT_EQ(bitmap->pixel(1, 0), red);
    EXPECT_EQ(bitmap->visibleBounds(), (Rect{1, 0, 1, 1}));
    bitmap->draw(*object, {.matrix = Matrix::moving(1, 0), .color = {.red = 0, .blueOffset = 255}});
    EXPECT_EQ(bitmap->pixel(2, 0), blue);
    bitmap->draw(*object, {.blend = BlendMode::erase, .clip = Rect{0, 0, 3, 1}});
    EXPECT_EQ(bitmap->visibleBounds(), (Rect{2, 0, 1, 1}));

    // The object shows the bitmap onto which it is drawn, so that each drawing adds to a trail.
    child->setBitmap(bitmap);
    bitmap->draw(*object);
    EXPECT_EQ(bitmap->visibleBounds(), (Rect{2, 0, 2, 1}));

    const auto column = Bitmap::make(1, 4);
    column->setPixel(0, 0, red);
    child->setBitmap(column);
    child->setMatrix(Matrix::moving(0, 1));
    column->draw(*object);
    // Red moves down by one row. A drawing that read its own output would fill all four rows.
    EXPECT_EQ(column->visibleBounds(), (Rect{0, 0, 1, 2}));
}

TEST(Bitmap, ScrollsAndFindsWhatIsVisible)
{
    const auto bitmap = Bitmap::make(8, 6);
    EXPECT_EQ(bitmap->visibleBounds(), Rect{});
    // The part left of the bitmap is cut off, leaving columns 0 to 2. An alpha of 1 already counts
    // as visible.
    bitmap->fill({-5, 1, 8, 2}, 0x01000000);
    EXPECT_EQ(bitmap->visibleBounds(), (Rect{0, 1, 3, 2}));
    // Columns 0 to 2 move to 6 to 8, of which 8 falls off the edge. Of rows 1 and 2, only the
    // second stays, as row 0.
    bitmap->scroll(6, -2);
    EXPECT_EQ(bitmap->visibleBounds(), (Rect{6, 0, 2, 1}));
    // INT_MIN can't be negated within an int, so the distance has to be handled without that.
    bitmap->scroll(INT_MIN, INT_MAX);
    EXPECT_EQ(bitmap->visibleBounds(), Rect{});
}

TEST(Bitmap, ChangesColorsOfAPart)
{
    const auto bitmap = Bitmap::make(3, 1, {.fill = 0x80C86432});
    // Red is halved to 0x64, green falls below 0 and stops there, blue becomes 255, and alpha 0x80
    // becomes 0x40. The area is cut to the bitmap, and pixel 0 lies outside it.
    bitmap->apply({.red = 0.5, .blue = 0, .alpha = 0.5, .greenOffset = -300, .blueOffset = 255}, {1, 0, 9, 9});
    EXPECT_EQ(bitmap->pixel(0, 0) >> 24, 0x80U);
    const uint32_t changed = bitmap->pixel(1, 0);
    EXPECT_EQ(changed >> 24, 0x40U);
    // At alpha 64 the rounding of multiplied colors may cost 127.5 / 64 + 0.5, about 2.5.
    EXPECT_NEAR(changed >> 16 & 0xFF, 0x64, 3);
    EXPECT_EQ(changed & 0xFFFF, 0xFFU);
    bitmap->apply(glow(0, 1, 2, 2, 4));
    EXPECT_GT(bitmap->pixel(1, 0) >> 24, 0x40U);
}

TEST(Bitmap, IsEmptyOnceDisposed)
{
    const auto bitmap = numbered(2, 2);
    const auto view = create<BitmapView>(bitmap);
    const auto stamp = view->contentStamp();
    bitmap->lock();
    bitmap->dispose();
    // Disposal reaches the view at once, although the bitmap is still locked.
    EXPECT_NE(view->contentStamp(), stamp);
    EXPECT_FALSE(bitmap->shown());
    EXPECT_EQ(view->bounds(), Rect{});

    const auto other = Bitmap::make(2, 2);
    // None of these calls may fail or bring pixels back, including the late unlock() and the
    // second dispose(). Used as a source, the disposed bitmap must add nothing either.
    bitmap->setPixel(0, 0, red);
    bitmap->fill({0, 0, 2, 2}, red);
    bitmap->draw(*other);
    bitmap->draw(*view);
    bitmap->copy(*other, {0, 0, 2, 2}, {0, 0});
    bitmap->scroll(1, 1);
    bitmap->apply({}, {0, 0, 2, 2});
    bitmap->apply(blur(3, 3));
    bitmap->unlock();
    bitmap->dispose();
    other->draw(*bitmap);
    other->draw(*view);
    other->copy(*bitmap->clone(), {0, 0, 2, 2}, {0, 0});
    EXPECT_EQ(bitmap->pixel(0, 0), 0U);
    EXPECT_EQ(other->visibleBounds(), Rect{});
}

TEST(BitmapView, KeepsItsScaleWhenTheBitmapChanges)
{
    const auto view = create<BitmapView>(Bitmap::make(10, 10));
    view->setWidth(20);
    // This reference keeps the old bitmap alive after the view has let go of it, so that it can
    // still be written to below.
    const auto old = Ref(view->bitmap());
    view->setBitmap(Bitmap::make(30, 5));
    // Setting the width to 20 made the scale 2, and the scale is what stays: 30 × 2 = 60.
    EXPECT_EQ(view->width(), 60);
    const auto stamp = view->contentStamp();
    old->setPixel(0, 0, red);
    EXPECT_EQ(view->contentStamp(), stamp);
    view->setBitmap(nullptr);
    EXPECT_EQ(view->width(), 0);
}
