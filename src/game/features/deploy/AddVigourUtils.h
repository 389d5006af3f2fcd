#pragma once

#include "game/core/common/game.h"

namespace AddVigourUtils {

// Offers the best stamina potion of the bag, or else stamina to buy. On OK `goOn` runs at once, without waiting for the
// server.
void addVigourFunc(Fn goOn);

} // namespace AddVigourUtils
