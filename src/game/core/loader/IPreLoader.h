#pragma once

#include "game/core/common/game.h"

// Loads the files of the preload table before they are needed.
class IPreLoader : public Object {
public:
    // Calls progress(loaded, total) on the way and `complete` at the end. Both may run before this call returns.
    virtual void enterGameLoader(std::function<void(double, double)> progress, std::function<void()> complete) = 0;
    // Called when a map has been loaded. Loads the files that the table lists for this map.
    virtual void loadMapDataComplete() = 0;
};
