/*
 * Drives a text field on a stage as a user would, with typed text, keys, pointer and wheel, and
 * checks text, caret, selection and scrolling. The fixture gives the field focus and counts the
 * change events that reach the stage. Input goes straight to the field, except for drags, whose
 * moves are emitted on the stage. Blinking and double clicks depend on time, so the tests move a
 * fake clock by hand.
 */
#include "fields.h"
#include "runtime/base/clock.h"
#include "runtime/display/Stage.h"
#include "runtime/host/clipboard.h"
#include "runtime/host/loop.h"

using namespace rt;

namespace {

class TypingTest : public TextTest {
protected:
    TypingTest()
    {
        field_->setInput(true);
        stage_->add(field_);
        stage_->setFocus(field_.get());
        stage_->on(ev::change, [this] { ++changes_; });
    }

    void press(int code, Modifiers keys = {}) { field_->emit(KeyEvent(ev::keyDown, code, keys)); }
    void pointer(EventType type, Point at, Modifiers keys = {}) { field_->emit(PointerEvent(type, at, keys)); }
    // Returns the text with "|" at the caret, or with the selection in brackets.
    std::string state() const
    {
        std::string text = field_->text();
        const auto [from, to] = std::pair(field_->selectionBegin(), field_->selectionEnd());
        // The selection offsets are used as byte offsets here, so this suits ASCII text only.
        if (from == to) return text.insert(static_cast<size_t>(from), "|");
        // The closing bracket goes in first, because inserting at the front would shift the later
        // offset.
        return text.insert(static_cast<size_t>(to), "]").insert(static_cast<size_t>(from), "[");
    }

    // Declared before the stage and the field, so it exists before they are built and is destroyed
    // after them.
    clock::Fake clock_;
    Ref<Stage> stage_ = create<Stage>(200, 200);
    Ref<TextField> field_ = create<TextField>();
    int changes_ = 0;
};

constexpr Modifiers ctrl{.ctrl = true};
constexpr Modifiers shift{.shift = true};

} // namespace

TEST_F(TypingTest, TypesWhereTheCaretIs)
{
    field_->type("Olá");
    press(key::left);
    field_->type("世");
    // The caret counts UTF-16 units, not bytes: after "Ol" and one wide character it is 3.
    EXPECT_EQ(field_->text(), "Ol世á");
    EXPECT_EQ(field_->caret(), 3);
    EXPECT_EQ(changes_, 2);

    // Setting the text leaves the caret at 3, so x lands before the last letter. Neither call
    // raises a change event.
    field_->setText("code");
    field_->replaceSelected("x");
    EXPECT_EQ(changes_, 2) << "the user's edits only";

    field_->setInput(false);
    field_->type("y");
    EXPECT_EQ(field_->text(), "codxe");
}

TEST_F(TypingTest, TextCanBeRefused)
{
    std::string asked;
    // The listener is asked once per call of type, before the text goes in. A refused piece
    // neither enters the field nor counts as a change.
    field_->on(ev::textInput, [&](TextEvent& event) {
        asked += event.text + ";";
        if (event.text == "b") event.refuse();
    });
    for (const auto* text : {"a", "b", "c"}) field_->type(text);
    EXPECT_EQ(asked, "a;b;c;");
    EXPECT_EQ(field_->text(), "ac");
    EXPECT_EQ(changes_, 2);
}

