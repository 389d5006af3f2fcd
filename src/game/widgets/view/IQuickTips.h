#pragma once

#include "game/core/common/game.h"

// Notices that float up and are gone.
class IQuickTips : public Object {
public:
    virtual void show(std::string_view html) = 0;
};
