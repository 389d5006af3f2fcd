/*
 * Checks the display tree on small trees built inside each test: what objects store and measure,
 * how containers order and hand over children, and what listeners hear when objects enter or leave
 * a stage. Many cases change the tree from within a listener, so the outer call has to finish on a
 * tree that differs from the one it started with. Listeners record what they hear in locals
 * captured by reference. Content of known size comes from box(), and expectRect() compares the
 * measured bounds.
 */
#include "runtime/base/Error.h"
#include "runtime/display/Stage.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"
#include "runtime/host/loop.h"

#include <cmath>
#include <gtest/gtest.h>
#include <map>
#include <random>

using namespace rt;

namespace {

// The place goes into the drawing while the shape itself stays at its origin, so a test can still
// move the shape separately.
Ref<Shape> box(double x, double y, double width, double height)
{
    auto shape = create<Shape>();
    shape->graphics().fill(0xFF0000);
    shape->graphics().rect(x, y, width, height);
    return shape;
}

// Bounds pass through scaling and rotation in floating point, so each side is compared with a
// tolerance.
void expectRect(const Rect& actual, const Rect& expected)
{
    EXPECT_NEAR(actual.x, expected.x, 1e-6);
    EXPECT_NEAR(actual.y, expected.y, 1e-6);
    EXPECT_NEAR(actual.width, expected.width, 1e-6);
    EXPECT_NEAR(actual.height, expected.height, 1e-6);
}

} // namespace

TEST(DisplayObject, ReadsBackWhatWasWritten)
{
    const auto object = create<Container>();
    // Rotation and alpha come back exactly as given, neither wrapped to one turn nor clamped to
    // 0..1. NaN is the exception and is stored as 0, whether it comes through a setter or inside a
    // whole transform.
    object->setRotation(1000);
    object->setAlpha(-0.5);
    object->move(0.1, NAN);
    EXPECT_EQ(object->rotation(), 1000);
    EXPECT_EQ(object->alpha(), -0.5);
    EXPECT_EQ(object->x(), 0.1);
    EXPECT_EQ(object->y(), 0);
    object->setTransform({{NAN, 0, 0, 1, NAN, 2}, {.alpha = NAN}});
    EXPECT_EQ(object->transform(), (Transform{{0, 0, 0, 1, 0, 2}, {.alpha = 0}}));
    object->setBlendMode("add");
    // An unknown mode is ignored and leaves the last valid one in place.
    object->setBlendMode("nonsense");
    EXPECT_EQ(object->blendMode(), "add");
}

TEST(DisplayObject, TakesItsPlaceFromAnyMatrix)
{
    // The last matrix has axes that are not perpendicular, so scale and rotation alone could not
    // reproduce it.
    const Matrix matrices[] = {Matrix::placing(3, 4, 2, 3, 30),
                               Matrix::placing(0, 0, -1, 1, 0),
                               Matrix::placing(1, 2, 1, -2, 200),
                               {1, 0.2, 0.7, 1.5, 5, 6}};
    for (const auto& matrix : matrices) {
        const auto object = create<Container>();
        object->setMatrix(matrix);
        const Matrix back = object->matrix();
        // Three points that are not on one line determine an affine map. Agreement here proves the
        // matrices equal without comparing how they were split into scale, rotation and skew.
        for (const Point p : {Point{0, 0}, Point{1, 0}, Point{0, 1}})
            EXPECT_NEAR((back.apply(p) - matrix.apply(p)).length(), 0, 1e-9);
    }
}

