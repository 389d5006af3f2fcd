/*
 * Highlights display objects, either with a pulsing glow or with a frame effect that makes the
 * target bob up and down. Each highlight is kept by its target in one of two maps, dict and
 * clubDic, and a target may be in both. Adding a highlight only notes the target's place and look;
 * the start functions set it going. Stopping keeps the entry for a later start, while
 * removeEffect() takes it out of both maps and disposes of it.
 */
#include "game/world/effect/NavigationEffect.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/common/PerGame.h"
#include "game/features/guild/task/ClubTaskInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/world/effect/BaseLoadEffect.h"
#include "runtime/base/numbers.h"
#include "runtime/display/Container.h"
#include "runtime/tween/Timeline.h"

namespace {

constexpr int ticksPerBob = 10;
constexpr int bobHeight = 10;

Ref<BaseLoadEffect> navigationFrames()
{
    constexpr int movieId = 5003;
    return create<BaseLoadEffect>(MovieTemplateList::getMovie(movieId));
}

bool isGlow(const Filter& filter)
{
    return std::holds_alternative<GlowFilter>(filter);
}

} // namespace

// --- GlowEffect ---

GlowEffect::GlowEffect(DisplayObject* target, double duration, int repeat, uint32_t color, double strength)
    : target_(target), hadGlow_(std::ranges::any_of(target->filters(), isGlow)), timeLine_(create<Timeline>())
{
    timeLine_->repeat = repeat;
    // Each half takes half of the duration: 0.8 gives 0.4 up to alpha 1 and 0.4 back to 0.
    for (const double alpha : {1, 0})
        timeLine_->append(Tween::to(target, duration / 2, {.filter = glow(color, alpha, 18, 18, strength)}));
    timeLine_->stop();
}

GlowEffect::~GlowEffect()
{
    // This may follow an earlier dispose(); stop() then returns at once, as shines_ is false.
    GlowEffect::dispose();
}

void GlowEffect::play()
{
    shines_ = true;
    timeLine_->restart();
}

void GlowEffect::stop()
{
    if (!std::exchange(shines_, false)) return; // a glow that the target has now isn't this effect's
    timeLine_->rewind();
    // The glow is removed although it is invisible by now: the object would still be drawn through a filter.
    const auto target = target_.lock();
    // A target that had a glow of its own when this effect was made keeps its filters, for the
    // erase below would take every glow.
    if (!target || hadGlow_) return;
    auto filters = target->filters();
    if (std::erase_if(filters, isGlow) > 0) target->setFilters(std::move(filters));
}

void GlowEffect::dispose()
{
    GlowEffect::stop();
    timeLine_->clear();
    target_ = nullptr;
}

// --- OneNavigationEffect ---

OneNavigationEffect::OneNavigationEffect(DisplayObject* target, bool isNavigation, uint32_t color)
    : target_(target), restY_(toInt32(target->y())), count_(ticksPerBob)
{
    // A highlight has either frames or a glow, and the other pointer stays null; the methods tell
    // the two kinds apart by that. A color of 0 stands for the default. count_ starts full, so the
    // first tick already begins a bob.
    if (isNavigation)
        baseEffect_ = navigationFrames();
    else
        glowEffect_ = create<GlowEffect>(target, 0.8, -1, color != 0 ? color : 0xFFC900U, 2.5);
}

OneNavigationEffect::~OneNavigationEffect() = default;

void OneNavigationEffect::play()
{
    playing_ = true;
    if (glowEffect_) glowEffect_->play();
    // A glow needs no ticks, so only a highlight with frames goes on to bob.
    if (!baseEffect_) return;
    // A finished effect has forgotten its template, so a new one takes its place.
    if (!baseEffect_->info()) std::exchange(baseEffect_, navigationFrames())->removeFromParent();
    baseEffect_->move(-22, -22);
    baseEffect_->play();
    // Index 0 puts the frames behind the container's other children. A target that isn't a
    // container bobs without showing them.
    if (auto* container = cast<Container>(target_)) container->addAt(baseEffect_, 0);
    api().tickManager->addTick(this);
}

