#pragma once

#include "game/core/common/tables.h"
#include "game/core/module/modules.h"
#include "game/core/net/Handler.h"

// The demon hunt: a daily run against monsters of rising level, until a deadline. Its module plays it.

class FumozhenInfo : public Object {
public:
    int deadlineTime = 0; // server seconds
    int anima = 0;
    int curLevel = 0;
    int exp = 0;
};

struct DemonHuntTemplateInfo {
    void parseData(ByteReader& row);

    int monsLv = 0;
    int rewardDropID = 0;
    int rewardAddiTime = 0; // time won by defeating one
};

// Keyed by the monsters' level. Of two rows with one level the later one counts.
namespace DemonHuntTemplateList {

void setup(ByteReader& in);
const Table<int, DemonHuntTemplateInfo>& dict();
const DemonHuntTemplateInfo* getInfoByLv(int lv);

} // namespace DemonHuntTemplateList

struct EnterFumozhenHandler : Handler<ProtocolType::PP_DEMON_HUNT_ENTER> {
    EnterFumozhenHandler();

    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;

private:
    HandOver<int> needCountDownTip_;
};

struct LeaveFumozhenHandler : Handler<ProtocolType::PP_DEMON_HUNT_LEAVE> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};
