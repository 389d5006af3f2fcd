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
    // `duration` is the time of one pulse in seconds. `repeat` is the number of further pulses; −1 stands for ever.
    GlowEffect(DisplayObject* target, double duration, int repeat, uint32_t color = 0xFFFF00, double strength = 2);
    ~GlowEffect() override;

    void play() override;
    // Gives the object the look back that it had before.
    void stop() override;
    void dispose() override;

private:
    Weak<DisplayObject> target_;
    bool hadGlow_; // the object has a glow of its own, which the pulse changes
    bool shines_ = false;
    Ref<Timeline> timeLine_;
};

// Draws the eye to one object: by a glow, or by bobbing it over a frame effect. Plays as soon as it is made.
class OneNavigationEffect : public Object, public ITick {
public:
    // A `color` of 0 stands for gold.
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
    Ref<GlowEffect> glowEffect_;     // none for a frame effect
    Ref<BaseLoadEffect> baseEffect_; // none for a glow
    Ref<Tween> tween_;
    int restY_;
    int count_;
    bool up_ = true;
    bool playing_ = false;
};

// The highlights of the game. An object has at most one general and one guild highlight. Highlights keep their objects
// alive until removeEffect().
namespace NavigationEffect {

void addEffect(DisplayObject* target, bool isNavigation = false, uint32_t color = 0);
void addClubEffect(DisplayObject* target, bool isNavigation = false);
// Removes the object's highlights of both kinds.
void removeEffect(DisplayObject* target);
bool hasEffect(DisplayObject* target);
void stopAllEffects();
void startAllEffects();
void stopClubEffects();
void startClubEffects();
// Plays the guild highlights while one of the guild's tasks is finished, or while applicants wait for a player who may
// answer them. Otherwise stops them.
void checkCanShowClubEffect();

} // namespace NavigationEffect

namespace ClubCommonEffectUtil {

// Entries that modules keep for their own use.
std::unordered_map<Ref<Object>, Value>& dict();

} // namespace ClubCommonEffectUtil
