#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Container.h"
#include "runtime/tween/Timeline.h"

// Big digits that count down over a container, one a second, while all else in it is hidden.
class OneCountDownEfect : public Object {
public:
    // Counts from `startNum`, at most 9, down to `endNum`, at least 0.
    OneCountDownEfect(Container* target, int startNum, int endNum);
    ~OneCountDownEfect() override { timeline_->clear(); }

    void play();
    // Stops and goes back to the beginning. The pictures stay.
    void stop() { timeline_->rewind(); }
    // Removes the digits and shows again what was visible before. This also happens when the countdown has ended.
    void removeEffect();

private:
    void nextDigit();
    void showDigit();

    Weak<Container> target_;
    int startNum_;
    int endNum_;
    int curNum_ = 0;
    std::vector<Weak<DisplayObject>> hidden_;
    const Ref<BitmapView> background_ = create<BitmapView>();
    const Ref<BitmapView> digit_ = create<BitmapView>(nullptr, true);
    const Ref<Timeline> timeline_ = create<Timeline>();
};

// Keeps one effect for each container. Even after the effect has ended, the container gets no other until
// removeEffect() is called.
namespace CountDownEffect {

void addEffect(Container* target, int startNum, int endNum);
void removeEffect(const Container* target);

} // namespace CountDownEffect
