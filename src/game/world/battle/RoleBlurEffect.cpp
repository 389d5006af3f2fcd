/*
 * Leaves fading afterimages behind roles. set() gives a role a trail, which is one picture in the
 * role's layer, and two workers with tickers of their own treat it from then on: draw() scrolls
 * the picture and stamps a new copy of the figure, ease() fades what is there. update() runs the
 * workers only while there are trails, and it fades out and drops those that are switched off, so
 * remove() needs only to set a flag.
 */
#include "game/world/battle/RoleBlurEffect.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/display.h"
#include "game/world/figure/ICharacter.h"
#include "game/world/scene/objects/Role.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"

namespace {

PerGame<RoleBlurEffect> service;

} // namespace

// --- One trail ---

RoleBlur::RoleBlur(Role& role, RoleBlurOptions options) : RoleBlurOptions(std::move(options)), role(&role) {}

void RoleBlur::init()
{
    // The picture reaches back over the way the role will have come. A move of (300, -40) gives a
    // size of 800 by 540 and an offset of (-300, 0): spare room to the left and below.
    size = Point{std::abs(move.x), std::abs(move.y)} + ROLE_SIZE;
    offset = {std::min(-move.x, 0.0), std::min(-move.y, 0.0)};
    auto* figure = role->getCharacter();
    if (!figure) throw Error("afterimage of a role without a figure");
    cache = Bitmap::make(size.x, size.y);
    if (!cache) throw Error("afterimage too large");

    cacheMap = create<BitmapView>(cache);
    cacheMap->move(figure->position() + offset);
    if (blurFilter) cacheMap->setFilters({*blurFilter});
    container = create<Container>();
    ignorePointer(*container);
    container->add(cacheMap);
    parent = role->parent();
    if (parent) parent->addAt(container, parent->indexOf(role.get()));
    if (applyImmediately) RoleBlurEffect::draw(*this);
    figure_ = figure;
    figure->on(ev::complete, this, &RoleBlur::wipe);
}

// Clears the trail when the figure has loaded: until then its placeholder was copied.
void RoleBlur::wipe()
{
    cache->fill(cache->rect(), 0);
}

bool RoleBlur::actionSuit()
{
    const auto* figure = role ? role->getCharacter() : nullptr;
    if (!figure) return false;
    // The first call while the role or figure is hidden returns true, whatever the action. The
    // flag then stays set, so later hidden calls return false.
    if (!role->visible() || !figure->visible()) return !std::exchange(beforeVanishFix, true);
    return actionType == 0 || (figure->currentAction() && figure->currentAction()->actionType == actionType);
}

void RoleBlur::dispose()
{
    // The role may have another figure by now, so the one that init() listened to is remembered.
    if (figure_) figure_->off(ev::complete, this, &RoleBlur::wipe);
    cache->dispose();
    cacheMap->removeFromParent();
    container->removeFromParent();
}

// --- The workers ---

RoleBlurThread::RoleBlurThread(RoleBlurEffect& effect, Work work, int RoleBlur::*count, int RoleBlur::*period)
    : effect_(&effect), work_(work), count_(count), period_(period),
      ticker_(create<InfoTicker>(CommonConfig::tick, Callback<int>(this, &RoleBlurThread::run)))
{
}

void RoleBlurThread::run(int passed)
{
    if (!effect_) return;
    for (const auto& trail : std::vector(effect_->handlers)) {
        int& count = (*trail).*count_;
        count = wrappedSum(count, passed);
        // The count must exceed the period, and the excess is dropped: in steps of 40 with a
        // period of 100, the work is done at 120.
        if (count <= (*trail).*period_) continue;
        count = 0;
        if (!trail->off) work_(*trail);
    }
}

// --- All trails ---

RoleBlurEffect& RoleBlurEffect::instance()
{
    return service();
}

void RoleBlurEffect::init()
{
    threads_ = {create<RoleBlurThread>(*this, &draw, &RoleBlur::deleyTimeCount, &RoleBlur::delayTime),
                create<RoleBlurThread>(*this, &ease, &RoleBlur::transformTimeCount, &RoleBlur::transformTime)};
    api().tickManager->addTick(this);
}

RoleBlur* RoleBlurEffect::find(const Role& role) const
{
    const auto found = std::ranges::find_if(handlers, [&](const auto& trail) { return trail->role == &role; });
    return found == handlers.end() ? nullptr : found->get();
}

