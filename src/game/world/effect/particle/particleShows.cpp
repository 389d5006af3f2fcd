/*
 * Draws short battle effects anew on each tick: particles that fly into a target, and fans of
 * triangles. play() sets up the state and registers for ticks, and update() then clears the last
 * frame, moves everything on and draws it. The particle show copies its pictures into one bitmap
 * laid over the flight, while the triangles are vector drawings. A callback is moved out of its
 * member before it is called, so it runs at most once for each play().
 */
#include "game/world/effect/particle/particleShows.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/Geometry.h"
#include "game/core/loader/ILoaderApi.h"
#include "game/core/service/PathManager.h"
#include "game/world/effect/particle/RangeSetter.h"

namespace {

using Geometry::getNextPoint;
using ParticleMath::PI2;
using RangeSetter::rangeRandom;

std::string furyPicture()
{
    return api().pathManager->getMoviePath("2001", "other", true);
}

// Returns a random point, more often near the centre than at the rim.
Point somewhereAround(Point center, double radius)
{
    const double direction = rangeRandom(0, PI2);
    return getNextPoint(center, direction, rangeRandom(0, radius));
}

// Makes a flight out to a stop, then faster and faster on a bent way into the target.
Ref<BaseMove> furyFlight(Point source, Point target, double explosionR, double explosionTime)
{
    constexpr double acceleration = 0.0005;
    const Point rest = somewhereAround(source, explosionR);
    const double distance = (target - rest).length();
    const double bend = rangeRandom(0, distance / 5);
    const double side = rt::random() > 0.5 ? 1 : -1;
    // The root is the time that the distance takes from rest at this acceleration, and the random
    // factor shortens it to no less than 0.7 of that. For 400 pixels it is about 1265 ms, cut to
    // 885 ms at the least. As the factor is 0.7 in most cases, many particles keep a similar pace.
    const double time = std::sqrt(2 * distance / acceleration) * std::max(rt::random(), 0.7);
    return create<BaseCombineMove>(
        BaseCombineMove::Members{create<AccelerateMove>(source, rest, explosionTime, 0, false),
                                 create<SimpleBezierAccMove>(rest, target, side * bend, time, 0)});
}

// Makes a curve through three values in two halves of the time. Each half slows to a stop.
Ref<BaseMove> twoPhases(const double (&values)[3], double factor)
{
    // The values travel in the x of points, so that the curves for motion can be used for plain
    // numbers.
    BaseCombineMove::Members phases;
    for (const size_t i : {0, 1})
        phases.emplace_back(create<AccelerateMove>(Point{values[i] * factor, 0}, Point{values[i + 1] * factor, 0},
                                                   BlowInTriangleEffect::CALL_BACK_TIME / 2, 0, false));
    return create<BaseCombineMove>(std::move(phases));
}

// The caller must begin a fill first. This ends it, so each polygon needs a fill of its own.
void polygon(Graphics& graphics, Point first, std::initializer_list<Point> others)
{
    graphics.moveTo(first.x, first.y);
    for (const Point corner : others) graphics.lineTo(corner.x, corner.y);
    graphics.endFill();
}

} // namespace

// --- Fury ---

void BattleFuryParticleEffect::play(Point from, Point to, double explosionR, int nums, double explosionTime,
                                    Fn callBack)
{
    callBack_ = std::move(callBack);
    waited_ = 0;
    // Ticks start before the picture is there, because update() also counts the time spent waiting
    // for it.
    api().tickManager->addTick(this);
    hold_.load(furyPicture(), [=, this](Ref<Bitmap> picture) {
        picture_ = std::move(picture);
        begin(from, to, explosionR, nums, explosionTime);
    });
}

void BattleFuryParticleEffect::begin(Point from, Point to, double explosionR, int nums, double explosionTime)
{
    // Half the longer side of the picture, and at least 1, so that a particle at the edge of the
    // area still fits.
    const int picR = std::max({picture_->width(), picture_->height(), 2}) / 2;
    const auto around = [](Point center, double r) { return Rect{center.x, center.y}.grown(r, r); };
    // The flights are worked out relative to the corner of this area, and the view is moved there
    // at the end. From (100, 100) to (300, 100) with explosionR 50 and picR 10, the area spans x
    // 40 to 310 and y 40 to 160, so the source becomes (60, 60) in the bitmap. What strays outside
    // it is cut off.
    const Rect area = around(from, explosionR + picR).united(around(to, picR));
    const Point corner{area.x, area.y};
    particles_.clear();
    fixedParticles_.clear();
    for (int i = 0; i < nums; ++i)
        particles_.push_back(
            create<ParticleMoveWrapper>(picture_, furyFlight(from - corner, to - corner, explosionR, explosionTime)));
    setBitmap(Bitmap::make(area.width, area.height));
    move(corner);
}

