#pragma once

#include <SDL_keyboard.h>

namespace rt {

// The code that a key has in the program's events, or 0.
int keyCode(const SDL_Keysym& key);

} // namespace rt
