/*
 * Defines the named label styles as constants that the whole program shares. One counter builds
 * each of them from font, size, colour, filters and extra format fields, and gives it a number
 * from 1 to 99. MAssetLabel::setStyle() later records that number, and LabelStyle::format() uses
 * it to decide on letter spacing. The objects are set up from top to bottom when the program
 * starts, so the shared filter and the counter have to stand above the styles.
 */
#include "game/widgets/ui/label/MAssetLabel.h"

namespace ui {

// Numbers the styles in the order in which they stand here.
struct NamedStyle {
    // Lays `more` over the basic format, so bold, align or leading come on top of size, colour and
    // font. A copy of the result keeps its number and so shares the spacing mark with the
    // original. A style built anew from format() and filters() has number 0 and stays out of that.
    LabelStyle operator()(std::string_view fonts, double size, uint32_t color, Filters filters,
                          const TextFormat& more = {})
    {
        LabelStyle style(formatWith(textFormat(size, color, fonts), more), std::move(filters));
        // Counts before it assigns, so the first style gets 1. 0 has to stay free, because
        // setStyle() takes it for an unnamed style and records nothing.
        style.number_ = ++count;
        return style;
    }

    int count = 0;
};

namespace {

constexpr auto song = FontType::DEFAULT_FONT;
constexpr auto hei = FontType::FONT_HEITI;
constexpr auto li = FontType::FONT_LISHU;
constexpr auto yahei = FontType::FONT_YAHEI;
// The styles below copy this filter while they are being set up. If it stood after them, they
// would copy an object that isn't built yet.
const Filter rim = outline();

// MLabelText::gradientGlowFilter() passes the same numbers except for {0, 1} where this has {1,
// 1}, so one can't replace the other without a change in the look.
Filter gradient(uint32_t top, uint32_t bottom)
{
    return gradientGlow(11, 90, {top, bottom}, {1, 1}, {0, 255}, 22, 22, 10, 1, true);
}

// There must be just one counter. A second one would start at 1 again, and two styles with the
// same number would get their letter spacing together.
NamedStyle named;

} // namespace

const Filter MAssetLabel::GLOW_FILTER = rim;

// Gets number 1, and the next ones follow in the order of their lines. A style put in between
// shifts the numbers of all that come after it, so no code should rely on a fixed number. Static
// objects in other source files can't count on these styles being ready while they are set up
// themselves, as C++ leaves the order between source files open.
const LabelStyle MAssetLabel::LABELTYPE1 = named(song, 12, 0xFFFFFF, {rim});
// Has the format of LABELTYPE3 but no filters, which matters when a label changes its style:
// setStyle() with this one takes an earlier rim off, while setLabelType() leaves it on.
const LabelStyle MAssetLabel::LABELTYPE2 = named(song, 12, 0xEDDB60, {});
const LabelStyle MAssetLabel::LABELTYPE3 = named(song, 12, 0xEDDB60, {rim});
// Looks the same as LABELTYPE1 but has number 4, not 1. After setStyle(LABELTYPE1), format() gives
// letter spacing 1 for LABELTYPE1 and still none for this one. Replacing one by the other can
// therefore change the spacing.
const LabelStyle MAssetLabel::LABELTYPE4 = named(song, 12, 0xFFFFFF, {rim});
const LabelStyle MAssetLabel::LABELTYPE5 = named(song, 12, 0xFFFDA5, {glow(0x1D250E, 1, 1, 1, 0, 0)});
const LabelStyle MAssetLabel::LABELTYPE6 = named(song, 12, 0xB3E5DB, {rim});
const LabelStyle MAssetLabel::LABELTYPE7 = named(song, 12, 0xFF8A00, {rim});
const LabelStyle MAssetLabel::LABELTYPE8 = named(song, 12, 0xEDDB60, {rim});
const LabelStyle MAssetLabel::LABELTYPE9 = named(song, 14, 0xFFFFFF, {rim});
const LabelStyle MAssetLabel::LABELTYPE10 = named(song, 12, 0x74C918, {rim});
const LabelStyle MAssetLabel::LABELTYPE11 = named(song, 12, 0xFF3000, {rim});
const LabelStyle MAssetLabel::LABELTYPE12 = named(song, 12, 0x00FF77, {rim});
const LabelStyle MAssetLabel::LABELTYPE13 = named(song, 12, 0x21E7FF, {rim});
const LabelStyle MAssetLabel::LABELTYPE14 = named(song, 12, 0xCCFF99, {rim});
const LabelStyle MAssetLabel::LABELTYPE15 = named(song, 11, 0x879F99, {rim});
const LabelStyle MAssetLabel::LABELTYPE16 = named(song, 12, 0x00FF00, {});
const LabelStyle MAssetLabel::LABELTYPE17 = named(song, 12, 0x00FF00, {rim});
const LabelStyle MAssetLabel::LABELTYPE18 = named(song, 14, 0xEDDB60, {rim});
const LabelStyle MAssetLabel::LABELTYPE19 = named(song, 12, 0xFF0000, {rim});
const LabelStyle MAssetLabel::LABELTYPE20 = named(song, 10, 0xFFFFFF, {rim});
const LabelStyle MAssetLabel::LABELTYPE21 = named(song, 13, 0xFFFFFF, {rim}, {.bold = true});
// This `align` is part of the text format. Which side of a label stays in place when its text
// changes is set by the `align` argument of MAssetLabel, which is separate.
const LabelStyle MAssetLabel::LABELTYPE22 = named(li, 18, 0xFFFFFF, {rim}, {.align = Align::centre});
const LabelStyle MAssetLabel::LABELTYPE23 = named(song, 12, 0xFFFFFF, {rim}, {.bold = true});
const LabelStyle MAssetLabel::LABELTYPE24 = named(song, 16, 0xF41111, {rim});
// Fields named in this way must come in the order in which TextFormat declares them, so bold
// stands before align here and in the other styles that set both.
const LabelStyle MAssetLabel::LABELTYPE25 =
    named(song, 13, 0xFFFFFF, {glow(0x008AFF, 1, 2, 2, 4)}, {.bold = true, .align = Align::left});
const LabelStyle MAssetLabel::LABELTYPE26 = named(song, 14, 0x00FF00, {rim});
const LabelStyle MAssetLabel::LABELTYPE_001 = named(song, 13, 0xFEFEFE, {rim}, {.bold = true});
const LabelStyle MAssetLabel::LABELTYPE_002 = named(song, 12, 0xCCFF99, {rim});
const LabelStyle MAssetLabel::LABELTYPE_003 = named(song, 12, 0xFFFFFF, {rim});
const LabelStyle MAssetLabel::LABELTYPE_004 = named(song, 13, 0xC2EEF9, {rim});
// Stands before LABELTYPE_005 and so has number 31, with 32 for LABELTYPE_005. The digits in a
// name say nothing about the number.
const LabelStyle MAssetLabel::LABELTYPE_006 = named(hei, 13, 0xFFFFFF, {}, {.bold = true});
const LabelStyle MAssetLabel::LABELTYPE_005 = named(hei, 16, 0xFFFFFF, {rim}, {.bold = true, .align = Align::centre});
const LabelStyle MAssetLabel::LABELTYPE_008 = named(song, 12, 0x48D1CB, {glow(0x003331, 1, 2, 2, 4)});
const LabelStyle MAssetLabel::LABELTYPE_010 = named(song, 13, 0xCCFF99, {rim}, {.bold = true});
const LabelStyle MAssetLabel::LABELTYPE_011 = named(song, 12, 0xCCFF99, {rim});
const LabelStyle MAssetLabel::LABELTYPE_012 = named(hei, 14, 0xCCFF99, {rim});
const LabelStyle MAssetLabel::LABELTYPE_013 = named(song, 14, 0xFFFFFF, {rim}, {.bold = true});
const LabelStyle MAssetLabel::LABELTYPE_014 = named(song, 12, 0x1CC700, {rim});
const LabelStyle MAssetLabel::LABELTYPE_0010 = named(hei, 12, 0xCCFF99, {rim}, {.bold = true});
const LabelStyle MAssetLabel::LABELTYPE_0011 = named(song, 18, 0xFFFFFF, {rim});
const LabelStyle MAssetLabel::LABELTYPE_0012 = named(song, 12, 0x1CC700, {glow(0x002E2C, 1, 2, 2, 4)});
const LabelStyle MAssetLabel::LABELTYPE_0013 = named(song, 12, 0x1CC700, {glow(0xFC6614, 1, 2, 2, 4)});
const LabelStyle MAssetLabel::LABELTYPE_0014 = named(song, 12, 0xFCF225, {rim});
const LabelStyle MAssetLabel::LABELTYPE_015 = named(song, 12, 0xCCFF99, {rim}, {.align = Align::centre});
const LabelStyle MAssetLabel::LABELTYPE_016 = named(song, 13, 0xFEFEFE, {rim}, {.bold = true, .align = Align::right});
const LabelStyle MAssetLabel::LABELTYPE_017 = named(song, 12, 0xFEFEFE, {}, {.align = Align::centre});
const LabelStyle MAssetLabel::LABELTYPE_018 = named(song, 13, 0xFFFFFF, {rim}, {.bold = true, .align = Align::centre});
// Has the same values as LABELTYPE_013 and LABELTYPE_01. Their numbers are 37, 48 and 49, so each
// of the three is spaced on its own.
const LabelStyle MAssetLabel::LABELTYPE_Panel_Title = named(song, 14, 0xFFFFFF, {rim}, {.bold = true});
const LabelStyle MAssetLabel::LABELTYPE_01 = named(song, 14, 0xFFFFFF, {rim}, {.bold = true});
const LabelStyle MAssetLabel::LABELTYPE_02 = named(song, 13, 0xFFFFFF, {rim});
const LabelStyle MAssetLabel::LABELTYPE_03 = named(song, 12, 0x72CFD6, {rim});
const LabelStyle MAssetLabel::LABELTYPE_04 = named(song, 13, 0xCCFF99, {rim}, {.bold = true});
const LabelStyle MAssetLabel::LABELTYPE_05 = named(song, 12, 0xE6FFCE, {rim});
const LabelStyle MAssetLabel::LABELTYPE_06 = named(song, 12, 0xFFFC00, {rim});
const LabelStyle MAssetLabel::LABELTYPE_07 = named(song, 12, 0xFC6614, {rim});
const LabelStyle MAssetLabel::LABELTYPE_08 = named(song, 12, 0x1CC700, {rim});
const LabelStyle MAssetLabel::LABELTYPE_09 = named(song, 12, 0x00B4FF, {rim});
const LabelStyle MAssetLabel::LABELTYPE_10 = named(song, 13, 0xFFFFFF, {rim}, {.bold = true});
const LabelStyle MAssetLabel::LABELTYPE_11 = named(song, 12, 0xFFFFFF, {rim});
const LabelStyle MAssetLabel::LABELTYPE_12 = named(song, 12, 0xF8FF8C, {rim});
const LabelStyle MAssetLabel::LABELTYPE_13 = named(song, 13, 0x24FF00, {rim}, {.bold = true});
const LabelStyle MAssetLabel::LABELTYPE_14 = named(song, 13, 0xFFF600, {rim}, {.bold = true});
const LabelStyle MAssetLabel::LABELTYPE_007 = named(hei, 15, 0x00B4FF, {}, {.bold = true});
const LabelStyle MAssetLabel::LABELTYPE_15 = named(hei, 18, 0xFF0000, {}, {.bold = true});
const LabelStyle MAssetLabel::LABELTYPE_16 = named(song, 16, 0xFFFFFF, {rim}, {.bold = true});
const LabelStyle MAssetLabel::LABELTYPE_17 = named(song, 12, 0x1EC0AB, {rim}, {.bold = true});
const LabelStyle MAssetLabel::LABELTYPE_18 = named(song, 12, 0xFF5252, {rim}, {.bold = true});
const LabelStyle MAssetLabel::LABELTYPE_19 = named(song, 12, 0x00FF00, {rim});
const LabelStyle MAssetLabel::LABELTYPE_20 = named(song, 13, 0xCCFF99, {rim});
const LabelStyle MAssetLabel::LABELTYPE_21 = named(song, 13, 0xFFFC00, {rim}, {.bold = true});
const LabelStyle MAssetLabel::LABELTYPE_22 = named(song, 12, 0x5EBAA9, {rim}, {.bold = true});
const LabelStyle MAssetLabel::LABELTYPE_23 = named(song, 12, 0xFDFFCE, {rim});
const LabelStyle MAssetLabel::LABELTYPE_24 = named(song, 13, 0xFDFFCE, {rim}, {.bold = true});
const LabelStyle MAssetLabel::LABELTYPE_25 = named(song, 14, 0xFFFC00, {rim}, {.bold = true});
const LabelStyle MAssetLabel::LABELTYPE_26 = named(song, 12, 0x00E4FF, {rim});
const LabelStyle MAssetLabel::LABELTYPE_27 = named(song, 12, 0xF8FF8C, {rim});
const LabelStyle MAssetLabel::INPUT_TITLE = named(li, 17, 0xFBFFBF, {rim});
const LabelStyle MAssetLabel::LABELTYPE_009 = named(song, 14, 0xCCFF99, {rim}, {.bold = true});
const LabelStyle MAssetLabel::PANEL_TITLE = named(yahei, 17, 0xFAFFC6, {rim});
const LabelStyle MAssetLabel::LABELTYPE_28 = named(song, 13, 0xFFF6CA, {rim});
const LabelStyle MAssetLabel::LABELTYPE_29 = named(song, 14, 0xFFFC00, {rim}, {.bold = true});
const LabelStyle MAssetLabel::LABELTYPE_30 = named(song, 12, 0xFFF6CA, {rim});
const LabelStyle MAssetLabel::LABELTYPE_31 = named(hei, 17, 0xFEF7E3, {rim}, {.align = Align::centre});
const LabelStyle MAssetLabel::LABELTYPE_32 = named(song, 13, 0xFFFC00, {rim});
// setStyle() overrides only the letter spacing of a format, so the leading of 2 stays in force
// with both setStyle() and setLabelType().
const LabelStyle MAssetLabel::LABELTYPE_33 = named(song, 13, 0xFFFFFF, {glow(0x4F0070, 1, 4, 4, 10)}, {.leading = 2});
const LabelStyle MAssetLabel::LABELTYPE_34 = named(song, 13, 0x00FF00, {rim});
// The gradient stands before the rim. MLabelText::labelUseGradientGlowFilter() makes the same
// order when it puts its glow in front of a caption's filters.
const LabelStyle MAssetLabel::TYPE_WHITE_YELLOW_GRADIENTGLOW =
    named(song, 12, 0xFFF60D, {gradient(0xFFFFFF, 0xFFFF00), rim});
const LabelStyle MAssetLabel::LABELTYPE_35 = named(hei, 18, 0xF2C472, {});
const LabelStyle MAssetLabel::LABELTYPE_36 = named(song, 12, 0x9BD2E6, {});
const LabelStyle MAssetLabel::LABELTYPE_37 = named(song, 12, 0x9BD2E6, {}, {.align = Align::centre});
const LabelStyle MAssetLabel::LABELTYPE_38 = named(song, 12, 0xFFFFFF, {rim}, {.align = Align::centre});
const LabelStyle MAssetLabel::LABELTYPE_39 = named(song, 13, 0x00ADAD, {});
const LabelStyle MAssetLabel::LABELTYPE_40 = named(song, 12, 0x3DE173, {});
const LabelStyle MAssetLabel::LABELTYPE_41 = named(song, 12, 0xFD6041, {});
const LabelStyle MAssetLabel::LABELTYPE_42 = named(song, 12, 0xDCCB49, {});
const LabelStyle MAssetLabel::LABELTYPE_43 = named(song, 12, 0x36BAF5, {});
const LabelStyle MAssetLabel::LABELTYPE_44 = named(song, 12, 0xFFFFFF, {});
const LabelStyle MAssetLabel::LABELTYPE_45 = named(song, 12, 0xF8FF8C, {rim}, {.leading = 3});
// Has the format of LABELTYPE_35 and adds two filters. Going back to LABELTYPE_35 with
// setLabelType() would keep both of them, since that style has none; setStyle() clears them.
const LabelStyle MAssetLabel::TYPE_WHITE_YELLOW_GRADIENTGLOW_2 =
    named(hei, 18, 0xF2C472, {gradient(0xFFF39F, 0xBF9956), glow(0x062645, 1, 2, 2, 4)});

} // namespace ui
