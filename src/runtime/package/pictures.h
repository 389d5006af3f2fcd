#pragma once

#include "runtime/base/Bytes.h"
#include "runtime/display/Pixels.h"

// Picture files. All of it is safe on any thread.
namespace rt::pictures {

// By the first bytes.
bool isPng(const Bytes& file);
bool isJpeg(const Bytes& file);

// A PNG or JPEG. Throws BadData for anything else, for cut and damaged ones, and for those that are larger than a
// bitmap may be or have more than `mostPixels`.
PixelsRef read(const Bytes& file, size_t mostPixels = SIZE_MAX);

Bytes writePng(const Pixels& picture);
// Quality from 0 to 100. What is transparent turns black.
Bytes writeJpeg(const Pixels& picture, int quality = 90);

} // namespace rt::pictures
