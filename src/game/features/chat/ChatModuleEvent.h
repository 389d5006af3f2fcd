#pragma once

#include <string_view>

struct ChatModuleEvent {
    static constexpr std::string_view ADD_ITEM = "addItem";                  // the ItemInfo to show in a line
    static constexpr std::string_view ADD_RIDE = "addRide";                  // the RideShowInfo to show in a line
    static constexpr std::string_view APPEND_MESSAGE = "appendMessage";      // the ChatItemInfo
    static constexpr std::string_view ADD_PLAYER_NOTICE = "addPlayerNotice"; // the text
    static constexpr std::string_view SHOW_DEBUG_MESSAGE = "SHOW_DEBUG_MESSAGE";
    static constexpr std::string_view SHOW_COLD_TIME = "SHOW_COLD_TIME"; // the MessageType of the player's line
    static constexpr std::string_view SHOW_EFFECT = "SHOW_EFFECT";       // a MessageType
    static constexpr std::string_view SET_CHAT_SIZE_TYPE = "setChatSizeType";
};
