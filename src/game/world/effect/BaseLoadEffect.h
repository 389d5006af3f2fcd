#pragma once

#include "game/core/common/types/EffectType.h"
#include "game/core/loader/PictureRef.h"
#include "game/world/effect/BaseEffect.h"

class OnceTicker;

// A frame effect that fetches its package when it is played, and begins when that is in, which may be inside play().
// Without a template, and when the load fails, it sends "complete" and waits for its owner's dispose().
class BaseLoadEffect : public BaseEffect {
public:
    static constexpr std::string_view LOAD_DATA_COMPLETE = "loadDataComplete";
    static constexpr std::string_view LOAD_ONE_TIME_COMPLETE = "loadOneTimeComplete";
    // Where the package lies: among the effects, or with a figure.
    enum LoadType : int { commonLoadType = 0, worldBossLoadType = 1 };

    explicit BaseLoadEffect(MovieRef info);

    int loadType = commonLoadType;

    // However often it is played, it holds its package once. That of a battle effect stays loaded until clear().
    void play(int clearType = EffectClearType::NORMAL_EFFECT, int priority = 1) override;
    // Also while it loads: it then begins when it is played again, or put on the frame clock.
    void stop() override;
    // After play(): shows the last step and stands still.
    void gotoEndFrame();
    // After play(): once through, then it keeps its picture and sends LOAD_ONE_TIME_COMPLETE.
    void playOneTime();
    void doBodyEffectScaleX(bool mirrored);
    void clear() override;
    void dispose() override;

protected:
    // One of the two answers each play(), and none comes after dispose().
    virtual void getDataComplete(const Ref<PackageData>& data);
    virtual void getDataError();

    void setToPos() override;
    void checkEnd() override;

    // `unseen` is for who can do without: it is the answer when the package was never loaded before.
    void request(const std::string& path, int priority, void (BaseLoadEffect::*unseen)() = nullptr);
    bool waiting() const { return waiting_; }
    // Since the last play().
    bool isStopped() const;
    // No answer counts from here on.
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
    unsigned request_ = 0; // number of the last one
};

// A load effect that doesn't hold a battle up: it gives up at once on a package that was never loaded, which is then
// fetched for the next time, and after 750 ms on any other, but not while it is stopped. It sheds no load, and follows
// move() on every tick.
class ImmediateEffect : public BaseLoadEffect {
public:
    explicit ImmediateEffect(MovieRef info);
    ~ImmediateEffect() override;

    void play(int clearType = EffectClearType::BATTLE_EFFECT, int priority = 3) override;
    void update(int times, double dt) override;

protected:
    // It has given up; sends "complete". Comes in place of getDataComplete() and getDataError().
    virtual void immediateCallback();
    void endWait() override;
    // In 750 ms, unless it is stopped then.
    void giveUpLater();

private:
    void timeOut();

    Ref<OnceTicker> ticker_;
};

// Also sends "loadComp" when its package is in.
class BaseLoadCallbackEffect : public BaseLoadEffect {
public:
    static constexpr std::string_view loadComplete = "loadComp";

    using BaseLoadEffect::BaseLoadEffect;

protected:
    void getDataComplete(const Ref<PackageData>& data) override;
};

// A load effect out of the SceneEffectPoolManager, for icons and cells.
class BaseSceneLoadEffect : public BaseLoadEffect {
public:
    explicit BaseSceneLoadEffect(MovieRef info);

    void playEffect(int priority = 1);
    // A mistake: tells so in a message box.
    void play(int clearType = EffectClearType::NORMAL_EFFECT, int priority = 1) override;
    // Goes back to the pool with its frames: let go of it, it may be somebody else's next.
    void dispose() override;
    // For the pool: it has a new owner.
    void handOut();

private:
    bool handedBack_ = false;
};
