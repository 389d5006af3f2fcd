#pragma once

#include "runtime/display/Container.h"
#include "runtime/input/Input.h"

struct SDL_Renderer;

namespace rt {

// Puts the stage's picture where people see it.
class Screen {
public:
    virtual ~Screen() = default;
    // Only what lies in `changed` differs from the picture before; that may be nothing while there is a backdrop.
    virtual void show(const Pixels& picture, const std::vector<Rect>& changed) = 0;
    virtual bool setFullScreen(bool) { return false; }
    // False while there is nothing to see: then nothing is drawn.
    virtual bool visible() const { return true; }
};

// Drawn by the device beneath the stage's picture, in every frame.
class Backdrop {
public:
    virtual ~Backdrop() = default;
    // Asked for the same renderer each time, until that is lost.
    virtual void draw(SDL_Renderer& renderer) = 0;
    // The renderer ends, and its textures with it.
    virtual void lost() = 0;
};

// Root of the display list: the window's picture, unscaled, from the top left. Emits "resize", "activate" and
// "deactivate".
class Stage : public Container {
public:
    Stage(int width, int height);
    ~Stage() override;
    void init() override;

    // The program's stage, none before there is one.
    static Stage* current();

    int stageWidth() const { return width_; }
    int stageHeight() const { return height_; }
    // From the window. "resize" follows when the size has changed.
    void setStageSize(int width, int height);

    double frameRate() const;
    void setFrameRate(double framesPerSecond);
    uint32_t background() const { return background_; }
    void setBackground(uint32_t color);
    enum class Quality { low, high };
    // Low: no smoothing.
    Quality quality() const { return quality_; }
    void setQuality(Quality quality);
    bool fullScreen() const { return fullScreen_; }
    // Throws Error when the system refuses.
    void setFullScreen(bool fullScreen);

    // The object that keys go to; none is the stage itself.
    DisplayObject* focus() const { return input_.focus(); }
    void setFocus(DisplayObject* object) { input_.setFocus(object); }
    Input& input() { return input_; }

    // Every visible object whose own area holds the point, front-most first, whatever its pointer switches.
    std::vector<Ref<DisplayObject>> objectsAt(Point point) const;
    // Who gets the pointer at this point; the stage itself where nothing is hit.
    DisplayObject* targetAt(Point point) const;

    // Draws what has changed since the last time, and shows it. Nothing changed: nothing drawn, nothing shown.
    void draw();
    // Draws once at the end of the present input, without a frame event.
    void redrawNow();
    // The picture as it stands.
    const Pixels& picture() const;
    void setScreen(Screen* screen) { screen_ = screen; }
    // Shows where the display list is empty, instead of the background. None ends it.
    void setBackdrop(Backdrop* backdrop);
    Backdrop* backdrop() const { return backdrop_; }

private:
    struct Canvas;

    Stage* asStage() const override { return const_cast<Stage*>(this); }
    // Brings the picture up to date, and tells where it has changed.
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
