#pragma once

#include "game/core/common/game.h"

// A robot that fills a free place in the arena for teams.
struct MultiArenaRobotTemplateInfo {
    int templateId = 0;
    std::string name;
    int cloth = 0;
    int weapon = 0;
    int sex = 0;
    int carrer = 0;
};

// Robots are found by id. Of two rows with one id the later one counts.
namespace MultiArenaRobotTemplateList {

void setup(ByteReader& in);
const MultiArenaRobotTemplateInfo* getRobotInfo(int robotId);

} // namespace MultiArenaRobotTemplateList
