#pragma once

#include "runtime/controls/Style.h"
#include "runtime/display/Container.h"

namespace rt {

class TextField;

// Base of the standard control set, and of the widgets that extend it. A change only marks what is to be drawn anew;
// one draw() for all marks follows in the frame's pass, before the stage is drawn.
//
// A subclass builds its children in configUI(), draws in draw(), and ends draw() with the base's. A class with looks of
// its own has a static classStyles() and gives it from styleClass().
class Control : public Container {
public:
    Control();
    ~Control() override;
    void init() override;

    // Marks what has changed. Kinds are "size", "state", "styles", "data", "selected" and whatever texts a widget
    // takes. Without `ask` the mark waits for a draw that something else brings. Off the stage all marks wait.
    void invalidate(std::string_view kind = "all", bool ask = true);
    // True for every kind once "all" is marked.
    bool isInvalid(std::string_view kind) const;
    void dropMarks() { marks_.clear(); }
    // Draws at once, also off the stage.
    void drawNow() { draw(); }

    // Moves the control to the nearest whole pixel.
    using Container::move;
    void move(double x, double y) override;
    // Sets the size by which the control is drawn. It is 0 × 0 at first, whatever the children measure.
    virtual void setSize(double width, double height);
    double width() const override { return width_; }
    void setWidth(double width) override { setSize(width, height_); }
    double height() const override { return height_; }
    void setHeight(double height) override { setSize(width_, height); }
    Rect boundsThrough(const Matrix& matrix) const override;

    bool enabled() const { return enabled_; }
    virtual void setEnabled(bool enabled);
    // Whether a click gives the control the focus.
    bool focusEnabled() const { return focusEnabled_; }
    void setFocusEnabled(bool enabled) { focusEnabled_ = enabled; }
    bool takesFocus() const override { return enabled_ && focusEnabled_; }

    // Returns the control's own style, else that of its class, else nullptr.
    const Style* findStyle(std::string_view name) const;
    // Returns a style of none for a name that nobody knows.
    Style style(std::string_view name) const;
    void setStyle(std::string_view name, Style style);
    // Goes back to the class's style.
    void clearStyle(std::string_view name);
    const Styles& ownStyles() const { return styles_; }

    static ControlClass& classStyles();
    virtual const ControlClass& styleClass() const { return classStyles(); }
    // Later changes of the class's looks no longer reach this control. May be called again.
    void leaveRegistry();

protected:
    virtual void configUI() {}
    // Formats a line of text by "textFormat" or "disabledTextFormat" and centres it between the two edges, with
    // "textPadding" on each side.
    void drawLine(TextField& field, double left, double right);
    // Draws the control and clears all marks.
    virtual void draw();

private:
    friend class ControlClass;

    static void pass();
    void ask();
    void drawMarked();

    double width_ = 0;
    double height_ = 0;
    std::vector<std::string> marks_;
    Styles styles_;
    bool asked_ = false;
    bool enabled_ = true;
    bool focusEnabled_ = true;
};

} // namespace rt
