/*
 * Drives skinned buttons, radio buttons and radio groups with a simulated pointer and checks the
 * look, size and selection that result. A widget is built from a template or from inline markup
 * and put on the stage, because the pointer only reaches what is there. Hover, press and selection
 * carry over from step to step within a test, so the order of the moves and clicks matters.
 */
#include "SkinTest.h"
#include "game/widgets/skin/Button.h"
#include "game/widgets/skin/layout/PubSkin.h"

namespace skin {

namespace {

// Later children lie lower and the group counts from the bottom, so c has index 0, b has 1 and a
// has 2.
constexpr auto tabs = R"(<RadioButtonGroup>
    <RadioButton use="pubTab1" name="a" at="0 0" size="69 25"/><Image name="line" size="1 1" normal="a.b"/>
    <RadioButton use="pubTab1" name="b" at="70 0" size="69 25"/>
    <RadioButton use="pubTab1" name="c" at="140 0" size="69 25"/></RadioButtonGroup>)";

// The button's skin must hold an Image named "myImage", whose state stands for the state of the
// whole button.
std::string stateOf(const rt::Container& button)
{
    return skin::child<Image>(button, "myImage")->state();
}

} // namespace

TEST_F(SkinTest, ButtonsFollowThePointer)
{
    const auto button = create<Button>();
    button->setSkin(PubSkin::getSkin("$Button", "pubBtn4"));
    button->setLabelContent("ok");
    stage->add(button);
    stage.move(10, 10);
    EXPECT_EQ(stateOf(*button), "over");
    EXPECT_EQ(button->label()->text(), "ok");
    stage.press();
    EXPECT_EQ(stateOf(*button), "down");
    stage.release();
    stage.move(200, 200);
    EXPECT_EQ(stateOf(*button), "normal");

    button->setEnabled(false);
    EXPECT_EQ(button->filters(), Button::disabledFilter());
    // A disabled button lets the pointer through, so the stage itself is hit at a point the button
    // covers.
    EXPECT_EQ(stage->targetAt({10, 10}), &*stage);
    button->setEnabled(true);
    EXPECT_TRUE(button->filters().empty());
    // A pseudo-disabled button wears the disabled filter but still follows the pointer.
    button->setPseudoDisabled(true);
    stage.move(10, 10);
    EXPECT_EQ(stateOf(*button), "over");
    EXPECT_EQ(button->filters(), Button::disabledFilter());
    button->setPseudoDisabled(false);
    EXPECT_TRUE(button->filters().empty());
}

TEST_F(SkinTest, ButtonsMakeUpMissingLooks)
{
    const auto button = build<Button>(R"(<Button size="30 20">
        <Label name="txt" at="2 3" size="20 17" text="x"><over/><down/></Label>
        <Image name="myImage" size="30 20" normal="a.b"/></Button>)");
    stage->add(button);
    // The image, written last, is child 0 at x 0. The label is child 1 at x 2.
    const auto places = [&] { return std::pair{button->child(0)->x(), button->child(1)->x()}; };
    stage.move(10, 10);
    EXPECT_EQ(button->filters(), Button::overFilter());
    stage.press();
    // With no down look for the image, a press shifts the children by 1. The release has to take
    // back exactly that.
    EXPECT_EQ(places(), (std::pair{1.0, 3.0}));
    stage.release();
    EXPECT_EQ(places(), (std::pair{0.0, 2.0}));
    EXPECT_EQ(button->filters(), Button::overFilter());
    stage.move(100, 100);
    EXPECT_TRUE(button->filters().empty());

    // With this flag a disabled button gets no filter, and the click leaves no shift behind.
    button->useButtonDefaultStyle = true;
    stage.click(10, 10);
    button->setEnabled(false);
    EXPECT_TRUE(button->filters().empty());
    EXPECT_EQ(places(), (std::pair{0.0, 2.0}));
}

