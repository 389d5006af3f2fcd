#pragma once

#include "game/core/bus/DataEvent.h"

// What the frame of the core needs of the player's contacts.
class IImPlayerList : public Model {
public:
    // 1 is online. Nothing happens for somebody who is no contact.
    virtual void changeState(int64_t userId, int state) = 0;
};
