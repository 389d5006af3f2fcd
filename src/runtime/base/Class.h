#pragma once

#include "runtime/base/Object.h"
#include "runtime/base/Value.h"

#include <typeinfo>
#include <vector>

namespace rt {

// A named thing that makes instances: a class of the program, or something out of an art package.
class Class : public Object {
public:
    enum class Kind { program, picture, clip, sound, font, data };
    using Arguments = std::vector<Value>;

    virtual const std::string& name() const = 0;
    virtual Kind kind() const = 0;
    virtual Ref<Object> make(const Arguments& arguments = {}) = 0;
};

// The classes that have behaviour: those compiled in, and those of module libraries installed beside the program.
// Domain::program() looks here first.
namespace classes {

using Maker = std::function<Ref<Object>(const Class::Arguments&)>;

// Returns false when the name is taken: the first definition stays. `type` lets className() find the name.
bool add(std::string_view name, const std::type_info& type, Maker maker);

template <class T> bool add(std::string_view name)
{
    return add(name, typeid(T), [](const Class::Arguments& arguments) -> Ref<Object> {
        if constexpr (std::is_constructible_v<T, const Class::Arguments&>)
            return create<T>(arguments);
        else
            return create<T>();
    });
}

Ref<Class> find(std::string_view name);
// Returns "" for a type that isn't registered.
std::string nameOf(const std::type_info& type);
// Takes a class out again, for module libraries that are unloaded and for tests.
void remove(std::string_view name);

} // namespace classes

} // namespace rt