TEST_F(TypingTest, LimitsBindTheUser)
{
    // A null pattern and a maximum of 0 mean no limit, but an empty pattern allows nothing. A
    // hyphen at either end of a pattern stands for itself. The emoji takes two units, so with room
    // for 2 it does not fit after "a", and the "b" behind it is dropped too. A field of one line
    // drops line breaks.
    const struct {
        const char* allowed;
        int most;
        const char* typed;
        const char* text;
    } cases[] = {
        {"0-9", 0, "a1-b2", "12"},
        {"0-9xX", 0, "0xFXx9", "0xXx9"},
        {"0-9.,-", 0, "-1.5,a", "-1.5,"},
        {"-a", 0, "b-a", "-a"},
        {"", 0, "a", ""},
        {nullptr, 3, "abcd", "abc"},
        {nullptr, 2, "a\U0001F600b", "a"},
        {"一-龥", 0, "a中", "中"},
        {nullptr, 0, "a\nb\r\n", "ab"},
    };
    for (const auto& [allowed, most, typed, text] : cases) {
        field_->setText("");
        field_->setRestrict(allowed ? std::optional<std::string>(allowed) : std::nullopt);
        field_->setMaxChars(most);
        field_->type(typed);
        EXPECT_EQ(field_->text(), text) << typed;
    }
    field_->setRestrict("0");
    field_->setMaxChars(2);
    // Both limits apply to typing, not to text set by the program.
    field_->setText("code");
    EXPECT_EQ(field_->text(), "code");
    field_->selectAll();
    field_->type("000");
    EXPECT_EQ(field_->text(), "00") << "what is replaced makes room";
}

TEST_F(TypingTest, KeysEdit)
{
    // Each step starts from the state the one before it left, so the order matters. Going down
    // from the end of "one two" and up again returns to that end, although "ab" is shorter: the
    // field remembers the column. With a selection, the right key just collapses it to its end.
    const struct {
        int code;
        Modifiers keys;
        const char* after;
    } steps[] = {
        {key::home, ctrl, "|one two\nab\nthree"},
        {key::right, {}, "o|ne two\nab\nthree"},
        {key::right, ctrl, "one| two\nab\nthree"},
        {key::end, shift, "one[ two]\nab\nthree"},
        {key::down, {}, "one two\nab|\nthree"},
        {key::down, {}, "one two\nab\nthree|"},
        {key::up, {}, "one two\nab|\nthree"},
        {key::up, {}, "one two|\nab\nthree"},
        {key::backspace, {}, "one tw|\nab\nthree"},
        {key::backspace, ctrl, "one |\nab\nthree"},
        {key::del, {}, "one |ab\nthree"},
        {key::enter, {}, "one \n|ab\nthree"},
        {key::left, shift, "one [\n]ab\nthree"},
        {key::right, {}, "one \n|ab\nthree"},
        {'A', ctrl, "[one \nab\nthree]"},
        {'X', ctrl, "|"},
        {key::backspace, {}, "|"},
        {'V', ctrl, "one \nab\nthree|"},
    };
    field_->setMultiline(true);
    field_->setText("one two\nab\nthree");
    for (const auto& [code, keys, after] : steps) {
        press(code, keys);
        EXPECT_EQ(state(), after) << code;
    }
    // Two backspaces, del, enter, cut and paste make six. The backspace in the empty field changes
    // nothing and is not counted.
    EXPECT_EQ(changes_, 6);
}

TEST_F(TypingTest, GoesUpAndDownWhereLinesEndWithoutABlank)
{
    field_->setMultiline(true);
    field_->setWordWrap(true);
    field_->setWidth(40); // three characters fit on a line
    field_->setText("中中中中中中中中中");
    press(key::end, ctrl);
    // Offset 6 is both the end of the second line and the start of the third. So going up from 9
    // stops at 5, before the last character of the line, and the same happens at 2. The last line
    // has no such double, so its end, 9, can be reached.
    for (const auto& [code, caret] : {std::pair(key::up, 5), {key::up, 2}, {key::down, 5}, {key::down, 9}}) {
        press(code);
        EXPECT_EQ(field_->caret(), caret);
    }
}

TEST_F(TypingTest, DeletesWholeCharacters)
{
    // The accent is a character of its own that combines with the e, and the emoji is a surrogate
    // pair. One backspace has to remove either as a whole.
    field_->type("a\U0001F600e\u0301");
    press(key::backspace);
    EXPECT_EQ(field_->text(), "a\U0001F600");
    press(key::backspace);
    EXPECT_EQ(field_->text(), "a");
}

TEST_F(TypingTest, PasswordsAreNeitherShownNorCopied)
{
    clipboard::set("before");
    field_->type("iWi");
    field_->setPassword(true);
    // Both letters are drawn as the same mask, so their widths agree although i and W differ.
    EXPECT_EQ(field_->charBox(0).width, field_->charBox(1).width);
    press('A', ctrl);
    press('C', ctrl);
    press('X', ctrl);
    EXPECT_EQ(clipboard::get(), "before");
    // Cut must not delete either, or the text would be lost without a copy.
    EXPECT_EQ(field_->text(), "iWi");
}

