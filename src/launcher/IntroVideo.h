#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Container.h"
#include "runtime/host/loop.h"
#include "runtime/media/Video.h"

namespace launcher {

// Plays the intro film over the whole stage, between black bars. Calls `ended` after the film, after 15 seconds, or
// when there is no film to play.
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
