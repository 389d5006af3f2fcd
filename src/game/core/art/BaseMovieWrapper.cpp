/*
 * Runs a frame animation by showing one cell of a shared sheet at a time. play() connects step()
 * either to the program's frame event or to a timer of its own. step() shows the current frame,
 * runs its script and moves on, until stop() or the stop frame ends the run. The current frame and
 * the shown frame are kept apart, so a frame can be chosen before it is drawn.
 */
#include "game/core/art/BaseMovieWrapper.h"

#include "game/core/clock/timers.h"
#include "game/core/common/PerGame.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"

int& BaseMovieWrapper::defaultTick()
{
    struct Period {
        int milliseconds = 40;
    };
    // The value is kept for each game, and the struct makes it start at 40. Callers get a
    // reference and can change it, which affects movies made afterwards and the comparison in
    // play().
    static PerGame<Period> period;
    return period().milliseconds;
}

BaseMovieWrapper::BaseMovieWrapper(Ref<Bitmap> sheet, const MovieWrapperInfo& info)
    : BitmapView(nullptr, true), tick(defaultTick()), sheet_(std::move(sheet)), info_(info)
{
    const Rect frame = info_.cell(1);
    if (Bitmap::fits(frame.width, frame.height))
        size_ = frame;
    else
        trace("no movie of " + std::to_string(info_.mcWidth) + " x " + std::to_string(info_.mcHeight));
}

BaseMovieWrapper::~BaseMovieWrapper()
{
    if (timer_) timer_->stop();
}

// The movie is stopped first, so a second play() does not leave two sources calling step(). If no
// frame was chosen yet, the first step shows an empty picture and moves from 0 to 1; frame 1
// appears with the second step.
void BaseMovieWrapper::play(bool updateImmediately, int stopAt)
{
    if (totalFrame() == 0) return;
    stop();
    stopAt_ = stopAt;
    if (tick == defaultTick()) {
        on(ev::frame, this, &BaseMovieWrapper::step);
    } else {
        timer_ = timerInGame(tick);
        timer_->on(ev::timer, this, &BaseMovieWrapper::step);
        timer_->start();
    }
    if (updateImmediately) step();
}

// Takes off both kinds of drive without asking which one is in use, because `tick` may have
// changed since play().
void BaseMovieWrapper::stop()
{
    off(ev::frame, this, &BaseMovieWrapper::step);
    if (const auto timer = std::exchange(timer_, nullptr)) timer->stop();
}

void BaseMovieWrapper::clear()
{
    setBitmap(nullptr);
}

void BaseMovieWrapper::stopAndClear()
{
    stop();
    clear();
}

void BaseMovieWrapper::gotoAndPlay(int frame, bool updateImmediately)
{
    setCurrentFrame(frame);
    play(updateImmediately);
}

void BaseMovieWrapper::gotoAndStop(int frame)
{
    setCurrentFrame(frame);
    stop();
    show();
}

void BaseMovieWrapper::setCurrentFrame(int frame)
{
    if (totalFrame() > 0) currentFrame_ = std::clamp(frame, 1, totalFrame());
}

void BaseMovieWrapper::addFrameScript(int frame, std::function<void()> script)
{
    if (script && totalFrame() > 0)
        scripts_[frame] = std::move(script);
    else
        scripts_.erase(frame);
}

void BaseMovieWrapper::show()
{
    // Cutting out a part is skipped while the frame number is unchanged. For the same reason a new
    // sheet does not appear until the number changes.
    if (!sheet_ || currentFrame_ == shownFrame_) return;
    shownFrame_ = currentFrame_;
    setBitmap(currentFrame_ > 0 ? sheet_->part(info_.cell(currentFrame_)) : nullptr);
}

void BaseMovieWrapper::step()
{
    const Ref<BaseMovieWrapper> held(this); // a script may drop it
    show();
    // The stop frame is shown, but its script does not run and the current frame stays on it.
    // Clearing stopAt_ lets a later play() pass this frame.
    if (currentFrame_ == stopAt_) {
        stopAt_ = -1;
        return stop();
    }
    if (const auto it = scripts_.find(currentFrame_); it != scripts_.end()) {
        const auto script = it->second; // may replace itself
        script();
    }
    // The script may have moved the movie, or ended it.
    if (totalFrame() > 0) currentFrame_ = currentFrame_ % totalFrame() + 1;
}

// Emptying info_ brings totalFrame() to 0. play(), setCurrentFrame() and addFrameScript() test for
// that, and step() needs it to avoid a division by zero when a script disposes the movie.
void BaseMovieWrapper::dispose()
{
    stopAndClear();
    scripts_.clear();
    info_ = {};
    size_ = {};
    sheet_ = nullptr;
    removeFromParent();
}
