#pragma once

#include "runtime/base/Bytes.h"

namespace ByteUtils {

// Returns rows of 16 bytes, each in hexadecimal and as characters. The description, if there is one, stands above them.
std::string ToHexDump(std::string_view description, const rt::Bytes& dump, size_t start, size_t count);

} // namespace ByteUtils
