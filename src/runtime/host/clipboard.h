#pragma once

#include <string>
#include <string_view>

namespace rt::clipboard {

// The system's with a window, else one of the program's own.
void set(std::string_view text);
std::string get();

} // namespace rt::clipboard
