#pragma once

#include "game/core/common/game.h"

// Reads the markup of messages: tokens in braces.
class IMessageMarkup : public Object {
public:
    // What the player reads of it.
    virtual std::string displayText(std::string_view message) = 0;
};
