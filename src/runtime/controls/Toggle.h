#pragma once

#include "runtime/controls/Pressable.h"
#include "runtime/text/TextField.h"

namespace rt {

// The base of check boxes and radio buttons: a mark with a label beside it, at first 100 × 22 px. Pictures: "box",
// "selectedBox". A click changes the mark before the click's listeners run, and then emits "change".
class Toggle : public Pressable {
public:
    bool selected() const { return selected_; }
    virtual void setSelected(bool selected);
    const std::string& label() const { return label_->text(); }
    void setLabel(std::string_view label);
    TextField& labelField() const { return *label_; }

protected:
    Toggle(PlainLook plain, PlainLook plainSelected) : plain_(plain), plainSelected_(plainSelected) {}

    void configUI() override;
    void draw() override;
    virtual void toggle() { setSelected(!selected_); }

private:
    void clicked();

    PlainLook plain_;
    PlainLook plainSelected_;
    Ref<Skin> mark_;
    Ref<TextField> label_;
    bool selected_ = false;
};

class CheckBox : public Toggle {
public:
    CheckBox() : Toggle(plain::checkBox, plain::checkedBox) {}

    static ControlClass& classStyles();
    const ControlClass& styleClass() const override { return classStyles(); }
};

// A button of a group: selecting one takes the mark from the others of the same group in the same parent.
class RadioButton : public Toggle {
public:
    RadioButton() : Toggle(plain::radio, plain::chosenRadio) {}

    void setSelected(bool selected) override;
    std::string group;

    static ControlClass& classStyles();
    const ControlClass& styleClass() const override { return classStyles(); }

protected:
    void toggle() override { setSelected(true); }
};

} // namespace rt
