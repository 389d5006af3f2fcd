#pragma once

#include "game/core/common/game.h"

struct DropTemplateInfo;

// One floor of the mystery place.
struct MysteryPlaceTemplateInfo : Object {
    int floor = 0;
    int needTowerFloor = 0; // of the challenge tower, to be passed first
    std::string description;
    const DropTemplateInfo* itemTemplate = nullptr; // its rewards; may be none
    int numCoin = 0;
    int numCopper = 0;
};

// Asks the tooltip service for the tip of the entrance.
struct MysteryPlaceEntranceInfo : Object {};
