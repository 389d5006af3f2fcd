/*
 * Checks how a tree of display objects becomes the picture of a Stage, and that the shortcuts
 * taken on the way don't show. Most tests build a small tree on the fixture's stage of 40 × 30
 * pixels, change properties and read single pixels with at(), which draws first. The stage passes
 * its picture and the changed areas to a Screen, a role that the fixture plays to count the
 * frames. Others call the parts beneath directly, such as flatten() and KeptPicture. The last test
 * changes a random tree and compares the stage's gradual drawing with a complete one by render().
 */
#include "runtime/controls/Control.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Painter.h"
#include "runtime/display/Shown.h"
#include "runtime/display/Stage.h"
#include "runtime/display/render.h"
#include "runtime/host/app.h"

#include <gtest/gtest.h>
#include <random>

using namespace rt;

namespace {

constexpr uint32_t red = 0xFFFF0000;
constexpr uint32_t green = 0xFF00FF00;
constexpr uint32_t blue = 0xFF0000FF;
constexpr uint32_t white = 0xFFFFFFFF;

Ref<Shape> box(double x, double y, double width, double height, uint32_t color, double alpha = 1)
{
    auto shape = create<Shape>();
    shape->graphics().fill(color, alpha);
    shape->graphics().rect(x, y, width, height);
    return shape;
}

Ref<Bitmap> plain(int width, int height, uint32_t argb)
{
    return Bitmap::make(width, height, {.fill = argb});
}

// A stage that notes what it hands to the window.
struct Shows : testing::Test, Screen {
    void show(const Pixels&, const std::vector<Rect>& areas) override
    {
        ++shows;
        changed = areas;
    }
    // Draws before reading, so a call after a change may add a frame to `shows`, while further
    // calls without a change don't.
    uint32_t at(int x, int y)
    {
        stage->draw();
        return stage->picture().row(y)[x];
    }
    void SetUp() override { stage->setScreen(this); }
    // The stage holds a bare pointer to this fixture, so it is taken back before the fixture is
    // destroyed.
    void TearDown() override { stage->setScreen(nullptr); }

    Ref<Stage> stage = create<Stage>(40, 30);
    int shows = 0;
    std::vector<Rect> changed;
};

// All objects of InOnePlace are made at this address, one after the other.
alignas(std::max_align_t) std::array<std::byte, 1024> onePlace;
// Replaces the allocation of `T`, so that a new object reliably gets the address of the one
// before. Only one may be alive at a time: the last reference to the old object has to go before
// the next is created, or the new one overwrites it.
template <class T> struct InOnePlace : T {
    using T::T;
    static void* operator new(size_t size)
    {
        EXPECT_LE(size, onePlace.size());
        return onePlace.data();
    }
    // The memory is static, so there is nothing to give back. The destructor has already run by
    // then.
    static void operator delete(void*) {}
};

// Compares channel by channel, since blending may round either way: half of 255 can end as 0x7F or
// 0x80. Comparing whole numbers would turn a difference of 1 in red into 65536.
void expectColor(uint32_t actual, uint32_t expected, int tolerance = 1)
{
    for (const int shift : {24, 16, 8, 0})
        EXPECT_NEAR(static_cast<int>(actual >> shift & 0xFF), static_cast<int>(expected >> shift & 0xFF), tolerance)
            << std::hex << actual << " instead of " << expected;
}

} // namespace

TEST_F(Shows, DrawsOnlyWhatHasChanged)
{
    const auto holder = create<Container>();
    const auto moved = create<BitmapView>(plain(4, 4, red));
    holder->add(moved);
    holder->add(box(20, 20, 5, 5, 0xFF));
    stage->add(holder);
    stage->draw();
    EXPECT_EQ(shows, 1);
    // Without a change in between, no frame may reach the window.
    stage->draw();
    EXPECT_EQ(shows, 1);

    moved->setX(10);
    EXPECT_EQ(at(12, 2), red);
    EXPECT_EQ(at(2, 2), white);
    EXPECT_EQ(shows, 2);
    double pixels = 0;
    for (const auto& area : changed) pixels += area.width * area.height;
    // The old and the new place of the 4 × 4 picture may each take a margin of one pixel, so 6 × 6
    // twice. Drawing the whole stage would be 1200 pixels.
    EXPECT_LE(pixels, 2 * 6 * 6);

    const auto hidden = box(0, 0, 9, 9, 0);
    // Adding and moving an invisible object changes no pixel, so it must not cause a frame.
    hidden->setVisible(false);
    stage->add(hidden);
    hidden->setX(3);
    stage->draw();
    EXPECT_EQ(shows, 2);
}

