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

// Its image and its label follow the pointer, by the names of ButtonState. For a state that the image lacks the
// button makes up a look: a glow under the pointer, a shift by one pixel while pressed, grey when disabled.
class Button : public Container {
public:
    Button();

    static const Filters& disabledFilter();
    static const Filters& overFilter();

    void setEnabled(bool enabled) override;
    // Grey, but it still takes the pointer: its clicks can tell why it is of no use now.
    bool pseudoDisabled() const { return pseudoDisabled_; }
    void setPseudoDisabled(bool grey);
    // True: no looks are made up.
    bool useButtonDefaultStyle = false;

    Label* label() const { return label_.get(); }
    // Marked up.
    void setLabelContent(std::string content);

    // Of the image.
    void setWidth(double width) override;
    void setHeight(double height) override;

protected:
    const std::string& state() const { return state_; }
    void setState(std::string_view state);
    // The pointer did what leads to that state.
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

// Can be selected, and then looks so whatever the pointer does. On its own a click selects and deselects it, with
// "change"; in a group the group sees to that.
class RadioButton : public Button {
public:
    RadioButton();

    bool selected() const { return selected_; }
    void setSelected(bool selected);
    void setEnabled(bool enabled) override;

    bool selectEnable = true;
    int index = 0; // in its group
    Value data;    // the caller's

protected:
    void follow(std::string_view state) override;

private:
    void clicked();

    bool selected_ = false;
};

// Its radio buttons are one choice: tabs, option boxes. "change" after a click has changed it. Index 0, the choice at
// first, is the last one of the layout.
class RadioButtonGroup : public Collection {
public:
    // A click on a button that is only pseudo-disabled.
    static constexpr std::string_view PSEUDO_DISABLED_CLICK = "pseudoDisabledClick";

    // No event, and the buttons stay as they lie.
    RadioButton* selection() const { return selection_.get(); }
    void setSelection(RadioButton* button);
    // −1 when there is none. Throws Error for a button that isn't there. No event.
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
