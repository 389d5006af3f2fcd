#pragma once

#include "game/core/clock/ITick.h"
#include "runtime/display/DisplayObject.h"

class BaseLoadEffect;

namespace rt {
class Timeline;
class Tween;
} // namespace rt

struct ICommonEffect : virtual IDispose {
    virtual void play() = 0;
    virtual void stop() = 0;
};

// A glow that swells and fades around an object.
class GlowEffect : public Object, public ICommonEffect {
public:
    // Seconds for one pulse; further pulses, −1 for ever.
    GlowEffect(DisplayObject* target, double duration, int repeat, uint32_t color = 0xFFFF00, double strength = 2);
    ~GlowEffect() override;

    void play() override;
    // Back to the look from before.
    void stop() override;
    void dispose() override;

private:
    Weak<DisplayObject> target_;
    bool hadGlow_; // of its own, which the pulse then borrows
    bool shines_ = false;
    Ref<Timeline> timeLine_;
};

// Draws the eye to one object: by a glow, or by bobbing it over a frame effect. Plays as soon as it is made.
class OneNavigationEffect : public Object, public ITick {
public:
    // Colour 0 is gold.
    OneNavigationEffect(DisplayObject* target, bool isNavigation, uint32_t color = 0);
    ~OneNavigationEffect() override;
    void init() override { play(); }

    void play();
    void stop(bool resetTargetPos = true);
    bool playing() const { return playing_; }
    void removeEffect();
    void update(int times, double dt) override;

private:
    Ref<DisplayObject> target_;
    Ref<GlowEffect> glowEffect_;     // one of the two,
    Ref<BaseLoadEffect> baseEffect_; // until it is removed
    Ref<Tween> tween_;
    int restY_;
    int count_;
    bool up_ = true;
    bool playing_ = false;
};

// The highlights of the game: at most one general and one guild highlight for an object, which they hold until
// removeEffect().
namespace NavigationEffect {

void addEffect(DisplayObject* target, bool isNavigation = false, uint32_t color = 0);
void addClubEffect(DisplayObject* target, bool isNavigation = false);
// Of both kinds.
void removeEffect(DisplayObject* target);
bool hasEffect(DisplayObject* target);
void stopAllEffects();
void startAllEffects();
void stopClubEffects();
void startClubEffects();
// The guild's play while one of its tasks is finished, or applicants wait for a player who may answer them.
void checkCanShowClubEffect();

} // namespace NavigationEffect

namespace ClubCommonEffectUtil {

// For the modules' own books.
std::unordered_map<Ref<Object>, Value>& dict();

} // namespace ClubCommonEffectUtil
