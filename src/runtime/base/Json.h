#pragma once

#include "runtime/base/Value.h"

namespace rt::json {

// Whole numbers become integers. Throws BadData for anything that isn't JSON, and for nesting beyond 200 levels.
Value read(std::string_view text);
// Missing, functions and objects are written as null.
std::string write(const Value& value);

} // namespace rt::json
