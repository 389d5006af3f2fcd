#pragma once

#include "game/core/common/Registrar.h"
#include "runtime/package/Zip.h"

namespace ParseTemplate {

// Loads a table from its file in the table archive. Tables that are registered with a slot are handed to ParseData,
// which loads them later. Any other table is loaded at once, and its errors are thrown. A file that is no known table
// is only traced.
void parse(const Zip::Entry& file, const Registrar& from = features());

} // namespace ParseTemplate
