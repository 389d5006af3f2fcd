/*
 * Translates an attribute number into its template property name by a linear search through a
 * small constant table. The returned view points to a literal and never expires.
 */
#include "game/core/common/types/PropertyType.h"

#include <algorithm>
#include <iterator>
#include <utility>

namespace PropertyType {

std::string_view getKeyByType(int type)
{
    using Key = std::pair<int, std::string_view>;
    static constexpr Key keys[] = {{PATK, "physical_attack"},
                                   {MATK, "magical_attack"},
                                   {PDEF, "physical_defense"},
                                   {MDEF, "magical_defense"},
                                   {HP, "life"},
                                   {CRI, "critical_attack"},
                                   {RECRI, "toughness"},
                                   {BLOCK, "parry"},
                                   {REBLOCK, "puncture_parry"},
                                   {SPEED, "rate"}};
    // CRI (9) gives "critical_attack", while CRIV (10) has no row, so the search reaches the end
    // and gives "".
    const auto* const found = std::ranges::find(keys, type, &Key::first);
    return found == std::end(keys) ? "" : found->second;
}

} // namespace PropertyType
