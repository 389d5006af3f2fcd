#include "boxes.h"

#include "runtime/host/errors.h"

#include <gtest/gtest.h>

using namespace rt;

namespace {

// `panel` reaches from 0 to 100. It holds `left` (0 to 50) and `right` (50 to 100).
struct Scene {
    TestStage stage;
    Ref<Container> panel = box("panel", {0, 0, 100, 100});
    Ref<Container> left = box("left", {0, 0, 50, 100});
    Ref<Container> right = box("right", {50, 0, 50, 100});
    std::string log;

    Scene()
    {
        stage->add(panel);
        panel->add(left);
        panel->add(right);
    }

    // Logs the events that reach the stage as "type:target". Roll events don't bubble, so each object is listened to.
    void listen(std::initializer_list<EventType> types)
    {
        const std::vector<DisplayObject*> each{&*stage, panel.get(), left.get(), right.get()};
        for (const auto& type : types) {
            const bool rolls = type == ev::rollOver || type == ev::rollOut;
            for (auto* object : rolls ? each : std::vector<DisplayObject*>{&*stage})
                object->on(type,
                           [this](Event& event) { log += event.type().text() + ':' + nameOf(event.target()) + ' '; });
        }
    }
    std::string told() { return std::exchange(log, {}); }
};

} // namespace

TEST(Pointer, ClicksWhatWasPressedAndReleased)
{
    Scene s;
    s.listen({ev::pointerDown, ev::pointerUp, ev::click});
    s.stage.click(10, 10);
    EXPECT_EQ(s.told(), "pointerDown:left pointerUp:left click:left ");

    s.stage.press();
    s.stage.move(60, 10);
    s.stage.release();
    EXPECT_EQ(s.told(), "pointerDown:left pointerUp:right ");

    s.stage.press();
    s.stage.move(-20, 10);
    s.stage.release();
    EXPECT_EQ(s.told(), "pointerDown:right pointerUp:stage ") << "a release outside the window reaches the stage";

    s.stage.release();
    EXPECT_EQ(s.told(), "pointerUp:stage ") << "pressed elsewhere";
}

TEST(Pointer, IsReleasedWithoutAClickWhenTheWindowLosesTheFocus)
{
    Scene s;
    s.stage.move(10, 10);
    s.stage.press();
    s.listen({ev::pointerOut, ev::pointerUp, ev::click});
    s.stage->input().activate(false);
    EXPECT_EQ(s.told(), "pointerOut:left pointerUp:stage ");
    s.stage->input().activate(false);
    EXPECT_EQ(s.told(), "");
    s.stage.release(); // the release may still arrive
    EXPECT_EQ(s.told(), "pointerUp:left ");
}

TEST(Pointer, LeavesTheClickOfAVanishedTargetToTheStage)
{
    for (const auto& moment : {ev::pointerDown, ev::pointerUp}) {
        Scene s;
        s.left->on(moment, [&] { s.panel->removeFromParent(); });
        s.panel->on(ev::click, [&] { s.log += "wrong "; });
        s.listen({ev::click});
        s.stage.click(10, 10);
        EXPECT_EQ(s.told(), "click:stage ") << moment.text();
    }

    Scene s;
    s.listen({ev::click});
    s.left->on(ev::pointerDown, [&] { s.panel->add(box("cover", {0, 0, 100, 100})); });
    s.stage.click(10, 10);
    EXPECT_EQ(s.told(), "") << "what a press opens gets no click";
}

TEST(Pointer, TellsWhomItLeavesAndEnters)
{
    Scene s;
    s.listen({ev::pointerOver, ev::pointerOut, ev::rollOver, ev::rollOut, ev::pointerMove, ev::leaveWindow});
    s.stage.move(10, 10);
    EXPECT_EQ(s.told(), "pointerOver:left rollOver:stage rollOver:panel rollOver:left pointerMove:left ");
    s.stage.move(60, 10);
    EXPECT_EQ(s.told(), "pointerOut:left rollOut:left pointerOver:right rollOver:right pointerMove:right ");

    // When an object moves under a resting pointer, this is noticed at the pointer's next event.
    s.right->removeFromParent();
    s.stage.frame();
    EXPECT_EQ(s.told(), "");
    s.right->on(ev::pointerOut, [&] { s.log += "(right)"; });
    s.stage->input().wheel(1);
    EXPECT_EQ(s.told(), "(right)rollOut:right pointerOver:panel ");

    s.stage->input().pointerLeft();
    EXPECT_EQ(s.told(), "pointerOut:panel rollOut:panel rollOut:stage leaveWindow:stage ");
}

TEST(Pointer, SurvivesWhateverItsListenersDo)
{
    Scene s;
    std::string errors;
    const auto hook = onUncaught([&](const Uncaught& uncaught) {
        errors += uncaught.text;
        return true;
    });
    s.listen({ev::pointerMove, ev::pointerUp, ev::click});
    s.stage.move(10, 10);
    s.told();

    // A listener to the leaving of `left` removes `right`, the new target, and nobody else holds it.
    s.left->on(ev::rollOut, [&] { s.panel->remove(std::exchange(s.right, nullptr)); });
    s.stage.move(60, 10);
    EXPECT_EQ(s.told(), "pointerMove:stage ");

    s.panel->on(ev::pointerUp, [] { throw Error("broken"); });
    s.stage.click(70, 10);
    EXPECT_EQ(s.told(), "pointerMove:panel click:panel ");
    EXPECT_EQ(errors, "broken");
    removeUncaught(hook);
}

