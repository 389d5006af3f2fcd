/*
 * Checks how markup becomes text with styled runs, and how it is written back. markup::read takes
 * a source, a base format and optionally a style sheet, and returns a Reading whose runs say where
 * a style begins; a run lasts until the next one starts. The table tests compare the text alone,
 * or the string that described() builds from text and runs. Later tests pass a reading through
 * markup::write and read it again, then go on to random and very large input.
 */
#include "runtime/text/markup.h"

#include "runtime/base/text.h"

#include <algorithm>
#include <climits>
#include <gtest/gtest.h>
#include <random>

using namespace rt;

namespace {

const TextFormat plain{.size = 12, .color = 0};

// Writes each stretch of text as "text|colour size bold italic underline align link", with only what differs from the
// plain format.
std::string described(const markup::Reading& reading)
{
    std::string all;
    for (size_t i = 0; i < reading.runs.size(); ++i) {
        const auto& [from, style] = reading.runs[i];
        // The last run has no successor, so SIZE_MAX lets the cut go on to the end of the text.
        const size_t to = i + 1 < reading.runs.size() ? static_cast<size_t>(reading.runs[i + 1].from) : SIZE_MAX;
        all += (i ? " / " : "") + utf16Cut(reading.text, static_cast<size_t>(from), to) + "|";
        const auto& f = style.format;
        // Colour and size have to be set in each run, as they are in the plain format. An empty
        // optional also differs from 0 and would then be dereferenced.
        if (f.color != 0U) all += "#" + std::to_string(*f.color);
        if (f.size != 12.0) all += "s" + std::to_string(static_cast<int>(*f.size));
        if (f.bold) all += "b";
        if (f.italic) all += "i";
        if (f.underline) all += "u";
        // The value of Align is the index, so the letters have to stay in the order of that enum.
        if (f.align) all += "lcr"[static_cast<int>(*f.align)];
        if (f.font) all += "f" + std::to_string(f.font->size());
        if (!style.link.empty()) all += "@" + style.link;
    }
    return all;
}

} // namespace

TEST(Markup, ReadsTexts)
{
    // Text that forms no tag or known entity stays as it is, while unknown tags vanish and leave
    // their content. A paragraph is parted from its neighbours by one break, and none is added
    // where a line has just begun: "a<br><p>b</p>" gives one break. An empty paragraph between two
    // others leaves a blank line.
    const std::pair<const char*, const char*> cases[] = {
        {"a  b\n c", "a  b\n c"},
        {"a<br>b<BR/>c<br />d", "a\nb\nc\nd"},
        {"Tom & Jerry &lt;&gt;&amp;&quot;&apos;", "Tom & Jerry <>&\"'"},
        {"&nbsp;&#19990;&#x754C;&#X41;", "\u00A0世界A"},
        {"&;&bogus; &#; &#xZZ; &amp", "&;&bogus; &#; &#xZZ; &amp"},
        {"1 < 2 <3 <名> <", "1 < 2 <3 <名> <"},
        {"a <b", "a <b"},
        {"<img src='http://example.org/x.png'>x<script>y</script>", "xy"},
        {"<font color='#ff>00'>x</font>", "x"},
        {"<font color='#ff>x", "x"},
        {"<p>a</p><p>b</p>", "a\nb"},
        {"a<p>b</p>c", "a\nb\nc"},
        {"<p>a<p>b", "a\nb"},
        {"<p>a</p>", "a"},
        {"a<br><p>b</p>", "a\nb"},
        {"<p>a</p><p></p><p>b</p>", "a\n\nb"},
        {"a</p>b</font></b>", "ab"},
    };
    for (const auto& [source, text] : cases) EXPECT_EQ(markup::read(source, plain).text, text) << source;
}

TEST(Markup, ReadsStyles)
{
    // Colours appear in decimal: '#e900' is 0xE900 = 59648, and '#1FF0000' keeps its low 24 bits,
    // 0xFF0000 = 16711680. Unreadable values such as 'red' and 'big' leave the base format. A
    // closing tag ends its own style even if another was opened after it, so c stays italic in
    // "<b>a<i>b</b>c</i>d". Neighbours of equal style share one run.
    const std::pair<const char*, const char*> cases[] = {
        {"<font color='#e900'>a</font>b", "a|#59648 / b|"},
        {"<FONT COLOR=\"#0000FF\" Size=14>a</Font>", "a|#255s14"},
        {"<font color = 255 >a", "a|#255"},
        {"<font color='#1FF0000'>a", "a|#16711680"},
        {"<font color='red' size='big'>a", "a|"},
        {"<font face='宋體, SimSun'>a", "a|f2"},
        {"<b>a<i>b</b>c</i>d", "a|b / b|bi / c|i / d|"},
        {"<b>a<b>b</b>c</b>d", "abc|b / d|"},
        {"<b>ab</b", "ab</b|b"},
        {"<p align='center'>a</p>b<p align=RIGHT>c", "a|c / \nb\n| / c|r"},
        {"<a href='event:12&amp;3'><u>a</u></a><a href=http://example.org/>b</a>", "a|u@12&3 / b|@http://example.org/"},
        {"<b></b><i>a</i>", "a|i"},
    };
    for (const auto& [source, expected] : cases) EXPECT_EQ(described(markup::read(source, plain)), expected) << source;
}