TEST_F(Shows, TakesNoObjectForAnotherAtItsAddress)
{
    const auto child = box(20, 20, 5, 5, 0xFF);
    Ref<DisplayObject> object = create<InOnePlace<Container>>();
    cast<Container>(object)->add(child);
    stage->add(object);
    EXPECT_EQ(at(22, 22), blue);
    stage->remove(object);
    // Drops the last reference, which frees the shared address for the next object. There was no
    // draw since the removal, so the stage still remembers the old object when it meets the new
    // one.
    object = nullptr;
    stage->add(create<InOnePlace<BitmapView>>(plain(4, 4, red)));
    EXPECT_EQ(at(2, 2), red);
    // The container's child must have vanished too. It would remain if the stage recognized
    // objects by address alone.
    EXPECT_EQ(at(22, 22), white);
}

TEST_F(Shows, AlphaAndColorPassToTheChildrenUnlessTheyAreOneGroup)
{
    const auto panel = create<Container>();
    panel->add(box(0, 0, 10, 10, red));
    panel->add(box(0, 0, 10, 10, blue));
    panel->setAlpha(0.5);
    stage->add(panel);
    // Passed on to the children, the alpha mixes twice: red over white gives 0xFF8080, then blue
    // over that gives 0x8040BF. As one group, opaque blue hides red first, and a single mix with
    // white gives 0x8080FF.
    expectColor(at(5, 5), 0xFF8040BF);
    panel->setCached(true);
    expectColor(at(5, 5), 0xFF8080FF);
    panel->setCached(false);
    panel->setBlendMode("layer");
    expectColor(at(5, 5), 0xFF8080FF);
    panel->setBlendMode("normal");
    expectColor(at(5, 5), 0xFF8040BF);

    const auto inner = create<BitmapView>(plain(10, 10, 0xFF204060));
    panel->removeAll();
    panel->add(inner);
    panel->setColorTransform({.red = 2, .green = 0, .greenOffset = 10});
    inner->setColorTransform({.red = 1, .green = 1, .blue = 1, .alpha = 0.5, .redOffset = 16});
    // The inner change comes first: red 0x20 + 16 = 0x30. The panel then doubles it to 0x60 and
    // sets green to 10, giving 0x600A60, which is mixed half and half with white.
    expectColor(at(5, 5), 0xFFAF84AF);
    // An alpha above 1 ends as opaque, not as an overflow.
    inner->setAlpha(7);
    expectColor(at(5, 5), 0xFF600A60);
}

TEST_F(Shows, KeepsAGroupsPictureUntilSomethingInItChanges)
{
    // Counts how often the row is really painted, which shows whether the kept picture of the pane
    // was used.
    struct Counted : Container {
        void paint(Painter& painter) override
        {
            ++paints;
            Container::paint(painter);
        }
        int paints = 0;
    };
    const auto pane = create<Container>();
    const auto row = create<Counted>();
    row->graphics().fill(red);
    row->graphics().rect(0, 0, 10, 60);
    pane->add(row);
    stage->add(pane);
    // Filters and setCached() both make the pane a group with a kept picture, so the same rules
    // are checked for each.
    for (const bool filtered : {true, false}) {
        pane->setFilters(filtered ? Filters{glow(0, 1, 2, 2, 4)} : Filters{});
        pane->setCached(!filtered);
        stage->draw();
        const int before = row->paints;
        // Place, alpha and window act on the finished picture, so none of them may have the row
        // painted again.
        pane->setX(3.3);
        stage->draw();
        pane->setAlpha(0.5);
        pane->setWindow(Rect{0, 20, 10, 10});
        stage->draw();
        pane->setWindow(Rect{0, 30, 10, 10});
        expectColor(at(5, 5), 0xFFFF8080);
        EXPECT_EQ(at(5, 12), white);
        EXPECT_EQ(row->paints, before);
        // A change to the row's own drawing makes the kept picture stale. It has to be painted
        // again, and just once.
        row->graphics().rect(10, 0, 1, 60);
        expectColor(at(5, 5), 0xFFFF8080);
        EXPECT_EQ(row->paints, before + 1);
        // Undoes the window and the alpha, so that the second round starts without them.
        pane->setWindow({});
        pane->setAlpha(1);
    }
}

