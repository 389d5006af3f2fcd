#pragma once

#include "game/core/bus/FieldModel.h"
#include "game/core/clock/ITick.h"

#include <array>

// The state of the guild's hunt. It keeps its last values after the hunt. Only the setters announce changes; writing to
// a member doesn't.
class ClubHuntInfo : public FieldModel, public ITick {
public:
    static constexpr std::string_view UPDATE_MONSTER_WAVE_NUM = "updateMonsterWaveNum";
    static constexpr std::string_view UPDATE_MONSTER_TOTAL_NUM = "updateMonsterTotalNum";
    static constexpr std::string_view UPDATE_MONSTER_SURVIVAL_NUM = "updateMonsterSurvivalNum";
    static constexpr std::string_view UPDATE_SURVIVAL_ENERTY_NUM = "updateSurvivalEnergyNum";
    static constexpr std::string_view UPDATE_GUILD_MONEY_NUM = "updateGuildMoneyNum";
    static constexpr std::string_view UPDATE_TOTAL_PALYER_NUM = "updateTotalPlayerNum";
    static constexpr std::string_view UPDATE_RANK_INFO_NUM = "updateRankInfoNum";
    static constexpr std::string_view UPDATA_SELF_POINT_NUM = "updateSelfPointNum";
    static constexpr std::string_view UPDATA_CD_TIME = "updateCdTime";
    static constexpr std::string_view UPDATE_CLOSE_TIME = "updateCloseTime";
    static constexpr std::string_view UPDATE_CLUB_HUT_REBORN_STATU = "updateClubHuntPlayerType";

    struct RankRow {
        std::string nick;
        int point = 0;
    };

    int closeTime = 0; // server seconds
    int monsterWaveNum = 0;
    int monsterTotalNum = 0;
    int monsterSurvivalNum = 0;
    int survivalEnergyNum = 0;
    int guildMoneyNum = 0; // gained in this hunt
    int totalPlayerNum = 0;
    std::vector<RankRow> rankInfo; // the best ten
    int selfPointNum = 0;
    std::array<int, 4> skillCdTime{}; // as the server sends them

    // These announce only a change.
    void setMonsterWaveNum(int value) { change(monsterWaveNum, value, UPDATE_MONSTER_WAVE_NUM); }
    void setMonsterTotalNum(int value) { change(monsterTotalNum, value, UPDATE_MONSTER_TOTAL_NUM); }
    void setMonsterSurvivalNum(int value) { change(monsterSurvivalNum, value, UPDATE_MONSTER_SURVIVAL_NUM); }
    void setSurvivalEnergyNum(int value) { change(survivalEnergyNum, value, UPDATE_SURVIVAL_ENERTY_NUM); }
    void setGuildMoneyNum(int value) { change(guildMoneyNum, value, UPDATE_GUILD_MONEY_NUM); }
    void setTotalPlayerNum(int value) { change(totalPlayerNum, value, UPDATE_TOTAL_PALYER_NUM); }
    // These announce every call.
    void setCloseTime(int time) { write(closeTime, time, UPDATE_CLOSE_TIME); }
    void setRankInfo(std::vector<RankRow> rows) { write(rankInfo, std::move(rows), UPDATE_RANK_INFO_NUM); }
    void setSelfPointNum(int points) { write(selfPointNum, points, UPDATA_SELF_POINT_NUM); }
    void setCDTime(int cd1, int cd2, int cd3, int cd4);

    // Seconds until the hunt closes, and until its fight begins; negative afterwards. The fight is the last half hour.
    int getHuntLeftTime() const;
    int getHuntReadyLeftTime() const;

    // Seconds until the player is reborn. An event tells when they are set and when they have run out.
    int getRebornTime() const { return rebornSeconds_; }
    void setRebornTime(int seconds);
    void update(int times, double dt) override;

private:
    int rebornSeconds_ = 0;
    int gathered_ = 0; // milliseconds of the running second
};

// The states of players and monsters on the hunt's map. They stay when a module replaces game().clubHuntInfo.
namespace ClubHuntScene {

// The state of an unknown player is −1. Setting a player's first state isn't announced.
int getClubHuntPlayerStatu(int64_t playerId, const std::string& platform);
void setClubHuntPlayerStatu(int64_t playerId, int statu, const std::string& platform);
// An unknown monster has the state −1 and 100 percent of its life.
int getClubHuntMonsterStatu(int monsterId);
void setClubHuntMonsterStatu(int monsterId, int statu);
int getClubHuntMonsterLife(int monsterId);
void setClubHuntMonsterLife(int monsterId, int life);
void resetClubHuntData();

} // namespace ClubHuntScene
