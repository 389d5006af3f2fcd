#pragma once

#include "game/core/common/game.h"
#include "runtime/base/Geometry.h"

#include <optional>

// Positions of controls, as art packages store them.
class IUiPostionManager : public Object {
public:
    // Reads those that the package of that name carries, then calls.
    virtual void parserUiPos(std::string_view package, std::function<void()> done) = 0;
    // Where the control lies, seen from the pivot; none for an unknown name.
    virtual std::optional<Rect> getControlPos(Point pivot, std::string_view name) const = 0;
};
