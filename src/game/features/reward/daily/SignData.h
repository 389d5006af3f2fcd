#pragma once

#include "game/core/common/game.h"

#include <map>

class PackageIn;

// The player's sign-ins.
namespace SignData {

struct Award {
    int id = 0;
    int state = 0;
};

void init(PackageIn& in);
const std::vector<Date>& days();
const std::vector<Award>& awards();
// Calendar months from the earliest sign-in to now, both counted. It never falls.
int month();
// Whether one of them was today.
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
// Whether a list has come.
bool isInit();
// Those with times left first, each group in its order.
const std::vector<ActivityRegainItem>& list();
const ActivityRegainItem* getRegainItemBySystemId(int systemId);
bool hasRegainAward();

// The module's; the first value that isn't 0 stays.
uint32_t gameInitTime();
void setGameInitTime(uint32_t time);

} // namespace ActivityRegainInfo
