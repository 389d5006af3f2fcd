/*
 * Works out which suit tier the worn equipment reaches and how far the next one is. Each function
 * gathers the levels of the pieces, skipping empty places, and compares them with the tiers from
 * the loaded tables. Strengthen and godcast suits share suitOf(), soul suits go by the weakest
 * main piece, and gem suits by a sum over all gems. The results are calculated anew on each call,
 * so the tables must be loaded first.
 */
#include "game/features/equip/suits.h"

#include "game/core/common/types/CategoryType.h"
#include "game/features/equip/GemTables.h"
#include "game/features/equip/GodcastTables.h"
#include "game/features/item/ItemTables.h"

#include <algorithm>

namespace {

using Levels = std::vector<int>;

int countFrom(int lowest, const Levels& pieces)
{
    return static_cast<int>(std::ranges::count_if(pieces, [lowest](int level) { return level >= lowest; }));
}

// The member pointer chooses which level of the items counts. The tiers must be ascending, as the
// walk stops at the first one that fewer than six pieces reach. With tiers 10 and 20, one piece at
// 12 and five at 20 give level 10 with 6 pieces and next level 20 with 5. Four pieces at 10 alone
// give 10 and 4 in both pairs.
SuitLevel suitOf(const ItemList& equipList, int ItemInfo::*level, const Levels& tiers)
{
    if (tiers.empty()) return {};
    Levels pieces;
    for (const auto& item : equipList)
        if (item) pieces.push_back(item.get()->*level);

    SuitLevel suit{.level = tiers.front(), .nextLv = tiers.front()};
    for (const int tier : tiers) {
        suit.upCount = countFrom(tier, pieces);
        if (!suit.reached()) {
            suit.nextLv = tier;
            // upCount now holds the count for the tier that failed. The tier before it was
            // reached, so the count goes back to a full set. At the first tier there is none
            // before it, and the real count stays.
            if (tier != tiers.front()) suit.upCount = SuitLevel::PIECES;
            break;
        }
        suit.level = tier;
    }
    suit.nextCount = countFrom(suit.nextLv, pieces);
    return suit;
}

// Main places are those numbered below the ring's. An item without a template or a known place
// category doesn't count.
bool isMainPiece(const ItemInfo& item)
{
    const auto* kind = item.getTemplate();
    const auto* worn = kind ? PlaceCategoryTemaplteList::getPlaceCategoryTemaplteInfo(kind->sub_category_id) : nullptr;
    return worn && worn->place < CategoryType::EQUIP_PLACE_RING;
}

} // namespace

SuitLevel strengthenSuit(const ItemList& equipList)
{
    return suitOf(equipList, &ItemInfo::strengthenLevel, StrengthenAdditionTemplateList::lvList());
}

SuitLevel godcastSuit(const ItemList& equipList)
{
    return suitOf(equipList, &ItemInfo::godcastLevel, GodcastAdditionTemplateList::lvList());
}

SuitLevel equipSoulSuit(const ItemList& equipList)
{
    Levels tiers;
    for (const auto& row : EquipSoulAddtionTemplateList::list()) tiers.push_back(row.soulLevel);
    if (tiers.empty()) return {};
    Levels pieces;
    for (const auto& item : equipList)
        if (item && isMainPiece(*item)) pieces.push_back(item->soulLevel);

    SuitLevel suit{.level = tiers.front(), .nextLv = SuitLevel::NONE};
    // std::ranges::min must not get an empty range. The max keeps the level at the first tier or
    // above.
    if (!pieces.empty()) suit.level = std::max(suit.level, std::ranges::min(pieces));
    // Since the level is at least the first tier, the search never ends at the beginning and
    // std::prev has an entry to return. With tiers 10, 20 and 30, a weakest piece at 25 gives
    // level 20 and next 30. At 30 nothing lies above, so nextLv stays NONE.
    if (const auto above = std::ranges::upper_bound(tiers, suit.level); above != tiers.end()) {
        suit.level = *std::prev(above);
        suit.nextLv = *above;
    }
    suit.upCount = countFrom(suit.level, pieces);
    suit.nextCount = countFrom(suit.nextLv, pieces);
    if (!suit.reached()) suit.nextLv = suit.level;
    return suit;
}

GemMixSum gemMixSuit(const ItemList& equipList)
{
    GemMixSum sum;
    for (const auto& item : equipList) {
        if (!item) continue;
        for (const auto* gem : item->gems()) sum.count += gem->mixLevel;
    }
    // Relies on ascending tiers, and a sum equal to a tier reaches it. With tiers 10 and 20, a sum
    // of 15 gives level 10 and next 20, while 20 gives level 20 and leaves nextLevel at 0.
    for (const auto& tier : GemMixSuiteAddtionTemplateList::list()) {
        if (tier.level > sum.count) {
            sum.nextLevel = tier.level;
            break;
        }
        sum.level = tier.level;
    }
    return sum;
}
