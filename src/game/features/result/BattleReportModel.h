#pragma once

#include "game/core/bus/DataEvent.h"

#include <map>

class PackageIn;

// The systems that keep reports.
namespace EnumBattleReport {

enum : int { MODULE_SKY_PALACE = 1, MODULE_EIGHT = 2, MODULE_TOWER = 3 };

} // namespace EnumBattleReport

// A player whose fight can be watched again.
struct BattleReportInfo : Object {
    static Ref<BattleReportInfo> read(PackageIn& in);

    int64_t id = 0;
    std::string name;
    int level = 0;
    int64_t reportId = 0; // used by modules only
    int career = 0;
    int sex = 0;
};

// The reports of one floor.
struct BattleReportStruct : Object {
    std::string battleName;
    int floor = 0;
    int system = 0;
    std::vector<Ref<BattleReportInfo>> reportList; // in the reverse of the server's order
};

// Reports and first clears, by system and floor. Floors are counted through all stages of a system.
class BattleReportModel : public Model {
public:
    static constexpr std::string_view EVENT_REPORT_INFO_UPDATE = "eventFloorInfoChange"; // systemId, floorId, info
    static constexpr std::string_view EVENT_FIRST_DOWN_UPDATE = "eventFirstDownUpdate";  // floorId, info

    Ref<BattleReportStruct> getReport(int system, int floor) const;
    void setReport(int system, int floor, const Ref<BattleReportStruct>& reports);
    Ref<BattleReportInfo> getFirstDown(int system, int floor) const;
    void setFirstDown(int system, int floor, const Ref<BattleReportInfo>& player);

    // Returns the stage and the floor within it. For the tower the result is the floor alone.
    static std::vector<int> splitFloor(int system, int floor);
    static int combineFloor(int system, int stage, int floor);
    static std::string getTitle(int system, int floor);

private:
    struct Floor {
        Ref<BattleReportStruct> reports;
        Ref<BattleReportInfo> first;
    };
    Floor stored(int system, int floor) const;

    std::map<std::pair<int, int>, Floor> floors_;
};
