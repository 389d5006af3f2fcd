#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Container.h"

// Fades to black, calls, and fades back.
class ModuleTransitionView : public Shape {
public:
    explicit ModuleTransitionView(Container& layer) : layer_(&layer) {}
    void init() override;

    // Begun again, it fades from where it stands; only the newest call runs.
    void start(std::function<void()> atBlack);
    void stop();

private:
    void step();

    Ref<Container> layer_;
    std::function<void()> atBlack_;
    bool fadingIn_ = true;
};
