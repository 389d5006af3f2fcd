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

// Who has applied to the own guild: game().clubApplyInfo, empty until it was asked for.
class ClubApplyInfo : public Model {
public:
    // Name in ClubDataEvent::CLUB_APPLY_DATA_CHANGED, with the list of names.
    static constexpr std::string_view CHANGED_REMOVE = "Changed_remove";

    void init() override;

    std::vector<Ref<ClubApplyPlayerInfo>> applyPlayerList;
    Throttle lastGetInfoTime{0, Edge::after, First::ready, Clock::server};

    bool checkCanGetInfo() const { return lastGetInfoTime.ready(); }
    // The earliest first; of these the highest level.
    void sortApplyInfo();
    // Announced when somebody was removed.
    void removePlayersInfo(const Texts& names);
    void removePlayersInfoEx(const std::vector<int64_t>& ids);

private:
    void renamed(const DataEvent& event);
};
