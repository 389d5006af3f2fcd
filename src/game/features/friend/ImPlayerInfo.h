#pragma once

#include "game/features/friend/FriendEvent.h"
#include "game/features/player/BasePlayerInfo.h"

class PackageIn;

// What a contact is to the player.
namespace ImPlayerType {

enum : int { FRIEND = 1, BLACK = 2, ENEMY = 3, STRANGER = 4, RECENT = 5 };

} // namespace ImPlayerType

// The fixed groups. The player's own have ids from the server.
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

    // Kept for the panels.
    std::string remark;
    int marryState = 0;
    int offLineTime = 0;
    int recallState = 0;

    // As the list of friends has it.
    void parseData(PackageIn& in);
    // All that it tells. Lines and listeners stay.
    void takeOver(const ImPlayerInfo& told);

    // Follow `friendState` at setState(): all but a friend is blacklisted. A stranger is neither.
    bool isFriend = false;
    bool isBlack = false;
    static constexpr bool isEnemy = false;
    void setState();

    int64_t userId() const { return info->userId; }
    int level() const { return info->level(); }
    std::string careerName() const;

    // The other side's line opens the chat window; a blacklisted player's is dropped.
    void addChatItem(const Ref<ImMessage>& line);
    // Both look at the last line alone.
    void setRead();
    bool isRead() const { return records.empty() || records.back()->type != ImMessage::UNREAD_TWO; }

    // Announces a change of `online`.
    void changeState(int state);
    // The caller announces it.
    void changeMarry(int state) { marryState = state; }
    // Announces every value.
    void changeHoney(int value);
};
