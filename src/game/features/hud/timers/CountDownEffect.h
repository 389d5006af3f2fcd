#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Container.h"
#include "runtime/tween/Timeline.h"

// Big digits that count down over a container, one a second, while all else in it is hidden.
class OneCountDownEfect : public Object {
public:
    // From 9 at most, to 0 at least.
    OneCountDownEfect(Container* target, int startNum, int endNum);
    ~OneCountDownEfect() override { timeline_->clear(); }

    void play();
    // Back to its beginning; the pictures stay.
    void stop() { timeline_->rewind(); }
    // Also at its own end. What was visible before is so again.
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

// One effect for each container. After its end the container gets no other until it is removed.
namespace CountDownEffect {

void addEffect(Container* target, int startNum, int endNum);
void removeEffect(const Container* target);

} // namespace CountDownEffect