TEST_F(TypingTest, PointerSelects)
{
    field_->setText("中文 ab");
    field_->setX(50);
    pointer(ev::pointerDown, {50 + 2 + 13, 5});
    EXPECT_EQ(field_->caret(), 1);
    // The drag is followed on the stage, so it goes on when the pointer has left the field.
    stage_->emit(PointerEvent(ev::pointerMove, {50 + 2 + 29, 150}));
    EXPECT_EQ(field_->selectionEnd(), 3);
    // Even if a listener stops the release, the drag has to end. Otherwise the next move, to the
    // left edge, would bring the start of the selection to 0.
    field_->on(ev::pointerUp, [](Event& release) { release.stop(); });
    pointer(ev::pointerUp, {50, 5});
    stage_->emit(PointerEvent(ev::pointerMove, {50, 5}));
    EXPECT_EQ(field_->selectionBegin(), 1);

    // Enough time passes for the next press not to pair with the first one. The two that follow
    // come at the same moment and select the word, offsets 0 to 2.
    clock_.advance(1000);
    for (int i = 0; i < 2; ++i) pointer(ev::pointerDown, {50 + 2 + 13, 5});
    EXPECT_EQ(field_->selectionBegin(), 0);
    EXPECT_EQ(field_->selectionEnd(), 2);

    field_->setInput(false);
    field_->setSelectable(false);
    // With input and selection both off, a press leaves the old selection alone.
    pointer(ev::pointerDown, {50, 5});
    EXPECT_EQ(field_->selectionEnd(), 2);
}

TEST_F(TypingTest, ScrollsToTheCaret)
{
    field_->setWidth(50);
    field_->type("中中中中中中中中");
    EXPECT_EQ(field_->scrollH(), field_->maxScrollH());
    press(key::home);
    EXPECT_EQ(field_->scrollH(), 0);

    field_->setMultiline(true);
    field_->setHeight(34);
    field_->setText("a\nb\nc\nd");
    press(key::end, ctrl);
    // Lines count from 1. Two of the four fit, so the third is on top when the caret is in the
    // last.
    EXPECT_EQ(field_->scrollV(), 3);
    PointerEvent wheel(ev::wheel);
    // A positive delta scrolls towards the first line.
    wheel.delta = 3;
    field_->emit(wheel);
    EXPECT_EQ(field_->scrollV(), 1);
    field_->setWheelEnabled(false);
    wheel.delta = -3;
    field_->emit(wheel);
    EXPECT_EQ(field_->scrollV(), 1);
}

TEST_F(TypingTest, CaretBlinksWhileFocused)
{
    const auto stamp = [&] { return field_->contentStamp(); };
    const auto before = stamp();
    clock_.advance(600);
    loop::turn();
    EXPECT_GT(stamp(), before);
    stage_->setFocus(nullptr);
    // Taken after the focus is gone, since hiding the caret may itself change the stamp.
    const auto still = stamp();
    clock_.advance(5000);
    loop::turn();
    EXPECT_EQ(stamp(), still);
}

TEST_F(TypingTest, LinksAreClicked)
{
    std::string clicked;
    stage_->on(ev::link, [&](TextEvent& event) { clicked += event.text + ";"; });
    field_->setInput(false);
    field_->setHtmlText("中<a href='event:a&amp;b'>中</a><a href='http://example.org/'>中</a>");
    // The points hit the plain character, the two links and the empty space behind them. For an
    // "event:" link the listener gets what follows the prefix, with entities decoded; another
    // address arrives whole.
    for (const double x : {5, 17, 29, 60}) pointer(ev::click, {x, 5});
    EXPECT_EQ(clicked, "a&b;http://example.org/;");
    field_->setTakesPointer(false);
    pointer(ev::click, {17, 5});
    EXPECT_EQ(clicked, "a&b;http://example.org/;");
}
