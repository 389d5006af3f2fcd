#pragma once

#include "game/widgets/skin/Image.h"
#include "game/widgets/skin/Label.h"

namespace skin {

namespace ButtonState {

inline constexpr std::string_view STATE_NORMAL = "normal";
inline constexpr std::string_view STATE_OVER = "over";
inline constexpr std::string_view STATE_DOWN = "down";
inline constexpr std::string_view STATE_DISABLE = "disable";
inline constexpr std::string_view STATE_SELECT = "select";

} // namespace ButtonState

// A button whose image and label change with the pointer. ButtonState has the names of the states. For a state that the
// image lacks the button makes up a look: a glow under the pointer, a shift by one pixel while pressed, grey when
// disabled.
class Button : public Container {
public:
    Button();

    static const Filters& disabledFilter();
    static const Filters& overFilter();

    void setEnabled(bool enabled) override;
    // A pseudo-disabled button is grey but still takes the pointer, so that a click can tell why it is of no use now.
    bool pseudoDisabled() const { return pseudoDisabled_; }
    void setPseudoDisabled(bool grey);
    // When true, the button makes up no looks for states that its image lacks.
    bool useButtonDefaultStyle = false;

    Label* label() const { return label_.get(); }
    // `content` is marked up.
    void setLabelContent(std::string content);

    // Resizes the image.
    void setWidth(double width) override;
    void setHeight(double height) override;

protected:
    const std::string& state() const { return state_; }
    void setState(std::string_view state);
    // Called when the pointer has done something that leads to `state`.
    virtual void follow(std::string_view state);
    void configChildren() override;
    Image* image() const { return image_.get(); }

private:
    void shift(int pixels);

    Ref<Image> image_;
    Ref<Label> label_;
    std::string state_{ButtonState::STATE_NORMAL};
    bool shifted_ = false;
    bool pseudoDisabled_ = false;
};

// A button that can be selected, and keeps that look whatever the pointer does. On its own, a click selects or
// deselects it and emits "change"; in a RadioButtonGroup the group does the selecting.
class RadioButton : public Button {
public:
    RadioButton();

    bool selected() const { return selected_; }
    void setSelected(bool selected);
    void setEnabled(bool enabled) override;

    bool selectEnable = true;
    int index = 0; // position in its group
    Value data;    // free for the caller

protected:
    void follow(std::string_view state) override;

private:
    void clicked();

    bool selected_ = false;
};

// A group of radio buttons, such as tabs or option boxes, of which one is selected. Emits "change" after a click has
// changed the selection. Index 0, which is selected at first, is the last button of the layout.
class RadioButtonGroup : public Collection {
public:
    static constexpr std::string_view PSEUDO_DISABLED_CLICK = "pseudoDisabledClick";

    // setSelection() emits no event, and doesn't raise the button above the others.
    RadioButton* selection() const { return selection_.get(); }
    void setSelection(RadioButton* button);
    // selectIndex() returns −1 when no button is selected.
    // setSelectIndex() emits no event, and throws Error for an index without a button.
    int selectIndex() const;
    void setSelectIndex(int index);

    void setEnabled(bool enabled) override;

protected:
    void configChildren() override;
    void joined(DisplayObject* child) override;
    void left(DisplayObject* child) override;

private:
    void number();
    void clicked(Event& event);
    void stack();

    std::vector<Ref<RadioButton>> buttons_; // in the order of adding
    Ref<RadioButton> selection_;
};

} // namespace skin
