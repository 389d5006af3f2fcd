#pragma once

#include "game/core/common/game.h"

#include <limits>

// One action that a link, a quest, a table or a tip can set off. Lists share their records; a record may run any number
// of times.
class DeployItemInfo : public Object {
public:
    static constexpr double notGiven = std::numeric_limits<double>::quiet_NaN();

    int type = 0;
    std::string descript;
    // Of the player named by a link.
    int fromLv = 0;
    bool fromSex = false;
    int fromCareer = 0;

    double param1 = notGiven;
    double param2 = notGiven;
    double param3 = notGiven;
    double param4 = notGiven;
    double param5 = notGiven;
    double param6 = notGiven;
    // Filled by code only.
    Value param;

    // Type, description and parameters, separated by "$".
    void parseData(std::string_view text);
};
