#pragma once

#include "runtime/host/TestStage.h"

namespace rt {

// Makes a named object with an area that can't be seen but can be clicked.
template <class T = Container> Ref<T> box(std::string_view name, const Rect& area)
{
    auto object = create<T>();
    object->setName(name);
    object->graphics().fill(0, 0);
    object->graphics().rect(area.x, area.y, area.width, area.height);
    return object;
}

inline std::string nameOf(const Dispatcher* object)
{
    const auto* shown = dynamic_cast<const DisplayObject*>(object);
    return !shown ? "none" : dynamic_cast<const Stage*>(shown) ? "stage" : shown->name();
}

} // namespace rt
