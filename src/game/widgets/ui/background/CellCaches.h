#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Bitmap.h"

// The pictures behind icon cells. All but the grid are shared: don't draw into them, don't dispose them. The functions
// return nullptr while the art is missing.
namespace ui::CellCaches {

Ref<Bitmap> getCellBg();
Ref<Bitmap> getMiddleCellBg();
Ref<Bitmap> getLockCellBg();
Ref<Bitmap> getMiddleLockCellBg();

// Rows of 6, 8, 7, 4, 9, 5, 8 and 10 cells.
Ref<Bitmap> getCellBgPanel1();
Ref<Bitmap> getCellBgPanel2();
Ref<Bitmap> getCellBgPanel3();
Ref<Bitmap> getCellBgPanel4();
Ref<Bitmap> getCellBgPanel5();
Ref<Bitmap> getCellBgPanel6();
Ref<Bitmap> getCellBgPanel8();
Ref<Bitmap> getCellBgPanel10();

// Makes a new picture of a grid of cells, which belongs to the caller. With negative gaps the cells overlap.
Ref<Bitmap> getMultiCellBg(int rows, int columns, int gapW, int gapH, Ref<Bitmap> oneCellBD = nullptr);

} // namespace ui::CellCaches
