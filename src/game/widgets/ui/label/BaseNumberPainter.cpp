/*
 * Turns a string of digits into one picture for the view to show. render() sizes a canvas for the
 * whole row or column, gets the pictures from digitPicture(), copies them in one after another and
 * keeps only the visible part. A call that stops early leaves the earlier picture in place.
 */
#include "game/widgets/ui/label/BaseNumberPainter.h"

#include "game/widgets/ui/art.h"
#include "runtime/package/Domain.h"

namespace ui {

namespace {

Ref<Bitmap> digitPicture(std::string_view preFix, char digit)
{
    if (preFix == BaseNumberPainter::OLD_SOURCE)
        return sharedPicture(std::string(BaseNumberPainter::PRE_FIX_1) + digit);
    return Domain::program()->make<Bitmap>(std::string(preFix) + digit);
}

} // namespace

void BaseNumberPainter::render(std::string_view numbers, std::string_view preFix, Point oneNumberSize, int dir,
                               int alignType, double gap)
{
    if (numbers.empty() || numbers.find_first_not_of("0123456789") != std::string_view::npos) return;
    // Everything is worked out for a row. For a column, x and y change places.
    const auto turned = [dir](Point point) { return dir == 1 ? Point{point.y, point.x} : point; };
    const Point cell = turned(oneNumberSize);
    const auto count = static_cast<double>(numbers.size());
    // Three digits of 18 by 23 with gap 2 need 3 * 18 + 2 * 2 = 58 by 23. A negative gap doesn't
    // shrink the canvas; the cut to the visible bounds removes the rest.
    const Point size = turned({count * cell.x + (count - 1) * std::max(gap, 0.0), cell.y});
    const auto canvas = Bitmap::make(size.x, size.y);
    if (!canvas) return;

    const double share = alignType == 1 ? 1 : alignType == 2 ? 0.5 : 0;
    double start = 0;
    for (const char digit : numbers) {
        if (const auto picture = digitPicture(preFix, digit)) {
            const Point room = cell - turned({picture->rect().width, picture->rect().height});
            canvas->copy(*picture, picture->rect(),
                         turned({std::floor(start + room.x / 2), std::floor(room.y * share)}), Bitmap::Copy::over);
        }
        // Moves on even when a digit has no picture, so the later digits keep their places.
        start += cell.x + gap;
    }
    setBitmap(canvas->part(canvas->visibleBounds()));
}

void BaseNumberPainter::dispose()
{
    setBitmap(nullptr);
    removeFromParent();
}

} // namespace ui
