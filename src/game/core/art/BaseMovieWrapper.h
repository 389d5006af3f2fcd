#pragma once

#include "game/core/art/RemanceParam.h"
#include "runtime/host/loop.h"

#include <map>

// Plays the frames of a sheet. The movie is as large as one frame and copies no pixels. After dispose() every call does
// nothing.
class BaseMovieWrapper : public BitmapView, public virtual IDispose {
public:
    BaseMovieWrapper(Ref<Bitmap> sheet, const MovieWrapperInfo& info);
    ~BaseMovieWrapper() override;

    // Plays from the current frame on, in a loop or up to the frame `stopAt`.
    void play(bool updateImmediately = false, int stopAt = -1);
    void stop();
    // A cleared movie shows nothing until it gets to another frame.
    void clear();
    void stopAndClear();
    void gotoAndPlay(int frame, bool updateImmediately = false);
    void gotoAndStop(int frame);

    // Frames count from 1. Returns 0 until a frame was chosen.
    int currentFrame() const { return currentFrame_; }
    // A number out of range becomes the first or the last frame. The frame shows with the next step.
    void setCurrentFrame(int frame);
    int totalFrame() const { return info_.totalFrames; }
    // Calls the script whenever the movie plays that frame. A frame has one script: a new one replaces it, an empty one
    // removes it.
    void addFrameScript(int frame, std::function<void()> script);

    // The new sheet shows from the next frame on.
    void setSource(Ref<Bitmap> sheet) { sheet_ = std::move(sheet); }
    void dispose() override;

    Rect ownBounds() const override { return size_; }

    // Milliseconds for each frame. A change counts from the next play() on.
    int tick;
    // The usual value of `tick`. Movies that have it follow the program's frames and need no timer.
    static int& defaultTick();

private:
    void show();
    void step();

    Ref<Bitmap> sheet_;
    MovieWrapperInfo info_; // without frames after dispose()
    Rect size_;
    int currentFrame_ = 0;
    int shownFrame_ = -1;
    int stopAt_ = -1;
    std::map<int, std::function<void()>> scripts_;
    Ref<Timer> timer_; // none while the movie follows the program's frames
};
