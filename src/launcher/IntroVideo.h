#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Container.h"
#include "runtime/host/loop.h"
#include "runtime/media/Video.h"

namespace launcher {

// The intro over the whole stage, between black bars. Ends with the film, without one, or after 15 seconds.
class IntroVideo : public Container {
public:
    explicit IntroVideo(std::function<void()> ended) : ended_(std::move(ended)) {}
    ~IntroVideo() override { cancel(limit_); }
    void init() override;

private:
    void play();
    void layoutIntroVideo();
    void finishIntro();

    std::function<void()> ended_;
    Ref<Video> video_;
    Ref<VideoView> view_;
    TimerId limit_ = 0;
};

} // namespace launcher
