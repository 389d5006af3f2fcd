#pragma once

#include "game/core/bus/DataEvent.h"

// What the frame of the core needs of the player's guild.
class IClubMainInfo : public Model {
public:
    static constexpr std::string_view SET_ACTIVITY_TIP = "setActivityTip";

    int advertiseNum = 0; // advertisements sent today

    void dispatchAcitityTipEvt() { emit(SET_ACTIVITY_TIP); }
};
