#pragma once

#include <optional>
#include <string>

// Why a click on an activity icon is refused: the text of the notice, or none.
namespace iconGuards {

// The activities that take the player away, and so exclude what else the player is busy with.
bool isGuarded(int id);

// For every icon: where the player stands.
std::optional<std::string> placeRefusal();
// After the question about a double sit: what the player does, and which panels are open.
std::optional<std::string> stateRefusal(int id);

} // namespace iconGuards
