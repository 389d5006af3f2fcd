#pragma once

#include <string_view>

// On bus::arena().
struct JJCModuleEvent {
    static constexpr std::string_view UPDATE_JJC_GETREWARD_TIME = "updateJJCgetRewardTime";
    static constexpr std::string_view ENTER_JJC = "enterJJC";               // a new state that doesn't open the arena
    static constexpr std::string_view UPDATE_JJC_TIIMES = "updateJJCTimes"; // data: the challenges bought
    static constexpr std::string_view CLEAR_JJC_CD = "clearJJCCD";
};
