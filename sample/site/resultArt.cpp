/*
 * Paints the pictures of the battle result, for victory and defeat, and packs them together with a
 * table of their places. The rectangles are shared by both, so a picture's size agrees with its
 * entry where that has one. Drawing starts at (0, 0) in every picture; the offset on the screen
 * stands only in the table. Names must match between the two.
 */
#include "site/site.h"

#include <numbers>

using namespace paint;

namespace {

constexpr uint32_t ash = 0x7D8794;

struct Place {
    std::string_view name;
    Rect area;
};

// Each picture is as large as its place. The title's centre is at (100, 70).
constexpr Rect ground{0, 104, 400, 190};
// The light and the title share a centre: 12 + 376 / 2 = 200 across and -27 + 194 / 2 = 70 down.
constexpr Rect light{12, -27, 376, 194}; // fits behind the title of the simple panel too
constexpr Rect title{100, 0, 200, 140};
constexpr Rect line{30, 140, 340, 28};
constexpr Rect caption{36, 210, 70, 28};
// Entries with two numbers give only a position, and their width and height stay 0.
constexpr Place places[]{
    {"winBg", ground},        {"winLight", light},       {"loseLight", light},       {"winTitle", title},
    {"loseTitle", title},     {"winExpBg", line},        {"winCopperBg", {30, 170}}, {"winItemBg", {30, 210}},
    {"getItemText", caption}, {"cell1", {112, 204}},     {"desc", {40, 140}},        {"reputationBg", {30, 186}},
    {"loseexpBg", {30, 218}}, {"clickDesc", {138, 264}},
};

void rays(Container& c, uint32_t color)
{
    constexpr int count = 14;
    const Point centre{light.width / 2, light.height / 2};
    auto& g = shape(c, {blur(3, 3)});
    g.fillRadial({color, color}, {0.9, 0}, {30, 255}, {0, 0, light.width, light.height});
    const auto tip = [&](double turn) {
        const double angle = 2 * std::numbers::pi * turn / count;
        // The tips lie on the ellipse that touches the picture's edges, where the gradient has
        // faded out.
        g.lineTo(centre.x * (1 + std::cos(angle)), centre.y * (1 + std::sin(angle)));
    };
    for (int i = 0; i < count; ++i) {
        g.moveTo(centre.x, centre.y);
        // Each ray fills 0.6 of its share of the circle, which leaves gaps of 0.4 between them.
        tip(i - 0.3);
        tip(i + 0.3);
    }
    g.endFill();
}

Bytes placeTable()
{
    ByteWriter out;
    for (const auto& [name, area] : places) {
        out.text("battleResult." + std::string(name));
        // Each name is followed by four signed integers, and no count is written in front.
        for (const double number : {area.x, area.y, area.width, area.height}) out.i32(static_cast<int>(number));
    }
    return out.take();
}

} // namespace

void writeResultArt(const Folder& site)
{
    PackageWriter package;
    const auto add = [&](const std::string& name, const Rect& area, const std::function<void(Container&, Rect)>& draw) {
        const Rect whole{0, 0, area.width, area.height};
        package.picture("battleResult." + name,
                        *picture(area.width, area.height, [&](Container& c) { draw(c, whole); }));
    };
    for (const bool won : {true, false}) {
        const std::string outcome = won ? "win" : "lose";
        const uint32_t shine = won ? gold : ash;
        add(outcome + "Bg", ground, [&](Container& c, Rect all) { board(shape(c), all, won ? wood : 0x262A31, 16); });
        add(outcome + "Light", light, [&](Container& c, Rect) { rays(c, shine); });
        add(outcome + "Title", title,
            [&](Container& c, Rect all) { text(c, all, won ? "Vitória" : "Derrota", 42, lighter(shine, 0.55)); });
        // The two names differ in the capital E, as they do in the table, so they are not built
        // from `outcome`.
        add(won ? "winExpBg" : "loseexpBg", line, [&](Container& c, Rect all) {
            auto& g = shape(c);
            g.fill(shine, 0.22);
            g.roundRect(0, 0, all.width, all.height, 14, 14);
            g.endFill();
        });
    }
    add("getItemText", caption, [](Container& c, Rect all) { text(c, all, "Itens", 15, gold); });
    package.data("boundClass_battleResult", record({{"data", placeTable()}}));
    site.write("artResources/ui/ui/battleResult.swf", package.take());
}
