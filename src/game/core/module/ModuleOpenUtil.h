#pragma once

#include "game/core/common/game.h"

// The one way to open a feature by its id, with its checks and notices.
namespace ModuleOpenUtil {

void open(int moduleId, const Value& data = {});
// Whether the player is free to go to an activity of the guild. If not, a notice mostly tells why.
bool judgeClubActivityCanEnter();

} // namespace ModuleOpenUtil
