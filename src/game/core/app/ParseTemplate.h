#pragma once

#include "game/core/common/Registrar.h"
#include "runtime/package/Zip.h"

namespace ParseTemplate {

// Loads a file of the table archive, at once or through ParseData. Ignores a file that is no known table. Throws the
// loader's error when the loader runs at once.
void parse(const Zip::Entry& file, const Registrar& from = features());

} // namespace ParseTemplate
