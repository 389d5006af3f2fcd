/*
 * Writes the role sheet as XML text and parses it into a node tree. The small helpers all end in
 * element(), which nests the finished text of its children, so sheet() builds from the inside out
 * and reads the whole string once at the end.
 */
#pragma once

#include "game/widgets/skin/layout/Node.h"
#include "runtime/base/numbers.h"

// Elements of layouts as XML, and the layout of the role sheet.
namespace layout {

// `more` takes further attributes and `children` finished elements. Both go in unescaped, so
// values must already be valid inside single quotes.
inline std::string element(std::string_view type, std::string_view name, const Rect& box, const std::string& more = {},
                           const std::string& children = {})
{
    return '<' + std::string(type) + " name='" + std::string(name) + "' at='" + numberText(box.x) + ' '
           + numberText(box.y) + "' size='" + numberText(box.width) + ' ' + numberText(box.height) + "' " + more + '>'
           + children + "</" + std::string(type) + '>';
}

inline std::string label(std::string_view name, const Rect& box, const std::string& text,
                         const std::string& align = "left", const std::string& color = "f6e7c1")
{
    return element("Label", name, box, "color='" + color + "' align='" + align + "' text='" + text + "'");
}

inline std::string art(std::string_view name, const Rect& box, const std::string& link)
{
    return element("Image", name, box, "normal='" + link + "'");
}

inline std::string ground(const Rect& box)
{
    return element("ScaleImage", "ground", box, "use='pubScaleImg1'");
}

// The order is that of the buttons from left to right. Six of them fill the row; a seventh would
// run over the edge of the sheet.
inline constexpr const char* suitButtons[]{"streng",         "shine",     "gemSuit",
                                           "TrinketGemSuit", "equipSoul", "equipSoulSuite"};

inline skin::NodeRef sheet(double height)
{
    std::string parts = label("EXPplayerName", {90, 14, 120, 20}, "Lin das Lanternas", "center", "ffd27f")
                        + art("vipIcon", {206, 13, 40, 20}, "")
                        + art("EXPfightPowerLabel", {84, 272, 64, 20}, "sheet.power")
                        + element("Container", "vipBrenn", {14, 13, 40, 20}, "", label("EXPlevel", {0, 0, 40, 20}, ""));
    // The places are numbered down the left side, then down the right, then along the bottom.
    int place = 0;
    for (const std::string name :
         {"hat", "cloth", "weapon", "necklace", "cuff", "shose", "ring", "wing", "mark", "command", "ruyi"}) {
        // Place 4, "cuff", is second on the right: x 237, y 60 + 66 = 126. Place 7, "wing", is
        // second at the bottom: x 12 + 56.25 = 68.25, y 302.
        const Point at =
            place < 6 ? Point{place < 3 ? 12. : 237., 60. + 66 * (place % 3)} : Point{12 + 56.25 * (place - 6), 302};
        // Rounds down to whole pixels, so 68.25 becomes 68.
        parts += art("EXP" + name, {std::floor(at.x), at.y, 49, 49}, "sheet.slot");
        ++place;
    }
    double x = 12;
    // exchange() gives the old x and moves on by 46: 12, 58, and so on to 242, where the last
    // button ends at 286, in line with the right slots.
    for (const auto* name : suitButtons)
        parts += element("Button", name, {std::exchange(x, x + 46), 362, 44, 24}, "",
                         label("caption", {0, 2, 44, 20}, "", "center") + art("face", {0, 0, 44, 24}, "sheet.suit"));
    return skin::Node::read(
        element("Container", "sheet", {0, 0, 298, height}, "", parts + ground({0, 0, 298, height})));
}

} // namespace layout