void BattleFuryParticleEffect::draw(const ParticleMoveWrapper& particle) const
{
    // Without a bitmap the particles still move on unseen, so the callback still comes.
    if (bitmap()) particle.appendTo(*bitmap());
}

void BattleFuryParticleEffect::update(int, double dt)
{
    if (!picture_) {
        constexpr double patience = 750;
        if ((waited_ += dt) < patience) return;
        api().loaderAPI->getPicFile(furyPicture(), {}); // goes on loading, for the next show
        // Taken out before the call and called before dispose(), which would drop it.
        if (const Fn skipped = std::exchange(callBack_, nullptr)) skipped();
        return dispose();
    }
    if (particles_.empty() && fixedParticles_.empty()) return dispose();
    if (bitmap()) bitmap()->fill(bitmap()->rect(), 0);
    const auto isOver = [](const auto& particle) { return particle->over(); };
    // Finished particles go before the others are moved, so a particle is still drawn at its end
    // for one tick, and its arrival counts on the next.
    const bool anyArrived = std::erase_if(particles_, isOver) > 0;
    std::erase_if(fixedParticles_, isOver);

    for (size_t i = particles_.size(); i-- > 0;) {
        const auto& particle = particles_[i];
        particle->setLocByTimePass(dt);
        draw(*particle);
        // About half of the flying particles shed a spark on each tick.
        if (rt::random() <= 0.5) continue;
        const auto way = create<LinearMove>(particle->now(), somewhereAround(particle->now(), 50), 500);
        // The new spark joins the loop below in this same tick.
        fixedParticles_.emplace_back(create<ParticleMoveWrapper>(picture_, way))->setScale(rangeRandom(0, 0.5));
    }
    for (size_t i = fixedParticles_.size(); i-- > 0;) {
        const auto& spark = fixedParticles_[i];
        spark->setLocByTimePass(dt);
        // Fades evenly: after 125 of 500 ms alpha is 0.75. A value below 0 is held at 0 by the
        // particle.
        spark->setAlpha(1 - spark->pass() / spark->cost());
        draw(*spark);
    }
    // The callback comes last, for the owner may end the show in it.
    if (anyArrived && callBack_) std::exchange(callBack_, nullptr)();
}

void BattleFuryParticleEffect::dispose()
{
    // Leaving the tick list or the parent may drop the last reference, and the members are still
    // needed after that.
    const Ref<BattleFuryParticleEffect> held(this);
    api().tickManager->removeTick(this);
    removeFromParent();
    setBitmap(nullptr);
    particles_.clear();
    fixedParticles_.clear();
    callBack_ = nullptr;
    picture_ = nullptr;
    hold_.release();
}

// --- Triangles ---

void TriangleEffect::start(uint32_t color)
{
    rgb_ = color & 0xFFFFFF;
    // 0x80FFFFFF gives 128 / 255, which is about half opaque.
    opacity_ = (color >> 24) / 255.0;
    api().tickManager->addTick(this);
}

void TriangleEffect::stop()
{
    api().tickManager->removeTick(this);
}

void TriangleEffect::dispose()
{
    const Ref<TriangleEffect> held(this);
    stop();
    graphics().clear();
    removeFromParent();
}

void BlowOutTriangleEffect::play(Point from, uint32_t color)
{
    constexpr int count = 36;
    constexpr double ORG_R = 100;           // where the nearest triangle begins
    constexpr double TRIANGLE_RIDIAN = 0.1; // angle of the widest triangle
    from_ = from;
    params_.clear();
    // A random turn of less than one step makes each fan differ while its rays stay evenly spaced.
    // The steps are about 0.175 radians and a triangle is at most 0.1 wide, so neighbours don't
    // overlap.
    const double first = rangeRandom(0, PI2 / count);
    for (int i = 0; i < count; ++i) {
        const double direction = first + PI2 / count * i;
        params_.push_back({.rotate = direction,
                           .triangleR = toBorder(direction),
                           .moveR = rangeRandom(ORG_R, 2 * ORG_R),
                           .offsetRadian = rangeRandom(TRIANGLE_RIDIAN / 4, TRIANGLE_RIDIAN)});
    }
    start(color);
}

