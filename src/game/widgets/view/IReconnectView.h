#pragma once

#include "game/core/common/game.h"

// The veil over the game while the connection is down.
class IReconnectView : public Object {
public:
    virtual void show() = 0;
    virtual void hide() = 0;
};
