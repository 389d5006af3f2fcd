#pragma once

#include "game/features/item/ItemInfo.h"

#include <limits>

// How far worn equipment reaches the suits that go by levels. The lists of equipment may have gaps.

struct SuitLevel {
    static constexpr int PIECES = 6;                             // that make a suit
    static constexpr int NONE = std::numeric_limits<int>::max(); // `nextLv` after the last soul level

    bool reached() const { return upCount >= PIECES; }
    bool operator==(const SuitLevel&) const = default;

    int level = 0; // the lowest tier even when it isn't reached
    int upCount = 0;
    int nextLv = 0;
    int nextCount = 0;
};

// When the last tier is reached, these return the first one as the next.
SuitLevel strengthenSuit(const ItemList& equipList);
SuitLevel godcastSuit(const ItemList& equipList);
// Goes by the weakest piece in the six main places. Returns level 0 when the table has no rows.
SuitLevel equipSoulSuit(const ItemList& equipList);

struct GemMixSum {
    bool operator==(const GemMixSum&) const = default;

    int count = 0;     // the mix levels of all gems together
    int level = 0;     // 0 below the first tier
    int nextLevel = 0; // 0 once the last tier is reached
};

GemMixSum gemMixSuit(const ItemList& equipList);
