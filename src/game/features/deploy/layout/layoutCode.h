#pragma once

#include "game/core/common/game.h"
#include "runtime/base/Geometry.h"
#include "runtime/base/text.h"

// The statements that the layout tool writes.

// A button as it was typed into the tool's menu.
struct CachedButtonSource {
    std::string className;
    std::string name;
    std::string type;
    std::string caption;
    Texts events; // "click", "over", "out", "move"; any other ends the list
    Point at;
};

namespace layoutCode {

std::string literal(std::string_view text);
// Returns an entry of the list for BackgroundUtils::setBackground.
std::string backgroundEntry(std::string_view construction, const Rect& area);
// Returns the code for members, creation, adding and removing the listeners, and empty handlers. `Self` stands for the
// panel's class.
std::string buttons(const std::vector<CachedButtonSource>& sources);

} // namespace layoutCode
