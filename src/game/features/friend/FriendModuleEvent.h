#pragma once

#include <string_view>

struct FriendModuleEvent {
    static constexpr std::string_view SHOW_IMPANEL = "showIMPannel";
    static constexpr std::string_view SHOW_CHATPANEL = "showChatPanel";
    static constexpr std::string_view SHOW_MOVE_PANEL = "showMovePanel";
    static constexpr std::string_view MAX_CHAT_PANEL = "maxChatPanel";
    static constexpr std::string_view MIN_ALL_CHAT_PANEL = "minAllChatPanel";
};
