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
    // These describe the player whom a link names.
    int fromLv = 0;
    bool fromSex = false;
    int fromCareer = 0;

    double param1 = notGiven;
    double param2 = notGiven;
    double param3 = notGiven;
    double param4 = notGiven;
    double param5 = notGiven;
    double param6 = notGiven;
    // parseData() leaves this one empty.
    Value param;

    // Reads type, description and parameters, which are separated by "$".
    void parseData(std::string_view text);

    // Makes a record of a DeployEventType. `target` is the id of an NPC, a dungeon, a gather point, a map or a module.
    static Ref<DeployItemInfo> make(int type, double target);
    // Reads several records, which are separated by "|". An empty piece between two others gives a record that does
    // nothing.
    static std::vector<Ref<DeployItemInfo>> parseList(std::string_view text);
    // These read the single record of a quest, which has "#" between its fields, and keep the fourth field as text in
    // `param`. parseTargetEvent(), for a requirement's target, also reads the fourth and the fifth field as numbers.
    static Ref<DeployItemInfo> parseLinkEvent(std::string_view text);
    static Ref<DeployItemInfo> parseTargetEvent(std::string_view text);
};

using DeployList = std::vector<Ref<DeployItemInfo>>;
