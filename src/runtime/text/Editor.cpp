/*
 * Turns keys, pointer presses and focus changes into caret moves, selections and text changes of a
 * text field. The selection lies between an anchor and a caret, both counted in UTF-16 units; with
 * Shift or in a drag the caret moves and the anchor stays. Typed text, pasted text and Enter pass
 * through type(), which asks the listeners and then filters. It and remove() end in edit(), which
 * replaces the selection, scrolls to the caret and reports the change. The layout counts in cells,
 * so positionOf() and cellAt() translate.
 */
#include "runtime/base/clock.h"
#include "runtime/base/lists.h"
#include "runtime/base/text.h"
#include "runtime/display/Stage.h"
#include "runtime/host/clipboard.h"
#include "runtime/text/TextFieldState.h"

#include <climits>
#include <cmath>
#include <glib.h>

namespace rt {

namespace {

// Whether the set allows the character. A set like "0-9xX" has characters and ranges; a "-" at either end is itself.
bool allows(std::string_view set, char32_t character)
{
    for (size_t at = 0; at < set.size();) {
        const char32_t first = nextCharacter(set, at);
        char32_t last = first;
        // nextCharacter() moves `at` on. In "0-9xX" it reads "0", finds "-" at 1 with more behind
        // it, and reads "9" as the last of the range. In "a-" nothing follows the "-", so it is
        // taken as a character in the next round.
        if (at + 1 < set.size() && set[at] == '-') last = nextCharacter(set, ++at);
        if (character >= first && character <= last) return true;
    }
    return false;
}

// Returns where the word around the position begins (direction −1) or ends (1).
int wordEdge(const std::u16string& text, int position, int direction)
{
    const auto inWord = [&](int i) {
        if (i < 0 || i >= static_cast<int>(text.size())) return false;
        const char16_t unit = text[static_cast<size_t>(i)];
        // Both halves of a surrogate pair count as part of a word, so no edge falls between them.
        const bool halfPair = unit >= 0xD800 && unit < 0xE000;
        return halfPair || g_unichar_isalnum(unit) || g_unichar_ismark(unit);
    };
    while (inWord(direction < 0 ? position - 1 : position)) position += direction;
    return position;
}

} // namespace

TextField::Editor::Editor(TextField& field) : field_(field), state_(*field.state_)
{
    field.on(ev::pointerDown, [this](const PointerEvent& event) { press(event); });
    field.on(ev::keyDown, [this](const KeyEvent& event) { key(event); });
    field.on(ev::focusIn, [this] { focus(true); });
    field.on(ev::focusOut, [this] { focus(false); });
}

TextField::Editor::~Editor()
{
    // The waiting timer calls blink() on this editor, so it must not outlive it.
    cancel(blinking_);
}

void TextField::Editor::select(int from, int to)
{
    // Keeps a position from lying in the middle of a character.
    const auto between = [&](int position) {
        return position <= 0 ? 0 : position >= state_.length ? state_.length : positionOf(cellAt(position));
    };
    // Two statements instead of one condition with ||, because changed() also assigns: the caret
    // must be set even when the anchor has moved.
    const bool anchorMoved = changed(anchor_, between(from));
    const bool caretMoved = changed(caret_, between(to));
    if (focused_ && (anchorMoved || caretMoved)) field_.drawAnew();
}

// --- Changes of the text ---

void TextField::Editor::replace(std::string_view text)
{
    const int from = begin();
    const int to = end();
    state_.replace(from, to, text);
    // The text is UTF-8 but positions are UTF-16 units, so its size in bytes would be wrong here.
    // The caret ends behind the new text with nothing selected.
    anchor_ = caret_ = from + static_cast<int>(utf16Length(text));
    field_.layAnew();
}

void TextField::Editor::edit(std::string_view text)
{
    // Nothing to insert and nothing selected, as for backspace at the start of the text: no change
    // is reported.
    if (text.empty() && anchor_ == caret_) return;
    replace(text);
    reveal();
    field_.emit(Event(ev::change, true));
}

void TextField::Editor::type(std::string_view text)
{
    // A listener may release the field during the events below, and this editor with it.
    const Ref<TextField> held(&field_);
    std::string typed = cleanUtf8(text);
    if (!state_.multiline) std::erase_if(typed, [](char c) { return c == '\n' || c == '\r'; });
    if (!state_.input || typed.empty() || !field_.emit(TextEvent(ev::textInput, typed, true, true))) return;
    // Filtered after the event, because a listener may have changed the text or the selection, and
    // with them the room that is left.
    typed = allowed(typed);
    if (!typed.empty()) edit(typed);
}

std::string TextField::Editor::allowed(std::string_view text) const
{
    std::string result;
    // The selected text is about to be replaced, so its room counts as free: with maxChars 10,
    // length 9 and 3 units selected, 4 are free.
    int free = state_.maxChars > 0 ? state_.maxChars - state_.length + end() - begin() : INT_MAX;
    for (size_t at = 0; at < text.size();) {
        const size_t from = at;
        const char32_t character = nextCharacter(text, at);
        if (state_.restrict && !allows(*state_.restrict, character)) continue;
        // Counted in UTF-16 units, where a character from 0x10000 on takes two. One that doesn't
        // fit whole ends the text.
        free -= character < 0x10000 ? 1 : 2;
        if (free < 0) break;
        result += text.substr(from, at - from);
    }
    return result;
}

void TextField::Editor::remove(int direction, bool word)
{
    if (!state_.input) return;
    // Without a selection, the character or word beside the caret is selected first, so that
    // edit() deletes it.
    if (anchor_ == caret_) anchor_ = beside(direction, word);
    edit("");
}

// --- Keys and pointer ---

void TextField::Editor::key(const KeyEvent& event)
{
    const auto [ctrl, shift, alt] = event.keys;
    if (!state_.input && !state_.selectable) return;
    const auto& line = state_.layout().lines()[state_.layout().lineOf(cellAt(caret_))];
    switch (event.code) {
    case key::left:
    case key::right: {
        const int direction = event.code == key::left ? -1 : 1;
        const bool collapse = anchor_ != caret_ && !shift;
        // An arrow without Shift drops a selection and goes to its edge on that side, not one step
        // beyond.
        moveTo(!collapse ? beside(direction, ctrl) : direction < 0 ? begin() : end(), shift);
        break;
    }
    case key::up:
        moveLine(-1, shift);
        break;
    case key::down:
        moveLine(1, shift);
        break;
    case key::home:
        moveTo(ctrl ? 0 : positionOf(line.first), shift);
        break;
    case key::end:
        moveTo(ctrl ? state_.length : lineEnd(line), shift);
        break;
    case key::backspace:
        remove(-1, ctrl);
        break;
    case key::del:
        remove(1, ctrl);
        break;
    case key::enter:
        type("\n");
        break;
    default:
        // Ctrl and Alt together write characters, so they are no command.
        if (ctrl && !alt) command(event.code);
    }
}

void TextField::Editor::command(int letter)
{
    const auto copy = [&] {
        // The result also keeps Ctrl+X from deleting what wasn't copied.
        if (state_.password || anchor_ == caret_) return false;
        clipboard::set(utf16Cut(state_.text, static_cast<size_t>(begin()), static_cast<size_t>(end())));
        return true;
    };
    if (letter == 'A') select(0, state_.length);
    if (letter == 'C') copy();
    if (letter == 'X' && state_.input && copy()) edit("");
    if (letter == 'V') type(clipboard::get());
}

void TextField::Editor::press(const PointerEvent& event)
{
    if (!state_.input && !state_.selectable) return;
    constexpr int doubleClick = 400;
    const int position = positionAt(field_.fromStage(event.stagePoint));
    const bool again = clock::millis() - std::exchange(pressedAt_, clock::millis()) < doubleClick;
    // A second press within 400 ms at the same place selects the word there. With a selection
    // present, the press just moves the caret.
    if (again && anchor_ == caret_ && position == caret_) {
        const auto text = readable();
        return select(wordEdge(text, position, -1), wordEdge(text, position, 1));
    }

    moveTo(position, event.keys.shift);
    auto* stage = field_.stage();
    if (!stage) return;
    // The listener sits on the stage and may outlast the field, so it holds the field weakly.
    const auto drag = [dragged = Weak<TextField>(&field_)](const PointerEvent& move) {
        const auto field = dragged.lock();
        if (!field) return;
        auto& editor = *field->state_->editor;
        editor.moveTo(editor.positionAt(field->fromStage(move.stagePoint)), true);
    };
    // These listen in the capture phase, before anybody can stop the events.
    const auto dragging = stage->on(ev::pointerMove, drag, {.capture = true});
    stage->once(ev::pointerUp, [dragging](Event& up) { up.currentTarget()->off(dragging); }, {.capture = true});
}

void TextField::Editor::focus(bool focused)
{
    focused_ = focused;
    // blink() flips this first, so the caret shows as soon as the field gets the focus. The old
    // timer is cancelled, or two would flip it in turn.
    caretShows_ = false;
    cancel(std::exchange(blinking_, 0));
    if (focused && state_.input) blink();
    field_.drawAnew();
}

void TextField::Editor::blink()
{
    constexpr int halfPeriod = 500;
    caretShows_ = !caretShows_;
    field_.contentChanged();
    blinking_ = after(halfPeriod, [this] { blink(); });
}

// --- Places in the text ---

void TextField::Editor::moveTo(int position, bool selecting)
{
    // Forgets the column that moveLine() keeps; that method therefore sets it again after its call
    // of moveTo().
    column_.reset();
    select(selecting ? anchor_ : position, position);
    reveal();
}

void TextField::Editor::moveLine(int direction, bool selecting)
{
    // The x where a series of Up and Down moves began. From x 300 through a line that ends at 80,
    // the caret comes back to 300 in the next long line.
    const double x = column_.value_or(state_.box(cellAt(caret_)).x);
    const int line = static_cast<int>(state_.layout().lineOf(cellAt(caret_))) + direction;
    if (line < 0 || line >= field_.lineCount()) return;
    size_t cell = cellAt(positionIn(static_cast<size_t>(line), x));
    // Where a line ends without a blank, its end counts as the start of the next one.
    if (static_cast<int>(state_.layout().lineOf(cell)) != line) --cell;
    moveTo(positionOf(cell), selecting);
    column_ = x;
}

void TextField::Editor::reveal()
{
    const auto& lines = state_.layout().lines();
    const auto line = static_cast<int>(state_.layout().lineOf(cellAt(caret_)));
    const auto y = [&](int i) { return lines[static_cast<size_t>(i)].y; };
    const double bottom = y(line) + lines[static_cast<size_t>(line)].height;
    int first = std::min(field_.scrollV() - 1, line);
    while (first < line && bottom - y(first) > state_.roomY()) ++first;
    field_.setScrollV(first + 1);

    const double x = state_.box(cellAt(caret_)).x - State::margin;
    // How far the caret lies outside the room: with a room of 100, x = 130 gives 30 and x = -12
    // gives -12, and inside it is 0.
    const double hidden = x < 0 ? x : std::max(0.0, x - state_.roomX());
    field_.setScrollH(field_.scrollH() + static_cast<int>(std::round(hidden)));
}

Rect TextField::Editor::caretBox() const
{
    const Rect box = state_.box(cellAt(caret_));
    return Rect{std::round(box.x), std::round(box.y), 1, box.height}.intersection(field_.ownBounds());
}

int TextField::Editor::beside(int direction, bool word) const
{
    if (!word) {
        const size_t cell = cellAt(caret_);
        // Cells are unsigned, so the max keeps cell 0 from wrapping around. The cell count itself
        // stands for the end of the text.
        return positionOf(direction < 0 ? std::max<size_t>(cell, 1) - 1
                                        : std::min(cell + 1, state_.layout().cells().size()));
    }
    // The position moves over what lies between two words, then over the word.
    const auto text = readable();
    // In "ab  cd" with the caret at 4, a move to the left passes the blanks to 2 and then the word
    // to 0. At `last` the loop must stop, as no word lies beyond it.
    const int last = direction < 0 ? 0 : state_.length;
    int position = caret_;
    while (position != last && wordEdge(text, position, direction) == position) position += direction;
    return wordEdge(text, position, direction);
}

std::u16string TextField::Editor::readable() const
{
    // The words of a password must not show, so it counts as a single one.
    return state_.password ? std::u16string(static_cast<size_t>(state_.length), u'x') : utf16(state_.text);
}

int TextField::Editor::lineEnd(const Layout::Line& line) const
{
    const auto& cells = state_.layout().cells();
    // A position behind the line break or blank that ends a line belongs to the next line.
    const bool more = line.end < cells.size();
    // If "ab cd" wraps behind the blank, the first line ends at cell 3, which already belongs to
    // the second line, so its end is 2. A blank that ends the whole text has no line after it, and
    // the caret may stand behind it.
    const bool before = line.end > line.first && (cells[line.end - 1].lineBreak || (more && cells[line.end - 1].blank));
    return positionOf(before ? line.end - 1 : line.end);
}

int TextField::Editor::positionIn(size_t line, double x) const
{
    const auto& place = state_.layout().lines()[line];
    const int end = lineEnd(place);
    for (size_t i = place.first; i < place.end && positionOf(i) < end; ++i) {
        const auto& cell = state_.layout().cells()[i];
        // The middle of a cell decides: with a cell from 10 to 18, x = 13 gives the position
        // before it and x = 15 goes on to the next cell.
        if (x < state_.left(place) + cell.x + cell.advance / 2) return cell.at;
    }
    return end;
}

int TextField::Editor::positionOf(size_t cell) const
{
    const auto& cells = state_.layout().cells();
    return cell < cells.size() ? cells[cell].at : state_.length;
}

// Gives the cell count for the end of the text, which positionOf() turns back into the length.
size_t TextField::Editor::cellAt(int position) const
{
    return position < state_.length ? state_.layout().cellOf(position) : state_.layout().cells().size();
}

} // namespace rt
