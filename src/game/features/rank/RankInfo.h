#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/features/rank/rankRows.h"

#include <map>

// Events of RankInfo.
struct RankDataEvent {
    static constexpr std::string_view RETURN_RANK_DATA = "RankDataEvent_ReturnRankData"; // the RankListData
};

class RankListData : public Object {
public:
    int rankType = 0; // 0: a kind that the client doesn't know
    int subType = 0;  // used by the saint beasts' tower only
    uint32_t condition = 0;
    int lastUpdateTime = 0; // when the server made the list, in server seconds
    int clubRankType = 0;   // 1 funds, 2 power
    std::vector<Ref<BaseRankData>> listData;
};

// Keeps the last leaderboard of each type and condition. It requests none by itself.
class RankInfo : public Model {
public:
    enum : int { RANK_CATE_SELF = 1, RANK_CATE_DUP = 2, RANK_CATE_RIDE = 3, RANK_CATE_CLUB = 4, RANK_CATE_FLOWER = 5 };
    enum : int {
        RANK_TYPE_SELF_FIGHTING = 11,
        RANK_TYPE_SELF_LEVEL = 12,
        RANK_TYPE_SELF_REPUTATION = 13,
        RANK_TYPE_SELF_HONOR = 14,
        RANK_TYPE_SELF_SPRITE_POWER = 15,
        RANK_TYPE_SELF_SPRITE_LEVEL = 16,
        RANK_TYPE_SELF_SB_FIGHTING = 17,
        RANK_TYPE_SLEF_TITLE_POWER = 18,
        RANK_TYPE_DUP_TOWER = 21,
        RANK_TYPE_DUP_EIGHT_IMMORTAL = 22,
        RANK_TYPE_DUP_FUMO = 23,
        RANK_TYPE_DUP_MULTI_TEST = 24,
        RANK_TYPE_DUP_SKY_PALACE = 25,
        RANK_TYPE_RIDE_FIGHTING = 31,
        RANK_TYPE_RIDE_CHENGZHANG = 32,
        RANK_TYPE_CLUB_OVERALL = 41,
        RANK_TYPE_CLUB_FIGHTING = 42,
        RANK_TYPE_FLOWER_ZONG_MEILI = 51, // charm in total
        RANK_TYPE_FLOWER_ZONG_HUHUA = 52, // guard points in total
        RANK_TYPE_FLOWER_RI_MEILI = 53,   // charm of today
        RANK_TYPE_FLOWER_RI_HUHUA = 54,
        RANK_TYPE_FLOWER_QINGLV = 55, // couples
        RANK_SAINT_BEAST = 56,
        RANK_SAINT_BEAST_TOWER = 57,
        RANK_SAINT_ILLUSION = 58
    };

    // A condition is the sum of a career and a sex.
    static constexpr uint32_t CONDITION_CAREER_ALL = 10;
    static constexpr uint32_t CONDITION_CAREER_WUSHENG = 20;
    static constexpr uint32_t CONDITION_CAREER_FEIYU = 30;
    static constexpr uint32_t CONDITION_CAREER_TIANSHI = 40;
    static constexpr uint32_t CONDITION_SEX_ALL = 1;
    static constexpr uint32_t CONDITION_SEX_MALE = 2;
    static constexpr uint32_t CONDITION_SEX_FEMALE = 3;
    static constexpr uint32_t CONDITION_ALL = CONDITION_CAREER_ALL + CONDITION_SEX_ALL;
    // Conditions for the rankings of saint beasts.
    static constexpr uint32_t SAINT_POWER = 1;
    static constexpr uint32_t SAINT_GROWTH = 2;
    static constexpr uint32_t SAINT_TALENT = 3;
    // A condition for the saint beasts' tower is the sub-type times this number, plus an ordinary condition.
    static constexpr uint32_t perSubType = 10'000;

    void updateRankListData(const Ref<RankListData>& ranking);
    // Returns the list even when it is outdated, or nullptr if there never was one.
    Ref<RankListData> getRankListData(int rankType, uint32_t condition) const;
    // Tells whether there is a current list. A list is current until midnight; on the day that the server opened, until
    // the next full hour.
    bool checkRankListDataValid(int rankType, uint32_t condition) const;

private:
    std::map<std::pair<int, uint32_t>, Ref<RankListData>> lists_;
};
