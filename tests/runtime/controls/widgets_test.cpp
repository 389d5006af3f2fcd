/*
 * Works the controls as a user would, with pointer, wheel, keys and passing time on a test stage,
 * and checks positions, events and now and then pixels. Controls lay themselves out when drawn, so
 * the tests run a frame after setting one up and before they aim at its parts. The coordinates
 * follow from the default sizes: bars are 15 thick, list rows 20 high and a combo box 22.
 * Listeners add to a shared log, which shows the order and number of events.
 */
#include "runtime/base/Class.h"
#include "runtime/controls/ComboBox.h"
#include "runtime/controls/TextInput.h"
#include "runtime/controls/Toggle.h"
#include "runtime/display/Bitmap.h"
#include "runtime/host/TestStage.h"

#include <gtest/gtest.h>

using namespace rt;

namespace {

// Each test gets a new fixture, so stage and log start out empty.
class Widgets : public testing::Test {
protected:
    template <class T> Ref<T> put(double x, double y)
    {
        auto control = create<T>();
        control->move(x, y);
        stage->add(control);
        return control;
    }

    TestStage stage{400, 300};
    std::string log;
};

class Pane : public ScrollPane {
public:
    using ScrollPane::setContentSize;
    // A position that can't be real, so that a later 0 proves that the hook was called.
    double x = -1;
    double y = -1;

protected:
    void scrollVertically(double position) override { y = position; }
    void scrollHorizontally(double position) override { x = position; }
};

// A combo box that doesn't react to the focus.
class CalmBox : public ComboBox {
protected:
    void focusGained(FocusEvent&) override {}
    void focusLost(FocusEvent&) override {}
};

} // namespace

TEST_F(Widgets, ACheckBoxTurnsBeforeItsOwnerHearsTheClick)
{
    const auto box = put<CheckBox>(0, 0);
    EXPECT_EQ(box->width(), 100);
    EXPECT_EQ(box->height(), 22);
    box->on(ev::change, [&] { log += "change "; });
    // Reads the state inside the click: the box must have turned already, and its change event
    // must come first.
    box->on(ev::click, [&] { log += box->selected() ? "ticked " : "bare "; });
    stage.frame();
    stage.click(90, 20);
    EXPECT_EQ(log, "change ticked ");
    stage.click(90, 20);
    EXPECT_EQ(log, "change ticked change bare ");

    // Runs ahead of the box's own listener and stops the event there, so this click doesn't turn
    // the box.
    const auto blocker = box->on(ev::click, [](Event& event) { event.stopNow(); }, {.priority = 99});
    stage.click(10, 10);
    box->off(blocker);
    box->setEnabled(false);
    stage.click(10, 10);
    EXPECT_FALSE(box->selected());
    // Being disabled keeps out the pointer, not the program.
    box->setSelected(true);
    EXPECT_TRUE(box->selected());
}

TEST_F(Widgets, ToggleLabelsFollowTheStyles)
{
    const auto box = put<CheckBox>(0, 0);
    box->setStyle("textFormat", TextFormat{.size = 14, .color = 0xFFFC00});
    // Gives only a colour, which takes the place of the normal one while the box is disabled.
    box->setStyle("disabledTextFormat", TextFormat{.color = 0x123456});
    box->setLabel("Text");
    stage.frame();
    EXPECT_EQ(box->labelField().textColor(), 0xFFFC00U);
    EXPECT_EQ(box->labelField().formatAt(0).size, 14);
    box->setEnabled(false);
    stage.frame();
    EXPECT_EQ(box->labelField().formatAt(0).color, 0x123456U);
}

TEST_F(Widgets, ATextInputGivesItsFieldTheFocus)
{
    const auto input = put<TextInput>(0, 0);
    input->on(ev::change, [&] { log += input->text(); });
    stage.frame();
    // The focus goes to the control, which passes it on to the field inside; otherwise the typed
    // text would reach nothing.
    stage->setFocus(input.get());
    stage.type("typed");
    EXPECT_EQ(log, "typed");
}

TEST_F(Widgets, LongToggleLabelsShowAndTakeClicks)
{
    const auto box = put<CheckBox>(0, 0);
    box->setLabel("Don't ask me again about this");
    stage.frame();
    // Lies to the right of the box's width of 100, on the label that runs past it. The width
    // itself must stay 100.
    stage.click(150, 10);
    EXPECT_TRUE(box->selected());
    EXPECT_EQ(box->width(), 100);
}

