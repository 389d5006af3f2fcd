// Icons for cells, their loading animation, and the pictures of the small views.

#include "site/frames.h"
#include "site/signs.h"

#include "game/core/common/types/EffectType.h"

using namespace paint;

namespace {

// writeIcons() pairs each colour with the sign at the same index, so this list and `signs` must
// keep the same length and order.
constexpr uint32_t colors[]{red, jade, gold, blue, violet, 0xC07A3E};

// The game shows the bubble 182 pixels wide. So only its height stretches, and the tail keeps its shape.
void addBubble(PackageWriter& package)
{
    package.picture("qorv.common.PaopaoPicture", *picture(182, 55, [](Container& c) {
                        board(shape(c), {0, 0, 182, 46}, darker(wood, 0.4), 12);
                        // The board ends at 46 and the tail starts at 45, so the overlap of one
                        // pixel leaves no gap. In the grid below, the stretching middle runs from
                        // 12 to 12 + 22 = 34. The tail lies beneath it, in the last 21 rows, which
                        // stay as they are.
                        auto& g = shape(c);
                        g.fill(darker(gold, 0.2));
                        polygon(g, {{72, 45}, {80, 55}, {88, 45}});
                    }));
    package.clip("qorv.common.PaopaoAsset",
                 record({{"size", list({182, 55})},
                         {"grid", list({12, 12, 158, 22})},
                         {"show", list({record({{"picture", "qorv.common.PaopaoPicture"}})})}}));
}

void addDigits(PackageWriter& package)
{
    // The letter becomes part of the name and goes with the colour: a small green 7 is
    // "SGNumber7", a big red one "BRNumber7". The signs after the loops exist only in the small
    // size.
    for (const auto& [letter, color] : {std::pair{"G", 0x7BE08AU}, {"R", 0xFF6A4AU}})
        for (int digit = 0; digit < 10; ++digit) {
            const std::string sign = std::to_string(digit);
            const std::string name = std::string(letter) + "Number" + sign;
            package.picture("qorv.common.S" + name, *letters(15, 17, sign, 17, color));
            package.picture("qorv.common.B" + name, *letters(20, 28, sign, 24, color));
        }
    package.picture("qorv.common.SGNumberAdd", *letters(15, 17, "+", 17, 0x7BE08A));
    package.picture("qorv.common.SRNumberDec", *letters(15, 17, "−", 17, 0xFF6A4A));
}

void gem(Container& parent, double side, uint32_t color)
{
    // Corners are fractions of the side, so one outline serves any size: with a side of 36, the
    // right corner lies at 0.9 * 36 = 32.4. The first corner is repeated at the end to close the
    // outline.
    constexpr Point corners[]{{0.3, 0.18}, {0.7, 0.18}, {0.9, 0.42}, {0.5, 0.88}, {0.1, 0.42}, {0.3, 0.18}};
    auto& g = shape(parent);
    g.line(1, lighter(color, 0.7));
    fillDown(g, 0, side, lighter(color, 0.5), darker(color));
    g.moveTo(corners[0].x * side, corners[0].y * side);
    for (const Point corner : corners) g.lineTo(corner.x * side, corner.y * side);
    g.endFill();
    // This edge joins the left and right corners. It is drawn after endFill(), so it keeps the
    // line style but doesn't become part of the filled shape.
    g.moveTo(0.1 * side, 0.42 * side);
    g.lineTo(0.9 * side, 0.42 * side);
}

} // namespace

void writeSparks(const Folder& site, int effectId, double side, double radius)
{
    FrameWriter frames({}, {0, 0, side, side});
    // Twelve frames turn the ring by a twelfth each, which is also the distance between two
    // circles. So each step moves a circle to where the one ahead of it was, and the last frame
    // leads back to the first without a jump.
    frames.add(-1, 12, 1, [&](Container& c, double part) { sparks(c, {side / 2, side / 2}, radius, part); });
    frames.writeEffect(site, effectId);
}

void sparks(Container& parent, Point middle, double radius, double turn)
{
    auto& g = shape(parent);
    // Eight of the twelve places on the ring are filled. The leading circle is opaque, and the
    // last one has an opacity of 1 - 7/8 = 1/8.
    for (int behind = 0; behind < 8; ++behind) {
        const double angle = (turn - behind / 12.0) * 2 * std::numbers::pi;
        g.fill(gold, 1 - behind / 8.0);
        g.circle(middle.x + radius * std::cos(angle), middle.y + radius * std::sin(angle), 2.2);
    }
    g.endFill();
}

void addViewArt(PackageWriter& package)
{
    addBubble(package);
    addDigits(package);
    package.picture("qorv.common.TaskTransferAsset", *letters(16, 16, "»", 15));
    package.picture("localStore.title", *letters(150, 20, "ARQUIVOS LOCAIS", 13));
    package.picture("localStore.pic", *picture(215, 138, [](Container& c) { festival(c, 215, 138); }));
}

void writeIcons(const Folder& site)
{
    const auto write = [&](std::string_view kind, int number, double side,
                           const std::function<void(Container&)>& draw) {
        site.write("artResources/ui/icon/" + std::string(kind) + "/" + std::to_string(number) + ".png",
                   picture(side, side, draw));
    };
    const auto tile = [](double side, uint32_t color, sign::Sign shown) {
        // Captures by value, because the returned function is called after tile() and its
        // parameters are gone.
        return [=](Container& c) {
            board(shape(c), {0, 0, side, side}, color, 6);
            sign::draw(c, shown, {side / 2, side / 2}, side * 0.56);
        };
    };
    constexpr sign::Sign signs[]{sign::flame, sign::leaf, sign::coin, sign::drop, sign::bolt, sign::mountain};
    // One index serves four kinds of icon: i = 2 gives item, skill, buff and immortals number 3,
    // the first a gem in gold, the others with a coin.
    for (int i = 0; i < 6; ++i) {
        write("item", i + 1, 36, [&](Container& c) { gem(c, 36, colors[i]); });
        write("skill", i + 1, 50, tile(50, colors[i], signs[i]));
        write("buff", i + 1, 28, tile(28, colors[i], signs[i]));
        write("immortals", i + 1, 36, tile(36, night, signs[i]));
    }
    // From 7 on, the items aren't gems.
    write("item", 7, 36, tile(36, lightWood, sign::robe));
    write("item", 8, 36, tile(36, lightWood, sign::sword));
    write("item", 9, 36, tile(36, blue, sign::sword));
    write("item", 10, 36, tile(36, jade, sign::steam));
    // The circles reach 19.5 + 11 + 2.2 = 32.7, so they stay inside the side of 39.
    writeSparks(site, EffectType::ITEM_LOADING, 39, 11);
}
