#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Container.h"

// Frames and textures whose pieces are repeated, not stretched. `uri` names a picture; a missing one draws nothing.
namespace ui::Draw {

// Cuts the picture into `w` columns and `h` rows, and returns the pieces row by row. Frees the picture.
std::vector<Ref<rt::Bitmap>> Cut(rt::Bitmap& bitmapData, int w, int h);

// These functions draw into a new child of the container, beneath the others.
void Texture(Container& container, double x, double y, double w, double h, double ellipse, std::string_view uri);
void Grid3X(Container& container, double x, double y, double w, std::string_view uri);
void Grid9(Container& container, double x, double y, double w, double h, std::string_view uri);
// Frees the bitmap; its pieces are kept for the next time.
void Grid9(Container& container, double x, double y, double w, double h, const Ref<rt::Bitmap>& bitmap);

// These functions draw into the container itself.
void Grid3Y(Container& container, double x, double y, double h, std::string_view uri);
// Fills an area as large as the picture. The scales change only what shows in it; −1 mirrors the picture.
void Bitmap(Container& container, double x, double y, rt::Bitmap& bd, int sx = 1, int sy = 1);

} // namespace ui::Draw
