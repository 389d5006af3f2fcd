#pragma once

#include <optional>
#include <vector>

namespace MapSearch {

// Returns the ids of the doors from one scene to the other in walking order, on the way with the fewest doors; none
// when there is no way. From a scene to itself it is a round trip. The player's level must allow all scenes that are
// passed through. The last scene may have any level, but must have a door of its own.
std::optional<std::vector<int>> find(int startScene, int endScene);

} // namespace MapSearch
