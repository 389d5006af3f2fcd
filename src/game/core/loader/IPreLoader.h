#pragma once

#include "game/core/common/game.h"

// Loads ahead what the preload table lists.
class IPreLoader : public Object {
public:
    // progress(loaded, total); both calls may come inside this one.
    virtual void enterGameLoader(std::function<void(double, double)> progress, std::function<void()> complete) = 0;
    virtual void loadMapDataComplete() = 0;
};
