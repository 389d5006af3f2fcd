#pragma once

#include "game/features/tips/menus/BaseMenuTip.h"

// The player whom a menu is about. What the menu's caller doesn't know stays at the values below.
struct MenuTarget {
    std::optional<int> serverId; // unknown in the views of guilds
    int64_t id = 0;
    std::string nick;
    int level = 0;
    int career = 0;
    bool sex = false;                    // true is male
    std::optional<std::string> platform; // std::nullopt stands for the player's own
    int64_t gid = 0;                     // the group of a friend
};

class BasePlayerMenu : public BaseMenuTip {
protected:
    void openFor(MenuTarget target, Point pos, std::function<Rows()> rows);

    bool isFriend() const;
    // Returns whether the player may invite the other one to the guild. That depends on the other's level and on the
    // player's own post.
    bool mayInvite() const;

    // The ids that a menu gives to the rows of the common actions.
    struct Actions {
        std::optional<int> chat, addFriend, viewInfo, flowers, invite, copyName, blacklist, unblacklist;
    };
    // Does the action that has this id in `actions`. Any other id does nothing.
    void act(int id, const Actions& actions) const;

    void openChat() const;
    void viewInfo(int queryType = 0) const;
    void inviteToClub() const;
    void copyName() const;
    void blacklist() const;

    MenuTarget target_;

private:
    void giveFlowers() const;
};

class PlayerTip : public BasePlayerMenu {
public:
    // The ids of the rows. Some rows have another id in the list of friends.
    enum : int {
        CHAT = 101,
        VIEW_INFO = 102,
        MAIL = 103,
        MOVE = 104,
        DELETE = 105,
        COPY_FRIEND_NAME = 106,
        BLACKLIST = 107,
        UNBLACKLIST = 108,
        VIEW_ACROSS_SERVERS = 112,
        CHAT2 = 201,
        ADD_FRIEND = 202,
        FLOWERS = 203,
        INVITE = 204,
        COPY_NAME = 205,
        BLACKLIST2 = 206
    };

    static PlayerTip& getInstance();

    // Opens the menu for the list of friends.
    void showFriendTip(int serverId, int64_t id, std::string_view nick, int level, int64_t gid, Point pos);
    // Opens the common menu, without the rows of `exceptList`.
    void showCommonTip(int64_t userId, std::string_view nick, int career, bool sex, int level, Point pos,
                       const std::vector<int>& exceptList = {});
    void showCrossSeverTip(std::string_view platformCode, int serverId, int64_t userId, Point pos);

private:
    void clickHandler(int id) override;
    Rows friendRows() const;
    Rows commonRows() const;
    bool isCouple() const;
    void deleteFriend() const;
};

// The menu of a name in the chat. It lies above all layers.
class ChatPlayerTip : public BasePlayerMenu {
public:
    static ChatPlayerTip& getInstance();

    // When `paramPar` names a `platform`, the player can only be looked at.
    void show(int serverId, int64_t id, std::string_view nick, Point pos, int fromLv = 0, bool fromSex = false,
              int fromCareer = 0, const Value& paramPar = {});

private:
    enum : int { CHAT = 1, ADD_FRIEND = 4, VIEW_INFO = 9, COPY_NAME, BLACKLIST, INVITE, FLOWERS };

    Container& layer() const override;
    void clickHandler(int id) override;
};

// The menu of a member of a dungeon's room.
class TeamPlayerTip : public BasePlayerMenu {
public:
    static TeamPlayerTip& getInstance();

    // `isLeader` is about the player, the other facts about the member. `isTeam` and `aboveLv15` aren't read.
    void show(int serverId, int64_t id, std::string_view nick, int career, int level, bool sex, bool isFriend,
              bool isBlack, bool isTeam, bool isLeader, bool hasClub, Point pos, bool aboveLv15 = false,
              std::string_view platformPar = {});

private:
    enum : int { CHAT = 1, ADD_FRIEND, VIEW_INFO, INVITE, COPY_NAME, IDLE = 7, BLACKLIST, KICK };

    void clickHandler(int id) override;
};

// A menu with the rows that its caller names, in that order.
class TargetMenuTip : public BasePlayerMenu {
public:
    enum : int { INVITE = 0, BLACKLIST = 1 };
    static constexpr std::array<std::string_view, 2> TIP_STRS{"qorv.common.inviteClub", "qorv.common.addToBlack"};

    static TargetMenuTip& getInstance();

    void show(int serverId, int64_t id, std::string_view nick, int career, int level, bool sex,
              const std::vector<int>& ids, Point pos);

private:
    void clickHandler(int id) override;
};
