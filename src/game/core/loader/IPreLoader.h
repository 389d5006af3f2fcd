#pragma once

#include "game/core/common/game.h"

// Loads ahead what the preload table lists.
class IPreLoader : public Object {
public:
    // Calls progress(loaded, total) on the way and `complete` at the end. Both may run before this call returns.
    virtual void enterGameLoader(std::function<void(double, double)> progress, std::function<void()> complete) = 0;
    virtual void loadMapDataComplete() = 0;
};
