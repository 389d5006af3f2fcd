#pragma once

#include "game/core/common/game.h"
#include "runtime/base/Geometry.h"

#include <optional>

namespace rt {
class DisplayObject;
}

// Positions of controls, as art packages store them.
class IUiPostionManager : public Object {
public:
    // Reads those that the module's packages carry, or the package of that name, then calls.
    virtual void parserModuleUiPos(int moduleId, std::function<void()> done) = 0;
    virtual void parserUiPos(std::string_view package, std::function<void()> done) = 0;
    // Places and sizes the object; false for an unknown name.
    virtual bool setControlPos(Point pivot, std::string_view name, DisplayObject* object) const = 0;
    // Where the control lies, seen from the pivot; none for an unknown name.
    virtual std::optional<Rect> getControlPos(Point pivot, std::string_view name) const = 0;
};
