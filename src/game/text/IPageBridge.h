#pragma once

#include "game/common/game.h"

// The page around the game; the launcher's login stands in for it in the native program.
class IPageBridge : public Object {
public:
    virtual void setup() = 0;
    // Whether closing the page asks first.
    virtual void setCloseState(bool ask) = 0;
    virtual void reload() = 0;
};