TEST(DisplayObject, MeasuresWhatItHolds)
{
    const auto outer = create<Container>();
    const auto inner = create<Container>();
    const auto child = box(-10, 0, 30, 20);
    outer->add(inner);
    inner->add(child);
    inner->add(create<Container>());
    expectRect(outer->bounds(), {-10, 0, 30, 20});

    // The child now covers -5 to 25, which the inner scale of 2 turns into -10 to 50. Being
    // invisible does not take it out of the bounds.
    child->setX(5);
    child->setVisible(false);
    inner->setScaleX(2);
    expectRect(outer->bounds(), {-10, 0, 60, 20});

    // Setting the width works through the scale: 30 out of 60 gives 0.5.
    outer->setWidth(30);
    EXPECT_EQ(outer->scaleX(), 0.5);
    // The window replaces the content as the measure: 7 by 8 becomes 14 by 8 under the inner
    // scale. The outer scale of 0.5 has no effect because bounds() is in the object's own
    // coordinates.
    inner->setWindow(Rect{0, 0, 7, 8});
    inner->setX(100);
    expectRect(outer->bounds(), {100, 0, 14, 8});
    // Without content there is no width to scale from, and the call merely has to return.
    create<Container>()->setWidth(50);
}

// The two rotations cancel, so the square is 10 wide again. Measuring the box around the inner box
// instead would give 14.14 and then 20, so bounds have to be taken from the content through the
// combined matrix.
TEST(DisplayObject, MeasuresTurnedContentClosely)
{
    const auto outer = create<Container>();
    const auto inner = create<Container>();
    inner->add(box(0, 0, 10, 10));
    inner->setRotation(45);
    outer->add(inner);
    outer->setRotation(-45);
    EXPECT_NEAR(outer->width(), 10, 1e-6);
    EXPECT_NEAR(inner->width(), 10 * std::sqrt(2.0), 1e-6);
}

TEST(DisplayObject, ConvertsPointsThroughScrolledWindows)
{
    const auto outer = create<Container>();
    const auto inner = create<Container>();
    outer->add(inner);
    outer->setX(10);
    inner->setScaleX(2);
    inner->setWindow(Rect{5, 0, 50, 50});
    // The window's left edge lies at the object's origin: (5 - 5) * 2 + 10 = 10. The way back is
    // (12 - 10) / 2 + 5 = 6.
    EXPECT_EQ(inner->toStage({5, 0}), (Point{10, 0}));
    EXPECT_EQ(inner->fromStage({12, 3}), (Point{6, 3}));
}

TEST(Container, KeepsItsChildrenInOrder)
{
    const auto a = create<Container>();
    const auto b = create<Container>();
    const auto c = create<Container>();
    const auto parent = create<Container>();
    parent->add(a);
    // Indexes out of range are clamped to the ends, which gives c, a, b.
    parent->addAt(b, 99);
    parent->addAt(c, -5);
    EXPECT_EQ(parent->indexOf(c.get()), 0);
    // Adding a child again moves it to the end without counting it twice.
    parent->add(c);
    EXPECT_EQ(parent->count(), 3);
    EXPECT_EQ(parent->indexOf(c.get()), 2);
    parent->swap(a.get(), c.get());
    EXPECT_EQ(parent->indexOf(a.get()), 2);
    // Removing something that is not a child does nothing, while a container put into itself or
    // its descendant is refused with an Error.
    parent->remove(create<Container>());
    EXPECT_THROW(c->add(parent), Error);
    EXPECT_THROW(c->add(c), Error);

    const auto other = create<Container>();
    other->add(a);
    EXPECT_EQ(parent->count(), 2);
    EXPECT_EQ(a->parent(), other.get());
    // The children are now c and b under one name, and the search returns the first of them.
    b->setName("n");
    c->setName("n");
    EXPECT_EQ(parent->childByName("n"), parent->child(0));
    EXPECT_FALSE(parent->childByName("x"));
}

