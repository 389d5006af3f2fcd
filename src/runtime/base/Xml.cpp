/*
 * Wraps a pugixml document in handles that can name elements before they exist. Each handle shares
 * a place, which finds its element on demand; reading an absent element gives empty results, while
 * writing creates it along with its missing ancestors. Copies of a handle share the place, and
 * each place made from a document keeps that document alive.
 */
#include "runtime/base/Xml.h"

#include "runtime/base/Error.h"
#include "runtime/base/text.h"

#include <pugixml.hpp>

namespace rt {

// The most levels that a document may have: its readers may walk it by recursion.
constexpr int deepest = 256;

// The place of an element. While the element doesn't exist, `parent` and `name` say where it is to be made.
struct Xml::Place {
    // Owns the memory behind `node`, which is a mere pointer into the document.
    std::shared_ptr<pugi::xml_document> document;
    pugi::xml_node node;
    std::shared_ptr<Place> parent;
    std::string name;

    pugi::xml_node find()
    {
        // Only a found node is remembered. A missing one is looked up again each time, so an
        // element made through another handle is noticed.
        if (!node && parent) node = parent->find().child(name.c_str());
        return node;
    }
    pugi::xml_node make()
    {
        // Looks before it appends, so two handles to the same missing child create one element.
        // Without a parent, nothing can be made and the node stays null.
        if (!find() && parent) node = parent->make().append_child(name.c_str());
        return node;
    }
};

Xml::Xml() : place_(std::make_shared<Place>()) {}
Xml::Xml(Place place) : place_(std::make_shared<Place>(std::move(place))) {}
Xml::Xml(const Xml&) = default;
Xml& Xml::operator=(const Xml&) = default;
Xml::~Xml() = default;

Xml Xml::read(std::string_view text)
{
    const std::string clean = cleanUtf8(text);
    auto document = std::make_shared<pugi::xml_document>();
    const auto result = document->load_buffer(clean.data(), clean.size(), pugi::parse_default, pugi::encoding_utf8);
    if (!result) throw BadData(std::string("XML: ") + result.description());
    struct Shallow : pugi::xml_tree_walker {
        // The root element has depth 0 and text nodes count too, so 255 is the last depth that
        // passes. Returning false stops the walk and makes traverse() fail.
        bool for_each(pugi::xml_node&) override { return depth() < deepest; }
    } shallow;
    if (!document->traverse(shallow)) throw BadData("XML: nested too deep");
    // Taken before the move below, which leaves `document` null.
    const auto root = document->document_element();
    return Xml(Place{std::move(document), root, nullptr, {}});
}

Xml Xml::make(std::string_view name)
{
    auto document = std::make_shared<pugi::xml_document>();
    const auto root = document->append_child(std::string(name).c_str());
    return Xml(Place{std::move(document), root, nullptr, {}});
}

std::string Xml::name() const
{
    return place_->find().name();
}

std::string Xml::text() const
{
    // Walks without recursion, however deep the document is.
    struct Collect : pugi::xml_tree_walker {
        std::string text;
        bool for_each(pugi::xml_node& node) override
        {
            // Includes the text of nested elements, in document order: <a>x<b>y</b>z</a> gives
            // "xyz".
            if (node.type() == pugi::node_pcdata || node.type() == pugi::node_cdata) text += node.value();
            return true;
        }
    } collect;
    place_->find().traverse(collect);
    return collect.text;
}

void Xml::setText(std::string_view text)
{
    auto node = place_->make();
    for (auto child = node.first_child(); child;) {
        // Fetched first, because removing the child invalidates its handle.
        const auto next = child.next_sibling();
        // Child elements stay, so places that remember them remain valid. The new text goes after
        // them: <a>x<b/>y</a> set to "z" becomes <a><b/>z</a>.
        if (child.type() != pugi::node_element) node.remove_child(child);
        child = next;
    }
    node.append_child(pugi::node_pcdata).set_value(std::string(text).c_str());
}

std::string Xml::attribute(std::string_view name) const
{
    // An absent attribute gives "", just like an empty one.
    return place_->find().attribute(std::string(name).c_str()).value();
}

std::vector<std::pair<std::string, std::string>> Xml::attributes() const
{
    std::vector<std::pair<std::string, std::string>> all;
    for (const auto attribute : place_->find().attributes()) all.emplace_back(attribute.name(), attribute.value());
    return all;
}

void Xml::setAttribute(std::string_view name, std::string_view value)
{
    const std::string key(name);
    auto node = place_->make();
    auto attribute = node.attribute(key.c_str());
    if (!attribute) attribute = node.append_attribute(key.c_str());
    attribute.set_value(std::string(value).c_str());
}

Xml Xml::child(std::string_view name) const
{
    // Looks nothing up yet; the shared parent place lets a later write create the whole chain.
    return Xml(Place{place_->document, {}, place_, std::string(name)});
}

// An empty name selects all child elements. Text nodes are skipped.
std::vector<Xml> Xml::children(std::string_view name) const
{
    std::vector<Xml> found;
    for (const auto child : place_->find().children())
        if (child.type() == pugi::node_element && (name.empty() || name == child.name()))
            found.push_back(Xml(Place{place_->document, child, nullptr, {}}));
    return found;
}

Xml Xml::add(std::string_view name)
{
    // Appends a new element even when one of that name exists, unlike a write through child().
    const auto child = place_->make().append_child(std::string(name).c_str());
    return Xml(Place{place_->document, child, nullptr, {}});
}

bool Xml::exists() const
{
    return !place_->find().empty();
}

} // namespace rt
