#pragma once

#include "runtime/base/Geometry.h"
#include "runtime/text/TextField.h"
#include "runtime/text/glyphs.h"
#include "runtime/text/markup.h"

#include <limits>

namespace rt {

// Knows where each character of a text lies, counted from the top left of the text itself. Lines aren't aligned yet:
// that needs the field's box.
class Layout {
public:
    static constexpr double noWrap = std::numeric_limits<double>::infinity();

    // One character with its accents, or one line break.
    struct Cell {
        const Glyph* glyph;
        int at;  // the character's position in the text
        int run; // the index of its run
        double x = 0;
        double advance = 0;
        bool lineBreak = false;
        bool blank = false;
        bool wrapsBefore = false; // a line may end in front of it
        bool beginsParagraph = false;
        bool beginsStretch = false; // set only while breaksFor() looks for breaks
    };
    struct Line {
        size_t first; // the line's cells; `end` is behind the last one
        size_t end;
        double y = 0;
        double ascent = 0;
        double height = 0; // without the leading
        double leading = 0;
        double width = 0;
        Align align = Align::left;
    };

    Layout(std::string_view text, const TextRuns& runs, double wrapWidth, bool stars);

    const std::vector<Cell>& cells() const { return cells_; }
    // There is always at least one line.
    const std::vector<Line>& lines() const { return lines_; }
    double width() const { return width_; }
    double height() const { return lines_.back().y + lines_.back().height + lines_.back().leading; }

    // Returns the cell that holds a position inside the text.
    size_t cellOf(int position) const;
    // The number of cells stands for the text's end.
    size_t lineOf(size_t cell) const;

    // Does the work of TextField::breaksFor(). The stretches lie inside the text, in its order.
    std::vector<int> breaksFor(const std::vector<TextField::Stretch>& stretches, const TextRuns& runs,
                               double wrapWidth) const;

private:
    void addCells(std::string_view text, const TextRuns& runs, bool stars, bool wrap);
    // Returns the cell with which the next line begins.
    size_t addLine(size_t first, const TextRuns& runs, double wrapWidth);
    void setHeight(Line& line, const TextRuns& runs) const;

    std::vector<Cell> cells_;
    std::vector<Line> lines_;
    std::vector<std::shared_ptr<Face>> faces_; // one for each run
    double width_ = 0;
};

} // namespace rt