TEST_F(Widgets, OneRadioButtonOfAGroupIsChosen)
{
    const auto a = put<RadioButton>(0, 0);
    const auto b = put<RadioButton>(0, 30);
    const auto other = put<RadioButton>(0, 60);
    other->group = "other";
    other->setSelected(true);
    stage.frame();
    stage.click(10, 10);
    // A second click on the chosen button must not turn it off.
    stage.click(10, 10);
    EXPECT_TRUE(a->selected());
    stage.click(10, 40);
    EXPECT_FALSE(a->selected());
    EXPECT_TRUE(b->selected());
    EXPECT_TRUE(other->selected());
}

TEST_F(Widgets, AHeldArrowRepeats)
{
    const auto bar = put<ScrollBar>(0, 0);
    bar->setRange(100, 0, 1000);
    stage.frame();
    stage.move(7, 95);
    stage.press();
    EXPECT_EQ(bar->position(), 10);
    stage.pass(499);
    EXPECT_EQ(bar->position(), 10);
    // The first repeat comes after 500 ms and the next 35 ms later: 10 from the press, then 20 and
    // 30.
    stage.pass(1 + 35);
    EXPECT_EQ(bar->position(), 30);
    stage.move(200, 200); // the arrow rests while the pointer is elsewhere
    stage.pass(200);
    stage.release();
    // Back on the arrow, but with the button up, a whole second adds nothing.
    stage.move(7, 95);
    stage.pass(1000);
    EXPECT_EQ(bar->position(), 30);

    stage.press();
    stage.press(); // the release of this press is never heard
    EXPECT_EQ(bar->position(), 50);
    // Two presses have led from 30 to 50. Only one repeat may be running, with steps at 500 and
    // 535 ms to 70; a leftover of the first press would step as well.
    stage.pass(500 + 35);
    EXPECT_EQ(bar->position(), 70);
}

TEST_F(Widgets, ATrackPagesAndAThumbDrags)
{
    for (const auto direction : {ScrollDirection::vertical, ScrollDirection::horizontal}) {
        const auto bar = put<ScrollBar>(0, 0);
        const bool upright = direction == ScrollDirection::vertical;
        const auto move = [&](double along) { upright ? stage.move(7, along) : stage.move(along, 7); };
        bar->setDirection(direction);
        bar->setSize(upright ? 15 : 130, upright ? 130 : 15);
        bar->setRange(50, 0, 50); // the thumb has half of the track: 15 to 65, up to 115
        stage.frame();
        // Below the thumb, so the press moves on by a page of 50, right to the end.
        move(100);
        stage.press();
        stage.release();
        EXPECT_EQ(bar->position(), 50);
        // Before the listener is added, so that the sum of the deltas starts level with the
        // position.
        bar->setPosition(0);

        double heard = 0;
        bar->on(ev::scroll, [&](ScrollEvent& event) {
            EXPECT_EQ(event.direction, direction);
            heard += event.delta;
            EXPECT_EQ(event.position, heard);
        });
        move(20);
        stage.press();
        // The thumb can travel 50 pixels for a range of 50, so 25 pixels are 25 steps of position.
        move(45);
        EXPECT_EQ(heard, 25);
        // Far past the end, the position stops at its highest.
        move(900);
        EXPECT_EQ(heard, 50);
        stage.release();
        move(20);
        EXPECT_EQ(bar->position(), 50);
        stage->input().wheel(1);
        // One notch of the wheel moves by 30, from 50 back to 20.
        EXPECT_EQ(bar->position(), 20);
        EXPECT_FALSE(stage->focus());
        bar->removeFromParent();
    }
}

TEST_F(Widgets, PartsOfABarCanBePlaced)
{
    const auto bar = put<ScrollBar>(0, 0);
    bar->track().move(7, 18);
    bar->track().setWidth(4);
    bar->upArrow().setSize(19, 18);
    bar->downArrow().setSize(19, 18);
    bar->setSize(15, 200);
    bar->setRange(10, 0, 10);
    stage.frame();
    // The lower arrow ends with the bar: 200 - 18 = 182. The track fills the 164 between the
    // arrows, and the thumb gets 10 / (10 + 10) of that, 82.
    EXPECT_EQ(bar->downArrow().y(), 182);
    EXPECT_EQ(bar->downArrow().width(), 19);
    EXPECT_EQ(bar->track().bounds(bar.get()), (Rect{7, 18, 4, 164}));
    EXPECT_EQ(bar->thumb().height(), 82);
}

TEST_F(Widgets, ABarScrollsATextField)
{
    const auto field = create<TextField>();
    field->setMultiline(true);
    field->setHeight(15 * 4 + 4);
    stage->add(field);
    const auto bar = put<ScrollBar>(100, 0);
    bar->setTarget(field.get());
    EXPECT_EQ(bar->highest(), 1);
    field->setText("1\n2\n3\n4\n5\n6\n7\n8\n9\n10");
    bar->readRange();
    EXPECT_EQ(bar->highest(), 7);
    bar->scrollBySteps(-3);
    EXPECT_EQ(field->scrollV(), 4);
    // The link works both ways: scrolling the field itself moves the bar.
    field->setScrollV(6);
    EXPECT_EQ(bar->position(), 6);
}

