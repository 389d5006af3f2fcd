/*
 * Runs the panel, glow, rotation and flight effects on a simulated stage of 1000 by 500, whose
 * time moves only as the tests pass milliseconds. A typical test starts an effect, looks at its
 * first state, lets time run and then checks the final place, the number of callbacks and that the
 * tip layer is empty again. The fixture's panel rests at {100, 80}, which the opening effects must
 * restore.
 */
#include "game/core/app/CommonConfig.h"
#include "game/core/service/LayerManager.h"
#include "game/features/item/BagInfo.h"
#include "game/widgets/view/motion/PanelEffect.h"
#include "game/widgets/view/motion/iconMotions.h"
#include "runtime/event/types.h"
#include "runtime/host/TestStage.h"
#include "support/LoggedInGame.h"

namespace {

struct Box : Container, IPanel {
    Box(double width, double height)
    {
        graphics().fill(0);
        graphics().rect(0, 0, width, height);
        graphics().endFill();
    }
    void doEscHandler() override {}
    void disposeWithEffect(bool) override {}
    // Only announces the closing and leaves the box where it is, so whatever an effect does when
    // its panel closes has to come from this event.
    void dispose() override { emit(ev::close); }
};

struct Motions : LoggedInGame {
    Motions()
    {
        stage->add(root);
        api().layerManager = create<LayerManager>(*root);
        panel->move(100, 80);
    }
    static Container& tipLayer() { return api().layerManager->getTipLayer(); }

    // Declared before the objects placed on it, so it is built first and destroyed after them.
    TestStage stage{1000, 500};
    Ref<Container> root = create<Container>();
    Ref<Box> panel = create<Box>(400, 300);
    int calls = 0;
    Fn shown = [this] {
        ++calls;
        root->add(panel);
    };
};

} // namespace

TEST_F(Motions, OpenAPanelAndLeaveNothingBehind)
{
    // The starts are relative to the resting place {100, 80}: direction 3 begins 100 higher,
    // direction 8 begins 70 further right and down, and scale 0.5 halves the panel about its
    // middle {300, 230}, which gives {200, 155}.
    const struct {
        int direction;
        double scale;
        Rect start;
    } cases[] = {{3, 1, {100, -20, 400, 300}}, {0, 0.5, {200, 155, 200, 150}}, {8, 1, {170, 150, 400, 300}}};
    for (const auto& c : cases) {
        PanelEffect::show(panel.get(), shown, c.direction, c.scale);
        EXPECT_EQ(panel->bounds(root.get()), c.start);
        EXPECT_EQ(panel->parent()->alpha(), 0);
        // A second request during the motion must not run the callback twice.
        PanelEffect::show(panel.get(), shown);
        stage.pass(400);
        EXPECT_EQ(std::exchange(calls, 0), 1);
        EXPECT_EQ(panel->bounds(root.get()), (Rect{100, 80, 400, 300}));
        EXPECT_EQ(tipLayer().count(), 0);
    }
    PanelEffect::show(panel.get(), shown, 9);
    EXPECT_EQ(calls, 1);
}

TEST_F(Motions, EndWithTheirPanel)
{
    // At 100 the panel closes in mid-motion and the callback never runs; at 400 the motion is over
    // and it has run once. The counter is not reset between the rounds, so the shorter time has to
    // come first.
    for (const int time : {100, 400}) {
        PanelEffect::show(
            panel.get(), [&] { ++calls; }, 1);
        stage.pass(time);
        panel->dispose();
        stage.pass(400);
        EXPECT_EQ(calls, time == 100 ? 0 : 1);
        EXPECT_EQ(tipLayer().count(), 0);
        EXPECT_EQ(panel->position(), (Point{100, 80}));
    }
}

TEST_F(Motions, PairTwoPanelsAndPartThem)
{
    const auto left = create<Box>(300, 101);
    const auto right = create<Box>(200, 200);
    const auto pair = create<PanelGroupUtils>();
    pair->cbComplete = [&] { ++calls; };
    pair->panel1 = left;
    pair->play();
    // The second panel comes only after play, and the panel removed next belongs to no pair, so
    // nothing completes until play is called again.
    pair->panel2 = right;
    pair->removePanel(panel.get());
    stage.pass(700);
    EXPECT_EQ(calls, 0);

    pair->play();
    stage.pass(700);
    // Both panels and a gap of 5 are centred as one: (1000 - 505) / 2 = 247.5 is cut to 247, and
    // the right one starts at 247 + 300 + 5 = 552. Heights are centred singly, 399 / 2 giving 199.
    EXPECT_EQ(left->position(), (Point{247, 199}));
    EXPECT_EQ(right->position(), (Point{552, 150}));
    pair->removePanel(left.get());
    stage.pass(700);
    EXPECT_EQ(std::pair(left->x(), right->x()), std::pair(350.0, 400.0));
    EXPECT_FALSE(pair->panel1);
    EXPECT_EQ(calls, 2);
}

