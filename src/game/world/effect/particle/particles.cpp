/*
 * Keeps small pictures with a place and a look, and redraws a picture only when its look changes.
 * Each particle draws its look into a copy of its own, so many can share one source.
 * ParticleWrapper feeds a motion and a change of look into its particle on each step, and init()
 * puts both back to their start. The discs at the end are ready-made sources for such particles.
 */
#include "game/world/effect/particle/particles.h"

#include "game/core/common/PerGame.h"
#include "game/world/effect/particle/RangeSetter.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"
#include "runtime/display/Container.h"

#include <map>

namespace particle {

// A null source is allowed: the particle then has no picture, and drawing and placing it do
// nothing.
BaseParticle::BaseParticle(Ref<Bitmap> source)
    : orgBitmapData_(std::move(source)), bitmapData_(orgBitmapData_ ? orgBitmapData_->clone() : nullptr)
{
}

void BaseParticle::appendTo(Bitmap& parent) const
{
    if (bitmapData_) parent.copy(*bitmapData_, bitmapData_->rect(), corner_, Bitmap::Copy::over);
}

void BaseParticle::moveCenterTo(double x, double y)
{
    if (bitmapData_) move(x - halfDown(bitmapData_->width()), y - halfDown(bitmapData_->height()));
}

void BaseParticle::update(double alpha, double scale, double rotate)
{
    const TransformState look{RangeSetter::rangeNumber(alpha, 0, 1), RangeSetter::rangeNumber(scale, 0, 1), rotate};
    // Redrawing is the costly part, so an unchanged look ends here.
    if (!changed(look_, look) || !bitmapData_) return;
    const Rect all = bitmapData_->rect();
    // An opaque bitmap couldn't show the clear parts that shrinking or fading leaves.
    if (bitmapData_->opaque()) bitmapData_ = Bitmap::make(all.width, all.height);
    // Scales and turns about the middle, so the particle stays in place: a picture 20 wide at
    // scale 0.5 covers 5 to 15. It is drawn from the source each time, so repeated changes don't
    // blur it.
    const Matrix aboutMiddle = Matrix::moving(-all.width / 2, -all.height / 2)
                                   .then(Matrix::placing(all.width / 2, all.height / 2, look.scale, look.scale,
                                                         rotate * 180 / std::numbers::pi));
    bitmapData_->fill(all, 0);
    bitmapData_->draw(*orgBitmapData_, {.matrix = aboutMiddle, .color = {.alpha = look.alpha}, .smooth = true});
}

void BaseParticle::dispose()
{
    orgBitmapData_ = nullptr;
    bitmapData_ = nullptr;
}

} // namespace particle

// --- Motion and look together ---

void MTWrapper::reverse() const
{
    move->reverse();
    transform->reverse();
}

void MTWrapper::back() const
{
    move->back();
    transform->back();
}

void ParticleWrapper::init()
{
    pass_ = 0;
    over_ = false;
    show(mt_.move->from());
    show(mt_.transform->from());
}

void ParticleWrapper::setByTimePass(double dtime)
{
    pass_ += dtime;
    // Once over, it stays over until init().
    over_ = over_ || pass_ >= cost();
    show(mt_.move->getLoc(dtime));
    show(mt_.transform->getState(dtime));
}

void ParticleWrapper::reverse()
{
    // The curves turn first, for init() shows the points they now start from.
    mt_.reverse();
    init();
}

void ParticleWrapper::back()
{
    mt_.back();
    init();
}

// --- Discs ---

namespace SimpleParticleCreator {

namespace {

Ref<Bitmap> drawDisc(int r, uint32_t color)
{
    // Leaves room for the glow on each side: a radius of 5 gives a picture of 22 by 22.
    const double middle = 1.0 * FILTER_SIZE + r;
    auto picture = Bitmap::make(2 * middle, 2 * middle);
    if (!picture) return Bitmap::make(1, 1);
    const auto disc = create<Shape>();
    disc->graphics().fill(color);
    disc->graphics().circle(middle, middle, std::max(r, 0));
    disc->graphics().endFill();
    picture->draw(*disc);
    picture->apply(glow(color & 0xFFFFFF, 1, FILTER_SIZE, FILTER_SIZE, 2, 2));
    return picture;
}

} // namespace

Ref<Bitmap> createRoundParticle(int r, uint32_t color)
{
    // Other sizes are drawn anew on each call and belong to the caller alone.
    if (r < 1 || r > 5) return drawDisc(r, color);
    static PerGame<std::map<std::pair<int, uint32_t>, Ref<Bitmap>>> roundCaches;
    // A new key gives an empty entry, which is filled through this reference.
    auto& picture = roundCaches()[{r, color}];
    if (!picture) picture = drawDisc(r, color);
    return picture;
}

} // namespace SimpleParticleCreator
