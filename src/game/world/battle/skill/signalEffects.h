#pragma once

#include "game/core/common/types/EffectType.h"
#include "game/world/effect/BaseLoadEffect.h"

// Frame effects of a battle that announce a moment with the event "change".

// Plays up to the pause frame, holds it for one tick more than `phaseFrame`, and plays on. It holds once for each
// play().
class PausePhaseEffect : public BaseLoadCallbackEffect {
public:
    static constexpr std::string_view NORMAL = "NORMAL";
    static constexpr std::string_view PAUSE = "PAUSE"; // told when the hold begins
    static constexpr std::string_view PHASE = "PHASE"; // told after the hold, if the phase has a length

    explicit PausePhaseEffect(MovieRef movie, int pauseFrame = 12, int phaseFrame = 20)
        : BaseLoadCallbackEffect(std::move(movie)), pauseFrame_(pauseFrame), phaseFrame_(std::max(phaseFrame, 0))
    {
    }

    std::string_view state() const { return state_; }
    // The largest width and height among the frames; 0 until they are loaded.
    double effectWidth() const { return size_.x; }
    double effectHeight() const { return size_.y; }

    void play(int clearType = EffectClearType::BATTLE_EFFECT, int priority = 3) override;
    void update(int times, double dt) override;

protected:
    void getDataComplete(const Ref<PackageData>& data) override;

private:
    void enter(std::string_view state);

    int pauseFrame_;
    int phaseFrame_;
    int held_ = 0;
    std::string_view state_ = NORMAL;
    Point size_;
};

// Announces once that it has reached a frame. When the effect is skipped, it does so at once.
class FrameCallbackEffect : public ImmediateEffect {
public:
    FrameCallbackEffect(MovieRef movie, int frame) : ImmediateEffect(std::move(movie)), signalFrame_(frame) {}

    void play(int clearType = EffectClearType::BATTLE_EFFECT, int priority = 3) override;
    void update(int times, double dt) override;
    void dispose() override;

protected:
    void immediateCallback() override;

private:
    void signal(bool reached);

    int signalFrame_;
    bool due_ = true;
    bool ended_ = false;
};
