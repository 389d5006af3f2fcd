/*
 * Resolves names to classes: the registered classes come first, then the packages of this domain,
 * then those of its parents, the nearest first. A name that several packages define keeps an entry
 * for each, so removing one package uncovers the next definition.
 */
#include "runtime/package/Domain.h"

#include "runtime/package/Package.h"
#include "runtime/package/lackedNames.h"

namespace rt {

namespace {

std::function<void(std::string_view)> nameLacked;

} // namespace

void onLackedName(std::function<void(std::string_view)> listener)
{
    nameLacked = std::move(listener);
}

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
        if (const auto [first, end] = domain->classes_.equal_range(name); first != end) return first->second;
    return nullptr;
}

Ref<Object> Domain::make(std::string_view name, const Class::Arguments& arguments) const
{
    const auto type = find(name);
    // Only make() reports a missing name; has() and find() stay silent.
    if (!type && nameLacked) nameLacked(name);
    return type ? type->make(arguments) : nullptr;
}

void Domain::add(const Package& package)
{
    // A multimap inserts behind equal names, which keeps the oldest definition in front for
    // find().
    for (const auto& entry : package.classes()) classes_.insert(entry);
}

void Domain::remove(const Package& package)
{
    // The class is compared as well, so other packages' entries under the same name stay. Erasing
    // leaves the end of the range valid.
    for (const auto& [name, type] : package.classes())
        for (auto [it, end] = classes_.equal_range(name); it != end;)
            it = it->second == type ? classes_.erase(it) : std::next(it);
}

} // namespace rt
