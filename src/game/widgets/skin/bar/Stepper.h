#pragma once

#include "game/widgets/skin/Button.h"

namespace skin {

// A number between two limits, in steps. Parts: "txt", "prevBtn", "nextBtn", and maybe "firstBtn" and "lastBtn". Emits
// "change" when the player has changed the number. A click on the next button emits "added" first, even at the limit.
class Stepper : public Container {
public:
    static constexpr int MAX_NUM = 99;
    static constexpr std::string_view ADDED = "added";

    // setValue() rounds to the nearest step and to one decimal, then keeps to the limits.
    // While the number can be typed, value() reads the text, and returns not-a-number when that holds more than a
    // number, as with "v/m".
    double value() const;
    void setValue(double value);
    double minimum() const { return minimum_; }
    void setMinimum(double minimum);
    double maximum() const { return maximum_; }
    void setMaximum(double maximum);
    double step = 1; // above 0
    // "v" stands for the value and "m" for the maximum, with leading zeros up to as many digits as there are letters.
    std::string formatter = "v/m";

    bool editable() const { return editable_; }
    void setEditable(bool editable);
    void setTxtVisible(bool visible) { txt_->setVisible(visible); }
    void setEnabled(bool enabled) override;

    void addBtnEventListener();
    void removeBtnEventListener();

protected:
    void configChildren() override;

private:
    double valid(double number) const;
    std::string shown() const;
    std::vector<Button*> buttons() const;
    void enableButtons();
    void pressed(Event& event);
    void focused();
    void edited(Event& event);
    void keyReleased();

    Ref<Label> txt_;
    Ref<Button> prevBtn_;
    Ref<Button> nextBtn_;
    Ref<Button> firstBtn_;
    Ref<Button> lastBtn_;
    double minimum_ = 1;
    double maximum_ = 10;
    double value_ = 0;
    double oldValue_ = 0; // the value before the player's present change
    bool editable_ = false;
};

} // namespace skin
