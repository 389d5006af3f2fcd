#pragma once

#include "runtime/controls/Pressable.h"
#include "runtime/text/TextField.h"

#include <array>

namespace rt {

enum class ScrollDirection : uint8_t { vertical, horizontal };

// The class of ev::scroll, which scroll bars and scrolled controls emit.
class ScrollEvent : public Event {
public:
    ScrollEvent(ScrollDirection direction, double delta, double position)
        : Event(ev::scroll), direction(direction), delta(delta), position(position)
    {
    }
    ScrollDirection direction;
    double delta;
    double position;
};

// A bar of two arrows, a track and a thumb, 15 px wide. Pictures: "upArrow", "downArrow", "track", "thumb", each also
// for a single state ("thumb.over"). A horizontal bar is the upright one mirrored about its diagonal, so its up arrow
// points left.
class ScrollBar : public Control {
public:
    ScrollDirection direction() const { return direction_; }
    void setDirection(ScrollDirection direction);

    // `visible` units show at a time, and the position goes from `lowest` to `highest`.
    void setRange(double visible, double lowest, double highest);
    double lowest() const { return lowest_; }
    double highest() const { return highest_; }
    double position() const { return position_; }
    // A position out of range is brought into it. A change emits ev::scroll.
    void setPosition(double position);
    // Scrolls by turns of the wheel, or by whatever else comes in steps. Positive steps go up.
    void scrollBySteps(double steps) { setPosition(position_ - steps * lineStep); }

    double lineStep = 10;
    double pageStep = 0; // 0: as much as is visible

    // Scrolls the text field, and follows it when its text scrolls or changes. Setting none lets go of it.
    void setTarget(TextField* field);
    TextField* target() const { return target_.get(); }
    // Call this after the program has changed the field.
    void readRange();

    // The parts may be placed and sized, as in the upright bar. The down arrow then goes to the end, the track reaches
    // up to it, and the range decides the thumb's length.
    PartButton& upArrow() const { return *upArrow_; }
    PartButton& downArrow() const { return *downArrow_; }
    PartButton& track() const { return *track_; }
    PartButton& thumb() const { return *thumb_; }

    void setSize(double width, double height) override;
    void setEnabled(bool enabled) override;

    static constexpr double standardWidth = 15;
    static ControlClass& classStyles();
    const ControlClass& styleClass() const override { return classStyles(); }

protected:
    void configUI() override;
    void draw() override;
    // Lays out the parts after a change of size or range.
    virtual void drawLayout();

private:
    bool upright() const { return direction_ == ScrollDirection::vertical; }
    double thickness() const { return upright() ? width() : height(); }
    double length() const { return upright() ? height() : width(); }
    double pointerAlong() const { return parts_->pointer().y; }
    std::array<PartButton*, 4> buttons() const
    {
        return {upArrow_.get(), downArrow_.get(), track_.get(), thumb_.get()};
    }

    void enableParts();
    void placeThumb();
    void scrollPage();
    void grabThumb();
    void dragThumb();
    void releaseThumb();
    void wheelTurned(PointerEvent& event);

    Ref<Container> parts_;
    Ref<PartButton> upArrow_;
    Ref<PartButton> downArrow_;
    Ref<PartButton> track_;
    Ref<PartButton> thumb_;

    ScrollDirection direction_ = ScrollDirection::vertical;
    double visible_ = 10;
    double lowest_ = 0;
    double highest_ = 0;
    double position_ = 0;
    double grip_ = 0; // where the pointer has grabbed the thumb, counted from its top
    Weak<TextField> target_;
};

} // namespace rt
