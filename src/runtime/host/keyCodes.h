#pragma once

#include <SDL_keyboard.h>

namespace rt {

// The code of a key in the program's events, 0 for one that has none.
int keyCode(const SDL_Keysym& key);

} // namespace rt
