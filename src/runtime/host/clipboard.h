#pragma once

#include <string>
#include <string_view>

namespace rt::clipboard {

// The system's clipboard. Without a window the program has one of its own.
void set(std::string_view text);
std::string get();

} // namespace rt::clipboard