TEST_F(Shows, BlendsWithWhatLiesBelow)
{
    stage->setBackground(0x406080);
    const auto view = create<BitmapView>(plain(10, 10, 0xFF808000));
    stage->add(view);
    // For red, with 0x40 below and 0x80 above: add gives 0xC0, multiply 64 × 128 / 255 = 0x20, and
    // screen 64 + 128 - 32 = 0xA0. Erasing leaves the stage's background as it is.
    const std::pair<const char*, uint32_t> cases[] = {
        {"normal", 0xFF808000}, {"add", 0xFFC0E080},     {"multiply", 0xFF203000}, {"screen", 0xFFA0B080},
        {"darken", 0xFF406000}, {"lighten", 0xFF808080}, {"erase", 0xFF406080},    {"layer", 0xFF808000},
    };
    for (const auto& [mode, expected] : cases) {
        view->setBlendMode(mode);
        SCOPED_TRACE(mode);
        expectColor(at(5, 5), expected);
    }
}

TEST_F(Shows, KeepsAddedLightInFilteredAndTintedGroups)
{
    stage->setBackground(0x204060);
    const auto light = create<BitmapView>(plain(20, 20, 0xFF804000));
    light->setBlendMode("add");
    const auto group = create<Container>();
    // A half-transparent black shadow covers the left half, so x 5 shows the light above the
    // shadow and x 15 the light alone.
    group->add(box(0, 0, 10, 20, 0, 0.5));
    group->add(light);
    group->setCached(true);
    stage->add(group);
    struct Case {
        const char* name;
        Filters filters;
        ColorTransform color;
        uint32_t alone;
        uint32_t overShadow;
    };
    // Added light must stay light when the group is first drawn into a picture of its own. Plain:
    // 0x204060 + 0x804000 = 0xA08060; over the shadow the background is halved first, giving
    // 0x102030 + 0x804000 = 0x906030. With half alpha, the light adds 0x402000 and the shadow
    // takes away only a quarter. In the last case, the red glow covers the background and the
    // light is added to that.
    const Case cases[] = {
        {"plain", {}, {}, 0xFFA08060, 0xFF906030},
        {"blurred", {blur(3, 3)}, {}, 0xFFA08060, 0xFF906030},
        {"grey", {colorAdjust(0)}, {}, 0xFF6F8FAF, 0xFF5F6F7F},
        {"tinted", {}, {.red = 0.5}, 0xFF608060, 0xFF506030},
        {"half", {}, {.alpha = 0.5}, 0xFF606060, 0xFF585048},
        {"in the shadow's glow", {glow(0xFF0000, 1, 20, 0, 200)}, {}, 0xFFFF4000, 0xFFFF4000},
    };
    for (const auto& c : cases) {
        group->setFilters(c.filters);
        group->setColorTransform(c.color);
        SCOPED_TRACE(c.name);
        expectColor(at(15, 10), c.alone);
        expectColor(at(5, 10), c.overShadow);
    }
}

// A package of a few hundred bytes may hold any number of large boxes.
TEST(Render, HoldsNoMorePicturesThanAFrameCanAfford)
{
    const auto boxes = create<Container>();
    for (int i = 0; i < 100; ++i) {
        const auto turned = box(-5000, -5000, 10000, 10000, red);
        // The turned box reaches 7071 from the origin along each axis. The far corner of the
        // picture lies at 2000 + 2000 = 4000 by that measure, so each box covers all of its 4
        // million pixels.
        turned->setRotation(45);
        boxes->add(turned);
    }
    const Rect picture{0, 0, 2000, 2000};
    Shown top;
    top.updateTop(*boxes, {}, picture);
    // Of the 100 boxes, 33 pictures may result. The number follows from the size of the picture
    // area, so changing either the limit or `picture` changes it.
    EXPECT_EQ(flatten(top, picture, {picture}, true).size(), 33U);
}