TEST(Pointer, DescribesItself)
{
    Scene s;
    s.panel->setX(5.5);
    s.panel->setScaleX(2);
    int seen = 0;
    s.stage->on(ev::wheel,
                [&](PointerEvent& event) {
                    ++seen;
                    EXPECT_EQ(event.delta, -6);
                    EXPECT_EQ(event.target(), s.left.get());
                    EXPECT_EQ(event.stagePoint, (Point{10.5, 20.25}));
                    EXPECT_EQ(event.localPoint(), (Point{2.5, 20.25}));
                    EXPECT_TRUE(event.keys.ctrl && event.pressed && !event.keys.shift);
                    event.stop();
                },
                {.capture = true});
    s.left->on(ev::wheel, [&] { seen = 100; });
    s.stage.move(10.5, 20.25);
    s.stage.press();
    s.stage->input().wheel(-2, {.ctrl = true});
    EXPECT_EQ(seen, 1);
    EXPECT_EQ(s.left->pointer(), (Point{2.5, 20.25}));
}

TEST(Touch, MakesThePointerOfItsFirstFinger)
{
    Scene s;
    s.listen({ev::touchBegin, ev::touchMove, ev::touchEnd, ev::touchTap, ev::pointerOver, ev::pointerDown,
              ev::pointerMove, ev::pointerUp, ev::click});
    auto& input = s.stage->input();
    input.touchBegin(7, {10, 10});
    EXPECT_EQ(s.told(), "touchBegin:left pointerOver:left pointerDown:left ");
    input.touchBegin(8, {60, 10});
    input.touchMove(8, {70, 10});
    input.touchEnd(8, {70, 10});
    EXPECT_EQ(s.told(), "touchBegin:right touchMove:right touchEnd:right touchTap:right ");
    input.touchMove(7, {20, 10});
    input.touchEnd(7, {20, 10});
    EXPECT_EQ(s.told(), "touchMove:left pointerMove:left touchEnd:left touchTap:left pointerUp:left click:left ");
    input.touchEnd(7, {20, 10});
    EXPECT_EQ(s.told(), "");

    int withCtrl = 0;
    for (const auto type : {ev::touchTap, ev::click})
        s.stage->on(type, [&](PointerEvent& event) { withCtrl += event.keys.ctrl ? 1 : 0; });
    input.keyDown(key::ctrl, {.ctrl = true});
    input.touchBegin(7, {10, 10});
    input.touchEnd(7, {10, 10});
    EXPECT_EQ(withCtrl, 2);
}

TEST(Touch, ActsAsThePointerAfterFingersThatNeverEnd)
{
    Scene s;
    auto& input = s.stage->input();
    for (const int finger : {0, 1, 2}) input.touchBegin(finger, {10, 10}); // the desktop takes these over
    s.listen({ev::click});
    for (int tap = 0; tap < 2; ++tap) {
        input.touchBegin(0, {60, 10});
        input.touchEnd(0, {60, 10});
        EXPECT_EQ(s.told(), "click:right ");
    }
}

TEST(Drag, StaysInItsBounds)
{
    struct Case {
        const char* what;
        DragOptions options;
        Point expected;
    };
    // The object at (10, 20) is grabbed at its point (3, 4) and moved by (100, −100). Its parent is shown at half size.
    const Case cases[] = {
        {"free", {}, {210, -180}},
        {"centred", {.centred = true}, {213, -176}},
        {"bounds", {.bounds = Rect{0, 0, 50.5, 50}}, {50.5, 0}},
        {"locked axis", {.bounds = Rect{0, 20, 500, 0}}, {210, 20}},
        {"negative size", {.bounds = Rect{7, 8, -5, -5}}, {7, 8}},
    };
    for (const auto& [what, options, expected] : cases) {
        TestStage stage;
        const auto parent = create<Container>();
        const auto object = box("object", {0, 0, 10, 10});
        parent->setScaleX(0.5);
        parent->setScaleY(0.5);
        object->move(10, 20);
        parent->add(object);
        stage->add(parent);
        stage.move(6.5, 12);
        startDrag(object.get(), options);

        Point heard;
        stage->on(ev::pointerOut, [&] { heard = {object->x(), object->y()}; }, {.capture = true});
        stage.move(106.5, -88);
        EXPECT_EQ(heard, expected) << what;
        stopDrag();
        stage.move(0, 0);
        EXPECT_EQ(object->x(), expected.x) << what;
    }
}

TEST(Drag, EndsWithItsObjectOnTheStage)
{
    Scene s;
    startDrag(s.left.get());
    startDrag(s.right.get());
    s.stage.move(10, 0);
    EXPECT_EQ(s.left->x(), 0);
    EXPECT_EQ(s.right->x(), 10);
    s.panel->removeFromParent();
    s.stage->add(s.panel);
    s.stage.move(20, 0);
    EXPECT_EQ(s.right->x(), 10);
}
