#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/features/guild/war/ClubBattleAgainstInfo.h"

// Times are server seconds. Nothing counts down here: what is left is worked out when asked, and never below 0.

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
    // 0 for one that wasn't used.
    int getSkillRestTime(int skillType) const;
    bool skillCanUse(int skillType) const { return getSkillRestTime(skillType) == 0; }
};

// The guilds of the fight, each once.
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
    // In the current stage; 0 when the bracket doesn't tell.
    int camp() const;
    int restRebornTime() const;
};

// Each player once.
struct ClubBattlePlayerList {
    using Players = std::vector<Ref<ClubBattlePlayerInfo>>;

    Players playerList;
    Throttle lastGetDataTime{5, Edge::after, First::ready, Clock::server};

    bool checkCanGetData() const { return lastGetDataTime.ready(); }
    ClubBattlePlayerInfo* getPlayer(int64_t userID) const;
    ClubBattlePlayerInfo* selfInfo() const;
    bool isInSameCamp(int64_t playerID) const;
    // Copies. Guild 0 stands for all.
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
    // The held list, most points first.
    const Players& getSortPlayerList();
    // None for who isn't listed.
    ClubBattleRewardBoxPlayerInfo* setPlayerAssign(int64_t userID, int num);
};

// The war of guilds in brackets. It announces the ClubBattleDataEvents.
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
    // Who comes after the time for getting ready waits a little.
    int getEnterClubBattlePrevRestTime() const;
    // True also for a boss that isn't known. It is always the player's own guild that counts.
    bool isBossSameCamp(int bossId, int64_t userId = 0) const;

    bool isAllRoundFinish() const;
    // The eight guilds from the first place down; none before all is decided.
    std::optional<ClubBattleAgainstInfo::Guilds> getClubBattleOverRank() const;

    void updateAgainstInfo(ClubBattleAgainstInfo::ByRank list);
    void updateClubFightingInfo(const Ref<ClubBattleFightInfoItem>& item);
    void updatePlayerInfo(const Ref<ClubBattlePlayerInfo>& info);
    void updateBossInfo(int bossID, int64_t bossHp, int64_t bossClubId);
    void changeMyClubName(const std::string& name);
    void changePlayerRewardBoxNum(int64_t userID, int num);
};
