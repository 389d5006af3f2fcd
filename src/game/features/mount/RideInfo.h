#pragma once

#include "game/core/bus/DataEvent.h"

struct RideInfoUpdateEvent {
    static constexpr std::string_view CHANGE_PRACTISE_TIME = "changePractiseTime";
};

// A player's mount.
class RideInfo : public Model {};
