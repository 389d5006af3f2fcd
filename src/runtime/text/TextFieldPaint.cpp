/*
 * Draws a text field from back to front: background, border, the visible lines, then the caret.
 * paint() picks the lines that the box shows and has them drawn into the kept picture, where
 * drawLine() walks the cells of each line and hands their glyphs to a Pen. Selection bars and
 * underlines are filled at once, while glyphs wait in the Pen until font or colour changes or the
 * line ends.
 */
#include "runtime/text/TextFieldState.h"

#include <cmath>

namespace rt {

namespace {

constexpr uint32_t selectionColor = 0x3875D7;
constexpr uint32_t selectedTextColor = 0xFFFFFF;

// Collects glyphs of one font and colour, as many of them are drawn much faster together.
class Pen {
public:
    explicit Pen(cairo_t* picture) : picture_(picture) {}
    // Nothing comes after the last batch to push it out, so it is drawn here, and the picture must
    // still exist.
    ~Pen() { draw(); }
    Pen(const Pen&) = delete;
    Pen& operator=(const Pen&) = delete;

    void put(const Glyph& glyph, Point place, uint32_t color)
    {
        // Must come before the two assignments, as the waiting glyphs belong to the old font and
        // colour. On the first call none wait, so the null font is never used.
        if (glyph.font != font_ || color != color_) draw();
        font_ = glyph.font;
        color_ = color;
        for (const auto& part : glyph.parts) glyphs_.push_back({part.index, part.x + place.x, part.y + place.y});
    }

private:
    void draw()
    {
        if (glyphs_.empty()) return;
        setColor(picture_, color_, 1);
        cairo_set_scaled_font(picture_, font_);
        cairo_show_glyphs(picture_, glyphs_.data(), static_cast<int>(glyphs_.size()));
        glyphs_.clear();
    }

    cairo_t* picture_;
    cairo_scaled_font_t* font_ = nullptr;
    uint32_t color_ = 0;
    std::vector<cairo_glyph_t> glyphs_;
};

} // namespace

// Glyphs, underlines and selection stand on whole pixels, whatever fractions the widths add up to.
void TextField::State::drawLine(cairo_t* picture, const Layout::Line& line) const
{
    const double x = left(line);
    const double y = std::round(top(line));
    const double base = y + line.ascent;
    const bool selecting = editor->focused();
    Pen pen(picture);
    for (size_t i = line.first; i < line.end; ++i) {
        const auto& cell = layout().cells()[i];
        // Both edges are rounded from the unrounded sum, so neighbours meet without a gap. With x
        // = 2 and advances of 7.4, the second cell spans 9.4 to 16.8, hence 9 to 17, and the third
        // starts at 17.
        const double from = std::round(x + cell.x);
        const double to = std::round(x + cell.x + cell.advance);
        // Cells left of the box are only skipped, since later ones may show when the text is
        // scrolled sideways.
        if (to < 0 || !cell.glyph) continue;
        if (from > width) break;

        const auto& format = shown()[static_cast<size_t>(cell.run)].style.format;
        const bool selected = selecting && cell.at >= editor->begin() && cell.at < editor->end();
        const uint32_t color = selected ? selectedTextColor : format.color.value_or(0);
        const auto bar = [&](double top, double height, uint32_t barColor) {
            setColor(picture, barColor, 1);
            cairo_rectangle(picture, from, top, to - from, height);
            cairo_fill(picture);
        };
        if (selected) bar(y, line.height, selectionColor);
        // An ascent of 12 gives 0.75, rounded to 1 px; one of 40 gives 2.5, rounded to 3.
        if (format.underline.value_or(false)) bar(base + 1, std::max(1.0, std::round(line.ascent / 16)), color);
        // A tab has an advance but no font: it gets bar and underline, and nothing for the Pen.
        if (cell.glyph->font) pen.put(*cell.glyph, {from, base}, color);
    }
}

void TextField::paint(Painter& painter)
{
    auto& s = *state_;
    const Rect box = ownBounds();
    if (s.background) painter.fill(box, s.backgroundColor, 1);
    if (s.border) {
        painter.fill({0, 0, box.width, 1}, s.borderColor, 1);
        painter.fill({0, box.height - 1, box.width, 1}, s.borderColor, 1);
        painter.fill({0, 1, 1, box.height - 2}, s.borderColor, 1);
        painter.fill({box.width - 1, 1, 1, box.height - 2}, s.borderColor, 1);
    }
    if (s.length > 0) {
        const auto& lines = s.layout().lines();
        const size_t first = s.lineAt(0);
        // Included in the loops below. Where the text ends above the box's bottom, the nearest
        // line is the last one.
        const size_t last = s.lineAt(box.height);
        Rect area;
        for (size_t i = first; i <= last; ++i)
            area = area.united({s.left(lines[i]), s.top(lines[i]), lines[i].width, lines[i].height});
        // Slanted letters and accents reach beyond their places.
        const double reach = std::ceil(lines[first].height / 4);
        area = area.grown(reach, reach).intersection(box);
        if (!area.empty())
            painter.picture(s.picture, area, [&](cairo_t* picture) {
                for (size_t i = first; i <= last; ++i) s.drawLine(picture, lines[i]);
            });
    }
    if (s.editor->caretShows())
        painter.fill(s.editor->caretBox(), s.runAt(s.editor->caret()).style.format.color.value_or(0), 1);
}

} // namespace rt
