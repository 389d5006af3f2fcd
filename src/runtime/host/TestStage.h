#pragma once

#include "runtime/base/clock.h"
#include "runtime/display/Pixels.h"
#include "runtime/display/Stage.h"

struct SDL_Renderer;
struct SDL_Surface;

namespace rt {

// The program's stage without a window, for tests. The test itself moves time, pointer and keys, and texts look the
// same on every machine. There can be only one at a time.
class TestStage final : Screen {
public:
    explicit TestStage(int width = 400, int height = 300);
    ~TestStage() override;
    TestStage(const TestStage&) = delete;
    TestStage& operator=(const TestStage&) = delete;

    Stage* operator->() const { return stage_.get(); }
    Stage& operator*() const { return *stage_; }

    clock::Fake time;

    // Lets time pass, with the timers and frames that fall due.
    void pass(int64_t milliseconds);
    // Goes on to the end of the next frame, or of that many frames.
    void frame(int count = 1);

    void move(double x, double y, Modifiers keys = {});
    void press(Modifiers keys = {});
    void release(Modifiers keys = {});
    void click(double x, double y, Modifiers keys = {});
    // Presses the key and lets it go.
    void key(int code, Modifiers keys = {});
    void type(std::string_view text);

    // What a window would show now, including the backdrop.
    Pixels picture();
    // The pixel's colour as straight ARGB.
    uint32_t pixel(int x, int y);
    // Writes the picture to a PNG file.
    void save(const std::string& file);
    // The areas that the last frame has drawn anew.
    const std::vector<Rect>& changed() const { return changed_; }

private:
    void show(const Pixels&, const std::vector<Rect>& changed) override;
    bool setFullScreen(bool) override { return true; }
    // Lets one millisecond pass. Returns true when a frame was due and has run.
    bool passOne();
    void drawBackdrop(Pixels& picture);
    void endRenderer();

    double nextFrame_;
    Ref<Stage> stage_;
    std::vector<Rect> changed_;
    // The backdrop is drawn with these. They are kept, because the backdrop's textures belong to the renderer.
    SDL_Surface* behind_ = nullptr;
    SDL_Renderer* renderer_ = nullptr;
};

} // namespace rt
