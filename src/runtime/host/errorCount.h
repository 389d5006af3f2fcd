#pragma once

#include <cstdint>

namespace rt {

// Counts the errors that were traced with their call stack and those that nobody caught, whatever the hooks made of
// them.
uint64_t errorsSoFar();

} // namespace rt
