/*
 * Declares the setup step that hands a figure maker its loaders, paths and ticks.
 */
#pragma once

#include "game/core/common/game.h"

class ILoaderApi;
class PathManager;
class ITickManager;

// Makes the drawn figures.
class ICharacterManager : public Object {
public:
    virtual void setup(ILoaderApi* loaders, PathManager* paths, ITickManager* ticks) = 0;
};
