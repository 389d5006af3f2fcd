#pragma once

#include <string_view>

// Events on bus::arena().
struct JJCModuleEvent {
    static constexpr std::string_view UPDATE_JJC_GETREWARD_TIME = "updateJJCgetRewardTime";
    static constexpr std::string_view ENTER_JJC = "enterJJC"; // a new state came that doesn't open the arena
    static constexpr std::string_view UPDATE_JJC_TIIMES = "updateJJCTimes"; // data: how many challenges were bought
    static constexpr std::string_view CLEAR_JJC_CD = "clearJJCCD";
};
