#pragma once

#include "game/common/game.h"

namespace rt {
class Bitmap;
}

// Art by class name.
namespace AssetUtil {

// One shared bitmap for each name, other kinds new each time; none for a name that isn't there.
Ref<Object> getAsset(std::string_view name);
// A white dot stands in for a missing one.
Ref<Bitmap> getPicture(std::string_view name);

} // namespace AssetUtil
