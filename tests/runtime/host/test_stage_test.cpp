/*
 * Checks the stage that stands in for a window in tests: how its time passes, how timers run on it
 * and in which order its picture is put together. Its clock moves when a test calls frame or pass,
 * by 40 ms a frame, so results are exact.
 */
#include "runtime/host/TestStage.h"

#include "runtime/base/Error.h"
#include "runtime/host/errors.h"
#include "runtime/host/loop.h"

#include <SDL.h>
#include <gtest/gtest.h>

using namespace rt;

TEST(TestStage, LetsTimePass)
{
    std::string log;
    TestStage stage;
    stage->on(ev::frame, [&] { log += 'f'; });
    after(39, [&] { log += '1'; });
    after(41, [&] { log += '2'; });
    // Due timers run before the frame event. At 40 ms the timer of 39 is due, and that of 41 has
    // to wait for the second frame.
    stage.frame();
    EXPECT_EQ(log, "1f");
    stage.pass(80);
    EXPECT_EQ(log, "1f2ff");
    EXPECT_EQ(clock::millis(), 120);
}

TEST(Timer, EndsThoughItsLastTickFails)
{
    TestStage stage;
    const auto timer = create<Timer>(10, 1);
    int ended = 0;
    timer->on(ev::timer, [] { throw Error("a failure"); });
    timer->on(ev::complete, [&] { ++ended; });
    timer->start();
    const auto hook = onUncaught([](const Uncaught&) { return true; });
    // Two periods of 10 ms pass, but the timer may tick once, so it must complete exactly once.
    stage.pass(20);
    removeUncaught(hook);
    EXPECT_EQ(ended, 1);
}

TEST(TestStage, ShowsDisplayListAndBackdrop)
{
    struct Half : Backdrop {
        void draw(SDL_Renderer& renderer) override
        {
            const SDL_Rect left{0, 0, 10, 20};
            SDL_SetRenderDrawColor(&renderer, 0xFF, 0, 0, 0xFF);
            SDL_RenderFillRect(&renderer, &left);
        }
        void lost() override { ended = true; }
        bool ended = false;
    };
    // Stands outside the block because the stage calls lost() on it when it ends.
    Half half;
    {
        TestStage stage(20, 20);
        const auto box = create<Shape>();
        box->graphics().fill(0x0000FF);
        box->graphics().rect(0, 0, 20, 5);
        stage->add(box);
        stage->setBackdrop(&half);
        // The box covers the backdrop, the backdrop covers the background, and white is left where
        // neither has drawn.
        EXPECT_EQ(stage.pixel(5, 2), 0xFF0000FF);
        EXPECT_EQ(stage.pixel(5, 10), 0xFFFF0000);
        EXPECT_EQ(stage.pixel(15, 10), 0xFFFFFFFF);
        stage.frame();
        EXPECT_TRUE(stage.changed().empty());
        box->setX(1);
        stage.frame();
        EXPECT_FALSE(stage.changed().empty());
    }
    EXPECT_TRUE(half.ended);
}
