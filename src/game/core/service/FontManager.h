#pragma once

#include "runtime/base/text.h"

#include <map>

// The fonts that modules bring in packages of their own. The game itself uses the lists of FontType.
namespace FontManager {

// Registers the font classes of these keys, in place of the earlier ones.
void setup(const rt::Texts& keys);
// Family names by key.
const std::map<std::string, std::string>& fonts();

} // namespace FontManager
