/*
 * Builds scroll bars, combo boxes, sliders, steppers and progress bars from small XML skins and
 * checks their positions, texts and events. Most tests act twice on a widget, once through its
 * methods and once through the pointer or keys of the stage, and compare the result with numbers
 * that follow from the sizes in the skin. A change to a size or place in one of the XML texts
 * therefore shifts both the expected values and the points that are clicked. The combo box skin
 * contains the scroll bar's, so those two share their coordinates.
 */
#include "SkinTest.h"
#include "game/core/app/CommonConfig.h"
#include "game/widgets/skin/bar/ProgressBar.h"
#include "game/widgets/skin/bar/Slider.h"
#include "game/widgets/skin/bar/Stepper.h"
#include "game/widgets/skin/list/ComboBox.h"

namespace skin {

namespace {

// The narrow bar of the combo boxes, with its top at 26.
constexpr auto bar = R"(<ScrollBar name="scrollBar" at="160 26" size="13 120">
    <Button name="arrowUp" size="13 13"><Image size="13 13" normal="a.b"/></Button>
    <Button name="arrowDown" at="0 107" size="13 13"><Image size="13 13" normal="a.b"/></Button>
    <Button name="thumb" at="2 20" size="8 22"><Image size="8 22" normal="a.b"/></Button>
    <Button name="track" at="4 10" size="6 99"><Image size="6 99" normal="a.b"/></Button></ScrollBar>)";

// Holds a scroll bar beside the target that it moves. The target's height comes from what is drawn
// in it.
struct Scrolled : Container {
    Ref<ScrollBar> bar;
    Ref<rt::Container> target = create<rt::Container>();

    void resize(double height)
    {
        // Without this the earlier rectangle would stay, and the target could grow but not shrink.
        target->graphics().clear();
        target->graphics().fill(0);
        target->graphics().rect(0, 0, 100, height);
    }
};

class ScrollTest : public SkinTest {
protected:
    // The target starts at 26, level with the bar. The bar's height of 120 is the view, so a
    // target of 240 can scroll by 120.
    ScrollTest()
    {
        place->resize(240);
        place->target->setY(26);
        place->add(place->target);
        place->bar = build<ScrollBar>(bar);
        place->add(place->bar);
        place->bar->setTarget(place->target.get());
        stage->add(place);
    }
    // y of the thumb and of the target.
    std::pair<double, double> at() const { return {place->bar->childByName("thumb")->y(), place->target->y()}; }
    using At = std::pair<double, double>;

    const Ref<Scrolled> place = create<Scrolled>();
};

} // namespace

TEST_F(ScrollTest, FollowsItsCaller)
{
    auto& bar = *place->bar;
    EXPECT_EQ(at(), (At{13, 26}));
    bar.setScrollPosition(60);
    // The thumb runs from 13, below the upper arrow, to 85, which is the lower arrow's 107 less
    // its own 22. Position 60 of 120 is half of those 72: 13 + 36 = 49, and the target goes to 26
    // - 60 = -34.
    EXPECT_EQ(at(), (At{49, -34}));
    bar.scrollToBottom();
    EXPECT_EQ(at(), (At{85, -94}));
    EXPECT_TRUE(bar.isBottom());
    place->resize(241);
    bar.scrollToRatio(0.5);
    // Half of the 121 to scroll would be 60.5 and put the target at -34.5; it has to stand on a
    // whole pixel.
    EXPECT_EQ(at().second, -34);
    // At 200 the bottom puts the target at 26 - 80 = -54. Cut to 150 it would end at 96, short of
    // the view's end at 146, so update pulls it back to 26 - 30 = -4.
    place->resize(200); // its end would stand above the view's
    bar.scrollToBottom();
    place->resize(150);
    bar.update();
    EXPECT_EQ(at().second, -4);
}

