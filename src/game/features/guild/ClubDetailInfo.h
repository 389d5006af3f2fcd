#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/features/guild/ClubConst.h"
#include "runtime/base/lists.h"

// The levels of the four guild skills: those that a guild offers, or those that a member has learned.
struct ClubSkillLevels {
    int strLevel = 0;
    int intLevel = 0;
    int armorLevel = 0;
    int hpLevel = 0;

    // An unknown id sets nothing.
    void setSkillLevel(int skillID, int level);
};

// What every player may see of a guild's member.
class ClubDetailMemberInfo : public Object {
public:
    int64_t userID = 0;
    std::string name;
    int sex = 0; // 1 male, 2 female
    int position = 0;
    int career = 0;
    int level = 0;
    int totalContribute = 0;
    int totalFighting = 0;
    int offlineTime = 0; // server seconds; 0 while online
    int vipType = 0;

    std::string careerName() const;
    std::string levelStr() const;
    std::string positionName() const { return ClubConst::getClubPostionName(position); }
    // Returns the text for "online", or for how long the member has been away.
    std::string offlineStateName() const;
    // Seconds since the member went offline; 0 while online.
    int offlineInterval() const;
    int offlineIntervalAt(int now) const;

    bool isMaster(bool isMain = false) const { return ClubConst::isMaster(position, isMain); }
    bool hasMemberManageRight() const { return ClubConst::hasMemberManageRight(position); }
    bool isViceLimit() const { return !isMaster(); }
    int position4Sort() const { return ClubConst::getClubPostionRank(position); }

    uint32_t textColor() const { return ClubConst::getClubPostionTextColor(position); }
    uint32_t textColorEx() const { return offlineTime == 0 ? textColor() : ClubConst::getOfflineTextColor(); }
};

// What the server tells about any guild.
struct ClubRecord : ClubSkillLevels {
    int64_t clubID = 0;
    std::string clubName;
    std::string masterName;
    int hallLevel = 0; // the guild's level
    int collegeLevel = 0;
    int treasuryLevel = 0;
    int alterLevel = 0;
    int clubMoney = 0;       // below 0 the guild is frozen
    int totalMembersNum = 0; // how many members it may have
    int currMembersNum = 0;
    int totalFighting = 0;
    int clubRank = 0;
    std::string clubContact; // number of its chat group; set for the player's own guild only
    std::string clubAd;

    bool isClubMemberFull() const { return currMembersNum >= totalMembersNum; }
};

// A guild with its members.
class ClubDetailInfo : public Model, public ClubRecord {
public:
    using Members = std::vector<Ref<ClubDetailMemberInfo>>;

    Members memberListInfo; // in the player's own guild each is a ClubMainMemberInfo

    // Sorts by the post's number, not its rank, and then by fighting strength: the elders come before the master.
    void sortMemberInfo()
    {
        sortBy(memberListInfo, desc(&ClubDetailMemberInfo::position), desc(&ClubDetailMemberInfo::totalFighting));
    }
};
