#pragma once

#include "game/core/common/types/EffectType.h"
#include "game/core/loader/PictureRef.h"
#include "game/world/effect/BaseEffect.h"

class OnceTicker;

// A frame effect that fetches its package when it is played. It begins when the package is loaded, which may be inside
// play(). Without a template, and when the load fails, it emits "complete" and waits for its owner's dispose(). But an
// effect that lasts for an hour or more waits until its package can be had.
class BaseLoadEffect : public BaseEffect {
public:
    static constexpr std::string_view LOAD_DATA_COMPLETE = "loadDataComplete";
    static constexpr std::string_view LOAD_ONE_TIME_COMPLETE = "loadOneTimeComplete";
    // Where the package lies: among the effects, or with a figure.
    enum LoadType : int { commonLoadType = 0, worldBossLoadType = 1 };

    explicit BaseLoadEffect(MovieRef info);

    int loadType = commonLoadType;

    // An effect that is played several times holds its package only once. The package of a battle effect stays loaded
    // until clear().
    void play(int clearType = EffectClearType::NORMAL_EFFECT, int priority = 1) override;
    // The effect may still be loading: then it begins when it is played again or added to the tick manager.
    void stop() override;
    // Call this after play(): the effect shows its last step and stands still.
    void gotoEndFrame();
    // Call this after play(): the effect runs once, keeps its last picture and emits LOAD_ONE_TIME_COMPLETE.
    void playOneTime();
    void doBodyEffectScaleX(bool mirrored);
    void clear() override;
    void dispose() override;

protected:
    // Either getDataComplete() or getDataError() answers each play(). Neither is called after dispose().
    virtual void getDataComplete(const Ref<PackageData>& data);
    virtual void getDataError();

    void setToPos() override;
    void checkEnd() override;

    // Asks for the package. `unseen` is for effects that can do without it: it is called when the package was never
    // loaded before.
    void request(const std::string& path, int priority, void (BaseLoadEffect::*unseen)() = nullptr);
    bool waiting() const { return waiting_; }
    // Returns whether the effect was stopped since the last play().
    bool isStopped() const;
    // Ends the wait for the package. A later answer doesn't count.
    virtual void endWait();

    bool isBaseScaleX_ = false; // mirrored
    PackageRef package_;

private:
    enum PlayType { NORMAL_PLAY, STOP_FRAME_TYPE, PLAY_ONE_TIME };

    void showLastStep();

    std::string filePath_;
    PlayType playType_ = NORMAL_PLAY;
    bool waiting_ = false;
    bool stopped_ = false;
    unsigned request_ = 0; // number of the last request
};

// A load effect that doesn't hold a battle up. If its package was never loaded, it gives up at once, and the package is
// fetched for the next time. On any other package it gives up after 750 ms, but not while it is stopped.
// It draws its frames on slow ticks, too, and follows move() on every tick.
class ImmediateEffect : public BaseLoadEffect {
public:
    explicit ImmediateEffect(MovieRef info);
    ~ImmediateEffect() override;

    void play(int clearType = EffectClearType::BATTLE_EFFECT, int priority = 3) override;
    void update(int times, double dt) override;

protected:
    // Called when the effect has given up, in place of getDataComplete() and getDataError(). Emits "complete".
    virtual void immediateCallback();
    void endWait() override;
    // Gives up in 750 ms. If the effect is stopped then, the time begins anew.
    void giveUpLater();

private:
    void timeOut();

    Ref<OnceTicker> ticker_;
};

// A load effect that also emits "loadComp" when its package is loaded.
class BaseLoadCallbackEffect : public BaseLoadEffect {
public:
    static constexpr std::string_view loadComplete = "loadComp";

    using BaseLoadEffect::BaseLoadEffect;

protected:
    void getDataComplete(const Ref<PackageData>& data) override;
};

// A load effect from the SceneEffectPoolManager, for icons and cells. Its owner calls playEffect(), not play().
class BaseSceneLoadEffect : public BaseLoadEffect {
public:
    explicit BaseSceneLoadEffect(MovieRef info);

    // An effect that has ended leaves the pool again.
    void playEffect(int priority = 1);
    // Calling this is a mistake. It only shows a message box that says so.
    void play(int clearType = EffectClearType::NORMAL_EFFECT, int priority = 1) override;
    // Returns the effect with its frames to the pool, which may give it to another owner.
    void dispose() override;
    // Called by the pool when the effect gets a new owner.
    void handOut();

private:
    const MovieRef movie_; // clear() forgets only info_
    bool handedBack_ = false;
};