TEST_F(ScrollTest, FollowsThePlayer)
{
    stage.click(165, 26 + 110); // arrow down
    // An arrow moves the thumb by 5, and the target follows by 5 / 72 * 120 = 8.33, rounded to 18.
    // A notch of the wheel moves the thumb by 8, which makes 13.33 and a target at 13.
    EXPECT_EQ(at(), (At{18, 18}));
    stage.click(165, 30);
    EXPECT_EQ(at(), (At{13, 26}));
    stage.move(50, 50);
    stage->input().wheel(-1);
    EXPECT_EQ(at(), (At{21, 13}));
    stage.click(165, 26 + 100); // the track
    EXPECT_EQ(at(), (At{85, -94}));

    stage.move(165, 26 + 90); // the thumb
    stage.press();
    // The thumb reaches from 85 to 107, so 90 is on it. Dragging it up by 36 brings it to 49, and
    // the pointer may leave the bar sideways without losing it.
    stage.move(400, 26 + 90 - 36);
    EXPECT_EQ(at(), (At{49, -34}));
    stage.move(400, -100);
    // Above the bar the thumb stops at its first place.
    EXPECT_EQ(at(), (At{13, 26}));
    stage.release();
    stage.move(165, 100);
    EXPECT_EQ(at(), (At{13, 26}));
}

TEST_F(ScrollTest, LeavesWhatFitsAlone)
{
    int wheels = 0;
    stage->on(ev::wheel, [&] { ++wheels; });
    // Exactly as high as the view, so there is nothing to scroll. The bar hides and lets the wheel
    // through to the stage.
    place->resize(120);
    place->bar->update();
    EXPECT_FALSE(place->bar->visible());
    EXPECT_EQ(at().second, 26);
    stage.move(50, 50);
    stage->input().wheel(1);
    EXPECT_EQ(wheels, 1);
    // In this mode the bar itself stays visible even when the target fits, but its arrows must not
    // move the target.
    place->bar->mode = ScrollBar::MODE_HIDE_THUMB;
    place->resize(240);
    place->bar->update();
    EXPECT_TRUE(place->bar->visible());
    place->resize(60);
    place->bar->update();
    EXPECT_TRUE(place->bar->visible());
    stage.click(165, 26 + 110);
    EXPECT_EQ(at().second, 26);
    EXPECT_EQ(wheels, 1);
}

TEST_F(ScrollTest, LeavesNothingBehind)
{
    stage.move(165, 26 + 20);
    stage.press();
    // Disposed in the middle of a thumb drag, and twice. The later move, release and
    // scrollToBottom must find nothing to act on, and the target loses its mask and keeps its
    // place.
    place->bar->dispose();
    place->bar->dispose();
    stage.move(165, 26 + 60);
    stage.release();
    place->bar->scrollToBottom();
    EXPECT_EQ(place->count(), 1);
    EXPECT_EQ(place->target->mask(), nullptr);
    EXPECT_EQ(place->target->y(), 26);
}

TEST_F(SkinTest, ThumbsShowTheShare)
{
    std::string xml = bar;
    // A thumb of this name changes its height with the share of the target that is in view. The
    // one named "thumb" keeps its 22. The first match in the text is the thumb's own name.
    xml.replace(xml.find("thumb"), 5, "scrollThumb");
    const auto place = create<Scrolled>();
    place->resize(396);
    place->add(place->target);
    place->bar = build<ScrollBar>(xml);
    place->add(place->bar);
    place->bar->setTarget(place->target.get());
    const auto* thumb = place->bar->childByName("scrollThumb");
    EXPECT_EQ(thumb->height(), 24);
    place->resize(180);
    // Measures the target anew by itself; no update is called after the resize.
    place->bar->scrollToBottom();
    EXPECT_EQ(thumb->height(), 54);
    EXPECT_EQ(thumb->y() + 54, 107); // the lower arrow's edge
    EXPECT_TRUE(place->bar->isBottom());
}

// --- Combo box ---

