#pragma once

#include "game/core/common/game.h"

// The page around the game; the launcher's login stands in for it in the native program.
class IPageBridge : public Object {
public:
    virtual void setup() = 0;
    // Whether closing the page asks first.
    virtual void setCloseState(bool ask) = 0;
    virtual void reload() = 0;
    // Opens an address, in the game's own window or in a new one.
    virtual void gotoPage(std::string_view address, bool self = false) = 0;
    // The operator's page, for this player and server.
    virtual void gotoOffical(bool self = false) = 0;
};
