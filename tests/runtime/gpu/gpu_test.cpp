/*
 * Checks the GPU layer by the pixels it leaves on a small test window, together with the ordinary
 * display list drawn above it. The fixture sets a background colour and a container; start() then
 * makes the GPU stage and runs a frame so that its root exists before a test adds nodes. The layer
 * measures 100 by 50 units on 200 by 100 pixels, so one unit covers two pixels unless a test
 * changes the size. Pixel positions in the tests are in window pixels, node positions in units.
 */
#include "runtime/event/types.h"
#include "runtime/gpu/Stage.h"
#include "runtime/host/TestStage.h"

#include <gtest/gtest.h>

using namespace rt;

namespace {

// Remembers what the current stage was when it was added.
struct Root : gpu::Container {
    void init() override
    {
        on(ev::added, [this] { stageAtAdding = gpu::Stage::current(); });
    }
    // Stays null if the root never hears that it was added.
    gpu::Stage* stageAtAdding = nullptr;
};

// The texture takes whole pixels, so fractions of the size are cut off. The colour includes alpha
// in its top byte.
Ref<gpu::Image> box(double x, double y, double width, double height, uint32_t argb)
{
    const auto image =
        create<gpu::Image>(create<gpu::Texture>(static_cast<int>(width), static_cast<int>(height), argb));
    image->x = x;
    image->y = y;
    return image;
}

class Gpu : public testing::Test {
protected:
    void SetUp() override
    {
        stage->setBackground(0x102030);
        stage->add(screen);
    }
    void TearDown() override
    {
        // The current GPU stage is shared by the whole program and would otherwise still be there
        // for the next test.
        if (auto* current = gpu::Stage::current()) current->dispose();
    }
    // Starts a GPU stage with a root, at half the size of the window.
    gpu::Stage& start()
    {
        const auto made = gpu::Stage::make<Root>(screen.get(), {0, 0, 200, 100});
        made->width = 100;
        made->height = 50;
        made->start();
        // The root is not made by start() itself but during a later turn, and callers use root()
        // right away.
        stage.frame();
        return *made;
    }

    TestStage stage{200, 100};
    Ref<Container> screen = create<Container>();
};

} // namespace

TEST_F(Gpu, MakesItsRootOnALaterTurn)
{
    EXPECT_FALSE(gpu::Stage::current());
    // The container has to be on a stage; this one is not.
    EXPECT_THROW(gpu::Stage::make<Root>(create<Container>().get(), {0, 0, 200, 100}), Error);

    const auto made = gpu::Stage::make<Root>(screen.get(), {0, 0, 200, 100});
    std::string log;
    // As the root comes later, there is time to attach this listener after make() returns. The
    // stage is already current by the time the root hears that it was added.
    made->on(ev::rootCreated, [&] { log += "created"; });
    EXPECT_EQ(gpu::Stage::current(), made.get());
    EXPECT_FALSE(made->root());
    stage.frame();
    EXPECT_EQ(log, "created");
    EXPECT_EQ(cast<Root>(made->root())->stageAtAdding, made.get());

    made->dispose();
    // A second disposal, and starting or stopping afterwards, must be harmless and must not bring
    // the stage back.
    made->dispose();
    made->start();
    made->stop();
    EXPECT_FALSE(gpu::Stage::current());
    EXPECT_FALSE(stage->backdrop());
}

TEST_F(Gpu, LiesBeneathTheDisplayListWhileStartedAndVisible)
{
    auto& layer = start();
    // The green box covers 100 by 100 pixels. The red shape belongs to the display list and lies
    // over its first 20 columns.
    layer.root()->add(box(0, 0, 50, 50, 0xFF00FF00));
    screen->graphics().fill(0xFF0000);
    screen->graphics().rect(0, 0, 20, 100);

    EXPECT_EQ(stage.pixel(10, 50), 0xFFFF0000);
    EXPECT_EQ(stage.pixel(90, 90), 0xFF00FF00);
    EXPECT_EQ(stage.pixel(110, 50), 0xFF102030);
    layer.setVisible(false);
    EXPECT_EQ(stage.pixel(90, 90), 0xFF102030);
    layer.setVisible(true);
    layer.stop();
    EXPECT_EQ(stage.pixel(90, 90), 0xFF102030);
    layer.start();
    EXPECT_EQ(stage.pixel(90, 90), 0xFF00FF00);

    // The viewport is cut as by a window that clips.
    layer.viewport.height = 90.5;
    screen->setWindow(layer.viewport);
    for (const int x : {10, 90}) EXPECT_EQ(stage.pixel(x, 90), 0xFF102030);
}

TEST_F(Gpu, PlacesNodesInTheirParents)
{
    auto& layer = start();
    const auto group = create<gpu::Container>();
    group->x = 40;
    group->y = 10;
    group->scaleX = group->scaleY = 2;
    group->pivotX = 5;
    group->alpha = 0.5;
    group->add(box(0, 0, 10, 10, 0xFFFFFFFF)); // covers (30, 10) to (50, 30), doubled on the screen
    layer.root()->add(group);
    // The negative index is clamped to the front, so the black box lies beneath the group although
    // it was added later.
    layer.root()->addAt(box(0, 0, 100, 50, 0xFF000000), -3);
    EXPECT_TRUE(group->onStage());

    EXPECT_EQ(stage.pixel(59, 30), 0xFF000000);
    // Half of white over black is 127.5, hence the tolerance. The four probes sit just inside and
    // just outside the pixel edges at 60 and 100.
    EXPECT_NEAR(stage.pixel(61, 21) & 0xFF, 128, 1);
    EXPECT_NEAR(stage.pixel(98, 58) & 0xFF, 128, 1);
    EXPECT_EQ(stage.pixel(101, 30), 0xFF000000);

    EXPECT_THROW(group->add(group), Error);
    group->visible = false;
    EXPECT_EQ(stage.pixel(70, 40), 0xFF000000);
    group->removeFromParent();
    EXPECT_FALSE(group->onStage());
    EXPECT_EQ(layer.root()->count(), 1);
}

