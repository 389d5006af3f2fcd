#pragma once

#include "runtime/base/Bytes.h"

#include <filesystem>

namespace rt {

// These functions throw Error when they fail.

Bytes readFile(const std::filesystem::path& path);
// Replaces the file as a whole or not at all, and waits until the disk has it. Missing folders are made. Without
// `lasting` it doesn't wait, and a power cut may leave a damaged file.
void replaceFile(const std::filesystem::path& path, std::span<const uint8_t> content, bool lasting = true);

} // namespace rt
