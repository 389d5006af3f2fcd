#pragma once

#include "game/core/common/game.h"
#include "runtime/base/Value.h"

// Opens features by their id. Use this instead of SetModuleUtils: it first checks whether the player may use the
// feature, and shows a notice if not.
namespace ModuleOpenUtil {

// `data` is the parameter that the feature takes: a struct of openData.h, a record, or the number of a panel. An
// activity without a module of its own opens as if its icon on the activity bar were pressed. If there is no such icon,
// the player is told at what times the activity runs.
void open(int moduleId, const Value& data = {});

// Returns whether the player is free to go to an activity of the guild. If not, a notice tells why in most cases.
// Closes the panels that would be in the way.
bool judgeClubActivityCanEnter();

} // namespace ModuleOpenUtil

// Opens the role sheet and selects the partner with this id; 0 or the player's own id selects the player. A sheet that
// is open already stays open.
void openRole(int64_t partnerId);