TEST(Container, TellsItsWholeSubtreeThatItEntersOrLeavesTheStage)
{
    std::string log;
    const auto stage = create<Stage>(100, 100);
    const auto parent = create<Container>();
    const auto child = create<Container>();
    const auto leaver = create<Container>();
    parent->add(child);
    parent->add(leaver);
    // The parent hears first and drops a child that has not been told yet. That child is no longer
    // entering, so it must hear nothing.
    parent->on(ev::enterStage, [&] {
        log += "parent ";
        leaver->removeFromParent();
    });
    child->on(ev::enterStage, [&] { log += "child "; });
    leaver->on(ev::enterStage, [&] { log += "leaver "; });
    // The notice comes while stage() is still set, so a listener can clean up there.
    child->on(ev::leaveStage, [&] { log += child->stage() ? "gone " : "too late "; });
    stage->add(parent);
    // Adding to the same stage again is no new entry and adds nothing to the log.
    stage->add(parent);
    EXPECT_EQ(log, "parent child ");
    parent->removeFromParent();
    EXPECT_EQ(log, "parent child gone ");
    EXPECT_FALSE(child->stage());

    create<Stage>(100, 100)->add(parent); // a stage that is destroyed tells nobody
    log.clear();
    stage->add(parent);
    EXPECT_EQ(log, "parent child ");
}

TEST(Container, MayLoseAChildInsideItsLeaving)
{
    std::string log;
    const auto stage = create<Stage>(100, 100);
    const auto panel = create<Container>();
    const auto first = create<Container>();
    const auto second = create<Container>();
    panel->add(first);
    panel->add(second);
    panel->on(ev::leaveStage, [&] { log += "panel "; });
    // Both removals repeat ones already under way. They must neither send a second notice nor cut
    // the second child off from its own, which still has to come with the stage set.
    first->on(ev::leaveStage, [&] {
        log += "first ";
        first->removeFromParent();
        panel->removeFromParent();
    });
    second->on(ev::leaveStage, [&] { log += second->stage() ? "second " : "too late "; });
    stage->add(panel);
    panel->removeFromParent();
    EXPECT_EQ(log, "panel first second ");
    EXPECT_FALSE(panel->parent());
    EXPECT_FALSE(first->parent());
}

// Whatever listeners do to the tree, an object hears in turn that it enters and leaves the stage, and each time this is
// true.
TEST(Container, TellsEnteringAndLeavingInTurnWhateverListenersDo)
{
    // The fixed seed makes a failing round repeatable.
    std::mt19937 random(7);
    const auto below = [&](int limit) { return static_cast<int>(random() % static_cast<unsigned>(limit)); };
    const auto stage = create<Stage>(100, 100);
    std::vector<Ref<Container>> all{stage};
    // Holds the last notice of each object. A missing entry reads as false, so the first notice
    // must be an entering.
    std::map<DisplayObject*, bool> told;
    int depth = 0;
    const auto change = [&] {
        // Index 0 is the stage, which may hold objects but is not itself moved.
        const auto& object = all[static_cast<size_t>(below(9)) + 1];
        const auto& holder = all[static_cast<size_t>(below(10))];
        // Listeners call this again, so nesting is limited to four changes at a time.
        if (depth > 3) return;
        ++depth;
        if (below(3) == 0)
            object->removeFromParent();
        else if (below(5) == 0)
            stage->setFocus(object.get());
        else if (!object->contains(holder.get()))
            holder->addAt(object, below(3));
        --depth;
    };
    for (int i = 1; i < 10; ++i) {
        all.push_back(create<Container>());
        auto* object = all.back().get();
        for (const bool enters : {true, false})
            object->on(enters ? ev::enterStage : ev::leaveStage, [&, object, enters] {
                EXPECT_NE(std::exchange(told[object], enters), enters);
                if (below(3) == 0) change();
            });
    }
    for (int round = 0; round < 5000; ++round) {
        change();
        // After each outermost change, the last notice must agree with where the object really is,
        // and the focus must not stay on something off the stage.
        for (const auto& [object, entered] : told) ASSERT_EQ(entered, object->stage() != nullptr) << round;
        ASSERT_TRUE(!stage->focus() || stage->focus()->stage()) << round;
    }
}

