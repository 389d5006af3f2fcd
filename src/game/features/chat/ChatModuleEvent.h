#pragma once

#include <string_view>

struct ChatModuleEvent {
    static constexpr std::string_view ADD_ITEM = "addItem";
    static constexpr std::string_view ADD_RIDE = "addRide";
    static constexpr std::string_view APPEND_MESSAGE = "appendMessage";
    static constexpr std::string_view ADD_PLAYER_NOTICE = "addPlayerNotice";
    static constexpr std::string_view SHOW_DEBUG_MESSAGE = "SHOW_DEBUG_MESSAGE";
    static constexpr std::string_view SHOW_COLD_TIME = "SHOW_COLD_TIME";
    static constexpr std::string_view SHOW_EFFECT = "SHOW_EFFECT";
    static constexpr std::string_view SET_CHAT_SIZE_TYPE = "setChatSizeType";
};
