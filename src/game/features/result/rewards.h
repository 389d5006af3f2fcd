#pragma once

#include "game/core/common/game.h"
#include "game/features/tower/EnumSkyPalace.h"

#include <vector>

class PackageIn;

// One reward: an item, money or an attribute, with its amount.
struct RewardEntry {
    // Returns true for money and attributes. They have low ids, and item templates that give their names.
    bool isMoney() const { return templateID < 50 && templateID != EnumSkyPalace::WEAPON_TEMPLATE_ID; }
    bool operator==(const RewardEntry&) const = default;

    int templateID = 0;
    int64_t num = 0;
    std::string name{}; // for what has no item template; only the panel for fights between players shows it
};

// An empty list means that there is nothing to show.
using RewardList = std::vector<RewardEntry>;

enum class Amount { int32, wide };
// Reads a 16-bit count, then template id and amount of each reward.
RewardList readRewards(PackageIn& in, Amount amount = Amount::int32);