namespace {

// Fills the row from a record's name. The call goes straight to ListItemBase::setData, past the
// direct base class.
struct Choice : ComboBoxListItemBase {
    void setData(Value data) override
    {
        ListItemBase::setData(data);
        setLabel(data["name"].text());
    }
};

const std::string combo = std::string(R"(<ComboBox size="170 150">
    <Label name="label" at="2 2" size="130 19" text="sample"/>
    <Button name="btn" at="135 0" size="21 22"><Image size="21 22" normal="a.b"/></Button>)")
                          + bar + R"(<List name="list" at="3 30" size="151 19">
        <Item size="151 19"><Label name="EXPLabel" size="151 19"/>
            <Image name="EXPSelectBg" size="151 19" normal="a.b"/></Item></List>
    <ScaleImage use="pubScaleImg29" name="EXPComboBg" size="156 23"/>
    <ScaleImage use="pubScaleImg27" name="listBg" at="0 25" size="154 52"/></ComboBox>)";

Ref<rt::List> choices(int count)
{
    auto data = list();
    for (int i = 0; i < count; ++i) data->items.push_back(record({{"name", "choice " + std::to_string(i)}}));
    return data;
}

} // namespace

TEST_F(SkinTest, ComboBoxesOpenChooseAndClose)
{
    const auto box = build<ComboBox>(combo);
    box->setListItemClass<Choice>();
    box->setListData(choices(3));
    stage->add(box);
    int changes = 0;
    box->on(ev::change, [&] { ++changes; });
    // The list has a parent only while the box is open.
    const auto isOpen = [&] { return box->list()->parent() != nullptr; };
    const auto* background = box->childByName("listBg");

    // The skin's "sample" text is gone, and nothing is chosen until the player or a caller does
    // so.
    EXPECT_EQ(box->label(), "");
    EXPECT_FALSE(isOpen());
    stage.click(140, 10);
    EXPECT_TRUE(isOpen());
    // The list's background takes the width of EXPComboBg, 156, not the 154 of its own skin.
    EXPECT_EQ(background->width(), 156);
    // Rows of 19 with gaps of 3 repeat every 22. The last gap falls away and 10 is added around
    // them, which gives 73.
    EXPECT_EQ(background->height(), 3 * 22 - 3 + 10);
    stage.click(20, 60); // the second row
    EXPECT_FALSE(isOpen());
    EXPECT_EQ(box->label(), "choice 1");
    EXPECT_EQ(box->data["name"].text(), "choice 1");
    EXPECT_EQ(changes, 1);

    stage.click(20, 10); // the label
    EXPECT_TRUE(isOpen());
    stage.click(20, 60); // is the choice already
    EXPECT_FALSE(isOpen());
    // Choosing the same row again closes the list but sends no change.
    EXPECT_EQ(changes, 1);
    stage.click(140, 10);
    stage.click(140, 10);
    EXPECT_FALSE(isOpen());
    stage.click(140, 10);
    stage.click(700, 400);
    EXPECT_FALSE(isOpen());
    stage.click(140, 10);
    // Leaving the stage closes the list, and coming back does not open it again.
    stage->remove(box);
    stage->add(box);
    EXPECT_FALSE(isOpen());
    stage.click(140, 10);
    EXPECT_TRUE(isOpen());
    EXPECT_EQ(changes, 1);

    const auto other = build<ComboBox>(combo);
    other->setX(400);
    stage->add(other);
    stage.click(540, 10);
    EXPECT_TRUE(other->list()->parent());
    // Opening one box closes the other.
    EXPECT_FALSE(isOpen());
}

TEST_F(SkinTest, ComboBoxesShowPlainTextsToo)
{
    struct Plain : ComboBoxListItemBase {
        // The data is a bare text here, not a record, and goes into the label directly. The angle
        // brackets must come back as they were and not be read as markup.
        void setData(Value data) override { skin::child<Label>(*this, "EXPLabel")->setText(data.text()); }
    };
    const auto box = build<ComboBox>(combo);
    box->setListItemClass<Plain>();
    auto data = list();
    data->items.emplace_back("a <b> c");
    box->setListData(data);
    box->updateSelectedIndex(0);
    EXPECT_EQ(box->label(), "a <b> c");
}

