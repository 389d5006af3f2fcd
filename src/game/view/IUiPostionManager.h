#pragma once

#include "game/common/game.h"

// Positions of controls, as art packages store them.
class IUiPostionManager : public Object {
public:
    // Reads those that the package of that name carries, then calls.
    virtual void parserUiPos(std::string_view package, std::function<void()> done) = 0;
};
