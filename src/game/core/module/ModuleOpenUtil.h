#pragma once

#include "game/core/common/game.h"

// The one way to open a feature by its id, with its checks and notices.
namespace ModuleOpenUtil {

void open(int moduleId, const Value& data = {});

} // namespace ModuleOpenUtil