TEST(Container, RemovesAllThoughOneComesBack)
{
    const auto stage = create<Stage>(100, 100);
    const auto panel = create<Container>();
    const auto stubborn = create<Container>();
    for (const auto& child : {create<Container>(), stubborn, create<Container>()}) panel->add(child);
    stage->add(panel);
    int returns = 0;
    // The child returns each time it is removed. The limit lets a removeAll() that repeats until
    // the container is empty end in a failed count and not in an endless loop.
    stubborn->on(ev::leaveStage, [&] {
        if (++returns > 10) return;
        stubborn->removeFromParent();
        panel->add(stubborn);
    });
    panel->removeAll();
    EXPECT_EQ(panel->count(), 1);
    EXPECT_EQ(panel->child(0), stubborn.get());
}

TEST(Container, MayGoWhileItsChildrenDo)
{
    const auto stage = create<Stage>(100, 100);
    const auto field = create<Container>();
    Ref<Container> panel;
    // Drops the test's reference to the panel while the panel is still busy removing or adding the
    // field, so that call has to keep the panel alive until it is done.
    field->on(ev::focusOut, [&] {
        panel->removeFromParent();
        panel = nullptr;
    });
    for (const bool all : {true, false}) {
        panel = create<Container>();
        panel->add(create<Container>());
        panel->add(field);
        stage->add(panel);
        stage->setFocus(field.get());
        if (all)
            panel->removeAll();
        else
            panel->remove(field);
        EXPECT_EQ(stage->count(), 0);
    }

    // Here the panel is off the stage and goes while it takes the field from the stage. The field
    // must end up on no stage.
    panel = create<Container>();
    stage->add(field);
    stage->setFocus(field.get());
    panel->add(field);
    EXPECT_FALSE(panel || field->stage());
}

TEST(Container, LosesAChildWhateverItsListenersThrow)
{
    int errors = 0;
    const auto hook = onUncaught([&](const Uncaught&) { return ++errors > 0; });
    const auto stage = create<Stage>(100, 100);
    const auto panel = create<Container>();
    const auto field = create<Container>();
    panel->add(field);
    stage->add(panel);
    stage->setFocus(field.get());
    bool told = false;
    // Two listeners throw on the way out. Each error goes to the hook, the removal still
    // completes, and the field's own leaving notice still arrives.
    field->on(ev::focusOut, [] { throw Error("of the focus"); });
    panel->on(ev::leaveStage, [] { throw Error("of the panel"); });
    field->on(ev::leaveStage, [&] { told = true; });
    EXPECT_NO_THROW(stage->remove(panel));
    removeUncaught(hook);
    EXPECT_FALSE(panel->parent());
    EXPECT_TRUE(told);
    EXPECT_EQ(errors, 2);
}

TEST(Frames, ReachWhoeverListens)
{
    std::string log;
    const auto off = create<Container>();
    auto gone = create<Container>();
    const auto late = create<Container>();
    // Frames reach objects that are on no stage. A listener destroyed during the frame is skipped,
    // and one added during it has to wait for the next.
    off->on(ev::frame, [&] {
        log += "a";
        gone = nullptr;
        late->on(ev::frame, [&] { log += "c"; });
    });
    gone->on(ev::frame, [&] { log += "b"; });
    loop::frame();
    EXPECT_EQ(log, "a");
}

TEST(Masks, ServeOneObject)
{
    const auto a = create<Container>();
    const auto b = create<Container>();
    const auto mask = create<Shape>();
    // A mask belongs to one object at a time, so giving it to b takes it from a, and both
    // directions of the link have to follow.
    a->setMask(mask.get());
    b->setMask(mask.get());
    EXPECT_FALSE(a->mask());
    EXPECT_EQ(mask->masked(), b.get());
    b->setMask(nullptr);
    EXPECT_FALSE(mask->masked());
}
