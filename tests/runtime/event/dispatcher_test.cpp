/*
 * Checks how events reach their listeners and how timers and posted tasks run on the loop. The
 * dispatcher tests append to a log or count calls, so the result shows both which listeners ran
 * and in what order. The timer tests put a fake clock in place first, then advance it and call
 * loop::turn(), since moving the clock alone fires nothing. Tests that hook uncaught errors take
 * their hook off again before they end.
 */
#include "runtime/base/clock.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"
#include "runtime/host/loop.h"

#include <gtest/gtest.h>

using namespace rt;

namespace {

// Listener with member functions, for registering by object and member. It refers to the test's
// log, which therefore has to outlive it.
struct Listener : Object {
    explicit Listener(std::string& log, std::string name) : log(log), name(std::move(name)) {}
    void hear() { log += name; }
    void hearText(TextEvent& event) { log += event.text; }

    std::string& log;
    std::string name;
};

// Adds nothing but a second static type, so that one object can be registered through a derived
// and a base pointer.
struct SpecialListener : Listener {
    using Listener::Listener;
};

// Supplies the path an event travels, from eventParent() to eventParent(). The parent is a plain
// pointer, so the test has to hold the parent itself.
struct Node : Dispatcher {
    bool inTree() const override { return true; }
    Dispatcher* eventParent() const override { return parent; }
    Node* parent = nullptr;
};

} // namespace

TEST(Dispatcher, RunsByPriorityThenOrder)
{
    std::string log;
    const auto source = create<Dispatcher>();
    source->on("x", [&] { log += "a"; });
    // The extreme value must still sort correctly against -1, where a comparison by subtraction
    // would overflow. Listeners of equal priority keep the order in which they were added.
    source->on("x", [&] { log += "b"; }, {.priority = INT32_MAX});
    source->on("x", [&] { log += "c"; }, {.priority = -1});
    source->on("x", [&] { log += "d"; });
    source->emit("x");
    EXPECT_EQ(log, "badc");
}

TEST(Dispatcher, HoldsMembersWeaklyAndOnce)
{
    std::string log;
    const auto source = create<Dispatcher>();
    {
        const auto listener = create<SpecialListener>(log, "m");
        source->on("x", listener.get(), &Listener::hear);
        // The same object and member count as one registration, even through another pointer type
        // and with another priority, so the log gets a single entry.
        source->on("x", static_cast<Listener*>(listener.get()), &Listener::hear, {.priority = 5});
        source->emit("x");
        EXPECT_EQ(log, "m");
        EXPECT_TRUE(source->has("x"));
    }
    // The dispatcher did not keep the listener alive, and its entry no longer counts once the
    // object is gone.
    EXPECT_FALSE(source->has("x"));
    source->emit("x");
    EXPECT_EQ(log, "m");
}

TEST(Dispatcher, ForgetsDestroyedListenersEvenWithoutEvents)
{
    std::string log;
    const auto source = create<Dispatcher>();
    auto listener = create<Listener>(log, "m");
    const Weak<Listener> gone = listener;
    source->on("x", listener.get(), &Listener::hear);
    listener = nullptr;
    // Adding a listener is enough to clear out the dead one. No event is needed for its weak
    // reference to be released.
    source->on("x", [] {});
    EXPECT_EQ(gone.block()->refs, 1U) << "only the test still knows of it";
}

TEST(Dispatcher, KeepsRemovedListenersAndSkipsNewOnesUntilTheEventEnds)
{
    std::string log;
    const auto source = create<Dispatcher>();
    ListenerId second = 0;
    // The event works on the listeners it began with: the removed one still runs and the new one
    // waits, giving 12. The second event adds 13, as the listener added during it waits in turn.
    source->on("x", [&] {
        log += "1";
        source->off(second);
        source->on("x", [&] { log += "3"; });
    });
    second = source->on("x", [&] { log += "2"; });
    source->emit("x");
    EXPECT_EQ(log, "12");
    source->emit("x");
    EXPECT_EQ(log, "1213");
}

TEST(Dispatcher, OnceRunsOnceThoughItsEventComesAgainInside)
{
    int calls = 0;
    const auto source = create<Dispatcher>();
    // The inner event runs the one-time listener, taking calls from 10 to 11. The outer event had
    // the same listener still ahead of it and must skip it, or the count would reach 12.
    source->on("x", [&] {
        if (calls == 0) {
            calls = 10;
            source->emit("x");
        }
    });
    source->once("x", [&] { ++calls; });
    source->emit("x");
    EXPECT_EQ(calls, 11);
    EXPECT_TRUE(source->has("x"));
}

TEST(Dispatcher, TravelsDownAndUp)
{
    std::string log;
    const auto top = create<Node>();
    const auto middle = create<Node>();
    const auto target = create<Node>();
    middle->parent = top.get();
    target->parent = middle.get();
    // Capturing listeners run from the top down to the target, then plain ones at the target and,
    // if the event bubbles, up again. At the target the capturing one comes first although it was
    // added second.
    for (const auto& [node, name] : {std::pair{top, "t"}, {middle, "m"}, {target, "o"}}) {
        node->on("x", [&log, name = std::string(name)] { log += name + " "; });
        node->on("x", [&log, name = std::string(name)] { log += name + "! "; }, {.capture = true});
    }
    target->emit(Event("x", true));
    EXPECT_EQ(log, "t! m! o! o m t ");

    log.clear();
    target->emit(Event("x"));
    EXPECT_EQ(log, "t! m! o! o ");

    log.clear();
    // Stopping lets the other listeners of the same node finish, hence m2, but keeps the event
    // from climbing to the top node.
    middle->on("x", [](Event& event) { event.stop(); });
    middle->on("x", [&log](Event&) { log += "m2 "; });
    target->emit(Event("x", true));
    EXPECT_EQ(log, "t! m! o! o m m2 ");
}

