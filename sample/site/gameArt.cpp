/*
 * Builds three packages of small pictures and writes them into the site's interface folder. The
 * common one is gathered from several places: commonArt hands a single writer to one function
 * after another, so all their pictures share one set of names. The combat package draws each sign
 * from a table of sets, and the chat package pairs its pictures with a data record that must agree
 * with them in number.
 */
#include "site/site.h"

using namespace paint;

namespace {

void addVipBadges(PackageWriter& package)
{
    constexpr uint32_t silver = 0x8A97A8;
    // The counter rises before the name is made, so the order of the colors decides the grade:
    // VIPIcon1Asset is silver, VIPIcon2Asset a darker gold and VIPIcon3Asset red.
    for (int grade = 0; const uint32_t color : {silver, darker(gold, 0.15), red})
        package.picture("VIPIcon" + std::to_string(++grade) + "Asset", *plaque(40, 20, color, 6, "VIP"));
}

// Makes the common package: the heads, and the pictures that the other files add.
Bytes commonArt()
{
    PackageWriter package;
    const auto add = [&](std::string_view name, int career, bool male) {
        package.picture("common." + std::string(name),
                        *picture(60, 60, [&](Container& c) { portrait(c, {}, 60, career, male); }));
    };
    add("wuShenHeadIcon1", 1, true);
    add("wuShenHeadIcon2", 1, false);
    add("feiYuHeadIcon1", 2, true);
    add("feiYuHeadIcon2", 2, false);
    add("tiShiHeadIcon1", 3, true);
    add("tiShiHeadIcon2", 3, false);
    add("tianZunHeadIcon", 4, true);
    addHudArt(package);
    addShadow(package);
    addSheetArt(package);
    addVipBadges(package);
    addActivityArt(package);
    addTipArt(package);
    addViewArt(package);
    addWidgetArt(package);
    // Stays last, since the returned bytes can hold only what was added before.
    return package.take();
}

// Each set of digits is known by the letters with which its names begin.
Bytes combatNumbers()
{
    constexpr struct {
        std::string_view prefix;
        double size;
        uint32_t color;
        std::string_view signs = "0123456789";
    } sets[]{
        {"r", 24, 0xFF6A4A}, {"g", 24, 0x7BE08A, "0123456789+"},
        {"b", 24, 0x8FC8FF}, {"c", 30, gold},
        {"x", 34, gold},     {"ct", 36, 0xFFB02E},
        {"p", 28, paper},    {"", 34, gold, "X"},
    };
    PackageWriter package;
    const auto add = [&](const std::string& name, const Rect& area, std::string_view sign, double size,
                         uint32_t color) {
        package.picture("qorv.common." + name, *letters(area.width, area.height, sign, size, color));
    };
    // The box follows from the size of the set: 24 gives 18 by 30. The green set yields the names
    // qorv.common.g0 to g9, and g+.
    for (const auto& set : sets)
        for (const char& sign : set.signs)
            add(std::string(set.prefix) + sign, {0, 0, set.size * 0.75, set.size * 1.25}, {&sign, 1}, set.size,
                set.color);
    add("crit", {0, 0, 110, 34}, "Crítico", 24, 0xFFB02E);
    add("ctBg", {0, 0, 90, 90}, "✸", 72, red); // the ground behind a critical hit
    add("block", {0, 0, 110, 34}, "Defesa", 24, 0x8FC8FF);
    return package.take();
}

// Draws a moon that laughs, blinks and glows. Each face of the chat is a run of these frames.
Bytes faces()
{
    constexpr int frames = 238;
    constexpr int side = 24;
    PackageWriter package;
    ByteWriter places;
    places.text("face");
    places.i16(frames);
    for (int i = 0; i < frames; ++i) {
        // Four numbers for each frame follow the count written above, so this must run exactly
        // `frames` times.
        for (const int number : {0, 0, side, side}) places.i16(number);
        // The gold repeats after three frames, the eyes after two and the mouth after four, so the
        // whole face repeats after twelve. Frame 5 has eyes 1 high and a mouth 2 high.
        const auto draw = [&](Container& c) {
            auto& g = shape(c);
            g.fill(lighter(gold, 0.1 * (i % 3)));
            g.circle(side * 0.5, side * 0.5, side * 0.42);
            g.endFill();
            g.fill(night);
            for (const int x : {8, 14}) g.ellipse(x, 9, 2, i % 2 == 0 ? 3 : 1);
            g.ellipse(10, 14, 4, 1 + i % 4);
            g.endFill();
        };
        package.picture("face" + std::to_string(i), *picture(side, side, draw));
    }
    package.data("EffectSourceData_987000", record({{"data", places.take()}}));
    return package.take();
}

} // namespace

void writeCommonArt(const Folder& site)
{
    site.write("artResources/ui/ui/common.swf", commonArt());
    site.write("artResources/ui/ui/bloods.swf", combatNumbers());
    site.write("artResources/ui/ui/987000.swf", faces());
}
