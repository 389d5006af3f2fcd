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

    // Kinds are "size", "state", "styles", "data", "selected" and whatever texts a widget takes. Without `ask` the mark
    // waits for the next draw that something else brings. Off the stage all marks wait.
    void invalidate(std::string_view kind = "all", bool ask = true);
    // True for every kind after "all".
    bool isInvalid(std::string_view kind) const;
    void dropMarks() { marks_.clear(); }
    // Anywhere, at once.
    void drawNow() { draw(); }

    // To the nearest whole pixel.
    using Container::move;
    void move(double x, double y) override;
    // The size is nominal: 0 × 0 until set, whatever the children measure.
    virtual void setSize(double width, double height);
    double width() const override { return width_; }
    void setWidth(double width) override { setSize(width, height_); }
    double height() const override { return height_; }
    void setHeight(double height) override { setSize(width_, height); }
    Rect boundsThrough(const Matrix& matrix) const override;

    bool enabled() const { return enabled_; }
    virtual void setEnabled(bool enabled);
    // Whether a click gives it the focus.
    bool focusEnabled() const { return focusEnabled_; }
    void setFocusEnabled(bool enabled) { focusEnabled_ = enabled; }
    bool takesFocus() const override { return enabled_ && focusEnabled_; }

    // The control's own, else its class's.
    const Style* findStyle(std::string_view name) const;
    // None for a name that nobody knows.
    Style style(std::string_view name) const;
    void setStyle(std::string_view name, Style style);
    // Back to the class's.
    void clearStyle(std::string_view name);
    const Styles& ownStyles() const { return styles_; }

    static ControlClass& classStyles();
    virtual const ControlClass& styleClass() const { return classStyles(); }
    // Later changes of its class's looks no longer reach it. May be repeated.
    void leaveRegistry();

protected:
    virtual void configUI() {}
    // Formats a line of text by "textFormat" or "disabledTextFormat", and centres it between those edges, each
    // "textPadding" away.
    void drawLine(TextField& field, double left, double right);
    // Clears the marks.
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
