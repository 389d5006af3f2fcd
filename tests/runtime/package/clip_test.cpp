/*
 * The tests build small packages in memory, make clips from them and check how these play, jump
 * between frames and stretch. Clips are described as JSON, go through PackageWriter and are read
 * back by Package, so the whole way from description to display object is covered. Time moves only
 * when a test calls loop::frame(), or goTo() for a single clip, which makes frame numbers exact.
 */
#include "runtime/base/Json.h"
#include "runtime/display/Bitmap.h"
#include "runtime/host/errors.h"
#include "runtime/host/loop.h"
#include "runtime/package/Clip.h"
#include "runtime/package/Package.h"
#include "runtime/package/PackageWriter.h"

#include <cmath>
#include <gtest/gtest.h>

using namespace rt;

namespace {

// Makes a red picture of 30 × 30 with a green middle of 10 × 10.
Pixels frame()
{
    Pixels picture(30, 30);
    // The division gives 1 for 10 to 19 only, so (10, 10) is green while (9, 10) and (20, 10) are
    // red.
    for (int y = 0; y < 30; ++y)
        for (int x = 0; x < 30; ++x) picture.row(y)[x] = x / 10 == 1 && y / 10 == 1 ? 0xFF00FF00 : 0xFFFF0000;
    return picture;
}

// Both pictures are put into each package, so that a description may name "frame" or "dot" without
// more ado.
Ref<Package> package(std::string_view clips)
{
    PackageWriter out;
    out.picture("frame", frame());
    out.picture("dot", Pixels(1, 1));
    // The loop walks through a record inside this value, so the value has to stay alive in a
    // variable.
    const Value read = json::read(clips);
    for (const auto& [name, clip] : *read.record()) out.clip(name, clip.record());
    return Package::read(out.take());
}

Ref<Package> films()
{
    // The tests count on these numbers: "back" moves to 30 at frame 3 and to 100 at frame 10,
    // "inner" is there from 2 to 8, and "top" turns from one pixel into a picture 30 × 2 = 60 wide
    // at frame 5.
    return package(R"({
        "inner": {"frames": 4, "show": [{"box": "#FF0000"}]},
        "film": {"frames": 10, "show": [
            {"box": "#0000FF", "name": "back", "x": 1, "at": {"3": {"x": 30}, "10": {"x": 100, "alpha": 0.5}}},
            {"clip": "inner", "name": "inner", "from": 2, "to": 8},
            {"picture": "dot", "name": "top", "at": {"5": {"picture": "frame", "scale": [2, 1]}}}
        ]}})");
}

} // namespace

TEST(Clip, PlaysInALoopOffTheDisplay)
{
    const auto film = films()->make<Clip>("film");
    std::string log;
    film->onFrame(1, [&] { log += "old "; });
    // Replaces the call set just before, so "old" never gets into the log. An empty function, as
    // below, takes a call away.
    film->onFrame(1, [&] { log += std::to_string(film->frame()) + ' '; });
    film->onFrame(2, [&] { log += "off "; });
    film->onFrame(2, {});
    EXPECT_EQ(film->frame(), 1);
    // Twelve steps from frame 1 go past frame 10 and end at 3. The call set for 1 runs in the
    // first and the eleventh step, both times while frame() is 2.
    for (int i = 0; i < 12; ++i) loop::frame();
    EXPECT_EQ(film->frame(), 3);
    EXPECT_EQ(log, "2 2 ");
    film->stop();
    loop::frame();
    EXPECT_EQ(film->frame(), 3);
    film->play();
    loop::frame();
    EXPECT_EQ(film->frame(), 4);
}

TEST(Clip, GoesToAFrameAtOnce)
{
    const auto film = films()->make<Clip>("film");
    film->stop();
    EXPECT_EQ(film->childByName("back")->x(), 1);
    EXPECT_FALSE(film->childByName("inner"));
    const auto* back = film->childByName("back");

    film->goTo(7);
    EXPECT_EQ(film->childByName("back"), back);
    EXPECT_EQ(back->x(), 30);
    // Frame 7 is five steps after "inner" came in at 2. Five steps from frame 1 in a loop of four
    // frames end at frame 2.
    EXPECT_EQ(cast<Clip>(film->childByName("inner"))->frame(), 2);
    EXPECT_EQ(film->indexOf(film->childByName("inner")), 1);
    EXPECT_EQ(film->childByName("top")->width(), 60);

    // Numbers outside the clip are held to its ends: 99 becomes 10 and -5 becomes 1. Going back
    // also restores the earlier values and the earlier picture.
    film->goTo(99);
    EXPECT_EQ(film->frame(), 10);
    EXPECT_FALSE(film->childByName("inner"));
    EXPECT_EQ(back->alpha(), 0.5);
    film->goTo(-5);
    EXPECT_EQ(film->frame(), 1);
    EXPECT_EQ(back->x(), 1);
    EXPECT_EQ(film->childByName("top")->width(), 1);
}