TEST_F(Gpu, LeavesNoGapsBetweenStretchedTiles)
{
    auto& layer = start();
    // A unit is now about 2.6 pixels and a tile about 18.2, so tile edges fall inside pixels.
    // Blending each edge on its own would let the background through at the seams.
    layer.width = 77;
    for (int i = 0; i < 11; ++i) layer.root()->add(box(i * 7, 0, 7, 50, 0xFF00FF00));
    for (int x = 0; x < 200; ++x) EXPECT_EQ(stage.pixel(x, 50), 0xFF00FF00) << x;
}

TEST_F(Gpu, DrawsTexturesFromBitmapsAndFreesThem)
{
    auto& layer = start();
    const auto sheet = Bitmap::make(20, 20, {.fill = 0xFF0000FF});
    // The part taken below starts at (10, 10), so its left half is blue and its right half is this
    // half-transparent red.
    sheet->fill({15, 10, 5, 10}, 0x80FF0000);
    const auto bitmap = sheet->part({10, 10, 10, 10});
    const auto texture = create<gpu::Texture>(*bitmap);
    const auto image = create<gpu::Image>(texture);
    image->width = 40;
    const auto batch = create<gpu::QuadBatch>();
    // The batch takes the image as it is at this moment, so the same image can be moved and added
    // again as a second quad. Together they cover pixel rows 0 to 20 and 40 to 60.
    batch->add(image);
    image->y = 20;
    batch->add(image);
    layer.root()->add(batch);

    bitmap->fill(bitmap->rect(), 0xFFFFFFFF); // too late to change the texture
    for (const int y : {10, 50}) {
        EXPECT_EQ(stage.pixel(20, y), 0xFF0000FF);
        // Alpha 0x80 gives 128 of red, and about half of the background's 0x10 adds 8, which makes
        // 0x88.
        EXPECT_NEAR(stage.pixel(60, y) >> 16 & 0xFF, 0x88, 2); // half red over the background
    }
    EXPECT_EQ(stage.pixel(20, 30), 0xFF102030);

    // After the loss of a device the stage sends everything again.
    stage->backdrop()->lost();
    EXPECT_EQ(stage.pixel(20, 10), 0xFF0000FF);

    batch->clear();
    EXPECT_EQ(stage.pixel(20, 10), 0xFF102030);
    // The image still has y 20, so it returns in the lower place alone.
    batch->add(image);
    EXPECT_EQ(stage.pixel(20, 50), 0xFF0000FF);
    // The batch keeps its quad, but with the texture gone it draws nothing.
    texture->dispose();
    EXPECT_EQ(stage.pixel(20, 50), 0xFF102030);
}

// A picture that is only meant to add light is black elsewhere. The black must not cover anything.
TEST_F(Gpu, ShowsThroughWhatOnlyAddsLight)
{
    start().root()->add(box(0, 0, 100, 50, 0xFF00FF00));
    const auto flash = Bitmap::make(40, 40, {.fill = 0xFF000000});
    flash->fill({20, 0, 20, 40}, 0xFFFF0000);
    const auto view = create<BitmapView>(flash);
    view->setBlendMode("add");
    for (const double alpha : {1.0, 0.5}) {
        view->setAlpha(alpha);
        // In the second round this also takes the view out of the group it was left in.
        stage->add(view);
        EXPECT_EQ(stage.pixel(10, 10), 0xFF00FF00);
        EXPECT_NEAR(stage.pixel(30, 10) >> 16 & 0xFF, 255 * alpha, 1);
        // Green from the layer beneath stays at full strength, since adding red must not dim it.
        EXPECT_EQ(stage.pixel(30, 10) & 0xFFFF, 0xFF00);
        const auto group = create<Container>();
        // With a filter on the group the view is no longer drawn directly to the stage, and its
        // black must still let the layer through.
        group->setFilters({glow(0, 1, 2, 2, 4)});
        group->add(view);
        stage->add(group);
        EXPECT_EQ(stage.pixel(10, 10), 0xFF00FF00) << "in a group";
    }
}

TEST_F(Gpu, IsPresentedOnceForAllMovesOfATurn)
{
    start();
    struct Counter : Screen {
        void show(const Pixels&, const std::vector<Rect>&) override { ++shows; }
        int shows = 0;
    } counter;
    stage->setScreen(&counter);
    // Fifty requests within a turn are shown once, when the turn passes. The second request
    // further down makes sure that later ones are not swallowed.
    for (int move = 0; move < 50; ++move) stage->redrawNow();
    stage.pass(1);
    EXPECT_EQ(counter.shows, 1);
    stage->redrawNow();
    stage.pass(1);
    EXPECT_EQ(counter.shows, 2);
    // The counter is a local and goes before the fixture's stage, which must not keep pointing to
    // it.
    stage->setScreen(nullptr);
}
