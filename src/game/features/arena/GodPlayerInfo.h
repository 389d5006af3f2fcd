#pragma once

#include "game/features/player/FigurePlayerInfo.h"

// A player in the lists of the heaven tournament.
class GodPlayerInfo : public FigurePlayerInfo {
public:
    // Returns the server in brackets, preceded by the operator when several operators take part.
    std::string platServerStr() const;

    int rank = 0; // in a bet, the place on which the player is put
    // Used only by the module.
    int teamFight = 0;
    int extra = 0;
    bool isSameServer = true;
};
