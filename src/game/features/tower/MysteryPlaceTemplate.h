#pragma once

#include "game/core/common/game.h"
#include "game/features/tower/FloorDrops.h"

// One floor of the mystery place. Experience and tower coins aren't among its other drops.
struct MysteryPlaceTemplateInfo : Object, FloorDrops {
    void parseData(ByteReader& row);

    int floor = 0;
    int monsterId = 0;
    int needTowerFloor = 0; // of the challenge tower, to be passed first
    std::string description;
    int numCoin = 0;
};

// By floor; a second row of a floor ends the table.
namespace MysteryPlaceTemplate {

void setup(ByteReader& in);
MysteryPlaceTemplateInfo* getInfoByFloor(int floor);

} // namespace MysteryPlaceTemplate

// Asks the tooltip service for the tip of the entrance.
struct MysteryPlaceEntranceInfo : Object {};
