#pragma once

#include <cstdint>

namespace rt {

// Errors that were traced with their call stack, or that nobody caught, whatever the hooks made of them.
uint64_t errorsSoFar();

} // namespace rt
