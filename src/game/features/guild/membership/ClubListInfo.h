#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/core/clock/Throttle.h"

#include <map>

class ClubListItemInfo : public Object {
public:
    int64_t clubID = 0;
    int rank = 0;
    std::string clubName;
    int clubLevel = 0;
    std::string masterName;
    int vipType = 0; // the master's
    int maxMembersNum = 0;
    int currMembersNum = 0;
    // What an applicant needs; 0 is no condition. A VIP of any level meets every VIP condition.
    int levLimiteNum = 0;
    int vipLevLimiteNum = 0;

    bool judgeIsSatisfyCondition(int lev, bool isVip) const
    {
        return (levLimiteNum == 0 || lev >= levLimiteNum) && (vipLevLimiteNum == 0 || isVip);
    }
};

class ClubListInfo : public Model {
public:
    using Items = std::vector<Ref<ClubListItemInfo>>;

    Items listItemsInfo;
    Throttle lastGetInfoTime{60, Edge::after, First::ready, Clock::server};

    bool checkCanGetInfo() const { return lastGetInfoTime.ready(); }
    // Puts the guilds that the player has applied to first, then sorts by rank.
    void sortListItems();
    // Returns a copy of one page. Pages count from 1; a number out of range gives the nearest page.
    Items getPageInfo(int page, int pageSize) const;
    ClubListItemInfo* findFirst(const std::function<bool(const ClubListItemInfo&)>& visit) const;
    ClubListItemInfo* getClubListItemInfo(int64_t clubID) const;
};

// The guilds that the player has applied to.
class SelfClubRequestInfo : public Model {
public:
    // The names in ClubDataEvent::SELF_APPLY_DATA_CHANGED.
    static constexpr std::string_view CHANGED_REQUEST = "Changed_isSelfRequest"; // data: the guild's id
    static constexpr std::string_view CLEAR_REQUEST = "clear_request";

    // Whether the player applies to a guild, by the guild's id: false once withdrawn or refused. None until the server
    // has sent the list.
    std::optional<std::map<int64_t, bool>> requests;

    bool hasData() const { return requests.has_value(); }
    bool hasClubRequest(int64_t clubID) const;
    int getRequestNum() const;
    // Does nothing until the server has sent the list.
    void updateSelfRequest(int64_t clubID, bool isRequest, bool isDispatch = true);
    void cleanRequest();
};
