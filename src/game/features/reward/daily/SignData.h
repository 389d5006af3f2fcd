#pragma once

#include "game/core/common/game.h"

#include <map>

class PackageIn;

namespace SignData {

struct Award {
    int id = 0;
    int state = 0;
};

void init(PackageIn& in);
const std::vector<Date>& days();
const std::vector<Award>& awards();
// Counts the calendar months from the earliest sign-in to now, both included. The number never falls.
int month();
// Tells whether the player has signed in today.
bool Today();

} // namespace SignData

// A daily activity that the player has missed, and may make up for.
struct ActivityRegainItem {
    int systemId = 0;
    int seq = 0;
    int count = 0; // times left
    int regainYubao = 0;
    int regainFreePercent = 0;
    std::map<int, int> awards; // amount by item template
};

namespace ActivityRegainInfo {

void parseData(PackageIn& in);
// Tells whether the server has sent a list.
bool isInit();
// Returns the activities that have times left first. Both groups are sorted by `seq`.
const std::vector<ActivityRegainItem>& list();
const ActivityRegainItem* getRegainItemBySystemId(int systemId);
bool hasRegainAward();

// Used by the module only. The first value other than 0 is kept.
uint32_t gameInitTime();
void setGameInitTime(uint32_t time);

} // namespace ActivityRegainInfo