TEST_F(Widgets, APaneShowsBarsAsNeeded)
{
    const auto pane = put<Pane>(0, 0);
    pane->setStyle("contentPadding", 0);
    struct Case {
        double width, height;
        ScrollPolicy across, upright;
        double visibleWidth, visibleHeight;
    };
    using enum ScrollPolicy;
    // The pane measures 100 by 100, and a bar takes 15 from the other direction. In the second
    // case the content is 1 too high, so an upright bar leaves a width of 85; now 100 is too wide
    // as well, and the second bar appears. In the third, a width of 80 still fits beside the first
    // bar.
    const Case cases[] = {
        {100, 100, automatic, automatic, 100, 100},
        {100, 101, automatic, automatic, 85, 85},
        {80, 101, automatic, automatic, 85, 100},
        {101, 80, automatic, automatic, 100, 85},
        {200, 200, off, off, 100, 100},
        {10, 10, on, on, 85, 85},
    };
    for (const auto& [width, height, across, upright, visibleWidth, visibleHeight] : cases) {
        pane->setContentSize(width, height);
        pane->setHorizontalPolicy(across);
        pane->setVerticalPolicy(upright);
        stage.frame();
        EXPECT_EQ(pane->visibleWidth(), visibleWidth) << width << " × " << height;
        EXPECT_EQ(pane->visibleHeight(), visibleHeight) << width << " × " << height;
    }
}

TEST_F(Widgets, EveryScrollingOfAPaneEndsInItsHooks)
{
    const auto pane = put<Pane>(0, 0);
    pane->setStyle("contentPadding", 0);
    pane->setStyle("repeatDelay", 77);
    pane->setContentSize(50, 300);
    stage.frame();
    EXPECT_EQ(pane->y, 0);
    EXPECT_EQ(pane->x, 0);
    // A style set on the pane reaches the bar inside it.
    EXPECT_EQ(pane->verticalBar().style("repeatDelay").number(), 77);
    stage.move(10, 10);
    stage->input().wheel(-1);
    EXPECT_EQ(pane->y, 30);
    // Held to the highest position, 300 - 100 = 200.
    pane->verticalBar().setPosition(1000);
    EXPECT_EQ(pane->y, 200);
    // The shorter content allows only 50, so the position is pulled back from 200, and the hook
    // must hear of that too.
    pane->setContentSize(50, 150);
    stage.frame();
    EXPECT_EQ(pane->y, 50);
    pane->setEnabled(false);
    stage.frame();
    stage->input().wheel(1);
    EXPECT_EQ(pane->y, 50);
}

TEST_F(Widgets, AListSelectsAndHasOnlyTheRowsThatShow)
{
    const auto list = put<ListBox>(0, 0);
    for (int i = 0; i < 1000; ++i) list->addItem(std::to_string(i), i);
    list->on(ev::change, [&] { log += list->selectedItem()->label + " "; });
    stage.frame();
    stage.click(10, 50);
    // Clicking the selected row again is no change and must not be logged.
    stage.click(10, 50);
    EXPECT_EQ(log, "2 ");
    // Scrolls just far enough to make row 500 the last one showing, which is where y = 90 falls.
    list->scrollTo(500);
    stage.click(10, 90);
    EXPECT_EQ(log, "2 500 ");
    // The selection stays with its item, which moves from index 500 to 499. Removing that index
    // then clears the selection.
    list->removeItem(0);
    EXPECT_EQ(list->selectedItem()->data.toInt(), 500);
    list->removeItem(499);
    EXPECT_EQ(list->selectedIndex(), -1);
    // An index past the end selects nothing.
    list->setSelectedIndex(5000);
    EXPECT_FALSE(list->selectedItem());
}

TEST_F(Widgets, AComboBoxDropsItsListDown)
{
    const auto box = put<ComboBox>(0, 0);
    box->open();
    EXPECT_FALSE(box->isOpen()); // an empty list doesn't open
    for (const auto* name : {"a", "b", "c"}) box->addItem(name);
    box->on(ev::change, [&] { log += box->text() + " "; });
    stage.frame();
    stage.click(50, 10);
    EXPECT_TRUE(box->isOpen());
    stage.frame();
    // Below the box of 22 come a border of 1 and then the rows; 30 is the middle of the second,
    // "b".
    stage.click(50, 22 + 1 + 30);
    EXPECT_FALSE(box->isOpen());
    EXPECT_EQ(log, "b ");
    stage.click(50, 10);
    stage.frame();
    // A click elsewhere closes the list and keeps the selection.
    stage.click(300, 200);
    EXPECT_FALSE(box->isOpen());
    EXPECT_EQ(box->selectedIndex(), 1);

    box->move(0, 270);
    stage.click(50, 280);
    // Three rows and two borders make 62. Below the box they would end at 354, past the stage's
    // 300, so the list opens above it.
    EXPECT_EQ(box->list().y(), 270 - 62);
    box->removeAll();
    EXPECT_FALSE(box->isOpen());
    EXPECT_EQ(box->text(), "");
}