void RoleBlurEffect::drop(RoleBlur& trail)
{
    // Erasing may release the last reference, so the trail leaves the display first and must not
    // be used afterwards.
    trail.dispose();
    std::erase(handlers, &trail);
}

void RoleBlurEffect::set(Role& role, const RoleBlurOptions& options)
{
    // The old trail goes first, so the role has none when the new one fails. The caller sees no
    // error.
    if (auto* old = service->find(role)) service->drop(*old);
    try {
        service->handlers.push_back(create<RoleBlur>(role, options));
    } catch (const Error& error) {
        trace(error.what());
    }
}

void RoleBlurEffect::remove(const Role& role)
{
    if (auto* trail = service.made() ? service->find(role) : nullptr) trail->off = true;
}

void RoleBlurEffect::draw(RoleBlur& trail)
{
    const auto role = trail.role.lock();
    auto* layer = role ? role->parent() : nullptr;
    auto* figure = layer ? role->getCharacter() : nullptr;
    if (!figure) return;

    // The layer sorts by y. The trail lies in front of a role that faces away, else behind the role.
    const bool facesUp = DirectType::isTop(figure->dir());
    if (trail.parent != layer) {
        layer->addAt(trail.container, layer->indexOf(role.get()) + (facesUp ? 1 : 0));
        trail.parent = layer;
    }
    trail.container->move(role->x(), role->y() + (facesUp ? 1 : -1));

    const Point now{role->sceneX(), role->sceneY()};
    const Point way = trail.cacheLocs.empty() ? Point{} : now - trail.cacheLocs.back();
    trail.cacheLocs.push_back(now);
    // The container has moved along with the role, so older copies are shifted against the step:
    // 30 to the right moves them 30 to the left. This happens even when no new copy follows.
    if (way != Point{}) trail.cache->scroll(toInt32(-way.x), toInt32(-way.y));

    if (!trail.actionSuit()) return;
    const auto [copy, corner] = snapshot(*figure);
    if (!copy) return;
    copy->apply(trail.colorTransform, copy->rect());
    // With a `frameFix` of 40 a way of 130 gets 3 copies: two thirds back, one third back and at
    // the role. The newest is stamped last and lies on top. A `frameFix` of 0 must not reach the
    // division.
    const int copies = trail.frameFix > 0 ? std::max(toInt32(way.length()) / trail.frameFix, 1) : 1;
    for (int i = copies - 1; i >= 0; --i) {
        const Point back = i > 0 ? way * (1.0 * i / copies) : Point{};
        trail.cache->copy(*copy, copy->rect(), corner - trail.offset - back, Bitmap::Copy::over);
    }
}

// The factors multiply at each step: with an alpha of 0.8 an opaque figure is stamped at 0.8, then
// fades to 0.64.
void RoleBlurEffect::ease(RoleBlur& trail)
{
    // Most of the picture is empty, and stays so unless the transform adds alpha.
    const bool fills = trail.colorTransform.alphaOffset > 0;
    trail.cache->apply(trail.colorTransform, fills ? trail.cache->rect() : trail.cache->visibleBounds());
}

void RoleBlurEffect::update(int, double dt)
{
    if (changed(awake_, !handlers.empty())) {
        if (awake_)
            wakeup();
        else
            hangup();
    }
    // drop() erases from `handlers`, so the loop runs over a copy.
    for (const auto& trail : std::vector(handlers)) {
        if (!trail->role || !trail->role->getCharacter()) trail->off = true;
        if (!trail->off) continue;
        trail->offTimeCount = toInt32(trail->offTimeCount + dt);
        // At 250 of 500 the alpha is 0.5. Testing for the end first keeps an `offTime` of 0 out of
        // the division.
        if (trail->offTimeCount >= trail->offTime)
            drop(*trail);
        else
            trail->cacheMap->setAlpha(1 - 1.0 * trail->offTimeCount / trail->offTime);
    }
}

void RoleBlurEffect::wakeup()
{
    for (const auto& thread : threads_) thread->on();
}

void RoleBlurEffect::hangup()
{
    for (const auto& thread : threads_) thread->off();
}

void RoleBlurEffect::dispose()
{
    api().tickManager->removeTick(this);
    hangup();
}
