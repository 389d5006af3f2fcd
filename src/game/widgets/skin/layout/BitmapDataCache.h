#pragma once

#include "game/widgets/skin/layout/Node.h"
#include "runtime/display/Bitmap.h"

namespace skin {

// Pictures of the interface art, each made once. All users share them: don't draw into them, don't dispose them. They
// stay until the game ends, but for stretched ones that nobody holds.
class BitmapDataCache {
public:
    // None for missing art, which is looked for again each time. Throws Error before the domain of the art is set.
    static Ref<Bitmap> getBitmapData(std::string_view link);
    // Stretched between its insets, and never smaller than they are together. A size that was asked for before gives
    // the same picture, whatever the insets: each link goes with one set of them. Throws Error when the insets leave no
    // middle.
    static Ref<Bitmap> getScaleBitmapData(std::string_view link, int width, int height, const Insets& insets);
};

} // namespace skin
