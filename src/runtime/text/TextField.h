#pragma once

#include "runtime/display/DisplayObject.h"
#include "runtime/text/TextFormat.h"

#include <memory>

namespace rt {

class Class;
class PointerEvent;
struct TextRun;
using TextRuns = std::vector<TextRun>;

// Text, shown or typed. A new field is 100 × 100, one line, no wrapping, selectable, takes pointer and wheel. 2 px stay
// free on every side. Positions and lengths count UTF-16 code units.
//
// Emits "change" after the user's edits only, ev::textInput (refusable) before typed or pasted text enters, ev::link
// with a clicked link's text, and ev::scroll.
class TextField : public DisplayObject {
public:
    TextField();
    ~TextField() override;

    // Exactly as given. Drops all formats but the default one.
    const std::string& text() const;
    void setText(std::string_view text);
    // "" for a plain text.
    std::string htmlText() const;
    void setHtmlText(std::string_view markup);
    int length() const;

    // Rules text set later.
    const TextFormat& defaultFormat() const;
    void setDefaultFormat(const TextFormat& format);
    // Changes what is there now, in [from, to); false for a range outside the text.
    bool applyFormat(const TextFormat& format, int from = 0, int to = -1);
    // The same for many, one after the other. Those outside the text are passed over.
    struct Span {
        TextFormat format;
        int from = 0;
        int to = -1;
    };
    void applyFormats(const std::vector<Span>& spans);
    // What holds at one place; members that are equal over the range when two are given.
    TextFormat formatAt(int from, int to = -1) const;
    uint32_t textColor() const;
    void setTextColor(uint32_t color);
    const StyleSheet* styleSheet() const;
    void setStyleSheet(std::optional<StyleSheet> sheet);

    // --- Layout; current right after any change, off the stage too ---
    double textWidth() const;
    double textHeight() const;
    enum class AutoSize : uint8_t { none, left, right, centre };
    AutoSize autoSize() const;
    void setAutoSize(AutoSize side);
    bool wordWrap() const;
    void setWordWrap(bool wrap);
    int lineCount() const;
    // −1 outside the text.
    int lineOf(int position) const;
    // Empty outside the text.
    Rect charBox(int position) const;
    // −1 where there is none.
    int charAt(Point own) const;
    // What shall stand on one line, and have that much room there.
    struct Stretch {
        int from;
        int to;
        double room = 0;
    };
    // Where line breaks are wanted, in text order, so that each stretch gets its place.
    std::vector<int> breaksFor(std::vector<Stretch> stretches) const;

    // The box, not the text.
    void setWidth(double width) override;
    void setHeight(double height) override;

    // --- Looks ---
    bool border() const;
    void setBorder(bool border);
    uint32_t borderColor() const;
    void setBorderColor(uint32_t color);
    bool background() const;
    void setBackground(bool background);
    uint32_t backgroundColor() const;
    void setBackgroundColor(uint32_t color);

    // --- Input ---
    bool input() const;
    void setInput(bool input);
    bool selectable() const;
    void setSelectable(bool selectable);
    bool multiline() const;
    void setMultiline(bool multiline);
    // Shows stars, and forbids copying.
    bool password() const;
    void setPassword(bool password);
    // 0 = no limit. This and `restrict` bind the user, never the program.
    int maxChars() const;
    void setMaxChars(int count);
    // Characters and ranges: "0-9xX"; a "-" at an end is itself. None allows everything.
    const std::optional<std::string>& restrict() const;
    void setRestrict(std::optional<std::string> characters);

    void select(int from, int to);
    void selectAll();
    int selectionBegin() const;
    int selectionEnd() const;
    int caret() const;
    void replaceSelected(std::string_view text);

    // --- Scrolling ---
    // The first visible line, from 1.
    int scrollV() const;
    void setScrollV(int line);
    int maxScrollV() const;
    int scrollH() const;
    void setScrollH(int pixels);
    int maxScrollH() const;
    bool wheelEnabled() const;
    void setWheelEnabled(bool enabled);

    void paint(Painter& painter) override;
    Rect ownBounds() const override;
    bool ownAreaHolds(Point point) const override;
    bool takesFocus() const override;
    // They would show what is typed.
    bool takesInputMethod() const override { return input() && !password(); }

    // From the keyboard, when no textInput listener refuses it; bound by maxChars and restrict.
    void type(std::string_view text) override;

private:
    struct State;
    class Editor;

    void setContent(std::string text, TextRuns runs);
    // Of what is seen: with or without consequences for the layout.
    void layAnew();
    void drawAnew();
    void followLink(const PointerEvent& click);
    void turnWheel(const PointerEvent& wheel);

    std::unique_ptr<State> state_;
};

namespace fonts {

// Registers a face from a package and gives its family name; "" when it holds none.
std::string add(Class& face);
bool has(std::string_view family);
// Off for tests: then only the bundled faces and those of packages are there.
void useDevice(bool use);

} // namespace fonts

} // namespace rt
