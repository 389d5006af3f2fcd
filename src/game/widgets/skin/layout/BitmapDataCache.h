#pragma once

#include "game/widgets/skin/layout/Node.h"
#include "runtime/display/Bitmap.h"

namespace skin {

// Pictures of the interface art, each made once. All users share them: don't draw into them, don't dispose them. They
// stay until the game ends, except for stretched ones that nobody holds.
class BitmapDataCache {
public:
    // Returns nullptr for missing art, and looks for it again at the next call; while debugging, throws Error instead.
    // Throws Error before the domain of the art is set.
    static Ref<Bitmap> getBitmapData(std::string_view link);
    // Returns the picture stretched between its insets, but never smaller than the insets together. Throws Error when
    // the insets leave no middle.
    // Always use the same insets for a link: a size that was asked for before gives the same picture, whatever the
    // insets.
    static Ref<Bitmap> getScaleBitmapData(std::string_view link, int width, int height, const Insets& insets);
};

} // namespace skin