TEST_F(SkinTest, ComboBoxesScrollWithoutClosing)
{
    const auto box = build<ComboBox>(combo);
    box->setListItemClass<Choice>();
    box->setListData(choices(12));
    stage->add(box);
    stage.click(140, 10);
    // Twelve rows need 12 * 22 - 3 = 261, more than the scroll bar's 120, so the background stops
    // at that height plus 10.
    EXPECT_EQ(box->childByName("listBg")->height(), 120 + 10);
    stage.click(165, 26 + 110);
    EXPECT_TRUE(box->list()->parent());
    EXPECT_LT(box->list()->y(), 26);

    box->updateSelectedIndex(2, false);
    // There is no row 99, so the choice made before stays.
    box->updateSelectedIndex(99);
    EXPECT_EQ(box->text(), "choice 2");
    // These references keep the row and the list alive past dispose, so that they can still be
    // asked.
    const Ref<ListItemBase> item = box->itemList()[0];
    const Ref<List> list = box->list();
    stage.click(700, 400);
    EXPECT_EQ(stage->targetAt({50, 100}), &*stage); // closed, it leaves no area behind
    box->dispose();
    EXPECT_TRUE(item->isDisposed());
    EXPECT_TRUE(list->isDisposed());
}

// --- Slider, stepper, progress bar ---

TEST_F(SkinTest, SlidersGiveTheKnobsShare)
{
    const auto slider =
        build<Slider>(R"(<Slider><Button name="btn" size="20 20"><Image size="20 20" normal="a.b"/></Button>
        <Image name="track" at="10 5" size="200 10" normal="a.b"/></Slider>)");
    stage->add(slider);
    const auto* knob = slider->childByName("btn");
    const auto* mask = slider->childByName("mask");
    EXPECT_EQ(mask->width(), 10);
    // The knob's left edge runs from 10 to 190, the track's 10 to 210 less its own width of 20.
    // Half is 10 + 90 = 100, and the mask is as wide as the knob's x.
    slider->setValue(0.5);
    EXPECT_EQ(knob->x(), 100);
    EXPECT_EQ(mask->width(), 100);

    int changes = 0;
    slider->on(ev::change, [&] { ++changes; });
    stage.move(110, 10);
    stage.press();
    stage.move(155, 300);
    // The knob moved by 45 to 145, and (145 - 10) / 180 = 0.75. The pointer's height does not
    // matter.
    EXPECT_EQ(slider->value(), 0.75);
    stage.move(900, 10);
    EXPECT_EQ(slider->value(), 1);
    EXPECT_EQ(mask->width(), 190);
    stage.release();
    stage.move(100, 10);
    EXPECT_EQ(slider->value(), 1);
    // One for each of the two moves that changed the value; the move after the release adds none.
    EXPECT_EQ(changes, 2);
    slider->setBoundOffset(5);
    // The offset lets the knob go 5 further than its end at 190.
    EXPECT_EQ(knob->x(), 195);
}

namespace {

constexpr auto stepper = R"(<Stepper>
    <Label name="txt" at="20 0" size="40 19"/>
    <Button name="prevBtn" size="19 19"><Image size="19 19" normal="a.b"/></Button>
    <Button name="nextBtn" at="60 0" size="19 19"><Image size="19 19" normal="a.b"/></Button></Stepper>)";

} // namespace

