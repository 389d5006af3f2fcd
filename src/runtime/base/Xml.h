#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace rt {

// An element of a document. All copies share the document and may write to it. What is missing reads as "", and comes
// to be when it is written to. Entities of other files are never loaded.
class Xml {
public:
    // Makes an empty element: it reads as "", and writing to it does nothing.
    Xml();
    ~Xml();
    Xml(const Xml&);
    Xml& operator=(const Xml&);

    // Returns the root element. Throws BadData when the text can't be read.
    static Xml read(std::string_view text);
    // Makes a new document with one element.
    static Xml make(std::string_view name);

    std::string name() const;
    // All text inside the element, also that of its children.
    std::string text() const;
    // Replaces the text. Elements inside stay, for somebody may hold them.
    void setText(std::string_view text);
    std::string attribute(std::string_view name) const;
    // Names and values, in the document's order.
    std::vector<std::pair<std::string, std::string>> attributes() const;
    void setAttribute(std::string_view name, std::string_view value);

    // The first child of that name. When there is none, it comes to be once it is written to.
    Xml child(std::string_view name) const;
    // All child elements, or only those of that name.
    std::vector<Xml> children(std::string_view name = {}) const;
    Xml add(std::string_view name);
    bool exists() const;

private:
    struct Place;
    explicit Xml(Place place);

    std::shared_ptr<Place> place_;
};

} // namespace rt