TEST(Clip, LeavesAloneWhatTheProgramChanged)
{
    const auto film = films()->make<Clip>("film");
    const auto own = create<Container>();
    film->addAt(own, 0);
    // Once the program has set a position or removed a child, the timeline leaves that child
    // alone, even where it has a change for it, as for "top" at frame 5.
    film->childByName("back")->setX(77);
    film->childByName("top")->removeFromParent();
    film->goTo(2);
    EXPECT_EQ(film->childByName("back")->x(), 77);
    // The order is own, back, inner. The new child goes behind its neighbour from the timeline and
    // not to a fixed index 1.
    EXPECT_EQ(film->indexOf(film->childByName("inner")), 2);
    film->goTo(10);
    EXPECT_FALSE(film->childByName("top"));
}

TEST(Clip, LetsItsCallsDoAnything)
{
    const auto art = films();
    const auto jumper = art->make<Clip>("film");
    jumper->onFrame(1, [&] { jumper->goTo(9); });
    const auto stopper = art->make<Clip>("film");
    stopper->onFrame(1, [&] { stopper->stop(); });
    auto dropped = art->make<Clip>("film");
    const Weak<Clip> gone(dropped);
    // Lets go of the last reference from inside the clip's own call, so the clip must survive
    // until that call returns.
    dropped->onFrame(1, [&] { dropped = nullptr; });
    auto neighbour = art->make<Clip>("film");
    const auto failing = art->make<Clip>("film");
    failing->onFrame(1, [&] {
        // Drops another clip while the loop is still going through them, and then throws. The clip
        // made last must move on all the same, from 1 to 3 in two frames.
        neighbour = nullptr;
        throw Error("a call fails");
    });
    const auto last = art->make<Clip>("film");

    std::string caught;
    const auto hook = onUncaught([&](const Uncaught& uncaught) {
        caught += uncaught.text;
        return true;
    });
    loop::frame();
    loop::frame();
    // The hook refers to a local variable and has to go before the test ends.
    removeUncaught(hook);
    EXPECT_EQ(caught, "a call fails");
    EXPECT_EQ(jumper->frame(), 10);
    EXPECT_EQ(stopper->frame(), 2);
    EXPECT_FALSE(gone);
    EXPECT_EQ(last->frame(), 3);
}

TEST(Clip, StretchesAroundItsGrid)
{
    const auto bubble = package(R"({"bubble": {"size": [30, 30], "grid": [10, 10, 10, 10], "show": [
        {"picture": "frame", "name": "back"},
        {"text": "hello", "name": "text", "x": 10, "y": 10, "width": 10, "height": 10},
        {"box": "#0000FF", "name": "corner", "x": 25, "y": 25, "width": 5, "height": 5}
    ]}})")
                            ->make<Clip>("bubble");

    bubble->setWidth(100);
    bubble->setHeight(50);
    // With a grid the contents are laid out anew and the scale stays 1. The edges keep their 10
    // pixels, so the middle becomes 100 - 20 = 80 wide and 50 - 20 = 30 high.
    EXPECT_EQ(bubble->width(), 100);
    EXPECT_EQ(bubble->scaleX(), 1);
    const auto* back = cast<BitmapView>(bubble->childByName("back"))->bitmap();
    ASSERT_EQ(back->rect(), (Rect{0, 0, 100, 50}));
    for (const auto& [x, y, color] :
         {std::tuple{9, 25, 0xFFFF0000}, {10, 10, 0xFF00FF00}, {89, 39, 0xFF00FF00}, {90, 25, 0xFFFF0000}})
        EXPECT_EQ(back->pixel(x, y), color) << x << ' ' << y;
    EXPECT_EQ(bubble->childByName("text")->width(), 80);
    // The corner keeps its size and its distance to the right edge: 25 + 70 = 95.
    EXPECT_EQ(bubble->childByName("corner")->x(), 95);
    EXPECT_EQ(bubble->childByName("corner")->width(), 5);

    // However narrow the clip gets, its middle keeps one pixel.
    for (const double width : {0.0, -5.0, 3.0}) {
        bubble->setWidth(width);
        // The two edges of 10 and the one pixel between them make 21.
        EXPECT_EQ(bubble->width(), 21);
    }
    // Neither NaN nor a width asked for at scale 0 changes the layout. It stays at 21, which scale
    // 2 shows as 42.
    bubble->setWidth(NAN);
    bubble->setScaleX(0);
    bubble->setWidth(50);
    bubble->setScaleX(2);
    EXPECT_EQ(bubble->width(), 42);
    bubble->setWidth(60);
    // The width asked for includes the scale, so the layout gets 60 / 2 = 30.
    EXPECT_EQ(cast<BitmapView>(bubble->childByName("back"))->bitmap()->width(), 30);
}

TEST(Clip, ScalesWithoutAGrid)
{
    const auto art = package(R"({
        "sized": {"size": [50, 20], "show": [{"box": "#FF0000", "x": -10}]},
        "free": {"show": [{"box": "#FF0000", "width": 40, "height": 10}]}})");
    const auto sized = art->make<Clip>("sized");
    // A given size counts as the width, whatever the contents cover. Without one, as in "free",
    // the contents are measured: a height of 10 set to 30 gives scale 3.
    EXPECT_EQ(sized->width(), 50);
    sized->setWidth(100);
    EXPECT_EQ(sized->scaleX(), 2);
    const auto free = art->make<Clip>("free");
    free->setHeight(30);
    EXPECT_EQ(free->scaleY(), 3);
    EXPECT_EQ(create<Clip>()->width(), 0);
}
