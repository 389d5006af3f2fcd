#pragma once

#include "runtime/base/Value.h"

namespace rt::json {

// Reads whole numbers as integers. Throws BadData for anything that isn't JSON, and for nesting beyond 200 levels.
Value read(std::string_view text);
// Writes missing values, functions and objects as null.
std::string write(const Value& value);

} // namespace rt::json
