#pragma once

#include "runtime/display/Container.h"

#include <functional>
#include <map>
#include <memory>

namespace rt {

struct ClipFrames;

// A container with numbered frames, from 1. A new one plays in a loop, one frame for each of the program's, off the
// display too.
class Clip : public Container {
public:
    Clip();
    explicit Clip(std::shared_ptr<const ClipFrames> frames);
    ~Clip() override;
    void init() override;

    void play();
    void stop();
    bool playing() const { return playing_; }
    // Brought into range. Takes effect before it returns, nested clips included.
    void goTo(int frame);
    int frame() const { return frame_; }
    int frames() const;

    // From 0. Runs when that frame is entered, and may jump, stop or dispose the clip. A second call for a frame
    // replaces the first, an empty one takes it off.
    void onFrame(int index, std::function<void()> call);

    // Stretched by the package's nine-slice grid, if it gives one.
    void setWidth(double width) override;
    void setHeight(double height) override;

private:
    std::shared_ptr<const ClipFrames> content_;
    std::map<int, std::function<void()>> calls_;
    int frame_ = 1;
    bool playing_ = true;
};

} // namespace rt