TEST_F(Shows, ErasesInTheNearestLayerOnly)
{
    stage->add(box(0, 0, 40, 30, green));
    const auto cover = create<Container>();
    // The color of an erasing object doesn't matter; its alpha decides how much it removes.
    const auto hole = box(10, 10, 10, 10, 0x123456);
    hole->setBlendMode("erase");
    cover->add(box(0, 0, 40, 30, 0));
    cover->add(hole);
    cover->add(box(15, 10, 5, 10, red));
    stage->add(cover);
    // Without a layer around it the hole removes nothing, and the black box stays whole.
    EXPECT_EQ(at(12, 12), 0xFF000000);

    cover->setBlendMode("layer");
    EXPECT_EQ(at(5, 5), 0xFF000000);
    EXPECT_EQ(at(12, 12), green);
    // The red box comes after the hole in the list, so it isn't erased where the two overlap.
    EXPECT_EQ(at(17, 12), red);
    hole->setAlpha(0.5);
    // Half of the black remains over green, which halves the green to 0x80.
    expectColor(at(12, 12), 0xFF008000);
    hole->setAlpha(1);

    // The picture that is kept for a group may not outlive the group's blend mode.
    cover->setCached(true);
    EXPECT_EQ(at(12, 12), green);
    cover->setBlendMode("normal");
    EXPECT_EQ(at(12, 12), 0xFF000000);
    cover->setBlendMode("layer");
    EXPECT_EQ(at(12, 12), green);

    const auto drawn = plain(40, 30, blue);
    // Drawn into a bitmap, the cover must still form its own layer, or the hole would also erase
    // the blue beneath.
    drawn->draw(*cover);
    EXPECT_EQ(drawn->pixel(12, 12), blue);
    EXPECT_EQ(drawn->pixel(5, 5), 0xFF000000);

    // The hole now covers columns 0 to 9, so column 12 has to be filled again, although the cover
    // is cached.
    hole->setX(-10);
    EXPECT_EQ(at(12, 12), 0xFF000000);
}

TEST_F(Shows, MasksHardEdgedByAllThatIsDrawn)
{
    const auto bar = create<Container>();
    // The fill has alpha 0 and masks all the same: a mask counts by the shapes drawn in it, not by
    // their opacity.
    const auto mask = box(0, 0, 10, 10, 0, 0);
    bar->add(box(0, 0, 40, 30, red));
    bar->setMask(mask.get());
    stage->add(bar);
    // A mask without a parent is placed as if it stood beside the masked object.
    EXPECT_EQ(at(9, 9), red);
    EXPECT_EQ(at(10, 9), white);
    // The mask's edges move to whole pixels: 10.4 to 20.4 becomes columns 10 to 19, without
    // half-covered ones.
    mask->setX(10.4);
    EXPECT_EQ(at(9, 9), white);
    EXPECT_EQ(at(10, 9), red);
    EXPECT_EQ(at(20, 9), white);
    // Moving the bar doesn't take the mask along. Columns 10 and 11 fall away because the bar now
    // starts at 12, while the mask stays at 10.
    bar->setX(12);
    EXPECT_EQ(at(11, 9), white);
    EXPECT_EQ(at(12, 9), red);
    bar->setX(0);

    const auto elsewhere = create<Container>();
    stage->add(elsewhere);
    elsewhere->add(mask);
    // Once it has a parent, the mask is placed by that parent: 10 + 10.4 puts its left edge at
    // column 20.
    elsewhere->setX(10);
    EXPECT_EQ(at(11, 9), white);
    EXPECT_EQ(at(21, 9), red);
    // A mask of width 0 hides the whole object; it doesn't count as no mask.
    mask->setWidth(0);
    EXPECT_EQ(at(21, 9), white);

    mask->setMatrix({});
    elsewhere->setX(0);
    mask->graphics().clear();
    mask->graphics().fill(0);
    mask->graphics().circle(10, 10, 10);
    // Row 2 cuts the circle's slanted edge, where smoothing would give shades of pink. A mask must
    // decide fully for or against a pixel.
    for (int x = 0; x < 20; ++x) {
        const uint32_t color = at(x, 2);
        EXPECT_TRUE(color == red || color == white);
    }
    EXPECT_EQ(at(0, 0), white);
    EXPECT_EQ(at(10, 10), red);

    // A second mask, on the parent, cuts further.
    const auto outer = box(0, 0, 10, 30, 0);
    stage->remove(bar);
    const auto holder = create<Container>();
    holder->add(bar);
    holder->setMask(outer.get());
    holder->setAlpha(0.5);
    stage->add(holder);
    // Column 9 lies in both masks. Column 11 is in the circle alone and pixel 0, 0 in the outer
    // box alone, so both stay white.
    expectColor(at(9, 10), 0xFFFF8080);
    EXPECT_EQ(at(11, 10), white);
    EXPECT_EQ(at(0, 0), white);
    holder->setMask(nullptr);
    bar->setMask(nullptr);
    expectColor(at(0, 0), 0xFFFF8080);

    // When a part of the mask is clipped by a window, only the rest of it masks.
    stage->remove(elsewhere);
    const auto parts = create<Container>();
    const auto scrolled = create<Container>();
    scrolled->add(box(0, 0, 25, 30, 0));
    scrolled->setWindow(Rect{0, 0, 10, 30});
    parts->add(scrolled);
    parts->add(box(30, 0, 10, 30, 0));
    bar->setMask(parts.get());
    expectColor(at(5, 5), 0xFFFF8080);
    // The scrolled box would reach to column 24, but its window ends at 10.
    EXPECT_EQ(at(15, 5), white);
    expectColor(at(35, 5), 0xFFFF8080);
}

