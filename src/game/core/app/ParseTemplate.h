#pragma once

#include "game/core/common/Registrar.h"
#include "runtime/package/Zip.h"

namespace ParseTemplate {

// Hands a file of the table archive to its loader: at once, or through ParseData. A file of no table is passed over.
// Throws what a loader that runs at once throws.
void parse(const Zip::Entry& file, const Registrar& from = features());

} // namespace ParseTemplate
