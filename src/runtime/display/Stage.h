#pragma once

#include "runtime/display/Container.h"
#include "runtime/input/Input.h"

struct SDL_Renderer;

namespace rt {

// Shows the stage's picture to people.
class Screen {
public:
    virtual ~Screen() = default;
    // Only what lies in `changed` differs from the last picture. That may be nothing while there is a backdrop.
    virtual void show(const Pixels& picture, const std::vector<Rect>& changed) = 0;
    virtual bool setFullScreen(bool) { return false; }
    // False while nobody can see the picture: then nothing is drawn.
    virtual bool visible() const { return true; }
};

// Drawn by the graphics device beneath the stage's picture, in every frame.
class Backdrop {
public:
    virtual ~Backdrop() = default;
    // Gets the same renderer each time until lost() is called.
    virtual void draw(SDL_Renderer& renderer) = 0;
    // The renderer ends, and its textures with it.
    virtual void lost() = 0;
};

// The root of the display list. It shows in the window from the top left, unscaled. Emits "resize", "activate" and
// "deactivate".
class Stage : public Container {
public:
    Stage(int width, int height);
    ~Stage() override;
    void init() override;

    // The program's stage, or nullptr before it is made.
    static Stage* current();

    int stageWidth() const { return width_; }
    int stageHeight() const { return height_; }
    // Called by the window. "resize" follows when the size has changed.
    void setStageSize(int width, int height);

    double frameRate() const;
    void setFrameRate(double framesPerSecond);
    uint32_t background() const { return background_; }
    void setBackground(uint32_t color);
    enum class Quality { low, high };
    // Low quality draws without smoothing.
    Quality quality() const { return quality_; }
    void setQuality(Quality quality);
    bool fullScreen() const { return fullScreen_; }
    // Throws Error when the system refuses.
    void setFullScreen(bool fullScreen);

    // The object that gets the keys. When it is nullptr, the stage gets them.
    DisplayObject* focus() const { return input_.focus(); }
    void setFocus(DisplayObject* object) { input_.setFocus(object); }
    Input& input() { return input_; }

    // Every visible object whose own area holds the point, front-most first, whether it takes the pointer or not.
    std::vector<Ref<DisplayObject>> objectsAt(Point point) const;
    // The object that gets the pointer at this point. Where nothing is hit, that is the stage.
    DisplayObject* targetAt(Point point) const;

    // Draws and shows what has changed since the last call. When nothing has changed, it does nothing.
    void draw();
    // Draws once at the end of the present input, without a frame event.
    void redrawNow();
    // The picture as it was last drawn.
    const Pixels& picture() const;
    void setScreen(Screen* screen) { screen_ = screen; }
    // The backdrop shows wherever the display list is empty, in place of the background. Setting none takes it away.
    void setBackdrop(Backdrop* backdrop);
    Backdrop* backdrop() const { return backdrop_; }

private:
    struct Canvas;

    Stage* asStage() const override { return const_cast<Stage*>(this); }
    // Brings the picture up to date and returns the areas in which it has changed.
    std::vector<Rect> redraw();

    Input input_;
    int width_;
    int height_;
    uint32_t background_ = 0xFFFFFF;
    Quality quality_ = Quality::high;
    bool fullScreen_ = false;
    Screen* screen_ = nullptr;
    Backdrop* backdrop_ = nullptr;
    std::unique_ptr<Canvas> canvas_;
};

} // namespace rt
