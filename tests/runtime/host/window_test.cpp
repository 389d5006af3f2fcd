/*
 * Checks the window with SDL's dummy driver, which needs no display: what it draws, which stage
 * events it makes of SDL events, and how it handles typed text. A test pushes events into SDL's
 * queue, lets a turn of the loop pass them to the stage, and then looks at listeners, text fields
 * or the renderer's pixels. Some steps depend on whether SDL 2 is itself or a layer over SDL 3,
 * which overSdl3() tells.
 */
#include "runtime/host/Window.h"

#include "runtime/base/Error.h"
#include "runtime/host/clipboard.h"
#include "runtime/host/loop.h"
#include "runtime/text/TextField.h"

#include <cstdlib>
#include <cstring>
#include <dlfcn.h>
#include <filesystem>
#include <gtest/gtest.h>

using namespace rt;

// Libraries that SDL loads for a window stay loaded. What an unloaded library has kept in memory would count as a leak.
extern "C" int dlclose(void*)
{
    // Defined in the program itself, this is found before the C library's function when libraries
    // look the name up. The 0 tells them that closing has worked.
    return 0;
}

namespace {

// Fills the whole window, so red shows wherever no object of the stage covers it, even in place of
// the stage's background colour.
struct Red : Backdrop {
    void draw(SDL_Renderer& renderer) override
    {
        SDL_SetRenderDrawColor(&renderer, 0xFF, 0, 0, 0xFF);
        SDL_RenderClear(&renderer);
    }
    void lost() override { ended = true; }
    bool ended = false;
};

// Reports a text as the window system does. A layer over SDL 3 takes such events only from SDL 3 itself.
void pushText(uint32_t type, const char* text)
{
    if (overSdl3()) {
        // Has the layout of SDL 3's text event. SDL_PushEvent copies a whole SDL_Event, so rest
        // fills the object up: with 64-bit pointers the fields before it take 32 bytes, which
        // makes 128. The event keeps just the pointer to the text, so the text must live until the
        // loop has handled it.
        struct {
            uint32_t type;
            uint64_t time;
            uint32_t window;
            const char* text;
            char rest[96];
        } event{.type = type, .text = text};
        // The layer has loaded this library already, so dlopen gives the same one, and the event
        // lands in the queue that the layer reads.
        void* sdl3 = dlopen("libSDL3.so.0", RTLD_NOW);
        reinterpret_cast<bool (*)(void*)>(dlsym(sdl3, "SDL_PushEvent"))(&event);
    } else {
        SDL_Event event{.text = {.type = type}};
        // SDL 2 keeps the text in the event itself, in 32 bytes with the closing zero. A longer
        // text would not fit.
        std::strcpy(event.text.text, text);
        SDL_PushEvent(&event);
    }
}

// Gives each test a new window of 60 by 40. The driver has to be chosen before the first window,
// since SDL reads the variable when its video part starts.
struct WindowTest : testing::Test {
    static void SetUpTestSuite() { setenv("SDL_VIDEODRIVER", "dummy", 1); }

    WindowTest() : window("test", 60, 40) { loop::turn(); }

    Stage& stage() const { return window.stage(); }
    static SDL_Window* system()
    {
        // SDL numbers windows upwards and doesn't start again for a new one, so the window of a
        // later test has a higher number. The search ends only if a window exists.
        uint32_t id = 1;
        while (!SDL_GetWindowFromID(id)) ++id;
        return SDL_GetWindowFromID(id);
    }
    static SDL_Renderer* renderer() { return SDL_GetRenderer(system()); }

    static uint32_t shown(int x, int y)
    {
        uint32_t pixel = 0;
        const SDL_Rect place{x, y, 1, 1};
        EXPECT_EQ(SDL_RenderReadPixels(renderer(), &place, SDL_PIXELFORMAT_ARGB8888, &pixel, 4), 0) << SDL_GetError();
        // Drops the alpha, so that colours compare as 0xRRGGBB.
        return pixel & 0xFFFFFF;
    }
    static void push(SDL_Event event)
    {
        SDL_PushEvent(&event);
        // The turn hands the event on, so its listeners have run when push returns.
        loop::turn();
    }

    Window window;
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

    // Paints over the window without the stage's knowledge. If the next frame drew anything, this
    // blue would be gone.
    SDL_SetRenderDrawColor(renderer(), 0, 0, 0xFF, 0xFF);
    SDL_RenderClear(renderer());
    loop::frame();
    EXPECT_EQ(shown(15, 15), 0x0000FFu) << "nothing changed, nothing shown";

