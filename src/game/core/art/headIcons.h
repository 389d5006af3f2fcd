#pragma once

#include "game/core/loader/PictureRef.h"
#include "runtime/display/Container.h"

// Downloads the head of a player or partner and shows it in a square. The owner must dispose of it and take it off the
// display.
class RoleHeadIcon : public Container, public virtual IDispose {
public:
    enum : int { SIZE_BIG = 1, SIZE_MIDDLE = 2, SIZE_SMALL = 3 };

    // With `hasBg` the head lies on the frame of an item cell.
    RoleHeadIcon(const std::string& url, int sizeType, bool hasBg);
    void dispose() override;

private:
    PictureRef picture_;
};

// The heads of all careers and sexes.
namespace PlayerIconCaches {

enum : int { SMALL = 0, BIG = 1, MIDDLE = 2 };

// Call this once the common art is loaded.
void setup();
// Returns a bitmap that all callers share, so don't dispose of it. Returns nullptr before setup() and for an unknown
// size.
Ref<Bitmap> getIcon(int type, int career, bool male);

// `type` is one of RoleHeadIcon's sizes here.
Ref<RoleHeadIcon> getRoleHeadIcon(int type, int career, bool male, bool hasBg = true);
Ref<RoleHeadIcon> getParnterHeadIcon(int type, int iconId, bool hasBg = true);

} // namespace PlayerIconCaches
