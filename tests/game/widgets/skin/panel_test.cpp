/*
 * Checks windows built from one shared layout: how they are named and centred, block the pointer,
 * close and are dragged. The expected positions follow from a stage of 1000 by 500 and a window of
 * 366 by 419. Closing runs through a replaceable effect, so a recording effect is put into the
 * global api() before the windows are closed.
 */
#include "SkinTest.h"
#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/widgets/skin/Panel.h"
#include "game/widgets/view/motion/IPanelCloseEffect.h"

namespace skin {

namespace {

// Notes what the panel looked like at the moment the effect was played, because afterwards it is
// emptied and off the stage.
struct Effect : IPanelCloseEffect {
    void tween(const Ref<BitmapView>&, int, std::optional<Point>) override {}
    void play(DisplayObject& panel, bool) override
    {
        ++played;
        width = panel.width();
        attached = panel.parent() != nullptr;
    }
    int played = 0;
    double width = 0;
    bool attached = false;
};

// The background is written last and so lies below the close button and the drag bar.
constexpr auto window = R"(<Container name="window" size="366 419">
    <Button use="pubBtn100" name="close" at="340 5" size="20 20"/><DragBar name="dragBar" size="330 22"/>
    <ScaleImage use="pubScaleImg3" name="bg" size="366 419"/></Container>)";

} // namespace

TEST_F(SkinTest, PanelsAreNamedByTheirNode)
{
    const auto panel = create<Panel>();
    EXPECT_EQ(panel->name(), "");
    panel->setName("other");
    panel->setSkin(Node::read(window));
    // The name in the layout wins over one that was set before.
    EXPECT_EQ(panel->name(), "window");
}

TEST_F(SkinTest, WindowsKeepThePointer)
{
    const auto panel = build<HPanel>(window);
    stage->add(panel);
    // Centred: (1000 - 366) / 2 = 317 and (500 - 419) / 2 = 40.5.
    EXPECT_EQ(panel->x(), 317);
    EXPECT_EQ(panel->y(), 40.5);
    EXPECT_EQ(panel->layoutSize(), (Point{366, 419}));
    // The point is outside the window, yet the panel catches it. Mode 0 does so too, and only -1
    // lets it through to the stage.
    EXPECT_EQ(stage->targetAt({5, 5}), panel.get());
    panel->setMode(0);
    EXPECT_EQ(stage->targetAt({5, 5}), panel.get());
    panel->setMode(-1);
    EXPECT_EQ(stage->targetAt({5, 5}), &*stage);
}

TEST_F(SkinTest, WindowsCloseWithTheirEffect)
{
    const auto effect = create<Effect>();
    api().panelCloseEffect = effect;
    int closed = 0;
    // The close button, the escape handler and close() must each play the effect and emit the
    // event exactly once.
    for (const int way : {0, 1, 2}) {
        const auto panel = build<HPanel>(window);
        panel->on(ev::close, [&] { ++closed; });
        stage->add(panel);
        // The button covers 340 to 360 in the window, so 350 is its middle.
        if (way == 0) stage.click(317 + 350, 55);
        if (way == 1) panel->doEscHandler();
        if (way == 2) panel->close();
        EXPECT_EQ(effect->played, way + 1);
        EXPECT_EQ(closed, way + 1);
        EXPECT_TRUE(effect->attached);
        EXPECT_EQ(effect->width, 366);
        EXPECT_EQ(stage->count(), 0);
        EXPECT_EQ(panel->count(), 0);
    }
    // Disposing a window without closing it plays no effect.
    build<HPanel>(window)->dispose();
    EXPECT_EQ(effect->played, 3);

    // A panel is disposed together with its parent.
    const auto parent = create<Container>();
    const auto panel = build<HPanel>(window);
    parent->add(panel);
    parent->dispose();
    EXPECT_TRUE(panel->isDisposed());
}

TEST_F(SkinTest, OwnersMayDisposeAWindowThatAsksToBeClosed)
{
    const auto panel = build<HPanel>(window);
    int heard = 0;
    panel->on(ev::close, [&] {
        ++heard;
        // Disposing emits the event again, which calls this handler again. The limit stops the
        // test should that never end.
        ASSERT_LT(heard, 9);
        panel->dispose();
    });
    stage->add(panel);
    panel->emit(ev::close);
    EXPECT_EQ(heard, 2); // once for the request, once for the end of the window
    EXPECT_TRUE(panel->isDisposed());
    EXPECT_EQ(stage->count(), 0);
}

TEST_F(SkinTest, WindowsAreDraggedInTheGame)
{
    const auto below = build<HPanel>(window);
    const auto other = create<Shape>();
    stage->add(below);
    stage->add(other);
    stage.move(350, 50);
    stage.press();
    // Pressing the drag bar brings the window above the shape that was added after it.
    EXPECT_EQ(stage->indexOf(below.get()), 1);
    stage.move(999, 499);
    // The window stays on the stage, so it stops at 1000 - 366 = 634 and 500 - 419 = 81.
    EXPECT_EQ(below->x(), 634);
    EXPECT_EQ(below->y(), 81);
    stage.move(0, 0);
    EXPECT_EQ(below->x(), 0);
    // The pointer leaving the stage ends the drag, although the button was not released.
    stage->input().pointerLeft();
    stage.move(500, 100);
    EXPECT_EQ(below->x(), 0);
    stage.release();

    stage->setStageSize(300, 100); // smaller than the window
    below->move(280, 80);
    // Letting go puts the window back within bounds. When it can't fit, its right and bottom edges
    // meet those of the stage.
    skin::child<Component>(*below, "dragBar")->emit(PointerEvent(ev::pointerUp));
    EXPECT_EQ(below->x(), 300 - 366);
    EXPECT_EQ(below->y(), 100 - 419);
}

} // namespace skin
