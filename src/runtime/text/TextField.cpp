/*
 * Keeps a text as UTF-8, next to runs of styles whose positions count UTF-16 units, and shows it
 * through a layout that is built only when something asks for it. Setters store a value through
 * changed() and then do no more than it needs: layAnew() drops the layout and the picture,
 * drawAnew() drops the picture alone, and contentChanged() keeps both. Sizes, line look-ups and
 * scroll limits go through layout(), so one of them may cause the whole text to be laid out. With
 * auto-sizing, width and height are current only after fit(). Selecting and typing are passed on
 * to the editor.
 */
#include "runtime/text/TextField.h"

#include "runtime/base/lists.h"
#include "runtime/base/text.h"
#include "runtime/text/TextFieldState.h"

#include <cmath>
#include <map>

namespace rt {

namespace {

// Gives a value to size, colour, alignment and the like, so that formats which set only some
// properties have something to be laid over.
const TextFormat& plainFormat()
{
    static const TextFormat format{std::vector<std::string>(), 12, 0, false, false, false, Align::left, 0, 0, 0};
    return format;
}

// Turns a UTF-16 position into a byte offset. In "aé😀b", position 4 gives 7, as the characters
// before it take 1, 2 and 4 bytes. A position inside 😀 gives the offset behind it, and one past
// the end gives the text's size.
size_t byteAt(std::string_view text, int position)
{
    size_t at = 0;
    while (position > 0 && at < text.size()) position -= nextCharacter(text, at) < 0x10000 ? 1 : 2;
    return at;
}

// Drops runs without text, and joins equal neighbours.
void tidy(TextRuns& runs, int length)
{
    TextRuns kept;
    for (size_t i = 0; i < runs.size(); ++i) {
        const int end = i + 1 < runs.size() ? runs[i + 1].from : length;
        // The last run stays if nothing was kept before it, even without text. So a list that had
        // runs never becomes empty, which runAt() and the layout rely on.
        const bool empty = end <= runs[i].from && (i + 1 < runs.size() || !kept.empty());
        if (!empty && (kept.empty() || kept.back().style != runs[i].style)) kept.push_back(std::move(runs[i]));
    }
    runs = std::move(kept);
}

} // namespace

// --- State ---

TextField::State::State() : runs{{0, {plainFormat(), {}}}}, defaultFormat(plainFormat()) {}

// Finds the first run that begins behind the position and steps back by one. This needs a first
// run at 0 and a position that isn't negative. The text's end belongs to the last run.
const TextRun& TextField::State::runAt(int position) const
{
    const auto next = std::upper_bound(shown().begin(), shown().end(), position,
                                       [](int wanted, const TextRun& run) { return wanted < run.from; });
    return *std::prev(next);
}

// Takes only the runs from this second reading of the markup; the text stays as it was set. It
// must follow a change of the markup or the sheet, and come before the next layout.
void TextField::State::readSheet()
{
    if (sheet) sheetRuns = markup::read(markup, plainFormat(), &*sheet).runs;
}

// Doesn't touch the finished layout, so the caller has to have the field laid out anew.
void TextField::State::replace(int from, int to, std::string_view with)
{
    const size_t begin = byteAt(text, from);
    text.replace(begin, byteAt(std::string_view(text).substr(begin), to - from), with);
    // How far the text behind the replaced part moves. Putting "x" in place of 2 to 5 gives 1 - 3
    // = -2.
    const int moved = static_cast<int>(utf16Length(with)) - (to - from);
    length += moved;
    for (auto* list : {&runs, &sheetRuns}) {
        // Runs that begin in the replaced part move behind the new text, which so takes the style
        // in front of it: with 2 to 5 replaced by "x", a run at 3 goes to max(3, 5) - 2 = 3, and
        // one at 8 goes to 6. The run at 0 stays, as the first run has to begin there. Runs that
        // end up at the same place are dropped by tidy(), except for the last of them.
        for (auto& run : *list)
            if (run.from > 0 && run.from >= from) run.from = std::max(run.from, to) + moved;
        tidy(*list, length);
    }
    // tidy() would leave the style of some deleted text here.
    if (length == 0) runs = {{0, {defaultFormat, {}}}};
    // The markup no longer matches the text, so htmlText() has to write it from the runs.
    markup.clear();
    fresh = false;
}

// The reference holds until layAnew() drops the layout. Whatever changes the text, the shown runs,
// the wrapping or the stars has to go through there, or the old layout stays in use.
const Layout& TextField::State::layout() const
{
    if (!laid) laid.emplace(text, shown(), wrapWidth(), password);
    return *laid;
}

void TextField::State::fit() const
{
    if (autoSize == AutoSize::none) return;
    // Without wrapping, the width follows from the layout. With it, the layout follows from the
    // width, so only the height is fitted.
    if (!wordWrap) width = std::ceil(layout().width()) + 2 * margin;
    height = std::ceil(layout().height()) + 2 * margin;
}

// Returns the number, counted from 1, of the first line from which the rest of the text fits. With
// ten lines of 12 pixels and room for 60, the lines at 0 to 48 leave more than 60 below their
// tops, so the result is 6. The last line is left out of the search and is the answer when not
// even it fits.
int TextField::State::maxScrollV() const
{
    fit();
    const auto& lines = layout().lines();
    const double bottom = lines.back().y + lines.back().height;
    const auto first = std::partition_point(lines.begin(), std::prev(lines.end()),
                                            [&](const auto& line) { return bottom - line.y > roomY(); });
    return static_cast<int>(first - lines.begin()) + 1;
}

int TextField::State::maxScrollH() const
{
    fit();
    return static_cast<int>(std::max(0.0, std::ceil(layout().width() - roomX())));
}

double TextField::State::left(const Layout::Line& line) const
{
    // A line wider than the room begins at the left, whatever its alignment.
    const double free = std::max(0.0, roomX() - line.width);
    const double shift = line.align == Align::right ? free : line.align == Align::centre ? std::floor(free / 2) : 0;
    // The stored position may lie beyond the limit after the text or the size has changed, so it
    // is limited at each use.
    return margin + shift - std::min(scrollH, maxScrollH());
}

double TextField::State::top(const Layout::Line& line) const
{
    // Scroll positions count lines from 1, so 1 must become index 0.
    const auto first = static_cast<size_t>(std::min(scrollV, maxScrollV())) - 1;
    return margin + line.y - layout().lines()[first].y;
}

// Also takes the number of cells, which stands for the text's end. The box then has no width and
// lies behind the line's last cell, or at the indent if the line is empty, since the width of such
// a line is its indent.
Rect TextField::State::box(size_t cell) const
{
    const auto& line = layout().lines()[layout().lineOf(cell)];
    const auto& cells = layout().cells();
    Rect box{left(line), top(line), 0, line.height};
    if (cell < line.end) {
        box.x += cells[cell].x;
        box.width = cells[cell].advance;
    } else {
        box.x += line.end > line.first ? cells[line.end - 1].x + cells[line.end - 1].advance : line.width;
    }
    return box;
}

// Always finds a line: the search starts at the second one, so a point above the text gives the
// first line, and one below it gives the last. The leading under a line counts as part of that
// line.
size_t TextField::State::lineAt(double y) const
{
    const auto& lines = layout().lines();
    const double inText = y - top(lines.front());
    const auto next = std::upper_bound(lines.begin() + 1, lines.end(), inText,
                                       [](double wanted, const Layout::Line& line) { return wanted < line.y; });
    return static_cast<size_t>(next - lines.begin()) - 1;
}

// --- Changes ---

TextField::TextField() : state_(std::make_unique<State>())
{
    state_->editor = std::make_unique<Editor>(*this);
    on(ev::click, this, &TextField::followLink);
    on(ev::wheel, this, &TextField::turnWheel);
}

// Defined here because deleting the state needs its complete type.
TextField::~TextField() = default;

void TextField::drawAnew()
{
    state_->picture.drop();
    contentChanged();
}

// With auto-sizing to the right or the centre, the field moves so that its right edge or its
// middle stays in place. If the width grows from 100 to 130, x changes by -30 or -15, times the
// scale. This needs the old width to be fitted already, and the old layout to be gone before fit()
// runs.
void TextField::layAnew()
{
    auto& s = *state_;
    s.laid.reset();
    if (s.autoSize == AutoSize::right || s.autoSize == AutoSize::centre) {
        const double before = s.width;
        s.fit();
        const double moved = (before - s.width) * (s.autoSize == AutoSize::centre ? 0.5 : 1);
        if (moved != 0) setX(x() + moved * scaleX());
    }
    drawAnew();
}

void TextField::setContent(std::string text, TextRuns runs)
{
    auto& s = *state_;
    s.fresh = true;
    // With a style sheet, equal text and runs don't prove that nothing changed, as the sheet may
    // give the new markup another look.
    if (!s.sheet && text == s.text && runs == s.runs) return;
    s.text = std::move(text);
    s.length = static_cast<int>(utf16Length(s.text));
    s.runs = std::move(runs);
    // Needs the new markup, which the callers store first, and has to precede the layout, which
    // uses these runs.
    s.readSheet();
    layAnew();
    s.editor->select(s.editor->begin(), s.editor->end());
    // A shorter text may scroll the field back. The new position is stored, so that the field doesn't jump forward
    // again when a longer text follows. Only fields that are scrolled pay for a layout here.
    if (s.scrollV > 1) s.scrollV = scrollV();
    if (s.scrollH > 0) s.scrollH = scrollH();
}

// --- Text and formats ---

const std::string& TextField::text() const
{
    return state_->text;
}

void TextField::setText(std::string_view text)
{
    auto& s = *state_;
    // The same text may be skipped only if it was last set as plain text and nothing has changed
    // since. Otherwise setting it again brings back the default format.
    if (s.fresh && !s.marked && text == s.text) return;
    s.marked = false;
    s.markup.clear();
    setContent(cleanUtf8(text), {{0, {s.defaultFormat, {}}}});
}

// Gives back the markup as it was set while it still holds, and otherwise writes it from the text
// and its own runs, not from those of the style sheet.
std::string TextField::htmlText() const
{
    const auto& s = *state_;
    if (!s.marked) return {};
    return s.fresh ? s.markup : markup::write(s.text, s.runs);
}

void TextField::setHtmlText(std::string_view markup)
{
    auto& s = *state_;
    if (s.fresh && s.marked && markup == s.markup) return;
    s.marked = true;
    s.markup = cleanUtf8(markup);
    // Read without the style sheet, whose runs are kept apart by readSheet().
    auto reading = markup::read(s.markup, s.defaultFormat);
    setContent(std::move(reading.text), std::move(reading.runs));
}

int TextField::length() const
{
    return state_->length;
}

const TextFormat& TextField::defaultFormat() const
{
    return state_->defaultFormat;
}

// Properties that the given format leaves unset keep their value. Text that is already there isn't
// restyled.
void TextField::setDefaultFormat(const TextFormat& format)
{
    auto& s = *state_;
    TextFormat result = s.defaultFormat;
    result.take(format);
    if (!changed(s.defaultFormat, result)) return;
    // Lets the next setText() or setHtmlText() with the same content through, so that it takes on
    // the new default.
    s.fresh = false;
    if (s.length > 0) return;
    s.runs = {{0, {result, {}}}};
    layAnew();
}

bool TextField::applyFormat(const TextFormat& format, int from, int to)
{
    const auto& s = *state_;
    // An empty text has nothing to format, so only the range that means the whole text is
    // accepted.
    if (s.length == 0) return from == 0 && to < 0;
    if (!s.holds(from, to < 0 ? s.length : to)) return false;
    applyFormats({{format, from, to}});
    return true;
}

// Cuts the runs at both ends of each span and lays the format over those in between. A span from 3
// to 6 in a single run of 10 units gives runs at 0, 3 and 6, of which only the one at 3 changes.
// Later spans win over earlier ones, and those outside the text are skipped.
void TextField::applyFormats(const std::vector<Span>& spans)
{
    auto& s = *state_;
    const auto units = utf16(s.text);
    std::map<int, TextStyle> styles;
    for (const auto& run : s.runs) styles.emplace_hint(styles.end(), run.from, run.style);
    // Returns the run that begins at the position, which is made if there is none.
    const auto cut = [&](int at) {
        // A character of two UTF-16 units is never cut in the middle.
        if (at < s.length && (units[static_cast<size_t>(at)] & 0xFC00) == 0xDC00) ++at;
        const auto next = styles.lower_bound(at);
        // At the text's end there is no run to make, and `next` is then the end of the map.
        if (at == s.length || (next != styles.end() && next->first == at)) return next;
        return styles.emplace_hint(next, at, std::prev(next)->second);
    };
    for (const auto& [format, from, end] : spans) {
        const int to = end < 0 ? s.length : end;
        if (!s.holds(from, to)) continue;
        // Both cuts come before the format is applied, so that the run at `last` copies the old
        // style. The map keeps both iterators valid while runs are added and others erased.
        for (auto run = cut(from), last = cut(to); run != last;) {
            run->second.format.take(format);
            // Equal neighbours are joined at once, so that many spans over the whole text stay cheap.
            const bool joined = run != styles.begin() && std::prev(run)->second == run->second;
            run = joined ? styles.erase(run) : std::next(run);
        }
    }
    TextRuns runs;
    for (auto& [from, style] : styles) runs.push_back({from, std::move(style)});
    // The loop doesn't compare the run at `last` with the one before it, so equal ones are joined
    // here.
    tidy(runs, s.length);
    if (!changed(s.runs, runs)) return;
    s.fresh = false;
    if (!s.sheet) layAnew();
}

TextFormat TextField::formatAt(int from, int to) const
{
    const auto& s = *state_;
    if (to < 0) to = from + 1;
    if (from < 0 || from >= to || to > s.length) return {};
    TextFormat format = s.runAt(from).style.format;
    // Only runs that begin inside the range narrow the result. For 4 to 9, a run at 6 counts and
    // one at 9 doesn't.
    for (const auto& run : s.shown())
        if (run.from > from && run.from < to) format.keepCommon(run.style.format);
    return format;
}

uint32_t TextField::textColor() const
{
    return state_->defaultFormat.color.value_or(0);
}

// Sets the colour for the present text and for later text. The top byte is cut off, so 0xFF112233
// becomes 0x112233.
void TextField::setTextColor(uint32_t color)
{
    const TextFormat format{.color = color & 0xFFFFFF};
    setDefaultFormat(format);
    applyFormat(format);
}

const StyleSheet* TextField::styleSheet() const
{
    return state_->sheet ? &*state_->sheet : nullptr;
}

void TextField::setStyleSheet(std::optional<StyleSheet> sheet)
{
    if (!changed(state_->sheet, std::move(sheet))) return;
    state_->readSheet();
    layAnew();
}

// --- Layout ---

double TextField::textWidth() const
{
    return std::ceil(state_->layout().width());
}

double TextField::textHeight() const
{
    return std::ceil(state_->layout().height());
}

TextField::AutoSize TextField::autoSize() const
{
    return state_->autoSize;
}

void TextField::setAutoSize(AutoSize side)
{
    // Fits the size under the old setting first. layAnew() measures its shift from this width, and
    // a field that stops auto-sizing keeps this size.
    state_->fit();
    if (changed(state_->autoSize, side)) layAnew();
}

bool TextField::wordWrap() const
{
    return state_->wordWrap;
}

void TextField::setWordWrap(bool wrap)
{
    // The size has to be current before the switch, since the lines will wrap at the width that
    // the field has now.
    state_->fit();
    if (changed(state_->wordWrap, wrap)) layAnew();
}

int TextField::lineCount() const
{
    return static_cast<int>(state_->layout().lines().size());
}

int TextField::lineOf(int position) const
{
    const auto& s = *state_;
    if (position < 0 || position >= s.length) return -1;
    return static_cast<int>(s.layout().lineOf(s.layout().cellOf(position)));
}

Rect TextField::charBox(int position) const
{
    const auto& s = *state_;
    return position < 0 || position >= s.length ? Rect{} : s.box(s.layout().cellOf(position));
}

// Returns -1 for a point beside the characters, although lineAt() finds a line for it. For a
// character with accents, it gives the position where the whole cell begins.
int TextField::charAt(Point own) const
{
    const auto& s = *state_;
    const auto& line = s.layout().lines()[s.lineAt(own.y)];
    for (size_t i = line.first; i < line.end; ++i)
        if (s.box(i).contains(own)) return s.layout().cells()[i].at;
    return -1;
}

// Layout::breaksFor() goes through the text once, so it needs the stretches in order and inside
// the text.
std::vector<int> TextField::breaksFor(std::vector<Stretch> stretches) const
{
    const auto& s = *state_;
    std::erase_if(stretches, [&](const Stretch& stretch) { return !s.holds(stretch.from, stretch.to); });
    std::ranges::stable_sort(stretches, {}, &Stretch::from);
    return s.layout().breaksFor(stretches, s.shown(), s.wrapWidth());
}

void TextField::setWidth(double width)
{
    auto& s = *state_;
    // The width is given as scaled: 200 at a scale of 2 is 100 here. A scale of 0 leads to
    // infinity or NaN, which is refused below. NaN gets that far only because it is the first
    // argument of std::max.
    const double own = std::max(width / std::abs(scaleX()), 0.0);
    if (s.autoSize != AutoSize::none && !s.wordWrap) return;
    if (!std::isfinite(own) || !changed(s.width, own)) return;
    // Without wrapping, the line breaks don't depend on the width, so the layout can stay.
    if (s.wordWrap)
        layAnew();
    else
        drawAnew();
}

void TextField::setHeight(double height)
{
    const double own = std::max(height / std::abs(scaleY()), 0.0);
    if (state_->autoSize != AutoSize::none || !std::isfinite(own)) return;
    if (changed(state_->height, own)) drawAnew();
}

Rect TextField::ownBounds() const
{
    // layAnew() often leaves the new size open, so it is worked out here.
    state_->fit();
    return {0, 0, state_->width, state_->height};
}

bool TextField::ownAreaHolds(Point point) const
{
    return ownBounds().contains(point);
}

// --- Looks ---

bool TextField::border() const
{
    return state_->border;
}

void TextField::setBorder(bool border)
{
    // The picture of the text is kept, as the frame isn't part of it.
    if (changed(state_->border, border)) contentChanged();
}

uint32_t TextField::borderColor() const
{
    return state_->borderColor;
}

void TextField::setBorderColor(uint32_t color)
{
    if (changed(state_->borderColor, color & 0xFFFFFF)) contentChanged();
}

bool TextField::background() const
{
    return state_->background;
}

void TextField::setBackground(bool background)
{
    if (changed(state_->background, background)) contentChanged();
}

uint32_t TextField::backgroundColor() const
{
    return state_->backgroundColor;
}

void TextField::setBackgroundColor(uint32_t color)
{
    if (changed(state_->backgroundColor, color & 0xFFFFFF)) contentChanged();
}

// --- Input ---

bool TextField::input() const
{
    return state_->input;
}

void TextField::setInput(bool input)
{
    if (!changed(state_->input, input)) return;
    setTabEnabled(input);
    // Passes on the unchanged focus once more, after the new value is stored, so that the editor
    // can act on it.
    state_->editor->focus(state_->editor->focused());
}

bool TextField::selectable() const
{
    return state_->selectable;
}

void TextField::setSelectable(bool selectable)
{
    state_->selectable = selectable;
}

bool TextField::multiline() const
{
    return state_->multiline;
}

void TextField::setMultiline(bool multiline)
{
    state_->multiline = multiline;
}

bool TextField::password() const
{
    return state_->password;
}

void TextField::setPassword(bool password)
{
    // Stars have other widths than the characters they hide, so drawing alone wouldn't do.
    if (changed(state_->password, password)) layAnew();
}

int TextField::maxChars() const
{
    return state_->maxChars;
}

void TextField::setMaxChars(int count)
{
    // Text that is already there isn't shortened.
    state_->maxChars = count;
}

const std::optional<std::string>& TextField::restrict() const
{
    return state_->restrict;
}

void TextField::setRestrict(std::optional<std::string> characters)
{
    state_->restrict = std::move(characters);
}

void TextField::select(int from, int to)
{
    state_->editor->select(from, to);
}

void TextField::selectAll()
{
    select(0, length());
}

int TextField::selectionBegin() const
{
    return state_->editor->begin();
}

int TextField::selectionEnd() const
{
    return state_->editor->end();
}

int TextField::caret() const
{
    return state_->editor->caret();
}

void TextField::replaceSelected(std::string_view text)
{
    state_->editor->replace(cleanUtf8(text));
}

void TextField::type(std::string_view text)
{
    state_->editor->type(text);
}

bool TextField::takesFocus() const
{
    return input() || selectable() || DisplayObject::takesFocus();
}

// --- Scrolling ---

int TextField::scrollV() const
{
    return std::min(state_->scrollV, maxScrollV());
}

void TextField::setScrollV(int line)
{
    // The upper limit is at least 1, as std::clamp requires. The event is sent only if the stored
    // line changes, and after it has.
    if (!changed(state_->scrollV, std::clamp(line, 1, maxScrollV()))) return;
    drawAnew();
    emit(ev::scroll);
}

int TextField::maxScrollV() const
{
    return state_->maxScrollV();
}

int TextField::scrollH() const
{
    return std::min(state_->scrollH, maxScrollH());
}

void TextField::setScrollH(int pixels)
{
    if (!changed(state_->scrollH, std::clamp(pixels, 0, maxScrollH()))) return;
    drawAnew();
    emit(ev::scroll);
}

int TextField::maxScrollH() const
{
    return state_->maxScrollH();
}

bool TextField::wheelEnabled() const
{
    return state_->wheelEnabled;
}

void TextField::setWheelEnabled(bool enabled)
{
    state_->wheelEnabled = enabled;
}

void TextField::turnWheel(const PointerEvent& wheel)
{
    if (state_->wheelEnabled) setScrollV(scrollV() - wheel.delta);
}

void TextField::followLink(const PointerEvent& click)
{
    const int position = charAt(fromStage(click.stagePoint));
    if (position < 0 || !takesPointer()) return;
    // The link is copied because a handler of the event may change the text and with it the run.
    const std::string link = state_->runAt(position).style.link;
    if (!link.empty()) emit(TextEvent(ev::link, link, true));
}

} // namespace rt
