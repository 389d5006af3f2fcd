#pragma once

#include "game/core/bus/DataEvent.h"

// One player in the guild war.
class ClubBattlePlayerInfo : public Object {
public:
    int64_t userID = 0;
    bool isDead = false;
    bool isFighting = false;
};

// Those on the war's map, each once.
struct ClubBattlePlayerList {
    std::vector<Ref<ClubBattlePlayerInfo>> playerList;

    ClubBattlePlayerInfo* getPlayer(int64_t userID) const
    {
        for (const auto& player : playerList)
            if (player->userID == userID) return player.get();
        return nullptr;
    }
};

// The war of guilds in brackets.
class ClubBattleInfo : public Model {
public:
    ClubBattlePlayerList playersList;
};
