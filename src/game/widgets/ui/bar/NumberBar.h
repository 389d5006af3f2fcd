#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/widgets/ui/button/buttons.h"

class BaseMovieWrapper;

namespace ui {

// Of DataEvents.
namespace NumberBarEvent {
// After a press that changed the value, and after all typing.
inline constexpr std::string_view VALUE_CHANGED = "NumBarEvent_ValueChanged";
// After every press, and when typing passed a limit: {type, isLimit}. Type 1 is upwards, 2 downwards.
inline constexpr std::string_view CLICK_BTN = "ClickBtn";
} // namespace NumberBarEvent

// A number between a minus and a plus button.
class NumberBar : public Container, public virtual IDispose {
public:
    explicit NumberBar(double bgWidth = 27, int maxChars = 2, int minNum = 0, int maxNum = 99, int defaultValue = 0,
                       int stepValue = 1);
    ~NumberBar() override;

    // Written it isn't limited, and tells nobody.
    int value() const;
    void setValue(int value) { field_->setText(std::to_string(value)); }
    int maxChars() const { return field_->maxChars(); }
    void setMaxChars(int count) { field_->setMaxChars(count); }
    // Whether the number can be typed.
    void setIsInputType(bool input);

    // With the buttons, and of the frame alone.
    void setSize(double width, double height);
    void setBgSize(double width, double height);
    void setFormat(const TextFormat& format);
    // Lays it out, at once.
    void invalidate();
    // Its owner takes it away.
    void dispose() override;

    int stepValue;
    int minNum;
    int maxNum;

private:
    void pressed(Event& event);
    void typed();
    void tell(bool upwards, bool isLimit);

    Ref<MCacheStep1Btn> minus_;
    Ref<MCacheStep1Btn> plus_;
    Ref<BaseMovieWrapper> frame_;
    Ref<TextField> field_;
    Point frameSize_;
};

} // namespace ui
