#pragma once

#include "game/features/guild/ClubDetailInfo.h"
#include "game/features/guild/ClubLogInfo.h"

#include <optional>

// A member of the player's guild.
class ClubMainMemberInfo : public ClubDetailMemberInfo, public ClubSkillLevels {
public:
    int contribute = 0; // what is left to spend
};

// What only members are told about their guild. Times are server seconds.
struct ClubAffairs {
    int viceLimit = 0; // 1: the vice masters have their rights
    int repairFee = 0;
    int moneyUsed = 0;
    int advertiseNum = 0; // adverts sent today
    int clubNextRepairTime = 0;
    // All four buildings share one cooldown.
    int buildingUpgradeStartTime = 0;
    int buildingUpgradeTimeLen = 0;
};

// The player's guild. game().clubInfo holds it, or none while the player has no guild.
class ClubMainInfo : public ClubDetailInfo, public ClubAffairs {
public:
    // The names in ClubDataEvent::CLUB_MAIN_DATA_CHANGED, each with the event's data.
    static constexpr std::string_view CHANGED_CLUB_MONEY = "Changed_clubMoney";          // {oldVal, newVal}
    static constexpr std::string_view CHANGED_MEMBER_INFO = "Changed_memberInfo";        // {hasMe}
    static constexpr std::string_view CHANGED_BUILDING_INFO = "Changed_buildingInfo";    // {buildingID}
    static constexpr std::string_view CHANGED_SKILL_INFO = "Changed_skillInfo";          // {skillID, level}
    static constexpr std::string_view CHANGED_SELF_SKILL_INFO = "Changed_selfSkillInfo"; // {skillID, level}
    // The data of these events is the new value.
    static constexpr std::string_view CHANGED_VICE_LIMIT = "Changed_viceLimit";
    static constexpr std::string_view CHANGED_CLUB_NAME = "Changed_clubName";
    static constexpr std::string_view CHANGED_CONTACT = "Changed_contact";
    static constexpr std::string_view CHANGED_AD = "Changed_ad";

    // Events with types of their own and without data.
    static constexpr std::string_view CHANGED_CLUB_HUNT_OPEN_TIME = "changed_clubHuntOpenTime";
    static constexpr std::string_view CHANGED_CLUB_HUNT_CLOSE_TIME = "changed_clubHuntCloseTime";
    static constexpr std::string_view CHANGED_CLUB_PEARL_OPEN_TIME = "changeClubPearlOpenTime";
    static constexpr std::string_view CHANGED_CLUB_PEARL_CLOSE_TIME = "changeClubPearlCloseTime";
    static constexpr std::string_view SET_ACTIVITY_TIP = "setActivityTip";

    enum : int {
        SORT_TYPE_POSITION = 1,
        SORT_TYPE_CAREE = 2,
        SORT_TYPE_LEVEL = 3,
        SORT_TYPE_FIGHTING = 4,
        SORT_TYPE_TOTLE_CONTRIBUTION = 5,
        SORT_TYPE_OFFLINE = 6,
        SORT_TYPE_CONTRIBUTION = 7
    };

    using OwnMembers = std::vector<Ref<ClubMainMemberInfo>>;

    // True once the server has sent the player's guild in this game. It stays true after the player has left the guild.
    static bool& hasInit();

    void init() override;

    std::optional<ClubLogInfo> logInfo; // none until the first reply
    ClubSacrificeInfo sacrificeInfo;

    // --- The guild ---
    // These announce every call, even if nothing changes.
    void changeClubContact(std::string text);
    void changeClubAd(std::string text);
    void changeBuildingInfo(int buildingID, int level, int startTime, int timeLen);
    void changeSkillInfo(int skillID, int level);
    // These announce only a change.
    void changedViceLimit(int value);
    void changeClubName(std::string name);
    void changeClubMoney(int value);

    int lastUseAdvertiesTime = 0;
    int restAdvertiseNum() const { return 2 - advertiseNum; }
    // Seconds until the next advert, and until the next upgrade of a building; 0 when there is nothing to wait for.
    int resetUseAdvertiesTime() const;
    int buildingUpgradeRestTime() const;

    // --- Members. Look-ups return nullptr when nobody fits. ---
    ClubMainMemberInfo* selfMemberInfo() const;
    ClubMainMemberInfo* getMemberInfo(int64_t userID) const;
    ClubMainMemberInfo* getMasterMemberInfo() const;
    int getPositionNum(int position) const;
    // Whether the post can still be given.
    bool checkPositionNum(int position) const;
    // Sorts the held list and returns it. `isDesc` applies to `type` alone: members who are equal in it always stand in
    // descending order of rank and fighting strength. `isSelfTop` moves the player to the front.
    const Members& sortMemberInfoBy(int type = SORT_TYPE_POSITION, bool isDesc = true, bool isSelfTop = true);

    // Replaces the records of known members and appends new ones.
    void updateMembersInfo(const OwnMembers& members);
    void removeMembersInfo(const Texts& names);
    // These do nothing while the player isn't listed. A `total` of 0 or less keeps the old one.
    void changeSelfContribute(int contribute, int total = -1);
    void changeSelfSkillInfo(int skillID, int level);

    Throttle lastUpdateClubMemberTimer{15000, Edge::after, First::ready};
    bool checkCanGetMemberInfo() const { return lastUpdateClubMemberTimer.ready(); }

    // --- Hunt and pearl ---
    // Server time at which the player was last seen on the activity's map; −1 once the activity has closed.
    int clubHuntTipTime = -1;
    int clubPearlTipTime = -1;

    void changeClubHuntOpenTime(int time);
    void changeClubHuntCloseTime(int time);
    void changeClubPearlOpenTime(int time);
    void changeClubPearlCloseTime(int time);
    void dispatchAcitityTipEvt() { emit(SET_ACTIVITY_TIP); }

    // Once opened, the hunt counts as open for the rest of the day, the pearl only for twenty minutes.
    bool getClubHuntHadOpen() const { return hunt_.openedToday(); }
    bool getClubHuntHadClose() const { return hunt_.closedToday(); }
    bool getClubPearlHadOpen() const { return getClubPearlLeftTime() > 0; }
    bool getClubPearlHadClose() const { return pearl_.closedToday(); }
    // Seconds until the pearl closes; negative afterwards.
    int getClubPearlLeftTime() const;

private:
    struct Activity {
        bool openedToday() const;
        bool closedToday() const { return close > open && openedToday(); }

        int open = 0;
        int close = 0;
    };

    void announce(std::string_view name, Value data);
    void changeActivityTime(int& field, int time, std::string_view type);
    void onVipChange();
    void renamed(const DataEvent& event);

    Activity hunt_;
    Activity pearl_;
};

// Adds a line to the scene's event list that tells how much contribution or guild money was gained. Does nothing when
// `after` isn't above `before`.
void clubGainLine(std::string_view verbKey, std::string_view whatKey, int before, int after);