    // Exposure means that the window's content may be lost, so it is drawn again although the
    // stage hasn't changed, and without waiting for a frame.
    push({.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_EXPOSED}});
    EXPECT_EQ(shown(15, 15), 0x00FF00u);
    // The drawing starts at 10 within the box, so it now reaches from 30 to 40.
    box->setX(20);
    loop::frame();
    EXPECT_EQ(shown(15, 15), 0x123456u);
    EXPECT_EQ(shown(35, 15), 0x00FF00u);

    Red red;
    stage().setBackdrop(&red);
    loop::frame();
    EXPECT_EQ(shown(15, 15), 0xFF0000u);
    EXPECT_EQ(shown(35, 15), 0x00FF00u);
    // The window outlives red, so the backdrop has to be taken away before the test ends.
    stage().setBackdrop(nullptr);
    loop::frame();
    EXPECT_EQ(shown(15, 15), 0x123456u);
}

TEST_F(WindowTest, DrawsNothingWhileItIsHidden)
{
    SDL_HideWindow(system());
    stage().setBackground(0x010203);
    loop::frame();
    // Still 0 and not the background colour, so the frame hasn't touched the picture.
    EXPECT_EQ(stage().picture().row(0)[0], 0u);
    SDL_ShowWindow(system());
    loop::frame();
    EXPECT_EQ(shown(0, 0), 0x010203u);
}

TEST_F(WindowTest, GivesTheStageItsSize)
{
    int resized = 0;
    stage().on(ev::resize, [&] { ++resized; });
    SDL_SetWindowSize(system(), 80, 50);
    loop::turn();
    EXPECT_EQ(resized, 1);
    EXPECT_EQ(stage().stageWidth(), 80);
    loop::frame();
    // The last pixel of the new size, which lies outside the old 60 by 40.
    EXPECT_EQ(shown(79, 49), 0xFFFFFFu);
}

TEST_F(WindowTest, ReportsPointerAndFingers)
{
    std::string log;
    for (const auto& type : {ev::pointerMove, ev::pointerDown, ev::pointerUp, ev::wheel, ev::touchBegin})
        stage().on(type, [&log](PointerEvent& event) {
            log += event.type().text() + ' ' + std::to_string(static_cast<int>(event.stagePoint.x)) + ','
                   + std::to_string(static_cast<int>(event.stagePoint.y)) + ' ';
            // Leaves out a delta of 0, so a number after the place shows up for the wheel alone.
            if (event.delta) log += std::to_string(event.delta) + ' ';
        });
    for (const auto& type : {ev::activate, ev::deactivate, ev::leaveWindow})
        stage().on(type, [&log](Event& event) { log += event.type().text() + ' '; });

    // The rows build on each other and must keep their order. The buttons are pushed without a
    // place, yet report 7,8 from the motion before them. A wheel step counts 3, so 2 steps give 6,
    // and a flipped one gives -3. A finger's place is a share of the window: 0.5 of 60 and 0.25 of
    // 40 make 30,10. It also presses the pointer, which is why losing the window's focus then
    // releases it.
    const std::pair<SDL_Event, const char*> cases[] = {
        {{.motion = {.type = SDL_MOUSEMOTION, .x = 7, .y = 8}}, "pointerMove 7,8 "},
        {{.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT}}, "pointerDown 7,8 "},
        {{.button = {.type = SDL_MOUSEBUTTONUP, .button = SDL_BUTTON_LEFT}}, "pointerUp 7,8 "},
        {{.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_RIGHT}}, ""},
        // A layer over SDL 3 takes the steps of a pushed event from mouseY.
        {{.wheel = {.type = SDL_MOUSEWHEEL, .y = 2, .mouseY = 2}}, "wheel 7,8 6 "},
        {{.wheel = {.type = SDL_MOUSEWHEEL, .y = 1, .direction = SDL_MOUSEWHEEL_FLIPPED, .mouseY = 1}},
         "wheel 7,8 -3 "},
        {{.tfinger = {.type = SDL_FINGERDOWN, .fingerId = 5, .x = 0.5F, .y = 0.25F}},
         "touchBegin 30,10 pointerDown 30,10 "},
        {{.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_FOCUS_LOST}}, "deactivate pointerUp 30,10 "},
        {{.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_FOCUS_GAINED}}, "activate "},
        {{.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_LEAVE}}, "leaveWindow "},
    };
    for (const auto& [event, expected] : cases) {
        push(event);
        EXPECT_EQ(std::exchange(log, {}), expected);
    }
}

