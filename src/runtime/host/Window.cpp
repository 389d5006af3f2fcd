#include "runtime/host/Window.h"

#include "runtime/base/Error.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"
#include "runtime/host/errors.h"
#include "runtime/host/keyCodes.h"
#include "runtime/host/loop.h"
#include "runtime/text/TextField.h"

#include <utility>

namespace rt {

namespace {

Window* currentWindow = nullptr;

constexpr std::pair<const char*, const char*> hints[] = {
    // Fingers report as fingers only, and mice as mice.
    {SDL_HINT_TOUCH_MOUSE_EVENTS, "0"},
    {SDL_HINT_MOUSE_TOUCH_EVENTS, "0"},
    // The click that brings the window to the front counts.
    {SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"},
    {SDL_HINT_IME_SHOW_UI, "1"},
    {SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0"},
};

Modifiers modifiers(int state)
{
    return {(state & KMOD_CTRL) != 0, (state & KMOD_SHIFT) != 0, (state & KMOD_ALT) != 0};
}

SDL_Rect sdlRect(const Rect& r)
{
    return {toInt32(r.x), toInt32(r.y), toInt32(r.width), toInt32(r.height)};
}

bool composing = true;

// Text events get a type of their own, as SDL drops waiting text events when they are turned off.
constexpr uint32_t typedText = SDL_USEREVENT;

// Whether the key never writes anything. An accent's key does, though it has no character of its own.
bool isSilent(const SDL_Keysym& key)
{
    const bool control = key.sym > 0 && key.sym < SDLK_SPACE; // Tab, Return and their like
    const bool special = key.scancode >= SDL_SCANCODE_CAPSLOCK && key.scancode <= SDL_SCANCODE_NUMLOCKCLEAR;
    return control || special || key.scancode >= SDL_SCANCODE_LCTRL;
}

// While text events are on, each key goes to the input method first. So where no input method is wanted, they are on
// only between a key and its text, which follows at once. Keys without a text don't count: the next key may come before
// they are released.
int keepFromInputMethod(void* keysCompose, SDL_Event* event)
{
    auto& wanted = *static_cast<bool*>(keysCompose);
    const bool key = event->type == SDL_KEYDOWN;
    // A click or Tab may lead to a password field, whose first letters may come before the new focus is known.
    if (event->type == SDL_MOUSEBUTTONDOWN || (key && event->key.keysym.sym == SDLK_TAB)) wanted = false;
    if (!wanted) SDL_EventState(SDL_TEXTINPUT, key && !isSilent(event->key.keysym) ? SDL_ENABLE : SDL_DISABLE);
    if (event->type == SDL_TEXTINPUT) event->type = typedText;
    return 0;
}

bool isTypedInto(const DisplayObject* object)
{
    const auto* field = cast<const TextField>(object);
    return field && field->input();
}

// Over SDL 3, a key has its text only if text input was on before the key was pressed. So a click on a field and Tab
// turn it on at once: the first letter may come before the new focus is known.
int startTyping(void* inputMethod, SDL_Event* event)
{
    const auto onField = [](const SDL_MouseButtonEvent& click) {
        return isTypedInto(Stage::current()->targetAt({static_cast<double>(click.x), static_cast<double>(click.y)}));
    };
    if ((event->type == SDL_MOUSEBUTTONDOWN && onField(event->button))
        || (event->type == SDL_KEYDOWN && event->key.keysym.sym == SDLK_TAB)) {
        SDL_StartTextInput();
        *static_cast<bool*>(inputMethod) = true;
    }
    return 0;
}

} // namespace

bool overSdl3()
{
    SDL_version version;
    SDL_GetVersion(&version);
    return version.patch >= 50; // SDL 2 itself stays below
}

Window::Window(const std::string& title, int width, int height)
{
    for (const auto& [name, value] : hints) SDL_SetHint(name, value);
    ime::set(composing);

    const auto check = [](bool done) {
        if (!done) throw Error(std::string("no window: ") + SDL_GetError());
    };
    check(SDL_InitSubSystem(SDL_INIT_VIDEO) == 0);
    // Without a display SDL may go on invisibly.
    const char* asked = SDL_GetHint(SDL_HINT_VIDEODRIVER);
    if (std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen" && (!asked || !*asked))
        throw Error("no window: there is no display");
    window_ = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                               SDL_WINDOW_RESIZABLE);
    check(window_);
    renderer_ = SDL_CreateRenderer(window_, -1, 0);
    check(renderer_);
    hand_ = SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_HAND);

    if (overSdl3())
        SDL_AddEventWatch(startTyping, &inputMethod_);
    else
        SDL_AddEventWatch(keepFromInputMethod, &keysCompose_);

    SDL_GetWindowSize(window_, &width, &height);
    stage_ = create<Stage>(width, height);
    stage_->setScreen(this);
    currentWindow = this;
    loop::hangInput([] {
        if (currentWindow) currentWindow->poll();
    });
}

Window::~Window()
{
    currentWindow = nullptr;
    SDL_DelEventWatch(startTyping, &inputMethod_);
    SDL_DelEventWatch(keepFromInputMethod, &keysCompose_);
    stage_->setScreen(nullptr);
    if (auto* backdrop = stage_->backdrop()) backdrop->lost();
    SDL_FreeCursor(hand_);
    SDL_DestroyRenderer(renderer_);
    SDL_DestroyWindow(window_);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

// --- Picture ---

void Window::makeTexture(const Pixels& picture)
{
    if (texture_) SDL_DestroyTexture(texture_);
    texture_ = SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, picture.width(),
                                 picture.height());
    SDL_UpdateTexture(texture_, nullptr, picture.row(0), picture.stride() * 4);
}

void Window::show(const Pixels& picture, const std::vector<Rect>& changed)
{
    int width = 0;
    int height = 0;
    if (texture_) SDL_QueryTexture(texture_, nullptr, nullptr, &width, &height);
    if (width != picture.width() || height != picture.height()) {
        makeTexture(picture);
    } else {
        for (const auto& area : changed) {
            const SDL_Rect part = sdlRect(area);
            SDL_UpdateTexture(texture_, &part, picture.row(part.y) + part.x, picture.stride() * 4);
        }
    }
    compose();
}

void Window::setBlending()
{
    if (!stage_->backdrop()) {
        SDL_SetTextureBlendMode(texture_, SDL_BLENDMODE_NONE);
        return;
    }
    const auto premultiplied =
        SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
                                   SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
    // Without a graphics card only the plain mode is there: soft edges over the backdrop are a little darker then, and
    // added light is missing.
    if (SDL_SetTextureBlendMode(texture_, premultiplied) != 0) SDL_SetTextureBlendMode(texture_, SDL_BLENDMODE_BLEND);
}

void Window::compose()
{
    const uint32_t color = stage_->background();
    SDL_SetRenderDrawColor(renderer_, color >> 16 & 0xFF, color >> 8 & 0xFF, color & 0xFF, 0xFF);
    SDL_RenderClear(renderer_);
    if (auto* backdrop = stage_->backdrop()) backdrop->draw(*renderer_);
    if (texture_) {
        setBlending();
        SDL_Rect area{};
        SDL_QueryTexture(texture_, nullptr, nullptr, &area.w, &area.h);
        SDL_RenderCopy(renderer_, texture_, nullptr, &area);
    }
    SDL_RenderPresent(renderer_);
}

bool Window::setFullScreen(bool fullScreen)
{
    compose(); // under KDE on Wayland, a window that has never had a picture would keep its size
    return SDL_SetWindowFullscreen(window_, fullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0) == 0;
}

bool Window::visible() const
{
    return (SDL_GetWindowFlags(window_) & (SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED)) == 0;
}

// --- Input ---

void Window::poll()
{
    SDL_Event event;
    while (SDL_PollEvent(&event)) take(event);
    followPointer();
    followFocus();
}

void Window::take(const SDL_Event& event)
{
    auto& input = stage_->input();
    const auto finger = [&](void (Input::*report)(int, Point)) {
        const auto& touch = event.tfinger;
        (input.*report)(static_cast<int>(touch.fingerId), {touch.x * static_cast<double>(stage_->stageWidth()),
                                                           touch.y * static_cast<double>(stage_->stageHeight())});
    };
    const auto keys = modifiers(SDL_GetModState());

    switch (event.type) {
    case SDL_MOUSEMOTION:
        input.pointerMove({static_cast<double>(event.motion.x), static_cast<double>(event.motion.y)}, keys);
        break;
    case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_LEFT) input.pointerDown(keys);
        break;
    case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT) input.pointerUp(keys);
        break;
    case SDL_MOUSEWHEEL:
        if (event.wheel.y != 0)
            input.wheel(event.wheel.direction == SDL_MOUSEWHEEL_FLIPPED ? -event.wheel.y : event.wheel.y, keys);
        break;
    case SDL_FINGERDOWN:
        finger(&Input::touchBegin);
        break;
    case SDL_FINGERMOTION:
        finger(&Input::touchMove);
        break;
    case SDL_FINGERUP:
        finger(&Input::touchEnd);
        break;
    case SDL_KEYDOWN:
        if (const int code = keyCode(event.key.keysym)) input.keyDown(code, modifiers(event.key.keysym.mod));
        break;
    case SDL_KEYUP:
        if (const int code = keyCode(event.key.keysym)) input.keyUp(code, modifiers(event.key.keysym.mod));
        break;
    case typedText:
    case SDL_TEXTINPUT:
        input.text(event.text.text);
        break;
    case SDL_TEXTEDITING:
        // When the input method has no composition window, the text that would stand there counts as typed.
        if (ime::on() || event.edit.text[0] == 0) break;
        input.text(event.edit.text);
        SDL_StopTextInput();
        SDL_StartTextInput();
        break;
    case SDL_WINDOWEVENT:
        takeWindowEvent(event.window);
        break;
    case SDL_RENDER_TARGETS_RESET:
    case SDL_RENDER_DEVICE_RESET:
        if (auto* backdrop = stage_->backdrop()) backdrop->lost();
        makeTexture(stage_->picture());
        break;
    case SDL_QUIT:
        loop::quit();
        break;
    default:
        break;
    }
}

