#pragma once

#include "runtime/base/Bytes.h"
#include "runtime/display/Pixels.h"

// Reads and writes picture files. Any thread may call these functions.
namespace rt::pictures {

// These look only at the first bytes.
bool isPng(const Bytes& file);
bool isJpeg(const Bytes& file);
bool isGif(const Bytes& file);

// Reads a PNG, a JPEG or the first picture of a GIF. Throws BadData for anything else, for cut and damaged files, and
// for pictures that are larger than a bitmap may be or have more than `mostPixels`. Some versions of the decoder read a
// cut GIF as far as it goes.
PixelsRef read(const Bytes& file, size_t mostPixels = SIZE_MAX);

Bytes writePng(const Pixels& picture);
// The quality goes from 0 to 100. Transparent pixels turn black.
Bytes writeJpeg(const Pixels& picture, int quality = 90);

} // namespace rt::pictures
