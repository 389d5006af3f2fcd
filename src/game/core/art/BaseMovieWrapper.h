#pragma once

#include "game/core/art/RemanceParam.h"
#include "runtime/host/loop.h"

#include <map>

// A movie out of a sheet: as large as one frame, which is a part of the sheet and costs no copy. After dispose() every
// call does nothing.
class BaseMovieWrapper : public BitmapView, public virtual IDispose {
public:
    BaseMovieWrapper(Ref<Bitmap> sheet, const MovieWrapperInfo& info);
    ~BaseMovieWrapper() override;

    // From the present frame on, in a loop or up to the frame `stopAt`.
    void play(bool updateImmediately = false, int stopAt = -1);
    void stop();
    // A cleared movie shows nothing until it gets to another frame.
    void clear();
    void stopAndClear();
    void gotoAndPlay(int frame, bool updateImmediately = false);
    void gotoAndStop(int frame);

    // 0 until the first one is set.
    int currentFrame() const { return currentFrame_; }
    // Brought into range. Shows with the next step.
    void setCurrentFrame(int frame);
    int totalFrame() const { return info_.totalFrames; }
    // Runs whenever the movie plays over that frame. A second one replaces the first, an empty one takes it off.
    void addFrameScript(int frame, std::function<void()> script);

    // Shows with the next frame.
    void setSource(Ref<Bitmap> sheet) { sheet_ = std::move(sheet); }
    void dispose() override;

    Rect ownBounds() const override { return size_; }

    // Milliseconds for each frame, from the next play() on.
    int tick;
    // For all movies: who has it steps with the program's frames.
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
    Ref<Timer> timer_; // none while it steps with the program's frames
};