void Window::takeWindowEvent(const SDL_WindowEvent& event)
{
    auto& input = stage_->input();
    switch (event.event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
        guarded([&] { stage_->setStageSize(event.data1, event.data2); });
        break;
    case SDL_WINDOWEVENT_EXPOSED:
        compose();
        break;
    case SDL_WINDOWEVENT_LEAVE:
        input.pointerLeft();
        break;
    case SDL_WINDOWEVENT_FOCUS_GAINED:
        input.activate(true);
        break;
    case SDL_WINDOWEVENT_FOCUS_LOST:
        input.activate(false);
        break;
    default:
        break;
    }
}

void Window::followPointer()
{
    if (changed(onHand_, stage_->input().onHandCursor())) SDL_SetCursor(onHand_ ? hand_ : SDL_GetDefaultCursor());
}

// Tells the input method where text is composed. Elsewhere it would swallow shortcuts, so it gets no keys there.
void Window::followFocus()
{
    const auto* focus = stage_->focus();
    keysCompose_ = overSdl3() ? isTypedInto(focus) : focus && focus->takesInputMethod();
    if (keysCompose_ && changed(typedInto_, focus->bounds(stage_.get()))) {
        const SDL_Rect area = sdlRect(typedInto_);
        SDL_SetTextInputRect(&area);
    }
    if (changed(inputMethod_, keysCompose_)) {
        if (inputMethod_)
            SDL_StartTextInput();
        else
            SDL_StopTextInput();
    }
    if (!overSdl3()) SDL_EventState(SDL_TEXTINPUT, inputMethod_ ? SDL_ENABLE : SDL_DISABLE);
}

namespace cursor {

void show()
{
    SDL_ShowCursor(SDL_ENABLE);
}

void hide()
{
    SDL_ShowCursor(SDL_DISABLE);
}

} // namespace cursor

namespace ime {

bool on()
{
    return composing;
}

void set(bool on)
{
    composing = on;
    // An input method that shows its own composition window doesn't report what stands in it.
    SDL_SetHint(SDL_HINT_IME_INTERNAL_EDITING, on ? "1" : "0");
}

} // namespace ime

} // namespace rt
