// The pictures of the skinned windows and widgets, drawn by their names and sizes.

#include "site/site.h"

#include "game/widgets/skin/layout/layouts.h"

#include <algorithm>

using namespace paint;

namespace {

// Says how draw() paints a picture. Names of one kind differ in colour and text. A new kind needs
// its own case in draw(), whose switch has no default.
enum class Kind {
    board,
    knob,
    box,
    frame,
    band,
    halo,
    header,
    drawer,
    heading,
    tag,
    coin,
    rule,
    ornament,
    sign,
    logo,
    pearl
};

// That many pixels of the timers' panel lie left of the game's edge. The ground's picture begins 11 pixels further
// right than the header's.
constexpr double hidden = 15;

// One row of the table that styleOf() searches. The colour is that of the normal state, and
// inState() changes it for the others. For a sign, an empty text means the last character of the
// name.
struct Style {
    std::string_view name; // beginning of the names, without the state; "$" marks a name's end
    Kind kind;
    uint32_t color = wood;
    std::string_view text = {};
};

// The first style that fits a name counts. pubImage10 to pubImage19 are the digits.
constexpr Style styles[]{
    {"pubBtn100", Kind::knob, red, "×"},
    {"pubBtn101", Kind::knob, jade, "?"},
    {"pubBtn102", Kind::knob, wood, "−"},
    {"pubBtn103", Kind::knob, wood, "+"},
    {"pubBtn105", Kind::knob, jade, "+"},
    {"pubBtn108", Kind::knob, wood, "▾"},
    {"pubBtn20", Kind::knob, wood, "◂"},
    {"pubBtn2", Kind::board, lightWood},
    {"pubBtn3", Kind::board, lightWood},
    {"pubBtn13", Kind::board, red},
    {"pubBtn10$", Kind::board, red},
    {"pubBtn1$", Kind::board, lightWood},
    {"pubBtn", Kind::board, jade},
    {"pubTab", Kind::board, lightWood},
    {"pubChk1", Kind::box, paper, "✓"},
    {"pubChk2", Kind::box, paper, "●"},
    {"pubScrollBarUp", Kind::knob, wood, "▴"},
    {"pubScrollBarDown", Kind::knob, wood, "▾"},
    {"pubScrollBarThumb", Kind::board, gold},
    {"pubPageBtn1", Kind::knob, wood, "«"},
    {"pubPageBtn2", Kind::knob, wood, "‹"},
    {"pubPageBtn3", Kind::knob, wood, "»"},
    {"pubPageBtn4", Kind::knob, wood, "›"},
    {"EXPBox1", Kind::knob, wood, "▾"},
    {"EXPSelectBg", Kind::band, gold},
    {"progress$", Kind::board, jade},
    {"pubImage24", Kind::sign, gold, "◆"},
    {"pubImage25", Kind::sign, 0x7EC3E6, "♂"},
    {"pubImage26", Kind::sign, 0xF09AB0, "♀"},
    {"pubImage20", Kind::sign, gold, "+"},
    {"pubImage22", Kind::rule, gold},
    {"pubImage29", Kind::rule, gold},
    {"pubImage3$", Kind::sign, lightWood, "×"},
    {"pubImage30", Kind::ornament, gold},
    {"pubImage31", Kind::ornament, gold},
    {"pubImage33", Kind::band, gold},
    {"pubImage37", Kind::tag, lightWood, "JÁ TEM"},
    {"pubImage39", Kind::tag, red, "OFERTA"},
    {"pubImage40", Kind::tag, jade, "NOVO"},
    {"pubImage41", Kind::tag, blue, "TOP"},
    {"pubImage38", Kind::heading, gold, "EM USO"},
    {"pubImage44", Kind::heading, gold, "ATIVO"},
    {"pubImage47", Kind::heading, gold, "ESCOLTA"},
    {"pubImage6", Kind::coin, 0xC07A3E},
    {"pubImage7", Kind::coin, gold},
    {"pubImage42", Kind::coin, 0x57B394},
    {"pubImage1$", Kind::halo, gold},
    {"pubImage1", Kind::sign, gold},
    {"pubScaleImg2$", Kind::frame},
    {"pubScaleImg3$", Kind::frame},
    {"pubScaleImg7", Kind::band, night},
    {"pubScaleImg21", Kind::band, night},
    {"pubScaleImg22", Kind::band, night},
    {"EXPCloseBtn", Kind::knob, red, "×"},
    {"EXPCDBar", Kind::header, wood, "Hoje"},
    {"EXPMainBg", Kind::drawer, 0x2E1D13},
    {"EXPMaxBtn", Kind::knob, wood, "+"},
    {"EXPMinBtn", Kind::knob, wood, "−"},
    {"EXPLogo", Kind::logo},
    {"EXPattributeTitle", Kind::heading, gold, "AMIGOS"},
    {"EXPcontentBg", Kind::pearl, night},
    {"EXPcontentTitle", Kind::heading, gold, "FESTIVAL"},
    {"EXPinfoTitle", Kind::heading, gold, "REGRAS"},
    {"EXPtitle", Kind::heading, gold, "PÉROLAS"},
    {"EXPpearlIcon", Kind::coin, paper},
    {"EXPchargeIcon", Kind::coin, gold},
    {"EXPProgress", Kind::board, jade},
    {"", Kind::board, 0x2E1D13},
};

// Finds the style after cutting the state off the name and adding "$" as an end mark, so
// "pubBtn10$" fits that name alone while "pubBtn2" fits longer ones too. "pubBtn10Over" becomes
// "pubBtn10$", passes by "pubBtn100" and stops at the red board. A longer name must stand in the
// table before a shorter one that also fits.
const Style& styleOf(std::string name)
{
    for (const std::string_view state : {"Normal", "Over", "Down", "down", "Select"})
        if (name.ends_with(state)) name.resize(name.size() - state.size());
    name += '$';
    // The last style has an empty name, which begins every text, so the search always finds a row
    // and the result can be dereferenced. That row must stay last.
    return *std::ranges::find_if(styles, [&](const auto& style) { return name.starts_with(style.name); });
}

// Needs the full name, for styleOf() cuts the state off its own copy. Names without one of these
// endings, such as those in "Normal2", keep the plain colour.
uint32_t inState(uint32_t color, std::string_view name)
{
    if (name.ends_with("Over")) return lighter(color, 0.2);
    if (name.ends_with("Down") || name.ends_with("down")) return darker(color, 0.3);
    if (name.ends_with("Select")) return mix(color, gold, 0.4);
    return color;
}

// Paints one picture in the look that styleOf() finds for its name. Several cases measure from 0
// and use only the width and height, so the area must begin at 0, 0, as writeSkinArt() passes it.
void draw(Container& parent, const std::string& name, const Rect& area)
{
    const auto& style = styleOf(name);
    const uint32_t color = inState(style.color, name);
    const double side = std::min(area.width, area.height);
    const double middle = std::floor(area.height / 2);
    switch (style.kind) {
    case Kind::frame:
        // The inner board keeps 7 pixels from the left, right and lower edges: it starts at 29 and
        // is height - 36 high, so it ends at height - 7.
        board(shape(parent), area, color, 14);
        // The board begins below the title.
        board(shape(parent), {7, 29, area.width - 14, area.height - 36}, darker(color, 0.45), 10);
        break;
    case Kind::board:
        // The corner can't exceed half the shorter side: a bar of 200 by 12 gets 6, not 9.
        board(shape(parent), area, color, std::min(side / 2, 9.0));
        break;
    case Kind::knob:
        board(shape(parent), area, color, side / 3);
        text(parent, area, style.text, side * 0.62);
        break;
    case Kind::box:
        board(shape(parent), area, color, side / 3);
        // The mark shows in the selected state only, so this asks the full name, which still has
        // its state.
        if (name.ends_with("Select")) text(parent, area, style.text, side * 0.62, jade);
        break;
    case Kind::coin: {
        auto& g = shape(parent);
        g.fillRadial({lighter(color, 0.7), color, darker(color)}, {1, 1, 1}, {0, 130, 255}, area);
        g.ellipse(1, 1, area.width - 2, area.height - 2);
        break;
    }
    case Kind::rule: {
        auto& g = shape(parent);
        g.fill(color, 0.6);
        // A tall picture is a vertical line and is filled whole. Otherwise two pixels in the
        // middle make the line.
        if (area.width < area.height)
            g.rect(0, 0, area.width, area.height);
        else
            g.rect(0, middle, area.width, 2);
        break;
    }
    case Kind::ornament: {
        // Only the outer end is drawn: in a narrow window the title covers the rest.
        constexpr double length = 56;
        const bool left = name.ends_with("30");
        const double from = left ? 0 : area.width - length;
        auto& g = shape(parent);
        g.fill(color, 0.6);
        g.rect(from, middle - 4, length, 1);
        // The lozenge sits 3 pixels from the inner end of the line on either side: its box is
        // centred at 53 on the left and at from + 3 on the right. The box is moved up by 4, as the
        // line is.
        text(parent, {left ? length - 8 : from - 2, -4, 10, area.height}, "◆", 9, color);
        break;
    }
    case Kind::band: {
        auto& g = shape(parent);
        g.fill(color, 0.35);
        g.roundRect(0, 0, area.width, area.height, 8, 8);
        break;
    }
    case Kind::halo: {
        // The light rises from the lower edge.
        auto& g = shape(parent);
        // The gradient's box is twice as high as the picture, which puts its centre on the lower
        // edge. The rectangle shows only the upper half.
        g.fillRadial({color, color}, {0.35, 0}, {0, 255}, {0, 0, area.width, 2 * area.height});
        g.rect(0, 0, area.width, area.height);
        break;
    }
    case Kind::header: {
        // The first row of the panel begins inside this picture.
        const Rect bar{hidden, 7, area.width - hidden, 30};
        board(shape(parent), bar, color);
        text(parent, bar, style.text, 15, gold);
        break;
    }
    case Kind::drawer:
        // The ground starts 11 further right in the panel than the header, so it begins at 15 - 11
        // = 4 here and both line up.
        board(shape(parent), {hidden - 11, 0, area.width - (hidden - 11), area.height}, color, 9);
        break;
    case Kind::heading:
        // The width limits the size too, so that words fit narrow pictures: 100 by 20 gives 12,
        // but 50 by 20 gives 10.
        text(parent, area, style.text, std::min(area.height * 0.6, area.width * 0.2), color);
        break;
    case Kind::tag: {
        // The strip lies along the upper edge, so that the marked thing shows beneath.
        const Rect strip{0, 0, area.width, 15};
        board(shape(parent), strip, color, 6);
        text(parent, strip, style.text, 9);
        break;
    }
    case Kind::sign:
        // Without a text the name's last character is painted: "pubImage17" gives the digit 7.
        // This works only for names that end in no state.
        text(parent, area, style.text.empty() ? std::string_view(name).substr(name.size() - 1) : style.text,
             std::max(area.height * 0.8, 13.0), color);
        break;
    case Kind::pearl: {
        // Texts stand on the left. On the right the guild's pearl glows over its stand.
        const Rect pearl{area.width - 124, middle - 50, 92, 92};
        // The stand is painted first, since the pearl covers its top by 8 pixels: the pearl is 92
        // high and the stand begins at 84.
        board(shape(parent), {pearl.x + 12, pearl.y + 84, 68, 16}, red);
        auto& g = shape(parent, {glow(0x9BD1E5, 0.8, 24, 24, 1.5, 2)});
        // The gradient's centre lies at 33, 29 within the pearl, up and left of the pearl's own
        // centre at 46, 46, which moves the highlight there.
        g.fillRadial({0xFFFFFF, paper, 0x8FB4C4}, {1, 1, 1}, {0, 110, 255}, {pearl.x - 32, pearl.y - 36, 130, 130});
        g.ellipse(pearl.x, pearl.y, pearl.width, pearl.height);
        break;
    }
    case Kind::logo:
        // The logo stands above the line that tells what is loading.
        board(shape(parent), area, darker(wood), 12);
        lantern(parent, area.width / 2, area.height * 0.25, area.height * 0.3);
        text(parent, {0, area.height * 0.42, area.width, area.height * 0.2}, "TARNE", area.height * 0.15, gold);
        break;
    }
}

// Returns all pictures that the core shows, and the parts of steppers, bars and combo boxes for the windows of modules.
std::vector<skin::Link> pictures()
{
    auto all = skin::links();
    for (const std::string button : {"pubPageBtn1", "pubPageBtn2", "pubPageBtn3", "pubPageBtn4", "EXPBox1"})
        for (const auto* state : {"Normal", "Over", "Down"}) all.push_back({"shared." + button + state, 21, 22});
    all.insert(all.end(), {{"shared.EXPSelectBg", 151, 19},
                           {"shared.progress", 200, 12},
                           {"shared.progressBg", 205, 16},
                           {"shared.pubScrollBarUpArrowBtnNormal2", 13, 13},
                           {"shared.pubScrollBarDownArrowBtnNormal2", 13, 13},
                           {"shared.pubScrollBarThumbBtnNormal2", 8, 22},
                           {"shared.pubScrollBarTraceBtnNormal2", 6, 99}});
    return all;
}

} // namespace

// Sorts the pictures into packages by the part of the name before the first point and writes one
// file for each package. "shared.progress" goes into shared.swf under its full name, while draw()
// gets only "progress" to choose the look. A name without a point would serve whole for both,
// because npos + 1 wraps to 0.
void writeSkinArt(const Folder& site)
{
    std::map<std::string, PackageWriter> packages;
    for (const auto& link : pictures()) {
        const size_t point = link.name.find('.');
        packages[link.name.substr(0, point)].picture(
            link.name, *picture(link.width, link.height, [&](Container& parent) {
                draw(parent, link.name.substr(point + 1), {0, 0, link.width, link.height});
            }));
    }
    for (auto& [name, package] : packages) site.write("artResources/ui/ui/" + name + ".swf", package.take());
}