TEST_F(Shows, MasksByWhatIsDrawnWhateverItsSize)
{
    const auto shown = box(0, 0, 40, 30, red);
    stage->add(shown);
    const auto control = create<Control>(); // a control's own size is 0 × 0
    const auto holder = create<Container>();
    holder->add(control);
    control->graphics().fill(0);
    control->graphics().rect(0, 0, 20, 20);
    // The cast gives both list entries the same type, which the loop's list needs. A mask is tried
    // as the drawn control itself and as a holder around it.
    for (DisplayObject* mask : {static_cast<Container*>(control.get()), holder.get()}) {
        shown->setMask(mask);
        EXPECT_EQ(at(19, 19), red);
        EXPECT_EQ(at(20, 19), white);
    }

    // The mask has a mask of its own, which cuts it. It is shown again when it no longer masks anything.
    const auto cut = box(10, 10, 20, 20, 0);
    holder->setMask(cut.get());
    EXPECT_EQ(at(9, 9), white);
    EXPECT_EQ(at(10, 10), red);
    holder->setMask(nullptr);
    const auto late = box(0, 0, 5, 5, blue);
    stage->add(late);
    // The temporary container is gone at the end of this line and releases its mask, which must
    // then be drawn as an ordinary object again.
    create<Container>()->setMask(late.get());
    EXPECT_EQ(at(1, 1), blue);
}

TEST_F(Shows, WhatIsScaledToNothingTakesNothingElseAlong)
{
    const auto shown = box(0, 0, 40, 30, red);
    const auto mask = create<Container>();
    mask->add(box(0, 0, 5, 5, 0));
    mask->add(box(0, 0, 20, 20, 0));
    // The child without width covers nothing, but it must not keep its sibling from masking.
    mask->child(0)->setScaleX(0);
    shown->setMask(mask.get());
    stage->add(shown);
    EXPECT_EQ(at(10, 10), red);

    const auto drawing = create<Shape>();
    // A pattern scaled to width 0 can't be drawn. Its rectangle is skipped, while the green fill
    // after it still appears.
    drawing->graphics().fillBitmap(plain(1, 1, blue).get(), Matrix::scaling(0, 1));
    drawing->graphics().rect(0, 0, 5, 5);
    drawing->graphics().fill(green);
    drawing->graphics().rect(10, 10, 5, 5);
    stage->add(drawing);
    EXPECT_EQ(at(2, 2), red);
    EXPECT_EQ(at(12, 12), green);
}

TEST_F(Shows, WindowShowsItsPartAtTheObjectsPlace)
{
    const auto list = create<Container>();
    for (int i = 0; i < 10; ++i) list->add(box(0, i * 10, 20, 10, i % 2 ? red : blue));
    list->setX(5);
    // The window's corner appears at the object's place. Stage row 4 shows 15 + 4 = 19, which is
    // in the red second box, and row 5 shows 20, the start of the blue third one.
    list->setWindow(Rect{0, 15, 10, 10});
    stage->add(list);
    EXPECT_EQ(at(4, 0), white);
    EXPECT_EQ(at(5, 4), red);
    EXPECT_EQ(at(14, 5), blue);
    EXPECT_EQ(at(15, 5), white);
    EXPECT_EQ(at(5, 10), white);
    list->setWindow(Rect{0, 25, 10, 10});
    EXPECT_EQ(at(5, 4), blue);
}

