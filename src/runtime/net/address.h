#pragma once

#include "runtime/base/text.h"

#include <optional>

namespace rt {

// Returns an absolute http or https address in which everything is encoded that an address can't hold, such as blanks
// and non-ASCII characters. Returns none for any other scheme, and where there are control characters.
std::optional<std::string> webAddress(std::string_view address);

// The address without its query and user, which may hold secrets: for traces.
std::string publicAddress(std::string_view address);

// Decodes one value of an address or a form.
std::string decodeField(std::string_view field);
// Reads the URL-encoded variables of a query, a form or a reply.
TextPairs readForm(std::string_view form);

} // namespace rt
