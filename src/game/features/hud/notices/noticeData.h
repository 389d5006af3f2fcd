#pragma once

#include "game/core/common/game.h"

// A notice that waits on the notification bar. Each kind has its own lifetime, which begins when the notice is made.
struct BaseIconData : Object {
    // `life` is in milliseconds; with 0 the notice never expires.
    explicit BaseIconData(int life = 0);

    bool expired(int64_t now) const { return startTimer > 0 && startTimer + timeLen < now; }

    int64_t startTimer; // time of creation on the program's clock; 0 never expires
    int timeLen;        // milliseconds

protected:
    static constexpr int minute = 60'000;
    static constexpr int day = 24 * 60 * minute;
};

// An invitation into a guild.
struct ClubData : BaseIconData {
    ClubData(int64_t clubID, std::string clubName, std::string masterName)
        : BaseIconData(5 * minute), clubID(clubID), clubName(std::move(clubName)), masterName(std::move(masterName))
    {
    }
    int64_t clubID;
    std::string clubName;
    std::string masterName;
};

// Somebody wants to be a friend.
struct FriendData : BaseIconData {
    FriendData(int64_t userID, std::string friendName, int sex, int level, int career)
        : userID(userID), friendName(std::move(friendName)), sex(sex), level(level), career(career)
    {
    }
    int64_t userID;
    std::string friendName;
    int sex; // a CareerType
    int level;
    int career;
};

// An invitation to meditate side by side.
struct DoubleSitData : BaseIconData {
    DoubleSitData(int64_t playerID, std::string playerName, std::string platform)
        : playerID(playerID), playerName(std::move(playerName)), platform(std::move(platform))
    {
    }
    int64_t playerID;
    std::string playerName;
    std::string platform;
};

// Somebody asks to be invited to the wedding.
struct MarryIconData : BaseIconData {
    MarryIconData(int64_t playerId, std::string nick, bool sex, int career, int lv)
        : BaseIconData(25 * minute), playerId(playerId), nick(std::move(nick)), sex(sex), career(career), lv(lv)
    {
    }
    int64_t playerId;
    std::string nick;
    bool sex; // true male
    int career;
    int lv;
};

// The spouse asks for a divorce.
struct MarryDivorceData : BaseIconData {
    MarryDivorceData(int64_t uid, std::string nickname, int sex)
        : BaseIconData(day), uid(uid), nickname(std::move(nickname)), sex(sex)
    {
    }
    int64_t uid;
    std::string nickname;
    int sex; // a CareerType
};

// The spouse has answered the player's request for a divorce.
struct MarryDivorceAnswerData : BaseIconData {
    MarryDivorceAnswerData(int64_t uid, std::string nickname, bool notagree)
        : BaseIconData(day), uid(uid), nickname(std::move(nickname)), notagree(notagree)
    {
    }
    int64_t uid;
    std::string nickname;
    bool notagree;
};

// Waits on the bar while the player is on an escort.
struct TransportData : BaseIconData {
    TransportData() : BaseIconData(100'000'000) {}
};
