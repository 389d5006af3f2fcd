#pragma once

#include "game/widgets/skin/Button.h"
#include "game/widgets/skin/StageDrag.h"

namespace skin {

// Scrolls its target, a neighbour in the same parent, up and down behind a mask that begins at the bar's top edge and
// is as high as the bar. Parts: "track", "arrowUp", "arrowDown", "thumb" or "scrollThumb", which is resized to the
// share that can be seen, and maybe "thumbIcon".
class ScrollBar : public Container {
public:
    // What the bar hides when all of the target can be seen.
    enum : int { MODE_HIDE_THUMB = 0, MODE_HIDE_BAR = 1 };
    int mode = MODE_HIDE_BAR; // a change counts from the next update() on

    // `target` must have a parent already.
    void setTarget(DisplayObject* target);
    DisplayObject* target() const { return target_.get(); }
    // Call this after every change of the target's size.
    void update();

    // Position 0 is the top. A position past the bottom end is brought back to it; one above the top isn't.
    void setScrollPosition(int position);
    void scrollToTop() { setScrollPosition(0); }
    void scrollToBottom() { scrollToRatio(1); }
    void scrollToRatio(double ratio);
    void scrollToCenter() { scrollToRatio(0.5); }
    bool isBottom() const { return thumb_->y() >= range_.bottom(); }

    // Returns the object that takes the wheel for the target in the target's empty places.
    rt::Container& mouseTriggleObj() { return *catcher_; }

    // Call update() afterwards.
    void setHeight(double height) override;
    void dispose() override;

protected:
    void configChildren() override;

private:
    void measureRange();
    // Returns how many pixels of the target are out of sight.
    double hidden() const;
    void placeWindow();
    void placeThumb();
    void takeWheel(bool take);
    // Moves the thumb for the player, and scrolls the target with it.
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
    Rect range_; // where the thumb's top edge may be

    Ref<DisplayObject> target_;
    int origin_ = 0; // the target's y when it is scrolled to the top
    double viewHeight_ = 0;
    const Ref<rt::Container> mask_ = create<rt::Container>();
    const Ref<rt::Container> catcher_ = create<rt::Container>();
    const Ref<StageDrag> drag_ = create<StageDrag>([this] { follow(); });
};

} // namespace skin