TEST_F(Motions, PlaceAPairOnceAlsoWhenItsFirstPanelIsReplaced)
{
    const auto first = create<Box>(100, 100);
    const auto left = create<Box>(300, 101);
    const auto pair = create<PanelGroupUtils>();
    pair->cbComplete = [&] { ++calls; };
    pair->panel1 = first;
    pair->panel2 = create<Box>(200, 200);
    pair->play();
    pair->panel1 = left;
    stage.pass(700);
    EXPECT_EQ(left->position(), (Point{247, 199}));
    EXPECT_EQ(calls, 1);
}

TEST_F(Motions, GlowAGivenNumberOfTimesWithoutAnOwner)
{
    for (const bool isStop : {false, true}) {
        // Only a weak reference leaves the lambda, so the effect must keep itself alive while it
        // glows and be freed afterwards. The second show takes it from the root to the panel.
        const Weak<HaloRollEffet> halo = [&] {
            const auto made = HaloRollEffet::getInstance();
            made->show(*root, 9);
            made->show(*panel, 1, isStop);
            return Weak<HaloRollEffet>(made.get());
        }();
        stage.pass(isStop ? 4900 : 1900);
        ASSERT_EQ(panel->count(), 1);
        EXPECT_LT(panel->child(0)->alpha(), 0.5);
        stage.pass(300);
        EXPECT_EQ(panel->count(), 0);
        EXPECT_FALSE(halo);
    }
}

TEST_F(Motions, TurnAboutAPoint)
{
    panel->move(15, 5);
    panel->setRotation(10);
    // The angle is the final one, so the panel turns by 90 degrees: its offset {10, 0} from the
    // point becomes {0, 10}.
    RotateUtils::setRotation(*panel, Point{5, 5}, 100);
    EXPECT_LT((panel->position() - Point{5, 15}).length(), 1e-9);
    EXPECT_EQ(panel->rotation(), 100);
}

TEST_F(Motions, FlyAnObject)
{
    FlyAction::getInstance()->fly(
        panel, {10, 20}, {300, 400}, 0.5, 0.5, [&](DisplayObject& object) { root->add(&object); },
        [&](DisplayObject&) { ++calls; });
    EXPECT_EQ(panel->toStage({}), (Point{10, 20}));
    stage.pass(1100);
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(panel->bounds(root.get()), (Rect{300, 400, 400, 300}));
    EXPECT_EQ(tipLayer().count(), 0);
}

TEST_F(Motions, FlyAnIconToTheBagOnceItHasCome)
{
    table("ItemTemplateList.txt", {{100, "", 0,     7,     "",    0,     0,     0,  0,  0,  0,  0, 0, 0,
                                    0,   0,  i8(0), i8(0), i8(0), i8(0), i8(0), "", "", "", "", 0, ""}});
    game().bagInfo->bagX = 800;
    game().bagInfo->bagY = 30;
    Point landed;
    const auto fly = [&](int id) {
        ItemFlyAction::getInstance()->show(id, {}, {}, [&](DisplayObject& icon) { landed = icon.position(); });
    };
    fly(999);
    fly(100);
    // Item 999 has no row in the table and requests nothing; item 100 requests the picture named
    // by the 7 in its row.
    EXPECT_EQ(loaders->takeLog(), "p:item/7.png");
    // The wait outlasts a flight, yet the icon sets off only once its picture has arrived.
    stage.pass(2000);
    loaders->arrive(loaders->pictures.at(0).path, Bitmap::make(4, 4));
    stage.pass(1100);
    EXPECT_EQ(landed, (Point{800, 30}));
    EXPECT_EQ(tipLayer().count(), 0);
    EXPECT_TRUE(loaders->pictures.empty());

    fly(100); // the picture of this icon never arrives
    // After this long the pending request has been given up.
    stage.pass(121'000);
    EXPECT_TRUE(loaders->pictures.empty());
}
