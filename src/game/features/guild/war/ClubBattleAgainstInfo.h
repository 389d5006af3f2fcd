#pragma once

#include "game/core/clock/Throttle.h"

#include <array>
#include <map>

// A guild's pairing in one stage.
struct ClubBattleRound {
    enum : int { firstWon = 1, secondWon = 2 };

    int round = 0;
    int team = 0;  // which of the stage's pairings, 1 to 4
    int state = 0; // who won; the first guild is the one with the lower rank number
    int camp = 0;

    bool isUndecided() const { return state == 0 || state == 3; }
};

// One of the eight guilds of the bracket.
class ClubBattleAgainstInfoItem : public Object {
public:
    int rank = 0;
    int64_t clubID = 0;
    std::string clubName;
    int level = 0;
    int totleFighting = 0;
    std::map<int, ClubBattleRound> roundsData; // by stage

    void setRoundData(int round, int team, int state, int camp)
    {
        roundsData[round] = {.round = round, .team = team, .state = state, .camp = camp};
    }
    const ClubBattleRound* getRoundData(int round) const;
};

// The bracket: three stages of four pairings.
struct ClubBattleAgainstInfo {
    static constexpr int teams = 4;

    using Guilds = std::vector<Ref<ClubBattleAgainstInfoItem>>;
    using ByRank = std::map<int, Ref<ClubBattleAgainstInfoItem>>;
    // The pairings of one stage. In a pair the guild with the lower rank number comes first. When the bracket lacks
    // guilds, pairs may have fewer than two.
    using Pairs = std::array<Guilds, teams>;

    ByRank againstList;
    int currRound = 0;
    Throttle lastGetDataTimer{3000, Edge::after, First::counts};

    bool checkCanGetData() const { return lastGetDataTimer.ready(); }
    void updateAgainstData(ByRank list) { againstList = std::move(list); }

    ClubBattleAgainstInfoItem* getClubFightingInfo(int64_t clubID) const;
    ClubBattleAgainstInfoItem* getMyClubFightingInfo() const;
    bool isMyClubInAgainstList() const;

    // Returns none until every guild has its pairing in that stage.
    std::optional<Pairs> getRoundPairsList(int round) const;
    std::optional<Pairs> getCurrRoundPairsList() const { return getRoundPairsList(currRound); }
    std::optional<Guilds> getMyClubAgainstPair() const;
};
