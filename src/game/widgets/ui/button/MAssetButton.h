#pragma once

#include "game/widgets/ui/MSprite.h"
#include "runtime/text/TextField.h"

namespace ui {

// A button made of a clip, which is drawn once into a sheet, with a label in the middle. It glows under the pointer and
// shifts by a pixel while pressed. Owners listen to ev::click.
class MAssetButton : public MSprite {
public:
    using Label = std::optional<std::string_view>; // std::nullopt makes a button without a text field

    // The source is a Clip or a Class that makes one; create() throws Error for anything else. A width or height of −1
    // is the clip's own.
    explicit MAssetButton(Ref<Object> source, Label label = "", double width = -1, double height = -1,
                          double xScale = 1, double yScale = 1, std::optional<Rect> scale9Grid = {});
    // Calls createAsset(), createLabel() and initEvent().
    void init() override;

    TextField* labelField() const { return label_.get(); }
    virtual void setLabel(std::string_view label);
    void setLabelColor(uint32_t color);
    // Moves the label away from the middle. Counts from the next change of the label on.
    void setLabelXYoffset(int x, int y);
    // An object that lies over the button.
    DisplayObject* labelObj() const { return labelObj_.get(); }
    void setLabelObj(Ref<DisplayObject> object, bool centre = true);

    static const Filters& overFilter();
    void setOverFilter(Filters filters) { overFilter_ = std::move(filters); }

    // enabled, clickEnable and pseudoDisabled can each make the button grey; the last change decides how it looks.
    // A disabled button lets the pointer through.
    bool enabled() const { return enabled_; }
    void setEnabled(bool enabled);
    // Only changes the look: clicks still arrive, and the owner must ask clickEnable() to refuse them.
    bool clickEnable() const { return clickEnable_; }
    void setClickEnable(bool enabled);
    // A pseudo-disabled button neither glows nor shifts, but its clicks can tell why it is of no use now.
    bool pseudoDisabled() const { return pseudoDisabled_; }
    void setPseudoDisabled(bool grey);

    void dispose() override;

protected:
    virtual Ref<DisplayObject> createAsset();
    virtual Ref<TextField> createLabel(std::string_view text);
    virtual void initEvent();
    virtual void removeEvent();

    virtual void overHandler();
    virtual void outHandler();
    virtual void downHandler();
    virtual void upHandler();

    // Shows a frame of the button's movie or clip, counted from 1.
    void showFrame(int frame);
    void centreLabel();
    // Gives the label a format and filters, and centres it again.
    void styleLabel(const TextFormat& format, Filters filters);

    Ref<Object> source_;
    Ref<DisplayObject> asset_;
    Ref<TextField> label_;
    int labelXOffset_ = 0;
    int labelYOffset_ = 0;
    bool released_ = true;

private:
    void showGrey(bool grey);
    void stopWaiting();

    std::optional<std::string> firstLabel_;
    Point sourceSize_;
    Point sourceScale_;
    std::optional<Rect> scale9Grid_;
    Ref<DisplayObject> labelObj_;
    Filters overFilter_ = overFilter();
    Weak<Dispatcher> pressedOn_; // the stage, during a press
    bool enabled_ = true;
    bool clickEnable_ = true;
    bool pseudoDisabled_ = false;
};

struct ISelectable {
    virtual ~ISelectable() = default;
    virtual bool selected() const = 0;
    virtual void setSelected(bool selected) = 0;
};

// A button that can be selected. Frame 1 shows it unselected, frame 2 selected. A click selects it before the owner
// hears of the click; with `clickCancel` the next click deselects it.
class MSelectButton : public MAssetButton, public ISelectable {
public:
    static const TextFormat SELECTED_TEXTFORMAT;
    static const TextFormat UNSELECTED_TEXTFORMAT;

    explicit MSelectButton(Ref<Object> source, Label label = "", double width = -1, double height = -1,
                           double xScale = 1, double yScale = 1, std::optional<Rect> scale9Grid = {},
                           bool clickCancel = false);
    void init() override;

    // A change shows with the next frame, but the first setSelected() shows at once.
    bool selected() const override { return selected_; }
    void setSelected(bool selected) override;
    void setLabel(std::string_view label) override;
    // Shows the state at once, with the formats and filters below.
    virtual void updateStyle();
    // Returns a movie or a clip.
    DisplayObject* assetWrap() const { return asset_.get(); }

    TextFormat selectedTextformat = SELECTED_TEXTFORMAT;
    TextFormat unselectedTextformat = UNSELECTED_TEXTFORMAT;
    Filters selectedFilter;
    Filters unselectedFilter;

protected:
    void initEvent() override;
    void removeEvent() override;
    void draw() override;
    virtual void drawSelected() { updateStyle(); }
    virtual void clickHandler() { setSelected(!(clickCancel_ && selected_)); }

private:
    bool clickCancel_;
    bool selected_ = false;
    bool assigned_ = false;
};

// A select button that doesn't answer the pointer: its owner selects it.
class MTabButton : public MSelectButton {
public:
    using MSelectButton::MSelectButton;

protected:
    void initEvent() override {}
};

// A button that shows frame 2 under the pointer and frame 3 while pressed.
class ClipStateButton : public MTabButton {
public:
    using MTabButton::MTabButton;

protected:
    void initEvent() override { MAssetButton::initEvent(); } // NOLINT(bugprone-parent-virtual-call): without clicks
    void overHandler() override { showFrame(2); }
    void outHandler() override { showFrame(1); }
    void downHandler() override { showFrame(3); }
    void upHandler() override { showFrame(2); }
};

// A button whose movie plays under the pointer.
class MMCButton : public ClipStateButton {
public:
    explicit MMCButton(Ref<Object> source) : ClipStateButton(std::move(source)) {}

protected:
    void overHandler() override;
    void downHandler() override;
    void upHandler() override;
};

} // namespace ui
