#pragma once

#include "runtime/display/Stage.h"

#include <SDL.h>

namespace rt {

// Whether SDL 2 is only a layer over SDL 3, where typed text comes in another way.
bool overSdl3();

// The program's window, and the stage that fills it. One at a time; closing it ends the loop.
class Window final : Screen {
public:
    // Throws Error when the system gives none.
    Window(const std::string& title, int width, int height);
    ~Window() override;
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    Stage& stage() const { return *stage_; }

private:
    void show(const Pixels& picture, const std::vector<Rect>& changed) override;
    bool setFullScreen(bool fullScreen) override;
    bool visible() const override;

    void makeTexture(const Pixels& picture);
    void setBlending();
    // Backdrop and picture, to the window.
    void compose();

    void poll();
    void take(const SDL_Event& event);
    void takeWindowEvent(const SDL_WindowEvent& event);
    void followPointer();
    void followFocus();

    SDL_Window* window_;
    SDL_Renderer* renderer_;
    SDL_Texture* texture_ = nullptr;
    SDL_Cursor* hand_;
    bool onHand_ = false;
    bool inputMethod_ = true; // on, as the system begins
    bool keysCompose_ = true; // the next keys are for the input method
    Rect typedInto_;          // where an input method puts its windows
    Ref<Stage> stage_;
};

} // namespace rt
