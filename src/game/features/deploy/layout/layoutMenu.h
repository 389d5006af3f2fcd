#pragma once

#include "game/core/common/game.h"

namespace rt {
class Container;
}

// Adds the five items of the layout tool's menu, to the left of the container's origin.
void addLayoutMenu(Container& container);