TEST_F(Shows, PicturesSitOnWholePixelsWithoutSeams)
{
    const auto map = create<Container>();
    for (int i = 0; i < 4; ++i) {
        const auto tile = create<BitmapView>(plain(7, 7, red), true);
        tile->setX(i * 7);
        map->add(tile);
    }
    stage->add(map);
    // At these scales and places the tiles meet between pixels: at 1.1 the first ends at 7.7.
    // Neighbours must round their shared edge alike, or a white gap would appear. The sum 0.1 +
    // 0.2 stands for a place that isn't exactly 0.3.
    for (const double scale : {1.0, 1.1, 1.3, 0.7})
        for (const double x : {0.0, 0.1 + 0.2, 0.5, 0.77}) {
            map->setX(x);
            map->setScaleX(scale);
            // Columns 1 to 18 are covered in all cases: the smallest map is 28 × 0.7 = 19.6 wide,
            // and the furthest start is 0.77.
            for (int i = 1; i < 19; ++i) EXPECT_EQ(at(i, 3), red) << scale << " " << x << " " << i;
        }

    const auto picture = plain(3, 1, red);
    picture->setPixel(2, 0, blue);
    map->removeAll();
    map->setMatrix({});
    const auto view = create<BitmapView>(picture);
    map->add(view);
    // Mirrored, the picture reaches from 7.2 to 10.2, which becomes columns 7 to 9. Its last
    // pixel, the blue one, comes first.
    view->setScaleX(-1);
    view->setX(10.2);
    EXPECT_EQ(at(7, 0), blue);
    EXPECT_EQ(at(8, 0), red);
    EXPECT_EQ(at(9, 0), red);
    EXPECT_EQ(at(10, 0), white);

    // A scale that a single-precision number made inexact shows nothing of the picture's neighbours in its sheet.
    const auto sheet = plain(40, 40, blue);
    sheet->fill({0, 0, 20, 20}, red);
    view->setBitmap(sheet->part({0, 0, 20, 20}));
    // The left edge at 0.499998 rounds to 0, while the right one at 0.499998 + 20.000002 is about
    // 20.5 and could round to 21. That extra column would come from the blue part of the sheet.
    view->setMatrix(Matrix::placing(0.499998, 0.499998, 1.0000001, 1.0000001, 0));
    EXPECT_EQ(at(19, 19), red);
    EXPECT_EQ(at(20, 19), white);
    EXPECT_EQ(at(19, 20), white);
}

TEST_F(Shows, LinesAndFillsCoverPixels)
{
    const auto shape = create<Shape>();
    stage->add(shape);
    auto& g = shape->graphics();
    // A line of width 1 around y 3 would cover half of rows 2 and 3. It has to fill row 3 alone
    // instead.
    g.line(1, red);
    g.moveTo(2, 3);
    g.lineTo(10, 3);
    // A line thinner than a pixel still takes one row but covers it by half, so black on white
    // becomes grey.
    g.line(0.5, 0);
    g.moveTo(2, 6);
    g.lineTo(10, 6);
    for (int x = 3; x < 10; ++x) {
        EXPECT_EQ(at(x, 3), red);
        expectColor(at(x, 6), 0xFF808080);
    }
    EXPECT_EQ(at(5, 2), white);
    EXPECT_EQ(at(5, 4), white);

    g.clear();
    g.fill(red, 0.5);
    g.rect(-2000, -2000, 5000, 5000);
    // The second rectangle lies within the first. As both belong to one fill, the half-transparent
    // red may not be applied twice there.
    g.rect(5, 5, 10, 10);
    expectColor(at(10, 10), 0xFFFF8080);
    expectColor(at(39, 29), 0xFFFF8080);

    g.clear();
    g.fill(0);
    // Fills keep partial coverage, unlike pictures and masks: columns 1 and 11 are covered by
    // half, and row 3 by a quarter, which leaves 0xBF of the white.
    g.rect(1.5, 2, 10, 1.25);
    expectColor(at(1, 2), 0xFF808080);
    expectColor(at(5, 2), 0xFF000000);
    expectColor(at(11, 2), 0xFF808080);
    expectColor(at(5, 3), 0xFFBFBFBF);

    // Areas of one fill that overlap leave no holes, in whichever direction they run, also before the fill has ended.
    g.clear();
    g.fill(red);
    g.rect(0, 0, 20, 20);
    // The negative width makes this rectangle run from 15 back to 5, against the direction of the
    // first.
    g.rect(15, 5, -10, 10);
    EXPECT_EQ(at(10, 10), red);

    // The pattern starts at the origin, wherever the area begins.
    const auto pattern = plain(2, 2, green);
    pattern->setPixel(1, 0, blue);
    g.clear();
    g.fillBitmap(pattern.get());
    g.rect(3, 3, 9, 9);
    shape->setX(1);
    EXPECT_EQ(at(4, 3), green);
    // With the shape at x 1, stage pixel 4, 4 is 3, 4 in the shape, which is pixel 1, 0 of the
    // pattern. A pattern that started at the rectangle would show green there.
    EXPECT_EQ(at(4, 4), blue);
    EXPECT_EQ(at(5, 4), green);
}

