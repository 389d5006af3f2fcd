#pragma once

#include "game/widgets/skin/Button.h"
#include "game/widgets/skin/StageDrag.h"

namespace skin {

// Scrolls its target, a neighbour in the same parent, up and down behind a mask that begins at the bar's top edge and
// is as high as the bar. Parts: "track", "arrowUp", "arrowDown", "thumb" or "scrollThumb", which is resized to the
// share that can be seen, and maybe "thumbIcon".
class ScrollBar : public Container {
public:
    // What hides when all of the target can be seen.
    enum : int { MODE_HIDE_THUMB = 0, MODE_HIDE_BAR = 1 };
    int mode = MODE_HIDE_BAR; // counts from the next update on

    // It has a parent already.
    void setTarget(DisplayObject* target);
    DisplayObject* target() const { return target_.get(); }
    // After every change of the target's size.
    void update();

    // 0 is the top. Only the bottom end is held.
    void setScrollPosition(int position);
    void scrollToTop() { setScrollPosition(0); }
    void scrollToBottom() { scrollToRatio(1); }
    void scrollToRatio(double ratio);
    void scrollToCenter() { scrollToRatio(0.5); }
    bool isBottom() const { return thumb_->y() >= range_.bottom(); }

    // The empty places of the target's view, which take the wheel.
    rt::Container& mouseTriggleObj() { return *catcher_; }

    // Call update() afterwards.
    void setHeight(double height) override;
    void dispose() override;

protected:
    void configChildren() override;

private:
    void measureRange();
    // How much of the target is out of sight.
    double hidden() const;
    void placeWindow();
    void placeThumb();
    void takeWheel(bool take);
    // By the player: the target follows.
    void moveThumb(double y);
    void follow();
    void step(int pixels);
    void stepUp() { step(-5); }
    void stepDown() { step(5); }
    void grabThumb() { drag_->start(*thumb_, {range_.x, range_.y, 0, range_.height}); }
    void wheelTurned(PointerEvent& event);
    void trackClicked(PointerEvent& event);

    Ref<Button> arrowUp_;
    Ref<Button> arrowDown_;
    Ref<Button> thumb_;
    Ref<Image> thumbIcon_;
    Ref<Component> track_;
    bool resizesThumb_ = false;
    Rect range_; // of the thumb's top edge

    Ref<DisplayObject> target_;
    int origin_ = 0; // the target's y when it is scrolled to the top
    double viewHeight_ = 0;
    const Ref<rt::Container> mask_ = create<rt::Container>();
    const Ref<rt::Container> catcher_ = create<rt::Container>();
    const Ref<StageDrag> drag_ = create<StageDrag>([this] { follow(); });
};

} // namespace skin
