#pragma once

#include "game/widgets/skin/Button.h"
#include "game/widgets/skin/StageDrag.h"

namespace skin {

// A knob, "btn", on a "track" that can be seen only up to the knob. Emits "change" while the knob is dragged.
class Slider : public Container {
public:
    // 0 is the left end, 1 the right one. setValue() neither limits the value nor emits an event.
    double value();
    void setValue(double value);
    // How far the knob may go beyond each end.
    double boundOffset() const { return boundOffset_; }
    void setBoundOffset(double pixels);

    void dispose() override;

protected:
    void configChildren() override;

private:
    // Where the knob's left edge may be.
    Rect range() const;
    void grab() { drag_->start(*btn_, range()); }
    void showFill();
    void dragged();

    Ref<Button> btn_;
    Ref<Image> track_;
    const Ref<Shape> mask_ = create<Shape>();
    double value_ = 0;
    double boundOffset_ = 0;
    const Ref<StageDrag> drag_ = create<StageDrag>([this] { dragged(); });
};

} // namespace skin
