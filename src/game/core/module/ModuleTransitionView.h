#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Container.h"

// Fades the screen to black, calls a function, and fades back.
class ModuleTransitionView : public Shape {
public:
    explicit ModuleTransitionView(Container& layer) : layer_(&layer) {}
    void init() override;

    // A start during a fade goes on from the present darkness. If the earlier function hasn't been called yet, it is
    // dropped.
    void start(std::function<void()> atBlack);
    void stop();

private:
    void step();

    Ref<Container> layer_;
    std::function<void()> atBlack_;
    bool fadingIn_ = true;
};
