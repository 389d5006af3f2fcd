#pragma once

#include "runtime/base/Bytes.h"

namespace ByteUtils {

// Rows of 16 bytes, in hexadecimal and as characters, below the description if there is one.
std::string ToHexDump(std::string_view description, const rt::Bytes& dump, size_t start, size_t count);

} // namespace ByteUtils
