// The pictures of the skinned windows and widgets, drawn by their names and sizes.

#include "site/site.h"

#include "game/skin/layouts.h"

#include <algorithm>

using namespace paint;

namespace {

enum class Kind { board, button, knob, frame, heading, coin, rule, sign, none };

struct Style {
    std::string_view name; // how the names begin
    Kind kind;
    uint32_t color = wood;
    std::string_view text = {};
};

// The first that fits counts; "$" is a name's end. pubImage10 to pubImage19 are the digits.
constexpr Style styles[]{
    {"pubBtn100", Kind::knob, red, "×"},
    {"pubBtn101", Kind::knob, jade, "?"},
    {"pubBtn102", Kind::knob, wood, "−"},
    {"pubBtn103", Kind::knob, wood, "+"},
    {"pubBtn105", Kind::knob, jade, "+"},
    {"pubBtn108", Kind::knob, wood, "▾"},
    {"pubBtn20", Kind::knob, wood, "◂"},
    {"pubBtn2", Kind::button, lightWood},
    {"pubBtn3", Kind::button, lightWood},
    {"pubBtn13", Kind::button, red},
    {"pubBtn10N", Kind::button, red},
    {"pubBtn10O", Kind::button, red},
    {"pubBtn10D", Kind::button, red},
    {"pubBtn1N", Kind::button, lightWood},
    {"pubBtn1O", Kind::button, lightWood},
    {"pubBtn1D", Kind::button, lightWood},
    {"pubBtn", Kind::button, jade},
    {"pubTab", Kind::button, lightWood},
    {"pubChk1Select", Kind::knob, paper, "✓"},
    {"pubChk2Select", Kind::knob, paper, "●"},
    {"pubChk", Kind::knob, paper},
    {"pubScrollBarUp", Kind::knob, wood, "▴"},
    {"pubScrollBarDown", Kind::knob, wood, "▾"},
    {"pubScrollBarThumb", Kind::board, gold},
    {"pubImage24", Kind::sign, gold, "◆"},
    {"pubImage25", Kind::sign, 0x7EC3E6, "♂"},
    {"pubImage26", Kind::sign, 0xF09AB0, "♀"},
    {"pubImage20", Kind::sign, gold, "+"},
    {"pubImage22", Kind::rule, gold},
    {"pubImage29", Kind::rule, gold},
    {"pubImage30", Kind::rule, gold},
    {"pubImage31", Kind::rule, gold},
    {"pubImage37", Kind::heading, gold, "−%"},
    {"pubImage38", Kind::heading, gold, "EM USO"},
    {"pubImage44", Kind::heading, gold, "ATIVO"},
    {"pubImage47", Kind::heading, gold, "ESCOLTA"},
    {"pubImage6", Kind::coin, 0xC07A3E},
    {"pubImage7", Kind::coin, gold},
    {"pubImage42", Kind::coin, 0x57B394},
    {"pubImage1$", Kind::rule, gold},
    {"pubImage1", Kind::sign, gold},
    {"pubScaleImg2$", Kind::frame},
    {"pubScaleImg3$", Kind::frame},
    {"EXPCloseBtn", Kind::knob, red, "×"},
    {"EXPMaxBtn", Kind::knob, wood, "+"},
    {"EXPMinBtn", Kind::knob, wood, "−"},
    {"EXPLogo", Kind::none},
    {"EXPattributeTitle", Kind::heading, gold, "AMIGOS"},
    {"EXPcontentTitle", Kind::heading, gold, "FESTIVAL"},
    {"EXPinfoTitle", Kind::heading, gold, "REGRAS"},
    {"EXPtitle", Kind::heading, gold, "PÉROLAS"},
    {"EXPpearlIcon", Kind::coin, paper},
    {"EXPchargeIcon", Kind::coin, gold},
    {"EXPProgress", Kind::board, jade},
    {"", Kind::board, 0x2E1D13},
};

uint32_t inState(uint32_t color, std::string_view name)
{
    if (name.ends_with("Over")) return lighter(color, 0.2);
    if (name.ends_with("Down") || name.ends_with("down")) return darker(color, 0.3);
    if (name.ends_with("Select")) return mix(color, gold, 0.4);
    return color;
}

void draw(Container& parent, std::string_view name, const Rect& area)
{
    const auto& style =
        *std::ranges::find_if(styles, [&](const auto& s) { return (std::string(name) + "$").starts_with(s.name); });
    const uint32_t color = inState(style.color, name);
    const double side = std::min(area.width, area.height);
    switch (style.kind) {
    case Kind::frame:
        board(shape(parent), area, color, 14);
        board(shape(parent), area.grown(-7, -7), darker(color, 0.45), 10);
        break;
    case Kind::board:
    case Kind::button:
        board(shape(parent), area, color, std::min(side / 2, 9.0));
        break;
    case Kind::knob:
        board(shape(parent), area, color, side / 3);
        text(parent, area, style.text, side * 0.62, style.color == paper ? jade : paper);
        break;
    case Kind::coin:
        shape(parent).fillRadial({lighter(color, 0.7), color, darker(color)}, {1, 1, 1}, {0, 130, 255}, area);
        cast<Shape>(parent.child(0))->graphics().ellipse(1, 1, area.width - 2, area.height - 2);
        break;
    case Kind::rule:
        shape(parent).fill(color, 0.6);
        cast<Shape>(parent.child(0))
            ->graphics()
            .rect(0, std::floor(area.height / 2), area.width, std::min(area.height, 2.0));
        break;
    case Kind::heading:
        text(parent, area, style.text, std::min(area.height * 0.6, area.width * 0.2), color);
        break;
    case Kind::sign:
        text(parent, area, style.text.empty() ? name.substr(name.size() - 1) : style.text, area.height * 0.8, color);
        break;
    case Kind::none:
        lantern(parent, area.width / 2, area.height * 0.4, area.height * 0.55);
        text(parent, {0, area.height * 0.6, area.width, area.height * 0.4}, "TARNE", area.height * 0.26, gold);
        break;
    }
}

} // namespace

void writeSkinArt(const Folder& site)
{
    std::map<std::string, PackageWriter> packages;
    for (const auto& link : skin::links()) {
        const size_t point = link.name.find('.');
        packages[link.name.substr(0, point)].picture(
            link.name, *picture(link.width, link.height, [&](Container& parent) {
                draw(parent, std::string_view(link.name).substr(point + 1), {0, 0, link.width, link.height});
            }));
    }
    for (auto& [name, package] : packages) site.write("artResources/ui/ui/" + name + ".swf", package.take());
}
