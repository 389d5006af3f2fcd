#pragma once

#include "game/core/common/game.h"
#include "runtime/controls/Pressable.h"

namespace rt {
class Bitmap;
class Clip;
} // namespace rt

namespace ui {

// Returns a picture of the interface art, which all users share, or nullptr while it is missing.
Ref<Bitmap> sharedPicture(std::string_view name);
// Makes a new clip, or a new view of a picture. Returns nullptr while the art is missing.
Ref<DisplayObject> makeArt(std::string_view name);
// Makes a new clip, stopped on its first frame. While the art is missing, a plain clip of `plainSize` stands in.
Ref<Clip> makeClip(std::string_view name, Point plainSize, PlainLook look = plain::box);

// Downloads a package of the interface art, by its file's name. After a failure only `failed` is called.
void loadArt(std::string_view file, Fn arrived, Fn failed = {});

} // namespace ui
