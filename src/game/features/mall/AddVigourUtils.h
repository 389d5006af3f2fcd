#pragma once

#include "game/core/common/game.h"

namespace AddVigourUtils {

// Helps a player who lacks the vigour to enter a dungeon: offers to use the best potion in the bag, or to buy vigour
// when there is none. After a yes, `action` runs as soon as the request has been sent.
void addVigourFunc(Fn action);

} // namespace AddVigourUtils