TEST_F(WindowTest, KnowsItsKeys)
{
    struct Case {
        SDL_Scancode place;
        SDL_Keycode print;
        int code;
    };
    // A Latin letter goes by its print: a key that prints a gives 65 wherever it is. With a print
    // such as 0x439 the place decides, so Q's place gives 81. The digit row goes by place too: 1
    // stays 49 though the key prints an ampersand. A key without a code gives 0.
    const Case cases[] = {
        {SDL_SCANCODE_A, SDLK_a, 65},
        {SDL_SCANCODE_Q, SDLK_a, 65}, // French keyboard
        {SDL_SCANCODE_Q, 0x439, 81},  // Russian keyboard
        {SDL_SCANCODE_Z, SDLK_z, 90},
        {SDL_SCANCODE_0, SDLK_0, 48},
        {SDL_SCANCODE_1, SDLK_AMPERSAND, 49},
        {SDL_SCANCODE_9, SDLK_9, 57},
        {SDL_SCANCODE_KP_0, SDLK_KP_0, 96},
        {SDL_SCANCODE_KP_9, SDLK_KP_9, 105},
        {SDL_SCANCODE_F12, SDLK_F12, 123},
        {SDL_SCANCODE_GRAVE, SDLK_BACKQUOTE, 192},
        {SDL_SCANCODE_PERIOD, SDLK_PERIOD, 190},
        {SDL_SCANCODE_RCTRL, SDLK_RCTRL, 17},
        {SDL_SCANCODE_KP_ENTER, SDLK_KP_ENTER, 13},
        {SDL_SCANCODE_LEFT, SDLK_LEFT, 37},
        {SDL_SCANCODE_PRINTSCREEN, SDLK_PRINTSCREEN, 0},
    };
    int code = 0;
    stage().on(ev::keyDown, [&](KeyEvent& event) {
        code = event.code;
        EXPECT_TRUE(event.keys.shift);
    });
    for (const auto& [place, print, expected] : cases) {
        // Without this, a key that sends no event would seem to have the code of the row before.
        code = 0;
        push({.key = {.type = SDL_KEYDOWN, .keysym = {.scancode = place, .sym = print, .mod = KMOD_RSHIFT}}});
        EXPECT_EQ(code, expected) << place;
    }
}

TEST_F(WindowTest, TypesIntoTheFocus)
{
    const auto field = create<TextField>();
    field->setInput(true);
    stage().add(field);
    stage().setFocus(field.get());
    loop::turn();
    pushText(SDL_TEXTINPUT, "é");
    pushText(SDL_TEXTEDITING, "ni");
    loop::turn();
    EXPECT_EQ(field->text(), "é") << "what is still being composed isn't typed";
    // With the input method off, text that arrives as composed counts as typed. The earlier "ni"
    // stays out.
    ime::set(false);
    pushText(SDL_TEXTEDITING, "n");
    loop::turn();
    EXPECT_EQ(field->text(), "én");
    ime::set(true);
}

// A key has a text if text events are on: over SDL 3 before the key, elsewhere after it.
TEST_F(WindowTest, LosesNoFirstLetter)
{
    // Plays the system's part and returns whether text events were on before the key.
    const auto press = [](SDL_Keycode print, const char* text) {
        const bool composes = SDL_IsTextInputActive() == SDL_TRUE;
        SDL_Event event{
            .key = {.type = SDL_KEYDOWN, .keysym = {.scancode = SDL_GetScancodeFromKey(print), .sym = print}}};
        SDL_PushEvent(&event);
        // SDL calls event watches within SDL_PushEvent, so text input may have been switched on
        // since composes was read.
        if (*text && (overSdl3() ? composes : SDL_IsTextInputActive() == SDL_TRUE)) pushText(SDL_TEXTINPUT, text);
        return composes;
    };
    // Only queues the click. The next key is then pushed before the loop has handled it.
    const auto click = [](int y) {
        SDL_Event event{.motion = {.type = SDL_MOUSEMOTION, .x = 5, .y = y}};
        SDL_PushEvent(&event);
        event = {.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .x = 5, .y = y}};
        SDL_PushEvent(&event);
    };
    const auto password = create<TextField>();
    const auto name = create<TextField>();
    for (const auto& field : {password, name}) {
        field->setInput(true);
        field->setHeight(10);
        stage().add(field);
    }
    password->setPassword(true);
    name->setY(10);
    loop::turn();

    // Tab and the letter lie in the queue together: the letter must reach the field that Tab is
    // about to choose.
    press(SDLK_TAB, "");
    press(SDLK_a, "a");
    loop::turn();
    press(SDLK_b, "b");
    loop::turn();
    EXPECT_EQ(password->text(), "ab");

    // The fields cover the heights 0 to 10 and 10 to 20. A click at 30 takes the focus from both,
    // and one at 15 gives it to name.
    click(30);
    loop::turn();
    EXPECT_FALSE(press(SDLK_m, "m")) << "an input method would swallow the shortcut";
    click(15);
    press(SDLK_c, "c");
    loop::turn();
    EXPECT_EQ(password->text(), "ab");
    EXPECT_EQ(name->text(), "c");
}

