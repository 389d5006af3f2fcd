/*
 * Reads a layout element and its children into a tree of nodes. read() first takes the attributes
 * that all types share, through readCommon(), and keeps the names of the others for later, since
 * their meaning depends on the type: looks of an image's states, or the text format of a label.
 * Attributes that don't fit end in refuse(), which throws BadData and names the element.
 */
#include "game/widgets/skin/layout/Node.h"

#include "runtime/base/Error.h"
#include "runtime/base/numbers.h"
#include "runtime/base/text.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace skin {

namespace {

[[noreturn]] void refuse(const Xml& element, std::string_view attribute)
{
    throw BadData("layout: <" + element.name() + " name=\"" + element.attribute("name") + "\"> can't have "
                  + std::string(attribute) + "=\"" + element.attribute(attribute) + "\"");
}

// Reads the numbers of an attribute, which blanks separate. There must be exactly `count` of them from field `first`
// on.
template <size_t count>
std::array<double, count> numbers(const Xml& element, std::string_view attribute, size_t first = 0)
{
    const Texts fields = split(element.attribute(attribute), " ");
    std::array<double, count> values;
    for (size_t i = 0; i < count; ++i) values[i] = numberAt(fields, first + i);
    // v != v is true only for not-a-number. From field 1 on, two numbers need exactly three
    // fields: "art 40 20" passes, "art 40" is refused.
    if (fields.size() != first + count || std::any_of(values.begin(), values.end(), [](double v) { return v != v; }))
        refuse(element, attribute);
    return values;
}

// Reads an attribute that all types of node have. Returns false when `name` is none of these.
bool readCommon(const Xml& element, const std::string& name, Node& node)
{
    if (name == "name") {
        node.name = element.attribute(name);
    } else if (name == "use" || name == "key") {
        node.type2 = element.attribute(name);
        // Changes "Button" to "$Button", so read() must have set the type before it reads the
        // attributes.
        if (name == "use") node.type.insert(0, "$");
    } else if (name == "at") {
        const auto [x, y] = numbers<2>(element, name);
        node.x = x;
        node.y = y;
    } else if (name == "size") {
        const auto [width, height] = numbers<2>(element, name);
        node.width = width;
        node.height = height;
    } else if (name == "insets") {
        const auto [top, right, bottom, left] = numbers<4>(element, name);
        node.insets = {toInt32(top), toInt32(right), toInt32(bottom), toInt32(left)};
    } else {
        return false;
    }
    return true;
}

Look imageLook(const Xml& element, const std::string& state, const Node& node)
{
    const std::string value = element.attribute(state);
    // The value is a link, maybe with a size of its own: "art 40 20" gives a box of 40 by 20,
    // while "art" alone takes the node's size.
    Look look{.box = {0, 0, node.width, node.height}, .link = value.substr(0, value.find(' '))};
    if (look.link != value) {
        const auto [width, height] = numbers<2>(element, state, 1);
        look.box = {0, 0, width, height};
    }
    if (look.box.empty()) refuse(element, "size"); // an image without a size would never be seen
    return look;
}

void readLabelAttribute(const Xml& element, const std::string& name, Look& look)
{
    const std::string value = element.attribute(name);
    // Flags are on for "yes" and off for anything else, so a state can also undo a flag of the
    // normal look.
    const bool yes = value == "yes";
    auto& format = look.format;
    if (name == "text")
        look.content = escapeMarkup(value);
    else if (name == "color")
        format.color = toInt("0x" + value);
    else if (name == "align")
        format.align = value == "center" ? Align::centre : value == "right" ? Align::right : Align::left;
    else if (name == "points")
        format.size = toNumber(value);
    else if (name == "bold")
        format.bold = yes;
    else if (name == "italic")
        format.italic = yes;
    else if (name == "underline")
        format.underline = yes;
    else if (name == "leading")
        format.leading = toNumber(value);
    else if (name == "spacing")
        format.letterSpacing = toNumber(value);
    else if (name == "outline")
        look.outlined = yes;
    else
        refuse(element, name);
}

// Reads the label's own attributes as its state "normal". The other states differ from it only in what they name.
void readLabel(const Xml& element, const Texts& own, Node& node)
{
    Look& normal = node.states["normal"];
    normal = {.box = {0, 0, node.width, node.height}, .format = {.font = Texts{"SimSun"}, .size = 12, .color = 0}};
    for (const auto& name : own) readLabelAttribute(element, name, normal);
    // Moves the label's own outline flag to the node and leaves true in the look for the states to
    // copy. A state's look then says false only if that state itself names an outline other than
    // "yes".
    node.outlined = std::exchange(normal.outlined, true);
    for (const auto& state : element.children()) {
        // Starts from the finished normal look, so the label's own attributes must be read before:
        // a state that names only a colour keeps the font, size and text.
        Look& look = node.states[state.name()] = normal;
        for (const auto& [name, value] : state.attributes()) readLabelAttribute(state, name, look);
    }
}

} // namespace

const Look* Node::state(std::string_view name) const
{
    const auto it = states.find(name);
    return it == states.end() ? nullptr : &it->second;
}

// Searches direct children only and returns the first match. read() keeps an "Item" apart from
// them.
NodeRef Node::child(std::string_view name) const
{
    const auto it =
        std::find_if(children.begin(), children.end(), [&](const auto& node) { return node->name == name; });
    return it == children.end() ? nullptr : *it;
}

NodeRef Node::read(const Xml& element)
{
    const auto node = create<Node>();
    node->type = element.name();
    Texts own; // attributes that only some types have
    for (const auto& [name, value] : element.attributes())
        if (!readCommon(element, name, *node)) own.push_back(name);

    // Compares the element's name, as node->type may have got a "$".
    if (element.name() == "Label") {
        readLabel(element, own, *node);
        return node;
    }
    const bool isImage = element.name() == "Image" || element.name() == "ScaleImage";
    if (!own.empty() && !isImage) refuse(element, own.front());
    // Waits until all attributes are read, as an image's look may need a "size" that comes after
    // it.
    for (const auto& state : own) node->states[state] = imageLook(element, state, *node);
    for (const auto& child : element.children()) {
        const NodeRef part = read(child);
        // If there are several, the last one counts.
        if (child.name() == "Item")
            node->item = part;
        else
            node->children.push_back(part);
    }
    return node;
}

NodeRef needed(NodeRef node)
{
    if (!node) throw Error("a widget was given no layout");
    return node;
}

} // namespace skin
