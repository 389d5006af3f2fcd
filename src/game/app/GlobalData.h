#pragma once

#include "game/app/ModelSlot.h"
#include "game/common/game.h"

#include <limits>

class DebugInfo;
class ISelfPlayer;
class ITeamRoom;
class SettingList;
class SystemDateInfo;

// The values and the models of the running game. A value without a rule is a plain member. A feature adds its model
// here as a slot, and makes it from its door.
class GlobalData : public Object {
public:
    // --- Login and start ---
    std::string tmpIp;
    int tmpPort = 0;
    std::string bgpIp;
    int bgpPort = 0;
    bool isVisitor = false;
    bool isFirstLogin = false;
    int clientType = 0; // 1 desktop launcher, 2 game box
    std::string platform;
    Ref<Record> platParams = record();
    std::string tmpUserName;
    int64_t tmpId = 0;
    std::string tmpSite;
    std::string tmpSign;
    std::string tmpTime;
    std::string tmpCM = "1";
    bool useCache = false;
    int version = 1000;
    int clientVersion = 1;

    // --- Scene and battle ---
    bool isInBattleScene = false;
    int curDupId = -1;
    int plotId = -1;

    // --- Models ---
    LazySlot<DebugInfo> debugInfo;
    ModelSlot<SystemDateInfo> systemDate;
    LazySlot<SettingList> setting;
    ModelSlot<ISelfPlayer> selfPlayer;
    ModelSlot<ITeamRoom> multiDupTeamData;
    ModelSlot<ITeamRoom> multiAthTeamData;
};

GlobalData& game();
