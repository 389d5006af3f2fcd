#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace rt {

// An element of a document that all copies share and may write to. What is missing reads "", and is made by writing.
// Outside entities are never loaded.
class Xml {
public:
    // The empty element: reads "", writing does nothing.
    Xml();
    ~Xml();
    Xml(const Xml&);
    Xml& operator=(const Xml&);

    // The root element. Throws BadData.
    static Xml read(std::string_view text);
    // A new document with one element.
    static Xml make(std::string_view name);

    std::string name() const;
    // All text inside, its children's too.
    std::string text() const;
    // Elements inside stay: somebody may hold them.
    void setText(std::string_view text);
    std::string attribute(std::string_view name) const;
    // Names and values, in order.
    std::vector<std::pair<std::string, std::string>> attributes() const;
    void setAttribute(std::string_view name, std::string_view value);

    // The first child of that name; if there is none, one that comes to be when it is written to.
    Xml child(std::string_view name) const;
    // All child elements, or those of one name.
    std::vector<Xml> children(std::string_view name = {}) const;
    Xml add(std::string_view name);
    bool exists() const;

private:
    struct Place;
    explicit Xml(Place place);

    std::shared_ptr<Place> place_;
};

} // namespace rt
