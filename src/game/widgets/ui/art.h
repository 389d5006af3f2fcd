#pragma once

#include "game/core/common/game.h"
#include "runtime/controls/Pressable.h"

namespace rt {
class Bitmap;
class Clip;
} // namespace rt

namespace ui {

// A picture of the interface art, shared by all who show it; none while it is missing.
Ref<Bitmap> sharedPicture(std::string_view name);
// A new clip, or a view of a picture; none while it is missing.
Ref<DisplayObject> makeArt(std::string_view name);
// A new clip, stopped on its first frame. While it is missing, a plain one of that size stands in.
Ref<Clip> makeClip(std::string_view name, Point plainSize, PlainLook look = plain::box);

// Downloads a package of the interface art, by its file's name. After a failure only `failed` is called.
void loadArt(std::string_view file, Fn arrived, Fn failed = {});

} // namespace ui
