#include "game/core/common/display.h"

#include "game/core/app/CommonConfig.h"
#include "runtime/base/numbers.h"

void centreInGame(DisplayObject& object, Half half)
{
    const auto middle = [half](double room) { return half == Half::down ? halfDown(room) : room / 2; };
    object.move(middle(config().GAME_WIDTH - object.width()), middle(config().GAME_HEIGHT - object.height()));
}

void hitArea(Graphics& graphics, const Rect& area)
{
    graphics.clear();
    graphics.fill(0, 0);
    graphics.rect(area.x, area.y, area.width, area.height);
    graphics.endFill();
}

Snapshot snapshot(DisplayObject& object)
{
    const Rect area = object.bounds().wholePixels();
    auto picture = Bitmap::make(area.width, area.height);
    if (picture) picture->draw(object, {.matrix = Matrix::moving(-area.x, -area.y), .smooth = true});
    return {std::move(picture), {area.x, area.y}};
}
