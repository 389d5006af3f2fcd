/*
 * Checks where lines break and where characters, boxes and scrolling end up, mostly with exact
 * pixel numbers. They follow from a few measures: a new field is 100 by 100 pixels, its text keeps
 * 2 pixels of distance on each side, and at the default size of 12 a line is 15 high and a Chinese
 * character 12 wide. Layout follows the field's current settings, so the order of setters matters
 * in several tests. The last ones cover odd input, the memory glyphs take and breaks wanted by the
 * caller.
 */
#include "fields.h"
#include "runtime/base/text.h"
#include "runtime/display/Stage.h"

#include <climits>
#include <malloc.h>
#include <random>

using namespace rt;

namespace {

using LayoutTest = TextTest;
using enum TextField::AutoSize;

constexpr const char* bothScripts = "Bem-vindo à região! 恭喜玩家獲得了「倚天劍」，請大家祝賀他！ ❤ × 5/10";

} // namespace

TEST_F(LayoutTest, LineHeightFollowsFromTheSizeAlone)
{
    // Text in other scripts, or none at all, mustn't change the height, although its glyphs come
    // from other faces.
    for (const auto& [size, height] : {std::pair(9, 11), {10, 12}, {12, 15}, {13, 16}, {14, 17}, {16, 20}, {35, 42}})
        for (const auto* text : {"", "a", "文字", "❤", "\U0001F600", bothScripts})
            EXPECT_EQ(field(text, {.size = size})->textHeight(), height) << text << size;

    // \n, \r\n and \r count as one break each, and the last one opens an empty fourth line. The
    // leading is added to the last line too: 15 + 2.25 per line.
    const auto lines = field("a\n文\r\n❤\r", {.leading = 2.25});
    EXPECT_EQ(lines->lineCount(), 4);
    EXPECT_EQ(lines->textHeight(), 4 * 17.25);

    const auto message = field("Um\n二");
    message->setAutoSize(left);
    // Two lines of 15 and the distance of 2 above and below.
    EXPECT_EQ(message->height(), 34);
}

TEST_F(LayoutTest, BundledFacesKeepTheirWidths)
{
    for (const bool bold : {false, true})
        for (const double size : {10, 12, 13, 16, 22}) {
            const TextFormat format{.font = {{"SimSun"}}, .size = size, .bold = bold};
            EXPECT_EQ(field("中文，！", format)->textWidth(), 4 * size);
            // In place of SimSun a blank is half as wide as a character. Widths of texts are
            // rounded up, so three blanks at size 13 give 20 instead of 19.5, while the position
            // of a character keeps its fraction.
            EXPECT_EQ(field("   ", format)->textWidth(), std::ceil(1.5 * size));
            EXPECT_EQ(field("中 中", format)->charBox(2).x, 2 + 1.5 * size);
        }
    // The spacing also follows the last character: 2 * (12 + 1.5).
    EXPECT_EQ(field("中中", {.letterSpacing = 1.5})->textWidth(), 27);
    EXPECT_EQ(field("")->textWidth(), 0);
}

TEST_F(LayoutTest, NarrowedToItsTextItNeverWrapsAnew)
{
    constexpr std::string_view words[] = {"a",  "Configurações", " ", "  ", "文字", "，",
                                          "\n", "5/10",          "-", "❤",  "ção!"};
    // The fixed seed gives the same texts in each run, so a failure can be repeated.
    std::mt19937 random(7);
    const auto chance = [&](int below) { return static_cast<int>(random() % static_cast<unsigned>(below)); };
    for (int round = 0; round < 500; ++round) {
        std::string text;
        for (int count = chance(20); count > 0; --count) text += words[chance(std::size(words))];
        const auto shown = field(text, {.size = 9 + chance(10), .letterSpacing = chance(3) * 0.3});
        shown->setWordWrap(true);
        shown->setWidth(30 + chance(200));
        const int lines = shown->lineCount();
        const double width = shown->textWidth();
        // The width is measured and set back with only the 4 pixels of distance added. If
        // measuring and wrapping rounded differently, the last word of a line would fall to the
        // next one.
        shown->setWidth(width + 4);
        EXPECT_EQ(shown->lineCount(), lines) << text;
        EXPECT_EQ(shown->textWidth(), width) << text;

        shown->setWordWrap(false);
        // The same without wrapping: a box fitted to the longest paragraph mustn't break it once
        // wrapping is switched on.
        shown->setWidth(shown->textWidth() + 4);
        const int paragraphs = shown->lineCount();
        shown->setWordWrap(true);
        EXPECT_EQ(shown->lineCount(), paragraphs) << text;
    }
}

