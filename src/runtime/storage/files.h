#pragma once

#include "runtime/base/Bytes.h"

#include <filesystem>

namespace rt {

// Both throw Error.
Bytes readFile(const std::filesystem::path& path);
// The file is replaced whole or not at all, and its folders are made.
void replaceFile(const std::filesystem::path& path, std::span<const uint8_t> content);

} // namespace rt
