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

// The player's contacts. Announces its changes on itself, as FriendEvent.
class ImPlayerList : public Model {
public:
    using Contact = Ref<ImPlayerInfo>;
    using Contacts = std::map<int64_t, Contact>; // by user id

    void init() override;

    bool hasGetData = false; // the list has come from the server
    Contacts friends;
    Contacts blacks;
    Contacts recents; // partners of private chats; the same records as above, where there are any
    std::vector<Ref<GroupItemInfo>> groups;

    // Adds to what is there, without a word. Who is known keeps the old record: a chat window may hold it.
    void loadData(PackageIn& in);

    // --- Contacts ---
    // Files it as a friend or as blacklisted, and takes it off the other list.
    void updatePlayer(const Contact& contact);
    // A friend who is there keeps the old record, and takes over the new one's state.
    void addFriend(const Contact& contact);
    void addBlack(const Contact& contact);
    void addRecent(const Contact& contact);
    void removeFriend(int64_t userId);
    void removeBlack(int64_t userId);
    void removeRecent(int64_t userId);
    void removePlayer(int64_t userId);

    // Friends first, then the blacklist, then the recent ones.
    Contact getPlayer(int64_t userId) const;
    Contact getFriendAndBlack(int64_t userId) const;
    Contact getFriend(int64_t userId) const;
    Contact getBlack(int64_t userId) const;
    Contact getRecent(int64_t userId) const;
    Contact getFriendByNick(std::string_view nick) const;
    Contact getBlackByNick(std::string_view nick) const;
    int checkFriendCount() const { return static_cast<int>(friends.size()); }
    int checkBlackCount() const { return static_cast<int>(blacks.size()); }
    // The friends whose name holds the text's first character; all of them for an empty text.
    std::vector<int64_t> search(std::string_view text) const;
    // Announces whom a look-up by name has found, or nothing.
    void queryResult(const Value& result) { emit(FriendEvent::QUERY_RETURN, result); }

    // --- Groups ---
    // One whose name another has is skipped.
    void addGroup(const Ref<GroupItemInfo>& group, bool announce = true);
    void reNameGroup(int64_t groupId, std::string name);
    void removeGroup(int64_t groupId);
    // Its friends go to the default group first.
    void dissolveGroup(int64_t groupId);
    // With a notice.
    void move(int64_t fromGroupId, int64_t toGroupId, int64_t userId);

    Ref<GroupItemInfo> getGroup(int64_t groupId) const;
    // The names of the fixed groups are taken too.
    bool hasGroup(std::string_view name) const;
    bool canDeleteGroup(int64_t groupId) const;
    // The friends of the default group, then those of each own one.
    std::vector<Contacts> getSelfGroup() const;

private:
    void regroup(const Contact& contact, int64_t groupId);
    std::vector<Contact> recordsOf(const Value& userId) const;
    void renamed(const DataEvent& event);
    void sexChanged(const DataEvent& event);
};
