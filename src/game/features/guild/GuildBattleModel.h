#pragma once

#include "game/core/bus/DataEvent.h"
#include "game/core/common/later.h"

// The battle of guilds across servers.
class GuildBattleModel : public Model {
public:
    // Whether that user takes part and is in a fight.
    bool playerInBattle(int64_t) const { return later("GuildBattleModel::playerInBattle"); }
};
