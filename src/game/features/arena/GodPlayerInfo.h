#pragma once

#include "game/features/player/FigurePlayerInfo.h"

// A player in the lists of the heaven tournament.
class GodPlayerInfo : public FigurePlayerInfo {
public:
    // The server in brackets, after the operator when several take part.
    std::string platServerStr() const;

    int rank = 0; // the place foretold, in a prophecy
    // The module's own.
    int teamFight = 0;
    int extra = 0;
    bool isSameServer = true;
};
