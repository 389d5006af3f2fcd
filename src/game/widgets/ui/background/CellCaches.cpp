/*
 * Looks up the shared cell pictures and joins copies of a cell into rows and grids. The rows are
 * drawn once per set of measures and kept for later calls, while getMultiCellBg() draws a new grid
 * at each call.
 */
#include "game/widgets/ui/background/CellCaches.h"

#include "game/core/common/PerGame.h"
#include "game/widgets/ui/art.h"

namespace ui::CellCaches {

namespace {

// By width, height, number of cells and pitch.
PerGame<std::map<std::array<int, 4>, Ref<Bitmap>>> strips;

Ref<Bitmap> strip(int width, int height, int cells, int pitch)
{
    // The entry is made even while the cell is missing. It then stays null, so a later call tries
    // again.
    auto& kept = strips()[{width, height, cells, pitch}];
    const auto cell = getCellBg();
    if (kept || !cell) return kept;
    kept = Bitmap::make(width, height);
    for (int i = 0; i < cells; ++i) kept->copy(*cell, cell->rect(), {1.0 * i * pitch, 0});
    return kept;
}

} // namespace

// clang-format off
Ref<Bitmap> getCellBg() { return sharedPicture("shared.pubScaleImg6"); }
Ref<Bitmap> getMiddleCellBg() { return sharedPicture("MiddleCell"); }
Ref<Bitmap> getLockCellBg() { return sharedPicture("shared.pubImage3"); }
Ref<Bitmap> getMiddleLockCellBg() { return sharedPicture("shared.pubImage2"); }

Ref<Bitmap> getCellBgPanel1() { return strip(270, 47, 6, 45); }
Ref<Bitmap> getCellBgPanel2() { return strip(320, 40, 8, 40); }
Ref<Bitmap> getCellBgPanel3() { return strip(280, 40, 7, 40); }
Ref<Bitmap> getCellBgPanel4() { return strip(160, 40, 4, 40); }
// The width is the pitch times all cells but the last, plus 40 for the last one: 8 * 46 + 40 =
// 408.
Ref<Bitmap> getCellBgPanel5() { return strip(408, 40, 9, 46); }
Ref<Bitmap> getCellBgPanel6() { return strip(220, 40, 5, 45); }
Ref<Bitmap> getCellBgPanel8() { return strip(336, 42, 8, 42); }
Ref<Bitmap> getCellBgPanel10() { return strip(400, 40, 10, 40); }
// clang-format on

Ref<Bitmap> getMultiCellBg(int rows, int columns, int gapW, int gapH, Ref<Bitmap> oneCellBD)
{
    const auto cell = oneCellBD ? std::move(oneCellBD) : getCellBg();
    if (!cell) return nullptr;
    const Point pitch{cell->rect().width + gapW, cell->rect().height + gapH};
    // No gap follows the last cell: 3 columns of 40 pixels with a gap of 2 have a pitch of 42 and
    // take 3 * 42 - 2 = 124 pixels.
    auto grid = Bitmap::make(pitch.x * columns - gapW, pitch.y * rows - gapH);
    if (!grid) return nullptr;
    for (int column = 0; column < columns; ++column)
        for (int row = 0; row < rows; ++row) grid->copy(*cell, cell->rect(), {column * pitch.x, row * pitch.y});
    return grid;
}

} // namespace ui::CellCaches
