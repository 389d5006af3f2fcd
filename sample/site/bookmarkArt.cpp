// The reward for a bookmark.

#include "site/site.h"

using namespace paint;

void writeBookmarkArt(const Folder& site)
{
    // The three pictures collect in this one package, which becomes a single file at the end.
    PackageWriter package;
    package.picture("collect.title", *picture(120, 20, [](Container& c) {
                        text(c, {0, 0, 120, 20}, "FAVORITOS", 13, gold);
                    }));
    package.picture("collect.icon", *picture(58, 58, [](Container& c) {
                        board(shape(c), {0, 0, 58, 58}, red);
                        // The star is centred by giving it the board's whole square. It comes
                        // after the board, which would otherwise cover it.
                        text(c, {0, 0, 58, 58}, "★", 36, gold);
                    }));
    package.picture("qorv.ui.BorderAsset001", *picture(292, 124, [](Container& c) {
                        board(shape(c), {0, 0, 292, 124}, 0x2E1D13);
                    }));
    site.write("artResources/ui/ui/collect.swf", package.take());
}