TEST_F(Shows, LetsABackdropThroughWhereNothingIsDrawn)
{
    struct : Backdrop {
        void draw(SDL_Renderer&) override {}
        void lost() override {}
    } backdrop;
    stage->setBackdrop(&backdrop);
    stage->add(box(0, 0, 10, 10, red, 0.5));
    // The stage's picture holds colors multiplied by alpha, so half-transparent red is 0x80800000.
    // Without the backdrop, white would lie beneath.
    expectColor(at(5, 5), 0x80800000);
    EXPECT_EQ(at(20, 5), 0U);
    // When only the backdrop changes, the stage shows a frame without a changed area.
    const int before = shows;
    stage->draw();
    EXPECT_EQ(shows, before + 1);
    EXPECT_TRUE(changed.empty());
    // The backdrop is a local object and the stage outlives it, so it has to be taken off before
    // the test ends.
    stage->setBackdrop(nullptr);
    EXPECT_EQ(at(20, 5), white);
}

TEST_F(Shows, LargePicturesAreSharedOutWithoutSeams)
{
    stage->setStageSize(2048, 1536);
    const auto picture = plain(16, 12, red);
    picture->fill({0, 4, 16, 4}, green);
    const auto view = create<BitmapView>(picture);
    view->setWidth(2048);
    view->setHeight(1536);
    stage->add(view);
    // Each source pixel covers 128 × 128, so the green rows 4 to 7 become rows 512 to 1023. All
    // rows are read, because a seam could lie at any height.
    for (int y = 0; y < 1536; ++y)
        for (const int x : {0, 999, 2047}) ASSERT_EQ(at(x, y), y / 512 == 1 ? green : red) << y;
}

TEST_F(Shows, FillsFollowTheirBitmap)
{
    const auto picture = plain(4, 4, red);
    const auto shape = create<Shape>();
    shape->graphics().fillBitmap(picture.get());
    shape->graphics().rect(0, 0, 8, 8);
    stage->add(shape);
    EXPECT_EQ(at(5, 5), red);
    picture->fill(picture->rect(), green);
    // The shape itself didn't change. It has to notice the write to the bitmap that fills it.
    EXPECT_EQ(at(5, 5), green);
    picture->dispose();
    EXPECT_EQ(at(5, 5), white);
    shape->graphics().clear();
    stage->draw();
    picture->dispose();
    // The three reads above each followed a change and showed a frame, and clearing the drawing
    // showed the fourth.
    EXPECT_EQ(shows, 4);
    stage->draw();
    EXPECT_EQ(shows, 4) << "a drawing that is gone hears of nothing";
}

TEST(KeptPicture, GivesWayWhenItWasntShownForLong)
{
    Pixels pixels(1000, 1000);
    const Rect area = pixels.rect();
    eachRow(pixels, area, [](uint32_t* row, int count) { std::fill_n(row, count, red); });
    // Each picture takes 1000 × 1000 × 4 bytes, about 4 MB, so a hundred of them are more than the
    // cache may hold.
    std::vector<KeptPicture> kept(100);
    for (auto& picture : kept) {
        picture.keep(pixels, {}, area);
        // Looking up the first picture counts as using it. It therefore survives, while the
        // second, unused since it was kept, has given way by the end.
        EXPECT_TRUE(kept[0].find({}, area));
    }
    EXPECT_FALSE(kept[1].find({}, area));
    EXPECT_TRUE(kept[99].find({}, area));
    // A kept picture serves just the matrix, area and further argument with which it was kept; a
    // difference in one of them finds nothing.
    EXPECT_FALSE(kept[99].find(Matrix::scaling(2, 2), area));
    EXPECT_FALSE(kept[99].find({}, area.grown(1, 0)));
    EXPECT_FALSE(kept[99].find({}, area, 1));
    trimCaches();
    EXPECT_FALSE(kept[99].find({}, area));
}

