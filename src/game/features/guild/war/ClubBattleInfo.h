#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/features/guild/war/ClubBattleAgainstInfo.h"

// Times are server seconds. Nothing counts down here: each call works out what time is left, never below 0.

// --- Guilds ---

struct ClubBattleSkillUse {
    int skillType = 0;
    int lastUseTime = 0;
};

class ClubBattleFightInfoItem : public Object {
public:
    int64_t clubID = 0;
    std::string clubName;
    int socre = 0;
    std::map<int, ClubBattleSkillUse> skills; // by type

    void setSkill(int skillType, int lastUseTime) { skills[skillType] = {skillType, lastUseTime}; }
    // Returns 0 for a skill that wasn't used.
    int getSkillRestTime(int skillType) const;
    bool skillCanUse(int skillType) const { return getSkillRestTime(skillType) == 0; }
};

// The guilds of the fight. Each is listed once.
struct ClubBattleFightInfo {
    std::vector<Ref<ClubBattleFightInfoItem>> clubInfos;

    ClubBattleFightInfoItem* getClubInfo(int64_t clubID) const;
    ClubBattleFightInfoItem* myClubInfo() const;
    void updateClubInfo(const Ref<ClubBattleFightInfoItem>& item);
};

// --- Players ---

// What changes while a player fights.
struct ClubBattleStanding {
    int userSocre = 0;
    int reputation = 0;
    int killNum = 0;
    int state = 0;
    int deadTime = 0;
    bool isProtected = false;
};

class ClubBattlePlayerInfo : public Object, public ClubBattleStanding {
public:
    int64_t userID = 0;
    std::string userName;
    int64_t clubID = 0;
    std::string clubName4Result; // in the ranking of a pairing only

    bool isDead() const { return state == 0; }
    bool isFighting() const { return state == 2; }
    // Returns the player's camp in the current stage, or 0 when the bracket doesn't have it.
    int camp() const;
    int restRebornTime() const;
};

// A list of players. Each is listed once.
struct ClubBattlePlayerList {
    using Players = std::vector<Ref<ClubBattlePlayerInfo>>;

    Players playerList;
    Throttle lastGetDataTime{5, Edge::after, First::ready, Clock::server};

    bool checkCanGetData() const { return lastGetDataTime.ready(); }
    ClubBattlePlayerInfo* getPlayer(int64_t userID) const;
    ClubBattlePlayerInfo* selfInfo() const;
    bool isInSameCamp(int64_t playerID) const;
    // These return copies. Guild 0 stands for all guilds.
    Players getClubMembersList(int64_t clubID) const;
    Players getSelfClubTopMembersList(int num) const;

    void updatePlayerInfo(const Ref<ClubBattlePlayerInfo>& info);
    void clear() { playerList.clear(); }
};

struct ClubBattleBossInfo {
    int bossID = 0;
    int64_t bossHP = 0;
    int64_t bossClubId = 0; // on whose side it stands
};

// --- Rewards ---

class ClubBattleRewardBoxPlayerInfo : public Object {
public:
    int64_t userID = 0;
    std::string userName;
    int jiFen = 0; // points in the war
    int rewardBoxNum = 0;

    bool isRewardBoxNumFull() const;
};

struct ClubBattleRewardBoxInfo {
    using Players = std::vector<Ref<ClubBattleRewardBoxPlayerInfo>>;

    int restRewardBoxNum = 0; // still to hand out
    Players playerList;
    Throttle lastGetDataTime{5, Edge::after, First::ready, Clock::server};

    bool checkCanGetData() const { return lastGetDataTime.ready(); }
    // Sorts the held list, most points first, and returns it.
    const Players& getSortPlayerList();
    // Sets how many boxes the member gets, and returns the member's record, or nullptr for somebody who isn't listed.
    ClubBattleRewardBoxPlayerInfo* setPlayerAssign(int64_t userID, int num);
};

// The guild war that is played in brackets. Emits the events of ClubBattleDataEvent.
class ClubBattleInfo : public Model {
public:
    int fightingStartTime = 0; // of the current stage
    bool isInClubBattleScene = false;
    int lastEnterClubBattleTime = 0;

    ClubBattleAgainstInfo againstInfo;
    ClubBattleFightInfo fightingInfo;
    ClubBattlePlayerList playersList; // those on the war's map
    std::map<int, ClubBattleBossInfo> bossInfos;
    ClubBattleRewardBoxInfo rewardInfo;
    ClubBattlePlayerList resultRankInfo; // of the pairing that was last asked for

    bool isClubBattleStart() const;
    int getFightingReadyRestTime() const;
    int getFightingRestTime() const;
    // Seconds that the player still has to wait after entering; always 0 during the time for getting ready.
    int getEnterClubBattlePrevRestTime() const;
    // True when the boss stands on the side of the player's guild, and for an unknown boss. `userId` isn't read.
    bool isBossSameCamp(int bossId, int64_t userId = 0) const;

    bool isAllRoundFinish() const;
    // Returns the eight guilds from the first place down, or none until all pairings are decided.
    std::optional<ClubBattleAgainstInfo::Guilds> getClubBattleOverRank() const;

    void updateAgainstInfo(ClubBattleAgainstInfo::ByRank list);
    void updateClubFightingInfo(const Ref<ClubBattleFightInfoItem>& item);
    void updatePlayerInfo(const Ref<ClubBattlePlayerInfo>& info);
    void updateBossInfo(int bossID, int64_t bossHp, int64_t bossClubId);
    void changeMyClubName(const std::string& name);
    void changePlayerRewardBoxNum(int64_t userID, int num);
};
