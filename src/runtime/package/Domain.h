#pragma once

#include "runtime/base/Class.h"

#include <map>

namespace rt {

class Package;

// Finds classes and art by their qualified names; letter case counts. A missing name is an ordinary answer and is
// looked up anew each time.
class Domain : public Object {
public:
    // The domain of the registered classes and of the packages that were loaded without a domain.
    static Domain* program();
    // Makes a domain that looks in itself first, then in its parent. The program's domain is the parent when none is
    // given.
    static Ref<Domain> child(Domain* parent = nullptr);
    explicit Domain(Ref<Domain> parent = nullptr) : parent_(std::move(parent)) {}

    bool has(std::string_view name) const { return find(name) != nullptr; }
    // Classes of the program come first, so no downloaded name replaces one.
    Ref<Class> find(std::string_view name) const;
    Ref<Object> make(std::string_view name, const Class::Arguments& arguments = {}) const;
    template <class T> Ref<T> make(std::string_view name, const Class::Arguments& arguments = {}) const
    {
        return Ref<T>(cast<T>(make(name, arguments)));
    }

    // When two packages of a domain define a name, the first definition stays.
    void add(const Package& package);
    // Takes the package's names out. Where a later package has defined one of them too, that definition counts now.
    void remove(const Package& package);
    // Forgets all packages.
    void clear() { classes_.clear(); }

private:
    Ref<Domain> parent_;
    std::multimap<std::string, Ref<Class>, std::less<>> classes_; // equal names stand in the order of their packages
};

} // namespace rt
