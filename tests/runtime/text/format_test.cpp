/*
 * Checks which format a character ends up with when defaults, applied ranges, markup and a style
 * sheet meet, and which font then supplies its glyphs. Fields come from the fixture, which turns
 * device fonts off, so sizes and widths are fixed numbers: size 12 gives lines of 15 pixels.
 * Positions count UTF-16 units, so an emoji takes two. The font tests change settings and fonts
 * that fields share, so their steps depend on order.
 */
#include "fields.h"

#include "runtime/base/Bytes.h"
#include "runtime/base/Class.h"
#include "runtime/text/markup.h"

#include <fstream>

using namespace rt;

namespace {

using FormatTest = TextTest;

std::string colors(const TextField& field)
{
    std::string all;
    // A single position has just one colour, so the optional is set. A longer range with mixed
    // colours would leave it empty.
    for (int i = 0; i < field.length(); ++i) all += std::to_string(*field.formatAt(i).color) + " ";
    return all;
}

} // namespace

TEST_F(FormatTest, DefaultRulesTextSetLater)
{
    const auto shown = field("ab");
    // Text that is already there keeps its format; only the next setText() takes the new default,
    // even when the text is the same.
    shown->setDefaultFormat({.size = 20, .color = 7});
    EXPECT_EQ(colors(*shown), "0 0 ");
    EXPECT_EQ(shown->textHeight(), 15);
    shown->setText("ab");
    EXPECT_EQ(colors(*shown), "7 7 ");
    EXPECT_EQ(shown->textHeight(), 24);
    shown->setDefaultFormat({.bold = true});
    EXPECT_EQ(shown->defaultFormat().size, 20) << "only what is set";
}

TEST_F(FormatTest, AppliesToWhatIsThere)
{
    const auto shown = field("a\U0001F600bc");
    // The units are a = 0, emoji = 1 and 2, b = 3, c = 4. The end of a range isn't part of it.
    EXPECT_TRUE(shown->applyFormat({.color = 1}, 1, 3));
    EXPECT_TRUE(shown->applyFormat({.color = 2}, 4));
    EXPECT_TRUE(shown->applyFormat({.bold = true}));
    EXPECT_EQ(colors(*shown), "0 1 1 0 2 ");
    // Colours differ within the range, so none is reported, while bold is the same throughout.
    EXPECT_FALSE(shown->formatAt(0, 3).color);
    EXPECT_EQ(shown->formatAt(0, 5).bold, true);

    // The text has five units. A range that is empty, reversed, negative or reaches past the end
    // is refused whole, not cut to fit.
    for (const auto& [from, to] : {std::pair(-1, 2), {2, 2}, {3, 1}, {0, 6}, {5, -1}, {9, 12}})
        EXPECT_FALSE(shown->applyFormat({.color = 9}, from, to)) << from << " " << to;
    EXPECT_EQ(colors(*shown), "0 1 1 0 2 ");

    // The top byte is dropped. Unlike applyFormat(), this also changes the default, so the text
    // set next is still 5, but no longer bold.
    shown->setTextColor(0xFF000005);
    EXPECT_EQ(colors(*shown), "5 5 5 5 5 ");
    shown->setText("xy");
    EXPECT_EQ(colors(*shown), "5 5 ");
    EXPECT_EQ(shown->formatAt(0).bold, false);
}

TEST_F(FormatTest, NeverSplitsACharacter)
{
    const auto text = field("");
    text->setHtmlText("😀😀");
    // The range starts and ends in the middle of an emoji. What holds for a character's first unit
    // decides: unit 0 lies outside the range and unit 2 inside, so only the second one grows.
    EXPECT_TRUE(text->applyFormat({.size = 20}, 1, 3));
    EXPECT_EQ(markup::read(text->htmlText(), {}).text, "😀😀");
    EXPECT_EQ(text->formatAt(0).size, 12);
    EXPECT_EQ(text->formatAt(2).size, 20);
}

TEST_F(FormatTest, MarkupReadsBack)
{
    constexpr auto given = "<Font color='#FF'>a</font>b";
    const auto shown = field("", {.size = 14, .color = 3});
    shown->setHtmlText(given);
    EXPECT_EQ(shown->text(), "ab");
    EXPECT_EQ(colors(*shown), "255 3 ");
    // Until the format changes, the markup comes back exactly as given, with its mixed case and
    // short colour.
    EXPECT_EQ(shown->htmlText(), given);

    shown->applyFormat({.size = 16});
    EXPECT_EQ(colors(*shown), "255 3 ");
    const auto copy = field("");
    // The markup has to be written anew here. It has to name the default colour as well, since the
    // copy's own default is 0 and not 3.
    copy->setHtmlText(shown->htmlText());
    EXPECT_EQ(colors(*copy), "255 3 ");
    EXPECT_EQ(copy->formatAt(0, 2).size, 16);

    shown->setHtmlText(given);
    EXPECT_EQ(shown->formatAt(0).size, 14) << "set anew after a change";
    shown->setText("ab");
    EXPECT_EQ(shown->htmlText(), "");
    EXPECT_EQ(colors(*shown), "3 3 ");
}

