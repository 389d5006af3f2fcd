/*
 * Checks when controls are drawn, how they measure themselves and where their styles come from. A
 * change marks a control, and the loop draws marked controls that are on a stage, once for all
 * their marks, then clears the marks. Widget counts its draws and can run a test's own code in the
 * middle of one, which lets the tests make new marks at that point.
 */
#include "runtime/controls/Control.h"

#include "runtime/display/Stage.h"
#include "runtime/host/loop.h"

#include <gtest/gtest.h>

using namespace rt;

namespace {

class Widget : public Control {
public:
    static ControlClass& classStyles()
    {
        // Linked to the styles of all controls, with a list of defaults for this class. A
        // function's static is made on first use, so the parent exists by then.
        static ControlClass styles(&Control::classStyles(), {{"textPadding", 7}, {"own", "Picture"}});
        return styles;
    }
    const ControlClass& styleClass() const override { return classStyles(); }

    std::function<void()> onDraw;
    int draws = 0;

protected:
    void configUI() override { setSize(30, 20); }
    void draw() override
    {
        ++draws;
        // Runs before the base class draws, so marks made on other controls come while this one is
        // still being drawn.
        if (onDraw) onDraw();
        Control::draw();
    }
};

} // namespace

TEST(Control, DrawsOnceForAllMarksBeforeItShows)
{
    const auto stage = create<Stage>(100, 100);
    const auto widget = create<Widget>();
    // A new control is marked from the start, with no call to invalidate().
    EXPECT_TRUE(widget->isInvalid("size"));
    loop::frame();
    EXPECT_EQ(widget->draws, 0); // off the stage, nothing is drawn
    stage->add(widget);
    widget->invalidate("size");
    widget->invalidate("free text");
    loop::frame();
    EXPECT_EQ(widget->draws, 1);
    EXPECT_FALSE(widget->isInvalid("free text"));

    // With false, the mark is set but no drawing is asked for.
    widget->invalidate("data", false);
    loop::frame();
    EXPECT_EQ(widget->draws, 1);
    EXPECT_TRUE(widget->isInvalid("data"));
    EXPECT_FALSE(widget->isInvalid("size"));
    // Clears the marks left over from above, so that the next one starts from a clean state.
    widget->dropMarks();
    widget->invalidate("size");
    // The drawing asked for can't happen off the stage. It isn't lost: it is made up for once the
    // widget is back.
    widget->removeFromParent();
    loop::frame();
    EXPECT_EQ(widget->draws, 1);
    stage->add(widget);
    loop::frame();
    EXPECT_EQ(widget->draws, 2);
}

TEST(Control, IsDrawnBeforeAStageThatRedrawsBetweenFrames)
{
    const auto stage = create<Stage>(100, 100);
    const auto widget = create<Widget>();
    stage->add(widget);
    // Asks for a picture between frames; the turn must draw the marked widget although no frame
    // has come.
    stage->redrawNow();
    loop::turn();
    EXPECT_EQ(widget->draws, 1);
}

TEST(Control, MarksMadeWhileDrawingAreDrawnInTheSameFrameUpToEightTimes)
{
    const auto stage = create<Stage>(100, 100);
    const auto inner = create<Widget>();
    const auto outer = create<Widget>();
    stage->add(inner);
    stage->add(outer);
    // `inner` is drawn first, then `outer` changes its size, so it is drawn a second time within
    // the frame.
    outer->onDraw = [&] { inner->setSize(5, 5); };
    loop::frame();
    EXPECT_EQ(inner->draws, 2);

    const auto other = create<Widget>();
    stage->add(other);
    inner->draws = 0;
    // The two mark each other without end. Being new, `other` begins; then one of them is drawn in
    // each pass, and the limit of eight passes makes 8 draws in all.
    inner->onDraw = [&] { other->invalidate("data"); };
    other->onDraw = [&] { inner->invalidate("data"); };
    loop::frame();
    EXPECT_EQ(inner->draws + other->draws, 8);
    // The handlers refer to locals of this test and must not run after it.
    inner->onDraw = other->onDraw = nullptr;
}

TEST(Control, HasItsNominalSizeAndWholePixels)
{
    const auto parent = create<Container>();
    const auto widget = create<Widget>();
    parent->add(widget);
    const auto child = create<Shape>();
    child->graphics().fill(0);
    child->graphics().rect(0, 0, 500, 500);
    widget->add(child);
    widget->move(1.6, -2.4);
    EXPECT_EQ(widget->width(), 30);
    // The position is rounded to whole pixels, 1.6 to 2 and -2.4 to -2. The size is the one set,
    // not the 500 of the shape inside.
    EXPECT_EQ(parent->bounds(), (Rect{2, -2, 30, 20}));
    // Sets the size itself; the scale stays 1, so content isn't stretched.
    widget->setWidth(40);
    EXPECT_EQ(parent->width(), 40);
    EXPECT_EQ(widget->scaleX(), 1);
}

TEST(Control, StylesComeFromTheInstanceTheClassAllControlsAndTheDefinition)
{
    const auto widget = create<Widget>();
    const auto padding = [&] { return widget->style("textPadding").number(); };
    EXPECT_EQ(padding(), 7);
    EXPECT_EQ(widget->style("own").picture(), "Picture");
    EXPECT_TRUE(widget->style("unknown").isNone());

    const auto stage = create<Stage>(100, 100);
    stage->add(widget);
    // Drawing clears the marks, so the "styles" mark found below can only come from set().
    loop::frame();
    EXPECT_FALSE(widget->isInvalid("styles"));
    // A value set for all controls goes before the 7 in Widget's own definition, but behind one
    // set for Widget or for the instance.
    Control::classStyles().set("textPadding", 8);
    EXPECT_EQ(padding(), 8);
    EXPECT_TRUE(widget->isInvalid("styles"));
    Widget::classStyles().set("textPadding", 9);
    EXPECT_EQ(padding(), 9);
    widget->setStyle("textPadding", 10);
    EXPECT_EQ(padding(), 10);
    widget->clearStyle("textPadding");
    EXPECT_EQ(padding(), 9);

    loop::frame();
    widget->leaveRegistry();
    // Leaving twice must do no harm. After it, a change of class styles no longer marks the
    // widget.
    widget->leaveRegistry();
    Control::classStyles().set("textPadding", 2);
    EXPECT_FALSE(widget->isInvalid("styles"));
}