// The window system does three things with a key: it offers the key to the input method if text events are on, then
// reports the key, and then reports its text if text events are on by now. Here no key is released before the next.
TEST_F(WindowTest, KeepsPasswordsAndShortcutsFromInputMethods)
{
    if (overSdl3()) GTEST_SKIP() << "SDL 3 offers all that is typed to the input method";
    struct Key {
        SDL_Scancode code;
        const char* text;
        SDL_Keycode print = SDLK_UNKNOWN;
    };
    std::string composed;
    const auto press = [&composed](const Key& key) {
        // Here the input method swallows the key: no event reaches the window, and the text is
        // lost to the field.
        if (SDL_IsTextInputActive() && *key.text) {
            composed += key.text;
            return;
        }
        SDL_Event event{.key = {.type = SDL_KEYDOWN, .keysym = {.scancode = key.code, .sym = key.print}}};
        SDL_PushEvent(&event);
        if (!SDL_IsTextInputActive() || !*key.text) return;
        pushText(SDL_TEXTINPUT, key.text);
    };
    const auto name = create<TextField>();
    const auto password = create<TextField>();
    for (const auto& field : {name, password}) {
        field->setInput(true);
        stage().add(field);
    }
    password->setPassword(true);
    // A shortcut opens a field, and the next key is typed into that field.
    stage().on(ev::keyDown, [&] {
        // Acts only while nobody has the focus, so it doesn't pull the focus back from name later
        // on.
        if (!stage().focus()) stage().setFocus(password.get());
    });
    loop::turn();
    // The focus is set while this key is handled, and its own s is typed too. The keys up to n
    // follow without a turn of the loop, so text input must already be off again when each of them
    // is offered to the input method.
    press({SDL_SCANCODE_S, "s"});
    press({SDL_SCANCODE_LSHIFT, ""});
    press({SDL_SCANCODE_E, "E"});
    press({SDL_SCANCODE_END, ""});
    press({SDL_SCANCODE_N, "n"});
    loop::turn();
    press({SDL_SCANCODE_H, "h"});
    press({SDL_SCANCODE_APOSTROPHE, "~"}); // an accent, which has no character until it is pressed twice
    loop::turn();
    EXPECT_EQ(password->text(), "sEnh~");
    EXPECT_EQ(composed, "");

    stage().setFocus(name.get());
    loop::turn();
    // An ordinary field does leave its text to the input method.
    press({SDL_SCANCODE_W, "w"});
    EXPECT_EQ(composed, "w");

    press({SDL_SCANCODE_TAB, "", SDLK_TAB});
    // Pressed before the loop has turned: the move from name to password must already keep this
    // key from the input method.
    press({SDL_SCANCODE_1, "1"});
    loop::turn();
    EXPECT_EQ(password->text(), "sEnh~1");
    EXPECT_EQ(composed, "w");
}

TEST(Window, NeedsADisplayUnlessToldOtherwise)
{
    // SDL can draw straight to the console through these devices, so a window might open without a
    // display server.
    if (std::filesystem::exists("/dev/dri")) GTEST_SKIP() << "the console is a display";
    for (const char* name : {"DISPLAY", "WAYLAND_DISPLAY", "SDL_VIDEODRIVER"}) unsetenv(name);
    EXPECT_THROW(Window("test", 60, 40), Error);
    // Makes SDL start afresh, so that it reads the changed variable for the next window.
    SDL_Quit();
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    EXPECT_NO_THROW(Window("test", 60, 40));
    // Later tests open windows too and may not set a driver themselves.
    setenv("SDL_VIDEODRIVER", "dummy", 1);
}

TEST(Clipboard, WorksWithAndWithoutWindow)
{
    // No window is needed: the text must come back all the same.
    clipboard::set("mine");
    EXPECT_EQ(clipboard::get(), "mine");
    const Window window("test", 60, 40);
    clipboard::set("shared");
    EXPECT_EQ(clipboard::get(), "shared");
}
