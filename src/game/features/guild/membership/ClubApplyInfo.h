#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/core/clock/Throttle.h"
#include "runtime/base/text.h"

class ClubApplyPlayerInfo : public Object {
public:
    int64_t userID = 0;
    std::string name;
    int level = 0;
    int career = 0;
    int vipType = 0;
    int sex = 0; // 1 male, 2 female
    int totalFighting = 0;
    int requestTime = 0; // server seconds

    std::string careerName() const;
    std::string levelStr() const;
};

// The players who have applied to the player's guild. game().clubApplyInfo is none until the list has come.
class ClubApplyInfo : public Model {
public:
    // The name in ClubDataEvent::CLUB_APPLY_DATA_CHANGED; the data is the list of the removed players' names.
    static constexpr std::string_view CHANGED_REMOVE = "Changed_remove";

    void init() override;

    std::vector<Ref<ClubApplyPlayerInfo>> applyPlayerList;
    Throttle lastGetInfoTime{0, Edge::after, First::ready, Clock::server};

    bool checkCanGetInfo() const { return lastGetInfoTime.ready(); }
    // Sorts by the time of application, earliest first, then by level, highest first.
    void sortApplyInfo();
    // These emit an event if they have removed somebody.
    void removePlayersInfo(const Texts& names);
    void removePlayersInfoEx(const std::vector<int64_t>& ids);

private:
    void renamed(const DataEvent& event);
};
