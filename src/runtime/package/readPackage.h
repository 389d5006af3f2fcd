#pragma once

#include "runtime/package/Package.h"

namespace rt {

// Reads a ZIP archive with a list of contents, as docs/art-packages.md describes it. Throws BadData.
Ref<Package> readPackage(const Bytes& archive);

} // namespace rt
