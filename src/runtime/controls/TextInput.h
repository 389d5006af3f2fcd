#pragma once

#include "runtime/controls/Pressable.h"
#include "runtime/text/TextField.h"

namespace rt {

// A line for typing, 100 × 22. The "change" of its text field bubbles through it. Picture: "background".
class TextInput : public Control {
public:
    const std::string& text() const { return field_->text(); }
    void setText(std::string_view text);
    TextField& textField() const { return *field_; }
    void setEnabled(bool enabled) override;

    static ControlClass& classStyles();
    const ControlClass& styleClass() const override { return classStyles(); }

protected:
    void configUI() override;
    void draw() override;

private:
    void passFocusOn(FocusEvent& event);

    Ref<Skin> background_;
    Ref<TextField> field_;
};

} // namespace rt