TEST_F(Widgets, AComboBoxAnswersTheFocusUnlessItsClassSaysOtherwise)
{
    // Gives the box the focus, opens it, puts the pointer on the second row and takes the focus
    // away. Returns whether the focus went on to the text field.
    const auto leave = [&](ComboBox& box) {
        box.addItem("a");
        box.addItem("b");
        box.setEditable(true);
        stage->setFocus(&box);
        const bool typing = stage->focus() == &box.textField();
        box.open();
        stage.frame();
        stage.move(10, 22 + 1 + 30);
        stage->setFocus(nullptr);
        return typing;
    };
    const auto box = put<ComboBox>(0, 0);
    EXPECT_TRUE(leave(*box));
    EXPECT_FALSE(box->isOpen());
    // Losing the focus closes the list and takes the row under the pointer.
    EXPECT_EQ(box->text(), "b");

    // Leaves its place to the next box, which gets the same pointer positions.
    box->removeFromParent();
    const auto calm = put<CalmBox>(0, 0);
    // With both hooks empty, the focus stays on the box itself, the list stays open and nothing is
    // selected.
    EXPECT_FALSE(leave(*calm));
    EXPECT_TRUE(calm->isOpen());
    EXPECT_EQ(calm->selectedIndex(), -1);
}

TEST_F(Widgets, TypingIntoAComboBoxIsItsOwnChange)
{
    const auto box = put<ComboBox>(0, 0);
    box->addItem("a");
    box->setSelectedIndex(0);
    box->setEditable(true);
    // The field inside has changes of its own. If one got out, its target would not be the box,
    // and "stray" would be logged.
    box->on(ev::change, [&](Event& event) { log += event.target() == box.get() ? box->text() : "stray"; });
    stage.frame();
    stage->setFocus(box.get());
    // Lets the typed "x" replace the "a" instead of joining it. It matches no item, so the
    // selection goes.
    box->textField().selectAll();
    stage.type("x");
    EXPECT_EQ(log, "x");
    EXPECT_EQ(box->selectedIndex(), -1);
}

TEST_F(Widgets, ADisabledComboBoxCannotBeChanged)
{
    const auto box = put<ComboBox>(0, 0);
    box->addItem("a");
    box->setEditable(true);
    box->open();
    // Must also close a list that is already open.
    box->setEnabled(false);
    EXPECT_FALSE(box->isOpen());
    stage.frame();
    // A disabled box doesn't take the focus from a click, so what is typed goes nowhere.
    stage.click(10, 10);
    stage.type("x");
    EXPECT_EQ(box->text(), "");

    box->setEnabled(true);
    stage.click(10, 10);
    stage.type("x");
    EXPECT_EQ(box->text(), "x");
}

TEST_F(Widgets, PicturesAreLookedUpWhenDrawn)
{
    const auto bar = put<ScrollBar>(0, 0);
    bar->setRange(10, 0, 100);
    // Nothing has this name yet. Drawing must get by without the picture and look for it again the
    // next time.
    bar->setStyle("upArrow", "test.arrow");
    // An empty style for the pointer being over the arrow, used at the end of the test.
    bar->setStyle("upArrow.over", Style());
    stage.frame();
    EXPECT_NE(stage.pixel(7, 2), 0xFF00FF00);

    classes::add("test.arrow", typeid(void),
                 [](const Class::Arguments&) -> Ref<Object> { return Bitmap::make(3, 3, {.fill = 0xFF00FF00}); });
    // Makes the bar draw again, now that the name is known.
    bar->setEnabled(false);
    stage.frame();
    // Opposite corners of the arrow show that the 3 by 3 picture is stretched over all 15 by 15
    // pixels.
    EXPECT_EQ(stage.pixel(0, 0), 0xFF00FF00);
    EXPECT_EQ(stage.pixel(14, 14), 0xFF00FF00);
    bar->setEnabled(true);
    stage.move(7, 7);
    stage.frame();
    // With the pointer over it, the arrow uses the empty style and doesn't fall back to the green
    // picture.
    EXPECT_EQ(stage.pixel(7, 7), 0xFFFFFFFF);
    classes::remove("test.arrow");
}
