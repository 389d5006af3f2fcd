/*
 * Checks the timing of tweens, delayed calls and timelines against a fake clock. Time moves only
 * when a test advances it, and loop::frame then brings the running tweens up to date, so values
 * half-way can be computed exactly. A tween reads its start values when it begins and may take a
 * property from an older tween on the same object. A timeline plays its tweens one after another
 * or at given offsets, and reports its own end. Callbacks append to a shared log, which shows
 * which ones ran and in what order.
 */
#include "runtime/tween/Timeline.h"

#include "runtime/base/clock.h"
#include "runtime/display/Container.h"
#include "runtime/host/errors.h"
#include "runtime/host/loop.h"

#include <gtest/gtest.h>

using namespace rt;

namespace {

class Tweens : public testing::Test {
protected:
    // This runs while the members still exist, so a callback that comes late can still write to
    // the log.
    void TearDown() override { pass(60'000); } // lets all tweens end
    void pass(int64_t milliseconds)
    {
        // The clock has to move first, because the frame reads the time.
        time.advance(milliseconds);
        loop::frame();
    }
    Callback<> say(const char* text)
    {
        // Keeps the pointer and not a copy of the text, so the argument has to outlive the tween,
        // as a literal does.
        return [this, text] { log += text; };
    }

    clock::Fake time{1000};
    Ref<Container> object = create<Container>();
    std::string log;
    TweenOptions linear{.ease = Ease::linear};
};

} // namespace

TEST(Ease, IsExactAtItsEndsAndSymmetric)
{
    // The loop relies on the order of Ease: backInOut comes last, and each third value from 0 on
    // is a symmetric curve. A new value has to keep to this.
    for (int i = 0; i <= static_cast<int>(Ease::backInOut); ++i) {
        const auto curve = static_cast<Ease>(i);
        EXPECT_EQ(ease(curve, 0), 0) << i;
        EXPECT_EQ(ease(curve, 1), 1) << i;
        if (i % 3 == 0) {
            EXPECT_NEAR(ease(curve, 0.5), 0.5, 1e-12) << i;
            EXPECT_NEAR(ease(curve, 0.2) + ease(curve, 0.8), 1, 1e-12) << i;
        }
    }
    EXPECT_EQ(ease(Ease::quadOut, 0.5), 0.75);
    // The back curves overshoot, so results outside 0 to 1 are valid.
    EXPECT_LT(ease(Ease::backIn, 0.2), 0);
    EXPECT_GT(ease(Ease::backOut, 0.8), 1);
}

TEST_F(Tweens, StartFromWhatTheyFindWhenTheyBegin)
{
    const auto tween = Tween::to(object, 1, {.x = 0.3, .alpha = 0},
                                 {.ease = Ease::linear, .delay = 0.5, .onStart = say("start "), .onEnd = say("end")});
    // Set after the tween was made but before its delay is over, so 10.3 is the start value. At
    // 1000 ms half of the second has passed: 10.3 - 10 * 0.5 = 5.3.
    object->setX(10.3);
    pass(400);
    EXPECT_EQ(object->x(), 10.3);
    EXPECT_EQ(log, "");
    pass(600);
    EXPECT_NEAR(object->x(), 5.3, 1e-9);
    EXPECT_EQ(object->alpha(), 0.5);
    EXPECT_EQ(log, "start ");
    pass(5000);
    // Compared exactly: the last step has to give the target itself, not a sum with a rounding
    // error.
    EXPECT_EQ(object->x(), 0.3);
    EXPECT_FALSE(tween->running());
    EXPECT_EQ(log, "start end");
}

TEST_F(Tweens, HoldTheirObjectUntilTheyAreDone)
{
    const Weak<Container> icon = object;
    const auto tween = Tween::to(object, 0.1, {.y = 5});
    // The running tween now holds the object. It has to let go when it ends, even though the test
    // still holds the tween.
    object = nullptr;
    pass(50);
    EXPECT_TRUE(icon);
    pass(50);
    EXPECT_FALSE(icon);
}

TEST_F(Tweens, AnObjectThatFadesInAgainInMidFadeEndsOpaque)
{
    Tween::from(object, 1, {.alpha = 0}, linear);
    EXPECT_EQ(object->alpha(), 0);
    // The target must be the 1 from before the first tween, not the 0 that it has just set. After
    // 400 ms that gives 0.2 + 0.8 * 0.4 = 0.52.
    Tween::from(object, 1, {.alpha = 0.2}, linear); // begins in the same turn as the first
    pass(400);
    EXPECT_NEAR(object->alpha(), 0.52, 1e-9);
    // Here too the target is the 1 the replaced tween was heading for, not the 0.52 it had
    // reached.
    Tween::from(object, 1, {.alpha = 0}, linear);
    pass(1000);
    EXPECT_EQ(object->alpha(), 1);
}

TEST_F(Tweens, TakeOverPropertyByProperty)
{
    Tween::to(object, 1, {.x = 100, .y = 100}, {.ease = Ease::linear, .onEnd = say("both ")});
    Tween::to(object, 1, {.rotation = 90}, {.onEnd = say("turned ")});
    pass(500);
    // Takes x at 50, so 250 ms later it is 50 * 0.75 = 37.5, while y goes on to 75. The turning
    // tween loses its only property and so never calls its onEnd; the first still has y and does.
    Tween::to(object, 1, {.x = 0, .rotation = 0}, {.ease = Ease::linear, .onEnd = say("back ")});
    pass(250);
    EXPECT_EQ(object->x(), 37.5);
    EXPECT_EQ(object->y(), 75);
    pass(2000);
    EXPECT_EQ(object->x(), 0);
    EXPECT_EQ(object->y(), 100);
    EXPECT_EQ(log, "both back ");
}

// A panel that is shown again just before the end of its fading has to stay.
TEST_F(Tweens, ANewOneWinsOverOneWhoseEndIsDueInTheNextFrame)
{
    Tween::to(object, 0.1, {.alpha = 0}, {.onEnd = say("closed")});
    pass(90);
    // The first tween is now past its end, but no frame has run to finish it. The new one takes
    // alpha before that, so "closed" is never logged.
    time.advance(20);
    Tween::to(object, 0.1, {.alpha = 1});
    pass(200);
    EXPECT_EQ(object->alpha(), 1);
    EXPECT_EQ(log, "");
}

TEST_F(Tweens, FollowEachOtherInALateFrame)
{
    Tween::to(object, 0.3, {.x = 10}, {.onEnd = say("there ")});
    Tween::to(object, 0.3, {.x = 20}, {.ease = Ease::linear, .delay = 0.3, .onEnd = say("further")});
    pass(100);
    // One frame covers the end of the first tween at 300 ms and half of the second. The first has
    // to write its 10 before the second reads its start: 10 + 10 * 0.5 = 15.
    pass(350);
    EXPECT_EQ(object->x(), 15);
    EXPECT_EQ(log, "there ");
}

TEST_F(Tweens, RepeatAndTurnRound)
{
    const auto other = create<Container>();
    Tween::fromTo(object, 1, {.x = 10}, {.x = 20}, {.ease = Ease::linear, .repeat = 1});
    Tween::to(other, 1, {.x = 10}, {.ease = Ease::linear, .repeat = 1, .reverse = true, .onEnd = say("end")});
    // Both are a quarter into their second round. The first starts over from 10 and is at 12.5;
    // the other runs back from 10 and is at 7.5.
    pass(1250);
    EXPECT_EQ(object->x(), 12.5);
    EXPECT_EQ(other->x(), 7.5);
    pass(750);
    EXPECT_EQ(object->x(), 20);
    EXPECT_EQ(other->x(), 0);
    EXPECT_EQ(log, "end");
}

TEST_F(Tweens, OfNoLengthEndWithTheNextFrame)
{
    // The function holds itself through the shared pointer, which lets it start the next tween.
    // That is a cycle, so it has to be emptied at the end of the test.
    const auto again = std::make_shared<std::function<void()>>();
    *again = [&, again] {
        log += "x";
        // A tween started from an onEnd waits for the next frame, so each pass adds one x and the
        // chain cannot hold up a frame.
        if (log.size() < 3) Tween::to(object, 0, {.x = 7}, {.onEnd = *again});
    };
    // Without a length, the repeat of -1 must not keep the tween going: it ends in the first
    // frame.
    Tween::to(object, 0, {.x = 5}, {.repeat = -1, .onEnd = *again});
    EXPECT_EQ(object->x(), 0);
    pass(0);
    EXPECT_EQ(object->x(), 5);
    EXPECT_EQ(log, "x");
    pass(0);
    pass(0);
    EXPECT_EQ(log, "xxx");
    *again = nullptr;
}

TEST_F(Tweens, MoveOneFilterAndLeaveTheOthers)
{
    const ColorMatrixFilter black{{}};
    object->setFilters({BlurFilter{3, 3}, GlowFilter{0xFF0000, 1, 4, 4, 2}});
    // A filter is matched by its kind. The glow changes in its place and the blur stays untouched;
    // half-way, each number and each colour channel is the mean of both ends.
    Tween::to(object, 1, {.filter = GlowFilter{0x0000FF, 0, 8, 8, 4}}, linear);
    // The object has no such filter yet, so one is added at the end. It starts from the matrix
    // that changes nothing, whose first number is 1, hence 0.5 half-way.
    Tween::to(object, 1, {.filter = black}, linear);
    pass(500);
    ASSERT_EQ(object->filters().size(), 3U);
    EXPECT_EQ(object->filters()[0], Filter(BlurFilter{3, 3}));
    EXPECT_EQ(object->filters()[1], Filter(GlowFilter{0x800080, 0.5, 6, 6, 3}));
    EXPECT_EQ(std::get<ColorMatrixFilter>(object->filters()[2]).matrix[0], 0.5);
    pass(500);
    EXPECT_EQ(object->filters()[2], Filter(black));
}

TEST_F(Tweens, StopWhereTheyStand)
{
    const auto child = create<Container>();
    object->add(child);
    const auto tween = Tween::to(object, 1, {.x = 10}, {.ease = Ease::linear, .onEnd = say("end")});
    Tween::to(child, 1, {.x = 10}, {.ease = Ease::linear, .onEnd = say("end")});
    const auto call = delayed(0.9, say("call"));
    pass(500);
    tween->stop();
    // Stopping twice is allowed and changes nothing.
    tween->stop();
    pass(100);
    EXPECT_EQ(object->x(), 5);
    EXPECT_EQ(child->x(), 6);
    // The flag extends the call to the children of the object. Stopped tweens stay where they are
    // and do not call their onEnd.
    Tween::stopAll(object, true);
    call->stop();
    pass(1000);
    EXPECT_EQ(child->x(), 6);
    EXPECT_EQ(log, "");
}

TEST_F(Tweens, AFailingCallSparesTheOthers)
{
    const auto hook = onUncaught([&](const Uncaught& uncaught) {
        log += uncaught.text;
        // Returning true marks the error as handled.
        return true;
    });
    delayed(0.1, [] { throw Error("bad "); });
    delayed(0.1, say("good"));
    pass(100);
    // The hook writes to the log of this test, so it has to go before the test does.
    removeUncaught(hook);
    EXPECT_EQ(log, "bad good");
}

TEST_F(Tweens, OfATimelineFollowEachOther)
{
    const auto line = create<Timeline>();
    const auto digit = [&] { return Tween::fromTo(object, 0.3, {.scaleX = 1.4}, {.scaleX = 0.7}, linear); };
    line->append(digit());
    // A tween without properties serves as a pause that ends with a call.
    line->append(Tween::to(object, 0.7, {}, {.onEnd = say("2 ")}));
    line->append(digit());
    line->append(Tween::to(object, 0.7, {}, {.onEnd = say("1 ")}));
    line->onEnd = say("end");
    pass(100);
    // Tweens in a timeline wait for play, and fromTo does not set its start value before then.
    EXPECT_EQ(object->scaleX(), 1);
    line->play();
    pass(600);
    EXPECT_EQ(object->scaleX(), 0.7);
    // This is 1150 ms after play: the hold ended at 1000, and 150 of 300 ms of the digit give 1.4
    // - 0.7 * 0.5 = 1.05.
    pass(550); // past the first hold, half-way through the second digit
    EXPECT_NEAR(object->scaleX(), 1.05, 1e-9);
    EXPECT_EQ(log, "2 ");
    pass(9000);
    EXPECT_EQ(log, "2 1 end");
    EXPECT_FALSE(line->playing());
}

TEST_F(Tweens, OfATimelineLeaveEachOtherAlone)
{
    const auto line = create<Timeline>();
    line->add(Tween::to(object, 1, {.x = 10}, {.onEnd = say("first ")}), 0);
    line->add(Tween::to(object, 1, {.x = 20}, {.onEnd = say("second ")}), 0.5);
    line->onEnd = say("end");
    line->play();
    pass(100);
    // Takes x from the first tween for good, so that one never reports its end. It is over at 300
    // ms, before the second begins at 500, which is why the second still runs to 20.
    Tween::to(object, 0.2, {.x = 0});
    pass(700);
    pass(700);
    EXPECT_EQ(object->x(), 20);
    EXPECT_EQ(log, "second end"); // the tween outside took the first one's property
}

TEST_F(Tweens, ATimelineRepeatsFromTheStartValues)
{
    object->setX(5);
    const auto line = create<Timeline>();
    line->append(Tween::to(object, 0.5, {.x = 10}, linear));
    line->append(Tween::to(object, 0.5, {.x = 20}, linear));
    line->repeat = 1;
    line->onEnd = say("end");
    line->play();
    pass(1250);
    // The second round is 250 ms old and starts from 5 again, not from the 20 where the first
    // ended.
    EXPECT_EQ(object->x(), 7.5);
    EXPECT_EQ(log, "");
    line->rewind();
    EXPECT_EQ(object->x(), 5);
    pass(100);
    EXPECT_EQ(object->x(), 5);
    line->restart();
    pass(250);
    line->stop();
    pass(5000);
    EXPECT_EQ(object->x(), 7.5);
    // Goes on from 250 ms, where it was stopped. At 750 the second tween is half-way from 10 to
    // 20.
    line->play();
    pass(500);
    EXPECT_EQ(object->x(), 15);
    // Jumps to the end and skips the round that is left, but still calls onEnd once.
    line->finish();
    EXPECT_EQ(object->x(), 20);
    EXPECT_EQ(log, "end");
}

TEST_F(Tweens, AWaitingFromHasItsStartValues)
{
    const auto line = create<Timeline>();
    line->append(Tween::to(object, 1, {}));
    line->append(Tween::from(object, 1, {.alpha = 0}, linear));
    line->play();
    pass(500);
    // The fade begins only at 1000 ms, yet its start value is there before, so the object does not
    // show up opaque first.
    EXPECT_EQ(object->alpha(), 0);
    pass(1500);
    EXPECT_EQ(object->alpha(), 1);
}

// While the timeline plays, nobody else needs to hold it.
TEST_F(Tweens, ATimelineMayBeRefilledAtItsEnd)
{
    {
        const auto line = create<Timeline>();
        line->append(Tween::to(object, 0.1, {.x = 1}));
        // Captures a plain pointer, since a Ref would make the timeline hold itself through its
        // own callback.
        line->onEnd = [this, line = line.get()] {
            log += "end ";
            line->clear();
            // The first "end " has 4 characters and lets the refill happen; the second makes 8 and
            // stops it.
            if (log.size() > 4) return;
            line->append(Tween::to(object, 0.1, {.x = 2}));
            line->restart();
        };
        line->play();
    }
    pass(100);
    EXPECT_EQ(object->x(), 1);
    pass(100);
    EXPECT_EQ(object->x(), 2);
    EXPECT_EQ(log, "end end ");
}

TEST_F(Tweens, ATimelineOutlivesItsObjects)
{
    const auto line = create<Timeline>();
    line->append(Tween::to(object, 0.1, {.x = 1}));
    line->append(Tween::from(object, 0.1, {.y = 1}));
    line->onEnd = say("end ");
    line->play();
    pass(300);
    // Must not call onEnd a second time.
    line->finish(); // the timeline has ended already
    object = nullptr;
    line->restart();
    pass(300);
    EXPECT_EQ(log, "end end ");
}

TEST_F(Tweens, AnEmptyTimelineEndsToo)
{
    const auto line = create<Timeline>();
    line->onEnd = say("end");
    line->play();
    EXPECT_EQ(log, "");
    pass(0);
    EXPECT_EQ(log, "end");

    // When a timeline loses its last tween to another one, it still ends.
    const auto tween = Tween::to(object, 1, {.x = 1});
    line->append(tween);
    line->play();
    // A tween belongs to one timeline at a time, so appending it here takes it out of the playing
    // one, which is then empty and ends with the next frame.
    create<Timeline>()->append(tween);
    pass(0);
    EXPECT_EQ(log, "endend");
    EXPECT_FALSE(line->playing());
}