TEST_F(SkinTest, ButtonsKeepTheFactorsOfTheirSize)
{
    // The look under the pointer is half as wide. There is no art for "a.b".
    for (const char* layout :
         {R"(<Button><Image size="30 20" normal="shared.pubImage1" over="shared.pubImage1 15 20"/></Button>)",
          R"(<Button><Image size="30 20" normal="a.b" over="a.b 15 20"/></Button>)",
          R"(<Button><ScaleImage size="30 20" normal="shared.pubImage1" over="shared.pubImage1 15 20"/></Button>)"}) {
        const auto button = build<Button>(layout);
        stage->add(button);
        const auto expectSize = [&](double width, double height) {
            EXPECT_NEAR(button->width(), width, 1e-6) << layout;
            EXPECT_NEAR(button->height(), height, 1e-6) << layout;
        };
        // The factors become 90 / 30 = 3 and 30 / 20 = 1.5, so the over look of 15 by 20 measures
        // 45 by 30.
        button->setWidth(90);
        button->setHeight(30);
        // A factor worked out anew from an already changed size would drift from round to round.
        for (int i = 0; i < 3; ++i) {
            stage.move(10, 10);
            expectSize(45, 30);
            stage.move(500, 400);
            expectSize(90, 30);
        }
        button->dispose();
    }
}

TEST_F(SkinTest, RadioButtonsToggleAlone)
{
    const auto box = create<RadioButton>();
    box->setSkin(PubSkin::getSkin("$RadioButton", "pubChk1"));
    stage->add(box);
    int changes = 0;
    box->on(ev::change, [&] { ++changes; });
    stage.click(100, 10); // its caption
    EXPECT_TRUE(box->selected());
    EXPECT_EQ(stateOf(*box), "select");
    stage.move(300, 300);
    EXPECT_EQ(stateOf(*box), "select");
    // Going through the disabled state must neither lose the selection nor emit a change.
    box->setEnabled(false);
    box->setEnabled(true);
    EXPECT_EQ(stateOf(*box), "select");
    // Clicks no longer toggle the box, so the one change counted is still the first click.
    box->selectEnable = false;
    stage.click(5, 5);
    EXPECT_TRUE(box->selected());
    EXPECT_EQ(changes, 1);
}

TEST_F(SkinTest, GroupsAreOneChoice)
{
    const auto group = build<RadioButtonGroup>(tabs);
    stage->add(group);
    std::string heard;
    group->on(ev::change, [&] { heard += "change "; });
    group->on(RadioButtonGroup::PSEUDO_DISABLED_CLICK, [&] { heard += "grey "; });
    auto* a = skin::child<RadioButton>(*group, "a");
    auto* b = skin::child<RadioButton>(*group, "b");
    auto* c = skin::child<RadioButton>(*group, "c");
    EXPECT_EQ(group->selection(), c);
    EXPECT_EQ(a->index, 2);

    stage.click(75, 10);
    EXPECT_EQ(group->selection(), b);
    EXPECT_FALSE(c->selected());
    // The selected tab is raised above the others, and c, no longer selected, has dropped below a.
    EXPECT_GT(group->indexOf(b), group->indexOf(a));
    EXPECT_LT(group->indexOf(c), group->indexOf(a));
    // Clicking the tab that is already selected emits nothing.
    stage.click(75, 10);
    a->setPseudoDisabled(true);
    stage.click(5, 10);
    EXPECT_EQ(heard, "change grey ");
    EXPECT_EQ(group->selectIndex(), 1);

    // Selecting from code is silent, unlike a click.
    group->setSelectIndex(0);
    EXPECT_EQ(heard, "change grey ");
    EXPECT_THROW(group->setSelectIndex(3), Error);
    // The group disposes its buttons, so this reference keeps a alive for the check.
    const Ref<RadioButton> held(a);
    group->dispose();
    EXPECT_TRUE(held->isDisposed());
    EXPECT_EQ(group->selection(), nullptr);
}

} // namespace skin
