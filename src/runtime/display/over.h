#pragma once

#include <cstdint>

namespace rt {

// putOver() puts premultiplied pixels over others, about twice as fast as the pixel library. Call it only where
// fastOver() is true.
bool fastOver();
void putOver(uint32_t* to, const uint32_t* from, int count);

} // namespace rt
