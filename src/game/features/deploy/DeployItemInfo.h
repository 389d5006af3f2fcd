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

    // A record of that DeployEventType for an NPC, a dungeon, a gather point, a map or a module.
    static Ref<DeployItemInfo> make(int type, double target);
    // Texts of several records, joined by "|". An empty piece between two others is a record that does nothing.
    static std::vector<Ref<DeployItemInfo>> parseList(std::string_view text);
    // Quests write one record with "#" between its fields. The fourth is kept as text in `param`; a requirement's
    // target also reads it and the fifth as numbers.
    static Ref<DeployItemInfo> parseLinkEvent(std::string_view text);
    static Ref<DeployItemInfo> parseTargetEvent(std::string_view text);
};

using DeployList = std::vector<Ref<DeployItemInfo>>;
