#pragma once

#include <string_view>

struct FriendModuleEvent {
    static constexpr std::string_view SHOW_IMPANEL = "showIMPannel";
    // Data: {serverId, id, flag, nick, career, sex, level}. The flag is 1 when the player asks for the panel. It is 0
    // when a message has come; then the level is called lv.
    static constexpr std::string_view SHOW_CHATPANEL = "showChatPanel";
    static constexpr std::string_view SHOW_MOVE_PANEL = "showMovePanel"; // {gid, id}: the group and the friend
    static constexpr std::string_view MAX_CHAT_PANEL = "maxChatPanel";   // {serverId, id, career, sex, level, nick}
    static constexpr std::string_view MIN_ALL_CHAT_PANEL = "minAllChatPanel";
};
