#pragma once

#include "runtime/base/Bytes.h"

#include <filesystem>

namespace rt {

// These functions throw Error when they fail.

Bytes readFile(const std::filesystem::path& path);
// Replaces the file as a whole or not at all. Missing folders are made.
void replaceFile(const std::filesystem::path& path, std::span<const uint8_t> content);

} // namespace rt
