#pragma once

#include "game/core/common/game.h"
#include "runtime/base/Value.h"

// The one way to open a feature by its id, with its checks and notices.
namespace ModuleOpenUtil {

// `data` is what the feature takes: an open parameter, a record, or the number of a panel. An id without a launcher of
// its own presses its icon on the activity bar; without one the player is told when that activity runs.
void open(int moduleId, const Value& data = {});

// Whether the player is free to go to an activity of the guild. If not, a notice mostly tells why. Closes the panels
// that would be in the way.
bool judgeClubActivityCanEnter();

} // namespace ModuleOpenUtil

// The role sheet of that partner (0 or the own id: the player). One that is open stays so.
void openRole(int64_t partnerId);
