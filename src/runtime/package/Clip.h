#pragma once

#include "runtime/display/Container.h"
#include "runtime/package/ClipFrames.h"

#include <functional>
#include <map>
#include <memory>
#include <vector>

namespace rt {

// A container with numbered frames, from 1. A new clip plays in a loop, also off the display, and goes on by one frame
// in each frame of the program. A part that two successive frames show stays the same object.
class Clip : public Container {
public:
    explicit Clip(std::shared_ptr<const ClipFrames> frames = nullptr);
    ~Clip() override;
    void init() override;

    void play();
    void stop();
    bool playing() const { return playing_; }
    // Jumps to the frame, or to the nearest one when there is no such frame. Does nothing when the clip is there
    // already. Before this returns, nested clips that play have jumped to where playing would have brought them, and
    // the call set by onFrame() has run.
    void goTo(int frame);
    int frame() const { return frame_; }
    int frames() const { return content_->frames; }

    // Sets what is called when a frame is entered. Here frames count from 0. The call may jump, stop or dispose the
    // clip. A second call for the same frame replaces the first, an empty one removes it.
    void onFrame(int index, std::function<void()> call);

    // When the package gives the clip a size, that counts instead of the size of its content. When the clip has a
    // nine-slice grid, setting the size stretches the middle, which never vanishes.
    double width() const override;
    void setWidth(double width) override;
    double height() const override;
    void setHeight(double height) override;

    // The name that the clip has in its package.
    std::string className() const override;

private:
    struct Shown {
        Ref<DisplayObject> object;
        const ClipFrames::Key* key = nullptr;
    };

    static void playAll();
    void joinPlaying();
    void leavePlaying();

    void next();
    void runCall();
    // Brings the parts to the present frame.
    void show();
    void place(size_t part);
    // Sets only the part's position and stretched size.
    void lay(size_t part);
    void stretch(Point size);

    std::shared_ptr<const ClipFrames> content_;
    std::vector<Shown> shown_; // one for each part
    std::map<int, std::function<void()>> calls_;
    Point size_;
    int frame_ = 1;
    bool playing_ = true;
    size_t place_ = SIZE_MAX; // the clip's place in the list of clips that play
};

} // namespace rt
