#pragma once

#include "game/core/bus/DataEvent.h"

// What the frame of the core needs of the room where a team gathers, for a dungeon or for the arena.
class ITeamRoom : public Model {
public:
    // 0 when in none.
    virtual int roomId() const = 0;
    // In a room that has members.
    virtual bool inTeam() const = 0;
    // The team's run has begun.
    virtual bool isStart() const = 0;
};
