#pragma once

#include "game/features/guild/ClubDetailInfo.h"
#include "game/features/guild/ClubLogInfo.h"

#include <optional>

// A member of the own guild.
class ClubMainMemberInfo : public ClubDetailMemberInfo, public ClubSkillLevels {
public:
    int contribute = 0; // what is left to spend
};

// What only its members are told of a guild. Times are server seconds.
struct ClubAffairs {
    int viceLimit = 0; // 1: the vice masters have their rights
    int repairFee = 0;
    int moneyUsed = 0;
    int advertiseNum = 0; // adverts sent today
    int clubNextRepairTime = 0;
    // One cooldown for all four buildings.
    int buildingUpgradeStartTime = 0;
    int buildingUpgradeTimeLen = 0;
};

// The player's guild: game().clubInfo, empty while there is none.
class ClubMainInfo : public ClubDetailInfo, public ClubAffairs {
public:
    // Names in ClubDataEvent::CLUB_MAIN_DATA_CHANGED, and their data.
    static constexpr std::string_view CHANGED_CLUB_MONEY = "Changed_clubMoney";          // {oldVal, newVal}
    static constexpr std::string_view CHANGED_MEMBER_INFO = "Changed_memberInfo";        // {hasMe}
    static constexpr std::string_view CHANGED_BUILDING_INFO = "Changed_buildingInfo";    // {buildingID}
    static constexpr std::string_view CHANGED_SKILL_INFO = "Changed_skillInfo";          // {skillID, level}
    static constexpr std::string_view CHANGED_SELF_SKILL_INFO = "Changed_selfSkillInfo"; // {skillID, level}
    static constexpr std::string_view CHANGED_VICE_LIMIT = "Changed_viceLimit";          // these four: the new value
    static constexpr std::string_view CHANGED_CLUB_NAME = "Changed_clubName";
    static constexpr std::string_view CHANGED_CONTACT = "Changed_contact";
    static constexpr std::string_view CHANGED_AD = "Changed_ad";

    // Events of their own, without data.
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

    // A guild of the player's has been told of in this game. Leaving it doesn't take that back.
    static bool& hasInit();

    void init() override;

    std::optional<ClubLogInfo> logInfo; // from the first reply on
    ClubSacrificeInfo sacrificeInfo;

    // --- The guild ---
    // These announce every call.
    void changeClubContact(std::string text);
    void changeClubAd(std::string text);
    void changeBuildingInfo(int buildingID, int level, int startTime, int timeLen);
    void changeSkillInfo(int skillID, int level);
    // These only a change.
    void changedViceLimit(int value);
    void changeClubName(std::string name);
    void changeClubMoney(int value);

    int lastUseAdvertiesTime = 0;
    int restAdvertiseNum() const { return 2 - advertiseNum; }
    // Seconds to wait.
    int resetUseAdvertiesTime() const;
    int buildingUpgradeRestTime() const;

    // --- Members. None for who isn't listed; without the player's own record nothing is done to it. ---
    ClubMainMemberInfo* selfMemberInfo() const;
    ClubMainMemberInfo* getMemberInfo(int64_t userID) const;
    ClubMainMemberInfo* getMasterMemberInfo() const;
    int getPositionNum(int position) const;
    // Whether the post can still be given.
    bool checkPositionNum(int position) const;
    // Sorts the held list and gives it. `isDesc` turns the first key only.
    const Members& sortMemberInfoBy(int type = SORT_TYPE_POSITION, bool isDesc = true, bool isSelfTop = true);

    // Each in the place of the record with its id, else at the end.
    void updateMembersInfo(const OwnMembers& members);
    void removeMembersInfo(const Texts& names);
    // The total is replaced only by one above 0.
    void changeSelfContribute(int contribute, int total = -1);
    void changeSelfSkillInfo(int skillID, int level);

    Throttle lastUpdateClubMemberTimer{15000, Edge::after, First::ready};
    bool checkCanGetMemberInfo() const { return lastUpdateClubMemberTimer.ready(); }

    // --- Hunt and pearl ---
    // When the player was last found on the activity's map; −1 once it has closed.
    int clubHuntTipTime = -1;
    int clubPearlTipTime = -1;

    void changeClubHuntOpenTime(int time);
    void changeClubHuntCloseTime(int time);
    void changeClubPearlOpenTime(int time);
    void changeClubPearlCloseTime(int time);
    void dispatchAcitityTipEvt() { emit(SET_ACTIVITY_TIP); }

    // The hunt counts as opened all that day, the pearl for its twenty minutes.
    bool getClubHuntHadOpen() const { return hunt_.openedToday(); }
    bool getClubHuntHadClose() const { return hunt_.closedToday(); }
    bool getClubPearlHadOpen() const { return getClubPearlLeftTime() > 0; }
    bool getClubPearlHadClose() const { return pearl_.closedToday(); }
    // Negative afterwards.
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

// The line in the scene's event list that tells of contribution or funds gained.
void clubGainLine(std::string_view verbKey, std::string_view whatKey, int before, int after);
