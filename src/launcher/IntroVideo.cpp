/*
 * Plays one film when the view enters the stage, then hands control on. The film's end, a failure
 * to play it and a time limit all lead to finishIntro(), which takes the view down before it calls
 * `ended`.
 */
#include "launcher/IntroVideo.h"

#include "launcher/widgets.h"
#include "runtime/display/Stage.h"
#include "runtime/event/types.h"

namespace launcher {

namespace {

constexpr double filmWidth = 848;
constexpr double filmHeight = 478;

} // namespace

void IntroVideo::init()
{
    setTakesPointer(false);
    setChildrenTakePointer(false);
    view_ = create<VideoView>(filmWidth, filmHeight);
    add(view_);
    on(ev::enterStage, this, &IntroVideo::play);
}

void IntroVideo::play()
{
    stage()->on(ev::resize, this, &IntroVideo::layoutIntroVideo);
    layoutIntroVideo();
    video_ = create<Video>();
    for (const EventType end : {ev::complete, ev::notFound, ev::failed})
        video_->on(end, this, &IntroVideo::finishIntro);
    view_->setVideo(video_);
    limit_ = after(15'000, [this] { finishIntro(); });
    video_->play("intro.mp4");
}

void IntroVideo::layoutIntroVideo()
{
    const Point stage = stageSize(*this);
    blackOut(graphics(), stage);
    fitPicture(*view_, {0, 0, stage.x, stage.y}, PictureFit::inside);
}

void IntroVideo::finishIntro()
{
    // Keeps the view alive, as removeFromParent() may drop the last other reference while members
    // are still used.
    const Ref<IntroVideo> self(this);
    cancel(std::exchange(limit_, 0));
    video_->close();
    removeFromParent();
    // Emptied before the call, so a second ending can't call it again.
    if (const auto ended = std::exchange(ended_, nullptr)) ended();
}

} // namespace launcher