// Measures the way to the border along each axis and takes the shorter one. In an area of 400 by
// 300 with the source at (100, 150), direction 0 gives 300 / 1 = 300, while the vertical part is 0
// and counts as endless. The source must lie inside the area.
double BlowOutTriangleEffect::toBorder(double direction) const
{
    const auto along = [](double share, double at, double size) {
        return share == 0 ? HUGE_VAL : std::abs((share > 0 ? size - at : at) / share);
    };
    return std::min(along(std::cos(direction), from_.x, size_.x), along(std::sin(direction), from_.y, size_.y));
}

void BlowOutTriangleEffect::update(int, double)
{
    constexpr double MOVE_SPEED = 5;
    graphics().clear();
    for (auto& [rotate, triangleR, moveR, offsetRadian] : params_) {
        // The speed is per tick and doesn't depend on the time passed.
        moveR += MOVE_SPEED;
        const Point tip = getNextPoint(from_, rotate, moveR);
        graphics().fill(rgb_, opacity_);
        polygon(graphics(), tip,
                {getNextPoint(tip, rotate, triangleR), getNextPoint(tip, rotate + offsetRadian, triangleR)});
    }
}

void BlowInTriangleEffect::play(uint32_t color, Fn callBack)
{
    constexpr int TRIANGLE_NUM = 12;
    constexpr double RADIAN_RANGE[] = {1, 0.1, 0.005};
    constexpr double TRIANGLE_R_RANGE[] = {10, 180, 220};
    constexpr double sector = PI2 / TRIANGLE_NUM;
    callBack_ = std::move(callBack);
    timeCount_ = 0;
    params_.clear();
    const double first = rangeRandom(0, sector);
    for (int i = 0; i < TRIANGLE_NUM; ++i) {
        // Each wedge gets a random place within a sector of its own, so they spread around the
        // whole circle.
        const double direction = first + sector * rangeRandom(i - 1, i);
        const double factor = i % 2 == 0 ? rangeRandom(0.5, 1) : rangeRandom(0, 0.5); // long and short in turn
        // One factor scales both curves, so short wedges are narrow too. A factor of 0.5 takes the
        // width from 0.5 over 0.05 to 0.0025 and the length from 5 over 90 to 110, with 90 ms for
        // each half.
        params_.push_back({direction, twoPhases(RADIAN_RANGE, factor), twoPhases(TRIANGLE_R_RANGE, factor)});
    }
    start(color);
}

void BlowInTriangleEffect::drawWedge(double direction, double length, double width)
{
    if (length <= 0) return;
    // The colour is clear at the origin and reaches its full opacity at the tip.
    graphics().fillRadial({rgb_, rgb_}, {0, opacity_}, {0, 255}, Rect{}.grown(length, length));
    // The first edge of a wedge flickers.
    polygon(graphics(), {},
            {getNextPoint({}, direction, length * rangeRandom(0.75, 1)),
             getNextPoint({}, direction + width / 2, length), getNextPoint({}, direction + width, length)});
}

void BlowInTriangleEffect::update(int, double dt)
{
    graphics().clear();
    timeCount_ += dt;
    if (timeCount_ < CALL_BACK_TIME) {
        // Drawn from last to first, so earlier wedges lie on top.
        for (auto wedge = params_.rbegin(); wedge != params_.rend(); ++wedge)
            drawWedge(wedge->rotate, wedge->move->getLoc(dt).x, wedge->radian->getLoc(dt).x);
        return;
    }
    // The callback may call play() again. Were it called before the member is emptied and the tick
    // removed, the new show would lose its callback and its ticks.
    const auto callBack = std::exchange(callBack_, nullptr);
    stop();
    if (callBack) callBack();
}

void BlowInTriangleEffect::dispose()
{
    // A show that is disposed of early never calls back.
    callBack_ = nullptr;
    TriangleEffect::dispose();
}
