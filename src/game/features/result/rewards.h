#pragma once

#include "game/core/common/game.h"
#include "game/features/tower/EnumSkyPalace.h"

#include <vector>

class PackageIn;

// One thing gained.
struct RewardEntry {
    // Money and attribute kinds have the low ids, and item templates for their names.
    bool isMoney() const { return templateID < 50 && templateID != EnumSkyPalace::WEAPON_TEMPLATE_ID; }
    bool operator==(const RewardEntry&) const = default;

    int templateID = 0;
    int64_t num = 0;
    std::string name{}; // for what has no item template; only the panel for fights between players shows it
};

// Empty when there is nothing to show.
using RewardList = std::vector<RewardEntry>;

enum class Amount { int32, wide };
// A 16-bit count, then template id and amount of each.
RewardList readRewards(PackageIn& in, Amount amount = Amount::int32);
