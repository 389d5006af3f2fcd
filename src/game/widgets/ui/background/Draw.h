#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Container.h"

// Frames and textures whose pieces are repeated, not stretched. `uri` names a picture; a missing one draws nothing.
namespace ui::Draw {

// Into `w` columns and `h` rows, row by row. Frees the bitmap.
std::vector<Ref<rt::Bitmap>> Cut(rt::Bitmap& bitmapData, int w, int h);

// These add a child beneath the others.
void Texture(Container& container, double x, double y, double w, double h, double ellipse, std::string_view uri);
void Grid3X(Container& container, double x, double y, double w, std::string_view uri);
void Grid9(Container& container, double x, double y, double w, double h, std::string_view uri);
// Frees the bitmap; its pieces are kept for the next time.
void Grid9(Container& container, double x, double y, double w, double h, const Ref<rt::Bitmap>& bitmap);

// These draw into the container's own drawing.
void Grid3Y(Container& container, double x, double y, double h, std::string_view uri);
// The scales change what shows in the bitmap's rectangle: −1 mirrors.
void Bitmap(Container& container, double x, double y, rt::Bitmap& bd, int sx = 1, int sy = 1);

} // namespace ui::Draw
