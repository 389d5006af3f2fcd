#pragma once

#include "game/core/common/game.h"

namespace AddVigourUtils {

// For who lacks the vigour to enter a dungeon: offers the best potion in the bag, else to buy some. After a yes
// `action` runs as soon as the request is on its way.
void addVigourFunc(Fn action);

} // namespace AddVigourUtils