TEST(Dispatcher, AnEventCanBeSentOnWhileItIsHandled)
{
    const auto first = create<Dispatcher>();
    const auto second = create<Dispatcher>();
    Dispatcher* inner = nullptr;
    Dispatcher* after = nullptr;
    // The target is the second dispatcher while it handles the event. Stopping there must not end
    // the outer delivery, whose next listener sees the first dispatcher as target again.
    second->on("x", [&](Event& event) {
        inner = event.target();
        event.stopNow();
    });
    first->on("x", [&](Event& event) { second->emit(event); });
    first->on("x", [&](Event& event) { after = event.target(); });
    first->emit("x");
    EXPECT_EQ(inner, second.get());
    EXPECT_EQ(after, first.get());
}

TEST(Dispatcher, PassesExceptionsAndRefusalsToTheSender)
{
    const auto source = create<Dispatcher>();
    int later = 0;
    // An exception leaves emit() at once, so the listener after it does not run.
    source->on("x", [] { throw Error("no"); });
    source->on("x", [&] { ++later; });
    EXPECT_THROW(source->emit("x"), Error);
    EXPECT_EQ(later, 0);

    source->on("ask", [](Event& event) { event.refuse(); });
    // A refusal makes emit() return false just for an event created as refusable; otherwise it has
    // no effect.
    EXPECT_FALSE(source->emit(Event("ask", false, true)));
    EXPECT_TRUE(source->emit(Event("ask")));

    // The listener expects a TextEvent, so sending a plain event under that name throws instead of
    // passing it the wrong type.
    source->on("text", [](TextEvent&) {});
    EXPECT_THROW(source->emit("text"), Error);
}

TEST(Dispatcher, ReportsErrorsThatNobodyHears)
{
    std::string heard;
    const auto hook = onUncaught([&](const Uncaught& uncaught) {
        heard = uncaught.text;
        return true;
    });
    const auto source = create<Dispatcher>();
    // An error event without a listener goes to the uncaught hook as type and text. A single
    // listener, even one that does nothing, is enough to keep it from there.
    source->emit(TextEvent(ev::ioError, "gone"));
    EXPECT_EQ(heard, "ioError: gone");
    heard.clear();
    source->on(ev::ioError, [] {});
    source->emit(TextEvent(ev::ioError, "gone"));
    EXPECT_EQ(heard, "");
    removeUncaught(hook);
}

TEST(Dispatcher, MayEndInItsOwnEvent)
{
    auto source = create<Dispatcher>();
    int calls = 0;
    // Drops the last reference to the dispatcher that owns this very function. Both have to
    // survive until it returns, since it still uses its captures afterwards.
    source->on("x", [&] {
        source = nullptr;
        ++calls;
    });
    source->emit("x");
    EXPECT_EQ(calls, 1);
}

TEST(Timers, FireInOrderButNeverAtOnce)
{
    clock::Fake clock;
    std::string log;
    after(0, [&] {
        log += "a";
        // A timer set during a turn waits for the next one even with no delay. There it runs
        // before b and c because it was due earlier.
        after(0, [&] { log += "d"; });
    });
    after(20, [&] { log += "c"; });
    after(10, [&] { log += "b"; });
    const TimerId gone = after(10, [&] { log += "x"; });
    cancel(gone);
    cancel(gone);
    EXPECT_EQ(log, "");
    loop::turn();
    EXPECT_EQ(log, "a");
    clock.advance(20);
    loop::turn();
    EXPECT_EQ(log, "adbc");
}

TEST(Timers, KeepTheirGridAndSkipWhatWasMissed)
{
    clock::Fake clock;
    int ticks = 0;
    int ends = 0;
    const auto timer = create<Timer>(100, 3);
    timer->on(ev::timer, [&] { ++ticks; });
    timer->on(ev::complete, [&] { ++ends; });
    timer->start();
    const auto pass = [&](int milliseconds) {
        clock.advance(milliseconds);
        loop::turn();
        return ticks;
    };
    EXPECT_EQ(pass(99), 0);
    // At 350 ms the ticks for 100, 200 and 300 are due, but one is sent. The next comes at 400, on
    // the original grid, and not at 450.
    EXPECT_EQ(pass(251), 1);
    EXPECT_EQ(pass(49), 1);
    EXPECT_EQ(pass(1), 2);
    timer->stop();
    EXPECT_EQ(pass(1000), 2);
    // Starting again lays a new grid from this moment but keeps the two ticks already counted, so
    // the next tick is the third and completes the timer.
    timer->start();
    EXPECT_EQ(pass(99), 2);
    EXPECT_EQ(pass(1), 3);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(timer->running());
}

TEST(Loop, GoesOnAfterAnError)
{
    const auto hook = onUncaught([](const Uncaught&) { return true; });
    int calls = 0;
    // What is thrown need not be an Error, and the task after it still runs in the same turn.
    loop::post([] { throw 1; });
    loop::post([&] { ++calls; });
    loop::turn();
    EXPECT_EQ(calls, 1);
    removeUncaught(hook);
}
