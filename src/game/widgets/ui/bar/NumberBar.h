#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/widgets/ui/button/buttons.h"

class BaseMovieWrapper;

namespace ui {

// The DataEvents of a NumberBar.
namespace NumberBarEvent {
// Emitted after a press that changed the value, and after everything that is typed.
inline constexpr std::string_view VALUE_CHANGED = "NumBarEvent_ValueChanged";
// Emitted after every press, and when typing went past a limit. The data is {type, isLimit}: type 1 is upwards, 2
// downwards; isLimit is true when the limit kept the value from changing.
inline constexpr std::string_view CLICK_BTN = "ClickBtn";
} // namespace NumberBarEvent

// A number between a minus and a plus button.
class NumberBar : public Container, public virtual IDispose {
public:
    explicit NumberBar(double bgWidth = 27, int maxChars = 2, int minNum = 0, int maxNum = 99, int defaultValue = 0,
                       int stepValue = 1);
    ~NumberBar() override;

    // setValue() neither limits the value nor emits an event.
    int value() const;
    void setValue(int value) { field_->setText(std::to_string(value)); }
    int maxChars() const { return field_->maxChars(); }
    void setMaxChars(int count) { field_->setMaxChars(count); }
    // Whether the number can be typed.
    void setIsInputType(bool input);

    // setSize() is the size with the buttons, setBgSize() that of the frame alone.
    void setSize(double width, double height);
    void setBgSize(double width, double height);
    void setFormat(const TextFormat& format);
    // Lays out the parts at once.
    void invalidate();
    // Stays in its parent: the owner removes it.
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
