#pragma once

#include <string_view>

struct ChatInfoUpdateEvent {
    // Emitted by ChatInfoII.
    static constexpr std::string_view ADD_MESSAGE = "addMessage"; // {add, remove}
    static constexpr std::string_view CHANNEL_CHANGE = "channelChange";
    static constexpr std::string_view SPEAKERPANEL_UPDATE = "speakerPanelUpdate"; // the line
    static constexpr std::string_view ADD_GROUP_CHATINFO = "addGroupChatInfo";

    // For the packet log. The data is a list of the line, the fields and the code.
    static constexpr std::string_view ADD_DEBUG_MESSAGE = "ADD_DEBUG_MESSAGE";
    static constexpr std::string_view ADD_PINGBI_CMD = "ADD_PINGBI_CMD";
};
