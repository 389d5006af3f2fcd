// The role sheet: the buttons of its cells, a large figure, and what shines around both.

#include "site/site.h"

#include "game/core/common/EffectType.h"
#include "game/world/figure/CharacterActionInfo.h"

using namespace paint;

namespace {

constexpr int frames = 20;
constexpr double turn = 2 * std::numbers::pi;

// One action that repeats. `draw` gets how far it is, from 0 to 1.
Bytes loopOf(const std::string& name, int action, const Rect& area, const std::function<void(Container&, double)>& draw)
{
    PackageWriter package;
    ByteWriter places;
    places.text("frame");
    places.i16(frames);
    const auto order = list();
    for (int frame = 0; frame < frames; ++frame) {
        for (const double number : {area.x, area.y, area.width, area.height}) places.i16(static_cast<int>(number));
        order->items.emplace_back(frame);
        package.picture("frame" + std::to_string(frame),
                        *picture(area.width, area.height, [&](Container& c) { draw(c, 1.0 * frame / frames); }));
    }
    package.data(name, record({{"data", places.take()}, {"actionFrame", record({{std::to_string(action), order}})}}));
    return package.take();
}

void polygon(Graphics& g, std::initializer_list<Point> corners)
{
    g.moveTo(corners.begin()->x, corners.begin()->y);
    for (const Point corner : corners) g.lineTo(corner.x, corner.y);
    g.endFill();
}

// In a red robe, with a lantern that sways.
void reveller(Container& c, double phase)
{
    const double sway = 2 * std::sin(phase * turn);
    auto& g = shape(c);
    g.fill(0, 0.35);
    g.ellipse(20, 206, 110, 20);
    g.fill(night);
    for (const double x : {50., 80.}) g.ellipse(x, 202, 22, 14);
    g.endFill();
    fillDown(g, 70, 205, lighter(red, 0.1), darker(red));
    polygon(g, {{52, 72}, {98, 72}, {114, 205}, {36, 205}});
    g.fill(darker(red, 0.15));
    polygon(g, {{52, 72}, {20, 135}, {38, 148}, {56, 110}});
    g.fill(darker(red, 0.15));
    polygon(g, {{98, 72}, {132, 112}, {120, 132}, {95, 110}});
    g.fill(gold);
    g.rect(46, 126, 58, 9);
    g.rect(37, 198, 76, 4);
    g.fill(0xF2CFA4);
    g.circle(27, 145, 7);
    g.circle(130, 124, 7);
    g.endFill();
    portrait(c, {37, 4}, 76, 1, true);
    lantern(c, 131 + sway, 152, 28, gold);
}

// Sparks that rise, in 130 × 190.
void sparks(Container& c, double phase, uint32_t color)
{
    auto& g = shape(c, {glow(color, 1, 6, 6, 2)});
    for (int spark = 0; spark < 16; ++spark) {
        const double risen = std::fmod(phase + spark * 0.37, 1);
        g.fill(lighter(color, 0.5), std::sin(risen * std::numbers::pi));
        g.circle(65 + 56 * std::cos(spark * 2.4 + risen), 182 - 174 * risen, 1.8);
    }
    g.endFill();
}

// Around a cell; it swells and fades.
void rim(Container& c, double phase, uint32_t color)
{
    auto& g = shape(c, {glow(color, 1, 4, 4, 2)});
    g.line(2, lighter(color, 0.4), 0.75 + 0.25 * std::sin(phase * turn));
    g.roundRect(3, 3, 43, 43, 8, 8);
}

} // namespace

void addSheetArt(PackageWriter& package)
{
    constexpr Rect area{0, 0, 17, 17};
    const std::tuple<std::string_view, std::string_view, uint32_t> buttons[]{{"OtherAsset021", "▲", jade},
                                                                             {"OtherAsset022", "★", red},
                                                                             {"equipSoulBtn", "◆", 0x7A4A9A},
                                                                             {"DipAsset", "●", 0x3A5F8A}};
    for (const auto& button : buttons)
        package.picture(std::get<0>(button), *picture(area.width, area.height, [&](Container& c) {
                            board(shape(c), area, std::get<2>(button), 16);
                            text(c, area, std::get<1>(button), 9);
                        }));
    package.picture("sheet.power", *picture(64, 20, [](Container& c) { text(c, {0, 0, 64, 20}, "PODER", 13, gold); }));
    package.picture("sheet.suit", *picture(44, 24, [](Container& c) { board(shape(c), {0, 0, 44, 24}, jade); }));
    package.picture("sheet.slot", *picture(49, 49, [](Container& c) { board(shape(c), {0, 0, 49, 49}, night); }));
}

void writeSheetArt(const Folder& site)
{
    // The cloth 900, for a man of the first career.
    site.write("artResources/model/character/900/1/showPlayer_1.swf",
               loopOf("ShowPlayerData_900_01_01", CharacterType::STAND_TYPE, {175, 150, 190, 230}, reveller));

    const auto effect = [&](int id, const Rect& area, void (*draw)(Container&, double, uint32_t), uint32_t color) {
        site.write("artResources/fx/other/" + std::to_string(id) + ".swf",
                   loopOf("EffectSourceData_" + std::to_string(id), -1, area,
                          [&](Container& c, double phase) { draw(c, phase, color); }));
    };
    effect(EffectType::EQUIP_MIX_1, {0, 0, 49, 49}, rim, gold);
    effect(EffectType::SElECT_EFFECT, {1, 1, 49, 49}, rim, 0x57D3A4);
    // The auras of the strengthened and of the god-cast suit.
    effect(901, {-65, -20, 130, 190}, sparks, gold);
    effect(902, {26, 40, 130, 190}, sparks, 0x7EC3E6);
}
