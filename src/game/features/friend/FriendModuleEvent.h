#pragma once

#include <string_view>

struct FriendModuleEvent {
    static constexpr std::string_view SHOW_IMPANEL = "showIMPannel";
    // {serverId, id, flag, nick, career, sex, level}. Flag 1: the player asks for it; 0: a message has come, and the
    // level is called lv.
    static constexpr std::string_view SHOW_CHATPANEL = "showChatPanel";
    static constexpr std::string_view SHOW_MOVE_PANEL = "showMovePanel"; // {gid, id}: the group and the friend
    static constexpr std::string_view MAX_CHAT_PANEL = "maxChatPanel";   // {serverId, id, career, sex, level, nick}
    static constexpr std::string_view MIN_ALL_CHAT_PANEL = "minAllChatPanel";
};
