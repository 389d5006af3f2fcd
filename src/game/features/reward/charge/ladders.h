#pragma once

#include "game/core/bus/DataEvent.h"

#include <map>
#include <optional>

// Events about rewards for ingots that were topped up or spent. Each struct is named after its channel of the bus.

struct AccChargeModuleEvent {
    static constexpr std::string_view UPDATE_ACC = "update_acc";
};

struct AccConsumeModuleEvent {
    static constexpr std::string_view UPDATE_ACC_CONSUME = "update_acc_consume"; // carries the ingots spent
};

struct FirstChargeModuleEvent {
    static constexpr std::string_view STATE_UPDATE = "state_update"; // {type}: the state plus 1
};

// A ladder of rewards. The server decides the state of each step.
class ChargeInfoBase : public Model {
public:
    enum : int { CAN_GET = 0, HAS_GET = 1, NOT_FIT = 2 };

    struct Step {
        int state = NOT_FIT;
        int dropId = 0;
        int needYuanBao = 0;
        std::optional<int> value; // the daily ladders have none
    };

    // Returns true if the activity runs and the rewards of all steps are claimed.
    bool getAll() const;
    void clear();

    std::map<int, Step> awardDic; // a message adds and replaces steps, and removes none
    int accCount = 0;             // ingots so far
    int nextIndex = 1;            // the step to reach next
    int isOpen = 0;               // 1 while the activity runs
};

class AccChargeInfo : public ChargeInfoBase {
public:
    int bonusType = 0;
};

class ConsumeGiftInfo : public ChargeInfoBase {
public:
    int bonusType = 0;
    int yuanbaoConsumed = 0; // used by the module only
};

class EverydayAccInfo : public ChargeInfoBase {};

class EverydayGiftInfo : public ChargeInfoBase {
public:
    EverydayGiftInfo() { nextIndex = 0; }
};

// No message fills this ladder: the module works its steps out from AccConsumeAwardList.
class AccConsumeInfo : public ChargeInfoBase {
public:
    Date closeDate = Date::now();
    int yuanbaoConsumed = 0;
};

// The day's only offer for a top-up.
class EverydayChargeInfo : public Model {
public:
    static constexpr int taken = 2; // state of an offer that has been taken

    int curValue = 0;
    int maxValue = 0;
    int dropId = 0;
    int state = 0;
};

// The state of one pack of the top-up feedback. The icon and the event carry a list of these.
class FeedbackPackInfo : public Object {
public:
    Value property(std::string_view name) const override;

    int index = 0;
    int times = 0;
};
