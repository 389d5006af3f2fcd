#pragma once

#include "runtime/base/Bytes.h"
#include "runtime/event/Dispatcher.h"
#include "runtime/package/Domain.h"

namespace rt {

class Clip;
class DisplayObject;

// Loaded art, which makes objects by their names. The file of a package holds only data, no code.
class Package : public Object {
public:
    // Throws BadData for a broken or oversized package.
    static Ref<Package> read(const Bytes& bytes);

    bool has(std::string_view name) const { return find(name) != nullptr; }
    // Looks only in this package.
    Ref<Class> find(std::string_view name) const;
    Ref<Object> make(std::string_view name) const;
    template <class T> Ref<T> make(std::string_view name) const { return Ref<T>(cast<T>(make(name))); }

    const std::map<std::string, Ref<Class>, std::less<>>& classes() const { return classes_; }
    // The clip that shows when the package is placed as a whole, or nullptr.
    Ref<Clip> mainClip() const;

    // A function that reads packages of another kind, which are known by their first bytes. It is called on other
    // threads, so add it before anything is loaded.
    using Reader = Ref<Package> (*)(const Bytes&);
    static void addReader(std::string_view firstBytes, Reader reader);

    // --- For readers ---

    // Returns false when the name is taken: the first definition stays.
    bool define(std::string_view name, Class::Kind kind, std::function<Ref<Object>()> make);
    void setMain(std::string_view name) { main_ = name; }

private:
    std::map<std::string, Ref<Class>, std::less<>> classes_;
    std::string main_;
};

// Named data of a package. property(name) gives texts, numbers, bytes, lists and records.
class DataObject : public Object {
public:
    explicit DataObject(Ref<Record> data) : data_(std::move(data)) {}
    Value property(std::string_view name) const override { return data_->get(name); }
    const Ref<Record>& data() const { return data_; }

private:
    Ref<Record> data_;
};

// Loads a picture or a package, from bytes or an address. Emits ev::progress, "complete", ev::ioError and
// ev::securityError.
class PackageLoader : public Dispatcher {
public:
    PackageLoader();
    ~PackageLoader() override;

    // Defines the package's names in `domain`, or in the program's domain when none is given.
    void load(const Bytes& bytes, Ref<Domain> domain = nullptr);
    void load(std::string_view address, Ref<Domain> domain = nullptr);
    // Ends the loading without an event.
    void close();
    // Lets go of what was loaded and takes its names out of the domain, unless that is the program's. Instances live
    // on.
    void unload();

    // The BitmapView of a picture, or the main clip of a package.
    Ref<DisplayObject> content() const;
    Ref<Package> package() const;
    Ref<Domain> domain() const;

private:
    struct State;

    void begin(Ref<Domain> domain);
    void decode(const Bytes& bytes);

    std::unique_ptr<State> state_;
};

} // namespace rt
