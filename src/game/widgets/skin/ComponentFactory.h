#pragma once

#include "game/widgets/skin/Component.h"

namespace skin {

// Makes the widget for a node's type.
class ComponentFactory {
public:
    using Maker = Ref<DisplayObject> (*)();

    // Lets the layouts of a feature use a type of its own. The first class of a name stays, and none replaces a
    // built-in type.
    template <class T> static void registerComponentClass(std::string_view name)
    {
        static_assert(std::is_base_of_v<ISkinnable, T>);
        add(name, []() -> Ref<DisplayObject> { return create<T>(); });
    }
    static void unregisterComponentClass(std::string_view name);

    // Returns nullptr for a name that isn't registered.
    static Ref<DisplayObject> createComponentByName(std::string_view name);
    // Looks among the built-in types first. Throws Error for an unknown type.
    static Ref<DisplayObject> createComponentByType(std::string_view type);

private:
    static void add(std::string_view name, Maker maker);
};

} // namespace skin