TEST_F(SkinTest, SteppersHoldTheirNumber)
{
    const auto widget = build<Stepper>(stepper);
    const auto* text = skin::child<Label>(*widget, "txt");
    EXPECT_EQ(text->text(), "1/10");

    struct Case {
        double step;
        double written;
        double value;
    };
    // Values are held between 1 and 10 and go to the nearest step: 1.3 is closer to 1.5, 1.2 to 1.
    // NaN becomes 1. The last case is 8 steps of 0.33, kept to one decimal.
    for (const auto& [step, written, value] : {Case{1, 15, 10},
                                               {1, -4, 1},
                                               {1, std::nan(""), 1},
                                               {1, 2.5, 3},
                                               {0.5, 1.3, 1.5},
                                               {0.5, 1.2, 1},
                                               {0.33, 2.64, 2.6}}) {
        widget->step = step;
        widget->setValue(written);
        EXPECT_EQ(widget->value(), value) << written;
    }
    widget->step = 1;
    widget->setMaximum(100);
    // The letters of a pattern are counted over all of it, so "v/v" pads both numbers to two
    // digits. A number longer than its letters is shown in full.
    for (const auto& [pattern, value, shown] :
         {std::tuple{"vv/mm", 5, "05/100"}, {"vvv", 7, "007"}, {"v/v", 3, "03/03"}, {"m", 1, "100"}}) {
        widget->formatter = pattern;
        widget->setValue(value);
        EXPECT_EQ(text->text(), shown);
    }
}

TEST_F(SkinTest, SteppersStepAndAreTypedInto)
{
    const auto widget = build<Stepper>(stepper);
    stage->add(widget);
    std::string heard;
    widget->on(ev::change, [&] { heard += "c" + std::to_string(static_cast<int>(widget->value())) + " "; });
    widget->on(Stepper::ADDED, [&] { heard += "a "; });
    stage.click(5, 5);
    stage.click(65, 5);
    widget->setValue(10);
    stage.click(65, 5);
    // Each click on a button sends ADDED, even at the ends of the range, but change comes only
    // when the number moves. Setting 10 from code sends neither.
    EXPECT_EQ(heard, "a c2 a ");

    heard.clear();
    widget->formatter = "v";
    widget->setValue(5);
    widget->setEditable(true);
    auto* text = skin::child<Label>(*widget, "txt");
    stage.click(25, 8);
    text->select(0, 0);
    stage.type("1");
    EXPECT_EQ(text->text(), "10"); // 15 is too much
    // A key without any text typed must not send another change.
    stage.key('1');
    EXPECT_EQ(heard, "c10 ");
    text->selectAll();
    stage.type("x");
    EXPECT_EQ(text->text(), "10");
    stage.key(key::backspace);
    EXPECT_EQ(text->text(), "1");
    stage.type("3");
    // The 1 only stood in for an emptied field. If it were kept, 13 would result and be cut to 10.
    EXPECT_EQ(text->text(), "3") << "what stood there for nothing makes way";
}

TEST_F(SkinTest, ProgressBarsShowAShare)
{
    const auto bar = build<FormatProgeressBar>(R"(<ProgressBar size="226 62">
        <Label name="EXPTxt" at="0 10" size="100 19" color="ff00"/><Label name="EXPdescribe" size="100 19" text="abc"/>
        <Image name="EXPProgress" at="54 13" size="144.7 12" normal="a.b"/></ProgressBar>)");
    const auto near = [&](double percent) { return std::abs(bar->progress() - percent) < 1e-9; };
    // The skin's width of 144.7 counts as 144, and a new bar reads as 1 of those 144 pixels.
    EXPECT_TRUE(near(100.0 / 144));
    for (const auto& [written, read] : {std::pair{50, 50}, {150, 100}, {-5, 0}}) {
        bar->setProgress(written);
        EXPECT_TRUE(near(read)) << written;
    }
    bar->setProgress(std::nan(""));
    EXPECT_TRUE(near(0));
    EXPECT_EQ(bar->textColorOriginal(), 0xFF00u);

    auto* text = bar->label();
    auto* description = skin::child<Label>(*bar, "EXPdescribe");
    bar->setText("12/34");
    // Description and text are centred as a pair with a gap of 3, on a whole pixel. Once the
    // description is off, the text is centred alone.
    const double pair = text->textWidth() + description->textWidth() + 3;
    EXPECT_EQ(description->x(), std::floor((226 - pair) / 2));
    EXPECT_EQ(text->x(), description->x() + description->textWidth() + 3);
    bar->enableDesLabel(false);
    EXPECT_EQ(text->x(), std::floor((226 - text->textWidth()) / 2));
}

} // namespace skin
