#pragma once

#include "runtime/controls/Pressable.h"
#include "runtime/text/TextField.h"

#include <array>

namespace rt {

enum class ScrollDirection : uint8_t { vertical, horizontal };

// ev::scroll of bars and what they scroll.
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

// Two arrows, a track and a thumb, 15 px wide. Pictures: "upArrow", "downArrow", "track", "thumb", each also for one
// state alone ("thumb.over"). Lying, a bar is the upright one mirrored about its diagonal: its up arrow points left.
class ScrollBar : public Control {
public:
    ScrollDirection direction() const { return direction_; }
    void setDirection(ScrollDirection direction);

    // Of `visible` units at a time, positions go from `lowest` to `highest`.
    void setRange(double visible, double lowest, double highest);
    double lowest() const { return lowest_; }
    double highest() const { return highest_; }
    double position() const { return position_; }
    // Brought into range. A change emits ev::scroll.
    void setPosition(double position);
    // By turns of the wheel, or whatever else comes in steps; positive is up.
    void scrollBySteps(double steps) { setPosition(position_ - steps * lineStep); }

    double lineStep = 10;
    double pageStep = 0; // 0: as much as is visible

    // Scrolls the field, and follows it when its text scrolls or changes. None lets go of it.
    void setTarget(TextField* field);
    TextField* target() const { return target_.get(); }
    // After the program has changed the field.
    void readRange();

    // May be placed and sized, as in the upright bar. The down arrow then goes to the end, the track reaches up to it,
    // and the thumb's length follows from the range.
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
    // Of the parts, after a change of size or range.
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
    double grip_ = 0; // where the thumb was grabbed, from its top
    Weak<TextField> target_;
};

} // namespace rt
