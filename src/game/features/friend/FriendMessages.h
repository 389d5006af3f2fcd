#pragma once

#include "game/core/net/Handler.h"

// --- The lists ---

struct FriendGetListSocketHandler : Handler<ProtocolType::FRIEND_GET_LIST> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// Makes somebody a friend, or blacklists them.
struct FriendUpdateSocketHandler : Handler<ProtocolType::FRIEND_UPDATE> {
    // `nick` may begin with the player's server, as in "[12]Ann"; no server is sent. A full list refuses with a notice.
    static void sendAddFriend(int serverId, std::string_view nick, bool isFriend);
    void handlePackage(PackageIn& in) override;
};

// Removes players from all lists.
struct FriendDeleteSocketHandler : Handler<ProtocolType::FRIEND_DELETE> {
    static void sendDelete(const std::vector<int64_t>& userIds);
    void handlePackage(PackageIn& in) override;
};

// Asks the player first, unless the player has ticked not to be asked again.
struct FriendBlackListSocketHandler {
    // Always asks a second time about a friend with whom the player has intimacy.
    static void addBlackList(const std::string& nick);
    static void removeBlackList(std::string_view nick, int64_t userId);
};

// Somebody wants to be the player's friend; the notification bar takes the request.
struct FriendResponseSocketHandler : Handler<ProtocolType::FRIEND_RESPONSE> {
    // The server takes no answer under this code: see FriendAcceptSocketHandler.
    static void sendAddRespose() {}
    void handlePackage(PackageIn& in) override;
};

struct FriendAcceptSocketHandler : Handler<ProtocolType::FRIEND_ACCEPT> {
    static void sendAccept(int64_t requesterId, bool accept) { sendPacket(code, requesterId, accept); }
};

// Looks a player up by name.
struct QueryFriendInfoSocketHandler : Handler<ProtocolType::QUERY_FRIEND_INFO> {
    static void sendQuery(int serverId, std::string_view nick) { sendPacket(code, i16(serverId), nick); }
    void handlePackage(PackageIn& in) override;
};

// --- News of a contact ---

struct FriendStateSocketHandler : Handler<ProtocolType::FRIEND_ONLINE_STATE> {
    void handlePackage(PackageIn& in) override;
};

struct FriendUpdateHoneyHandler : Handler<ProtocolType::PP_FRIEND_UPDATE_HONEY> {
    void handlePackage(PackageIn& in) override;
};

struct FriendUpdateMarryStateHandler : Handler<ProtocolType::PP_FRIEND_UPDATE_MARRY_STATE> {
    void handlePackage(PackageIn& in) override;
};

// --- Groups ---

// Renames a group. When no group has the id, the server makes a new one.
struct FriendGroupUpdateSocketHandler : Handler<ProtocolType::FRIEND_GROUP_UPDATE> {
    static void sendUpate(int64_t groupId, std::string_view name) { sendPacket(code, groupId, name); }
    void handlePackage(PackageIn& in) override;
};

struct FriendGroupDeleteSocketHandler : Handler<ProtocolType::FRIEND_GROUP_DELETE> {
    static void sendDelete(int64_t groupId) { sendPacket(code, groupId); }
    void handlePackage(PackageIn& in) override;
};

struct FriendGroupMoveSocketHandler : Handler<ProtocolType::FRIEND_GROUP_MOVE> {
    static void sendMove(int64_t fromGroupId, int64_t toGroupId, int64_t userId)
    {
        sendPacket(code, fromGroupId, toGroupId, userId);
    }
    void handlePackage(PackageIn& in) override;
};

// --- Recommendations and wishes ---

struct FriendRecommendSocketHandler : Handler<ProtocolType::FRIEND_RECOMMEND> {
    void handlePackage(PackageIn& in) override;
};

struct FriendSendWishSocketHandler : Handler<ProtocolType::FRIEND_SENDWISH> {
    static void sendWish(std::string_view nick, std::string_view wish, int level)
    {
        sendPacket(code, nick, wish, level);
    }
    void handlePackage(PackageIn& in) override;
};

struct FriendGetWishSocketHandler : Handler<ProtocolType::FRIEND_GETRECEIVE> {
    static void sendGetReceiveWish(std::string_view nick, int level) { sendPacket(code, nick, level); }
    void handlePackage(PackageIn& in) override;
};

// The friends module reads these replies.
struct FriendCanWishSocketHandler : Handler<ProtocolType::FRIEND_CANWISH> {};
struct FriendRecieveWishSocketHandler : Handler<ProtocolType::FRIEND_RECEIVE> {};

// --- Why an addition has failed ---

namespace ImSysMessageType {

// "" for an unknown code.
std::string getMessageByType(int type);

} // namespace ImSysMessageType

// Adds the reason to the scene's event list. Modules that want this register the handler; the core doesn't.
struct FriendSysMessageSocketHandler : Handler<ProtocolType::FRIEND_SYS_MESSAGE> {
    void handlePackage(PackageIn& in) override;
};
