#pragma once

#include "game/core/loader/PictureRef.h"
#include "runtime/display/Container.h"

// The head of a player or partner in a square, downloaded. Its owner disposes of it, and takes it off the display.
class RoleHeadIcon : public Container, public virtual IDispose {
public:
    enum : int { SIZE_BIG = 1, SIZE_MIDDLE = 2, SIZE_SMALL = 3 };

    // On the frame of an item cell, or on nothing.
    RoleHeadIcon(const std::string& url, int sizeType, bool hasBg);
    void dispose() override;

private:
    PictureRef picture_;
};

// The heads of all careers and sexes.
namespace PlayerIconCaches {

enum : int { SMALL = 0, BIG = 1, MIDDLE = 2 };

// When the common art is in.
void setup();
// Shared: not to be disposed of. None before setup(), and for another size.
Ref<Bitmap> getIcon(int type, int career, bool male);

// The sizes of these are RoleHeadIcon's.
Ref<RoleHeadIcon> getRoleHeadIcon(int type, int career, bool male, bool hasBg = true);
Ref<RoleHeadIcon> getParnterHeadIcon(int type, int iconId, bool hasBg = true);

} // namespace PlayerIconCaches
