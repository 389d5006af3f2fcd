#pragma once

#include "runtime/base/Class.h"

#include <map>

namespace rt {

class Package;

// Finds things by qualified name, letter case kept. A missing name is an ordinary answer, looked up anew each time.
class Domain : public Object {
public:
    // The registered classes, and the packages loaded without a domain.
    static Domain* program();
    // Looks in itself, then in its parent (the program when none is given).
    static Ref<Domain> child(Domain* parent = nullptr);
    explicit Domain(Ref<Domain> parent = nullptr) : parent_(std::move(parent)) {}

    bool has(std::string_view name) const { return find(name) != nullptr; }
    // Classes of the program come first: no downloaded name replaces one.
    Ref<Class> find(std::string_view name) const;
    Ref<Object> make(std::string_view name, const Class::Arguments& arguments = {}) const;
    template <class T> Ref<T> make(std::string_view name, const Class::Arguments& arguments = {}) const
    {
        return Ref<T>(cast<T>(make(name, arguments)));
    }

    // Among packages of one domain the first definition stays.
    void add(const Package& package);
    // Its names go; one that it has kept from a later package now stands for that one's.
    void remove(const Package& package);
    // Forgets all packages.
    void clear() { classes_.clear(); }

private:
    Ref<Domain> parent_;
    std::multimap<std::string, Ref<Class>, std::less<>> classes_; // equal names in the order of their packages
};

} // namespace rt