TEST_F(LayoutTest, WrapsBetweenWords)
{
    // Gives the index at which each line begins, by watching where the line number changes.
    const auto lines = [](TextField& shown) {
        std::vector<int> begins;
        for (int i = 0; i < shown.length(); ++i)
            if (i == 0 || shown.lineOf(i) != shown.lineOf(i - 1)) begins.push_back(i);
        return begins;
    };
    // In the fourth case three characters would fit into 36 pixels, but the comma would then begin
    // a line, so the third character goes along with it. In the fifth, the word is too long for
    // any line: it starts on a line of its own and is then broken after every ten letters.
    const struct {
        const char* text;
        double room;
        std::vector<int> begins;
    } cases[] = {
        {"中中 中中", 36, {0, 3}},
        {"中中    中中", 25, {0, 6}},  // blanks may hang over
        {"中中中中中", 25, {0, 2, 4}}, // a line may end after any Chinese character
        {"中中中，中", 36, {0, 2}},    // a comma begins no line
        {"中中 iiiiiiiiiiiiiiiiiiiiiiii", 30, {0, 3, 13, 23}},
        {"縱向", 3, {0, 1}}, // a single character isn't broken
        {"中\n中中", 25, {0, 2}},
    };
    for (const auto& [text, room, begins] : cases) {
        const auto shown = field(text);
        shown->setWordWrap(true);
        // The room is what the text itself can use, so the distance at both sides is added.
        shown->setWidth(room + 4);
        EXPECT_EQ(lines(*shown), begins) << text;
    }
}

TEST_F(LayoutTest, BoxFollowsTheText)
{
    // The side names the edge that stays. The box shrinks from 100 to 28 pixels: on the right, 110
    // stays the edge, so x is 82; in the centre, 60 stays the middle, so x is 46.
    const struct {
        TextField::AutoSize side;
        double x;
    } cases[] = {{left, 10}, {right, 10 + 100 - 28}, {centre, 10 + 50 - 14}};
    for (const auto& [side, x] : cases) {
        const auto shown = field("");
        shown->move(10, 5);
        shown->setAutoSize(side);
        shown->setText("中中");
        EXPECT_EQ(shown->width(), 28);
        EXPECT_EQ(shown->height(), 19);
        EXPECT_EQ(shown->x(), x);
        EXPECT_EQ(shown->y(), 5);
        // Without wrapping, the text alone rules the box, so both sizes are ignored.
        shown->setWidth(200);
        shown->setHeight(200);
        EXPECT_EQ(shown->ownBounds(), (Rect{0, 0, 28, 19}));
        EXPECT_EQ(shown->x(), x);

        shown->setText("中\n中\n中");
        // The order matters: the box is fitted to the new text first, 12 + 4 wide and 3 * 15 + 4
        // high, and then keeps that size.
        shown->setAutoSize(none);
        EXPECT_EQ(shown->width(), 16) << "stays as it was fitted";
        EXPECT_EQ(shown->height(), 49);
    }

    const auto wrapped = field("中中中中中");
    wrapped->setWordWrap(true);
    wrapped->setAutoSize(centre);
    // With wrapping, the width can be set and only the height follows. 24 pixels take two
    // characters, so five make three lines. The box isn't moved either.
    wrapped->setWidth(28);
    EXPECT_EQ(wrapped->width(), 28);
    EXPECT_EQ(wrapped->height(), 49);
    EXPECT_EQ(wrapped->x(), 0);
}

