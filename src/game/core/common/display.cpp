/*
 * Places display objects by the configured game size and paints simple shapes. The veil and the
 * hit area clear the drawing first and then use the colour version of paintRect, which itself only
 * adds, so its calls can be stacked. A snapshot without an area measures the object and then takes
 * the same path as one with an area.
 */
#include "game/core/common/display.h"

#include "game/core/app/CommonConfig.h"
#include "runtime/base/numbers.h"
#include "runtime/display/Stage.h"

void centreInGame(DisplayObject& object, Half half)
{
    // With 101 pixels of room, `down` gives 50 and `exact` gives 50.5. An object larger than the
    // game gets a negative position.
    const auto middle = [half](double room) { return half == Half::down ? halfDown(room) : room / 2; };
    object.move(middle(config().GAME_WIDTH - object.width()), middle(config().GAME_HEIGHT - object.height()));
}

void centreInGame(DisplayObject& object, Point size)
{
    object.move((config().GAME_WIDTH - size.x) / 2, (config().GAME_HEIGHT - size.y) / 2);
}

void setBox(DisplayObject& object, const Rect& box)
{
    object.move(box.x, box.y);
    object.setWidth(box.width);
    object.setHeight(box.height);
}

Rect windowIn(const DisplayObject& space)
{
    const auto* stage = space.stage();
    // The inverse leads from the stage back into `space`: when that is drawn at double scale, a
    // window 1000 wide comes out 500 wide.
    return space.stageMatrix().inverse().apply(
        Rect{0, 0, static_cast<double>(stage->stageWidth()), static_cast<double>(stage->stageHeight())});
}

void ignorePointer(Container& container)
{
    container.setTakesPointer(false);
    container.setChildrenTakePointer(false);
}

void paintRect(Graphics& graphics, const Rect& area, uint32_t color, double alpha)
{
    graphics.fill(color, alpha);
    graphics.rect(area.x, area.y, area.width, area.height);
    graphics.endFill();
}

void paintRect(Graphics& graphics, const Rect& area, Bitmap& picture, const Matrix& matrix)
{
    graphics.fillBitmap(&picture, matrix);
    graphics.rect(area.x, area.y, area.width, area.height);
    graphics.endFill();
}

void paintVeil(Graphics& graphics, double alpha)
{
    constexpr double far = 10000;
    graphics.clear();
    paintRect(graphics, {-far, -far, 2 * far, 2 * far}, 0, alpha);
}

void hitArea(Graphics& graphics, const Rect& area)
{
    graphics.clear();
    // The fill is needed even at alpha 0, because the filled shape is what takes the pointer.
    paintRect(graphics, area, 0, 0);
}

Snapshot snapshot(DisplayObject& object)
{
    return snapshot(object, object.bounds().wholePixels());
}

Snapshot snapshot(DisplayObject& object, const Rect& area)
{
    auto picture = Bitmap::make(area.width, area.height);
    // The shift brings the corner of the area to the bitmap's origin: an area at (-5, -3) is drawn
    // moved by (5, 3).
    if (picture) picture->draw(object, {.matrix = Matrix::moving(-area.x, -area.y), .smooth = true});
    return {std::move(picture), {area.x, area.y}};
}
