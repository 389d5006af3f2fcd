#pragma once

#include "game/core/common/game.h"
#include "game/features/tower/FloorDrops.h"

// One floor of the mystery place. Its `otherDrop` contains neither experience nor tower coins.
struct MysteryPlaceTemplateInfo : Object, FloorDrops {
    void parseData(ByteReader& row);

    int floor = 0;
    int monsterId = 0;
    int needTowerFloor = 0; // floor of the challenge tower that must be passed first
    std::string description;
    int numCoin = 0;
};

// Floors are found by number. A second row for a floor is an error and ends the table.
namespace MysteryPlaceTemplate {

void setup(ByteReader& in);
MysteryPlaceTemplateInfo* getInfoByFloor(int floor);

} // namespace MysteryPlaceTemplate

// The tooltip service shows the tip of the entrance for an object of this type.
struct MysteryPlaceEntranceInfo : Object {};
