#pragma once

#include "runtime/base/text.h"

#include <optional>

namespace rt {

// An absolute http or https address with everything encoded that an address can't hold, blanks and non-ASCII among it.
// None for any other scheme, and where there are control characters.
std::optional<std::string> webAddress(std::string_view address);

// For traces: without query and user, which may hold secrets.
std::string publicAddress(std::string_view address);

// One value of an address or a form, decoded.
std::string decodeField(std::string_view field);
// URL-encoded variables: of a query, a form or a reply.
TextPairs readForm(std::string_view form);

} // namespace rt
