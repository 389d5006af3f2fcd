#pragma once

#include "game/features/friend/FriendEvent.h"
#include "game/features/player/BasePlayerInfo.h"

class PackageIn;

// What a contact is to the player.
namespace ImPlayerType {

enum : int { FRIEND = 1, BLACK = 2, ENEMY = 3, STRANGER = 4, RECENT = 5 };

} // namespace ImPlayerType

// The fixed groups. Groups that the player has made get their ids from the server.
namespace GroupType {

enum : int64_t { FRIEND = 0, BLACK = -1, ENEMY = -2, STRANGER = -3, RECENT = -4 };

} // namespace GroupType

// One line of a private chat.
class ImMessage : public Object {
public:
    enum : int { UNREAD_ONE = 0, UNREAD_TWO = 1, READ = 2 };

    std::string time; // hh:mm:ss
    std::string message;
    bool isSelf = false;
    int type = UNREAD_ONE;
    std::string nick; // for the panels
};

// A friend, a blacklisted player, or a stranger with whom the player has chatted.
class ImPlayerInfo : public Model {
public:
    const Ref<BasePlayerInfo> info = create<BasePlayerInfo>();
    int online = 0;      // 1 is online
    int friendState = 0; // ImPlayerType
    int career = 0;
    int honey = 0; // intimacy
    int64_t group = GroupType::FRIEND;
    std::vector<Ref<ImMessage>> records; // oldest first

    // These are only kept for the panels.
    std::string remark;
    int marryState = 0;
    int offLineTime = 0;
    int recallState = 0;

    // Reads a contact from the list of friends that the server sends.
    void parseData(PackageIn& in);
    // Copies what the server tells of a contact from `told`. The chat lines and the listeners stay.
    void takeOver(const ImPlayerInfo& told);

    // setState() works these out from `friendState`: a contact who isn't a friend is blacklisted. Strangers, for whom
    // it isn't called, are neither.
    bool isFriend = false;
    bool isBlack = false;
    static constexpr bool isEnemy = false;
    void setState();

    int64_t userId() const { return info->userId; }
    int level() const { return info->level(); }
    std::string careerName() const;

    // Adds a line. A line of the other player also opens the chat window, but that of a blacklisted player is dropped.
    void addChatItem(const Ref<ImMessage>& line);
    // These only look at the last line.
    void setRead();
    bool isRead() const { return records.empty() || records.back()->type != ImMessage::UNREAD_TWO; }

    // Announces a change of `online`.
    void changeState(int state);
    // Announces nothing; the caller does.
    void changeMarry(int state) { marryState = state; }
    // Announces every value.
    void changeHoney(int value);
};
