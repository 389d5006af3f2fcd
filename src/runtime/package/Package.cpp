/*
 * Keeps the classes of a package and chooses the reader for its bytes. A reader fills the package
 * through define(), which wraps each making function in an ArtClass, so art is made through the
 * same interface as other classes.
 */
#include "runtime/package/Package.h"

#include "runtime/package/Clip.h"
#include "runtime/package/readPackage.h"

#include <vector>

namespace rt {

namespace {

class ArtClass final : public Class {
public:
    ArtClass(std::string_view name, Kind kind, std::function<Ref<Object>()> make)
        : name_(name), kind_(kind), make_(std::move(make))
    {
    }
    const std::string& name() const override { return name_; }
    Kind kind() const override { return kind_; }
    // The arguments are dropped, since the making function takes none.
    Ref<Object> make(const Arguments&) override { return make_(); }

private:
    std::string name_;
    Kind kind_;
    std::function<Ref<Object>()> make_;
};

std::vector<std::pair<std::string, Package::Reader>>& readers()
{
    static auto& readers = *new std::vector<std::pair<std::string, Package::Reader>>;
    return readers;
}

} // namespace

Ref<Package> Package::read(const Bytes& bytes)
{
    // Added readers are asked in the order of their adding and before the built-in format; the
    // first whose opening bytes match gets the package.
    for (const auto& [firstBytes, reader] : readers())
        if (bytes.view().starts_with(firstBytes)) return reader(bytes);
    return readPackage(bytes);
}

void Package::addReader(std::string_view firstBytes, Reader reader)
{
    // The list has no lock, and adding may move its storage, so no read() may run at the same
    // time.
    readers().emplace_back(firstBytes, reader);
}

Ref<Class> Package::find(std::string_view name) const
{
    const auto it = classes_.find(name);
    return it == classes_.end() ? nullptr : it->second;
}

Ref<Object> Package::make(std::string_view name) const
{
    const auto type = find(name);
    return type ? type->make() : nullptr;
}

Ref<Clip> Package::mainClip() const
{
    return make<Clip>(main_);
}

bool Package::define(std::string_view name, Class::Kind kind, std::function<Ref<Object>()> make)
{
    return classes_.emplace(name, create<ArtClass>(name, kind, std::move(make))).second;
}

} // namespace rt
