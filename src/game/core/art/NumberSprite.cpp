/*
 * Gives floating numbers their motion and builds the sign for a buff. begin() sets the starting
 * state, partly on the holder and partly on the number itself, and step() returns the changes for
 * one step. BuffPop first loads two pictures, and reports itself ready once both have come and are
 * laid out.
 */
#include "game/core/art/NumberSprite.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/display.h"
#include "game/core/service/PathManager.h"
#include "runtime/base/clock.h"
#include "runtime/tween/Tween.h"

NumberSprite::NumberSprite()
{
    ignorePointer(*this);
}

void CriticalNum::begin(DisplayObject& holder)
{
    holder.setAlpha(0.4);
    // With the default area, x lies between −100 and 100 and y between −80 and 20. A side of −1
    // flips x, and 0 makes it 0.
    move({(area_.x + rt::random() * area_.width) * side, area_.y + rt::random() * area_.height});
}

NumberStep CriticalNum::step(int number)
{
    // Four steps of 0.15 raise the alpha from 0.4 to 1 while the scale shrinks. From step 20 on,
    // five steps of −0.2 bring the alpha back to 0.
    if (number <= 4) return {.alpha = 0.15, .scale = -0.07};
    if (number >= 20) return {.alpha = -0.2, .scale = lastGrowth_};
    return {};
}

Ref<BuffPop> BuffPop::getBuffPopEffect(std::string_view picture, bool beneficial, int side, const Ready& ready)
{
    auto pop = create<BuffPop>(beneficial);
    pop->side = side;
    pop->load(picture, ready);
    return pop;
}

void BuffPop::load(std::string_view picture, const Ready& ready)
{
    const std::string_view names[] = {beneficial_ ? "2010" : "1010", picture};
    // Both views are added empty before loading starts, so child 0 is the arrow and child 1 the
    // name, whichever picture comes first.
    for (int i = 0; i < 2; ++i) add(create<BitmapView>(nullptr, true));
    for (int i = 0; i < 2; ++i)
        pictures_[i].load(api().pathManager->getMoviePath(names[i], "buff", true),
                          [this, i, ready](const Ref<Bitmap>& bitmap) {
                              static_cast<BitmapView*>(child(i))->setBitmap(bitmap);
                              if (--missing_ > 0) return;
                              arrange();
                              ready(Ref(this));
                          });
}

void BuffPop::arrange()
{
    auto* arrow = child(0);
    auto* picture = child(1);
    // Centres the pair as one row: an arrow 20 wide and a name 60 wide start at −40 and −20.
    const double left = -(arrow->width() + picture->width()) / 2;
    arrow->setX(left);
    picture->setX(left + arrow->width());
    for (const auto& part : children()) part->setY(-part->height() / 2);
}

void BuffPop::begin(DisplayObject& holder)
{
    // The first five steps add 0.1 each, which brings the scale from 0.5 to 1.
    holder.setScaleX(0.5);
    holder.setScaleY(0.5);
}

NumberStep BuffPop::step(int number)
{
    // The exchange lets the blur start once, although every later step also passes the test for
    // 30.
    if (number >= 30 && !std::exchange(blurs_, true)) Tween::to(Ref(this), 1, {.filter = blur(0, 20)});
    NumberStep step;
    // The conditions overlap on purpose of the motion: from step 34 on, the sign goes on moving
    // while it fades. Positive y points down.
    if (number <= 4) step.y = -2;
    if (number >= 6 && number <= 8) step.y = 3;
    if (number >= 28) step.y = beneficial_ ? -7 : 8;
    if (number >= 34) step.alpha = -0.2;
    if (number <= 5) step.scale = 0.1;
    return step;
}

void BuffPop::dispose()
{
    for (auto& picture : pictures_) picture.release();
    removeAll();
    NumberSprite::dispose();
}
