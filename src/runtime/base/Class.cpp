/*
 * Keeps the table of program classes, which maps a name to a maker of instances and a C++ type
 * back to a name. add() fills both maps, find() and nameOf() each read one, and remove() has to
 * keep the two in step.
 */
#include "runtime/base/Class.h"

#include <map>
#include <typeindex>

namespace rt::classes {

namespace {

class ProgramClass final : public Class {
public:
    ProgramClass(std::string_view name, std::type_index type, Maker maker)
        : type(type), name_(name), maker_(std::move(maker))
    {
    }
    const std::string& name() const override { return name_; }
    Kind kind() const override { return Kind::program; }
    Ref<Object> make(const Arguments& arguments) override { return maker_(arguments); }

    const std::type_index type;

private:
    std::string name_;
    Maker maker_;
};

struct Registry {
    std::map<std::string, Ref<ProgramClass>, std::less<>> byName;
    std::map<std::type_index, std::string> names;
};

Registry& registry()
{
    // Made on first use and never destroyed, so static initialisers and destructors of other files
    // can use it in whatever order they run.
    static auto& registry = *new Registry;
    return registry;
}

} // namespace

bool add(std::string_view name, const std::type_info& type, Maker maker)
{
    auto& [byName, names] = registry();
    if (byName.contains(name)) return false;
    byName.emplace(name, create<ProgramClass>(name, type, std::move(maker)));
    // A type added under a second name keeps its first one for nameOf().
    names.try_emplace(type, name);
    return true;
}

Ref<Class> find(std::string_view name)
{
    const auto& byName = registry().byName;
    const auto it = byName.find(name);
    return it == byName.end() ? nullptr : Ref<Class>(it->second);
}

std::string nameOf(const std::type_info& type)
{
    const auto& names = registry().names;
    const auto it = names.find(type);
    return it == names.end() ? std::string() : it->second;
}

void remove(std::string_view name)
{
    auto& [byName, names] = registry();
    const auto it = byName.find(name);
    if (it == byName.end()) return;
    // With a type added as A and then B, removing B leaves A as its name. This must precede the
    // erase below, which ends the use of `it`.
    if (const auto type = names.find(it->second->type); type != names.end() && type->second == name) names.erase(type);
    byName.erase(it);
}

} // namespace rt::classes
