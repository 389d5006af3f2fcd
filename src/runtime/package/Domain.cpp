#include "runtime/package/Domain.h"

#include "runtime/package/Package.h"

namespace rt {

Domain* Domain::program()
{
    static const auto& domain = *new Ref<Domain>(create<Domain>());
    return domain.get();
}

Ref<Domain> Domain::child(Domain* parent)
{
    return create<Domain>(parent ? parent : program());
}

Ref<Class> Domain::find(std::string_view name) const
{
    if (auto type = classes::find(name)) return type;
    for (const Domain* domain = this; domain; domain = domain->parent_.get())
        if (const auto it = domain->classes_.find(name); it != domain->classes_.end()) return it->second;
    return nullptr;
}

Ref<Object> Domain::make(std::string_view name, const Class::Arguments& arguments) const
{
    const auto type = find(name);
    return type ? type->make(arguments) : nullptr;
}

void Domain::add(const Package& package)
{
    classes_.insert(package.classes().begin(), package.classes().end());
}

} // namespace rt