TEST_F(FormatTest, SettingWhatIsAlreadySetChangesNothing)
{
    const auto shown = field("00:59");
    const auto quiet = [&](auto act) {
        // The stamp changes with the content, so an equal stamp means that the call had no effect.
        const auto before = shown->contentStamp();
        act();
        return shown->contentStamp() == before;
    };
    EXPECT_TRUE(quiet([&] {
        // These are the values the field already has, among them the ones a new field starts with.
        shown->setText("00:59");
        shown->setTextColor(0);
        shown->setDefaultFormat({.size = 12});
        shown->applyFormat({.bold = false});
        shown->setWidth(100);
        shown->setAutoSize(TextField::AutoSize::none);
    }));
    EXPECT_FALSE(quiet([&] { shown->setText("00:58"); }));
    shown->setHtmlText("<b>1</b>");
    EXPECT_TRUE(quiet([&] { shown->setHtmlText("<b>1</b>"); }));
    // The text is equal but its format isn't. Comparing texts alone would skip a change that is
    // needed.
    EXPECT_FALSE(quiet([&] { shown->setText("1"); })) << "no longer bold";
    EXPECT_TRUE(quiet([&] { shown->setHtmlText("1"); })) << "looks the same";
    // The stamp stays, yet the new markup is remembered; after setText() it would have been empty.
    EXPECT_EQ(shown->htmlText(), "1");
}

TEST_F(FormatTest, StyleSheetOverridesFormats)
{
    StyleSheet sheet;
    // The sheet beats the default format, but the font tag inside the paragraph beats the sheet,
    // hence 255 and then 1.
    sheet.set("p", {.size = 20, .color = 0xFF});
    const auto shown = field("", {.size = 16, .color = 3});
    shown->setHtmlText("<p>a<font color='#1'>b</font></p>");
    shown->setStyleSheet(sheet);
    EXPECT_EQ(colors(*shown), "255 1 ");
    EXPECT_EQ(shown->textHeight(), 24);
    // The applied colour stays hidden under the sheet but isn't lost: it shows as 9 once the sheet
    // is taken away.
    shown->applyFormat({.color = 9}, 0, 1);
    EXPECT_EQ(colors(*shown), "255 1 ");
    shown->setStyleSheet(std::nullopt);
    EXPECT_EQ(colors(*shown), "9 1 ");
    EXPECT_EQ(shown->textHeight(), 20);
}

namespace {

struct FontFile : Object {
    explicit FontFile(Bytes bytes) : bytes(std::move(bytes)) {}
    Value property(std::string_view name) const override { return name == "bytes" ? Value(bytes) : Value(); }
    Bytes bytes;
};

// Stands for a font in a package: make() gives an object whose "bytes" property holds the file.
// The name differs from the family in the file, so the test can tell which of them fonts::add()
// returns.
struct FontClass : Class {
    explicit FontClass(Bytes bytes) : bytes(std::move(bytes)) {}
    const std::string& name() const override { return name_; }
    Kind kind() const override { return Kind::font; }
    Ref<Object> make(const Arguments&) override { return create<FontFile>(bytes); }

    Bytes bytes;
    std::string name_ = "Title";
};

Bytes file(const char* path)
{
    // A file that can't be opened gives empty bytes, for which fonts::add() returns an empty name.
    std::ifstream in(path, std::ios::binary);
    return Bytes(std::vector<uint8_t>(std::istreambuf_iterator<char>(in), {}));
}

} // namespace

TEST_F(FormatTest, DeviceFontsAreUsedWhenThereAre)
{
    const TextFormat format{.font = {{"Nowhere", "DejaVu Sans Mono", "WenQuanYi Micro Hei"}}};
    // Without device fonts a bundled face stands in, whose letters differ in width. The monospaced
    // device font makes both texts equally wide.
    EXPECT_NE(field("iii", format)->textWidth(), field("WWW", format)->textWidth());
    fonts::useDevice(true);
    EXPECT_EQ(field("iii", format)->textWidth(), field("WWW", format)->textWidth());
    EXPECT_FALSE(fonts::has("Nowhere"));
}

TEST_F(FormatTest, EmojisAreAsLargeAsTheLetters)
{
    const auto width = [](const char* text) { return field(text, {.size = 20})->textWidth(); };
    fonts::useDevice(true);
    const double three = width("👍👍🏽👨‍👩‍👧"); // measured first, as has() adds the font too
    // From the emoji font, these five would be 25 pixels wide each, 125 in all.
    EXPECT_LT(width("0#©☺❤"), 100) << "other fonts come first";
    if (!fonts::has("Noto Color Emoji")) GTEST_SKIP() << "no font for emojis is installed";
    // Three pictures of 25 pixels: a skin tone and a family joined out of several emojis add no
    // width of their own.
    EXPECT_EQ(three, 75);
}

TEST_F(FormatTest, FacesComeOutOfPackages)
{
    const TextFormat format{.font = {{"Nowhere", "DejaVu Serif"}}};
    const double before = field("Wwi", format)->textWidth();
    EXPECT_FALSE(fonts::has("DejaVu Serif"));
    EXPECT_EQ(before, field("Wwi")->textWidth()) << "the bundled face stands in";

    const auto face = create<FontClass>(file("/usr/share/fonts/truetype/dejavu/DejaVuSerif.ttf"));
    EXPECT_EQ(fonts::add(*face), "DejaVu Serif");
    // Adding a face again has to give the same name and do no harm.
    EXPECT_EQ(fonts::add(*face), "DejaVu Serif");
    EXPECT_TRUE(fonts::has("dejavu serif"));
    EXPECT_NE(field("Wwi", format)->textWidth(), before);
    // The added face lacks this character, so the search goes on to the bundled one for it alone.
    EXPECT_EQ(field("中", format)->textWidth(), 12) << "from the bundled face";
    EXPECT_EQ(field("Wwi", format)->textHeight(), 15);

    EXPECT_EQ(fonts::add(*create<FontClass>(Bytes("no font"))), "");
    EXPECT_EQ(fonts::add(*create<FontClass>(Bytes())), "");
}
