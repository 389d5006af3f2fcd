#pragma once

#include "game/core/common/tables.h"
#include "game/features/player/RoleInfo.h"

struct RankRoleDetailInfo {
    Ref<RoleInfo> info;
    int lastUpdateTime = 0; // server seconds
};

// The last sheet of every player who has been looked at, by user id.
class RankPlayerInfoList : public Object {
public:
    Table<int64_t, RankRoleDetailInfo> dict;

    void addPlayerData(const Ref<RoleInfo>& role);
    const RankRoleDetailInfo* getPlayerData(int64_t userId) const { return dict.find(userId); }
    // Tells whether there is a sheet that is at most three minutes old.
    bool checkDataValid(int64_t userId) const;
};
