#pragma once

#include <optional>
#include <vector>

namespace MapSearch {

// The ids of the fewest doors that lead from one scene to the other, in walking order; from a scene to itself, a round
// trip. Only scenes that the player's level allows are passed through, but the last one may be any that has a door.
std::optional<std::vector<int>> find(int startScene, int endScene);

} // namespace MapSearch
