#pragma once

#include <optional>
#include <string>

// Tells why a click on an activity icon is refused. A refusal is the text of the notice, or none when the click may go
// on.
namespace iconGuards {

// Returns whether the activity takes the player away, so that it can't start while the player is busy.
bool isGuarded(int id);

// Checks where the player stands. This applies to every icon.
std::optional<std::string> placeRefusal();
// Checks what the player is doing and which panels are open. Ask the player about ending a double sit first.
std::optional<std::string> stateRefusal(int id);

} // namespace iconGuards
