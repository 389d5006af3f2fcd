#pragma once

#include "game/core/common/game.h"
#include "runtime/base/Xml.h"
#include "runtime/text/TextFormat.h"

#include <map>

// Widgets and windows that are built from layouts: trees of nodes, which say what there is, where, and how it looks.
namespace skin {

// How an image or a label looks in one of its states.
struct Look {
    Rect box;         // relative to the node's position
    std::string link; // of an image: its bitmap's name in the art packages, "shared.pubBtn1Normal"

    std::string content; // of a label: marked-up text
    TextFormat format;
    bool outlined = true;
};

// The borders of a picture that keep their size when the rest is stretched.
struct Insets {
    int top = 0;
    int right = 0;
    int bottom = 0;
    int left = 0;

    bool operator==(const Insets&) const = default;
};

struct Node;
using NodeRef = Ref<const Node>;

// Nodes are shared and never change once they are built. Layouts are written as XML:
//
//     <Container name="coolDown" size="223 166">            the element is the type of the widget
//       <Label name="txt" at="10 7" size="80 19" color="ffffff" text="5/10"><over color="ffe351"/></Label>
//       <Button use="pubBtn4" name="ok" at="82 80" size="94 27"/>                      a shared template
//       <Image name="bar" size="193 46" normal="coolDown.Bar" over="coolDown.BarOver 190 46"/>
//       <List name="rows" size="298 32"><Item size="298 32">…</Item></List>            Item: from which rows are built
//     </Container>
//
// The first child lies on top. An image's other attributes are its states, each with a link and, where it differs from
// the node's, a size; a nine-slice image has `insets`: top, right, bottom, left. A label has text, color, align,
// points, bold, italic, underline, leading, spacing and outline ("no"); its states are its children and change what
// they name.
struct Node : Object {
    std::string name;
    std::string type;  // of a placeholder it begins with "$"
    std::string type2; // key of the shared template
    double x = 0;
    double y = 0;
    double width = 0;
    double height = 0;
    Insets insets;
    bool outlined = true; // false for a label that never gets an outline
    std::map<std::string, Look, std::less<>> states;
    std::vector<NodeRef> children; // the top-most first
    NodeRef item;                  // the node from which each row of a list, or each group of a tree, is built

    const Look* state(std::string_view name) const;
    // Returns the first child of that name, or nullptr.
    NodeRef child(std::string_view name) const;

    // Builds the tree of nodes for a layout. Throws BadData when the layout has a fault.
    static NodeRef read(const Xml& element);
    static NodeRef read(std::string_view xml) { return read(Xml::read(xml)); }
};

// Returns the node that a widget was given. Throws Error for nullptr, which comes of a wrong name for a template or
// layout.
NodeRef needed(NodeRef node);

} // namespace skin
