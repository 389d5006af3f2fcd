/*
 * Declares how the maker of drawn figures receives the loaders, paths and ticks.
 */
#pragma once

#include "game/common/game.h"

class ILoaderApi;
class IPathManager;
class ITickManager;

// Makes the drawn figures.
class ICharacterManager : public Object {
public:
    virtual void setup(ILoaderApi* loaders, IPathManager* paths, ITickManager* ticks) = 0;
};
