/*
 * Names the events about friends, groups, recent contacts and chat panels as text constants.
 * Sender and listener have to use the same text, so both should take it from here. The constants
 * are views of string literals, which last as long as the program, so they can be kept without
 * copying.
 */
#pragma once

#include <string_view>

// Events of ImPlayerList, of the contacts in it, and of players' records.
struct FriendEvent {
    // No two of the texts are equal, and a new one must differ from them all, or listeners
    // couldn't tell the two events apart by name.
    static constexpr std::string_view ADD_FRIEND = "add friend";
    static constexpr std::string_view DELETE_FRIEND = "delete friend";
    static constexpr std::string_view ADD_BLACK = "add black";
    static constexpr std::string_view DELETE_BLACK = "delete black";
    static constexpr std::string_view ADD_ENEMY = "add enemy";
    static constexpr std::string_view DELETE_ENEMY = "delete enemy";
    static constexpr std::string_view CHATINFO_UPDATE = "chatinfo update";
    static constexpr std::string_view ADD_GROUP = "add group";
    static constexpr std::string_view GROUP_RENAME = "group rename";
    static constexpr std::string_view DELETE_GROUP = "delete group";
    static constexpr std::string_view FRIEDN_GROUP_MOVE = "friend group move";
    static constexpr std::string_view SHOW_MOVE_PANEL = "show move panel";
    static constexpr std::string_view QUERY_RETURN = "query return";
    static constexpr std::string_view ONLINE_CHANGE = "online change";
    // The text can't be derived from the constant's name, here or in several other entries, and
    // the styles vary between spaces, capitals and underscores. Use the constant instead of typing
    // the text.
    static constexpr std::string_view SET_CHANGE = "set up change";
    static constexpr std::string_view REMOVE_CHHATPANEL = "remove chatpanel";
    static constexpr std::string_view ADD_STRANGER = "addStranger";
    static constexpr std::string_view REMOVE_STRANGER = "removeStranger";
    static constexpr std::string_view ADD_RECENR = "addRecent";
    static constexpr std::string_view REMOVE_RECENT = "removeRecent";
    static constexpr std::string_view SET_READ = "setRead";
    // A different event from ADD_RECENR, whose text is "addRecent". A listener to one doesn't
    // match the other.
    static constexpr std::string_view NEW_RECENT = "newRecent";
    static constexpr std::string_view CHAT_PLAYER_CHANGE = "chatPlayerChange";
    // Not the same event as REMOVE_CHHATPANEL, despite the similar name: the texts differ.
    static constexpr std::string_view DELETE_CHATPANEL = "deleteChatPanel";
    static constexpr std::string_view ADD_FACE = "addFace";
    static constexpr std::string_view CHANGE_ONLINE_NUMBER = "changeOnlineNum";
    static constexpr std::string_view CHANGE_MYFRIEND_LABEL = "changeFriendLabel";
    static constexpr std::string_view PLAYER_LEVEL_CHANGED = "player_level_changed";
    static constexpr std::string_view PLAYER_HONEY_CHANGED = "player_honey_changed";
    static constexpr std::string_view PLAYER_MARRY_CHANGED = "playerMarryChanged";
    static constexpr std::string_view FRIEND_UPDATE = "firendUpdate";
};
