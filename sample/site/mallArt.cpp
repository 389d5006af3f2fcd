// The marks of the quick-buy panel, and the reward for a bookmark.

#include "site/site.h"

using namespace paint;

void addMallArt(PackageWriter& package)
{
    // One area sizes the picture, the plate and the text, so a longer word needs only a greater
    // width. The height stays 15: "NOVO" gets 36 by 15, "TOP" 30 by 15.
    const auto addMark = [&](const std::string& name, double width, std::string_view word, uint32_t color) {
        const Rect area{0, 0, width, 15};
        package.picture(name, *picture(area.width, area.height, [&](Container& c) {
                            board(shape(c), area, color, 6);
                            text(c, area, word, 9);
                        }));
    };
    addMark("shared.pubImage37", 44, "JÁ TEM", lightWood);
    addMark("shared.pubImage39", 44, "OFERTA", red);
    addMark("shared.pubImage40", 36, "NOVO", jade);
    addMark("shared.pubImage41", 30, "TOP", darker(gold));
    package.picture("qorv.ui.BorderAsset001", *picture(292, 124, [](Container& c) {
                        // Has no sign, as it serves as a ground of 292 by 124.
                        board(shape(c), {0, 0, 292, 124}, 0x2E1D13);
                    }));
}

// Unlike addMallArt, which adds to the caller's package, this makes a package of its own and
// writes it at once.
void writeBookmarkArt(const Folder& site)
{
    PackageWriter package;
    package.picture("collect.title", *picture(120, 20, [](Container& c) {
                        text(c, {0, 0, 120, 20}, "FAVORITOS", 13, gold);
                    }));
    package.picture("collect.icon", *picture(58, 58, [](Container& c) {
                        // The plate must come before the star, or it would cover it.
                        board(shape(c), {0, 0, 58, 58}, red);
                        text(c, {0, 0, 58, 58}, "★", 36, gold);
                    }));
    site.write("artResources/ui/ui/collect.swf", package.take());
}
