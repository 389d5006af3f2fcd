#pragma once

#include "game/widgets/skin/Image.h"
#include "game/widgets/skin/Label.h"

namespace skin {

// Shows a share of the picture "EXPProgress". A text on it, "EXPTxt", is optional; without it, call only progress() and
// setProgress().
class ProgressBar : public Container {
public:
    // The progress in percent. setProgress() limits it to 0 to 100.
    double progress() const { return shown_ / fullWidth_ * 100; }
    void setProgress(double percent);

    Label* label() const { return label_.get(); }
    virtual void setText(std::string_view text) { label_->setText(text); }
    virtual void setHtmlText(std::string_view markup) { label_->setHtmlText(markup); }
    uint32_t textColor() const { return label_->textColor(); }
    void setTextColor(uint32_t color) { label_->setTextColor(color); }
    // Returns the text's colour in the layout.
    uint32_t textColorOriginal() const { return originalColor_; }

protected:
    void configChildren() override;

private:
    void show(double width);

    Ref<Image> fill_;
    Ref<Label> label_;
    const Ref<Shape> clip_ = create<Shape>();
    int fullWidth_ = 0;
    double shown_ = 0;
    uint32_t originalColor_ = 0;
};

// A progress bar with a description, "EXPdescribe", in front of its text. The two are centred together.
class FormatProgeressBar : public ProgressBar {
public:
    void setText(std::string_view text) override;
    void setHtmlText(std::string_view markup) override;
    void enableDesLabel(bool shown);

protected:
    void configChildren() override;

private:
    void place();

    Ref<Label> description_;
};

} // namespace skin
