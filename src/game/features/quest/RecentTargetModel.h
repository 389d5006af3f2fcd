#pragma once

#include "game/core/bus/DataEvent.h"

// The short-term target that the player is shown, and the current map. The setters emit their event even when the value
// stays the same.
class RecentTargetModel : public Model {
public:
    static constexpr std::string_view EVENT_TARGET_ID_CHANGE = "tagetIdChange";
    static constexpr std::string_view EVENT_MAP_CHANGE = "eventMapChange";

    int targetId() const { return targetId_; }
    void setTargetId(int id)
    {
        targetId_ = id;
        emit(EVENT_TARGET_ID_CHANGE);
    }
    int mapId() const { return mapId_; }
    void setMapId(int id)
    {
        mapId_ = id;
        emit(EVENT_MAP_CHANGE);
    }

private:
    int targetId_ = -1;
    int mapId_ = 0;
};

// A short-term target from the table.
struct RecentTargetTempInfo {
    enum : int { TYPE_LEVEL = 1 };

    void parseData(ByteReader& row);

    int id = 0;
    int type = 0;
    int target = 0; // for TYPE_LEVEL, the level to reach
    int icon = 0;
    std::string gainDescription;
    std::string targetDescription;
};

// Rows are keyed by id. A duplicate id is an error, and ends the reading of the table.
namespace RecentTargetTemplate {

void setData(ByteReader& in);
const RecentTargetTempInfo* getInfoById(int id);

} // namespace RecentTargetTemplate

namespace LanguageRecentTarget {

std::string RECENT_TARGET();      // the module's name
std::string LEVEL_TARGET();       // caption of a level to reach
std::string TASK_TARGET();        // caption of a quest to finish
std::string TARGET_DESCRIPTION(); // stands before every description

} // namespace LanguageRecentTarget
