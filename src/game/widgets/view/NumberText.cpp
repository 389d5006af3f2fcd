/*
 * Paints numbers from digit pictures into a shape's own graphics. NumberText puts a sign and its
 * digits in a row, while RollNumData works out a run of digits and stacks them in a column. Both
 * clear the old painting first, so a shape can be set again, and both leave the placing within a
 * cell to paintCentred().
 */
#include "game/widgets/view/NumberText.h"

#include "game/core/art/AssetUtil.h"
#include "game/core/common/display.h"
#include "runtime/display/Bitmap.h"

namespace {

Ref<Bitmap> commonArt(const std::string& name)
{
    return AssetUtil::getAsset<Bitmap>("qorv.common." + name);
}

void paintCentred(Graphics& graphics, const Ref<Bitmap>& picture, const Rect& cell)
{
    if (!picture) return;
    // Cut to whole pixels: a picture 12 wide in a cell 17 wide at 0 lands at 2, not at 2.5.
    const double x = std::trunc(cell.x + (cell.width - picture->width()) / 2);
    const double y = std::trunc(cell.y + (cell.height - picture->height()) / 2);
    // The picture isn't repeated: in a scaled game its rim would show pixels of the opposite rim.
    graphics.fillBitmap(picture.get(), Matrix::moving(x, y), false);
    graphics.rect(x, y, picture->width(), picture->height());
    graphics.endFill();
}

// Returns the digits on the way from `start` to `end`. The way goes past 9 or 0 when `end` lies in the other direction.
std::vector<int> digitsBetween(bool isUp, int start, int end)
{
    std::vector<int> digits;
    const auto run = [&](int from, int to) {
        for (int digit = from; isUp ? digit <= to : digit >= to; digit += isUp ? 1 : -1) digits.push_back(digit);
    };
    // Rising from 8 to 2 gives 8, 9, 0, 1, 2, and falling from 2 to 8 gives 2, 1, 0, 9, 8.
    if (isUp ? end >= start : end <= start) {
        run(start, end);
    } else {
        run(start, isUp ? 9 : 0);
        run(isUp ? 0 : 9, end);
    }
    return digits;
}

} // namespace

void NumberText::setValue(int64_t value)
{
    graphics().clear();
    const std::string set = value < 0 ? "SRNumber" : "SGNumber";
    const auto sign = commonArt(set + (value < 0 ? "Dec" : "Add"));
    double x = sign ? sign->width() : 0;
    paintCentred(graphics(), sign, {0, 0, x, NUM_HEIGHT});
    // The minus is cut from the string, as negating the smallest int64_t would overflow. For -42
    // the digits 4 and 2 remain.
    for (const char digit : std::to_string(value).substr(value < 0 ? 1 : 0)) {
        paintCentred(graphics(), commonArt(set + digit), {x, 0, NUM_WIDTH, NUM_HEIGHT});
        x += NUM_WIDTH;
    }
}

void RollNumData::setData(bool isUp, int startNum, int endNum)
{
    graphics().clear();
    len_ = 0;
    for (const int digit : digitsBetween(isUp, std::clamp(startNum, -1, 9), std::clamp(endNum, -1, 9))) {
        // `len_` is both the index of the cell and the final count: the third digit lies at 60
        // when rising and at -60 when falling.
        const double y = (isUp ? NUM_HEIGHT : -NUM_HEIGHT) * len_++;
        if (digit >= 0) {
            paintCentred(graphics(), commonArt((isUp ? "BGNumber" : "BRNumber") + std::to_string(digit)),
                         {0, y, NUM_WIDTH, NUM_HEIGHT});
        } else {
            paintRect(graphics(), {0, y, 10, NUM_HEIGHT}, 0, 0);
        }
    }
}
