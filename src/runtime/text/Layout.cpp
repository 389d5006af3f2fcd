#include "runtime/text/Layout.h"

#include "runtime/base/text.h"

#include <algorithm>
#include <glib.h>
#include <pango/pango.h>

namespace rt {

namespace {

// Returns what is allowed between any two characters, such as a line break. Plain ASCII needs no look-up unless lines
// wrap.
std::vector<PangoLogAttr> boundaries(std::string_view text, bool wrap)
{
    const bool ascii = std::all_of(text.begin(), text.end(), [](unsigned char c) { return c < 128; });
    if (ascii && !wrap) return {};
    // Pango takes a NUL for the end of the text. So it is replaced by another control character, which stands alone
    // too.
    std::string whole(text);
    std::replace(whole.begin(), whole.end(), '\0', '\x01');
    const int size = static_cast<int>(whole.size());
    const auto characters = static_cast<int>(g_utf8_strlen(whole.data(), size));
    std::vector<PangoLogAttr> result(static_cast<size_t>(characters) + 1);
    pango_default_break(whole.data(), size, nullptr, result.data(), characters + 1);
    return result;
}

// Whether there is a Latin letter or another narrow character. False at the end of the text.
bool isLatin(std::string_view text, size_t at)
{
    if (at >= text.size()) return false;
    const char32_t character = nextCharacter(text, at);
    return g_unichar_isgraph(character) && !g_unichar_iswide(character);
}

// Texts leave room for pictures by a row of blanks, counting ½ em for each. A single blank between Latin words isn't
// meant so, nor is one behind a Latin word at the end of a line, where the next word is perhaps being typed.
bool isWideBlank(std::string_view text, size_t from, size_t to, size_t before)
{
    const auto cell = text.substr(from, to - from);
    const bool ends = to == text.size() || text[to] == '\n' || text[to] == '\r';
    return (cell == " " || cell == "\u00A0") && !(isLatin(text, before) && (ends || isLatin(text, to)));
}

} // namespace

Layout::Layout(std::string_view text, const TextRuns& runs, double wrapWidth, bool stars)
{
    for (const auto& run : runs) faces_.push_back(Face::of(run.style.format));
    addCells(text, runs, stars, wrapWidth < noWrap);

    for (size_t next = 0; next < cells_.size();) next = addLine(next, runs, wrapWidth);
    if (cells_.empty() || cells_.back().lineBreak) addLine(cells_.size(), runs, wrapWidth);
    for (const auto& line : lines_) width_ = std::max(width_, line.width);
}

void Layout::addCells(std::string_view text, const TextRuns& runs, bool stars, bool wrap)
{
    const auto limits = boundaries(text, wrap);
    cells_.reserve(limits.empty() ? text.size() : limits.size());
    size_t run = 0;
    int units = 0;
    size_t characters = 0;
    size_t before = text.size(); // where the previous cell begins
    for (size_t at = 0; at < text.size();) {
        while (run + 1 < runs.size() && runs[run + 1].from <= units) ++run;
        Cell cell{nullptr, units, static_cast<int>(run)};
        cell.wrapsBefore = wrap && limits[characters].is_line_break;
        cell.beginsParagraph = cells_.empty() || cells_.back().lineBreak;

        const size_t from = at;
        do {
            units += nextCharacter(text, at) < 0x10000 ? 1 : 2;
            ++characters;
        } while (at < text.size() && !limits.empty() && !limits[characters].is_cursor_position);

        const char first = text[from];
        cell.lineBreak = first == '\n' || first == '\r';
        if (first == '\r' && at == from + 1 && at < text.size() && text[at] == '\n') {
            ++at;
            ++units;
            ++characters;
        }
        cell.blank = first == ' ' || first == '\t';
        if (!cell.lineBreak) {
            auto& face = *faces_[run];
            cell.glyph = &face.glyph(stars ? "*" : text.substr(from, at - from));
            const bool wide = face.wideBlanks() && !stars && isWideBlank(text, from, at, before);
            cell.advance = wide ? face.size() / 2 : cell.glyph->advance;
            cell.advance += runs[run].style.format.letterSpacing.value_or(0);
        }
        cells_.push_back(cell);
        before = from;
    }
}

size_t Layout::addLine(size_t first, const TextRuns& runs, double wrapWidth)
{
    Line line{first, first};
    const bool paragraphBegins = first == cells_.size() || cells_[first].beginsParagraph;
    const size_t run = first < cells_.size() ? static_cast<size_t>(cells_[first].run) : runs.size() - 1;
    const auto& format = runs[run].style.format;
    // The later lines of a paragraph are aligned like its first one.
    line.align = paragraphBegins ? format.align.value_or(Align::left) : lines_.back().align;

    double x = paragraphBegins ? format.indent.value_or(0) : 0;
    double withoutBlanks = x;
    size_t wrapAt = first;
    bool wrapped = false;
    while (line.end < cells_.size()) {
        auto& cell = cells_[line.end];
        if (cell.wrapsBefore) wrapAt = line.end;
        // Blanks at the end of a wrapped line may reach over its edge.
        wrapped = !cell.blank && !cell.lineBreak && x + cell.advance > wrapWidth && line.end > first;
        if (wrapped) break;
        cell.x = x;
        x += cell.advance;
        ++line.end;
        // There may be any number of such blanks. So a stretch that begins this far out goes to the next line, whatever
        // follows.
        if (cell.lineBreak || (cell.beginsStretch && cell.x > 2 * wrapWidth)) break;
    }
    // A word that is longer than a line is broken across lines.
    if (wrapped && wrapAt > first) line.end = wrapAt;
    for (size_t i = line.end; i-- > first;) {
        if (cells_[i].blank || cells_[i].lineBreak) continue;
        withoutBlanks = cells_[i].x + cells_[i].advance;
        break;
    }
    line.width = wrapped ? withoutBlanks : std::max(withoutBlanks, std::min(x, wrapWidth));
    setHeight(line, runs);
    lines_.push_back(line);
    return line.end;
}

void Layout::setHeight(Line& line, const TextRuns& runs) const
{
    double descent = 0;
    line.leading = -std::numeric_limits<double>::infinity();
    const auto take = [&](size_t run) {
        line.ascent = std::max(line.ascent, faces_[run]->ascent());
        descent = std::max(descent, faces_[run]->descent());
        line.leading = std::max(line.leading, runs[run].style.format.leading.value_or(0));
    };
    // The format of a line break counts only when the line has nothing else.
    for (size_t i = line.first; i < line.end && (i == line.first || !cells_[i].lineBreak); ++i)
        if (i == line.first || cells_[i].run != cells_[i - 1].run) take(static_cast<size_t>(cells_[i].run));
    if (line.first == line.end) take(runs.size() - 1);

    line.height = line.ascent + descent;
    if (!lines_.empty()) line.y = lines_.back().y + lines_.back().height + lines_.back().leading;
}

std::vector<int> Layout::breaksFor(const std::vector<TextField::Stretch>& stretches, const TextRuns& runs,
                                   double wrapWidth) const
{
    std::vector<int> breaks;
    Layout trial = *this;
    trial.lines_.clear();
    for (const auto& stretch : stretches) trial.cells_[cellOf(stretch.from)].beginsStretch = true;
    auto stretch = stretches.begin();
    for (size_t next = 0; next < cells_.size();) {
        next = trial.addLine(next, runs, wrapWidth);
        while (stretch != stretches.end() && cellOf(stretch->from) < next) {
            const auto& wanted = *stretch++;
            const size_t first = cellOf(wanted.from);
            auto& cell = trial.cells_[first];
            if (cellOf(wanted.to - 1) < next && cell.x + wanted.room <= wrapWidth) continue;
            // The lines behind this break are laid out as they will be with it.
            breaks.push_back(cell.at);
            cell.beginsParagraph = true;
            next = first;
        }
    }
    return breaks;
}

size_t Layout::cellOf(int position) const
{
    const auto next = std::upper_bound(cells_.begin(), cells_.end(), position,
                                       [](int wanted, const Cell& cell) { return wanted < cell.at; });
    return static_cast<size_t>(next - cells_.begin()) - 1;
}

size_t Layout::lineOf(size_t cell) const
{
    const auto next = std::upper_bound(lines_.begin(), lines_.end(), cell,
                                       [](size_t wanted, const Line& line) { return wanted < line.first; });
    return static_cast<size_t>(next - lines_.begin()) - 1;
}

} // namespace rt
