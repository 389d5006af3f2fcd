#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace rt {

// An absolute http or https address with everything encoded that an address can't hold, blanks and non-ASCII among it.
// None for any other scheme, and where there are control characters.
std::optional<std::string> webAddress(std::string_view address);

// For traces: without query and user, which may hold secrets.
std::string publicAddress(std::string_view address);

} // namespace rt
