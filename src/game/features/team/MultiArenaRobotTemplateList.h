#pragma once

#include "game/core/common/game.h"

// Who fills a free place in the arena for teams.
struct MultiArenaRobotTemplateInfo {
    int templateId = 0;
    std::string name;
    int cloth = 0;
    int weapon = 0;
    int sex = 0;
    int carrer = 0;
};

// By id; a later row replaces.
namespace MultiArenaRobotTemplateList {

void setup(ByteReader& in);
const MultiArenaRobotTemplateInfo* getRobotInfo(int robotId);

} // namespace MultiArenaRobotTemplateList