TEST_F(LayoutTest, SizeWritesTheBox)
{
    const auto shown = field("中");
    shown->setScaleX(2);
    // The width is meant as seen from outside: at scale 2, the field's own box becomes 150 wide
    // and the scale stays.
    shown->setWidth(300);
    EXPECT_EQ(shown->width(), 300);
    EXPECT_EQ(shown->scaleX(), 2);
    EXPECT_EQ(shown->ownBounds(), (Rect{0, 0, 150, 100}));
    // A width that isn't a number is ignored; stored, it would spoil all later layout.
    shown->setWidth(NAN);
    EXPECT_EQ(shown->width(), 300);
}

TEST_F(LayoutTest, EveryCharacterHasABox)
{
    // The text has four lines, with a blank where the first one wraps, a line break of two characters, and a character
    // of two UTF-16 units.
    const auto shown = field("中中 中\r\n\U0001F600中\n", {.font = {{"SimSun"}}, .leading = 5});
    shown->setWordWrap(true);
    shown->setWidth(28);
    shown->setHeight(24);
    // The indices are 0 to 2 for the first line with its blank, 3 to 5 for the second with \r\n, 6
    // and 7 for the emoji, 8 and 9 for the rest of its line.
    ASSERT_EQ(shown->length(), 10);
    EXPECT_EQ(shown->charBox(0), (Rect{2, 2, 12, 15}));
    // The blank hangs over the right edge at 26, yet still has its full box.
    EXPECT_EQ(shown->charBox(2), (Rect{26, 2, 6, 15}));
    EXPECT_EQ(shown->charBox(3), (Rect{2, 22, 12, 15}));
    // A line break has a box without width behind the last character. Both of its units share it,
    // as both units of the emoji share theirs.
    EXPECT_EQ(shown->charBox(4), (Rect{14, 22, 0, 15}));
    EXPECT_EQ(shown->charBox(5), shown->charBox(4));
    EXPECT_EQ(shown->charBox(6), shown->charBox(7));
    EXPECT_EQ(shown->charBox(8).y, 42);
    EXPECT_EQ(shown->lineOf(8), 2);
    for (const int outside : {-1, 10, INT_MAX}) {
        EXPECT_EQ(shown->charBox(outside), Rect{});
        EXPECT_EQ(shown->lineOf(outside), -1);
    }

    // Lines are counted from 1, so the third one moves to the top. With 15 + 5 pixels per line,
    // the first is now at 2 - 40 = -38, and a point near the top hits the emoji.
    shown->setScrollV(3);
    EXPECT_EQ(shown->charBox(0).y, -38);
    EXPECT_EQ(shown->charAt({3, 3}), 6);
    EXPECT_EQ(shown->charAt({3, 200}), -1);
}

TEST_F(LayoutTest, AlignsInTheBox)
{
    // The text is 12 wide in a box of 100: centred it starts at (100 - 12) / 2 = 44, on the right
    // at 100 - 2 - 12 = 86.
    for (const auto& [align, x] : {std::pair(Align::left, 2), {Align::centre, 44}, {Align::right, 86}}) {
        const auto shown = field("中", {.align = align});
        EXPECT_EQ(shown->charBox(0).x, x);
        shown->setWidth(10);
        // Text that doesn't fit starts at the left whatever the alignment; otherwise its beginning
        // would lie outside the box.
        EXPECT_EQ(shown->charBox(0).x, 2) << "too narrow";
    }
    // The indent counts against the room of 24, so only one character fits on the first line.
    // Index 1 starts a wrapped line without indent, and index 4 a new paragraph with it.
    const auto indented = field("中中中\n中", {.indent = 12});
    indented->setWordWrap(true);
    indented->setWidth(28);
    EXPECT_EQ(indented->charBox(0).x, 14);
    EXPECT_EQ(indented->charBox(1).x, 2);
    EXPECT_EQ(indented->charBox(4).x, 14);
}

