#pragma once

#include "game/features/friend/ImPlayerInfo.h"

#include <map>

// One of the player's own groups of friends.
class GroupItemInfo : public Object {
public:
    GroupItemInfo(int64_t id, std::string name) : gId(id), gName(std::move(name)) {}

    int64_t gId;
    std::string gName;
};

// The player's contacts. The list emits a FriendEvent for each change.
class ImPlayerList : public Model {
public:
    using Contact = Ref<ImPlayerInfo>;
    using Contacts = std::map<int64_t, Contact>; // by user id

    void init() override;

    bool hasGetData = false; // the list has come from the server
    Contacts friends;
    Contacts blacks;
    Contacts recents; // partners of private chats; a friend's record is the one in `friends`
    std::vector<Ref<GroupItemInfo>> groups;

    // Adds the sent groups and contacts to the held ones and announces nothing. A known contact keeps the old record,
    // as a chat window may hold it.
    void loadData(PackageIn& in);

    // --- Contacts ---
    // Files a contact as a friend or as blacklisted, and takes it off the other list.
    void updatePlayer(const Contact& contact);
    // For somebody who is a friend already, the old record stays and takes over the state of `contact`.
    void addFriend(const Contact& contact);
    void addBlack(const Contact& contact);
    void addRecent(const Contact& contact);
    void removeFriend(int64_t userId);
    void removeBlack(int64_t userId);
    void removeRecent(int64_t userId);
    void removePlayer(int64_t userId);

    // Looks among the friends first, then in the blacklist, then among the recent contacts.
    Contact getPlayer(int64_t userId) const;
    Contact getFriendAndBlack(int64_t userId) const;
    Contact getFriend(int64_t userId) const;
    Contact getBlack(int64_t userId) const;
    Contact getRecent(int64_t userId) const;
    Contact getFriendByNick(std::string_view nick) const;
    Contact getBlackByNick(std::string_view nick) const;
    int checkFriendCount() const { return static_cast<int>(friends.size()); }
    int checkBlackCount() const { return static_cast<int>(blacks.size()); }
    // Returns the ids of the friends whose names contain the first character of `text`, or of all if it is empty.
    std::vector<int64_t> search(std::string_view text) const;
    // Announces the player whom a look-up by name has found, or none.
    void queryResult(const Value& result) { emit(FriendEvent::QUERY_RETURN, result); }

    // --- Groups ---
    // Does nothing when another group has the same name.
    void addGroup(const Ref<GroupItemInfo>& group, bool announce = true);
    void reNameGroup(int64_t groupId, std::string name);
    void removeGroup(int64_t groupId);
    // Moves the group's friends to the default group, then removes the group.
    void dissolveGroup(int64_t groupId);
    // Moves a friend to another group and shows a notice.
    void move(int64_t fromGroupId, int64_t toGroupId, int64_t userId);

    Ref<GroupItemInfo> getGroup(int64_t groupId) const;
    // True for the names of the fixed groups too.
    bool hasGroup(std::string_view name) const;
    bool canDeleteGroup(int64_t groupId) const;
    // Returns the friends of the default group, then those of each group that the player has made.
    std::vector<Contacts> getSelfGroup() const;

private:
    void regroup(const Contact& contact, int64_t groupId);
    std::vector<Contact> recordsOf(const Value& userId) const;
    void renamed(const DataEvent& event);
    void sexChanged(const DataEvent& event);
};
