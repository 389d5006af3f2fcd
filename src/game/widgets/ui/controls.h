#pragma once

#include "game/core/common/game.h"
#include "runtime/controls/ComboBox.h"
#include "runtime/controls/Toggle.h"

// Standard controls in the library's look.
namespace ui {

// A check box, always 20 pixels high.
class MCheckBox : public CheckBox, public virtual IDispose {
public:
    void setSize(double width, double height) override;
    // The colour shows while the box is enabled.
    void setLabelColor(uint32_t color);
    void setLabelFormat(const TextFormat& format) { setStyle("textFormat", format); }
    // When false, no click listener of the box is called.
    bool clickEnabled() const { return clickEnabled_; }
    void setClickEnabled(bool enabled);
    // Does nothing: the owner removes the box from its parent.
    void dispose() override {}

protected:
    void configUI() override;

private:
    void swallow(Event& event) { event.stopNow(); }

    bool clickEnabled_ = true;
};

// A combo box of 156 × 24 pixels. It looks the same with and without the focus.
class MComboBox : public ComboBox, public virtual IDispose {
public:
    explicit MComboBox(bool editable = false) : startsEditable_(editable) {}
    void init() override;
    void dispose() override;

protected:
    virtual void initStyle();
    // Returns the game layer that the box is on, so that a higher layer covers both the box and its list.
    Container* listLayer() const override;
    void drawText() override;
    void focusGained(FocusEvent&) override {}
    void focusLost(FocusEvent&) override {}

private:
    bool startsEditable_;
};

// Lines of text, with scroll bars where they are needed. Emits a bubbling "change" after the user's edits, and
// ev::scroll for the wheel.
class MTextArea : public Control, public virtual IDispose {
public:
    // The format that new text areas start with. A change doesn't reach areas that exist already.
    static TextFormat& DEFAULT_TEXTFORMAT();

    const std::string& text() const { return textField->text(); }
    void setText(std::string_view text);
    std::string htmlText() const { return textField->htmlText(); }
    void setHtmlText(std::string_view html);
    void appendText(std::string_view text);
    // The format is kept until the text or the area's state changes next. Then all of the text gets it.
    void setTextFormat(TextFormat format) { format_ = std::move(format); }

    bool editable() const { return editable_; }
    void setEditable(bool editable);
    bool wordWrap() const { return wordWrap_; }
    void setWordWrap(bool wrap);
    void setEnabled(bool enabled) override;

    ScrollPolicy horizontalScrollPolicy() const { return horizontalPolicy_; }
    void setHorizontalScrollPolicy(ScrollPolicy policy);
    ScrollPolicy verticalScrollPolicy() const { return verticalPolicy_; }
    void setVerticalScrollPolicy(ScrollPolicy policy);
    // These return nullptr until the bar is first needed.
    ScrollBar* horizontalScrollBar() const { return horizontalBar_.get(); }
    ScrollBar* verticalScrollBar() const { return verticalBar_.get(); }

    // Horizontal positions are pixels, vertical ones are lines, counted from 1.
    int horizontalScrollPosition() const { return textField->scrollH(); }
    void setHorizontalScrollPosition(int pixels);
    int verticalScrollPosition() const { return textField->scrollV(); }
    void setVerticalScrollPosition(int line);
    int maxHorizontalScrollPosition() const { return textField->maxScrollH(); }
    int maxVerticalScrollPosition() const { return textField->maxScrollV(); }
    double textWidth();
    double textHeight();

    void dispose() override;

    const Ref<TextField> textField = create<TextField>();

protected:
    void configUI() override;
    void draw() override;

private:
    void textChanged();
    void showState();
    void drawLayout();
    void showBar(Ref<ScrollBar>& bar, ScrollDirection direction, bool needed, const Rect& area);
    void edited(Event& event);
    void wheelTurned(PointerEvent& event);

    TextFormat format_ = DEFAULT_TEXTFORMAT();
    ScrollPolicy horizontalPolicy_ = ScrollPolicy::automatic;
    ScrollPolicy verticalPolicy_ = ScrollPolicy::automatic;
    Ref<ScrollBar> horizontalBar_;
    Ref<ScrollBar> verticalBar_;
    bool editable_ = true;
    bool wordWrap_ = true;
};

} // namespace ui
