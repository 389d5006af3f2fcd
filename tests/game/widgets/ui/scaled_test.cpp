/*
 * Checks that pop-ups, a veil and a guide keep their place and reach in a 1000 by 500 window while
 * the game inside it has another size and scale. The fixture's fit sets size, scale and offset,
 * then emits the resize and runs a frame; several tests call it again to change the preset while
 * something is shown. Results are judged through dragging, through which object lies under a stage
 * point, and through positions.
 */
#include "UiTest.h"
#include "game/features/tips/GuideTip.h"
#include "game/widgets/skin/Panel.h"
#include "game/widgets/ui/controls.h"
#include "game/widgets/view/connectionViews.h"

namespace ui {

namespace {

// A game with a screen preset in a window of another shape: scaled, with a free strip of the window beside it.
struct Scaled : UiTest {
    Scaled() { fit(1600, 900); }

    // Scales the game as the launcher does when the player chooses another preset.
    void fit(int width, int height)
    {
        config().setGameSize(width, height);
        // The smaller ratio wins, so the game fits both ways: 1600 by 900 gives min(0.625, 0.556),
        // a game about 889 wide and 500 high, moved right by 56.
        const double scale = std::min(1000.0 / width, 500.0 / height);
        scaleGame(scale, {std::round((1000 - width * scale) / 2), std::round((500 - height * scale) / 2)});
        stage->emit(ev::resize);
        stage.frame();
    }
    // Drags the object by its point `grip` to the point `to` of the stage.
    void drag(DisplayObject& object, Point grip, Point to)
    {
        // The grip is in the object's own coordinates and is converted anew for each drag, so a
        // second drag finds the object where the first left it.
        const Point at = object.toStage(grip);
        stage.move(at.x, at.y);
        stage.press();
        stage.move(to.x, to.y);
        stage.release();
    }
    bool coversTheWindow(const DisplayObject& object)
    {
        return std::ranges::all_of(std::array<Point, 4>{{{0, 0}, {999, 0}, {0, 499}, {999, 499}}},
                                   [&](Point corner) { return object.contains(stage->targetAt(corner)); });
    }
    Ref<MPanel> panel(double mode = 0.5)
    {
        auto made = create<MPanel>(nullptr, true, mode);
        made->setContentSize(315, 170);
        popLayer().add(made);
        return made;
    }
    static Ref<skin::HPanel> window()
    {
        auto made = create<skin::HPanel>();
        made->setSkin(skin::Node::read(R"(<Container name="window" size="366 419">
            <DragBar name="dragBar" size="330 22"/></Container>)"));
        popLayer().add(made);
        return made;
    }
};

TEST_F(Scaled, AWindowStaysWhereItIsDropped)
{
    for (const int width : {1600, 1200}) {
        fit(width, 900);
        const auto shown = window();
        drag(*shown, {10, 10}, {999, 499});
        // The pointer is released in the strip beside the game, yet the window stops at the game's
        // edge: at 1600 wide, x is 1600 - 366 = 1234 and y is 900 - 419 = 481.
        EXPECT_EQ(shown->position(), (Point{width - 366.0, 900 - 419.0}));
        shown->dispose();
    }
}

TEST_F(Scaled, AModalPanelCoversTheWindowFromTheFirstWhereverItIs)
{
    for (const bool skinned : {false, true}) {
        const Ref<Container> shown = skinned ? Ref<Container>(window()) : Ref<Container>(panel());
        EXPECT_TRUE(coversTheWindow(*shown)) << "a second click may come before the next frame";
        stage.frame();
        for (const Point corner : {Point{0, 0}, {999, 499}}) {
            drag(*shown, {100, 10}, corner);
            EXPECT_TRUE(coversTheWindow(*shown));
        }
        cast<IPanel>(shown)->dispose();
    }
}

TEST_F(Scaled, TheReconnectVeilFollowsTheGame)
{
    auto& veil = ReconnectView::inst();
    veil.show();
    fit(2400, 1350);
    EXPECT_TRUE(coversTheWindow(veil));
    const Rect text = all<TextField>(veil).front()->bounds(&*stage);
    EXPECT_NEAR(text.x + text.width / 2, 500, 1);
    EXPECT_NEAR(text.y + text.height / 2, 250, 1);
}

TEST_F(Scaled, AnOpenListLiesBeneathAModalPanelAndClosesWithAResize)
{
    const auto box = shown(create<MComboBox>(), 20, 20);
    box->addItem("a");
    click(*box);
    const auto middle = [&] {
        const Rect area = box->list().bounds(&*stage);
        return Point{area.x + area.width / 2, area.y + area.height / 2};
    };
    EXPECT_TRUE(box->list().contains(stage->targetAt(middle())));
    const auto shade = panel();
    EXPECT_TRUE(shade->contains(stage->targetAt(middle())));
    // The panel goes first, so that the resize is tested without it.
    shade->dispose();
    fit(1200, 675);
    EXPECT_FALSE(box->isOpen());
}

TEST_F(Scaled, TheGuideFollowsItsTarget)
{
    const auto target = shown(create<BitmapView>(picture(40, 40)), 1500, 800);
    bus::common().on(CommonModuleEvent::GAME_SIZE_CHANGE,
                     [&] { target->move(config().GAME_WIDTH - 100, config().GAME_HEIGHT - 100); });
    auto& guide = GuideTip::getInstance();
    guide.show("here", 3, {1495, 795, 50, 50}, [](GuideTip& tip) { popLayer().add(&tip); });
    fit(1200, 675);
    // The target moves to 1200 - 100 = 1100 and 675 - 100 = 575; the guide's area began 5 before
    // it both ways, hence 1095 and 570.
    EXPECT_NEAR(guide.x(), 1095, 0.01);
    EXPECT_NEAR(guide.y(), 570, 0.01);
}

} // namespace

} // namespace ui
