#include "runtime/host/Window.h"

#include "runtime/host/clipboard.h"
#include "runtime/host/loop.h"

#include <cstdlib>
#include <gtest/gtest.h>

using namespace rt;

namespace {

struct WindowTest : testing::Test {
    static void SetUpTestSuite() { setenv("SDL_VIDEODRIVER", "dummy", 1); }

    WindowTest() : window("test", 60, 40) { loop::turn(); }

    Stage& stage() const { return window.stage(); }
    SDL_Renderer* renderer() const { return SDL_GetRenderer(SDL_GetWindowFromID(1)); }

    uint32_t shown(int x, int y) const
    {
        uint32_t pixel = 0;
        const SDL_Rect place{x, y, 1, 1};
        EXPECT_EQ(SDL_RenderReadPixels(renderer(), &place, SDL_PIXELFORMAT_ARGB8888, &pixel, 4), 0) << SDL_GetError();
        return pixel & 0xFFFFFF;
    }
    static void push(SDL_Event event)
    {
        SDL_PushEvent(&event);
        loop::turn();
    }

    Window window;
};

struct Red : Backdrop {
    void draw(SDL_Renderer& renderer) override
    {
        SDL_SetRenderDrawColor(&renderer, 0xFF, 0, 0, 0xFF);
        SDL_RenderClear(&renderer);
    }
    void lost() override { ended = true; }
    bool ended = false;
};

} // namespace

TEST_F(WindowTest, ShowsTheStageWhenItChanges)
{
    const auto box = create<Shape>();
    box->graphics().fill(0x00FF00);
    box->graphics().rect(10, 10, 10, 10);
    stage().setBackground(0x123456);
    stage().add(box);
    loop::frame();
    EXPECT_EQ(shown(5, 5), 0x123456u);
    EXPECT_EQ(shown(15, 15), 0x00FF00u);

    SDL_SetRenderDrawColor(renderer(), 0, 0, 0xFF, 0xFF);
    SDL_RenderClear(renderer());
    loop::frame();
    EXPECT_EQ(shown(15, 15), 0x0000FFu) << "nothing changed, nothing shown";

    push({.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_EXPOSED}});
    EXPECT_EQ(shown(15, 15), 0x00FF00u);
    box->setX(20);
    loop::frame();
    EXPECT_EQ(shown(15, 15), 0x123456u);
    EXPECT_EQ(shown(35, 15), 0x00FF00u);

    Red red;
    stage().setBackdrop(&red);
    loop::frame();
    EXPECT_EQ(shown(15, 15), 0xFF0000u);
    EXPECT_EQ(shown(35, 15), 0x00FF00u);
    stage().setBackdrop(nullptr);
    loop::frame();
    EXPECT_EQ(shown(15, 15), 0x123456u);
}

TEST_F(WindowTest, DrawsNothingWhileItIsHidden)
{
    auto* system = SDL_GetWindowFromID(1);
    SDL_HideWindow(system);
    stage().setBackground(0x010203);
    loop::frame();
    EXPECT_EQ(stage().picture().row(0)[0], 0u);
    SDL_ShowWindow(system);
    loop::frame();
    EXPECT_EQ(shown(0, 0), 0x010203u);
}

TEST_F(WindowTest, GivesTheStageItsSize)
{
    int resized = 0;
    stage().on(ev::resize, [&] { ++resized; });
    SDL_SetWindowSize(SDL_GetWindowFromID(1), 80, 50);
    loop::turn();
    EXPECT_EQ(resized, 1);
    EXPECT_EQ(stage().stageWidth(), 80);
    loop::frame();
    EXPECT_EQ(shown(79, 49), 0xFFFFFFu);
}
