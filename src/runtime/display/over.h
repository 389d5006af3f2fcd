#pragma once

#include <cstdint>

namespace rt {

// Puts premultiplied pixels over others. About twice as fast as the pixel library; only where fastOver() says so.
bool fastOver();
void putOver(uint32_t* to, const uint32_t* from, int count);

} // namespace rt
