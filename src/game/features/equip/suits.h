#pragma once

#include "game/features/item/ItemInfo.h"

#include <limits>

// How far worn equipment reaches the suits that go by levels. Lists may have gaps.

struct SuitLevel {
    static constexpr int PIECES = 6;                             // make a suit
    static constexpr int NONE = std::numeric_limits<int>::max(); // as the next soul level

    bool reached() const { return upCount >= PIECES; }
    bool operator==(const SuitLevel&) const = default;

    int level = 0; // the lowest tier also while it isn't reached
    int upCount = 0;
    int nextLv = 0;
    int nextCount = 0;
};

// After the last tier the next one is the first again.
SuitLevel strengthenSuit(const ItemList& equipList);
SuitLevel godcastSuit(const ItemList& equipList);
// By the weakest piece in the six main places. Level 0 without tiers.
SuitLevel equipSoulSuit(const ItemList& equipList);

struct GemMixSum {
    bool operator==(const GemMixSum&) const = default;

    int count = 0;     // the mix levels of all gems together
    int level = 0;     // 0 below the first tier
    int nextLevel = 0; // 0 from the last one on
};

GemMixSum gemMixSuit(const ItemList& equipList);