// Changes a random tree many times. Drawing only the changes has to give the same picture as drawing everything.
TEST(Stage, ChangesAloneGiveTheWholePicture)
{
    constexpr int width = 120;
    constexpr int height = 90;
    std::mt19937 random(7);
    // Takes the remainder instead of a library distribution, whose results may differ between
    // libraries. So the seed leads to the same tree and the same changes everywhere. `limit` must
    // be above 0.
    const auto below = [&](int limit) { return static_cast<int>(random() % static_cast<unsigned>(limit)); };
    const auto stage = create<Stage>(width, height);
    std::vector<Ref<Container>> holders{stage};
    std::vector<Ref<DisplayObject>> objects;
    const auto picture = Bitmap::make(16, 12);
    for (int y = 0; y < 12; ++y)
        for (int x = 0; x < 16; ++x) picture->setPixel(x, y, random());

    for (int i = 0; i < 40; ++i) {
        Ref<DisplayObject> object;
        if (i % 4 == 0) {
            const auto holder = create<Container>();
            holders.push_back(holder);
            object = holder;
        } else if (i % 4 == 1) {
            const auto shape = create<Shape>();
            shape->graphics().fill(random() & 0xFFFFFF, 0.7);
            if (i % 8 == 1)
                shape->graphics().circle(10, 10, 8);
            else
                shape->graphics().circle(-2990, 10, 3000); // too large for a kept picture
            object = shape;
        } else if (i % 4 == 2) {
            object = box(below(5), below(5), 20, 15, random() & 0xFFFFFF, 0.8);
        } else {
            object = create<BitmapView>(picture, true);
        }
        // A new container is already the last entry of `holders`. Leaving that entry out keeps it
        // from being added to itself; in the first round this leaves the stage as the only choice.
        holders[static_cast<size_t>(below(static_cast<int>(holders.size()) - (i % 4 == 0 ? 1 : 0)))]->add(object);
        objects.push_back(object);
    }

    const auto mutate = [&](DisplayObject& object) {
        // Both are chosen before the switch, even when the case doesn't use them.
        const auto& holder = holders[static_cast<size_t>(below(static_cast<int>(holders.size())))];
        auto* other = objects[static_cast<size_t>(below(static_cast<int>(objects.size())))].get();
        const char* modes[] = {"add", "layer", "erase", "multiply"};
        // True in two of three cases, and then most properties return to their plain value.
        // Otherwise the tree would soon be so hidden, masked and filtered that little could be
        // compared.
        const bool plain = below(3) > 0; // most objects get only simple properties
        switch (below(16)) {
        case 0:
        case 1:
            return object.setX(below(900) / 10.0);
        case 2:
            return object.setY(below(60));
        case 3:
            return object.setRotation(plain ? 0 : 30);
        case 4:
            return object.setScaleX(plain ? 1 : -1.5);
        case 5:
            return object.setAlpha(plain ? 1 : below(5) / 4.0);
        case 6:
            return object.setVisible(plain);
        case 7:
            return object.setFilters(plain ? Filters{} : Filters{glow(0, 1, 4, 4, 2)});
        case 8:
            return object.setBlendMode(plain ? "normal" : modes[below(4)]);
        case 9:
        case 10: {
            auto* inside = cast<Container>(&object);
            // An object that already holds the chosen container isn't put into it, as that would
            // close a loop in the tree.
            if (!inside || !inside->contains(holder.get())) holder->addAt(&object, below(8));
            return;
        }
        case 11:
            // The mask may be any of the objects, even the object itself or one that holds it, so
            // such circles have to be survived too.
            return object.setMask(plain ? nullptr : other);
        case 12:
            return object.setWindow(plain ? std::optional<Rect>{} : Rect{5, 5, 25, 20});
        case 13:
            return object.setCached(!plain);
        case 14:
            if (auto* shape = cast<Shape>(&object)) shape->graphics().rect(below(20), below(20), 6, 6);
            return;
        default:
            return object.setColorTransform({.red = below(3) / 2.0, .alpha = 0.9});
        }
    };

    // Turned pictures differ slightly when they are drawn in parts, and a turned mask may end a pixel further.
    const auto near = [](uint32_t one, uint32_t other) {
        const auto part = [](uint32_t color, int shift) { return static_cast<int>(color >> shift & 0xFF); };
        return std::abs(part(one, 16) - part(other, 16)) < 16 && std::abs(part(one, 8) - part(other, 8)) < 16
               && std::abs(part(one, 0) - part(other, 0)) < 16;
    };
    for (int round = 0; round < 3000; ++round) {
        // Makes one to four changes before each draw, since below(4) starts the countdown at 0 to
        // 3.
        for (int i = below(4); i >= 0; --i) mutate(*objects[static_cast<size_t>(below(40))]);
        stage->draw();
        // The stage draws in each round, but the comparison runs in every third. Errors from the
        // rounds between remain in the stage's picture and are still found.
        if (round % 3) continue;
        Pixels fresh(width, height);
        // White is the stage's background here, which the complete drawing needs beneath it to be
        // comparable.
        for (int y = 0; y < height; ++y) std::fill_n(fresh.row(y), width, white);
        render(*stage, fresh, {}, {0, 0, width, height});
        int different = 0;
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x) different += !near(stage->picture().row(y)[x], fresh.row(y)[x]);
        ASSERT_LE(different, 3) << "round " << round;
    }
}