TEST(Markup, SheetRulesTags)
{
    StyleSheet sheet;
    sheet.parse(
        "p { font-family: 宋體,SimSun; font-size: 14px; color: #0000FF; leading: 3 } Title,b{font-weight:bold;x:y}");
    // The break before the paragraph has the plain style, neither that of the title nor that of p.
    // The font tag replaces the colour of the p rule and keeps its size and fonts.
    EXPECT_EQ(described(markup::read("<title>a</title><p>b <font color='#1'>c</font></p>", plain, &sheet)),
              "a|b / \n| / b |#255s14f2 / c|#1s14f2");
    EXPECT_EQ(sheet.find("P")->leading, 3);
    EXPECT_EQ(sheet.find("i"), nullptr);
    // A rule still counts when the sheet ends before its brace, and a later parse overrides the
    // colour set by an earlier one.
    sheet.parse("p { color: #FFFFFF");
    EXPECT_EQ(sheet.find("p")->color, 0xFFFFFFU);
}

TEST(Markup, WritesWhatReadsTheSame)
{
    for (const auto* source :
         {"a &lt;b&gt; &amp; c\nd", "<b>x<font color='#12' size='9'>y</b>z\n</font>", "<p align='center'>a</p><p>b</p>",
          "<p align='right'></p><p>b</p><p></p>", "<a href='event:\"q\"&amp;'>link</a><br><br>", ""}) {
        const auto once = markup::read(source, plain);
        const auto again = markup::read(markup::write(once.text, once.runs), plain);
        EXPECT_EQ(again.text, once.text) << source;
        // This counts bytes while runs count UTF-16 units. The two agree because these sources are
        // ASCII.
        for (int i = 0; i < static_cast<int>(once.text.size()); ++i) {
            const auto at = [&](const markup::Reading& reading) {
                // Searching from the back finds the last run that starts at or before i, which is
                // the one that covers it.
                return std::find_if(reading.runs.rbegin(), reading.runs.rend(),
                                    [&](auto& run) { return run.from <= i; });
            };
            // The style of a line break may change on the way, so it is not compared.
            if (once.text[static_cast<size_t>(i)] == '\n') continue;
            EXPECT_EQ(at(again)->style.link, at(once)->style.link) << source;
            EXPECT_EQ(at(again)->style.format.align.value_or(Align::left),
                      at(once)->style.format.align.value_or(Align::left))
                << source << i;
            EXPECT_EQ(at(again)->style.format.color, at(once)->style.format.color) << source;
            EXPECT_EQ(at(again)->style.format.bold, at(once)->style.format.bold) << source;
        }
    }
}

// The random texts are made of pieces that mean something to the parser. So they reach most of its code.
TEST(Markup, TakesAnything)
{
    constexpr std::string_view pieces[] = {
        "<",  ">", "</", "b",   "font", " color=", "'",        "\"",     "#",
        "e9", "&", ";",  "&#x", "&lt;", "<p>",     "</p>",     "<br>",   "\n",
        " ",  "=", "世", "/",   "<b>",  "</b>",    "<a href=", "event:", "\xF0\x9F\x98\x80"};
    // The fixed seed gives the same sources on each run, so a failure can be repeated.
    std::mt19937 chance(1);
    for (int round = 0; round < 5000; ++round) {
        std::string source;
        for (auto length = chance() % 60; length > 0; --length) source += pieces[chance() % std::size(pieces)];
        const auto reading = markup::read(source, plain);
        const int length = static_cast<int>(utf16Length(reading.text));
        // The source may be empty, and even then there has to be a first run at 0.
        ASSERT_EQ(reading.runs.front().from, 0) << source;
        for (size_t i = 1; i < reading.runs.size(); ++i) {
            ASSERT_LT(reading.runs[i - 1].from, reading.runs[i].from) << source;
            ASSERT_LT(reading.runs[i].from, length) << source;
        }
        ASSERT_EQ(markup::read(markup::write(reading.text, reading.runs), plain).text, reading.text) << source;
    }
}

TEST(Markup, HostileOnesAreHarmless)
{
    const auto repeated = [](std::string_view piece, int times) {
        std::string all;
        for (int i = 0; i < times; ++i) all += piece;
        return all;
    };
    EXPECT_EQ(markup::read(repeated("<b>", 300'000) + "x" + repeated("</b>", 300'000), plain).text, "x");
    // No tag is ever closed here, so all 150,000 pieces of 6 characters stay as text.
    EXPECT_EQ(markup::read(repeated("<b x='", 150'000), plain).text.size(), 900'000U);
    // Each closing b has to be matched beneath an i that stays open, so the number of open tags
    // grows to 100,000.
    EXPECT_EQ(markup::read(repeated("<b><i></b>", 100'000) + "x", plain).text, "x");
    EXPECT_EQ(markup::read(repeated("&", 1'000'000), plain).text.size(), 1'000'000U);
}
