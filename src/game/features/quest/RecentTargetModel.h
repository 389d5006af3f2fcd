#pragma once

#include "game/core/bus/DataEvent.h"

// The short-term target that the player is shown.
class RecentTargetModel : public Model {
public:
    static constexpr std::string_view TARGET_ID_CHANGE = "tagetIdChange";

    int mapId = 0;
    int targetId() const { return targetId_; }
    // Announced even when it is the same.
    void setTargetId(int id)
    {
        targetId_ = id;
        emit(TARGET_ID_CHANGE);
    }

private:
    int targetId_ = -1;
};
