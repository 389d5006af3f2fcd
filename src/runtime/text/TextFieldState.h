#pragma once

#include "runtime/display/Painter.h"
#include "runtime/host/loop.h"
#include "runtime/input/events.h"
#include "runtime/text/Layout.h"
#include "runtime/text/TextField.h"

namespace rt {

// What a field holds, and where it lies in its box.
struct TextField::State {
    static constexpr double margin = 2;

    State();

    bool holds(int from, int to) const { return from >= 0 && from < to && to <= length; }
    // The runs that show: those of the style sheet when there is one.
    const TextRuns& shown() const { return sheet ? sheetRuns : runs; }
    const TextRun& runAt(int position) const;
    void readSheet();
    // Replaces the text in [from, to). The new text looks like what stands before it.
    void replace(int from, int to, std::string_view with);

    const Layout& layout() const;
    // Gives the box the text's size if it follows the text.
    void fit() const;
    double roomX() const { return std::max(0.0, width - 2 * margin); }
    double wrapWidth() const { return wordWrap ? roomX() : Layout::noWrap; }
    double roomY() const { return std::max(0.0, height - 2 * margin); }
    int maxScrollV() const;
    int maxScrollH() const;
    double left(const Layout::Line& line) const;
    double top(const Layout::Line& line) const;
    // Where the cell lies, without the leading. For the text's end, where the caret lies.
    Rect box(size_t cell) const;
    // The line at this height, or the nearest one.
    size_t lineAt(double y) const;
    void drawLine(cairo_t* picture, const Layout::Line& line) const;

    std::string text;
    int length = 0;
    TextRuns runs;
    TextFormat defaultFormat;
    std::string markup;  // as it was set; "" once the text was edited
    bool marked = false; // the text was set as markup
    bool fresh = true;   // nobody has changed text and formats since the text was set
    std::optional<StyleSheet> sheet;
    TextRuns sheetRuns;

    // Laid out when somebody asks for it.
    mutable std::optional<Layout> laid;
    mutable double width = 100;
    mutable double height = 100;
    AutoSize autoSize = AutoSize::none;
    bool wordWrap = false;

    bool border = false;
    bool background = false;
    uint32_t borderColor = 0;
    uint32_t backgroundColor = 0xFFFFFF;
    KeptPicture picture;

    bool input = false;
    bool selectable = true;
    bool multiline = false;
    bool password = false;
    bool wheelEnabled = true;
    int maxChars = 0;
    std::optional<std::string> restrict;
    int scrollV = 1;
    int scrollH = 0;
    std::unique_ptr<Editor> editor;
};

// Keeps caret and selection, and does what keys and pointer ask for.
class TextField::Editor {
public:
    explicit Editor(TextField& field);
    ~Editor();

    int begin() const { return std::min(anchor_, caret_); }
    int end() const { return std::max(anchor_, caret_); }
    int caret() const { return caret_; }
    // Positions outside the text become its nearest end.
    void select(int from, int to);
    void replace(std::string_view text);
    void type(std::string_view text);

    // Selection and caret show only while the field has the focus.
    bool focused() const { return focused_; }
    void focus(bool focused);
    bool caretShows() const { return caretShows_; }
    Rect caretBox() const;

private:
    void press(const PointerEvent& event);
    void key(const KeyEvent& event);
    void command(int letter);
    void blink();

    // Replaces the selection on behalf of the user.
    void edit(std::string_view text);
    void remove(int direction, bool word);
    std::string allowed(std::string_view text) const;

    void moveTo(int position, bool selecting);
    void moveLine(int direction, bool selecting);
    void reveal();
    int beside(int direction, bool word) const;
    std::u16string readable() const;
    int lineEnd(const Layout::Line& line) const;
    int positionIn(size_t line, double x) const;
    int positionAt(Point own) const { return positionIn(state_.lineAt(own.y), own.x); }
    int positionOf(size_t cell) const;
    size_t cellAt(int position) const;

    TextField& field_;
    State& state_;
    int anchor_ = 0;
    int caret_ = 0;
    std::optional<double> column_; // where the caret wants to be while it goes up and down
    int64_t pressedAt_ = -1000;
    bool focused_ = false;
    bool caretShows_ = false;
    TimerId blinking_ = 0;
};

} // namespace rt
