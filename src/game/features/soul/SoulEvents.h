#pragma once

#include "game/core/bus/DataEvent.h"

// An event of the soul models. `name` tells what has changed.
class SoulDataEvent : public DataEvent {
public:
    static constexpr std::string_view SOUL_INFO_CHANGED = "SoulDataEvent_SoulInfoChanged";
    static constexpr std::string_view SOUL_BAG_INFO_CHANGED = "SoulDataEvent_SoulBagInfoChanged";

    SoulDataEvent(EventType type, std::string_view name, Value oldVal, Value newVal)
        : DataEvent(type), name(name), oldVal(std::move(oldVal)), newVal(std::move(newVal))
    {
    }

    const std::string name;
    const Value oldVal;
    const Value newVal;
};

// Events on bus::soul(). The comments tell what they carry.
struct SoulModuleEvent {
    // [{currentImmortalID, pos, soulID, nextImmortalID}]. After catching many souls with one click, each entry also has
    // isOneKeyCatch, and the last one a message, which may be none.
    static constexpr std::string_view CATCH_SOULS = "SoulModuleEvent_CatchSouls";
    // [{pos, copper}]
    static constexpr std::string_view SELL_SOULS = "SoulModuleEvent_SellSouls";
    // {pos_1, nextImmortalID}
    static constexpr std::string_view CONJURE_IMMORTAL = "SoulModuleEvent_ConjureImmrotal";
    // [pos]
    static constexpr std::string_view PICKUP_SOULS = "SoulModuleEvent_PickupSouls";
    // {removedList: [pos], addedList: [{pos, soulID}]}
    static constexpr std::string_view UPDATE_CATCH_LIST = "SoulModuleEvent_UpdateCatchList";
    // {bagRemovedList: [pos], bagUpdateList: [SoulBagSlotInfo], equipRemovedList: [{posType, ownerID, pos}],
    // equipUpdateList: [SoulEquipSlotInfo]}
    static constexpr std::string_view UPDATE_BAG_SOUL_LIST = "SoulModuleEvent_UpdateBagSoulList";
    // SoulHighSpeedVo
    static constexpr std::string_view HIGH_SPEED_HUNT = "HighSpeedSoulHunt";
};