TEST_F(LayoutTest, ScrollsByLinesAndPixels)
{
    constexpr auto large = "中\n中\n中\n中中中中中中中中中中";
    const auto shown = field(large);
    shown->setHeight(34);
    // 30 pixels of room show two of the four lines, so the third can be the topmost. Sideways, 120
    // pixels of text in a room of 96 leave 24.
    EXPECT_EQ(shown->maxScrollV(), 3);
    EXPECT_EQ(shown->maxScrollH(), 24);
    int heard = 0;
    shown->on(ev::scroll, [&] { ++heard; });
    // Values beyond the end are cut to the maximum. The third call changes nothing and so sends no
    // event, hence two are heard.
    shown->setScrollV(99);
    shown->setScrollH(99);
    shown->setScrollH(24);
    EXPECT_EQ(shown->scrollV(), 3);
    EXPECT_EQ(shown->scrollH(), 24);
    EXPECT_EQ(heard, 2);
    for (const auto* text : {"中", large}) {
        shown->setText(text);
        EXPECT_EQ(shown->scrollV(), 1) << text;
        EXPECT_EQ(shown->scrollH(), 0) << text;
    }
}

TEST_F(LayoutTest, ShowsInItsBoxOnly)
{
    const auto stage = create<Stage>(60, 40);
    const auto shown = field("██████\n██████\n██████", {.color = 0xFF0000});
    shown->move(10, 10);
    shown->setWidth(20);
    shown->setHeight(15);
    stage->add(shown);
    stage->draw();
    int inside = 0;
    for (int y = 0; y < 40; ++y)
        for (int x = 0; x < 60; ++x) {
            // White is the empty stage. The text is larger than its box in both directions, so
            // missing clipping would leave marks outside.
            if (stage->picture().row(y)[x] == 0xFFFFFFFF) continue;
            EXPECT_TRUE((Rect{10, 10, 20, 15}.contains(Point{1.0 * x, 1.0 * y}))) << x << " " << y;
            ++inside;
        }
    // Without this, a field that drew nothing at all would pass.
    EXPECT_GT(inside, 100);
}

TEST_F(LayoutTest, TakesAnyText)
{
    // The length is given because of the zero bytes. The text mixes control characters, accents
    // without a letter, joiners, a byte that isn't UTF-8 and letters written from right to left;
    // the sizes are zero or negative. Finishing without a crash is the whole test here.
    std::string text("a\0b\t\x01\x7F\u0600\0", 9);
    text += "\u200B\u0301\u0301e\u0301\u200D\U0001F469\u200D\U0001F680\uFEFF\u2028\xFF\u05D0\u0627\u0628";
    const auto shown = field(text, {.size = 0, .leading = -100, .letterSpacing = -30});
    shown->setWordWrap(true);
    for (const double width : {0, 1, 50}) {
        shown->setWidth(width);
        // The loop begins before the first character and ends behind the last, so it asks for
        // places outside too.
        for (int i = -1; i <= shown->length(); ++i) shown->charBox(i);
        const auto stage = create<Stage>(50, 50);
        stage->add(shown);
        stage->draw();
    }
    shown->setDefaultFormat({.size = 1e9});
    shown->setText("W");
    // The size has to be limited, as glyphs of that size couldn't be drawn.
    EXPECT_LT(shown->textHeight(), 2000);
}