void OneNavigationEffect::update(int, double)
{
    // After the first bob, the next one begins on every tenth tick.
    if (++count_ < ticksPerBob) return;
    count_ = 0;
    // The old tween must end first, or two of them would pull at the same y. With restY_ 40 the
    // target goes to 30 and 40 in turn.
    if (tween_) tween_->stop();
    tween_ = Tween::to(target_, 0.5, {.y = up_ ? restY_ - bobHeight : restY_});
    up_ = !up_;
}

void OneNavigationEffect::stop(bool resetTargetPos)
{
    playing_ = false;
    if (glowEffect_) glowEffect_->stop();
    if (!baseEffect_) return;
    baseEffect_->stop();
    baseEffect_->removeFromParent();
    // The tween is stopped before y is set back, as it would otherwise go on moving the target.
    if (const auto tween = std::exchange(tween_, nullptr)) tween->stop();
    if (resetTargetPos) target_->setY(restY_);
    api().tickManager->removeTick(this);
}

void OneNavigationEffect::removeEffect()
{
    const Ref<OneNavigationEffect> held(this);
    stop();
    // Each pointer is emptied before dispose(), so a listener that calls back finds nothing left
    // to stop.
    if (const auto glow = std::exchange(glowEffect_, nullptr)) glow->dispose();
    if (const auto effect = std::exchange(baseEffect_, nullptr)) effect->dispose();
}

// --- The game's highlights ---

namespace NavigationEffect {

namespace {

// Highlights by their target. Each highlight holds its target.
using Highlights = std::unordered_map<DisplayObject*, Ref<OneNavigationEffect>>;

PerGame<Highlights> dict;
PerGame<Highlights> clubDic;

void add(Highlights& highlights, const Highlights& others, DisplayObject* target, bool isNavigation, uint32_t color)
{
    // A target already in this map keeps its highlight, even if another color is asked for.
    if (!target || highlights.contains(target)) return;
    // A new highlight notes the target's place and look, to go back to them later. So the target's other highlight
    // rests meanwhile.
    const auto found = others.find(target);
    // Only a highlight that is playing is stopped and started again; a resting one stays at rest.
    const auto other = found != others.end() && found->second->playing() ? found->second : nullptr;
    if (other) other->stop();
    highlights.emplace(target, create<OneNavigationEffect>(target, isNavigation, color));
    if (other) other->play();
}

void setPlaying(const Highlights& highlights, bool playing)
{
    // The loop runs over a copy, so the map may change meanwhile, and the copy's references keep
    // the highlights alive.
    for (const auto& [target, highlight] : Highlights(highlights)) {
        if (playing)
            highlight->play();
        else
            highlight->stop();
    }
}

} // namespace

void addEffect(DisplayObject* target, bool isNavigation, uint32_t color)
{
    add(dict(), clubDic(), target, isNavigation, color);
}

void addClubEffect(DisplayObject* target, bool isNavigation)
{
    add(clubDic(), dict(), target, isNavigation, 0);
}

void removeEffect(DisplayObject* target)
{
    for (auto* highlights : {&dict(), &clubDic()})
        if (const auto entry = highlights->extract(target)) entry.mapped()->removeEffect();
}

bool hasEffect(DisplayObject* target)
{
    return dict->contains(target) || clubDic->contains(target);
}

void stopAllEffects()
{
    setPlaying(dict(), false);
    stopClubEffects();
}

void startAllEffects()
{
    setPlaying(dict(), true);
    // Club highlights don't simply start with the others: this call plays or stops them by their
    // own condition.
    checkCanShowClubEffect();
}

void stopClubEffects()
{
    setPlaying(clubDic(), false);
}

void startClubEffects()
{
    setPlaying(clubDic(), true);
}

void checkCanShowClubEffect()
{
    // Waiting applicants count only for a player who may manage members. With 3 applicants, no
    // such right and no finished task, the club highlights stop.
    const bool applicantsWait = game().applyNum > 0 && game().selfPlayer->hasMemberManageRight();
    setPlaying(clubDic(), applicantsWait || game().clubTaskInfo->checkHasTaskFinish());
}

} // namespace NavigationEffect

std::unordered_map<Ref<Object>, Value>& ClubCommonEffectUtil::dict()
{
    // The keys are references, so an object lives at least as long as its entry.
    static PerGame<std::unordered_map<Ref<Object>, Value>> entries;
    return entries();
}
