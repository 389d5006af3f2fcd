// The art of the role sheet: the buttons of its cells, and the lights around cells and figure.

#include "site/frames.h"

#include "game/core/common/types/EffectType.h"

using namespace paint;

namespace {

constexpr double turn = 2 * std::numbers::pi;

// Draws sparks that rise, in an area of 130 × 190.
void aura(Container& c, double phase, uint32_t color)
{
    auto& g = shape(c, {glow(color, 1, 6, 6, 2)});
    for (int spark = 0; spark < 16; ++spark) {
        const double risen = std::fmod(phase + spark * 0.37, 1);
        g.fill(lighter(color, 0.5), std::sin(risen * std::numbers::pi));
        g.circle(65 + 56 * std::cos(spark * 2.4 + risen), 182 - 174 * risen, 1.8);
    }
    g.endFill();
}

// Draws a light around a cell, which swells and fades.
void rim(Container& c, double phase, uint32_t color)
{
    auto& g = shape(c, {glow(color, 1, 4, 4, 2)});
    g.line(2, lighter(color, 0.4), 0.75 + 0.25 * std::sin(phase * turn));
    g.roundRect(3, 3, 43, 43, 8, 8);
}

} // namespace

void addSheetArt(PackageWriter& package)
{
    const std::tuple<std::string_view, std::string_view, uint32_t> buttons[]{{"OtherAsset021", "▲", jade},
                                                                             {"OtherAsset022", "★", red},
                                                                             {"equipSoulBtn", "◆", violet},
                                                                             {"DipAsset", "●", blue}};
    for (const auto& [name, sign, color] : buttons) package.picture(name, *plaque(17, 17, color, 16, sign, 9));
    package.picture("sheet.power", *letters(64, 20, "PODER", 13));
    package.picture("sheet.suit", *plaque(44, 24, jade));
    package.picture("sheet.slot", *plaque(49, 49, night));
}

void writeSheetArt(const Folder& site)
{
    const auto effect = [&](int id, const Rect& area, void (*draw)(Container&, double, uint32_t), uint32_t color) {
        FrameWriter frames({area.x, area.y}, {0, 0, area.width, area.height});
        frames.add(-1, 20, 1, [&](Container& c, double phase) { draw(c, phase, color); });
        frames.writeEffect(site, id);
    };
    effect(EffectType::EQUIP_MIX_1, {0, 0, 49, 49}, rim, gold);
    effect(EffectType::SElECT_EFFECT, {1, 1, 49, 49}, rim, 0x57D3A4);
    // The auras of the strengthened and of the god-cast suit.
    effect(901, {-65, -70, 130, 190}, aura, gold);
    effect(902, {26, -10, 130, 190}, aura, 0x7EC3E6);
}