TEST_F(LayoutTest, HasWideBlanksOnlyInPlaceOfAChineseFamily)
{
    const auto blank = [](std::string_view text, const std::vector<std::string>& font) {
        // Index 1 is the first blank in these texts. At size 20 a wide one has 10 pixels.
        return field(text, {.font = font, .size = 20})->charBox(1).width;
    };
    const auto own = blank("a b", {});
    EXPECT_LT(own, 7);
    // A blank is wide next to a Chinese character or next to another blank, provided that the font
    // list names a Chinese family, even after an unknown one.
    for (const auto* text : {"中 中", "a 中", "中 b", "a  b", "a  ", "中 "}) {
        EXPECT_EQ(blank(text, {"宋體"}), 10) << text;
        EXPECT_EQ(blank(text, {"Nowhere", "SimSun"}), 10) << text;
        EXPECT_EQ(blank(text, {"Times New Roman"}), own) << text;
    }
    // The gap between words is as wide as the font has it, also while the next word is being typed.
    for (const auto* text : {"a b", "é à", ". 5", "a\u00A0b", "a ", "a \nb"})
        EXPECT_EQ(blank(text, {"宋體"}), own) << text;
}

// Players can write letters with any number of accents, so that no two lines share a glyph.
TEST_F(LayoutTest, ForgetsGlyphsButNotThoseThatShow)
{
    const auto stage = create<Stage>(200, 20);
    const auto old = field("e\u0301\u0302\u0303 long ago");
    stage->add(old);
    stage->draw();
    const auto pixels = [&] { return std::vector(stage->picture().row(0), stage->picture().row(15)); };
    const auto before = pixels();

    // These are the bytes currently in use from malloc, so memory that was freed again doesn't
    // count.
    const auto heap = [] { return mallinfo2().uordblks; };
    const auto atFirst = heap();
    const auto line = create<TextField>();
    std::mt19937 random(7);
    for (int i = 0; i < 3000; ++i) {
        std::string text;
        // 26 letters with three accents out of 64 make millions of combinations, so nearly all of
        // the 60,000 glyphs are new. Keeping them all would leave about 100 bytes for each under
        // the limit below.
        for (int letter = 0; letter < 20; ++letter) {
            text += static_cast<char>('a' + random() % 26);
            for (int mark = 0; mark < 3; ++mark) text += utf8(static_cast<char32_t>(0x300 + random() % 64));
        }
        line->setText(text);
        // Asking for the width makes the field lay out its text, which needs the glyphs.
        line->textWidth();
    }
    EXPECT_LT(heap() - atFirst, 6'000'000U);

    // The old layout still refers to its glyphs. If they had been forgotten with the others, the
    // pixels would differ.
    old->setWidth(99); // draws the text anew, with its old layout
    stage->draw();
    EXPECT_EQ(pixels(), before);
}

TEST_F(LayoutTest, TellsWhereABreakKeepsAStretchWhole)
{
    const auto shown = field("中中中中中中中中");
    shown->setWordWrap(true);
    shown->setWidth(40); // three characters fit on a line
    // A stretch is a range of characters to keep on one line, with an optional width of its own.
    // In the second case a line ends at 3, inside {2, 4}, so a break goes before 2. The next line
    // then holds 2 to 4, and {5, 7} begins the one after it.
    const struct {
        std::vector<TextField::Stretch> stretches;
        std::vector<int> breaks;
    } cases[] = {
        {{{0, 3}, {3, 6}}, {}},
        {{{2, 4}, {5, 7}}, {2}}, // after the first break the second stretch fits
        {{{2, 4}, {4, 6}}, {2, 4}},
        {{{4, 6}, {2, 4}}, {2, 4}},
        {{{1, 2, 24}, {5, 6, 13}}, {5}}, // 24 px are free, then 12
        {{{1, 6}}, {1}},                 // longer than a line
        {{{-1, 4}, {2, 2}, {2, 9}}, {}},
    };
    // The fourth case shows that the order of the stretches doesn't matter. The last has ranges
    // that are empty or leave the text, and these ask for no break.
    for (const auto& [stretches, breaks] : cases) EXPECT_EQ(shown->breaksFor(stretches), breaks);
}
