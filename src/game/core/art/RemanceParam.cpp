/*
 * Works out the size of a clip's frames and draws them into the cells of a sheet. The constructor
 * fixes the unscaled size, and setMatrix() derives the frame size from it. makeSheet() then makes
 * room for all cells and drawFrame() fills them one at a time, so the scale must not change
 * between the two. After dispose() the layout info stays valid, but drawFrame() does nothing.
 */
#include "game/core/art/RemanceParam.h"

#include "runtime/base/Class.h"
#include "runtime/package/Clip.h"

Rect MovieWrapperInfo::cell(int frame) const
{
    // Frames count from 1, so 1 is taken off first: with 4 columns, frame 6 lies in column 1 of
    // row 1, both counted from 0.
    const int column = (frame - 1) % columns;
    const int row = (frame - 1) / columns;
    const Rect first{0, 0, static_cast<double>(mcWidth), static_cast<double>(mcHeight)};
    return first.moved(column * first.width, row * first.height);
}

RemanceParam::RemanceParam(const Ref<Object>& source, int column, double width, double height, double alpha,
                           double scaleX, double scaleY, std::optional<Rect> scale9Grid)
    : colorTransform{.alpha = alpha}, scale9Grid(scale9Grid), defaultWidth_(std::ceil(width)),
      defaultHeight_(std::ceil(height))
{
    auto* maker = cast<Class>(source);
    source_ = cast<DisplayObject>(maker ? maker->make() : source);
    if (!source_) throw Error("a movie needs a clip");
    const auto* clip = cast<Clip>(source_);
    // At least one column is needed, because cell() and makeSheet() divide by this number.
    info_.columns = std::max(column, 1);
    info_.totalFrames = clip ? clip->frames() : 1;
    setScaleXY(scaleX, scaleY);
}

void RemanceParam::setMatrix(Matrix matrix)
{
    // Rounds up so that a fraction of a pixel isn't cut off: a width of 50 at scale 0.75 gives 38.
    // The sign is dropped, since a mirrored frame is as wide as a plain one.
    info_.mcWidth = static_cast<int>(std::ceil(std::abs(matrix.a) * defaultWidth_));
    info_.mcHeight = static_cast<int>(std::ceil(std::abs(matrix.d) * defaultHeight_));
    // A negative scale draws to the left of the origin. With −2 and a width of 50, the clip covers
    // −100 to 0, and a tx of 100 moves it to 0 to 100.
    if (matrix.a < 0) matrix.tx = -matrix.a * defaultWidth_;
    if (matrix.d < 0) matrix.ty = -matrix.d * defaultHeight_;
    matrix_ = matrix;
}

void RemanceParam::setScaleXY(double x, double y)
{
    // Starts from the current matrix, so only the two scales are replaced here.
    Matrix matrix = matrix_;
    matrix.a = x;
    matrix.d = y;
    setMatrix(matrix);
}

Ref<Bitmap> RemanceParam::makeSheet() const
{
    // Rounds up to whole rows: 10 frames in 4 columns need 3.
    const int rows = (info_.totalFrames + info_.columns - 1) / info_.columns;
    // The factor 1.0 makes these products floating point, so a huge sheet can't overflow an int
    // before its size is checked.
    auto sheet = Bitmap::make(1.0 * info_.columns * info_.mcWidth, 1.0 * rows * info_.mcHeight);
    if (!sheet)
        throw Error("no sheet for " + std::to_string(info_.totalFrames) + " frames of " + std::to_string(info_.mcWidth)
                    + " x " + std::to_string(info_.mcHeight));
    return sheet;
}

void RemanceParam::drawFrame(Bitmap& sheet, int frame) const
{
    if (!source_) return;
    if (auto* clip = cast<Clip>(source_)) clip->goTo(frame);
    const Rect cell = info_.cell(frame);
    const Point origin{cell.x + matrix_.tx, cell.y + matrix_.ty};
    // With a grid, the scale acts only through the frame size, and the other matrix terms except
    // the offset are not used.
    if (scale9Grid) return drawSlices(sheet, origin);
    Matrix matrix = matrix_;
    matrix.tx = origin.x;
    matrix.ty = origin.y;
    sheet.draw(*source_, {.matrix = matrix, .color = colorTransform, .smooth = true});
}

void RemanceParam::drawSlices(Bitmap& sheet, Point origin) const
{
    const Rect& grid = *scale9Grid;
    const double fromX[] = {0, grid.x, grid.right(), defaultWidth_};
    const double fromY[] = {0, grid.y, grid.bottom(), defaultHeight_};
    // The outer slices keep their size and the middle takes the rest. For a width of 100, a grid
    // from 10 to 90 and scale 2, the cuts 0, 10, 90, 100 go to 0, 10, 190, 200.
    const double toX[] = {0, grid.x, width() - (defaultWidth_ - grid.right()), static_cast<double>(width())};
    const double toY[] = {0, grid.y, height() - (defaultHeight_ - grid.bottom()), static_cast<double>(height())};
    const auto slice = [](const double* x, const double* y, int column, int row) {
        return Rect{x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]};
    };
    for (int column = 0; column < 3; ++column)
        for (int row = 0; row < 3; ++row) {
            const Rect from = slice(fromX, fromY, column, row);
            const Rect to = slice(toX, toY, column, row).moved(origin.x, origin.y);
            // An empty source slice would divide by zero below, and an empty target has nothing to
            // show.
            if (from.empty() || to.empty()) continue;
            const double scaleX = to.width / from.width;
            const double scaleY = to.height / from.height;
            // The offset makes from.x land on to.x. In the example above, the middle has scale 180
            // / 80 = 2.25 and offset 10 − 22.5 = −12.5, so 10 stays at 10 and 90 goes to 190.
            const Matrix matrix{scaleX, 0, 0, scaleY, to.x - from.x * scaleX, to.y - from.y * scaleY};
            // The whole source is drawn for each slice, and the clip rectangle keeps only the part
            // that belongs there.
            sheet.draw(*source_, {.matrix = matrix, .color = colorTransform, .clip = to, .smooth = true});
        }
}

void RemanceParam::dispose()
{
    // The member is cleared before the clip leaves its parent, so a second call finds nothing to
    // do.
    if (const auto source = std::exchange(source_, nullptr)) source->removeFromParent();
}
